/*
 * Drives a walking zombie from its entrance to its death, one rule per physics step. StartAction
 * sets up box, shadow and navigation; after that RovivuUpdate reads the state manager's current
 * state and runs the rule for it. The rules for standing and walking hand over to each other
 * through moveDelay and stopDelay, and pause or resume the navigation as they go. CURRENT_STATE
 * keeps the state of the last step, so that the end of the entrance is noticed, and prevState
 * serves as a mark for work that must be done once.
 */
#include "zombies/walker/RovivuManagedWalker.h"

#include "battle/IEnemyTarget.h"
#include "battle/gameplay/Happening.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "core/TimeScaleManager.h"
#include "core/device/DeviceInfo.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/body/RovivuHelper.h"
#include "zombies/effects/RovivuSbApEffControl.h"

namespace QProject {

// --- Its start --------------------------------------------------------------------------------------------

bool RovivuManagedWalker::StartAction(int zombieId, AppearanceType appType, const Vector3& pos,
                                      int spawnPoint, float rovivuRotate) {
    isPreparingForStandingUp = false;
    if (const Handle<SceneObject> blot = ShadowObject()) {
        const RovivuShadowInfo info = RovivuHelper::GetShadowInfo(appType);
        blot->setLocalPosition(info.localPosition);
        blot->setActive(info.isVisible && !hideShadow);
    }
    // The shadow has been set by now even if the base refuses the start; delay, box and entrance
    // have not.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    moveDelay = gameRandom().range(0.0f, kShortDelay);

    const RovivuAppearInfo entry = RovivuHelper::GetRovivuAppearInfo(appType);
    isUpdateColliderWhenAppear = entry.updateColliderWhenAppear;
    CenterBox(kBoxCenter);
    SetBoxSize(entry.colliderSize);
    Appear(entry.animation);
    if (entry.animation == AnimAppearType::FallDown_Ragdoll) {
        // One that falls in as a ragdoll gets neither navigation nor the living state here, unlike
        // the others below.
        FallIn();
    } else {
        InitNavigation();
        BeginLiving();
        ApplyNextBehavior();
    }
    start(ShowShadowSoon());
    return true;
}

void RovivuManagedWalker::BeginLiving() {
    SetMoveSpeed(originalSpeed);
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    FindTargetPlayer();
}

// The shadow is looked up afresh after the wait. It is then shown unless hideShadow is set, even
// where StartAction had hidden it for this kind of entrance.
Routine RovivuManagedWalker::ShowShadowSoon() {
    co_await seconds(0.1f);
    if (const Handle<SceneObject> blot = ShadowObject(); blot && !hideShadow) blot->setActive(true);
}

void RovivuManagedWalker::Teleport(const Vector3& pos) {
    if (navAgent) navAgent->warp(pos);
    object().setPosition(pos);
}

// --- Every frame and step ---------------------------------------------------------------------------------

void RovivuManagedWalker::frame() {
    if (!IsActing()) return;
    RovivuBase::frame();
    // The base's frame may have despawned it, so this is asked again before the animation is
    // touched.
    if (isDespawned) return;
    if (const Shared<AnimationManager> machine = animManager) machine->Update();
    if (!myRagdoll) UpdateJumpState();
}

void RovivuManagedWalker::step() {
    if (!PrepareStep()) return;
    CheckFallDownHole();
    // Without a state manager, or while it isn't ready, the rules are skipped but the base's step
    // still runs.
    if (_stateManager && IsReadyToStep()) RovivuUpdate(TimeScaleManager::FixedDeltaTime(), true);
    RovivuBase::step();
}

void RovivuManagedWalker::RovivuUpdate(float deltaTime, bool /*useRigidbody*/) {
    constexpr float kLongestDeath = 3.5f;
    // A death that drags on is finished by force: with timeDead at 10, DeadDone is called once the
    // scaled time passes 13.5.
    if (livingState == RovivuLivingState::ROVIVU_DYING && !isDestroying &&
        TimeScaleManager::ScaledTime() > timeDead + kLongestDeath) {
        log::info("Force deaddone zombie because zombie cannot play dead anim", this);
        DeadDone(0);
        // DeadDone can leave it without an explorer, which the rules below use unchecked.
        if (!explorer) return;
    }
    if (isPreparingForStandingUp && rovivuSbApEffControl) rovivuSbApEffControl->StopFx();
    // One that bursts at once, or whose manager knows no such death, is never reported as dead.
    if (isDeadAlready && (isDeadImmediate || !_stateManager->IsLock(AnimLock::BeingDead))) {
        // Set before the state is read below, so StateDead runs in this same step.
        _stateManager->currentState = RovivuState::Dead;
    }

    // The exchange stores the present state and yields that of the last step. Appear followed by
    // Idle passes once; in the next step Idle meets Idle and nothing is told again.
    if (std::exchange(CURRENT_STATE, State()) == RovivuState::Appear && State() != RovivuState::Appear) {
        StopFollowingFeet();
        Happening::Tell(HappeningKind::Entrance, enumName(rovivuAppType));
    }
    switch (CURRENT_STATE) {
        case RovivuState::Idle:
            return StateIdle(deltaTime);
        case RovivuState::Move:
            return StateMove(deltaTime);
        case RovivuState::Attack:
            return StateAttack(deltaTime);
        case RovivuState::Throw:
            return StateThrow(deltaTime);
        case RovivuState::BeHit:
            return StateBeHit();
        case RovivuState::Dead:
            return StateDead();
        case RovivuState::ChangeState:
            return StateChange();
        case RovivuState::Appear:
            return StateAppear();
        case RovivuState::Stand:
            return PauseNavigation();
        case RovivuState::StepUpFenceAndJump:
            // The box is put back over the feet in each step of the jump, since the clip moves
            // them away from the object's own position.
            return CenterBox(object().toLocal(FeetPosition() + kBoxCenter));
        case RovivuState::JumpEnd:
            return StateJumpEnd();
        case RovivuState::LieDown:
            // The flag lets LieDown through in the first step only; StateIdle and StateAppear
            // clear it for the next time.
            if (!std::exchange(isPreparingForStandingUp, true)) LieDown();
            return;
        case RovivuState::StandUp:
            return StandUp();
        default:
            return;
    }
}

// --- Standing ---------------------------------------------------------------------------------------------

void RovivuManagedWalker::StateIdle(float deltaTime) {
    if (isInRagdoll) return;
    curAppearType = AnimAppearType::None;
    isPreparingForStandingUp = false;
    if (CheckRefreshTarget()) {
        ChooseDestination();
        ResumeNavigation();
    }
    // The box still has the size of the entrance until now.
    if (HasJustAppeared()) SetBoxSize(kBoxSize);
    if (curBehavior == RovivuBehavior::Stand) return;

    const bool isStriking = _stateManager->IsLock(AnimLock::Attacking);
    // An obstacle comes first, then a victim that its behaviour names, and only then the usual
    // target. A blow under way isn't started anew.
    if (IsObstacleUp()) {
        if (!isStriking) AttackTarget();
    } else if (curBehavior == RovivuBehavior::Attack && curVictim) {
        if (!isStriking && IsAtTarget()) AttackTarget();
    } else {
        StandOrGo(deltaTime);
    }
    UpdateWayPoint(deltaTime, true);
}

// Asking uses up the answer: prevState is overwritten, so a second call gives false until another
// entrance has ended.
bool RovivuManagedWalker::HasJustAppeared() {
    if (_stateManager->prevState != RovivuState::Appear) return false;
    _stateManager->prevState = RovivuState::Idle;
    return true;
}

void RovivuManagedWalker::StandOrGo(float deltaTime) {
    if (_stateManager->IsLock(AnimLock::Attacking) || !IsAtTarget()) return WaitAndGo(deltaTime);
    OnPlayerReached(deltaTime, true);
}

// The delay runs down here, in the idle state: 0.2 seconds last about ten steps of 0.02. It then
// sets off only if it may change state and isn't at its target already.
void RovivuManagedWalker::WaitAndGo(float deltaTime) {
    if (moveDelay > 0) moveDelay -= deltaTime;
    if (moveDelay > 0 || !IsSafeToChangeState() || IsAtTarget()) return;
    if (!isDeadAlready) explorer->setActive(true);
    ResumeNavigation();
    if (!IsMovable()) return;
    _stateManager->UnLock(AnimLock::BeHitting);
    SetOff();
}

void RovivuManagedWalker::SetOff() {
    Move();
    // Each departure clears the timer, so a wait left over from an earlier walk doesn't carry into
    // this one.
    stopDelay = kNoStopTimer;
    CheckResetNavPos();
}

// --- Walking ----------------------------------------------------------------------------------------------

void RovivuManagedWalker::StateMove(float deltaTime) {
    if (isInRagdoll) return;
    KeepPace();
    // Either call ends the rule when it returns true, so a step spent on a way point or a strike
    // neither rests nor follows the script.
    if (UpdateWayPoint(deltaTime, true) || StrikeIfThere(deltaTime)) return;
    if (IsSafeToChangeState() && !stopbyobstacle && WantsToRest(deltaTime)) return Rest();

    constexpr float kRoom = 1.1f;
    // The tenth on top of the radius counts as arrival: with a radius of 2, it has arrived at 2.2
    // or nearer.
    if (curBehavior != RovivuBehavior::None &&
        distance(explorer->position(), CurTargetPos) <= kRoom * curTargetPosRadius) {
        return FollowScript();
    }
    // The marks of an obstacle outlast the obstacle itself; they are dropped here so that it can
    // walk on.
    if ((stopbyobstacle || curObs) && !IsObstacleUp()) {
        LeaveObstacle();
        ResumeNavigation();
    }
    // One that never rests would stay for good where the loss of a limb has stopped it.
    if ((justjumped || rushAttack) && !stopbyobstacle && !isPushBack) ResumeNavigation();
    UpdateNavigation(false, deltaTime, true);
}

void RovivuManagedWalker::KeepPace() {
    if (CheckRefreshTarget()) ChooseDestination();
    // A paused animation brings the speed to zero but leaves the destination as it is.
    SetNavigationMaxSpeed(isAnimPause ? 0 : moveSpeed);
}

bool RovivuManagedWalker::StrikeIfThere(float deltaTime) {
    if (!IsAtTarget()) return false;
    OnPlayerReached(deltaTime, true);
    return true;
}

bool RovivuManagedWalker::WantsToRest(float deltaTime) {
    // IsStopable is asked first, so it gets the time of this step even when a jump or a rush then
    // forbids the rest.
    return IsStopable(deltaTime) && !justjumped && !rushAttack;
}

// The delay given here is what WaitAndGo counts down before the next departure.
void RovivuManagedWalker::Rest(float delay) {
    Idle();
    PauseNavigation();
    stopDelay = kNoStopTimer;
    moveDelay = delay;
}

/// It is where its script has sent it.
void RovivuManagedWalker::FollowScript() {
    constexpr float kPatrolRest = 5;
    const float now = TimeScaleManager::ScaledTime();
    // With no positions to loop through, arrival ends the behaviour and the next one begins.
    // Otherwise timemovetonextpos tells the phase: zero means just arrived. Arriving at time 20
    // stores 25, and the first call after 25 sets it back to zero and moves on.
    if (loopPos.empty()) {
        EndActionEffect();
        ApplyNextBehavior();
    } else if (timemovetonextpos == 0) {
        timemovetonextpos = now + kPatrolRest;
        Idle();
        PauseNavigation();
    } else if (now > timemovetonextpos) {
        timemovetonextpos = 0;
        MoveNextPos();
    }
}

// --- Striking ---------------------------------------------------------------------------------------------

void RovivuManagedWalker::OnPlayerReached(float deltaTime, bool useRigidbody) {
    if (FaceTarget(deltaTime, useRigidbody)) AttackTarget();
}

bool RovivuManagedWalker::FaceTarget(float deltaTime, bool useRigidbody) {
    if (_stateManager->IsLock() || !IsReadyForAttack()) return false;
    // This comes before the check below, so a false result may still have stopped it.
    StopNavigation();
    if (!IsSafeToChangeState()) return false;
    UpdateNavigation(true, deltaTime, false);
    RotateTowardsPlayer(deltaTime, useRigidbody);
    explorer->setRotation(object().rotation());
    return true;
}

void RovivuManagedWalker::StateAttack(float deltaTime) {
    if (!IsObstacleUp() && (curBehavior != RovivuBehavior::Attack || !curVictim)) {
        // Only for the usual target; an obstacle or a victim is left to the call that follows,
        // which is made in every case.
        RotateTowardsPlayer(deltaTime, true);
    }
    RotateTowardsVictim(deltaTime, true);
}

void RovivuManagedWalker::AttackDone() {
    // The distance is checked for the player alone. If he has moved out of reach by the end of the
    // blow, the base isn't called and the blow is lost; an obstacle or a victim is struck without
    // that check.
    const bool isAtPlayer = !curObs && (curBehavior != RovivuBehavior::Attack || !curVictim);
    if (!isAtPlayer || IsAtTarget()) RovivuBase::AttackDone();
}

// --- The other states -------------------------------------------------------------------------------------

void RovivuManagedWalker::StateBeHit() {
    PauseNavigation();
    // Set again in each step of this state, so the wait counts from the last of them.
    moveDelay = kShortDelay;
    ApplyNormalRagdoll();
}

void RovivuManagedWalker::StateDead() {
    // Must be read before LieStill, which overwrites it with Dead. That mark also lets the rest of
    // this rule run only once.
    const RovivuState before = _stateManager->prevState;
    if (before == RovivuState::Dead) return;
    LieStill();
    // A weak device does without the ragdoll unless the death came in one of these states: killed
    // while walking it gets none, killed while appearing it does. Death by toxin or explosion
    // rules it out on every device.
    const bool hasNoClip = before == RovivuState::ChangeState || before == RovivuState::Appear ||
                           before == RovivuState::StepUpFenceAndJump || isSpecicalState();
    if ((!DeviceInfo::IsLowProfile() || hasNoClip) && !deadByToxic && !deadbyexplosion) {
        ApplyRagdoll(GetRagDollBoneType(), true);
    }
    HandleDead();
}

void RovivuManagedWalker::LieStill() {
    LeaveObstacle();
    justjumped = false;
    StopNavigation();
    _stateManager->prevState = RovivuState::Dead;
}

void RovivuManagedWalker::StateChange() {
    constexpr Vector3 kCrawling = {1, 2, 2};
    if (_stateManager->currentStateManager == StateManagerID::Crawl) SetBoxSize(kCrawling);
    PauseNavigation();
}

void RovivuManagedWalker::StateAppear() {
    constexpr float kShadowHeight = 0.01f;
    // A body without hit points dies here and then goes on through the rest of the rule. A ragdoll
    // with hit points left keeps its box and shadow as they are.
    if (curTotalHP() <= 0 && hasDeactivateParasite()) {
        isWaitingToLieDown = false;
        Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    } else if (isInRagdoll && curTotalHP() > 0) {
        isPreparingForStandingUp = false;
        return;
    }
    PauseNavigation();
    moveDelay = kShortDelay;
    if (!isUpdateColliderWhenAppear) return;
    const Vector3 feet = FeetPosition();
    CenterBox(object().toLocal(feet + kBoxCenter));
    // The shadow takes the feet's place on the ground but a fixed height, so it doesn't rise with
    // them.
    if (const Handle<SceneObject> blot = ShadowObject()) blot->setPosition(feet.withY(kShadowHeight));
}

/// However its appearance has ended: a hit may cut it short.
void RovivuManagedWalker::StopFollowingFeet() {
    if (!isUpdateColliderWhenAppear) return;
    CenterBox(kBoxCenter);
    // The offset is that of a default info, not the one that StartAction took from the appearance
    // type.
    if (const Handle<SceneObject> blot = ShadowObject())
        blot->setLocalPosition(RovivuShadowInfo().localPosition);
}

void RovivuManagedWalker::StateJumpEnd() {
    if (startJump) return;  // the clip was over before the flight
    log::debug("4. Jump end return to walking", this);
    // Keeps StateMove from resting and makes it resume the navigation.
    justjumped = true;
    // State and animation parameter are set together so that both say Move; the next step then
    // runs StateMove.
    _stateManager->currentState = RovivuState::Move;
    if (animManager) animManager->SetInteger("CurrentStatus", int(RovivuState::Move));
    navAgent->setEnabled(true);
    navAgent->setDestination(ShuffledDestination());
    ResumeNavigation();
    // Undoes the shift that the jump gave the box, which would otherwise stay off the body while
    // walking.
    CenterBox(kBoxCenter);
    SetBoxSize(kBoxSize);
}

void RovivuManagedWalker::CenterBox(const Vector3& center) {
    if (boxCollider) boxCollider->setCenter(center);
}

DESCRIBE(RovivuManagedWalker, RovivuWalkingBase) {}

}  // namespace QProject
