/*
 * Sets a zombie's walking speed, passes its actions on to the state manager, turns it, and drags
 * it to a point when a skill pulls it. Speed changes go through SetMoveSpeed(), which keeps the
 * clamped value and tells both the state manager and the listeners. A pull starts in
 * SetMoveToPosition() or SetMoveToRovivu(), advances with each call of UpdateMoveToPosition(), and
 * ends when the closing tween clears IsMoveToPosition. Tweens change moveToSpeed meanwhile, so the
 * step length can differ from one call to the next.
 */
#include <array>

#include "battle/IEnemyTarget.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

constexpr float kThrowRange = 10;
constexpr float kArrived = 0.2f;                  // metres from the point that it is pulled to
constexpr float kProbeLength = 10;                // of the look for others in the way
constexpr float kPullStart = 3, kPullEnd = 0.1f;  // seconds until the full speed, and to a stop
constexpr float kPressedSpeed = 0.01f;            // of the animation, under a weight
constexpr float kPressTime = 0.1f;

}  // namespace

// --- Speed ------------------------------------------------------------------------------------------------

float RovivuBase::ClampSpeed(float speed) const {
    return clamp(speed, minAnimSpeed, maxAnimSpeed);
}

void RovivuBase::SetOriginalSpeed(float speed) {
    originalSpeed = ClampSpeed(speed);
}

// Before initialization this does nothing. In a rush moveSpeed keeps its value, yet the state
// manager and the listeners still hear of the change. The state manager gets the unclamped number,
// so the 0 of StopMove() reaches it even if minAnimSpeed is higher.
void RovivuBase::SetMoveSpeed(float newSpeed) {
    if (!IsInitialized()) return;
    if (!rushAttack) moveSpeed = ClampSpeed(newSpeed);
    if (_stateManager) _stateManager->SetMoveSpeed(newSpeed);
    OnSpeedChanged.raise();
}

// The factor applies to originalSpeed and not to the current speed, so calls don't add up: Angry()
// twice still asks for 1.5 times the original, not 2.25.
void RovivuBase::SetMoveSpeedFactor(float factor) {
    SetMoveSpeed(originalSpeed * factor);
}

void RovivuBase::Angry() {
    constexpr float kHaste = 1.5f;
    SetMoveSpeedFactor(kHaste);
}

void RovivuBase::StopMove() {
    // This has to come first, since SetMoveSpeed() leaves moveSpeed alone during a rush.
    rushAttack = false;
    SetMoveSpeed(0);
}

// A slowing effect that still holds is kept: with an original speed of 2 and a slow rate of 0.5 it
// goes on at 1.
void RovivuBase::ResumeMove() {
    SetMoveSpeed(originalSpeed * slowRateEffect);
}

// --- What it does -----------------------------------------------------------------------------------------

void RovivuBase::Idle() {
    if (_stateManager) _stateManager->Idle();
}

void RovivuBase::Move() {
    if (_stateManager) _stateManager->Move();
}

void RovivuBase::Jump() {
    if (_stateManager) _stateManager->Jump();
}

void RovivuBase::Appear(AnimAppearType appearType) {
    // Kept even without a state manager, because IsProtectedFrom() later asks whether the zombie
    // creeps out.
    curAppearType = appearType;
    if (!_stateManager) return;
    _stateManager->Appear(appearType);
    object().place(rovivuStartPos, Quaternion::euler(0, rovivuRotateY, 0));
}

void RovivuBase::Throw() {
    if (_stateManager) _stateManager->Throw(AnimAttackType::LeftHandDown);
}

void RovivuBase::Buff() {
    if (_stateManager) _stateManager->Buff(AnimAttackType::LeftHandDown);
}

// Throwing needs all that buffing needs, both arms and both legs, and a target nearer than
// kThrowRange. Height counts in this distance.
bool RovivuBase::CanThrow() {
    return CanBuff() && targetPlayer &&
           distance(object().position(), targetPlayer->gameObject()->position()) < kThrowRange;
}

bool RovivuBase::CanBuff() const {
    return curLArmHP > 0 && curRArmHP > 0 && !isCrawl();
}

bool RovivuBase::isCrawl() const {
    return curLLegHP <= 0 || curRLegHP <= 0;
}

bool RovivuBase::CanRovivuBeCutOff() const {
    return rovivuConfig->canBeCutOff;
}

// Relies on the window values standing next to each other in the enum; a value put between the
// first and the fourth would count as a window too.
bool RovivuBase::isJumpWindowAppear(AppearanceType appearance) {
    return appearance >= AppearanceType::Jump_Window_1 && appearance <= AppearanceType::Jump_Window_4;
}

void RovivuBase::SetAppearanceType(AppearanceType type) {
    rovivuAppType = type;
}

// --- Where it looks ---------------------------------------------------------------------------------------

void RovivuBase::LookAtTarget() {
    const Handle<SceneObject> target = targetPlayer ? targetPlayer->GetTransform() : nullptr;
    if (target) object().lookAt(target->position());
}

void RovivuBase::RotateTowards(const Vector3& direction, float turnSpeed, float leastAngle) {
    const Quaternion from = object().rotation(), to = Quaternion::lookRotation(direction);
    if (angle(from, to) < leastAngle) return;
    // The part is taken of the angle that is left, so the turn slows down toward its end: a step
    // of 0.02 s at a turn speed of 5 covers a tenth of it. The clamp stops a long step from
    // turning too far.
    const float part = clamp01(TimeScaleManager::FixedDeltaTime() * turnSpeed);
    // Only the turn about the vertical axis is kept, so a direction that points up or down doesn't
    // tilt the body.
    object().setEulerAngles({0, slerp(from, to, part).eulerAngles().y, 0});
}

// --- Pulled by skills -------------------------------------------------------------------------------------

void RovivuBase::MoveRovivuDown(float height) {
    if (CCImmune() || hasDeactivateParasite() || IsRovivuActivatedParasite()) return;
    SetAnimationSpeed(kPressedSpeed);
    tweenPosition(object(), {kSame, height, kSame}, kPressTime);
}

// With useCollider the pull also needs a living zombie in targetMoveToZb, because IfCanKeepMove()
// stops it otherwise. This method doesn't set that handle. A dead zombie isn't pulled.
void RovivuBase::SetMoveToPosition(const Vector3& point, float speed, bool useCollider) {
    if (isDead()) return;
    moveToSpeed = speed;
    targetPosition = point;
    IsMoveToPosition = true;
    useCollideMoving = useCollider;
    Idle();
}

void RovivuBase::SetMoveToRovivu(const Handle<RovivuBase>& zombie, float speed, bool useCollider) {
    targetMoveToZb = zombie;
    if (!zombie || zombie.get() == this || zombie->isDead()) return;
    // The position is read once, so the pull heads for where the other zombie stood at the start
    // and doesn't follow it.
    SetMoveToPosition(zombie->object().position(), speed, useCollider);
    if (IsMoveToPosition) TweenStartMoveSpeed();
}

void RovivuBase::UpdateMoveToPosition() {
    if (!IsMoveToPosition) return;
    if (useCollideMoving) IfCanKeepMove();
    // While another zombie blocks the way the step is left out, but the pull stays on and is tried
    // again at the next call. At 8 metres per second and 0.05 s a step is 0.4 metres.
    if (!useCollideMoving || !collideMovingLock) {
        const float step = moveToSpeed * TimeScaleManager::ScaleDeltaTime();
        object().setPosition(moveTowards(object().position(), targetPosition, step));
    }
    if (distance(object().position(), targetPosition) < kArrived) TweenStopMoveSpeed();
}

void RovivuBase::StopMoveToPosition() {
    if (IsMoveToPosition) TweenStopMoveSpeed();
}

void RovivuBase::StopMovePosition() {
    TweenStopMoveSpeed();
}

/// Those that are pulled together don't run into each other.
void RovivuBase::IfCanKeepMove() {
    // Cleared on each look, so that a way which has become free is noticed.
    collideMovingLock = false;
    const bool isThere = targetMoveToZb && targetMoveToZb.get() != this && !targetMoveToZb->isDead() &&
                         targetMoveToZb->livingState == RovivuLivingState::ROVIVU_LIVING;
    if (!isThere) return TweenStopMoveSpeed();
    const Vector3 from = object().position() + raycastOffset;
    const auto hit = physics().ray(from, targetPosition - from, kProbeLength, maskOf({kLayerRovivu}));
    const auto other = hit ? hit->collider->object().component<RovivuBase>() : nullptr;
    if (!other || other->isDead()) return;
    // Waits while the other is nearer than LossyRadius: with a radius of 1 it stands still at 0.8
    // metres and goes on at 1.2.
    collideMovingLock = LossyRadius > distance(object().position(), other->object().position());
}

void RovivuBase::TweenStartMoveSpeed() {
    // The wanted speed is taken out and replaced by 0, so that the tween climbs from a standstill.
    // OutQuint gains most at the start: after half of the 3 seconds about 97% of the speed is
    // reached.
    const float speed = std::exchange(moveToSpeed, 0.0f);
    tweenValue(Handle<RovivuBase>(this), &RovivuBase::moveToSpeed, speed, kPullStart).ease(Easing::OutQuint);
}

void RovivuBase::TweenStopMoveSpeed() {
    // The flags fall only when the tween completes; until then UpdateMoveToPosition() goes on with
    // the sinking speed.
    tweenValue(Handle<RovivuBase>(this), &RovivuBase::moveToSpeed, 0, kPullEnd).onComplete([this] {
        IsMoveToPosition = collideMovingLock = false;
    });
}

}  // namespace QProject
