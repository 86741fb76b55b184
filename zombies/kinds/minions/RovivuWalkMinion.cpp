/*
 * Carries a walking zombie from its entrance to its death, with a state machine and animator
 * triggers that Trigger moves together. StartAction places it and picks the entrance, and frame
 * then counts down, steps the machine, lets the derived kind act and looks after mesh and death
 * last. Hits, strikes and fallen obstacles come in as state changes, which are refused once it is
 * in Dead. If its own mesh offers no complete way, it borrows the default one and keeps trying to
 * return.
 */
#include "zombies/kinds/minions/RovivuWalkMinion.h"

#include "battle/IEnemyTarget.h"
#include "battle/gameplay/Happening.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/routes/RovivuWayPoint.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "zombies/body/RovivuHelper.h"

namespace QProject {

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuWalkMinion::BeginLife() {
    isBehit = false;
    transitionCounter = 0;
    if (ragdollHelper) ragdollHelper->IsPlaying = false;
    shadow = object().find("Shadow");
    FindBoxCollider();
    animator->rebind();
    // A death trigger left from an earlier life could send the fresh animator straight to the
    // death clip, so it is cleared before the start trigger is set.
    animator->resetTrigger(QAnimParam::DeadTrigger);
    animator->setTrigger(QAnimParam::StartTrigger);
    // Derived kinds override this to reset their own fields, so it runs at each new life.
    BuildUpdateInit();
}

/// The agent in its template only says on which mesh it walks.
void RovivuWalkMinion::BuildUpdateInit() {
    if (const Handle<NavAgent> own = object().component<NavAgent>()) {
        // The type must be read before the agent is destroyed. If no agent is found, the type
        // noted earlier stays in force.
        navmeshAgentTypeId = own->agentType;
        destroy(own);
    }
    isTempAgent = false;
}

void RovivuWalkMinion::InitStateMachine() {
    // The handlers are virtual, so a kind that overrides one gets its own version called through
    // these pointers without registering again.
    Register(RovivuState::Appear, &RovivuWalkMinion::StateAppear);
    Register(RovivuState::Idle, &RovivuWalkMinion::StateIdle);
    Register(RovivuState::Move, &RovivuWalkMinion::StateMove);
    Register(RovivuState::Jump, &RovivuWalkMinion::StateJump);
    Register(RovivuState::BeHit, &RovivuWalkMinion::StateBeHit);
    Register(RovivuState::Attack, &RovivuWalkMinion::StateAttack);
    Register(RovivuState::Dead, &RovivuWalkMinion::StateDead);
    Register(RovivuState::LieDown, &RovivuWalkMinion::StateLieDown);
    sm->OnStateChanged.add(this, &RovivuWalkMinion::OnStateChangeHandler);
    myRagdollState = RagdollState::None;
}

bool RovivuWalkMinion::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                   float rovivuRotate) {
    // The shadow is set up before the base is asked, so it changes even when the start is refused.
    if (shadow) {
        const RovivuShadowInfo info = RovivuHelper::GetShadowInfo(appType);
        shadow->setLocalPosition(info.localPosition);
        shadow->setActive(info.isVisible);
    }
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    PlaceAtStart();
    StartAnim(RovivuHelper::GetRovivuAppearInfo(appType).animation);
    SetMoveSpeed(originalSpeed);
    // The buff flag is true by default; from here on it is false until SetShoutBuff sets it.
    willStartAction = HaveShoutBuff = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    myRagdollState = RagdollState::All;
    return true;
}

void RovivuWalkMinion::StartAnim(AnimAppearType animType) {
    // The type goes in before the trigger, so that the animator knows which entrance is meant when
    // the trigger fires.
    animator->setInt(QAnimParam::AppearTypeParam, int(animType));
    Trigger(RovivuState::Appear);
}

Routine RovivuWalkMinion::Falldown() {
    constexpr float kHeight = 6, kLooksDown = 15, kLeastFall = 1;  // metres
    constexpr float kHangs = 0.8f, kFalls = 0.6f;                  // seconds
    Vector3 ground = object().position(), above = ground + Vector3::up() * kHeight;
    const auto hit = physics().ray(ground, Vector3::down(), kLooksDown, maskOf({kLayerGround}));
    // If the floor lies more than 1 metre below, it falls from where it is: placed at height 10
    // over a floor at 0, it goes from 10 to 0. Otherwise, or with no floor within 15 metres, its
    // place is the landing point and it starts 6 metres above.
    if (hit && hit->distance > kLeastFall) above = std::exchange(ground, hit->point);
    object().setPosition(above);
    co_await seconds(kHangs);
    for (float elapsed = 0; elapsed < kFalls; elapsed += TimeScaleManager::ScaleDeltaTime()) {
        object().setPosition(lerp(above, ground, elapsed / kFalls));
        co_await nextFrame();
    }
    // The loop ends before the share reaches 1, so the exact landing point is set here.
    object().setPosition(ground);
    Happening::Tell(HappeningKind::Entrance, enumName(rovivuAppType));
}

void RovivuWalkMinion::frame() {
    if (!PrepareStep()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    transitionCounter -= delta;
    // One whom a hit, a shout or its death overtakes in the air still lands.
    if (!IsIn(RovivuState::Jump) && !myRagdoll) UpdateJumpState();
    sm->Update(delta);
    RovivuBase::frame();
    // The base's step may have despawned it; nothing below may then touch it.
    if (isDespawned) return;
    RovivuUpdate();
    CheckNavmesh();
    CheckDead();
}

void RovivuWalkMinion::late() {
    RovivuBase::late();
    // The helper exists only after it has first stood up, hence the test for it.
    if (ragdollHelper && ragdollHelper->IsPlaying) ragdollHelper->Blend();
}

// False once the state is Dead, so that a death isn't triggered again in each frame. Forced deaths
// are left to OnDied.
bool RovivuWalkMinion::IsDeathDue() {
    return (isDead() || isDeadAlready) && !ForceDead && !IsIn(RovivuState::Dead);
}

void RovivuWalkMinion::CheckDead() {
    if (IsDeathDue()) Trigger(RovivuState::Dead);
}

/// The deaths that `CheckDead` leaves alone.
void RovivuWalkMinion::OnDied() {
    // An ordinary death does nothing here and waits for CheckDead at the end of the frame, which a
    // derived kind may hold back.
    if (!isDead() || ForceDead) Trigger(RovivuState::Dead);
}

/// It stands up by a state of its own.
void RovivuWalkMinion::LieDown() {
    isInRagdoll = true;
    ApplyNormalRagdoll();
    // The ragdoll moves the body now, so the state changes without a word to the animator.
    if (!IsIn(RovivuState::LieDown)) Trigger(RovivuState::Idle, false);
}

std::string RovivuWalkMinion::GetRightHandPath() const {
    return "Bip001 R Hand/Bip001 R Finger1_delete/Bip001 R Finger11/Bip001 R Finger12";
}

// The time is ignored: the answer is where it stands now.
Vector3 RovivuWalkMinion::GetExtimatePositionByTime(float /*time*/) {
    return object().position();
}

// --- States and animator ----------------------------------------------------------------------------------

void RovivuWalkMinion::Trigger(RovivuState state, bool anim) {
    // Dead is final: neither the animator nor the machine hears of later states.
    if (!sm || IsIn(RovivuState::Dead)) return;
    if (anim) TriggerAnimator(state);
    SwitchTo(state);
}

void RovivuWalkMinion::TriggerAnimator(RovivuState state) {
    switch (state) {
        case RovivuState::Idle:
            return TriggerIdle();
        case RovivuState::Move:
            return TriggerMove();
        case RovivuState::Attack:
            return animator->setTrigger(QAnimParam::Attack);
        case RovivuState::BeHit:
            return TriggerBehit();
        case RovivuState::Dead:
            return TriggerDead();
        case RovivuState::Appear:
            return animator->setTrigger(QAnimParam::AppearTrigger);
        case RovivuState::Jump:
            return TriggerJump();
        // States such as LieDown have no trigger. A kind with a state of its own overrides this
        // method and passes the rest on.
        default:
            return;
    }
}

void RovivuWalkMinion::TriggerDead() {
    animator->setTrigger(QAnimParam::DeadTrigger);
}

void RovivuWalkMinion::TriggerBehit() {
    animator->setTrigger(QAnimParam::BehitTrigger);
}

void RovivuWalkMinion::TriggerJump() {
    animator->setTrigger(QAnimParam::JumpTrigger);
}

void RovivuWalkMinion::TriggerIdle() {
    animator->setTrigger(QAnimParam::IdleTrigger);
}

void RovivuWalkMinion::TriggerMove() {
    constexpr float kBlend = 0.15f;
    // A speed of 1.4 still walks, 1.5 runs. The choice is made at this call, so a later change of
    // speed doesn't alter the clip by itself.
    animator->crossFade(moveSpeed > RunSpeedThreshold ? QAnimParam::RunTrigger : QAnimParam::WalkTrigger,
                        kBlend);
}

// States other than these three give false, whatever the animator is playing.
bool RovivuWalkMinion::CheckAnimState(RovivuState state) const {
    return (state == RovivuState::BeHit && IsPlaying(QAnimParam::Behit)) ||
           (state == RovivuState::Move && IsPlaying(QAnimParam::Move)) ||
           (state == RovivuState::Idle && IsPlaying(QAnimParam::Idle));
}

float RovivuWalkMinion::GetAnimClipTime(std::string_view clipName) const {
    for (const auto& [name, clip] : animator->controller()->clips()) {
        // Part of a name is enough and the first match wins: "Attack" would also find
        // "AttackLeft". Without a match the length is 0, which callers must expect.
        if (clip && name.find(clipName) != name.npos) return clip->length();
    }
    return 0;
}

// --- Fighting ---------------------------------------------------------------------------------------------

void RovivuWalkMinion::AttackDone() {
    if (isDeadAlready) return;  // the clip that its death cuts short
    if (IsObstacleUp()) return curObs->AttackByRovivu(damage);
    // If the obstacle fell before the blow landed, the blow is lost and curObs is cleared, so that
    // the next one can reach the player.
    if (std::exchange(curObs, nullptr) || !targetPlayer) return;
    hasAttackPlayer = true;
    targetPlayer->BeHit(damage, RovivuModel::None, this, false);
}

float RovivuWalkMinion::WayToTarget() {
    return distance(object().position(), GetTargetPosition());
}

bool RovivuWalkMinion::CanAttackPlayer() {
    // The range itself is too far: with a range of 2, 1.9 strikes and 2 doesn't.
    return WayToTarget() < GetAttackRange();
}

void RovivuWalkMinion::AttackPlayerIn(RovivuState state) {
    if (!IsSafeToChangeState()) return;
    if (!targetPlayer || targetPlayer->isDead()) {
        // This call only looks for a new target; the strike has to wait for a later call.
        FindTargetPlayer();
    } else if (IsReadyForAttack()) {
        StopNavigation();
        Trigger(state);
    }
}

void RovivuWalkMinion::PlayAnimBehit(RovivuPart, AnimSkill) {
    // Unlike OnBeHit this doesn't look at isBehit, so it can start the flinch again.
    if (!IsIn(RovivuState::LieDown)) Trigger(RovivuState::BeHit);
}

void RovivuWalkMinion::OnBeHit(RovivuPart, const Vector3&, double) {
    if (isBehit || IsIn(RovivuState::LieDown)) return;
    isBehit = true;
    Trigger(RovivuState::BeHit);
}

void RovivuWalkMinion::ObstacleDown() {
    curObs = nullptr;
    Trigger(RovivuState::Move);
}

// --- Walking ----------------------------------------------------------------------------------------------

void RovivuWalkMinion::ChooseDestination() {
    // A path still being worked out is left alone.
    if (!navAgent || navAgent->isPathPending() || !navAgent->isOnMesh()) return;
    const Vector3 goal = curWayPoint ? curWayPoint->position() : OriginalDestination();
    navAgent->setDestination(goal);
    // Way points are headed for without a check, and an agent already on the default mesh has
    // nothing to fall back on.
    if (curWayPoint || navmeshAgentTypeId == RovivuWalkingBase::GetNavMeshAgentId()) return;

    const NavPath path = navigation().path(explorer->position(), goal, kAllAreas, navAgent->agentType);
    if (path.status == NavPath::Status::Complete && navAgent->setPath(path)) return;
    // No complete way on its own mesh: the agent moves to the default one, and the goal is set
    // again for that mesh. The isTempAgent flag makes CheckNavmesh try the way back.
    navAgent->agentType = RovivuWalkingBase::GetNavMeshAgentId();
    isTempAgent = true;
    navAgent->setDestination(goal);
}

void RovivuWalkMinion::CheckNavmesh() {
    constexpr float kBetweenTries = 2;
    if (!isTempAgent || !navAgent) return;
    navmeshTimer -= TimeScaleManager::ScaleDeltaTime();
    if (navmeshTimer > 0) return;
    const NavPath path =
        navigation().path(explorer->position(), navAgent->destination(), kAllAreas, navmeshAgentTypeId);
    // A partial path doesn't count; it stays on the borrowed mesh and asks again in 2 seconds,
    // which spares a search in each frame.
    if (path.status != NavPath::Status::Complete) {
        navmeshTimer = kBetweenTries;
        return;
    }
    // The path was made for its own mesh, so the agent's type is changed back before it gets the
    // path.
    navAgent->agentType = navmeshAgentTypeId;
    navAgent->setPath(path);
    isTempAgent = false;
}

void RovivuWalkMinion::JumpDown(const Handle<SceneObject>& wp) {
    const Handle<RovivuWayPoint> point = wp->component<RovivuWayPoint>();
    if (point && WayPointAction(point->ActionType) == WayPointAction::JumNow) {
        Trigger(RovivuState::Jump);
        ApplyNewJump(point);
    } else {
        // There is nothing to jump from here. With the way point cleared, ChooseDestination heads
        // for the original destination.
        curWayPoint = nullptr;
        ChooseDestination();
    }
}

void RovivuWalkMinion::WaitOtherRovivus() {
    Trigger(RovivuState::Idle);
    PauseNavigation();
    moveDelay = MOVE_DELAY_PERIOD;
}

DESCRIBE(RovivuWalkMinion, StateWalker) {
    FIELDS(isUpdateColliderWhenAppear, hpObject);
}

}  // namespace QProject
