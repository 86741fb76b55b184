#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The strength of the player's guns.
class GunSystem {
public:
    static void ReCalculatePower() { UNBUILT("GunSystem.ReCalculatePower"); }
};

}  // namespace QProject
