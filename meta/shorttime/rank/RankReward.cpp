/*
 * Turns the three reward slots of a board row into icons, amounts for this player, and gifts. Of
 * splits the row, AmountForPlayer scales cash and cards, and AsGift builds on that amount. RankUI
 * and LeaderboardPanel both use it, so what is shown and what is paid come from one calculation.
 */
#include "meta/shorttime/rank/RankReward.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/events/ShortTimeEventTables.h"
#include "config/shop/ConfigShopBank.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// Empty slots are kept, because RankUI matches slots to its images by index.
std::array<RankReward, 3> RankReward::Of(const ConfigESTLeaderboardRecord& row) {
    return {RankReward{row.RewardType1, row.RewardID1, row.AmountReward1},
            {row.RewardType2, row.RewardID2, row.AmountReward2},
            {row.RewardType3, row.RewardID3, row.AmountReward3}};
}

float RankReward::CashMultiplierBeginEvent() {
    constexpr Stored<float> kAtBeginning{"cash_multiplier_begin_event"};
    // A stored 0 counts as no value. The fallback follows the player's highest mission won, so it
    // can change during an event, while a stored multiplier holds still.
    if (const float multiplier = kAtBeginning; multiplier != 0) return multiplier;
    return Tables()
        .ConfigShopBankCashProgression()
        ->GetConfigById(User().highestMissionWonId, true)
        ->Multiplier;
}

Handle<Sprite> RankReward::Icon() const {
    switch (Type) {
        case EventShortTimeRewardType::Cash:
            return GUIManager::GetSpriteBase("Icon_Money0");
        case EventShortTimeRewardType::Gold:
            return GUIManager::GetSpriteBase("Icon_Gold0");
        case EventShortTimeRewardType::Card:
            return CardSystemController::GetSpriteRGBA(QUtil::GetCardInfoImage(CardRarity(ID)));
        case EventShortTimeRewardType::Box: {
            const auto box = Tables().ConfigBoxMainMission()->GetRecordById(ID);
            // A box that the table doesn't know has no icon, and RankUI then hides the slot.
            return box ? CardSystemController::GetSpriteRGBA(box->boxImage) : nullptr;
        }
        default:
            return nullptr;
    }
}

int RankReward::AmountForPlayer() const {
    // With a multiplier of 2.5, an Amount of 1000 becomes 2500 before RoundToK is applied.
    if (Type == EventShortTimeRewardType::Cash)
        return toInt(FloatExtensions::RoundToK(CashMultiplierBeginEvent() * float(Amount)));
    if (Type == EventShortTimeRewardType::Card)
        return EventShortTimeController::GetMilestoneRewardMultipliedCardCount(Amount);
    return Amount;
}

Shared<GiftRewardData> RankReward::AsGift() const {
    if (Amount < 1) return nullptr;
    const int amount = AmountForPlayer();
    // The amount is already scaled. What the second number means depends on the type: money
    // repeats the amount, cards give the rarity, and a box gives its ID.
    const auto gift = [&](GiftRewardType type, int value) {
        return Shared<GiftRewardData>::make(type, amount, value, std::string());
    };
    switch (Type) {
        case EventShortTimeRewardType::Cash:
            return gift(GiftRewardType::GameMoney, amount);
        case EventShortTimeRewardType::Gold:
            return gift(GiftRewardType::PayMoney, amount);
        case EventShortTimeRewardType::Card:
            return gift(GiftRewardType::Card, ID);
        case EventShortTimeRewardType::Box:
            return gift(GiftRewardType::Box, ID);
        default:
            return nullptr;
    }
}

}  // namespace QProject
