#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The result of a battle.
class ControlResult {
public:
    static void ClearBulletShots() { UNBUILT("ControlResult.ClearBulletShots"); }
};

}  // namespace QProject
