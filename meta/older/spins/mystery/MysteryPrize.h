#pragma once

#include <functional>

#include "core/Game.h"

namespace QProject {

struct ConfigMysteryRewardRecord;
struct LiveReward;

/// What a row of the mystery spins gives.
struct MysteryPrize {
    /// False for what the game has no more, and for a skin that the player has: no spin stops there.
    static bool CanBeGiven(const ConfigMysteryRewardRecord& row);
    /// Money, skins and consumables are owed from then on, until LiveReward::Settle. The caller saves.
    static void Give(const ConfigMysteryRewardRecord& row);
    /// Congratulates. After a skin the box leads on to its gun.
    static void Show(const ConfigMysteryRewardRecord& row);
};

}  // namespace QProject
