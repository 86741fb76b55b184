#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

/// A player's state in a pass.
struct UserPassData {
    int seasonId = 0;
    int passTier = 0;
    std::string configName;  ///< names the season's table
    int lastSeasonId = 0;
    std::int64_t startTimeInTick = 0;     ///< 0: the player hasn't begun it
    std::string skinReward, skinReward2;  ///< skin keys
};

/// The seasonal passes of the player.
class PassSystem {
public:
    static const UserPassData& DailyPassData();
    static const UserPassData& SeasonPassData();
    static const UserPassData& HeadShotMasterData();
    static const UserPassData& survivalCupData();

    /// More power counts in the passes' leaderboards.
    static void TrackingPlayerPowerChange(double /*oldpower*/, double /*newpower*/) {
        UNBUILT("PassSystem.TrackingPlayerPowerChange");
    }

    // Ticks; 0 while it doesn't run, -1 without server time.
    static std::int64_t RemainTime_SeasonPass();
    static std::int64_t RemainTime_SurvivalCup();
};

}  // namespace QProject
