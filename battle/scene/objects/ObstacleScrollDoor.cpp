/*
 * Rolls a shutter up with a tween of its own, or tears a part of it out by physics. The shake uses
 * the base's tween, and scrollup stays off until Down.
 */
#include "battle/scene/objects/ObstacleScrollDoor.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/tween/TweenComponent.h"

namespace QProject {

void ObstacleScrollDoor::started() {
    ObstacleBase::started();
    if (scrollup) scrollup->setEnabled(false);
}

void ObstacleScrollDoor::GetAttackEffect() {
    constexpr float kSwing = 6;  // degrees
    const Vector3 angles = object().localEulerAngles();
    // These are fixed angles about x, not offsets, so the shutter swings around 0 whatever its
    // present x is.
    Shake({kSwing, angles.y, angles.z}, {-kSwing, angles.y, angles.z});
}

void ObstacleScrollDoor::Down() {
    constexpr float kMass = 75, kSecondsOfFall = 0.5f;
    ObstacleBase::Down();
    // Without a forDir it rolls up even if useForce is set, so scrollup is needed then too.
    if (!useForce || !forDir) return scrollup->setEnabled(true);
    object().component<Collider>()->setEnabled(false);
    SoundManager::PlayAudio2D(EffectID::DoorKick, kSecondsOfFall);
    Topple(PhysicsCol->object(), kMass, *forDir, Force);
    if (DropEff) DropEff->play();
}

DESCRIBE(ObstacleScrollDoor, ObstacleBase) {
    FIELDS(scrollup, useForce, forDir, Force, DropEff, PhysicsCol);
}

}  // namespace QProject
