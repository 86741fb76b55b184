#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The medals that a player wears into battle.
class MedalSystemHelper {
public:
    static float GetHealthBuff() {  ///< that much of the player's health comes on top
        UNBUILT("MedalSystemHelper.GetBuffByType");
        return 0;
    }
    static double GetMedalBuffValue(int /*medalId*/) { return 0; }  ///< in percent; medals give none
    /// The battle's HUD has a place for them.
    static bool IsShowMedalIconHUD() {
        UNBUILT("MedalSystemHelper.IsShowMedalIconHUD");
        return false;
    }
};

}  // namespace QProject
