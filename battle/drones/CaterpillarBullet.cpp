/*
 * Flies one pooled missile from its launch to its explosion. Launch stores the shot and picks the
 * part to aim at; after that the frame step runs a single phase at a time: waiting, leaving
 * sideways, then homing. Homing ends either in a hit or in an explosion without harm, and both
 * hand the missile back to the pool of the player's gun. Because the object is used again, a
 * launch has to renew the state that the flight before it left behind.
 */
#include "battle/drones/CaterpillarBullet.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "net/bundles/BundleUtil.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDamage.h"
#include "zombies/RovivuUtils.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

// The zombie must exist, since the aim part is read from it at once. The swerve is not reset here
// but at the end of Leave, before Home first needs it.
void CaterpillarBullet::Launch(double damage, float flightSpeed, const Vector3& heading,
                               const Handle<RovivuBase>& zombie, const Handle<PlayerController>& owner,
                               float delay, const Handle<IDealDamage>& dealer) {
    idamageDeal = dealer;
    object().setForward(heading);
    object().setActive(true);
    target = zombie;
    player = owner;
    dmg = damage;
    isLaunching = isTargetAlive = true;
    launchCounter = 0;
    speed = flightSpeed;
    delayTime = delay;
    // Loaded on the first launch only; the missile keeps it through later trips to the pool.
    if (!explosionFxPrefab)
        explosionFxPrefab = BundleUtil::LoadGameObject("Effects/FX_CaterpillarDroneExplosion");
    ChooseAimPart();
    targetPos = targetTF->position();
    start(ShowFx());
}

void CaterpillarBullet::ChooseAimPart() {
    // A draw from 0 to 99 hits the head on 0 to 9, so one launch in ten if there is a head.
    // Without a body part the shot aims at the zombie's own object and counts as the lower body.
    constexpr int kAtHead = 10;  // percent
    if (target->headPart && sharedRandom().below(100) < kAtHead) {
        targetTF = target->headPart->object();
        rovivuPart = RovivuPart::Head;
    } else if (target->bodyPart) {
        targetTF = target->bodyPart->object();
        rovivuPart = RovivuPart::BodyUpper;
    } else {
        targetTF = target->object();
        rovivuPart = RovivuPart::BodyBelow;
    }
}

/// Not at once, or its trail would begin where the last flight ended.
Routine CaterpillarBullet::ShowFx() {
    co_await nextFrame();
    fx->setActive(true);
}

// --- Flight -----------------------------------------------------------------------------------------------

void CaterpillarBullet::frame() {
    if (!player) return;
    if (QSystem::instance()->state.isGameEnded) return Despawn();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // The frame that uses up the delay doesn't move the missile yet. With 0.075 s to wait and 0.03
    // s per frame, three frames pass and the fourth starts the sideways flight.
    if (delayTime > 0) {
        delayTime -= delta;
    } else if (isLaunching) {
        Leave(delta);
    } else if (delta > 0) {
        Home(delta);
    }
}

void CaterpillarBullet::Leave(float delta) {
    constexpr float kShareOfSpeed = 0.4f;
    launchCounter += delta;
    object().move(Vector3::forward() * (speed * kShareOfSpeed * delta));
    if (launchCounter < LaunchingTime) return;
    isLaunching = false;
    // A full counter makes the first far Weave roll a swerve at once instead of 0.3 s later.
    offsetCounter = OffsetTime;
    offsetDir = {};
}

void CaterpillarBullet::Home(float delta) {
    constexpr float kNearSquared = 1.5f;  // from here on it flies straight
    constexpr float kTurnRate = 5;
    // Once false this stays false until the next launch. The missile then flies on to the last
    // known place and explodes there without dealing damage.
    isTargetAlive = isTargetAlive && target && targetTF && !target->isDead();
    if (isTargetAlive) targetPos = targetTF->position();

    const Vector3 place = object().position();
    const float squared = squaredDistance(targetPos, place);
    // Must come before the division below, which would otherwise divide by almost nothing.
    if (squared < kSameSquaredDistance) return Hit(object().forward());
    const bool isNear = squared <= kNearSquared;
    // Dividing by the squared distance gives a vector of length 1 / distance: 0.1 from 10 away,
    // 0.5 from 2 away. A swerve rolled earlier therefore loses weight as the missile closes in.
    const Vector3 pull = (targetPos - place) / squared;
    Weave(pull, isNear, delta);
    const Vector3 dir = (pull + offsetDir).normalized();
    object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(dir), kTurnRate * delta));

    // The rotation only catches up by a share per frame, so close to the target the step follows
    // the wanted direction itself; otherwise the missile could circle around it.
    const Vector3 step = (isNear ? dir : object().forward()) * (speed * delta);
    // Tested before the move, so the missile bursts on the near side of a wall, even if this step
    // would also have arrived.
    if (physics().ray(place, step, speed * delta, QDefine::WallLayerMask)) return Explode();
    // True when the step reaches or passes the target along dir. With the target 0.1 ahead and a
    // step of 0.16 the product is 0.06, and the missile is put exactly on the target.
    const bool hasArrived = dot(dir, place + step - targetPos) >= 0;
    object().setPosition(hasArrived ? targetPos : place + step);
    if (hasArrived) Hit(dir);
}

void CaterpillarBullet::Weave(const Vector3& pull, bool isNear, float delta) {
    constexpr float kWidth = 0.6f;
    if (offsetCounter >= OffsetTime && !isNear) {
        // Perpendicular to the pull and as long as it when that is level, so the sideways part
        // bends the course by at most 31 degrees when rolled (0.6 to 1).
        const Vector3 side = cross(pull, Vector3::up());
        offsetDir = side * sharedRandom().range(-kWidth, kWidth);
        offsetDir += cross(side, pull) * sharedRandom().range(-kWidth, kWidth);
        offsetCounter = 0;
    }
    offsetCounter += delta;
    if (isNear) offsetDir = {};
}

// --- Its ends ---------------------------------------------------------------------------------------------

void CaterpillarBullet::Hit(const Vector3& dir) {
    BulletDamage hit;
    hit.player = player;
    hit.damage = dmg;
    hit.beHitPart = rovivuPart;
    hit.pointHit = object().position();
    hit.dir = dir;
    hit.lastDamDealer = idamageDeal;
    // The hit is filled in first because this returns the missile to the pool, after which its
    // position no longer belongs to this flight.
    Explode();
    if (!isTargetAlive) return;
    target->BeHit(hit);
    GuiManager::ShowDamage(dmg, DamageType::Normal, RovivuUtils::GetTranformOnRovivu(target)->position(),
                           false, false, target, player->IsRelatingToMain());
}

void CaterpillarBullet::Explode() {
    const Vector3 place = object().position();
    Despawn();
    if (const Handle<SceneObject> burst = player->gun->PoolSpawn(explosionFxPrefab, place))
        burst->setLocalScale(Vector3::one());
}

void CaterpillarBullet::Despawn() {
    fx->setActive(false);
    player->gun->Despawn(object(), true);
}

DESCRIBE(CaterpillarBullet, Component) {
    FIELDS(fx);
}

}  // namespace QProject
