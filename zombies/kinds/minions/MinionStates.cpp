/*
 * Runs the walking minion's behaviour as one handler per state, each called with the phase Enter,
 * Update or Exit. From its appearance it comes to idle, where DecideInIdle chooses between
 * striking, staying and walking; the walk can end in a strike, a rest or a jump, and a flinch or a
 * fall leads back to idle. The handlers share flags such as isInRagdoll, startJump and isBehit, so
 * one that stays set by mistake holds up or misdirects the states that follow.
 */
#include "battle/IEnemyTarget.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/minions/RovivuWalkMinion.h"

namespace QProject {

void RovivuWalkMinion::StateAppear(Phase phase) {
    constexpr float kShadowHeight = 0.01f;
    if (phase == Phase::Enter) {
        animator->resetTrigger(QAnimParam::StartTrigger);
        PauseNavigation();
        if (!isUpdateColliderWhenAppear) return;
        const Vector3 feet = FeetPosition();
        // The centre is worked out in the world from the feet and then taken into local space, so
        // the box fits wherever the clip has moved the object.
        boxCollider->setCenter(object().toLocal(feet + kBoxCenter));
        if (shadow) shadow->setPosition(feet.withY(kShadowHeight));
    } else if (phase == Phase::Update) {
        if (CheckAnimState(RovivuState::Idle)) Trigger(RovivuState::Idle, false);
    } else {
        if (shadow) shadow->setActive(!hideShadow);
        FindTargetPlayer();
        // One killed while still appearing leaves this state too, and must not get its navigation
        // set up.
        if (!isDeadAlready) InitNavigation();
    }
}

void RovivuWalkMinion::StateIdle(Phase phase) {
    if (phase == Phase::Exit) animator->resetTrigger(QAnimParam::IdleTrigger);
    if (phase != Phase::Update || beLocked) return;
    if (isInRagdoll) return Trigger(RovivuState::LieDown);
    // RestsInIdle is asked last because an override may count down its rest with each call.
    if (!startJump && !InTransition() && !RestsInIdle()) DecideInIdle();
}

// An obstacle comes first, then a player within reach. If neither applies, one that faces its
// target and does not flinch lets OnOtherIdleState decide; otherwise it stays only when there is
// no living target.
void RovivuWalkMinion::DecideInIdle() {
    if (curObs && !isBehit) return Trigger(RovivuState::Attack);
    const bool faces = RotateTowardsPlayer(sm->deltaTime, true);
    const bool isTargetAlive = targetPlayer && !targetPlayer->isDead();
    if (isTargetAlive && CanAttackPlayer()) return OnAttackPlayer();
    const bool stays = faces && !isBehit ? OnOtherIdleState() : !isTargetAlive;
    if (stays) return;
    isNavMoving = false;
    ResumeNavigation();
    Trigger(RovivuState::Move);
}

void RovivuWalkMinion::StateMove(Phase phase) {
    constexpr float kTurnsFirst = 0.4f;  // seconds
    if (phase == Phase::Enter) {
        moveDelay = kTurnsFirst;
    } else if (phase == Phase::Update) {
        Walk(sm->deltaTime);
    } else {
        animator->resetTrigger(QAnimParam::WalkTrigger);
        animator->resetTrigger(QAnimParam::RunTrigger);
        PauseNavigation();
    }
}

void RovivuWalkMinion::Walk(float delta) {
    if (beLocked) return Trigger(RovivuState::Idle);
    if (!targetPlayer || targetPlayer->isDead()) FindTargetPlayer();
    if (ApplyNormalRagdoll()) return Trigger(RovivuState::Idle, false);
    RotateTowardsPlayer(delta, true);

    // Until the delay is over it only turns. At 0.25 seconds a frame, 0.4 falls to 0.15 and then
    // to -0.1, so the second frame sets out, and attacks and way points count from the third.
    if (moveDelay > 0) {
        moveDelay -= delta;
        if (moveDelay <= 0) SetOut();
    } else if (Handle<SceneObject> point; IsWayPointReached(point)) {
        if (!TurnsAtWayPoints() || CheckAndRotateToWayPoint(point, delta, true)) JumpDown(point);
    } else if (IsSafeToChangeState() && IsStopable(delta) && !justjumped && !stopbyobstacle) {
        WaitOtherRovivus();
    } else if (CanAttackPlayer()) {
        OnAttackPlayer();
    } else {
        UpdateNavigation(false, delta, true);
        OnOtherMoveState();
    }
}

void RovivuWalkMinion::SetOut() {
    stopDelay = kNoStopTimer;  // or the last rest would end this walk at once
    ResumeNavigation();
    // The explorer starts from where the body stands, so this comes before the destination is
    // chosen.
    if (explorer) explorer->place(object().position(), object().rotation());
    UpdateNavigationSpeed(moveSpeed);
    ChooseDestination();
}

void RovivuWalkMinion::StateJump(Phase phase) {
    if (phase == Phase::Enter) {
        StopNavigation();
    } else if (phase == Phase::Update) {
        UpdateJumpState();
        if (startJump) return;
        JumpEndTransform();
        Trigger(RovivuState::Move);
    } else if (navAgent) {
        // Done on exit, so the agent works again whichever state cuts the jump short.
        navAgent->setEnabled(true);
    }
}

void RovivuWalkMinion::StateBeHit(Phase phase) {
    if (phase == Phase::Enter) {
        beHitTimer = BeHitMinTime;
        start(FallIfThrown());
    } else if (phase == Phase::Update) {
        beHitTimer -= sm->deltaTime;
        const bool isPlayed = animator->state().time > 1 && !animator->isInTransition();
        // Both the shortest time and one full run of the clip must be over. In a ragdoll the clip
        // does not count.
        if (beHitTimer < 0 && (isPlayed || isInRagdoll)) Trigger(RovivuState::Idle);
    } else {
        isBehit = false;  // whatever has ended it
    }
}

Routine RovivuWalkMinion::FallIfThrown() {
    co_await nextFrame();
    co_await nextFrame();
    ApplyNormalRagdoll();
}

void RovivuWalkMinion::StateAttack(Phase phase) {
    if (phase == Phase::Exit) animator->resetTrigger(QAnimParam::Attack);  // or it would strike later
    if (phase != Phase::Update) return SetupTransition();
    if (InTransition()) return;
    // The strike is over when the animator itself has gone on to idle or a flinch; the state only
    // follows it.
    if (CheckAnimState(RovivuState::Idle) || CheckAnimState(RovivuState::BeHit)) {
        Trigger(RovivuState::Idle, false);
    } else if (!IsObstacleUp()) {
        RotateTowardsPlayer(sm->deltaTime, true);
    }
}

/// Without a ragdoll its clip ends with `DeadDone`.
void RovivuWalkMinion::StateDead(Phase phase) {
    if (phase != Phase::Enter) return;
    // Otherwise one killed while lying down would be stood up again by that routine and sent to
    // idle.
    stopRoutine("StandUp");
    HandleDead();
    LeaveObstacle();
    if (isDespawned || !CanRagdoll()) return;
    animator->setEnabled(false);
    ApplyRagdoll(RagdollBoneType::HumanBone, true);
}

void RovivuWalkMinion::StateLieDown(Phase phase) {
    if (phase == Phase::Enter) start(StandUpFromRagdoll(), "StandUp");
}

Routine RovivuWalkMinion::StandUpFromRagdoll() {
    constexpr float kLies = 2;
    co_await seconds(kLies);
    RemoveRagdoll(false);
    // Idle would send it straight back to lie down if isInRagdoll were still set.
    isInRagdoll = isWaitingToLieDown = false;
    startJump = false;  // its fall has ended that
    const Handle<SceneObject> bones = object().find("Bip001");
    // The fall has moved the bones but not the object, so the object goes to them and the bones
    // give back the same offset. With bones at (3, 1, 4) the offset is (3, 0, 4), and they end at
    // (0, 1, 0) without a visible jump.
    const Vector3 offset = bones->localPosition().withY(0);
    object().setPosition(object().toWorld(offset));
    bones->setLocalPosition(bones->localPosition() - offset);
    BringExplorer();
    co_await nextFrame();

    animator->setEnabled(true);
    if (!ragdollHelper) ragdollHelper.emplace(object());
    ragdollHelper->Setup();
    // The side it lies on picks the clip, and the wait below lasts as long as that clip.
    const char* clip = bodyPart->object().up().y > 0 ? "StandUp_01" : "StandUp_02";
    animator->crossFade(NameId(std::string_view(clip)), 0);
    co_await seconds(GetAnimClipTime(clip));
    Trigger(RovivuState::Idle);
}

}  // namespace QProject
