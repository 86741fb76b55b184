/*
 * Carries a tiny drone in an arc to a point fixed at the start and sets off its explosion there.
 * The object itself flies straight while its visible root is lifted above it, and both follow
 * curves over the share of the flight time. Disabling it stops the flight, so a pooled one rests
 * until the next start.
 */
#include "battle/drones/Eff_Drone.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "zombies/RovivuUtils.h"

namespace QProject {

void Eff_Drone::StartFly(const Handle<GunController>& gun, const Handle<RovivuBase>& target, double damage,
                         DamageType damageType) {
    gunController = gun;
    if (!target) return;
    targetZb = target;
    isMoving = true;
    targetPos = RovivuUtils::GetTranformOnRovivu(target)->position();
    // Time at full speed: 25 away at speed 50 takes 0.5 s. Arrival goes by this time and not by
    // the place reached, so a speed curve that stays low ends the flight short of the target.
    movingDuration = distance(object().position(), targetPos) / speedDrone;
    movedTime = 0;
    dmg = damage;
    dmgType = damageType;
    dir = (targetPos - object().position()).normalized();
    root->setLocalPosition({});
    trail->clear();
}

void Eff_Drone::frame() {
    if (!isMoving) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    movedTime += delta;
    // A flight of no length counts as finished, which also avoids dividing by zero.
    const float share = movingDuration > 0 ? movedTime / movingDuration : 1;
    object().lookAt(targetPos);
    object().setPosition(
        moveTowards(object().position(), targetPos, curve.evaluate(share) * speedDrone * delta));
    // Lifts only the root, so the height doesn't disturb the steps and the distance of the object
    // below it.
    root->setLocalPosition(Vector3::up() * (curveY.evaluate(share) * heightY));
    if (share >= 1 && gunController) Arrive();
}

void Eff_Drone::Arrive() {
    if (QSystem::instance()->state.player) {
        gunController->playerController->UseDroneExplosion(object().position(), dmg);
        trail->clear();
    }
    // Done even when there is no player left to explode for, so the object still returns to the
    // pool.
    gunController->Despawn(object(), true);
}

void Eff_Drone::disabled() {
    targetZb = nullptr;
    movedTime = 0;
    isMoving = false;
}

DESCRIBE(Eff_Drone, Component) {
    FIELDS(speedDrone, root, trail, curve, curveY, heightY);
}

}  // namespace QProject
