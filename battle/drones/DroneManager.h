#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The drones that players bring into a battle.
class DroneManager {
public:
    /// Rolls whether the shot of a drone raises the player's wind wall.
    static bool HasWindWallSkill() {
        UNBUILT("DroneManager.HasWindWallSkill");
        return false;
    }
};

}  // namespace QProject
