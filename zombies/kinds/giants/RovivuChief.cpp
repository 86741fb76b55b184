/*
 * Runs a boss on foot whose state manager decides which state he is in, while the state machine
 * here carries out what that state does. Each step compares the two and either updates the current
 * handler or switches to the new one. Idle and Move both measure the distance to the target and
 * hand over to OnPlayerReached, which attacks or looks for another target. Handlers that want a
 * different state ask the state manager for it, and the switch follows in a step.
 */
#include "zombies/kinds/giants/RovivuChief.h"

#include "battle/IEnemyTarget.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "zombies/animation/managers/BossStateManagers.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"

namespace QProject {

void RovivuChief::CacheStateManager() {
    SetStateManager<RovivuChiefStateManager>();
}

void RovivuChief::InitStateMachine() {
    ListAsBoss();
    Register(RovivuState::Appear, &RovivuChief::StateAppear);
    Register(RovivuState::Idle, &RovivuChief::StateIdle);
    Register(RovivuState::Move, &RovivuChief::StateMove);
    Register(RovivuState::BeHit, &RovivuChief::StateBeHit);
    Register(RovivuState::Attack, &RovivuChief::StateAttack);
    Register(RovivuState::Dead, &RovivuChief::StateDead);
}

bool RovivuChief::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                              float rovivuRotate) {
    // When the base refuses the start, nothing below is set up and the caller gets the same
    // refusal.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    Appear(AnimAppearType::Jump);
    InitNavigation();
    PutOnArmour();
    InitWeakPoints();
    GoLiving();
    return true;
}

void RovivuChief::frame() {
    if (!IsActing()) return;
    RovivuBase::frame();
    if (animManager) animManager->Update();
}

void RovivuChief::step() {
    if (!PrepareStep()) return;
    // Comes before the comparison below, so a state forced by the lock is already taken up in this
    // step.
    if (beLocked) StandStillWhileLocked();
    if (IsIn(_stateManager->currentState)) {
        sm->Update(clock().stepLength());
    } else {
        // The step that switches does not update the new state; its first Update comes with the
        // next step at the earliest.
        SwitchTo(_stateManager->currentState);
    }
    RovivuBase::step();
}

// Idle, BeHit, Dead and Appear go on under a lock, since none of them walks up or strikes. An
// attack is broken off into the stagger for lost armour, and whatever else he is doing ends in
// Idle.
void RovivuChief::StandStillWhileLocked() {
    switch (_stateManager->currentState) {
        case RovivuState::Idle:
        case RovivuState::BeHit:
        case RovivuState::Dead:
        case RovivuState::Appear:
            return;
        case RovivuState::Attack:
            _stateManager->UnLockAll();
            return _stateManager->BeHit(RovivuPart::None, AnimSkill::RunOutAmor, false);
        default:
            _stateManager->UnLockAll();
            return _stateManager->Idle();
    }
}

// --- His target -------------------------------------------------------------------------------------------

void RovivuChief::ChooseDestination() {
    // While a path is still being worked out, the old destination stands, so repeated calls do not
    // restart the search.
    if (navAgent && !navAgent->isPathPending()) navAgent->setDestination(OriginalDestination());
}

bool RovivuChief::IsWithinReach() {
    constexpr float kArm = 1.5f;  // at his size 1
    // The arm grows with his scale: an attack range of 2 at scale 2 gives 2 + 1.5 * 2 = 5.
    const float reach = GetAttackRange() + kArm * object().localScale().x;
    return distance(object().position(), GetTargetPosition()) < reach;
}

void RovivuChief::OnPlayerReached() {
    if (_stateManager->IsLock() || !IsReadyForAttack() || !IsSafeToChangeState()) return;
    if (!targetPlayer || targetPlayer->isDead()) {
        // A missing or dead target costs him this call; the attack can follow when a later update
        // finds him within reach of the new one.
        FindTargetPlayer();
    } else {
        AttackTarget();
    }
}

// --- His states -------------------------------------------------------------------------------------------

void RovivuChief::StateAppear(Phase phase) {
    if (phase == Phase::Enter) FindTargetPlayer();
    // The raid's countdown waits until his entrance is over, so the time he spends appearing is
    // not taken from it.
    if (phase == Phase::Exit && QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2) {
        RaidBossManager_QV2::startCountDown() = true;
    }
}

void RovivuChief::StateIdle(Phase phase) {
    if (phase != Phase::Update || beLocked) return;
    if (IsWithinReach()) return OnPlayerReached();
    if (IsSafeToChangeState()) Move();
}

void RovivuChief::StateMove(Phase phase) {
    if (phase == Phase::Enter) {
        ResumeNavigation();
        SetNavigationMaxSpeed(moveSpeed);
        ChooseDestination();
    } else if (phase == Phase::Exit) {
        // Drops what is left of the wait, so that it does not hold up his next walk.
        moveDelay = 0;
        PauseNavigation();
    } else if (beLocked) {
        return;
    } else if (moveDelay > 0) {
        moveDelay -= TimeScaleManager::ScaleDeltaTime();
    } else {
        UpdateNavigation(false, sm->deltaTime, true);
        if (IsWithinReach()) OnPlayerReached();
    }
}

void RovivuChief::StateBeHit(Phase phase) {
    if (!navAgent) return;
    if (phase == Phase::Enter) {
        ResumeNavigation();
        SetNavigationMaxSpeed(moveSpeed);
        const Vector3 place = object().position();
        // Straight away from the target: standing at (0, 0, 5) with the target at the origin and a
        // distance of 3, he is sent to (0, 0, 8).
        const Vector3 behind = place + (place - GetTargetPosition()).normalized() * KNOCK_BACK_DISTANCE;
        // If there is no point to walk on near that spot, he heads for the place where he started.
        navAgent->setDestination(navigation().nearestPoint(behind, 1).value_or(rovivuStartPos));
    } else if (phase == Phase::Update) {
        UpdateNavigationPosition(false, sm->deltaTime, true);
    } else {
        PauseNavigation();
        explorer->setRotation(object().rotation());
        // Released on leaving the state, however it ends; without this the lock of the stagger
        // would outlast it.
        UnlockBeHit();
    }
}

void RovivuChief::StateAttack(Phase phase) {
    if (phase == Phase::Enter) {
        weakpoints->SetWeakPoints(WeakPointMultiplier, {RovivuPart::RightArmBelow});
    } else if (phase == Phase::Exit) {
        // Closing on Exit covers each way out of the attack, including the stagger that cuts it
        // short.
        CloseWeakPoints();
    } else if (IsWithinReach()) {
        RotateTowardsPlayer(sm->deltaTime, true);
    } else if (IsSafeToChangeState()) {
        // The target has got away: the attack's own lock is given up before he asks to move.
        _stateManager->UnLock(AnimLock::Attacking);
        Move();
    }
}

void RovivuChief::StateDead(Phase phase) {
    // Seconds from his death; the blast comes 4.5 seconds before he is gone.
    constexpr float kBlast = 2.5f, kGone = 7;
    if (phase != Phase::Enter) return;
    LeaveGift();
    DieAsBoss(kBlast, kGone);
}

// --- Hits -------------------------------------------------------------------------------------------------

bool RovivuChief::isImmune() const {
    return _stateManager && _stateManager->currentState == RovivuState::Appear;
}

void RovivuChief::BeHitSkill(const SkillDamage& hit) {
    // The base gets a copy without the first bullet's power and with the normal damage type. The
    // weak point below is credited from the hit as it came in, with its fraction cut off.
    SkillDamage plain = hit;
    plain.powerFirstBullet = false;
    plain.damageType = DamageType::Normal;
    RovivuBase::BeHitSkill(plain);
    RecordOnWeakPoint(hit, true);
}

void RovivuChief::SetupStunAnchor(const Handle<SceneObject>& fx) {
    const Handle<SceneObject> hat = headPart ? headPart->object().find("Hat") : nullptr;
    // Without a head part or a hat on it, the effect stays where the caller put it.
    if (!hat) return;
    fx->setParent(hat);
    fx->setLocalPosition({0, 0, 2});
    fx->setLocalEulerAngles({60, 80, 80});
}

DESCRIBE(RovivuChief, ArmouredWalker) {
    FIELDS(hpObject, WeakPointMultiplier, KNOCK_BACK_DISTANCE);
}

}  // namespace QProject
