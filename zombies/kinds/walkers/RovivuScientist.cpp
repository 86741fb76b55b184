/*
 * Runs a walker that throws poison, strikes at what it reaches and bursts after death. StateIdle
 * chooses between attacking, throwing, finding a target and walking; StateMove walks until it is
 * near enough, then hands over to OnPlayerReached or rests. Distance is judged from the explorer,
 * which is kept in line with the body. attackAfterAppear holds it where it appeared, and
 * isExploded lets one blast through in each life.
 */
#include "zombies/kinds/walkers/RovivuScientist.h"

#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "skills/EffectPoolManager.h"
#include "zombies/animation/managers/WalkerStateManagers.h"
#include "zombies/base/Measures.h"
#include "zombies/body/RovivuHelper.h"
#include "zombies/walker/Burst.h"

namespace QProject {

// --- Its start --------------------------------------------------------------------------------------------

void RovivuScientist::created() {
    constexpr int kSplashes = 3;
    Burst::Prepare(boomExplore);
    if (!poisonExplore.empty()) EffectPoolManager::InitOneTime(poisonExplore, kSplashes);
    ListDetectExplosion();
}

void RovivuScientist::CacheStateManager() {
    SetStateManager<RovivuScientistStateManager>();
}

bool RovivuScientist::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    const bool comesFromBelow = appType == AppearanceType::CreepOut || appType == AppearanceType::JumpUp;
    // Normal becomes ClimbUp, and with attackAfterAppear so does any entry except CreepOut and
    // JumpUp. The base call and the animation lookup below both get the changed value.
    if ((attackAfterAppear || appType == AppearanceType::Normal) && !comesFromBelow) {
        appType = AppearanceType::ClimbUp;
    }
    firstTimeAttack = true;
    isPreparingForStandingUp = false;
    // A refusal leaves the flask, sight and blast state below untouched.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;

    // Made only if none are left from an earlier start.
    if (goPoisons.empty()) MakePoisons();
    isSeePlayer = hasPoison = isExploded = false;
    attackStep = 0;
    lastTimeCheckSeePlayer = moveDelay = 0;
    if (FullModel) FullModel->setActive(true);
    if (HalfModel) HalfModel->setActive(false);

    const AnimAppearType animation = RovivuHelper::GetRovivuAppearInfo(appType).animation;
    Appear(animation);
    // A ragdoll gets no InitNavigation here, and JumpUp calls it for itself after landing, since
    // the body is away from its place until then.
    if (animation == AnimAppearType::FallDown_Ragdoll) {
        FallIn();
    } else if (animation == AnimAppearType::JumpUp) {
        start(JumpUp());
    } else {
        InitNavigation();
    }
    BeginLiving();
    return true;
}

/// From behind and below its place.
Routine RovivuScientist::JumpUp() {
    constexpr Vector3 kHidden = {0, -2, -1}, kAbove = {0, 0.5f, 0};
    constexpr float kWaits = 0.5f, kJumps = 0.5f, kSettles = 0.1f, kArc = 0.5f;
    // Starts 2 units down and 1 back. With the steps of 0.5, 0.5 and 0.1 seconds, navigation
    // begins after about 1.1 seconds.
    object().setLocalPosition(rovivuStartPos + kHidden);
    co_await seconds(kWaits);
    co_await tweenLocalPosition(object(), rovivuStartPos + kAbove, kJumps).jump(kArc);
    co_await tweenLocalPosition(object(), rovivuStartPos, kSettles);
    // If it died on the way the locks are left alone, so one held by the death stays.
    if (!isDeadAlready) _stateManager->UnLockAll();
    Happening::Tell(HappeningKind::Entrance, enumName(rovivuAppType));
    InitNavigation();
}

void RovivuScientist::InitNavigation() {
    // With attackAfterAppear it keeps its own position instead of the nearest ground and gets no
    // destination. The agent starts stopped in both cases, and ResumeWalk later frees the one that
    // walks.
    TakeExplorer(attackAfterAppear ? object().position() : NearestGround());
    if (!navAgent) return;
    if (!attackAfterAppear) ChooseDestination();
    navAgent->stop();
}

void RovivuScientist::SetMoveSpeed(float newSpeed) {
    RovivuManagedWalker::SetMoveSpeed(newSpeed);
    SetNavigationMaxSpeed(moveSpeed);
}

// --- Its states -------------------------------------------------------------------------------------------

void RovivuScientist::StateIdle(float deltaTime) {
    if (beLocked || isInRagdoll) return;
    if (CheckRefreshTarget()) {
        ChooseDestination();
        ResumeNavigation();
    }
    CheckSeePlayer();
    if (HasJustAppeared()) ResumeWalk();

    const bool canThrow = CanThrow();
    if (canThrow && IsAtTarget()) return OnPlayerReached(deltaTime, false);
    if (IsObstacleUp()) {
        if (!_stateManager->IsLock() && IsReadyForAttack()) AttackTarget();
        // An obstacle holds it here even when it cannot strike yet, so it goes on neither to throw
        // nor to walk.
        return;
    }
    if (!targetPlayer || targetPlayer->isDead()) {
        FindTargetPlayer();
    } else if (canThrow && IsSafeToChangeState()) {
        ThrowPoison();
        if (!attackAfterAppear) UpdateNavigation(true, deltaTime, true);
        return PauseNavigation();
    } else if (moveDelay > 0) {
        moveDelay -= deltaTime;
        RotateTowardsPlayer(deltaTime, true);
    }
    if (!IsSafeToChangeState()) return;
    ResumeWalk();
    if (IsMovable()) Move();
}

void RovivuScientist::StateMove(float deltaTime) {
    if (isInRagdoll || !IsFreeToCharge()) return;
    KeepPace();
    if (UpdateWayPoint(deltaTime, true)) return;
    const bool isNear = IsAtTarget();
    // While walking, sight is checked only near the target and until the player has been seen;
    // StateIdle goes on checking after that.
    if (isNear && !isSeePlayer) CheckSeePlayer();
    // attackAfterAppear alone is enough to end the walk, as that walker must not leave its place.
    if ((isNear && CanThrow()) || attackAfterAppear || IsObstacleUp())
        return OnPlayerReached(deltaTime, false);
    if (IsSafeToChangeState() && (CanThrow() || IsStopable(deltaTime)) && moveDelay < 0) {
        return Rest(MOVE_DELAY_PERIOD);
    }
    if (!isPushBack) ResumeNavigation();  // it may never rest, and so never set off anew
    UpdateNavigation(false, deltaTime, true);
}

void RovivuScientist::ResumeWalk() {
    if (!attackAfterAppear) ResumeNavigation();
}

bool RovivuScientist::IsAtTarget() {
    // Measured from the explorer, not the body. The member distance hides the function of that
    // name, hence the qualifier.
    return engine::distance(explorer->position(), GetTargetPosition()) < distance;
}

void RovivuScientist::OnPlayerReached(float deltaTime, bool useRigidbody) {
    if (_stateManager->IsLock() || !IsReadyForAttack()) return;
    BringExplorer();
    RovivuManagedWalker::OnPlayerReached(deltaTime, useRigidbody);
}

void RovivuScientist::StateAttack(float deltaTime) {
    if (!IsObstacleUp()) RotateTowardsPlayer(deltaTime, true);
}

void RovivuScientist::StateThrow(float deltaTime) {
    RotateTowardsPlayer(deltaTime, true);
    StopNavigation();
}

void RovivuScientist::StateBeHit() {
    DropPoison();
    PauseNavigation();
    moveDelay = kShortDelay;
}

void RovivuScientist::StateChange() {
    constexpr Vector3 kCrawling = {1, 2, 2.5f};
    if (_stateManager->currentStateManager == StateManagerID::Crawl) SetBoxSize(kCrawling);
}

void RovivuScientist::StateAppear() {
    PauseNavigation();
    moveDelay = kShortDelay;
    FindTargetPlayer();
}

// --- What it sees -----------------------------------------------------------------------------------------

bool RovivuScientist::RotateTowardsPlayer(float deltaTime, bool useRigidbody) {
    constexpr float kTolerance = 5;
    if (TurnToTarget(kTolerance, deltaTime, useRigidbody)) return true;
    // Keeps the explorer facing as the body does while TurnToTarget still answers false.
    if (explorer) explorer->setRotation(object().rotation());
    return false;
}

void RovivuScientist::CheckSeePlayer() {
    constexpr float kHolds = 0.25f, kRoomForFlask = 0.5f;
    const float now = TimeScaleManager::ScaledTime();
    // Limits the sphere cast to one per quarter second of scaled time: after a check at 10.0 the
    // answer holds until past 10.25.
    if (now <= lastTimeCheckSeePlayer) return;
    lastTimeCheckSeePlayer = now + kHolds;
    isSeePlayer = !isBehindWall(kRoomForFlask);
}

bool RovivuScientist::isBehindWall(float radius) {
    constexpr LayerMask kSightWalls = 1 << 14;
    const Handle<SceneObject> eye = targetPlayer ? targetPlayer->GetTransform() : nullptr;
    // Without a target it counts as walled off, so isSeePlayer becomes false.
    if (!eye) return true;
    const Vector3 way = (headCollider ? headCollider->object() : object()).position() - eye->position();
    // Sweeps from the player to the head. With radius 0.5, a gap narrower than 1 unit blocks the
    // view as a wall does.
    return physics().sphereCast(eye->position(), radius, way, way.length(), kSightWalls).has_value();
}

// --- Harm and death ---------------------------------------------------------------------------------------

bool RovivuScientist::CanPushBack() {
    return !(LastShotPlayer && LastShotPlayer->isHologram) && !attackAfterAppear;
}

void RovivuScientist::CallOnMissPartChange() {
    ResumeWalk();
    RovivuBase::CallOnMissPartChange();
}

void RovivuScientist::StateDead() {
    // Skipped once the previous state is Dead too, so this belongs to entering death and not to
    // each later pass.
    if (_stateManager->prevState != RovivuState::Dead) {
        LieStill();
        HideAllPoisions();
    }
    HandleDead();
    if (explorer) Explose(true);
}

void RovivuScientist::Explose(bool despawn) {
    // The first call in a life wins: its despawn value holds and later calls do nothing, which
    // lets StateDead call this on each update.
    if (!std::exchange(isExploded, true)) start(BlowUpSoon(despawn));
}

Routine RovivuScientist::BlowUpSoon(bool despawn) {
    constexpr float kSwells = 1.25f;
    if (despawn && HalfModel) HalfModel->setActive(false);
    co_await seconds(kSwells);
    if (const Handle<SceneObject> effect = Burst::Show(*this, boomExplore)) {
        effect->setLocalScale(EffectScaleOf(object()));
        // Raised by half the world scale: at scale 1.2 the effect sits 0.6 above the position of
        // the body.
        effect->setPosition(object().position() + Vector3::up() * (object().worldScale().x / 2));
    }
    if (FullModel) FullModel->setActive(false);
    if (despawn) Despawn(true);
}

DESCRIBE(RovivuScientist, RovivuManagedWalker) {
    FIELDS(distance, leftHand, poisonPos, boomExplore, poisonExplore, FullModel, HalfModel);
}

}  // namespace QProject
