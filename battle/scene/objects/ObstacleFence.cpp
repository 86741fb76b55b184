/*
 * Rattles a fence under the strikes it stands, and lets it fall at the last. Down needs a
 * ForcePoint and a collider on the fence itself.
 */
#include "battle/scene/objects/ObstacleFence.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

void ObstacleFence::GetAttackEffect() {
    constexpr Vector3 kRattle = {0, 0, 3};  // degrees
    const Vector3 angles = object().localEulerAngles();
    Shake(angles, angles + kRattle);
}

void ObstacleFence::Down() {
    constexpr float kMass = 10, kForce = 1000;
    ObstacleBase::Down();
    if (shakeeffect) shakeeffect->setEnabled(false);  // it would hold the fence upright
    // The collider goes off before the push, so that it no longer bars the way.
    object().component<Collider>()->setEnabled(false);
    Topple(object(), kMass, *ForcePoint, kForce);
}

DESCRIBE(ObstacleFence, ObstacleBase) {
    FIELDS(ForcePoint);
}

}  // namespace QProject
