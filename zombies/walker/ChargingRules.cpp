/*
 * Decides, step by step, what a charging zombie does next. IsFreeToCharge is the gate for a locked
 * one, ChargeFromIdle handles a zombie that stands and ChargeOn one that is under way. Both look
 * for an obstacle or the target before they let it move, and the small checks at the end answer
 * for them.
 */
#include "battle/IEnemyTarget.h"
#include "core/TimeScaleManager.h"
#include "zombies/walker/RovivuManagedWalker.h"

namespace QProject {

bool RovivuManagedWalker::IsFreeToCharge() {
    if (!beLocked) return true;
    if (State() == RovivuState::Move) Idle();
    return false;
}

void RovivuManagedWalker::ChargeFromIdle(float deltaTime) {
    const float step = TimeScaleManager::FixedDeltaTime();
    if (HasJustAppeared()) {
        ResumeNavigation();
        moveDelay = 0;
    }
    // An obstacle that is still up comes before the target, even when both are in reach.
    if (IsObstacleUp()) {
        if (!_stateManager->IsLock()) AttackTarget();
    } else if (IsAtTarget()) {
        OnPlayerReached(step, false);
    } else if (moveDelay > 0) {
        // While the delay runs it only turns towards the target.
        moveDelay -= deltaTime;
        RotateTowardsPlayer(step, true);
    } else if (IsSafeToChangeState() && MaySetOff()) {
        ResumeNavigation();
        if (IsMovable()) SetOff();
    }
}

void RovivuManagedWalker::ChargeOn(float deltaTime) {
    const float step = TimeScaleManager::FixedDeltaTime();
    // A target within reach but behind a wall does not end the charge; it walks on until it sees
    // it.
    if (IsAtTargetInSight()) return OnPlayerReached(step, false);
    if (IsSafeToChangeState() && IsStopable(deltaTime)) return Rest();
    if ((stopbyobstacle || curObs) && !IsObstacleUp()) {
        LeaveObstacle();
        ResumeNavigation();
    }
    UpdateNavigation(false, step, true);
}

bool RovivuManagedWalker::IsAtTargetInSight() {
    return IsAtTarget() && !IsTargetHidden();
}

bool RovivuManagedWalker::IsTargetHidden() {
    const Handle<SceneObject> eye = targetPlayer ? targetPlayer->GetTransform() : nullptr;
    // Without a target nothing counts as hidden.
    return eye && isBehindWall(eye->position());
}

bool RovivuManagedWalker::IsWithinReach(float slack) {
    return distance(object().position(), GetTargetPosition()) - slack < GetAttackRange();
}

}  // namespace QProject
