#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

enum class EventID : std::int32_t;

/// A player's state in a pass.
struct UserPassData {
    /// Which rewards of a tier were taken.
    struct ClaimedTier {
        bool free = false;
        bool premium = false;
    };

    int seasonId = 0;
    int passTier = 0;
    int passPremium_Type = 0;  ///< 0: not bought
    int currentEXP = 0;
    int lastRewardClaimedCount = 0;        ///< of the one that repeats after the last tier
    List<ClaimedTier> list_ClaimedReward;  ///< the first tier first
    std::string configName;                ///< names the season's table
    int lastSeasonId = 0;
    std::int64_t startTimeInTick = 0;     ///< 0: the player hasn't begun it
    std::string skinReward, skinReward2;  ///< skin keys

    bool HasPass() const { return passPremium_Type != 0; }
};

/// The seasonal passes of the player.
class PassSystem {
public:
    static const UserPassData& RaidPassData();
    static const UserPassData& DailyPassData();
    static const UserPassData& SeasonPassData();
    static const UserPassData& HeadShotMasterData();
    static const UserPassData& survivalCupData();
    static const UserPassData& bulletRushData();

    /// The state of the raid pass was brought up to date in this run.
    static bool IsRaidPassChecked() {
        UNBUILT("UserRaidPassData.done_CheckDataEvent");
        return false;
    }
    /// Only the raid pass ever ends in this sense; the first time it is noted for the statistics.
    static bool EventEnded(EventID /*event*/) {
        UNBUILT("PassSystem.EventEnded");
        return false;
    }

    /// Asks the server whether it runs, and brings the player's state in it up to date.
    static bool HasPassEvent(EventID /*event*/) {
        UNBUILT("PassSystem.HasPassEvent");
        return false;
    }

    /// More power counts in the passes' leaderboards.
    static void TrackingPlayerPowerChange(double /*oldpower*/, double /*newpower*/) {
        UNBUILT("PassSystem.TrackingPlayerPowerChange");
    }

    // Battles count in the passes and events.
    static void AddScore(EventID /*event*/, int /*score*/) { UNBUILT("PassSystem.AddScore"); }
    static void TrackingPlayerFirstTryWin() { UNBUILT("PassSystem.TrackingPlayerFirstTryWin"); }
    /// Wins in a row; difficulty -1: a battle with a boss.
    static void IncreaseStreak(bool /*isWin*/, int /*difficulty*/, int /*battle*/) {
        UNBUILT("UserUltimateData.IncreaseStreak");
    }

    // Ticks; 0 while it doesn't run, -1 without server time.
    static std::int64_t RemainTime_RaidPass() {
        UNBUILT("PassSystem.RemainTime_RaidPass");
        return 0;
    }
    static std::int64_t RemainTime_SeasonPass();
    static std::int64_t RemainTime_SurvivalCup();
    static std::int64_t RemainTime_HeadShotMaster();
    static std::int64_t RemainTime_BulletRush();
};

}  // namespace QProject
