#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"

namespace QProject {

struct ConfigPassLoopRewardRecord;
struct ConfigTowerPassRecord;
enum class EventID : std::int32_t;

/// A tier of a pass, as screens show it.
struct PassTier {
    int level = 1;
    int tierCost = 0;  ///< gold
    bool triggerOffer = false;
    List<List<RaidPassReward>> rewards;  ///< of each cell, the free one first

    static PassTier OfTower(const ConfigTowerPassRecord& floor);
};

/// All tiers of a pass, whichever kind of table they come from.
struct PassLadder {
    List<PassTier> tiers;
    int top = 0;                                    ///< level of the last one
    Shared<ConfigPassLoopRewardRecord> loopReward;  ///< what can be earned after it; may be none
    int nextLevel = 0;                              ///< that the player reaches next; 0 at the top
    int nextExp = 0;                                ///< that it takes

    /// Of the raid pass, the daily pass or the season pass.
    static PassLadder Of(EventID pass);
};

}  // namespace QProject
