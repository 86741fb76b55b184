#pragma once

#include "core/Game.h"

namespace QProject {

struct RetryBoostRecord;

/// Helps a player who has lost the same battle several times.
class RetryBoostController {
public:
    static Shared<RetryBoostRecord>& currentBoost();  ///< of the battle that was set up last; mostly none

    static void UpdateBoost();     ///< for the selected battle
    static float GetHPBoost();     ///< factor of the player's health
    static float GetPowerBoost();  ///< that much of the damage comes on top
};

}  // namespace QProject
