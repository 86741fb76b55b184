/*
 * Fills three panels that tell about a box, a glove or a gun's skin, each shown by its own fill
 * method and hidden by its close button. The skin panel does more: SetData keeps gun, skin and
 * index, and the texts, the picture and the buttons are then drawn from these. Its buttons depend
 * on what the player owns and on where the skin comes from, which SourceOf reads from its shop
 * number.
 */
#include "meta/older/shop/items/DetailPanels.h"

#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/IItemConfig.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/events/challenge/GuiChallengeEvent.h"
#include "meta/weapons/skins/SkinPictures.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// Where a skin is to be had, by its number in the shop.
enum class Source { Unknown, Challenge, Offer };

// The hundreds of the shop number tell the source: 100 to 199 is Challenge, 200 to 299 is Offer.
// Whole division makes 57 a 0 and 305 a 3, both Unknown.
Source SourceOf(const ISkinRecord& skin) {
    constexpr int kPerSource = 100;
    const int group = skin.IndexInShop() / kPerSource;
    return group == 1 ? Source::Challenge : group == 2 ? Source::Offer : Source::Unknown;
}

/// Whether a starter pack of the player holds that skin.
bool IsInStarterPack(const std::string& skin) {
    // Goes from the offers the player holds to their packs and on to the items of each. The name
    // compared is that of the picture, as PictureOfSkin builds it, not an index.
    const auto [offers, packs, items] =
        RecommendPackMng::GetConfigRecommendSet(RecommendPackMng::TYPE::STARTER);
    for (const RecommendPackID& offer : RecommendPackMng::GetStarterPackFromUserData()) {
        for (const auto& pack : packs->GetListConfigByType(offer.packID)) {
            for (const auto& item : items->GetListItemByPackID(pack->index)) {
                if (item->type == "SKIN" && item->icon == skin) return true;
            }
        }
    }
    return false;
}

/// Most hints say the same as the first of the details.
bool IsAmongDetails(const ISkinRecord& skin) {
    return contains(skin.DetailID(), std::to_string(skin.HintID()));
}

}  // namespace

// --- A box ------------------------------------------------------------------------------------------------

void BoxInfoDetailCtrl::ShowBoxInfo(const std::string& name, const std::string& description,
                                    const Handle<SpriteAtlas>& atlas, const std::string& spriteName) {
    object().setActive(true);
    lbname->setText(toUpper(name));
    lbdes->setText(description);
    // Without an atlas the icon is emptied, so the picture of the box shown before doesn't stay.
    icon->setSprite(atlas ? atlas->sprite(spriteName) : nullptr);
}

DESCRIBE(BoxInfoDetailCtrl, Component) {
    FIELDS(lbname, lbdes, icon);
    OPERATIONS(Hide);
}

// --- A glove ----------------------------------------------------------------------------------------------

void ItemGloveDetailCtrl::SetData(const HandSkinRecord& glove) {
    object().setActive(true);
    glovename->setText(QUtil::GetString(glove.nameID));
    GUIManager::LoadSpriteGunOrSkin(pic, glove.picName);
    Hint->setText(QUtil::GetString(glove.hintID));
    Detail->setText(glove.GetDetailString());
}

DESCRIBE(ItemGloveDetailCtrl, Component) {
    FIELDS(glovename, Detail, Hint, pic);
    OPERATIONS(Hide);
}

// --- A skin -----------------------------------------------------------------------------------------------

void ItemSkinDetailCtrl::SetData(const Shared<IItemConfig>& gun, const Shared<ISkinRecord>& skin,
                                 bool isViewOnly) {
    ItemConfig = gun;
    SkinRecord = skin;
    // With no skin the index is 0, and the picture and the buttons are worked out for that index.
    SkinIndex = skin ? skin->Index() : 0;
    object().setActive(true);
    ShowTexts();
    ShowPicture();
    ShowButtons(isViewOnly);
}

void ItemSkinDetailCtrl::ShowTexts() {
    Title->setText(QUtil::GetString(SkinRecord ? SkinRecord->NameID() : ItemConfig->IdName()));
    // The hint is left out when the details hold its ID already, or the same sentence would stand
    // there twice. For a bare gun both lines are emptied, which also clears those of the last
    // skin.
    Hint->setText(SkinRecord && !IsAmongDetails(*SkinRecord) ? QUtil::GetString(SkinRecord->HintID()) : "");
    Detail->setText(SkinRecord ? GunSkinManager::GetSkinDetailUGUI(ItemConfig->PicName(), SkinIndex) : "");
}

void ItemSkinDetailCtrl::ShowPicture() {
    const std::string gun = ItemConfig->PicName();
    GUIManager::LoadSpriteGunOrSkin(GunPic, PictureOfSkin(gun, SkinIndex));
    // The panel is filled again and again, so the effect of the skin before has to go first.
    GunPicEffect->object().destroyChildren();
    if (SkinRecord) PutSkinEffectOn(*GunPicEffect, gun, SkinIndex, 0);
}

void ItemSkinDetailCtrl::ShowButtons(bool isViewOnly) {
    const SkinData* skins = User().GunSkinData().find(ItemConfig->PicName());
    // A gun without an entry in the skin data counts as not owned.
    const bool isOwned = skins && skins->IsEnable(SkinIndex);
    BtnUse->component<Button>()->interactable = skins && skins->CurrentIndex != SkinIndex;
    const Source source = SkinRecord ? SourceOf(*SkinRecord) : Source::Unknown;
    // A challenge can be visited at any time, an offer only while one of the player's starter
    // packs holds this very skin. BtnGoClick looks at the source alone, so the condition on the
    // pack is kept here.
    BtnGo->component<Button>()->interactable =
        source == Source::Challenge ||
        (source == Source::Offer && IsInStarterPack(PictureOfSkin(ItemConfig->PicName(), SkinIndex)));
    BtnUse->setActive(isOwned && !isViewOnly);
    BtnGo->setActive(!isOwned && !isViewOnly);
}

void ItemSkinDetailCtrl::BtnUseClick() {
    // Needs the gun's entry to exist. ShowButtons shows this button only when it has found the
    // entry and the skin is enabled in it.
    User().GunSkinData().at(ItemConfig->PicName()).CurrentIndex = SkinIndex;
    QSystem::instance()->state.isGameResourceChanged = true;
    // The index worn now equals SkinIndex, so this greys the button out.
    ShowButtons(false);
}

void ItemSkinDetailCtrl::BtnGoClick() {
    if (!SkinRecord) return;
    if (SourceOf(*SkinRecord) == Source::Challenge) {
        GuiChallengeEvent::CurrentIndex() = 0;
        ControlMapHelper::OpenChallenge();
    }
    if (SourceOf(*SkinRecord) == Source::Offer) ControlMapHelper::OpenSale();
}

DESCRIBE(ItemSkinDetailCtrl, Component) {
    FIELDS(Title, Hint, Detail, GunPic, GunPicEffect, BtnUse, BtnGo);
    OPERATIONS(BtnCloseClick, BtnUseClick, BtnGoClick);
}

}  // namespace QProject
