/*
 * Shows a segment's recommended packs as cards over the map, with a hint dialog that pictures the
 * glove and the gun they hold. Show raises a flag kept for the session, fills the card row and
 * settles the hint button; Hide lowers the flag and takes the content off the map. OpenDialogInfo
 * has SegmentPackInfo fill its slots before they come into view. That happens once for each
 * component, so later changes to the segment's data don't reach slots that are already filled.
 */
#include "meta/older/offers/dialogs/SegmentOffer.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/MapScreen.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/OfferItems.h"
#include "meta/older/cards/PromoPackObject.h"
#include "services/analytics/UAConversionDataMng.h"

namespace QProject {

// Hands out the flag itself, not a copy, so the same call serves to read and to set it. The type
// is local to keep this state apart from any other that the session holds.
bool& SegmentOffer::IsShow() {
    struct Flag {
        bool isOn = false;
    };
    return sessionState<Flag>().isOn;
}

void SegmentOffer::Show() {
    IsShow() = true;
    lbEventTime->setText("Remaining Time");
    ShowOverMap(goContent);
    InitSegmentOfferPacks();
    // Hide leaves the hint as it was, so one left open would otherwise come back with the content.
    dialogInfo->setActive(false);
    RefreshBtnHint();
}

void SegmentOffer::Hide() {
    IsShow() = false;
    HideFromMap(goContent);
}

void SegmentOffer::InitSegmentOfferPacks() {
    ShowPacks(RecommendPackMng::GetSegmentOfferPacks());
}

void SegmentOffer::ShowPacks(const RecommendPackMng::Packs& offers) {
    CardRow{PromoPackTemplate, Container, TradeFeature::SegmentOffer}.Show(
        offers, RecommendPackMng::TYPE::SEGMENT_OFFER);
}

void SegmentOffer::RefreshBtnHint() {
    btnInfo->setActive(UAConversionDataMng::Is_ShowBtnHintInfoPack());
}

void SegmentOffer::OpenDialogInfo() {
    dialogInfo->component<SegmentPackInfo>()->Init();
    dialogInfo->setActive(true);
}

void SegmentOffer::HideDialogInfo() {
    dialogInfo->setActive(false);
}

DESCRIBE(SegmentOffer, Component) {
    FIELDS(goContent, lbEventTime, Container, PromoPackTemplate, btnInfo, dialogInfo);
    OPERATIONS(Hide, OpenDialogInfo, HideDialogInfo);
}
DESCRIBE(SegmentOfferButton, Component) {
    OPERATIONS(OnClick);
}

// --- What its packs hold ----------------------------------------------------------------------------------

void SegmentPackInfo::Init() {
    if (isInit) return;
    // Set before the data is looked at: a gun that isn't found now won't be tried again at the
    // next opening.
    isInit = true;
    // Only the slots that Fill reaches come back, so a segment with one item shows one slot.
    for (const Handle<SceneObject>& item : items) item->setActive(false);
    const UAConversionDataMng& segment = UAConversionDataMng::Instance();
    int slot = 0;
    if (!segment.segmentLtv_glovesName.empty()) {
        const auto glove = Tables().configHandSkin()->GetConfigByName(segment.segmentLtv_glovesName);
        // A glove that the table doesn't know still takes a slot, with its picture and the
        // template's texts. The gun then goes into slot 1; without a glove's name it goes into
        // slot 0.
        Fill(slot++, segment.segmentLtv_glovesName, glove ? QUtil::GetString(glove->nameID) : "",
             glove ? glove->GetDetailString() : "");
    }
    const auto gun = Tables().configItem()->GetConfigByID(segment.segmentLtv_gunId);
    if (!gun) return;
    const int index = segment.segmentLtv_gunSkinId;
    // Skin numbers start at 1, and a lower one means the bare gun. Skin 3 gives a picture named
    // after the gun with _3 at its end; without a record the gun's own picture and name are used.
    const auto skin = index < 1 ? nullptr : Tables().configItemSkin()->GetSkinRecord(gun->picName, index);
    if (!skin) return Fill(slot, gun->picName, QUtil::GetString(gun->idName), "");
    Fill(slot, format("{0}_{1}", gun->picName, index), QUtil::GetString(skin->nameID),
         GunSkinManager::GetSkinDetail(gun->picName, index));
}

/// An empty text leaves that of the template.
void SegmentPackInfo::Fill(int slot, const std::string& picture, const std::string& name,
                           const std::string& description) {
    // Items beyond the template's slots are dropped.
    if (slot >= items.size()) return;
    const SceneObject& item = *items[slot];
    items[slot]->setActive(true);
    if (item.childCount() > 0) item.child(0)->component<Image>()->setSprite(PictureOfOffer(picture));
    const std::string* const texts[] = {&name, &description};
    for (int i = 0; i < 2; ++i) {
        // Text i belongs to child i + 1, since child 0 is the picture: the description, i = 1,
        // needs at least three children.
        if (!texts[i]->empty() && item.childCount() > i + 1)
            item.child(i + 1)->component<Label>()->setText(*texts[i]);
    }
}

DESCRIBE(SegmentPackInfo, Component) {
    FIELDS(items);
}

}  // namespace QProject
