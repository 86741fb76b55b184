#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// One hit along a shot.
struct BulletHit {
    Handle<SceneObject> hitObject;
    Vector3 hitPosition;
    float distance = 0;  ///< along the shot
    Vector3 normal;      ///< of what was hit
};

}  // namespace QProject
