/*
 * Flies a bat along its route, then on to a spot near its target, where it bites. Act is given the
 * current state: Hover decides what to do next, Fly moves it, and the attack state turns it to the
 * target and goes back to idle. They share targetReached, routeFactor and moveSubstate, which
 * together tell whether it travels, follows or bites. targetDestination has to be renewed whenever
 * the target changes, which Retarget takes care of.
 */
#include "zombies/kinds/special/RovivuDesmodus.h"
#include "zombies/body/Materials.h"

#include "battle/player/PlayerController.h"
#include "battle/scene/routes/FlyRouteManager.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/animation/managers/CreatureStateManagers.h"

namespace QProject {

namespace {

bool IsMissionInAR() {
    return QSystem::instance()->missiontype() == MissionType::AR;
}

}  // namespace

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuDesmodus::CacheStateManager() {
    SetStateManager<RovivuDesmodusStateManager>();
}

void RovivuDesmodus::ListDetectExplosion() {
    for (const char* const name : {"Bone048", "Bone001", "Bone034", "Bone021"}) {
        // Bones that this model lacks are left out, so the list may hold fewer than four.
        if (const Handle<SceneObject> bone = GetBoneTransform(name)) listDetectExplosion.add(bone);
    }
}

void RovivuDesmodus::SetRoute(int number) {
    const Handle<FlyRouteManager> routes = FlyRouteManager::instance();
    route = routes ? routes->GetRoute(number) : nullptr;
}

void RovivuDesmodus::BeginLife() {
    RovivuRouteRaider::BeginLife();
    moveSubstate = MOVE_SUBSTATE::IDLE;
    if (const Handle<BoxCollider> box = colliderZb.as<BoxCollider>()) {
        // The box depends on the scale, so it is set anew at each start of a life, after the base
        // has done its part.
        const bool isLarge = object().localScale().x > 1;
        box->setCenter(isLarge ? Vector3(0, 0.25f, 0) : Vector3(0, 0.1f, -0.2f));
        box->setSize(isLarge ? Vector3(1, 0.6f, 1.5f) : Vector3(1, 0.8f, 1.8f));
    }
    if (route && route->isValid()) Travel(0);
}

void RovivuDesmodus::SetOff() {
    PickTarget();
    // The destination is worked out from the target's position, so the target has to be picked
    // first.
    RefreshTargetDestination();
    // Die switches the colliders off in this mission type, so a new life has to switch them on
    // again.
    if (IsMissionInAR()) SetColliders(true);
    materials.SetDissolve(1);
}

void RovivuDesmodus::SetColliders(bool isOn) {
    for (const Handle<Collider>& collider : object().componentsBelow<Collider>()) collider->setEnabled(isOn);
}

void RovivuDesmodus::Die() {
    Fall();
    // In AR the body stays, with its colliders off; elsewhere it is despawned at once unless it
    // has already left.
    if (IsMissionInAR()) return SetColliders(false);
    if (!HasLeft()) Despawn(false);
}

// --- Flying and biting ------------------------------------------------------------------------------------

void RovivuDesmodus::Act(RovivuState state) {
    switch (state) {
        case RovivuState::Idle:
            return Hover();
        case RovivuState::Move:
            return beLocked ? Idle() : Fly();
        case RovivuState::Dead:
            return Die();
        case RovivuState::Attack:
            // The target is renewed before the turn, so that it faces the new one. The attack lock
            // is released before going idle, because Hover starts no attack on an obstacle while a
            // lock is held.
            Retarget();
            object().lookAt(GetTargetPosition());
            _stateManager->UnLock(AnimLock::Attacking);
            return Idle();
        default:
            return;
    }
}

void RovivuDesmodus::RefreshTargetDestination() {
    // The random spot is drawn once per target and not in each frame, so the flight towards it
    // stays straight.
    targetDestination = GetRandomPos(GetTargetPosition());
}

bool RovivuDesmodus::Retarget() {
    if (!CheckRefreshTarget()) return false;
    RefreshTargetDestination();
    return true;
}

void RovivuDesmodus::Hover() {
    if (beLocked) return;
    if (IsHeldByObstacle()) {
        if (!_stateManager->IsLock()) AttackTarget();
        return;
    }
    // A new target makes the old arrival worthless, so it flies again before it may bite.
    if (Retarget()) targetReached = false;
    if (targetReached) return OnPlayerReached();
    Move();
    SoundManager::RovivuBeginMove(this, RovivuModel::Desmodus);
}

void RovivuDesmodus::Fly() {
    if (isAnimPause) return;
    Retarget();
    // Remembered before Travel, which may finish the route in this very frame. Then it bites at
    // once if the target is nearer than twice the attack range, say within 4 for a range of 2.
    // Otherwise it changes to FOLLOW, and the following itself starts with the next frame.
    const bool wasOnRoute = routeFactor < 1;
    if (wasOnRoute) {
        Travel(1);
        if (routeFactor < 1) return;
        targetReached = distance(object().position(), GetTargetPosition()) < 2 * GetAttackRange();
    }
    if (!targetReached) moveSubstate = MOVE_SUBSTATE::FOLLOW;
    if (moveSubstate != MOVE_SUBSTATE::FOLLOW) return OnPlayerReached();
    if (!wasOnRoute) Follow();
}

void RovivuDesmodus::Follow() {
    object().lookAt(targetDestination);
    // Arrival is measured to the random spot, not to the target itself. Until then it covers half
    // its speed, so a speed of 4 gives 2 units a second.
    if (distance(object().position(), targetDestination) > GetAttackRange()) {
        const float way = moveSpeed * kFollowShare * TimeScaleManager::ScaleDeltaTime();
        return object().setPosition(moveTowards(object().position(), targetDestination, way));
    }
    targetReached = true;
    OnPlayerReached();
}

void RovivuDesmodus::OnPlayerReached() {
    if (!MayAttack()) return;
    AttackTarget(RovivuModel::Desmodus);
    SoundManager::RovivuStopMove(this);
}

void RovivuDesmodus::OnTargetHit() {
    if (isDead()) return;
    targetPlayer->BeHit(damage, RovivuModel::None, this, false);
    // Tested after the bite, since that may be the one that kills. The destination is renewed
    // before it moves off.
    if (!targetPlayer || !targetPlayer->isDead()) return;
    ShuffledDestination();
    RefreshTargetDestination();
    Move();
}

void RovivuDesmodus::FllowPlayer(const Vector3& /*oldPosition*/, const Vector3& /*newPosition*/) {
    // Neither position is used. Clearing the arrival makes Hover fly again, and the locks are
    // released so that none holds it back.
    targetReached = false;
    _stateManager->UnLockAll();
}

Vector3 RovivuDesmodus::GetExtimatePositionByTime(float seconds) {
    Vector3 from = object().position();
    float way = moveSpeed * seconds;  // at full speed
    if (routeFactor < 1 && route && route->GetLength() > 0) {
        // With half of a route of 10 left, speed 4 and 2 seconds, the way is 8 and the factor 1.3.
        // So 3 units remain past the end, halved to 1.5 for the slower following. With a range of
        // 2, a target 10 away gives a point 1.5 towards it; one only 3 away gives the point 2
        // short of it.
        const float factor = routeFactor + way / route->GetLength();
        if (factor <= 1) return route->GetPositionOnRoute(factor);
        from = route->GetPositionOnRoute(1);
        way = (factor - 1) * route->GetLength();
    }
    way *= kFollowShare;
    const Vector3 target = GetTargetPosition(), ahead = (target - from).normalized();
    const float range = GetAttackRange();
    return distance(from, target) > way + range ? from + ahead * way : target - ahead * range;
}

// --- What it meets ----------------------------------------------------------------------------------------

void RovivuDesmodus::ObstacleDown() {
    // Goes idle rather than straight on, so that Hover decides between flying and biting.
    if (ForgetObstacle()) _stateManager->Idle();
}

Handle<SceneObject> RovivuDesmodus::Onlooker() const {
    return targetPlayer ? targetPlayer->GetTransform() : nullptr;
}

void RovivuDesmodus::contactStayed(const Contact& contact) {
    CDebug::LogY("-----------info:" + contact.other.object().name());
}

void RovivuDesmodus::BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                                List<RovivuPart>& beHitPart) {
    if (!isDead()) {
        if (!beingFrozen) CheckStateManagerBehit(beHitPart);
        // A frozen one keeps its hits, and comes here in every frame.
        if (showHpType == ShowHPType::Total && saveOldHPBulletHit != curTotalHP()) UpdateListHpShow();
    } else if (!isDeadByIceExplosion) {
        DieOfHits(pointHit, dir, showHpType, beHitPart, 0);
    }
    // Stored last, because the comparison above needs the health from the previous call.
    saveOldHPBulletHit = curTotalHP();
}

DESCRIBE(RovivuDesmodus, RovivuRouteRaider) {}

}  // namespace QProject
