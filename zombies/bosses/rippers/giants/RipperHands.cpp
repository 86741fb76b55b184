/*
 * Sends out the ripper's hands as branches along routes from the scene, and lets the player break
 * them on their way. InstantiateSkill makes a hand's branch, StateLongAttack picks the attack for
 * the animator, and BeginSkill starts one hand or both. While they travel, FollowHands keeps the
 * hit points on the branches and pulls back a broken hand. One that arrives ends in
 * OnSkillFinishMove, which deals the damage. The branches must exist before BeginSkill, and
 * skillIndex tells the others which hands are out.
 */
#include "battle/effects/vines/MyBranch2.h"
#include "config/zombies/ConfigBossAction.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/giants/Ripper2023RootBase.h"
#include "zombies/bosses/rippers/giants/RovivuRipperBoss2023.h"

namespace QProject {

namespace {

constexpr int kStrandsOfHand = 3;

}  // namespace

// --- Making them ------------------------------------------------------------------------------------------

Handle<Ripper2023RootBase> RovivuRipperBoss2023::GetRootNodeObj() {
    if (rootNode) return rootNode;
    // A failed search is not remembered, so the next call looks again.
    if (const Handle<SceneObject> root = world().find("RipperRoot"))
        rootNode = root->component<Ripper2023RootBase>();
    return rootNode;
}

Handle<Path> RovivuRipperBoss2023::RouteOf(int index) {
    const Handle<Ripper2023RootBase> root = GetRootNodeObj();
    if (!root || root->Route.empty()) {
        log::error("The battle has no routes for the ripper's hands", this);
        return nullptr;
    }
    const int line = BossStringValue(BossStr::SkillMoveLine);
    const SkillRoute& route = root->Route[line >= 0 && line < root->Route.size() ? line : 0];
    return index == kLeft ? route.Spline0 : route.Spline1;
}

Handle<MyBranch2> RovivuRipperBoss2023::MakeBranch(const Handle<SceneObject>& original) {
    const Handle<MyBranch2> branch = world().copy(original)->component<MyBranch2>();
    // A hand's branch and its sub branch both report the end of their way to the same handler.
    branch->FinishedMove.add(this, &RovivuRipperBoss2023::OnSkillFinishMove);
    branch->object().setActive(false);
    return branch;
}

void RovivuRipperBoss2023::InstantiateSkill(int index) {
    constexpr float kAhead = 1.3f, kAside = 20;  // by his size, and degrees
    const Handle<Path> route = RouteOf(index);
    // Without a route no branch is made, and BeginSkill will then start nothing.
    if (!route) return;
    const float size = object().localScale().x;
    const Vector3 place = object().position(), dir = (targetPlayerPos - place).normalized();
    const Vector3 start = QUtil::TwoPosAppearInfrontPlayer(place, dir, kAhead * size, kAside, size)[index];
    const ActionState action =
        index == kLeft ? ActionState::LeftHandLongAttack : ActionState::RightHandLongAttack;

    Hand& hand = hands[index];
    hand.branch = MakeBranch(baseSkill);
    // The sub branch is only made here; MoveHand gives it its route and start when the attack
    // begins.
    if (useSubSkill) hand.subSkill = MakeBranch(baseSubSkill);
    hand.branch->Init(index, kStrandsOfHand, RowOrDefaults(action).Speed, route, start,
                      targetPlayerPos + Vector3::up());
}

void RovivuRipperBoss2023::RemoveHands() {
    moveWeakpoint = false;
    for (Hand& hand : hands) {
        if (hand.branch) destroy(hand.branch->object());
        if (hand.subSkill) destroy(hand.subSkill->object());
        // BeginSkill tests these handles, so clearing them holds off an attack until hands are
        // made again.
        hand.branch = hand.subSkill = nullptr;
    }
}

// --- A grasp ----------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::StateLongAttack(ActionState action, Phase phase) {
    constexpr int kGrasps = 3;  // left, right, both; then the same with a split head
    if (phase != Phase::Enter) return;
    const int number = int(action) - int(ActionState::LeftHandLongAttack);
    // With a split head, both hands (2) becomes action 5. That state then sets hand 5 % 3 = 2 and
    // phase 5 / 3 = 1.
    if (HeadSplited() && number < kGrasps) return _sm2024->SwitchState(ActionState(int(action) + kGrasps));
    SetupTransition();
    TriggerPrepairDone(false);
    animator->setInt(MeleeAttackHand, number % kGrasps);
    animator->setInt(BossPhaseType, number / kGrasps);
    // Kept for skillWeakpointHp, which looks up the row of this attack.
    lastAttackAction = action;
}

void RovivuRipperBoss2023::BeginSkill(int index) {
    // Even an attack with one hand needs both branches.
    if (!hands[kLeft].branch || !hands[kRight].branch) return;
    countFinishSkill = 0;
    // Any index other than left or right means both hands, and then neither test below holds a
    // hand back.
    skillIndex = index == kLeft || index == kRight ? index : kBoth;
    moveWeakpoint = true;
    const float speed =
        RowOrDefaults(index == kLeft ? ActionState::LeftHandLongAttack : ActionState::TwoHandLongAttack)
            .Speed;
    if (index != kRight) MoveHand(kLeft, speed);
    if (index != kLeft) MoveHand(kRight, speed);
}

void RovivuRipperBoss2023::MoveHand(int index, float speed) {
    const Hand& hand = hands[index];
    const Vector3 start = handTrans[index]->position();
    // MakeBranch left it inactive, so it is woken before it moves.
    hand.branch->object().setActive(true);
    hand.branch->BeginMove(speed);
    hand.tip->object().setPosition(start);
    hand.tip->object().setActive(true);
    // This makes the hand breakable, with fresh hit points for each attack; once the battle has
    // ended it is left out.
    if (!HasBattleEnded()) _weakpoints.at(hand.part)->SetWeakPoints(skillWeakpointHp(), {hand.part});
    if (!hand.subSkill) return;
    hand.subSkill->Init(index, kStrandsOfHand, WeakpointMoveSpeed, RouteOf(index), start,
                        targetPlayerPos + Vector3::up());
    hand.subSkill->object().setActive(true);
    hand.subSkill->BeginMove(speed);
}

/// Until a hand has once got through, each attack that ends in vain makes the next one tougher.
double RovivuRipperBoss2023::skillWeakpointHp() {
    constexpr double kWithoutRow = 0.1;
    const double power = QSystem::instance()->missions.GetBossWeapointHpRate();
    const Shared<BossActionRecord> row = GetActionConfig(lastAttackAction);
    if (!row) return power * kWithoutRow;
    // A success wipes out the toughness gathered so far. This happens only when the next hit
    // points are worked out, and not if the row is missing.
    if (weakpointAttackSuccess) weakpointBrokenCount = 0;
    // Say totalHP is 1000, the count 2, the rate 0.1, power 50 and the row's value 2: the hand
    // gets 200 + 100 = 300. After a success it would be 100.
    return totalHP * weakpointBrokenCount * AccumulateWeakpointRate + power * row->WeakpointHp;
}

// --- Broken on their way ----------------------------------------------------------------------------------

bool RovivuRipperBoss2023::IsOpen(RovivuPart hand) const {
    const Shared<WeakPointsV2> point = _weakpoints.get(hand);
    return point && point->IsActive;
}

bool RovivuRipperBoss2023::IsIntact(RovivuPart hand) const {
    // A closed hand is not intact either, so TakeHit treats one that was pulled back or has
    // arrived like a broken one.
    return IsOpen(hand) && !_weakpoints.at(hand)->IsBroken(hand);
}

void RovivuRipperBoss2023::FollowHands() {
    if (skillIndex == kNoHand) return;
    for (Hand& hand : hands) {
        if (!IsOpen(hand.part)) continue;
        hand.tip->object().setPosition(hand.branch->SimulateMovingPoint);
        // PullBack closes the hand at once, so the test after the loop already sees it. If the
        // other hand is still open, the attack goes on.
        if (!IsIntact(hand.part)) PullBack(hand);
    }
    if (!IsOpen(RovivuPart::LeftWing) && !IsOpen(RovivuPart::RightWing)) CancelCharging();
}

void RovivuRipperBoss2023::PullBack(Hand& hand) {
    _weakpoints.at(hand.part)->Deactive(false);
    hand.branch->CancelMove();
    if (hand.subSkill) hand.subSkill->CancelMove();
    hand.tip->object().setActive(false);
}

void RovivuRipperBoss2023::OnBreakWeakpoint(RovivuPart part) {
    if (part == RovivuPart::LeftWing && hands[kLeft].branch) hands[kLeft].branch->CancelMove();
}

// --- Arrived ----------------------------------------------------------------------------------------------

void RovivuRipperBoss2023::OnSkillFinishMove(int index) {
    if (QSystem::instance()->state.isGameEnded) return;
    ++countFinishSkill;
    SkillDoDmg();
    const Hand& hand = hands[index];
    moveWeakpoint = false;
    hand.tip->object().setActive(false);
    _weakpoints.at(hand.part)->Deactive(false);
    // One hand ends the attack on arrival. With both, the first arrival makes the count 1 and
    // skillIndex stays, so that FollowHands still guides the other; the second clears it.
    if (skillIndex != kBoth || countFinishSkill > 1) skillIndex = kNoHand;
    if (hand.branch) hand.branch->Hide();
}

void RovivuRipperBoss2023::SkillDoDmg() {
    if (isDead()) return;
    AttackDone();
    // Read by skillWeakpointHp, which then starts its count from zero.
    weakpointAttackSuccess = true;
    DoTriggerPrepairDone();
}

void RovivuRipperBoss2023::DoTriggerPrepairDone() {
    // A flinch, or an attack that is already over, must not set the animator going again.
    if (isBehit || (!IsInAttack() && !IsCharging())) return;
    TriggerPrepairDone(true);
    StopAttacking();
}

}  // namespace QProject
