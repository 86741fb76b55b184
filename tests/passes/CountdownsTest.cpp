#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/PriceType.h"
#include "engine/time/TimeAway.h"
#include "meta/events/fortune/GoldenFortuneData.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/offers/BasicPacksPromotionSystem.h"
#include "meta/passes/TimedEvent.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/commands/ServerCommands.h"
#include "tests/passes/PassGame.h"

namespace {

using namespace QProject;

/// What the player sees running out, and how much is left of it, in ticks.
struct Countdown {
    const char* name;
    std::function<void()> begin;
    std::function<std::int64_t()> left;
};

Countdown Season(const char* name, EventID event) {
    const auto begin = [event] {
        PassSystem::Run(event).done_CheckDataEvent = true;
        TimedEvent::Of(event).BeginSeason();
    };
    return {name, begin, [event] { return PassSystem::RemainTime(event); }};
}

void BeginRaidPass() {
    QueryEventResponse reply;
    reply.startTime = ServerConfigManager::Now().addDays(-1).write("yyyy/MM/dd HH:mm:ss");
    reply.durationDays = 7;
    PassSystem::RaidPassData().CheckDataEvent(reply);
}

/// On a day on which the festival and a live event run.
class Countdowns : public PassGame {
protected:
    Countdowns() { profile.startDate = Date(2026, 1, 8, 9, 0, 0); }

    void BeginLiveEvents() {
        constexpr int kSeconds = 60;
        EventLiveOpsController::FetchEvent();
        for (int i = 0; i < kSeconds && EventLiveOpsController::IsChecking(); ++i) Wait(1);
    }

    GoldenFortuneData fortune;
    const List<Countdown> all = {
        Season("season pass", EventID::BATTLEPASS_SEASONPASS),
        Season("head-shot master", EventID::BATTLEPASS_HEADSHOT_MASTER),
        Season("bullet rush", EventID::BULLET_RUSH),
        Season("survival cup", EventID::SURVIVAL_CUP),
        Season("ultimate streak", EventID::ULTIMATE_STREAK),
        {"raid pass", BeginRaidPass, PassSystem::RemainTime_RaidPass},
        {"golden fortune", [this] { fortune = GoldenFortuneData(1, 3000, 60, kMissionsWon); },
         [this] { return fortune.RemainingTimeInTick(); }},
        {"packs of cash", [] { BasicPacksPromotionSystem::CheckActivePack(PriceType::PriceTypeGame); },
         [] { return BasicPacksPromotionSystem::RemainingTime(PriceType::PriceTypeGame); }},
        {"free boost", [] { BattleItemManager::UpdateBoostTime(BoostType::Toxic, 20 * 3600); },
         [] { return BattleItemManager::GetBoostTimeInTick(BoostType::Toxic); }},
        {"festival", [] {},
         [] { return EventShortTimeController::Instance()->Remainingtime * Span::kPerSecond; }},
        {"live events", [this] { BeginLiveEvents(); },
         [] { return EventLiveOpsController::Remainingtime() * Span::kPerSecond; }},
    };
};

TEST_F(Countdowns, goOnWhileTheGameIsMinimisedOrTheMachineSleeps) {
    constexpr std::int64_t kAway = 6 * Span::kPerHour, kFewSeconds = 5 * Span::kPerSecond;
    for (const Countdown& countdown : all) countdown.begin();
    Wait(1);
    for (const bool isMinimised : {true, false}) {
        std::map<std::string, std::int64_t> before;
        for (const Countdown& countdown : all) {
            before[countdown.name] = countdown.left();
            EXPECT_GT(countdown.left(), kAway) << countdown.name;
        }
        if (isMinimised) Game().applicationPaused(true);
        sessionState<TimeAway>().ticks += kAway;
        if (isMinimised) Game().applicationPaused(false);
        Wait(2);
        for (const Countdown& countdown : all) {
            const std::int64_t passed = before[countdown.name] - countdown.left();
            EXPECT_NEAR(double(passed), double(kAway), double(kFewSeconds))
                << countdown.name << (isMinimised ? ", minimised" : ", asleep");
        }
    }
}

}  // namespace
