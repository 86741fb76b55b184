/*
 * Runs a zombie whose state number is mirrored in the animator, so that both change together
 * through Trigger. Idle is the junction: entering it chooses between dying, standing, striking and
 * walking, and clips that end lead back to it. Scripted behaviors steer that choice and the walk,
 * while without one it goes for its target. The first injury or an outside call makes it howl,
 * which turns walking into running, doubles the agent's speed and alarms the whole pool.
 */
#include "zombies/kinds/minions/RovivuSinger.h"

#include "battle/IEnemyTarget.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "battle/scene/objects/Victim.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/device/DeviceInfo.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// The animator is reset only if it still shows the death of an earlier life.
void RovivuSinger::BeginLife() {
    isAngry = isRun = false;
    if (animator && animator->getInt("State") == int(RovivuState::Dead)) animator->setTrigger("Reset");
}

void RovivuSinger::InitStateMachine() {
    Register(RovivuState::Appear, &RovivuSinger::StateAppear);
    Register(RovivuState::Idle, &RovivuSinger::StateIdle);
    Register(RovivuState::Stand, &RovivuSinger::StateStand);
    Register(RovivuState::Move, &RovivuSinger::StateMove);
    // Running shares the walking handler; only the number given to the animator differs.
    Register(RovivuState::Run, &RovivuSinger::StateMove);
    Register(RovivuState::BeHit, &RovivuSinger::StateBeHit);
    Register(RovivuState::Attack, &RovivuSinger::StateAttack);
    Register(RovivuState::Howl, &RovivuSinger::StateHowl);
    Register(RovivuState::Dead, &RovivuSinger::StateDead);
}

bool RovivuSinger::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    // When the base refuses the start, no state is triggered and the flags below stay as they are.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    Trigger(RovivuState::Appear);
    SetMoveSpeed(originalSpeed);
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    return true;
}

void RovivuSinger::frame() {
    if (!PrepareStep()) return;
    sm->Update(TimeScaleManager::ScaleDeltaTime());
    RovivuBase::frame();
}

// Dead is final: no later call leaves it through here. The number is set before the switch, so
// that if entering the state triggers another one, the later number is the one that stays.
void RovivuSinger::Trigger(RovivuState state) {
    if (!animator || IsIn(RovivuState::Dead)) return;
    animator->setInt("State", int(state));
    SwitchTo(state);
}

void RovivuSinger::HaltIn(RovivuState state) {
    Trigger(state);
    PauseNavigation();
}

// This also leads out of BeHit, whose handler is empty, and out of Howl, after which Idle picks
// Run because isRun is set.
void RovivuSinger::EndAnimCallback() {
    if (IsIn(RovivuState::Dead)) return Despawn(false);
    if (sm) Trigger(RovivuState::Idle);
}

// --- Walking ----------------------------------------------------------------------------------------------

void RovivuSinger::StateAppear(Phase phase) {
    if (phase != Phase::Enter) return;
    PlaceAtStart();
    animator->setTrigger("Active");
    InitNavigation();
    ApplyNextBehavior();
    Trigger(RovivuState::Idle);
}

bool RovivuSinger::IsWithinReach() {
    return distance(object().position(), GetTargetPosition()) < GetAttackRange();
}

// With a radius of 2 it counts as arrived up to 2.2 from the place. Without an explorer it never
// counts as arrived.
bool RovivuSinger::IsAtPlaceOfScript() const {
    constexpr float kLeeway = 1.1f;
    return explorer && distance(explorer->position(), CurTargetPos) <= kLeeway * curTargetPosRadius;
}

/// It never stays here: it only decides what comes next.
void RovivuSinger::StateIdle(Phase phase) {
    if (phase != Phase::Enter) return;
    if (isDead()) return Trigger(RovivuState::Dead);
    // A teleport behavior makes no choice here, so the state stays Idle.
    if (curBehavior == RovivuBehavior::Teleport) return;
    if (curBehavior == RovivuBehavior::Stand) return HaltIn(RovivuState::Stand);
    // Without a script, an obstacle or a target in reach is enough to strike. With the Attack
    // behavior it must first stand at its place, and any other behavior walks on.
    const bool attacks = curBehavior == RovivuBehavior::None
                             ? IsObstacleUp() || IsWithinReach()
                             : curBehavior == RovivuBehavior::Attack && IsAtPlaceOfScript();
    if (attacks) return HaltIn(RovivuState::Attack);
    Trigger(isRun ? RovivuState::Run : RovivuState::Move);
    // HaltIn and OnHurt pause the navigation, so walking has to resume it.
    ResumeNavigation();
}

void RovivuSinger::StateStand(Phase phase) {
    if (phase != Phase::Update || curBehavior != RovivuBehavior::Move) return;
    // StateMove sets this time when a patrol arrives; until it has passed, the zombie rests.
    if (TimeScaleManager::ScaledTime() <= timemovetonextpos) return;
    MoveNextPos();
    timemovetonextpos = 0;
}

void RovivuSinger::StateMove(Phase phase) {
    constexpr float kRestsOnPatrol = 5;
    if (phase != Phase::Update) return;
    UpdateNavigation(false, sm->deltaTime, true);
    if (Handle<SceneObject> point; IsWayPointReached(point)) {  // it doesn't jump, and would stay there
        curWayPoint = nullptr;
        ChooseDestination();
    }
    // Without a scripted place to reach, only the distance to the target ends the walk.
    if (curBehavior != RovivuBehavior::Move && curBehavior != RovivuBehavior::Attack) {
        if (IsWithinReach()) HaltIn(RovivuState::Attack);
    } else if (!IsAtPlaceOfScript()) {
        return;
    } else if (curBehavior == RovivuBehavior::Attack) {
        // Idle repeats the same test of the place and turns the arrival into an attack.
        Trigger(RovivuState::Idle);
    } else if (loopPos.empty()) {
        // A script without a loop is finished on arrival, so the next behavior takes over.
        EndActionEffect();
        ApplyNextBehavior();
    } else {
        // Arriving at 20 seconds, it rests until the clock has passed 25; StateStand then moves it
        // on.
        timemovetonextpos = TimeScaleManager::ScaledTime() + kRestsOnPatrol;
        HaltIn(RovivuState::Stand);
    }
}

void RovivuSinger::Teleport(const Vector3& pos) {
    // The agent is moved along with the object, so that the two agree on where it stands.
    if (navAgent) navAgent->warp(pos);
    object().setPosition(pos);
}

// --- Fighting ---------------------------------------------------------------------------------------------

void RovivuSinger::Attack(const Handle<SceneObject>&, RovivuModel model) {
    hasAttackPlayer = true;
    Trigger(RovivuState::Attack);
    SoundManager::RovivuAttack(this, model);
}

void RovivuSinger::StateAttack(Phase phase) {
    if (phase == Phase::Enter) StopNavigation();
    if (phase != Phase::Update) return;
    const bool hasVictim = curBehavior == RovivuBehavior::Attack && curVictim;
    // It faces the player unless an obstacle or a scripted victim is its business; a victim, if
    // there is one, is turned to afterwards.
    if (!IsObstacleUp() && !hasVictim) RotateTowardsPlayer(sm->deltaTime, true);
    if (curVictim) RotateTowardsVictim(sm->deltaTime, true);
}

void RovivuSinger::AttackDone() {
    if (!sm || isDeadAlready) return;
    if (IsObstacleUp()) return curObs->AttackByRovivu(damage);
    // The obstacle fell before the blow landed: the blow is spent on it and hurts nobody, and the
    // next one goes to the victim or player.
    if (std::exchange(curObs, nullptr)) return;
    if (curBehavior == RovivuBehavior::Attack && curVictim) {
        curVictim->DecreaseHP(damage);
    } else if (targetPlayer) {
        targetPlayer->BeHit(damage, RovivuModel::None, this, false);
    }
}

void RovivuSinger::ObstacleDown() {
    // In mid-strike curObs is kept, so that AttackDone can still see whom the blow was meant for.
    if (IsIn(RovivuState::Attack)) return;
    curObs = nullptr;
    Trigger(RovivuState::Idle);
}

// --- Anger ------------------------------------------------------------------------------------------------

void RovivuSinger::Angry() {
    // Either flag stops a second howl, even if the alarm raised in StateHowl comes back to this
    // zombie.
    if (isAngry || isRun) return;
    isAngry = true;
    Trigger(RovivuState::Howl);
}

// The first injury brings a howl instead of a flinch. Later ones flinch, and one that comes during
// a flinch only sets the animator's trigger again without entering the state anew.
void RovivuSinger::OnHurt(RovivuPart, double) {
    if (!isAngry && !isRun) return Angry();
    if (IsIn(RovivuState::BeHit)) return animator->setTrigger("BeHit");
    PauseNavigation();
    Trigger(RovivuState::BeHit);
}

void RovivuSinger::StateHowl(Phase phase) {
    if (phase == Phase::Update) RotateTowardsPlayer(sm->deltaTime, true);
    if (phase != Phase::Enter) return;
    SoundManager::PlayAudio2D(EffectID::TrollIncrease);
    isRun = true;
    // This multiplies the current speed, 1.5 becoming 3, so it must happen once in a life; the
    // flags in Angry see to that.
    if (navAgent) navAgent->speed *= 2;
    QSystem::instance()->RovivuPool()->AllRovivusAngry();
}

// --- Death ------------------------------------------------------------------------------------------------

/// Without a ragdoll its clip despawns it.
void RovivuSinger::StateDead(Phase phase) {
    if (phase != Phase::Enter) return;
    LeaveObstacle();
    stopbyobstacle = false;
    StopNavigation();
    if (!DeviceInfo::IsLowProfile()) ApplyRagdoll(RagdollBoneType::HumanBone, true);
    // These two deaths are dealt with at once, without waiting for the clip to end.
    if (isDeadByIceExplosion || isDeadImmediate) HandleDead();
}

DESCRIBE(RovivuSinger, StateWalker) {
    OPERATIONS(EndAnimCallback);
}

}  // namespace QProject
