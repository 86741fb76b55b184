#pragma once

#include "core/Game.h"

namespace QProject {

/// The techs for one slot of a gun.
struct TechInventoryData {
    int gunId = 0;
    int gunLevel = 0;
    int techSlot = 0;
    int techSelectedId = 0;
    bool isTechEquiped = false;
    int fusionPrice = 0;
};

}  // namespace QProject
