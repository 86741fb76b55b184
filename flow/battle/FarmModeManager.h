#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

struct BattleConfig;

/// The farm mode.
class FarmModeManager {
public:
    static void SetPlayerStarted() { UNBUILT("FarmModeManager.SetPlayerStarted"); }
    static Shared<BattleConfig> GetCurBattleConfig() {  ///< of the level that the player has reached
        UNBUILT("FarmModeManager.GetCurBattleConfig");
        return {};
    }
};

}  // namespace QProject
