/*
 * Fills the cell of a pass's reward and names the pictures of boosts, consumables and event
 * points. SetRewardItems decides whether the cell holds a real reward or only a text, and keeps
 * that in hasReward. SetStatus reads it to show or hide the claim button, so the rewards have to
 * be set before the status. CanClaim then answers from the button itself.
 */
#include "meta/passes/RewardPassElement.h"

#include <algorithm>
#include <iterator>

#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/PriceType.h"
#include "core/texts/ResourceStringController.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/weapons/skins/SkinPreviewButton.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

// --- The cell ---------------------------------------------------------------------------------------------

void RewardPassElement::SetRewardItems(const List<RaidPassReward>& items, bool isfirstorlast) {
    const bool isTold = items.size() == 1 && items[0].reward == "Description";
    hasReward = !items.empty() && !isTold;
    itemDisplay->object().setActive(hasReward);
    SetShown(TxtDesc, isTold);
    // Hidden first and shown again only at the end, so a cell used for another reward doesn't keep
    // the preview of the last one.
    SetShown(btnPreview, false);
    if (isTold) {
        List<std::string> lines;
        // An itemid of "101;102" gives two lines of text, one for each piece.
        for (const std::string& text : split(items[0].itemid, ';'))
            lines.add(ResourceStringController::GetLocalizedString(text, text));
        SetTextOf(TxtDesc, join(lines, "\n"));
    }
    if (!hasReward) return;
    itemDisplay->SetItems(items, "", isfirstorlast, nullptr);
    const PackGun gun(items.size() == 1 && items[0].reward == "Skin" ? items[0].itemid : "");
    const auto skin = gun.SkinRow();
    // The preview needs its button in the template, a row for the skin and a film named in that
    // row. The skin's number is read only after these checks.
    if (!btnPreview || !skin || skin->videoBundle.empty()) return;
    btnPreview->SetSkin(gun.picName, *gun.skin);
    SetShown(btnPreview, true);
}

void RewardPassElement::SetStatus(RewardStatus status) {
    GroupLock->setActive(status == RewardStatus::Locked);
    GroupClaimed->setActive(status == RewardStatus::Claimed);
    // Available alone isn't enough: a cell that is empty or only tells a text has nothing to claim
    // and shows no button.
    SetShown(BtnClaim, status == RewardStatus::Available && hasReward);
}

bool RewardPassElement::CanClaim() const {
    // Reflects the latest SetStatus; before the first one it is the state the button has in the
    // template.
    return BtnClaim->object().isActiveSelf();
}

void RewardPassElement::started() {
    if (noti) noti->SetNotiContext<DefaultNotifier>();
}

// --- Pictures ---------------------------------------------------------------------------------------------

namespace {

struct Picture {
    std::string_view item, sprite;
};

// Matched with their capitals. The timed and the counted form of a boost share a picture.
constexpr Picture kPictures[] = {
    {"X2_Point_Time", "Boost_x2_point"},
    {"X2_Cash_Time", "Boost_x2_cash"},
    {"Explosive_Time", "Boost_Explosive"},
    {"Explosive", "Boost_Explosive"},
    {"Penetrating_Time", "Boost_Penetrating"},
    {"Penetrating", "Boost_Penetrating"},
    {"Toxic_Time", "Boost_Toxic"},
    {"Toxic", "Boost_Toxic"},
    {"FragGrenade", "Consumable_FragGrenade"},
    {"CryoCapsule", "Consumable_CryoCapsule"},
    {"Painkiller", "Consumable_Painkiller"},
};

/// From PriceType::Boost_Toxic on.
constexpr std::string_view kPricePictures[] = {"Boost_Toxic",
                                               "Boost_Explosive",
                                               "Boost_Penetrating",
                                               "Consumable_FragGrenade",
                                               "Consumable_CryoCapsule",
                                               "Consumable_Painkiller",
                                               "headshot_master_score",
                                               "bullet_rush_score",
                                               "survival_cup_score",
                                               "Boost_x2_cash",
                                               "Boost_x2_point"};

}  // namespace

std::string_view RewardPassElement::GetItemSpriteName(std::string_view item) {
    const Picture* found = std::ranges::find(kPictures, item, &Picture::item);
    // A search without a match ends at the end of the table, which must not be read, so it gives
    // an empty name.
    return found == std::end(kPictures) ? std::string_view() : found->sprite;
}

std::string_view RewardPassElement::GetItemSpriteName(PriceType item) {
    // The distance from Boost_Toxic is the place in kPricePictures: Boost_Toxic itself gives 0,
    // and the value six after it gives "headshot_master_score". The table has to follow the enum's
    // order without gaps. Values before Boost_Toxic or past the eleventh entry have no picture
    // here.
    const int place = int(item) - int(PriceType::Boost_Toxic);
    return place >= 0 && place < int(std::size(kPricePictures)) ? kPricePictures[place] : std::string_view();
}

DESCRIBE(RewardPassElement, Component) {
    FIELDS(itemDisplay, TxtDesc, btnPreview, GroupLock, GroupClaimed, BtnClaim, noti);
}

}  // namespace QProject
