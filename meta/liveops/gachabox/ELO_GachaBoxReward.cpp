/*
 * Draws one reward cell: a frame chosen by rarity, a picture chosen by kind, and a line of text.
 * The claim screen fills its cells with SetRewardClaimedItem, which writes the amount, and the
 * list of possible rewards uses SetRewardProbability, which writes the odds. Both callers first
 * run ShowCells, which brings the list of cells to the needed length.
 */
#include "meta/liveops/gachabox/ELO_GachaBoxReward.h"

#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/events/LiveOpsRates.h"
#include "core/util/QUtil.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/gachabox/GachaBoxPopup.h"
#include "meta/offers/PackGun.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ELO_GachaBoxReward::SetRewardClaimedItem(const ConfigELOGachaBoxDetailRecord& reward) {
    ShowFrame(reward);
    if (IsGunOrSkin(reward.RewardType)) {
        GUIManager::LoadSpriteGunOrSkin(imgReward, reward.RewardID);
    } else {
        ShowPicture(reward);
    }
    txtDesc->setText(QUtil::GetStringFormatNum(ELOGachaBoxController::AmountOf(reward)));
}

void ELO_GachaBoxReward::SetRewardProbability(const ConfigELOGachaBoxDetailRecord& reward) {
    ShowFrame(reward);
    if (IsGunOrSkin(reward.RewardType)) {
        // In the list of odds all guns and skins share one icon, whereas a won one shows its own
        // picture.
        imgReward->setSprite(EventLiveOpsController::GetSpriteRGBA("icon_gacha_gunskin"));
    } else {
        ShowPicture(reward);
    }
    // The rate is looked up by rarity, so two rewards of the same rarity show the same percentage.
    txtDesc->setText(GachaBoxPopup::Percent(ELOGachaBoxController::GetItemRate(reward.Rarity)));
}

void ELO_GachaBoxReward::ShowFrame(const ConfigELOGachaBoxDetailRecord& reward) {
    // The order must follow the numbers of the Rarity values: 0 gives img_icon_common and 2 gives
    // img_icon_rare. A value above 4 makes at() throw.
    constexpr std::array kFrames = {"common", "uncommon", "rare", "legendary", "mythic"};
    imgBG->setSprite(EventLiveOpsController::GetSpriteRGBA(
        format("img_icon_{0}", kFrames.at(std::size_t(reward.Rarity)))));
    imgReward->object().setLocalScale(Vector3::one() * reward.ImageScale);
}

void ELO_GachaBoxReward::ShowPicture(const ConfigELOGachaBoxDetailRecord& reward) {
    const auto picture = [&]() -> Handle<Sprite> {
        switch (reward.RewardType) {
            case ItemType::GOLD:
                return GUIManager::GetSpriteRGBA("Icon_Gold0");
            case ItemType::CASH:
                return GUIManager::GetSpriteRGBA("Icon_Money0");
            case ItemType::HIJACK_TICKET:
                return GUIManager::GetSpriteRGBA("ticket_hijack");
            case ItemType::RAIDBOSS_TICKET:
                return GUIManager::GetSpriteRGBA("ticket_raidBoss");
            case ItemType::LUCKY_SPINNER_TICKET:
                return GUIManager::GetSpriteRGBA("ticket_luckySpinner");
            case ItemType::CARD:
                // The kind of card is read from RewardID, with Common given as the fallback.
                return CardSystemController::GetSpriteRGBA(
                    QUtil::GetCardInfoImage(readEnum(reward.RewardID, CardRarity::Common)));
            case ItemType::GACHABOX: {
                const BoxType box = readEnum(reward.RewardID, BoxType::NONE);
                // An ULTRA box borrows the picture of the LEGENDARY one; other boxes use their own
                // name.
                return CardSystemController::GetSpriteRGBA(
                    "BOX_" + enumName(box == BoxType::ULTRA ? BoxType::LEGENDARY : box));
            }
            default:
                // Kinds without a case, guns and skins among them, get no sprite here; both
                // callers handle guns and skins before coming this way.
                return nullptr;
        }
    };
    imgReward->setSprite(picture());
}

void ELO_GachaBoxReward::Hide() {
    object().setActive(false);
}

void ELO_GachaBoxReward::ShowCells(List<Handle<ELO_GachaBoxReward>>& cells, int count) {
    // Copies stay in the list and are used again. With 3 cells and a count of 5, two copies are
    // added; a later count of 1 adds none and hides four. The first cell is the model, so the list
    // must not be empty when count is above 0.
    while (cells.size() < count) {
        const Handle<SceneObject> first = cells.first()->object();
        cells.add(world().copy(first, first->parent())->component<ELO_GachaBoxReward>());
    }
    for (int i = 0; i < cells.size(); ++i) i < count ? cells[i]->object().setActive(true) : cells[i]->Hide();
}

DESCRIBE(ELO_GachaBoxReward, Component) {
    FIELDS(imgBG, imgReward, txtDesc);
}

}  // namespace QProject
