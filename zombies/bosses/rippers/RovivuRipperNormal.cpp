/*
 * Gives this ripper a wander state, in which it paces between two points to either side of the
 * line to its foe, and turns its heads towards the aim point. The first entry into that state
 * picks the points, and from then on the mere presence of wanderPoints is the switch for the rest:
 * rest and flinches lead back to wandering, the laser delay drops from 2 to 0.01 seconds and
 * CanBehit answers no. BuildUpdateInit empties it, so a new life starts out walking like the base
 * minion.
 */
#include "zombies/bosses/rippers/RovivuRipperNormal.h"

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"

namespace QProject {

// The wanted direction is flattened to the ground and held within HeadRotConstraint of the body's
// forward: with the player 100 degrees off to one side, the head stops at 70.
void HeadControl::Update(const Vector3& aim, const Vector3& bodyForward) {
    constexpr float kTurnRate = 5;
    const Vector3 wanted = (aim - tf->position()).withY(0).normalized();
    const Vector3 dir = rotateTowards(bodyForward, wanted, HeadRotConstraint);
    // dir goes in as the up vector because the face looks along that axis; the cross product
    // supplies a forward at right angles to it.
    const Quaternion target = Quaternion::lookRotation(cross(tf->right(), dir), dir);
    // Blends from the rotation given last time, not from what the transform holds now, so a clip
    // that poses the head in between doesn't undo the turn. A frame of 0.02 seconds covers 5 *
    // 0.02 = a tenth of what is left.
    curRot = slerp(curRot.value_or(tf->rotation()), target, kTurnRate * TimeScaleManager::ScaleDeltaTime());
    tf->setRotation(*curRot);
}

void RovivuRipperNormal::LookAtPlayer() {
    for (HeadControl& head : headControls)
        head.Update(GetLaserAimPos(), object().forward().withY(0).normalized());
}

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuRipperNormal::BuildUpdateInit() {
    RovivuRipperMinion::BuildUpdateInit();
    // This runs for each life, so without the clearing the list would gain the same effects again.
    wanderChargeFxs.clear();
    for (const Handle<SceneObject>& eye : fireTFs) wanderChargeFxs.add(eye->child(0));
    for (HeadControl& head : headControls) head.curRot.reset();
    animator->setBool(QAnimParam::WanderParam, false);
    wanderPoints.reset();
    SetAllActive(wanderChargeFxs, false);
}

void RovivuRipperNormal::InitStateMachine() {
    RovivuRipperMinion::InitStateMachine();
    Register(kWander, &RovivuRipperNormal::StateWander);
}

void RovivuRipperNormal::TriggerAnimator(RovivuState state) {
    RovivuRipperMinion::TriggerAnimator(state == kWander ? RovivuState::Move : state);
}

void RovivuRipperNormal::StateAttack(Phase phase) {
    if (phase == Phase::Enter) {
        SetupTransition();
        BeginAttack();
        if (!wanderPoints) PlayChargeSound();
        ChargeLasers(LaserDelayTime());
    } else if (phase == Phase::Exit) {
        start(ForgetDisabledFxs());
        SetupTransition();
    } else if (InTransition()) {
        // Nothing is decided during a transition, so the clip tests below can't end an attack
        // whose clip has yet to come up.
        return;
    } else if (!IsInAttack() && !IsPlaying("Attack") && !IsPlaying("Attack1")) {
        Trigger(curObs ? RovivuState::Idle : WalkingState());  // from rest it goes at the obstacle again
    } else if (!IsObstacleUp()) {
        RotateTowardsPlayer(sm->deltaTime, true);
    }
}

void RovivuRipperNormal::StateBeHit(Phase phase) {
    if (phase == Phase::Update) LeaveFlinch(WalkingState(), true);
}

void RovivuRipperNormal::StateDead(Phase phase) {
    if (phase == Phase::Enter) SetAllActive(wanderChargeFxs, false);
    RovivuRipperMinion::StateDead(phase);
}

// --- Wandering --------------------------------------------------------------------------------------------

bool RovivuRipperNormal::OnOtherIdleState() {
    // Returning true tells the caller that the state has already been changed here.
    if (wanderPoints) Trigger(kWander);
    return wanderPoints.has_value();
}

void RovivuRipperNormal::OnOtherMoveState() {
    if (IsOnNearRange()) Trigger(kWander);
}

void RovivuRipperNormal::StateWander(Phase phase) {
    if (phase == Phase::Enter) {
        // Made once in a life; later entries go on between the same two points, even if the foe
        // has moved since.
        if (!wanderPoints) MakeWanderPoints();
        RemoveDisabledFxs();
        ResumeNavigation();
        BringExplorer();
        HeadForWanderPoint();
        if (!BeingCC()) SetMoveSpeed(originalSpeed / 2);
        SetAllActive(wanderChargeFxs, true);
    } else if (phase == Phase::Exit) {
        PauseNavigation();
    } else if (CanAttackPlayer()) {
        OnAttackPlayer();
    } else {
        Pace();
    }
}

void RovivuRipperNormal::MakeWanderPoints() {
    constexpr float kToEachSide = 2, kGroundWithin = 2;  // metres
    const Vector3 place = object().position();
    // The direction to the foe, turned a quarter about the vertical. With the foe straight along z
    // the side lies along x, and the points end up at x + 2 and x - 2. Where no ground is found
    // within 2 metres, the raw point is kept.
    const Vector3 side =
        Quaternion::euler(0, 90, 0) * GetHorizontalDir(Foe()->GetTransform()->position()).normalized();
    const auto onGround = [](const Vector3& point) {
        return navigation().nearestPoint(point, kGroundWithin).value_or(point);
    };
    wanderPoints = {onGround(place + side * kToEachSide), onGround(place - side * kToEachSide)};
    pointIdx = gameRandom().below(2);
}

void RovivuRipperNormal::HeadForWanderPoint() {
    ChooseDestination();
    animator->setBool(QAnimParam::WanderParam, true);
    animator->setInt(WanderTypeParam, pointIdx);
}

void RovivuRipperNormal::ChooseDestination() {
    // Once there are wander points, whoever asks for a destination gets the current one, also from
    // code of the base class.
    if (!wanderPoints) return RovivuRipperMinion::ChooseDestination();
    if (navAgent && navAgent->isOnMesh()) navAgent->setDestination((*wanderPoints)[pointIdx]);
}

void RovivuRipperNormal::Pace() {
    constexpr float kThere = 0.1f;  // metres
    if (((*wanderPoints)[pointIdx] - object().position()).withY(0).length() < kThere) {
        // Swaps 0 and 1; HeadForWanderPoint must follow, as it hands the new index to both the
        // agent and the animator.
        pointIdx = 1 - pointIdx;
        HeadForWanderPoint();
    }
    RotateTowardsPlayer(sm->deltaTime, true);
    UpdateNavigationPosition(false, sm->deltaTime / 2, true);
}

DESCRIBE(HeadControl) {
    FIELDS(tf);
}

DESCRIBE(RovivuRipperNormal, RovivuRipperMinion) {
    FIELDS(headControls);
    OPERATIONS(TriggerWanderState, LookAtPlayer);
}

}  // namespace QProject
