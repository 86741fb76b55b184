#pragma once

#include "battle/weapons/GunTypes.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

/// Every gun tells here what its shots meet beside zombies: a pane, a tank or a flying gift box takes the
/// hit. False for anything else. `shooter` is where the shot comes from.
bool HitScenery(const SceneObject& thing, const Vector3& point, GunType gunType,
                const Handle<SceneObject>& shooter);

}  // namespace QProject
