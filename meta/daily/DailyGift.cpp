/*
 * Books the money gifts of the login bonus and passes their names to the statistics. The name that
 * GiveMoney returns can go straight into Report, so a kind it doesn't know is neither paid nor
 * reported there.
 */
#include "meta/daily/DailyGift.h"

#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

// Cash and gold are booked with the day as their item id, diamonds without it. Kind 20, for
// example, reaches the default: nothing is added and the name is empty.
std::string_view DailyGift::GiveMoney(int kind, int amount, int day) {
    QSystem& system = *QSystem::instance();
    const TradeOptions options{.itemId = std::to_string(day)};
    switch (kind) {
        case kCash:
            system.money.AddGameMoney(amount, TradeFeature::DailyBonus, options);
            return "CASH";
        case kGold:
            system.money.AddPayMoney(amount, TradeFeature::DailyBonus, options);
            return "GOLD";
        case kDiamond:
            QSystem::AddDiamond(amount, TradeFeature::DailyBonus);
            return "DIAMOND";
        default:
            return {};
    }
}

void DailyGift::Report(std::string_view rewardName, int amount) {
    if (rewardName.empty()) return;
    AppsflyerEventTracking::TrackEventLoginRewards(QSystem::instance()->segments.PlayedDay(), rewardName,
                                                   amount);
}

void DailyGift::NoteOffered(int day) {
    User().receivedDailyRewards.set(day, 0);
    QSystem::instance()->segments.SaveReceivedDailyRewards();
}

}  // namespace QProject
