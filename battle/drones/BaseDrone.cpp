/*
 * Flies and deploys a drone through three state machines that share one object. smStatus times the
 * deployment; UnlockAttack starts it, and leaving the activated state calls Deactive, which sends
 * the gun to cool-down and the body into hiding. smBody picks targetPos, from which UpdateMovement
 * makes a velocity and Fly a pose. smGun waits for a target and then hands each frame to the
 * kind's AttackState. canAttack ties them together: without it nobody looks for targets and the
 * gun stays idle. Init fills the numbers that the states read.
 */
#include "battle/drones/BaseDrone.h"

#include <algorithm>

#include "battle/drones/DroneManager.h"
#include "battle/effects/Eff_BulletTrail.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/GunSystem.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

// --- Set-up -----------------------------------------------------------------------------------------------

void BaseDrone::Init(const Handle<PlayerController>& owner, const UpgradeDroneRecord& rec) {
    player = owner;
    configDrone = Tables().configDrone()->GetConfigByID(rec.idItem);
    skinIndex = configDrone ? 1 : 0;
    // Has to be set before BulletsPerShot is asked below. Without a config row the type keeps its
    // default.
    if (configDrone) shotType = GunType(configDrone->shotType);
    // Else it would fire a slow gun's heavy bullets quicker than the gun does.
    const float interval = rec.deplayPerShot / float(BulletsPerShot());
    // The share is the drone's time per bullet over the gun's, at most 1. A shotgun drone with a
    // delay of 1 s has 1 / 5 = 0.2 s per pellet; beside a gun that takes 0.5 s per bullet, the
    // share is 0.4.
    const float share =
        std::min(interval / GunSystem::Instance()->GetTimePerBullet(player->gun->gunID), 1.0f);
    // The row holds a bonus in percent: with gun damage 100 and rec.damage 20, fullDmg is 120, and
    // a share of 0.4 makes dmg 48.
    fullDmg = player->gun->damage * (double(rec.damage) / 100 + 1);
    dmg = fullDmg * double(share);
    MoveSpeed = rec.moveSpeed;
    delayPerShot = rec.deplayPerShot;
    IdleTime = rec.idleTime;
    MoveTime = rec.moveTime;
    LockRange = rec.RadaRange;
    AttackRange = rec.AttackRange;
    droneCooldownTime = rec.delayTime;
    droneActiveTime = rec.deployTime;
    log::debug(
        format("player.gun.damage : {0}  rec.damage:{1} dmg:{2}", player->gun->damage, rec.damage, dmg));
    log::debug(format("Damage:{0} MoveSpeed:{1} ReloadTimeL:{2} MoveTime:{3} IdleTime:{4}", dmg, MoveSpeed,
                      delayPerShot, MoveTime, IdleTime) +
               format(" LockRange:{0} AttackRange:{1} droneCooldownTime: {2} droneActiveTime:{3}", LockRange,
                      AttackRange, droneCooldownTime, droneActiveTime));
    UpdateSkin();
    // The kinds' own hook comes last, so that it finds all the numbers and the skin in place.
    Init();
}

void BaseDrone::UpdateSkin() {
    if (!configDrone || DroneManager::SkinIndexOf(*configDrone) < 1) return;
    const std::string folder = format("{0}_{1}/", configDrone->picName, skinIndex);
    for (const Handle<Renderer>& mesh : meshes) {
        if (!mesh->sharedMaterial()) continue;
        const std::string& name = mesh->sharedMaterial()->name();
        // For picName "A", skin 1 and a material "Body (Instance)" the path is "A_1/Body_1". A
        // name without that suffix is taken whole, since find then gives npos. Where no such
        // material loads, the mesh keeps the one it has.
        const std::string path =
            format("{0}{1}_{2}", folder, name.substr(0, name.find(" (Instance)")), skinIndex);
        if (const Handle<Material> skin = BundleUtil::LoadDroneMaterial(path)) mesh->setMaterial(skin);
    }
}

void BaseDrone::started() {
    RegisterState();
    targetPos = object().position();
    canAttack = false;
}

// Binds each key to its method, then enters the first states. Entering runs their Enter phases at
// once in effect: the body goes to the hidden place, the gun drops its target, and listeners hear
// that the drone can be activated.
void BaseDrone::RegisterState() {
    const auto add = [this](StateMachine& machine, int key, void (BaseDrone::*state)(Phase)) {
        machine.RegisterState(key, [this, state](StateMachine&, Phase phase) { (this->*state)(phase); });
    };
    add(smBody, STATE_IDLE, &BaseDrone::BodyIdle);
    add(smBody, STATE_MOVE, &BaseDrone::BodyMove);
    add(smBody, STATE_HIDE, &BaseDrone::BodyHide);
    add(smBody, STATE_APPEAR, &BaseDrone::BodyAppear);
    add(smGun, STATE_IDLE, &BaseDrone::GunIdle);
    add(smGun, STATE_ATTACK, &BaseDrone::GunAttack);
    add(smGun, STATE_COOLDOWN, &BaseDrone::GunCooldown);
    add(smStatus, STATE_DRONE_COOLDOWN, &BaseDrone::DroneCooldown);
    add(smStatus, STATE_DRONE_CAN_ACTIVATE, &BaseDrone::DroneCanActivate);
    add(smStatus, STATE_DRONE_ACTIVATED, &BaseDrone::DroneActivated);
    smBody.SwitchState(STATE_HIDE);
    smGun.SwitchState(STATE_COOLDOWN);
    smStatus.SwitchState(STATE_DRONE_CAN_ACTIVATE);
}

void BaseDrone::frame() {
    if (!player || QSystem::instance()->state.isGameEnded) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // The status goes first because the end of a deployment switches the other two machines.
    smStatus.Update(delta);
    smBody.Update(delta);
    smGun.Update(delta);
    // Renewing the points doesn't change targetPos; the drone takes up the new ones when it next
    // picks or swaps a point.
    if (canAttack && TimeScaleManager::ScaledTime() > countIntervalPatrol) PrepairPatrolPos();
}

// --- Deployment -------------------------------------------------------------------------------------------

void BaseDrone::UnlockAttack() {
    log::debug("-> ActivateDrone");
    smStatus.SwitchState(STATE_DRONE_ACTIVATED);
    // The points must be there before the body enters STATE_APPEAR, which picks one of them at
    // once.
    PrepairPatrolPos();
    canAttack = true;
    smGun.SwitchState(STATE_IDLE);
    smBody.SwitchState(STATE_APPEAR);
}

// Leaves smStatus as it is: called from outside, it sends the drone away while the deployment time
// runs on.
void BaseDrone::Deactive() {
    log::debug("-> Deactive");
    canAttack = false;
    smGun.SwitchState(STATE_COOLDOWN);
    smBody.SwitchState(STATE_HIDE);
}

void BaseDrone::DroneCooldown(Phase phase) {
    if (phase == Phase::Enter) {
        droneTimer = 0;
        if (OnDroneCanCooldown) OnDroneCanCooldown();
    } else if (phase == Phase::Update) {
        droneTimer += smStatus.deltaTime;
        if (droneTimer > droneCooldownTime) smStatus.SwitchState(STATE_DRONE_CAN_ACTIVATE);
    }
}

void BaseDrone::DroneCanActivate(Phase phase) {
    if (phase != Phase::Enter) return;
    droneTimer = 0;
    if (OnDroneCanActivate) OnDroneCanActivate();
}

void BaseDrone::DroneActivated(Phase phase) {
    if (phase == Phase::Enter) {
        droneTimer = 0;
        if (OnDroneActivated) OnDroneActivated();
    } else if (phase == Phase::Update) {
        droneTimer += smStatus.deltaTime;
        if (droneTimer > droneActiveTime) smStatus.SwitchState(STATE_DRONE_COOLDOWN);
    } else {
        // Leaving the state by any way, not just by the timer, withdraws the drone.
        Deactive();
    }
}

// --- The body ---------------------------------------------------------------------------------------------

void BaseDrone::BodyIdle(Phase phase) {
    if (phase == Phase::Enter) timer = 0;
    if (phase != Phase::Update) return;
    UpdateMovement();
    timer += smBody.deltaTime;
    // The search is made once per MoveTime, not each frame. Until it finds something, and while
    // the gun cools down, the drone hovers about its last targetPos.
    if (timer <= MoveTime) return;
    timer = 0;
    if (canAttack) FindTargets(false);
    if (!HasTargets() || smGun.IsCurrentState(STATE_COOLDOWN)) return;
    HeadForPatrolPoint();
    smBody.SwitchState(STATE_MOVE);
}

void BaseDrone::BodyMove(Phase phase) {
    if (phase == Phase::Enter) {
        // Gives 2 to just under 3 seconds, drawn once on entering and kept for every leg until the
        // state is entered again.
        countPatrolTime = PATROL_MOVE_TIME + sharedRandom().unitBelowOne();
        timer = 0;
    }
    if (phase != Phase::Update) return;
    timer += smBody.deltaTime;
    if (canAttack) FindTargets(false);
    CheckDroneOutOfSign();
    UpdateMovement();
    CheckRovivuOutOfSign();
    if (!HasTargets()) return smBody.SwitchState(STATE_IDLE);
    // A leg ends when its time is up, or sooner if the kind calls its targets invalid. The body
    // stays in this state and may draw the same point again.
    if (timer < countPatrolTime && !IsTargetsInvalid()) return;
    HeadForPatrolPoint();
    timer = 0;
}

void BaseDrone::BodyAppear(Phase phase) {
    if (phase == Phase::Enter) {
        object().place(AppearPos(), player->object().rotation());
        HeadForPatrolPoint();
        timer = 0;
        if (!deploySound.empty()) SoundManager::PlayAudio2D(deploySound);
    }
    if (phase != Phase::Update) return;
    timer += smBody.deltaTime;
    UpdateMovement();
    // It moves on even without a target; BodyMove then drops to idle by itself.
    if (timer > APPEAR_TIME_MOVE) smBody.SwitchState(STATE_MOVE);
}

void BaseDrone::BodyHide(Phase phase) {
    constexpr float kArrived = 0.2f;
    if (phase == Phase::Enter) {
        timer = 0;
        // With no state before this one, the drone has nowhere to fly back from and jumps straight
        // to the hidden place. This path doesn't touch player, which AppearPos needs.
        isAway = smBody.prev_state == -1;
        if (!isAway) {
            log::debug("go back");
            // Fixed on entering: the drone flies to where the player's back was then, and doesn't
            // follow.
            targetPos = AppearPos();
        }
    } else if (phase == Phase::Update && !isAway) {
        UpdateMovement();
        isAway = distance(object().position(), targetPos) <= kArrived;
    } else {
        return;
    }
    // Reached on entering for the first time or in the frame of arrival; later updates return
    // above, so the drone is moved there once.
    if (isAway) object().setPosition(HIDDEN_PLACE);
}

void BaseDrone::UpdateMovement() {
    constexpr float kKept = 0.95f;  // of its velocity, from frame to frame
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (delta <= 0) return;  // a pause would brake it
    const Vector3 desired = clampLength(targetPos - object().position(), MoveSpeed);
    // At 60 frames a second with Accleration 3 the gain is 3 / 60 = 0.05, just what the damping
    // takes, so the velocity settles at the desired one. That shrinks with the distance once it is
    // below MoveSpeed, which slows the drone near its target.
    velocity = clampLength(velocity * kKept + desired * (Accleration * delta), MoveSpeed);
    Fly(delta);
}

void BaseDrone::Fly(float delta) {
    constexpr float kTiltBySpeed = 0.2f, kMostTilt = 0.3f, kTurnRate = 2;
    // The lean grows with speed up to 1.5, where 1.5 * 0.2 reaches the limit of 0.3, about 17
    // degrees in level flight.
    const Vector3 up = Vector3::up() + clampLength(velocity * kTiltBySpeed, kMostTilt);
    // Laid across the tilted up, so that the nose follows the lean while it turns gradually to
    // lookDir.
    const Vector3 facing = projectOnPlane(lerp(object().forward(), lookDir, kTurnRate * delta), up);
    object().place(object().position() + velocity * delta, Quaternion::lookRotation(facing, up));
}

// --- Where it flies ---------------------------------------------------------------------------------------

Vector3 BaseDrone::AppearPos() const {
    const SceneObject& owner = player->object();
    return owner.position() - owner.forward().withY(0) + Vector3::up() * PATROL_ROUTE_HEIGHT();
}

// With the default length of 4, each point lies about 3.5 ahead and 2 to its side, plus the height
// and a random offset. Flattening the view keeps the points at their height when the player looks
// up or down, but brings them nearer.
void BaseDrone::PrepairPatrolPos() {
    constexpr float kOffWall = 1.25f;
    const Vector3 eye = player->object().position();
    const Vector3 ahead = player->mainCamera->object().forward().withY(0) * PATROL_ROUTE_LEN();
    for (const std::size_t side : {0u, 1u}) {
        const Vector3 turned = Quaternion::euler(0, side == 0 ? -PATROL_ANGLE : PATROL_ANGLE, 0) * ahead;
        const Vector3 way = turned + Vector3::up() * PATROL_ROUTE_HEIGHT() +
                            sharedRandom().insideUnitSphere() * PATROL_RANDOM_OFFSET;
        const std::optional<RayHit> wall = physics().ray(eye, way, way.length(), QDefine::WallLayerMask);
        // With a wall hit at 3, the point lies 1.75 along the way.
        patrolPos[side] = eye + (wall ? way.normalized() * (wall->distance - kOffWall) : way);
    }
    countIntervalPatrol = TimeScaleManager::ScaledTime() + PATROL_UPDATE_INTERVAL;
}

void BaseDrone::HeadForPatrolPoint() {
    currentPatrolIndexPos = sharedRandom().below(2);
    targetPos = patrolPos[std::size_t(currentPatrolIndexPos)];
}

void BaseDrone::triggerEntered(Collider& other) {
    const bool isPassing = smBody.IsCurrentState(STATE_APPEAR) || smBody.IsCurrentState(STATE_HIDE);
    log::debug(format(isPassing ? "drone passes {0}" : "drone turns at {0}", other.object().name()));
    // While hiding, a new targetPos would keep the drone from ever arriving at the place where it
    // vanishes.
    if (isPassing) return;
    currentPatrolIndexPos = 1 - currentPatrolIndexPos;
    targetPos = patrolPos[std::size_t(currentPatrolIndexPos)];
}

Vector3 BaseDrone::GetReadyPosition() const {
    const SceneObject& view = player->cameraAnim->object();
    const Quaternion turn = Quaternion::euler(0, float(sharedRandom().range(-45, 45)), 0);
    const float away = sharedRandom().range(2.0f, 3.0f);
    const float height = sharedRandom().range(1.3f, 1.7f);
    // Normalized after flattening, so that the distance stays 2 to 3 however steeply the camera
    // looks.
    return view.position() + turn * view.forward().withY(0).normalized() * away + Vector3::up() * height;
}

// --- The gun ----------------------------------------------------------------------------------------------

void BaseDrone::GunIdle(Phase phase) {
    if (phase == Phase::Enter) timerGun = IdleTime;
    if (phase == Phase::Update && HasTargets() && canAttack) smGun.SwitchState(STATE_ATTACK);
}

void BaseDrone::GunAttack(Phase phase) {
    // The kind gets the machine itself, so it can end the attack by switching the state.
    if (phase == Phase::Update) AttackState(smGun);
    if (phase != Phase::Enter) return;
    // The trail is shared, so each drone takes it over as it starts to attack.
    AttachTrailEffect();
    timerGun = 0;
}

void BaseDrone::GunCooldown(Phase phase) {
    // No timer ends this state; the gun stays in it until something switches it, as UnlockAttack
    // does. Only entering and leaving matter, to turn the smoke on and off.
    if (phase == Phase::Update) return;
    if (smoke) smoke->setActive(phase == Phase::Enter);
    if (phase != Phase::Enter) return;
    timerGun = 0;
    // With its target gone, a patrolling body falls back to idle, where the cool-down holds it.
    RemoveTarget();
}

void BaseDrone::AttachTrail(const Handle<SceneObject>& muzzle) {
    const Handle<ParticleEffects> effects = ParticleEffects::instance();
    if (!effects || !effects->effBulletTrailDrone) return;
    SceneObject& trail = effects->effBulletTrailDrone->object();
    trail.setParent(muzzle);
    // Clears the offset and turn left from its former place, so that the trail starts right at the
    // muzzle.
    trail.setLocalPosition({});
    trail.setLocalRotation(Quaternion::identity());
}

// Init divides the delay of a shot by this, so a kind that fires another number must override it
// for its damage to come out right.
int BaseDrone::BulletsPerShot() const {
    return shotType == GunType::ShotGun ? kPellets : 1;
}

double BaseDrone::GetDamage(DamageType& damageType) {
    damageType = DamageType::Normal;
    return dmg;
}

double BaseDrone::GetDamage(int /*itemId*/, DamageType& damageType) const {
    // Set even though the damage is 0, so that the caller's variable holds a value.
    damageType = DamageType::Normal;
    return 0;
}

DESCRIBE(BaseDrone, Component) {
    FIELDS(smoke, AnimController, meshes, Accleration, deploySound, shotSound);
}

}  // namespace QProject
