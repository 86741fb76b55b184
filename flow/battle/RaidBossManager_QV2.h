#pragma once

#include <optional>

#include "core/definitions/GameState.h"
#include "engine/base/Log.h"

namespace QProject {

/// The raid-boss mode.
class RaidBossManager_QV2 {
public:
    static void IncreaseRaidPassEXP() { UNBUILT("RaidBossManager_QV2.IncreaseRaidPassEXP"); }
    static std::optional<SceneID> CurrentScene() {
        UNBUILT("RaidBossManager_QV2.CurrentScene");
        return {};
    }
};

}  // namespace QProject
