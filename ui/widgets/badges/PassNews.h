#pragma once

#include "core/Game.h"
#include "meta/passes/TowerPassController.h"

namespace QProject {

class ConfigRaidPass;
class ConfigTowerPass;
struct ConfigPassLoopRewardRecord;
struct UserPassData;

/// Whether a pass holds a reward that the player can take now.
class PassNews {
public:
    /// In the tiers that the player has reached: of the raid pass or the daily pass.
    static bool InTiers(const UserPassData& pass, const ConfigRaidPass& tiers);
    /// The reward that repeats after the last tier.
    static bool AfterTiers(const UserPassData& pass, const ConfigRaidPass& tiers,
                           const Shared<ConfigPassLoopRewardRecord>& reward);

    /// The tower's passes that the player has bought.
    struct TowerPasses {
        bool twoStars = false, threeStars = false;
        bool twoStarsPhase2 = false, threeStarsPhase2 = false;
    };
    /// Below the stage that comes next, between two stages.
    static bool InTower(const ConfigTowerPass& stages, const TowerPasses& passes,
                        const List<TowerPassController::ClaimedStage>& claimed, int nextStage,
                        TowerPassController::Phase range);
};

}  // namespace QProject
