/*
 * Handles what interrupts a walking zombie: pushes, throws into the air, fear and obstacles.
 * Pushes and throws move the body without its explorer, so the methods that end them bring the
 * explorer to where the body came to rest and make the body kinematic again. Fear leaves the agent
 * walking and only swaps its destination, until CheckFearMove puts the old one back. An obstacle
 * holds the zombie through curObs and stopbyobstacle, which AttackObstacle sets and LeaveObstacle
 * clears together.
 */
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObjTube.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

// --- Pushed back ------------------------------------------------------------------------------------------

bool RovivuWalkingBase::CanPushBackV2() {
    // With no last shooter known, only the boss check decides.
    return !(LastShotPlayer && LastShotPlayer->isHologram) && !IsBossType();
}

bool RovivuWalkingBase::MayBePushed(const Vector3& dir) {
    // The wall is looked for one metre above the zombie's position and two radii ahead: 0.8 metres
    // for a radius of 0.4.
    return CanPushBackV2() && !isPushBack && !_isThrowUp && !IsRaidbossBossWalk() &&
           !QUtil::WallBlockDir(object().position() + Vector3::up(), dir, 2 * LossyRadius);
}

void RovivuWalkingBase::PushBackV2(const Vector3& dir, float speed, bool isOnPlane) {
    if (CCImmune() || IsRovivuActivatedParasite() || !MayBePushed(dir)) return;
    RovivuBase::PushBackV2(dir, speed, isOnPlane);
    Shove(isOnPlane ? dir.withY(0) : dir, speed);
}

void RovivuWalkingBase::PushBackV3(const Vector3& dir, float speed, bool isOnPlane) {
    // Called by its qualified name, so this version runs even for a kind with its own PushBackV2.
    RovivuWalkingBase::PushBackV2(dir, speed, isOnPlane);
}

void RovivuWalkingBase::PushBackV2(float speed) {
    const Vector3 back = -object().forward();
    if (!MayBePushed(back)) return;
    RovivuBase::PushBackV2(speed);
    Shove(back.withY(0), speed);
    if (!isPushBack) start(EndPushItself());
}

void RovivuWalkingBase::Shove(const Vector3& dir, float speed) {
    PauseNavigation();
    if (!rigidbody()) return;
    _rigidbody->setKinematic(false);
    // Multiplying by the mass makes the change of speed the same for light and heavy bodies: mass
    // 50 and speed 4 give an impulse of 200, which is 4 metres per second again.
    _rigidbody->push(dir.normalized() * (_rigidbody->mass * speed), Push::Impulse);
}

/// It slides to ground from which its way stays much the same.
void RovivuWalkingBase::PushBack(const Vector3& dir, float metres) {
    constexpr float kSearch = 3;
    constexpr int kOtherCorners = 2;
    RovivuBase::PushBack(dir, metres);
    PauseNavigation();
    const Vector3 place = object().position();
    const int areas = areaNamed("Humanoid");
    const auto ground = navigation().nearestPoint(place + dir.normalized() * metres, kSearch, areas);
    // Ground that lies higher or lower by the length of the push or more is refused, so a push of
    // 2 metres does not carry it to a floor 3 metres below.
    if (ground && navAgent && std::abs(ground->y - place.y) < metres) {
        const NavPath way = navigation().path(*ground, ShuffledDestination(), areas);
        // The way from the new place must reach the destination and have at most two corners more
        // or fewer than the present one; with 4 corners now, 2 to 6 are accepted. Otherwise it
        // stays where it is, but the push still has to be ended.
        if (way.status == NavPath::Status::Complete &&
            std::abs(way.corners.size() - navAgent->corners().size()) <= kOtherCorners) {
            tweenPosition(object(), *ground, kPushSeconds);
        }
    }
    TriggerBoxCollider(true);
    if (!isPushBack) start(EndPushItself());
}

/// The core ends only the pushes that it has taken note of.
Routine RovivuWalkingBase::EndPushItself() {
    co_await seconds(kPushSeconds);
    // If isPushBack is set by now, a push that the core ends itself has begun during the wait, and
    // this routine must not cut it short.
    if (!isPushBack) StopPushBack();
}

void RovivuWalkingBase::StopPushBack() {
    RovivuBase::StopPushBack();
    // Comes before ResumeNavigation, because the body follows the explorer and would otherwise
    // walk back to where the push began.
    BringExplorer();
    ResumeNavigation();
    if (rigidbody()) _rigidbody->setKinematic(true);
    TriggerBoxCollider(false);
}

void RovivuWalkingBase::ResetAfterPushing() {
    RovivuBase::ResetAfterPushing();
    stopDelay = kNoStopTimer;
    justjumped = false;
    BringExplorer();
    if (!navAgent) return;
    // Switched on directly instead of through ResumeNavigation, so no new destination is chosen;
    // that is why isNavMoving has to be set by hand below.
    navAgent->setEnabled(true);
    navAgent->resume();
    isNavMoving = true;
}

void RovivuWalkingBase::DropPart(const Handle<PlayerController>& player, RovivuPart part,
                                 const Vector3& dir) {
    RovivuBase::DropPart(player, part, dir);
    PauseNavigation();
}

// --- Thrown up --------------------------------------------------------------------------------------------

void RovivuWalkingBase::ThrowUp(float force) {
    constexpr float kUpSpeed = 7;
    if (CCImmune() || isPushBack || _isThrowUp || IsRaidbossBossWalk() || IsRovivuActivatedParasite()) return;
    RovivuBase::ThrowUp(force);
    TriggerBoxCollider(true);
    if (!rigidbody()) return;
    _rigidbody->setKinematic(false);
    _rigidbody->usesGravity = true;
    // The speed upwards is 7 whatever the force, which goes to the base alone. With a gravity of
    // 10 it rises for 0.7 seconds, to about 2.45 metres.
    _rigidbody->push(Vector3::up() * (_rigidbody->mass * kUpSpeed), Push::Impulse);
}

void RovivuWalkingBase::StopThrowUp() {
    RovivuBase::StopThrowUp();
    // The throw lasts a little longer than its flight, and nothing holds a trigger above the ground.
    object().setPosition(object().position().withY(std::max(object().position().y, GetFollowingPos().y)));
    // Only after the height has been corrected, since the explorer is put at the very same place.
    BringExplorer();
    TriggerBoxCollider(false);
    if (!rigidbody()) return;
    _rigidbody->setKinematic(true);
    _rigidbody->usesGravity = false;
}

// --- Fear -------------------------------------------------------------------------------------------------

bool RovivuWalkingBase::SetFear(float fearTime) {
    constexpr float kSearch = 10;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player || !navAgent || !navAgent->isActiveAndEnabled() || !navAgent->isOnMesh()) return false;
    // The flight starts from the line between player and explorer, turned by up to 90 degrees to
    // either side, and is a multiple of their distance: 4 metres apart and times 2 give a point 8
    // metres on. If no ground lies within 10 metres of that point, nothing changes and the answer
    // is false.
    const Vector3 away = explorer->position() - player->object().position().withY(0);
    const float times = float(gameRandom().range(1, 3)), turn = float(gameRandom().range(-90, 90));
    const auto refuge = navigation().nearestPoint(
        explorer->position() + Quaternion::euler(0, turn, 0) * away * times, kSearch);
    if (!refuge) return false;
    countFear = TimeScaleManager::ScaledTime() + fearTime;
    // Only the first scare saves the destination. A second one during the flight would save the
    // refuge instead, and the zombie would never get its old goal back; it does renew the time.
    if (!std::exchange(isFear, true)) cacheDes = navAgent->destination();
    navAgent->setDestination(*refuge);
    return true;
}

void RovivuWalkingBase::CheckFearMove() {
    if (!isFear || TimeScaleManager::ScaledTime() <= countFear) return;
    isFear = false;
    if (navAgent) navAgent->setDestination(cacheDes);
}

// --- Obstacles --------------------------------------------------------------------------------------------

void RovivuWalkingBase::triggerEntered(Collider& other) {
    constexpr float kTubeDelay = 0.5f;
    const SceneObject& thing = other.object();
    // While it appears it breaks tubes and windows in its way; afterwards only fences matter to
    // it.
    if (_stateManager && _stateManager->currentState != RovivuState::Appear) {
        const Handle<ObstacleBase> fence =
            thing.tag() == QDefine::FenceTag ? thing.component<ObstacleBase>() : nullptr;
        const Handle<SceneObject> eye = fence && targetPlayer ? targetPlayer->GetTransform() : nullptr;
        // A fence is attacked only if a wall hides the target's eye; with a free line of sight the
        // zombie ignores the fence.
        if (eye && isBehindWall(eye->position())) AttackObstacle(fence);
    } else if (thing.tag() == QDefine::WindowTag) {
        if (const Handle<ObjTube> tube = thing.component<ObjTube>())
            return tube->Broken(object(), kTubeDelay);
        if (const Handle<ObjWindow> window = thing.component<ObjWindow>()) window->Broken(object());
    }
}

void RovivuWalkingBase::AttackObstacle(const Handle<ObstacleBase>& obs) {
    if (obs->State == ObstacleState::Down) return;
    // Signs off from the former obstacle first, so that the zombie does not stay on two stuck
    // lists.
    LeaveObstacle();
    stopbyobstacle = true;
    curObs = obs;
    obs->AddToStuckList(this);
    log::debug("AttackObstacle " + object().name(), this);
    StopNavigation();
    AttackTarget();
}

void RovivuWalkingBase::ObstacleDown() {
    if (!_stateManager) return;
    // One in the middle of an attack keeps the handle for now. IsObstacleUp looks at the
    // obstacle's state as well, so a kept handle alone does not count as an obstacle that is up.
    if (_stateManager->currentState != RovivuState::Attack) curObs = nullptr;
    stopbyobstacle = false;  // also for one who has forgotten the obstacle and could never see it down
    if (isDeadAlready) return;
    _stateManager->UnLockAll();
    _stateManager->Idle();
}

bool RovivuWalkingBase::IsObstacleUp() const {
    return curObs && curObs->State == ObstacleState::Normal;
}

void RovivuWalkingBase::LeaveObstacle() {
    // Must come before curObs is cleared, as it is the only way to the list.
    if (curObs) curObs->RemoveFromStuckList(this);
    curObs = nullptr;
    stopbyobstacle = false;
}

void RovivuWalkingBase::AttackTarget() {
    if (targetPlayer) Attack(targetPlayer->gameObject(), RovivuModel::None);
}

}  // namespace QProject
