/*
 * Takes a zombie over a way point. UpdateWayPoint waits for arrival, turns the zombie and calls
 * JumpDown, which picks the animation and switches the agent off. A climb ends with
 * JumpEndTransform; a jump along a curve is set up by ApplyNewJump, moved by UpdateJumpState and
 * ended by OnEndJump, and startJump tells the two apart. Either ending moves the explorer to the
 * landing and clears curWayPoint, so that the zombie is not led back to it.
 */
#include <cmath>

#include "battle/scene/routes/RovivuWayPoint.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

// --- At a way point ---------------------------------------------------------------------------------------

bool RovivuWalkingBase::UpdateWayPoint(float deltaTime, bool useRigidbody) {
    Handle<SceneObject> point;
    if (!IsWayPointReached(point)) return false;
    // The answer is true from arrival on, even while it is still turning, so the caller can tell
    // that the way point has hold of it.
    if (CheckAndRotateToWayPoint(point, deltaTime, useRigidbody)) JumpDown(point);
    return true;
}

void RovivuWalkingBase::JumpDown(const Handle<SceneObject>& wp) {
    const Handle<RovivuWayPoint> point = wp->component<RovivuWayPoint>();
    const WayPointAction action = point ? WayPointAction(point->ActionType) : WayPointAction::None;
    // Attacking from the way point is for this one kind; others with the same action get no jump
    // and go on to a new destination.
    const bool staysToThrow = action == WayPointAction::AttackNow && ROVIVU_TYPE() == RovivuModel::Scientist;
    const JumpType jump = action == WayPointAction::JumNow        ? JumpType::JumpNow
                          : action == WayPointAction::StepUpFence ? JumpType::ClimbAndJump
                          : action == WayPointAction::StepUp      ? JumpType::StepUp
                                                                  : JumpType::None;
    if (!_stateManager || (jump == JumpType::None && !staysToThrow)) {
        curWayPoint = nullptr;  // no animation would ever free it again
        return ChooseDestination();
    }

    _stateManager->SetLock(AnimLock::Disappear);
    log::debug("1. Reach to waypoint and jump", this);
    _stateManager->currentState = RovivuState::StepUpFenceAndJump;
    if (animManager) {
        animManager->SetInteger("CurrentStatus", int(RovivuState::StepUpFenceAndJump));
        if (jump != JumpType::None) animManager->SetInteger("JumpType", int(jump));
    }
    log::debug("JumpDown " + object().name() + "  " + (IsMovable() ? "True" : "False"), this);
    StopNavigation();
    // With the agent off, IsMovable is false and an unforced navigation update no longer pulls the
    // body towards the explorer during the jump.
    if (navAgent) navAgent->setEnabled(false);

    if (action == WayPointAction::JumNow) ApplyNewJump(point);
    if (!staysToThrow) return;
    // Undoes the lock and the state set above, since this one stays at the way point and no jump
    // will end them.
    _stateManager->UnLockAll();
    attackAfterAppear = true;
    _stateManager->currentState = RovivuState::Idle;
    Idle();
}

void RovivuWalkingBase::JumpEndTransform() {
    if (startJump) return;  // the curve has the last word
    object().setPosition(FeetPosition());
    BringExplorer();
    if (explorer) explorer->move(Vector3::forward());
    curWayPoint = nullptr;
}

// --- Along a curve ----------------------------------------------------------------------------------------

void RovivuWalkingBase::ApplyNewJump(const Handle<RovivuWayPoint>& jumpFromPoint) {
    constexpr float kLow = 1, kFlatSpeed = 5.5f;  // a low jump is as fast as that; a high one falls
    constexpr float kShortJumpShare = 1 / 2.5f;
    if (!jumpFromPoint) return;
    prepareJump = startJump = true;
    isNavMoving = false;
    const JumpPathInfo path = jumpFromPoint->GetJumpPathInfo();
    // The function holds a copy of the curve, as `path` is gone when this method returns.
    jumpCurve = [curve = path.jumpCurve](float part) { return curve.GetPoint(part); };
    jumpDes = jumpCurve(1);
    distanceJumpY = path.distanceJumpY;
    currentJumpTime = 0;

    // A low jump over 2.75 metres takes 0.5 seconds. A drop of 5 metres with a gravity of 10 takes
    // the time of a free fall, the root of 2 * 5 / 10, so 1 second.
    wholeJumpTime = distanceJumpY < kLow ? path.distanceJumpX / kFlatSpeed
                                         : std::sqrt(2 * distanceJumpY / -physics().gravity.y);
    // Splits the time between take-off and fall so that both get a share. With a take-off clip of
    // 0.4 seconds, a jump of 1 second gives 0.4 and 0.6; one of 0.3 seconds gives 0.12 and 0.18.
    // UpdateJumpState divides by both, so neither may be zero.
    jumpActionAnimDuration = wholeJumpTime > jumpActionAnimOriginalDuration ? jumpActionAnimOriginalDuration
                                                                            : wholeJumpTime * kShortJumpShare;
    fallingAnimDuration = wholeJumpTime - jumpActionAnimDuration;

    ActiveShadow(false);
    if (!rigidbody()) return;
    // Kept for RestoreBody, because a jump that is held up changes the body's settings.
    cachedIsKinematic = _rigidbody->isKinematic();
    cachedUseGravity = _rigidbody->usesGravity;
    cachedMass = _rigidbody->mass;
}

void RovivuWalkingBase::UpdateJumpState() {
    if (!startJump) return;
    // The clock stands still while it hangs in the air, so the jump later goes on from the same
    // point of the curve.
    if (beingSlow || beingFrozen || beLocked) {
        if (rigidbody()) {
            _rigidbody->setKinematic(true);
            _rigidbody->usesGravity = false;
        }
        SetAnimationSpeed(0);
        stopPhysicsWhenBeingSlow = true;
        return;
    }
    // Runs once, in the first frame after the hold.
    if (std::exchange(stopPhysicsWhenBeingSlow, false)) RestoreBody();

    currentJumpTime += TimeScaleManager::ScaleDeltaTime();
    if (prepareJump) {
        if (currentJumpTime <= prepareJumpOriginalDuration) return SetAnimationSpeed(1);
        prepareJump = false;
        // The preparation has its own time; the curve starts from zero after it.
        currentJumpTime = 0;
    } else if (currentJumpTime >= wholeJumpTime) {
        OnEndJump();
    } else {
        object().setPosition(jumpCurve(currentJumpTime / wholeJumpTime));
        // Each clip is stretched to fill its part of the jump: a take-off clip of 0.4 seconds in a
        // part of 0.16 plays at 2.5 times its speed, a falling clip of 0.3 seconds in 0.6 at half.
        SetAnimationSpeed(currentJumpTime < jumpActionAnimDuration
                              ? jumpActionAnimOriginalDuration / jumpActionAnimDuration
                              : fallingAnimOriginalDuration / fallingAnimDuration);
    }
}

void RovivuWalkingBase::OnEndJump() {
    SetAnimationSpeed(1);
    startJump = false;
    ActiveShadow(true);
    RestoreBody();
    object().setPosition(jumpDes);
    ForceUpdateNewAgentPos(jumpDes);
    CheckResetNavPos();
    // Clears the way point before navigation resumes, because HeadForDestination leads to
    // curWayPoint as long as there is one.
    JumpNowEndTransform();
    ResumeNavigation();
}

void RovivuWalkingBase::RestoreBody() {
    if (!rigidbody()) return;
    _rigidbody->setKinematic(cachedIsKinematic);
    _rigidbody->usesGravity = cachedUseGravity;
    _rigidbody->mass = cachedMass;
}

void RovivuWalkingBase::JumpNowEndTransform() {
    object().setPosition(jumpDes);
    // NearestGround searches around the body, so the body has to be at the landing first.
    if (explorer) explorer->setPosition(NearestGround());
    curWayPoint = nullptr;
}

}  // namespace QProject
