/*
 * Flies a drone out from the player's side for a set time and then hands the same object over to
 * UAVExplosion. Restart places it, resets the bomb and starts the timer; UpdateMovement slows it
 * on a straight line until StopMove halts it; StrikeAfter switches it off and fires the bomb. The
 * two kinds differ in how they attack, by gun or by missiles.
 */
#include "battle/drones/UAVFireScout.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/drones/UAVExplosion.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/components/Forwarders.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

void UAVFireScout::Init() {
    RegisterState();
    targetPos = object().position();
    AttackRange = 80;
    IdleTime = 0.1f;
    // As good as endless, since StrikeAfter is what ends the scouting.
    droneCooldownTime = droneActiveTime = std::numeric_limits<float>::max();
}

void UAVFireScout::Restart(const Vector3& offset) {
    constexpr float kLaunchSpeed = 7, kNoseUp = -6.5f;
    MoveSpeed = kLaunchSpeed;
    startPoint = player->object().position() + offset;
    const Vector3 angles = Quaternion::lookRotation(player->object().forward()).eulerAngles();
    // Keeps the player's heading but replaces the pitch, so that looking up or down doesn't tilt
    // the flight. rootDir has to be read after this, from the new pose.
    object().place(startPoint, Quaternion::euler(angles.withX(kNoseUp)));
    rootDir = object().forward();

    setEnabled(true);
    uavExpl = object().component<UAVExplosion>();
    uavExpl->Init(player->gun);
    // A timer left from the last use would fire the bomb too early.
    existence.stop();
    const SkinSkills& skin = player->gun->skin;  // another gun may be in hand by then
    existence = start(StrikeAfter(skin.UAVFireScoutShootDuration, skin.UAVFireScoutDamageRate));
    stopzone->TriggerEnter = [this](Collider& other) { StopMove(other); };
    move = true;
    UnlockAttack();
}

void UAVFireScout::StopMove(Collider& other) {
    constexpr int kPassedLayer = 26;
    if (other.object().layer() != kPassedLayer) move = false;
}

void UAVFireScout::UpdateMovement() {
    constexpr float kSlowest = 0.5f;
    if (!move) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // From 7, with acc at 3, it is down to 4 after one second and to the floor of 0.5 after about
    // 2.2; it then creeps on until StopMove.
    MoveSpeed = std::max(MoveSpeed - acc * delta, kSlowest);
    velocity = rootDir * MoveSpeed;
    Fly(delta);
}

Routine UAVFireScout::StrikeAfter(float duration, float damageRate) {
    co_await seconds(duration);
    const SystemState& state = QSystem::instance()->state;
    if (state.endBattle || state.isGameEnded) co_return;
    // Comes before Fire, so that the scout and the bomb don't both move the same object.
    setEnabled(false);
    tweensOf(object()).finishOrStop();
    // The damage is cut to a whole number, 37.5 to 37, and the empty list makes the bomb look for
    // its own target.
    uavExpl->Fire(player->object().position(), std::trunc(fullDmg * damageRate), {});
}

// --- The two kinds ----------------------------------------------------------------------------------------

void UAVFireScoutNormal::AttackState(StateMachine& machine) {
    if (!Aim(*this, machine.deltaTime, {.cone = 80, .bossesFromAfar = false})) return;
    // Read once, so that the shot and its effect share one point.
    const Vector3 head = TargetHead();
    Shoot(*this, head);
    if (!fxBulletHit)
        fxBulletHit = BundleUtil::LoadGameObjectFromBundle("UAVFireScout", "Drones/FX_UAV_BulletHit");
    player->gun->PoolSpawn(fxBulletHit, head);
}

void UAVFireScoutCaterpillar::Init() {
    UAVFireScout::Init();
    SetUp(*this);
}

void UAVFireScoutCaterpillar::Deactive() {
    UAVFireScout::Deactive();
    Calm();
}

DESCRIBE(UAVFireScout, BaseDrone) {
    FIELDS(stopzone, acc);
}
DESCRIBE(UAVFireScoutNormal, UAVFireScout) {
    FIELDS(gunOb, gun, flash);
}
DESCRIBE(UAVFireScoutCaterpillar, UAVFireScout) {
    FIELDS(trailOb, spines, bulletPrefab, shotFxs, glowMat, glowNormCol, glowFocusCol, droneNormCol,
           droneFocusCol);
}

}  // namespace QProject
