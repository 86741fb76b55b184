#pragma once

#include "battle/weapons/GunTypes.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class IDealDamage;
class PlayerController;

/// One shot on its way to what it hits.
struct Shot {
    Handle<PlayerController> player;
    Vector3 fromPoint, toPoint;
    GunType gunType = GunType::Normal;
    bool freezeBySkin = false;
    bool powerFirstBullet = false;
    bool fromGun = true;             ///< false: a drone or another shooter
    Handle<IDealDamage> dameDealer;  ///< that shooter; none for the player's gun
    bool isHitFastCollider = false;  ///< answered: it hit a body part
};

/// The end of a trail that waits to be drawn.
struct HitPointInfo {
    Vector3 point;
    Handle<PlayerController> player;
    bool isRightGun = true;
    Handle<SceneObject> source;  ///< another shooter, such as a drone
};

}  // namespace QProject
