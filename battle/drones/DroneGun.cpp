/*
 * Keeps one target for a drone's gun, turns the gun towards it and tells when a shot is due.
 * Searching fills the target; it is let go when it dies or is found behind a wall. Aiming only
 * answers whether to fire and resets the shot timer itself, while shooting is a separate call that
 * passes the shot to the HUD's event.
 */
#include "battle/drones/DroneGun.h"

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuUtils.h"

namespace QProject {

void DroneGun::Search(const BaseDrone& drone, bool force) {
    // A boss is looked up anew on each call, so it stays the target only as long as the search
    // picks it again.
    const bool isKept = target && !target->isDead() && !force && !target->IsBoss();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (isKept || !battle) return;
    // The result replaces the target even when nothing was found; the old one is kept just to log
    // a change.
    const Handle<RovivuBase> before =
        std::exchange(target, battle->FindDroneTargetRovivu(drone.player, drone.LockRange));
    if (target && target != before) log::debug(format("target name: {0}", target->object().name()));
}

bool DroneGun::IsTargetDead() const {
    return target && target->isDead();
}

void DroneGun::DropHiddenTarget(const BaseDrone& drone) {
    constexpr float kBetweenLooks = 0.1f;
    const float now = TimeScaleManager::ScaledTime();
    // Limits the wall test to one per 0.1 s of scaled time: after a look at 5.0 the next comes at
    // 5.1 or later.
    if (now < lasttimecheck) return;
    lasttimecheck = now + kBetweenLooks;
    if (target && target->isBehindWall(drone.object().position())) target = nullptr;
}

// The target must be set. Without a head collider the general aiming point of the zombie serves.
Vector3 DroneGun::TargetHead() const {
    if (target->headCollider) return target->headCollider->object().position();
    return RovivuUtils::GetTranformOnRovivu(target)->position();
}

bool DroneGun::Aim(BaseDrone& drone, float delta, const Reach& reach) {
    // Time counts while the target is out of reach too, and the early returns below don't reset
    // it. A gun that has waited long enough fires as soon as range and angle fit.
    drone.timerGun += delta;
    if (IsTargetDead()) target = nullptr;
    if (target) {
        const Vector3 aim = TargetHead() - gunOb->position();
        TurnGun(drone.object(), aim, delta);
        drone.lookDir = aim;
        const bool isFar = distance(gunOb->position(), target->object().position()) > drone.AttackRange;
        if (isFar && !(reach.bossesFromAfar && target->IsBossType())) return false;
        if (angle(gunOb->forward(), aim) > reach.cone) return false;
    }
    if (drone.timerGun < drone.delayPerShot) return false;
    // Also reset without a target, so a newly found one waits for what is left of the current
    // interval.
    drone.timerGun = 0;
    return bool(target);
}

void DroneGun::TurnGun(const SceneObject& body, const Vector3& aim, float delta) {
    constexpr float kTurnRate = 4;
    constexpr float kHighest = 84;  // degrees from the top of the body, which is in its way
    // Beyond this angle from the body's front the gun stays as it is, until the body has turned
    // far enough.
    if (angle(aim, body.forward()) >= BaseDrone::MAX_FIRE_ANGLE) return;
    // Dropping the part along the gun's right axis leaves only the tilt up or down. Each frame
    // covers a share of the way: 0.02 s times 4 is 8 percent.
    const Vector3 desired = projectOnPlane(aim, gun->right()).normalized();
    const Vector3 turned = lerp(gun->forward(), desired, kTurnRate * delta);
    // A turn that would come closer than 84 degrees to the body's up axis is skipped whole, and
    // the gun keeps its last rotation.
    if (angle(turned, body.up()) >= kHighest) gun->setRotation(Quaternion::lookRotation(turned, body.up()));
}

void DroneGun::Shoot(BaseDrone& drone, const Vector3& point) {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    BaseDrone::AttachTrail(gunOb);  // another drone may have taken it
    hud->FireDoneEventByOther(drone.player, gunOb, point, drone.dmg, drone.shotType, &drone);
    if (flash) flash->play();
    if (!drone.shotSound.empty()) SoundManager::PlayAudio2D(drone.shotSound);
}

}  // namespace QProject
