#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// The point that zombies walk to.
class TargetPositionRovivu {
public:
    static Vector3 Position() {
        UNBUILT("TargetPositionRovivu.Position");
        return {};
    }
    static void SetPos(const Vector3& /*position*/) { UNBUILT("TargetPositionRovivu.SetPos"); }
};

}  // namespace QProject
