#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Helps a player who has lost the same battle several times.
class RetryBoostController {
public:
    static float GetHPBoost() {  ///< factor of the player's health
        UNBUILT("RetryBoostController.GetHPBoost");
        return 1;
    }
    static float GetPowerBoost() {  ///< that much of the damage comes on top
        UNBUILT("RetryBoostController.GetPowerBoost");
        return 0;
    }
    static void UpdateBoost() { UNBUILT("RetryBoostController.UpdateBoost"); }
};

}  // namespace QProject
