/*
 * The zombie does not find its way itself: a separate pooled object, the explorer, carries the
 * agent over the mesh, and the body is drawn after it. InitNavigation must come first, as it
 * fetches the explorer through TakeExplorer; UpdateNavigation then moves and turns the body in
 * each step. StopNavigation and ResumeNavigation keep isNavMoving in line with the agent. Whatever
 * moves the body by other means has to bring the explorer along, or the body would be pulled back.
 * HeadForDestination gives the agent its goal, a way point before anything else.
 */
#include "engine/navigation/Navigation.h"

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/scene/markers/RovivuDestinationLimit.h"
#include "battle/scene/objects/Victim.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/pool/Pool.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

// --- The explorer -----------------------------------------------------------------------------------------

void RovivuWalkingBase::InitNavigation() {
    isFear = false;
    TakeExplorer(NearestGround());
    if (!navAgent) return;
    // Must follow TakeExplorer, which resets the type to the prefab's.
    navAgent->agentType = GetNavMeshAgentId();
    if (const Handle<Gameplay> battle = Gameplay::instance(); battle && navAgent->agentType != 0) {
        battle->LoadNavMesh(navAgent->agentType);
    }
    navAgent->baseOffset = BASE_OFFSET();
    // While this is set, a ResumeNavigation from within ChooseDestination returns at once. In the
    // end the agent has been given its goal but stands until it is resumed.
    isNavMoving = true;
    ChooseDestination();
    navAgent->stop();
    isNavMoving = false;
}

Vector3 RovivuWalkingBase::NearestGround() const {
    // Searches one metre around; if there is no mesh, the zombie's own place has to do.
    return navigation().nearestPoint(object().position(), 1).value_or(object().position());
}

void RovivuWalkingBase::TakeExplorer(const Vector3& place) {
    // Gives back the former explorer first, so that a repeated call does not hold on to two.
    ReturnExplorer();
    const QSystem& system = *QSystem::instance();
    const Handle<SceneObject> prefab = system.state.explorerPrefab;
    explorer = system.explorerPool ? system.explorerPool->take(prefab, place, object().rotation()) : nullptr;
    navAgent = explorer ? explorer->component<NavAgent>() : nullptr;
    if (!navAgent) return;

    // Another kind may have led it before.
    const NavAgent& authored = *prefab->component<NavAgent>();
    navAgent->agentType = authored.agentType;
    navAgent->baseOffset = authored.baseOffset;
    navAgent->speed = authored.speed;
    navAgent->acceleration = authored.acceleration;
    navAgent->velocity = {};

    navAgent->radius = AGENT_RADIUS();
    navAgent->height = AGENT_HEIGHT();
    navAgent->priority = AGENT_PRIORITY();
    navAgent->angularSpeed = ANGULARSPEED();
    navAgent->setEnabled(true);
    navAgent->clearPath();
}

void RovivuWalkingBase::BringExplorer() {
    if (explorer) explorer->setPosition(object().position());
}

bool RovivuWalkingBase::IsOnNavMesh() const {
    // Up to one metre from the mesh still counts as on it.
    return explorer && navigation().nearestPoint(explorer->position(), 1);
}

bool RovivuWalkingBase::IsMovable() const {
    // Tells whether the agent is switched on, not whether it is walking; a stopped one is still
    // movable.
    return navAgent && navAgent->isEnabled();
}

// --- Speed, pause and stop --------------------------------------------------------------------------------

bool RovivuWalkingBase::SetNavigationMaxSpeed(float maxSpeed) {
    constexpr float kSameSpeed = 0.001f;
    // Answers false if there is no agent or the speed stays the same, and then leaves acceleration
    // and radius alone too.
    if (!navAgent || std::abs(navAgent->speed - maxSpeed) < kSameSpeed) return false;
    navAgent->speed = maxSpeed;
    // Twice the speed per second brings it from rest to full speed in half a second.
    navAgent->acceleration = 2 * maxSpeed;
    // Only shortens a velocity above the new limit: 5 becomes 2 for a limit of 2, while 1 stays 1.
    navAgent->velocity = moveTowards(Vector3{}, navAgent->velocity, maxSpeed);
    navAgent->radius = AGENT_RADIUS();
    return true;
}

void RovivuWalkingBase::SetMoveSpeed(float newSpeed) {
    if (!IsInitialized()) return;
    RovivuBase::SetMoveSpeed(newSpeed);
    SetNavigationMaxSpeed(newSpeed);
}

void RovivuWalkingBase::PauseNavigation() {
    // The careful form of StopNavigation, for callers that do not know whether it walks: it does
    // nothing for an agent that is off, off the mesh or already stopped.
    if (isNavMoving && navAgent && navAgent->isActiveAndEnabled() && IsOnNavMesh()) StopNavigation();
}

void RovivuWalkingBase::StopNavigation() {
    if (!navAgent) return;
    if (navAgent->isActiveAndEnabled()) navAgent->stop();
    // Cleared as well, so that the explorer does not coast on; a later start begins from rest.
    navAgent->velocity = {};
    isNavMoving = false;
}

void RovivuWalkingBase::ResumeNavigation() {
    if (isNavMoving || !navAgent || !explorer->isActive()) return;
    if (!navAgent->isEnabled()) {
        // Off the mesh the agent stays off and isNavMoving false, so a later call can try again.
        if (!IsOnNavMesh()) return;
        navAgent->setEnabled(true);
    } else if (!navAgent->hasPath() && !navAgent->isPathPending()) {
        ChooseDestination();
    }
    navAgent->resume();
    isNavMoving = true;
    // A frightened one keeps the refuge that SetFear gave it.
    if (!isFear) ChooseDestination();
}

/// The butcher and the sailor find their own way again.
void RovivuWalkingBase::WalkOn() {
    const RovivuModel kind = ROVIVU_TYPE();
    if (kind != RovivuModel::Butcher && kind != RovivuModel::Sailor) {
        if (IsRovivuActivatedParasite()) return;
        ResumeNavigation();
        CheckResetNavPos();
    }
    StopMoveToPosition();
}

void RovivuWalkingBase::StopRovivu(float /*duration*/) {
    rushAttack = false;
    SetMoveSpeed(originalSpeed);
    PauseNavigation();
}

Routine RovivuWalkingBase::AutoResetNavigation(float duration) {
    co_await seconds(duration);
    // Asked after the wait, as it may have died meanwhile.
    if (!isDead()) ResumeNavigation();
}

bool RovivuWalkingBase::IsStopable(float deltaTime) {
    // stopDelay has three meanings: below -100 no timer runs, above zero it counts down, and in
    // between it has run out. With a period of 0.5 and steps of 0.2 the first call starts it, the
    // next three leave 0.3, 0.1 and -0.1, and the fifth answers true, provided the explorer stays
    // near.
    constexpr float kRunOut = -0.1f, kNotRunning = -100;
    if (!explorer) return true;
    if (!IsMovable()) {
        // Counts as run out, so the first call after the agent is back answers true if the
        // explorer is still near.
        stopDelay = kRunOut;
        return false;
    }
    // While the timer runs, the distance is taken from where it began. The body keeps up with a
    // slow explorer, so measured from the body its progress would not show.
    const Vector3 from = stopDelay > 0 ? stopMarker : object().position();
    if (distance(from, explorer->position()) >= STOPPING_DISTANCE()) {
        stopDelay = kNoStopTimer;
    } else if (stopDelay < kNotRunning) {
        stopDelay = STOP_DELAY_PERIOD;
        stopMarker = object().position();
    } else if (stopDelay > 0) {
        stopDelay -= deltaTime;
    } else {
        return true;
    }
    return false;
}

// --- Following --------------------------------------------------------------------------------------------

Vector3 RovivuWalkingBase::GetFollowingPos() const {
    return explorer ? explorer->position() : object().position();
}

Quaternion RovivuWalkingBase::GetFollowingRot() const {
    return explorer ? explorer->rotation() : object().rotation();
}

void RovivuWalkingBase::UpdateNavigationPosition(bool forceUpdate, float deltaTime, bool /*useRigidbody*/) {
    constexpr float kCatchesUp = 1.5f;  // of the agent's speed
    if (IsMoveToPosition) return;
    // A forced update puts the body right on the explorer, even with the agent off.
    if (forceUpdate) return object().setPosition(GetFollowingPos());
    if (!IsMovable()) return;
    if (!navAgent->hasPath() && !navAgent->isPathPending()) ChooseDestination();
    // Half as fast again as the agent, so a body left behind catches up gradually instead of
    // leaping: at speed 2 and a step of 0.02 it moves up to 0.06 metres, the explorer 0.04.
    const float way = navAgent->speed * kCatchesUp * deltaTime;
    object().setPosition(moveTowards(object().position(), GetFollowingPos(), way));
}

void RovivuWalkingBase::UpdateNavigation(bool forceUpdate, float deltaTime, bool useRigidbody) {
    if (IsMoveToPosition) return;
    UpdateNavigationPosition(forceUpdate, deltaTime, useRigidbody);
    object().setRotation(GetFollowingRot());
    // Fear runs out here, so it lasts longer for a zombie whose navigation is not being updated.
    CheckFearMove();
}

void RovivuWalkingBase::CheckResetNavPos() {
    constexpr float kApart = 0.5f, kAhead = 0.1f;
    // A gap of up to half a metre is normal for a body that trails its explorer.
    if (!navAgent || distance(explorer->position(), object().position()) <= kApart) return;
    navAgent->warp(object().position() + object().forward() * kAhead);
}

void RovivuWalkingBase::ForceUpdateNewAgentPos(const Vector3& targetPos) {
    constexpr float kSearch = 4;
    if (!explorer || !explorer->isActive()) return;
    const Vector3 before = explorer->position();
    // Moved first, because IsOnNavMesh asks about the explorer's own place. If that is off the
    // mesh, the nearest ground within 4 metres is taken, and failing that the explorer goes back
    // to where it was.
    explorer->setPosition(targetPos);
    if (!IsOnNavMesh()) explorer->setPosition(navigation().nearestPoint(targetPos, kSearch).value_or(before));
}

void RovivuWalkingBase::OnNearTargetOffset(const Vector3& dist) {
    RovivuBase::OnNearTargetOffset(dist);
    if (explorer) explorer->setPosition(explorer->position() + dist);
}

void RovivuWalkingBase::UpdateMoveToPosition() {
    RovivuBase::UpdateMoveToPosition();
    if (IsMoveToPosition) CheckResetNavPos();
}

// --- Where it goes ----------------------------------------------------------------------------------------

void RovivuWalkingBase::HeadForDestination() {
    // A path still being worked out is left to finish; a new goal now would start the search over.
    if (!navAgent || navAgent->isPathPending() || !navAgent->isOnMesh()) return;
    if (curWayPoint) {
        navAgent->setDestination(curWayPoint->position());
    } else {
        navAgent->setDestination(curBehavior == RovivuBehavior::Move ? ShuffledTarget()
                                                                     : ShuffledDestination());
    }
}

Vector3 RovivuWalkingBase::ShuffledTarget() const {
    constexpr float kSearch = 0.5f;
    // Spreads a crowd around the target: with a radius of 2 each choice lies up to 2 metres off in
    // a random direction. If there is no mesh within half a metre of it, the exact target is used.
    const float radius = gameRandom().range(0.0f, curTargetPosRadius);
    const Vector3 offset = Quaternion::euler(0, float(gameRandom().below(360)), 0) * Vector3{0, 0, radius};
    return navigation().nearestPoint(CurTargetPos + offset, kSearch).value_or(CurTargetPos);
}

bool RovivuWalkingBase::IsWayPointReached(Handle<SceneObject>& wp) const {
    constexpr float kReached = 0.2f;
    // Filled in even when the answer is false. Arrival is judged by the explorer, which the body
    // may still be trailing.
    wp = curWayPoint;
    return wp && explorer && distance(explorer->position(), wp->position()) < kReached;
}

Vector3 RovivuWalkingBase::GetExtimatePositionByTime(float time) {
    constexpr float kStopsAt = 0.75f;  // of its reach
    const Vector3 place = object().position();
    const Handle<RovivuDestinationLimit> limit = RovivuDestinationLimit::instance();
    // One that is not walking is expected to stay where it is.
    if (!limit || !navAgent || !_stateManager || _stateManager->currentState != RovivuState::Move)
        return place;
    const Vector3 end = limit->object().position(), direction = (end - place).normalized();
    const float way = navAgent->speed * time, rest = kStopsAt * GetAttackRange();
    // Reckons along a straight line to the limit. From 10 metres away with speed 2 and a reach of
    // 2, it rests 1.5 metres before the end: after 3 seconds it is 6 metres on, and for 5 seconds
    // the answer is that resting place.
    return distance(place, end) > way + rest ? place + direction * way : end - direction * rest;
}

// --- Turning ----------------------------------------------------------------------------------------------

bool RovivuWalkingBase::CheckAngle(float angle, float checkAngle, const Vector3& direction, float deltaTime,
                                   bool /*useRigidbody*/) {
    constexpr float kTurnRate = 10;
    if (angle <= checkAngle) return true;
    // Turns by a share of the angle that is left, a fifth for a step of 0.02, so it slows down
    // towards the end. The answer is still false; the next call finds out whether that was enough.
    object().setRotation(
        slerp(object().rotation(), Quaternion::lookRotation(direction), deltaTime * kTurnRate));
    return false;
}

void RovivuWalkingBase::RotateTowardsVictim(float deltatime, bool userigidbody) {
    constexpr float kTolerance = 10;
    if (!curVictim) return;
    const Vector3 way = curVictim->object().position() - object().position();
    CheckAngle(angle(object().forward(), way), kTolerance, way, deltatime, userigidbody);
}

bool RovivuWalkingBase::RotateTowardsPlayer(float deltaTime, bool useRigidbody) {
    constexpr float kTolerance = 15;
    return TurnToTarget(kTolerance, deltaTime, useRigidbody);
}

bool RovivuWalkingBase::TurnToTarget(float tolerance, float deltaTime, bool useRigidbody) {
    const SystemState& state = QSystem::instance()->state;
    // Once the battle is over it counts as turned, so a caller does not wait for it.
    if (state.endBattle || state.isGameEnded) return true;
    // Height is dropped so that the body does not tilt towards a higher or lower target.
    const Vector3 way = (GetTargetPosition() - object().position()).withY(0);
    return CheckAngle(angle(object().forward(), way), tolerance, way, deltaTime, useRigidbody);
}

bool RovivuWalkingBase::CheckAndRotateToWayPoint(const Handle<SceneObject>& dir, float deltaTime,
                                                 bool useRigidbody) {
    constexpr float kTolerance = 30;
    // It is the direction in which the way point looks, not the way to it, since the jump goes
    // that way.
    const Vector3 way = dir->forward();
    return CheckAngle(angle(object().forward(), way), kTolerance, way, deltaTime, useRigidbody);
}

void RovivuWalkingBase::LookAtTarget() {
    RovivuBase::LookAtTarget();
    const Handle<SceneObject> target = targetPlayer ? targetPlayer->GetTransform() : nullptr;
    if (!target) return;
    object().setRotation(Quaternion::lookRotation(GetHorizontalDir(target->position())));
    // The explorer turns too, or the next UpdateNavigation would copy its old rotation back onto
    // the body.
    if (explorer) explorer->setRotation(object().rotation());
}

}  // namespace QProject
