/*
 * Takes a raid boss through its states: dropping in, resting, walking, stunned, attacking and
 * dead. Each frame counts down the wait between attacks, looks for broken armour and then updates
 * the state machine. Trigger moves the animator and the state together, while CheckAnimState lets
 * the state follow once the animator shows the clip. ConsiderAttack chooses a target and the
 * length of a series, and TriggerAttack chooses the form of a single attack, which subclasses
 * carry out.
 */
#include "zombies/bosses/raid/RovivuWalkRaidboss.h"

#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/QAnimParam.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "zombies/body/Protector.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuWalkRaidboss::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int /*wave*/) {
    // The wave is dropped on purpose of the signature: the base is given 0 whatever the caller
    // passes.
    ArmouredWalker::Init(zombieid, biasHealth, egg, 0);
}

void RovivuWalkRaidboss::BeginLife() {
    for (const Handle<SceneObject>& mesh : skinnedMesh) mesh->setLocalScale(Vector3::one() * 2);
    if (FxAppear) FxAppear->setActive(false);
    // With isNavMesh cleared, the first rest of this life sets up navigation again.
    isNavMesh = isInitAttack = beHit = false;
    stateWait = attackWait = 0;
    // An empty series makes the first decision at rest go through ConsiderAttack, which fills it.
    attackCount = 0;
}

void RovivuWalkRaidboss::InitStateMachine() {
    ListAsBoss();
    Register(RovivuState::Appear, &RovivuWalkRaidboss::StateAppear);
    // These point to virtual methods, so a subclass that overrides one is called without
    // registering it again.
    Register(RovivuState::Idle, &RovivuWalkRaidboss::StateIdle);
    Register(RovivuState::Move, &RovivuWalkRaidboss::StateMove);
    Register(RovivuState::BeHit, &RovivuWalkRaidboss::StateBeHit);
    Register(RovivuState::Attack, &RovivuWalkRaidboss::StateAttack);
    Register(RovivuState::Dead, &RovivuWalkRaidboss::StateDead);
    myRagdollState = RagdollState::None;
}

bool RovivuWalkRaidboss::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                     float rovivuRotate) {
    // If the base refuses the start, nothing may be built or triggered, so subclasses create their
    // extras only for a boss that does appear.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    BuildStartAction();
    Trigger(RovivuState::Appear);
    PutOnArmour();
    GoLiving();
    return true;
}

void RovivuWalkRaidboss::frame() {
    if (!PrepareStep()) return;
    // Deaths marked ForceDead are left to OnDied. The check for the Dead state keeps this from
    // running again in later frames.
    if ((isDead() || isDeadAlready) && !ForceDead && !IsIn(RovivuState::Dead)) {
        // A boss that dies while slowed would otherwise play its death at the slow pace.
        animator->speed = 1;
        Trigger(RovivuState::Dead);
    }
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // This runs on below zero in every state; CanAttack asks only whether it is zero or less.
    attackWait -= delta;
    CheckBeingHit();
    sm->Update(delta);
    RovivuBase::frame();
}

/// The deaths that its frame leaves alone.
void RovivuWalkRaidboss::OnDied() {
    if (!isDead() || ForceDead) Trigger(RovivuState::Dead);
}

void RovivuWalkRaidboss::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    FreezeBySlowing(from, stuneeff);
}

// --- Its animator -----------------------------------------------------------------------------------------

void RovivuWalkRaidboss::Trigger(RovivuState state) {
    constexpr float kBlend = 0.2f;
    // Death is final: no later trigger can bring it back to another state, and a second report of
    // the same death does nothing.
    if (IsIn(RovivuState::Dead)) return;
    // A rest that is left at once never used its trigger, which would end the next walk.
    animator->resetTrigger(QAnimParam::IdleTrigger);
    if (state == RovivuState::Idle) animator->setTrigger(QAnimParam::IdleTrigger);
    if (state == RovivuState::Move) animator->setTrigger(QAnimParam::WalkTrigger);
    if (state == RovivuState::Appear) animator->setTrigger(QAnimParam::AppearTrigger);
    if (state == RovivuState::Jump) animator->setTrigger(QAnimParam::JumpTrigger);
    if (state == RovivuState::Howl) animator->setTrigger(QAnimParam::AngryTrigger);
    // The stun and the death fade in directly, so they cut into whatever clip is playing instead
    // of waiting for a transition that takes a trigger.
    if (state == RovivuState::BeHit) animator->crossFade(QAnimParam::Behit, kBlend);
    if (state == RovivuState::Dead) animator->crossFade(QAnimParam::Dead, kBlend);
    if (state == RovivuState::Attack) {
        animator->setTrigger(QAnimParam::Attack);
        // The animator picks the clip by this number, so curAttackType must be set before Attack
        // is triggered, as TriggerAttack does.
        animator->setInt(QAnimParam::AttackTypeParam, int(curAttackType));
    }
    SwitchTo(state);
}

bool RovivuWalkRaidboss::CheckAnimState(RovivuState state) {
    // The wait runs down only while a state calls this. Right after a switch the animator may
    // still show the old Idle clip, and the 1.5 seconds from ResetWaitTime keep that from ending
    // the new state at once.
    stateWait -= TimeScaleManager::ScaleDeltaTime();
    if (stateWait > 0 || (state != RovivuState::Move && state != RovivuState::Idle)) return false;
    if (IsPlaying(state == RovivuState::Move ? QAnimParam::Move : QAnimParam::Idle)) Trigger(state);
    // True means that the wait is over, not that the state has changed; the clip may not be
    // playing yet.
    return true;
}

bool RovivuWalkRaidboss::CheckBeingHit() {
    if (isDead() || beHit || !protector->IsBroken()) return false;
    Trigger(RovivuState::BeHit);
    // The flag is set after Trigger because leaving rest or walk clears it. While it is set, the
    // same broken armour can't stun the boss twice.
    return beHit = true;
}

// --- Whom it attacks, and how -----------------------------------------------------------------------------

bool RovivuWalkRaidboss::FindTargetPlayer() {
    const QSystem& system = *QSystem::instance();
    // This stands as the fallback: outside a raid, or with nobody alive, the result is false but
    // there is still a target assigned.
    targetPlayer = system.state.player;
    if (system.missiontype() != MissionType::RaidBoss) return false;
    const List<Handle<PlayerController>> players = FindAlivePlayers();
    if (players.empty()) return false;
    targetPlayer = std::ranges::min(players, {}, [&](const Handle<PlayerController>& player) {
        const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(player->playerId);
        // Pairs compare deaths first and distance second, so a player with no deaths at 20 metres
        // is chosen before one with a single death at 3 metres. A player without info counts as
        // having none.
        return std::pair(info ? info->dead : 0, distance(player->object().position(), object().position()));
    });
    return true;
}

void RovivuWalkRaidboss::ChooseDestination() {
    // A path that is still being worked out is left alone, so that repeated calls don't keep
    // restarting it.
    if (navAgent && !navAgent->isPathPending()) navAgent->setDestination(OriginalDestination());
}

bool RovivuWalkRaidboss::RotateTowardsPlayer(float deltaTime, bool useRigidbody) {
    const SystemState& state = QSystem::instance()->state;
    // Once the battle is over it counts as facing, so nothing that waits for the turn is held up.
    if (state.endBattle || state.isGameEnded) return true;
    if (!explorer || !rigidbody()) return false;
    const bool faces = ArmouredWalker::RotateTowardsPlayer(deltaTime, useRigidbody);
    // The explorer that finds the way is turned along with the body, so the two don't drift apart.
    explorer->setRotation(object().rotation());
    return faces;
}

bool RovivuWalkRaidboss::CheckTargetReached() {
    // Height is ignored here and asked separately. An offset of 3 by 3 metres is about 4.24 and
    // just within the default 4.25, however far above the target stands.
    return (GetTargetPosition() - object().position()).withY(0).length() <= farAttackThreshold;
}

void RovivuWalkRaidboss::InitAttackCount(bool near) {
    constexpr int kLongestSeries = 3;
    // Far attacks come in series of 1 to 3. A near series is never counted out in practice and
    // ends for other reasons, such as the death of the target.
    attackCount = near ? kEndlessSeries : 1 + gameRandom().below(kLongestSeries);
}

void RovivuWalkRaidboss::ConsiderAttack() {
    FindTargetPlayer();
    const bool isReached = CheckTargetReached(), isLevel = IsStandingOnSameHeightWithTarget();
    // Only a target on the same level but out of reach leaves a choice: half the time the boss
    // walks up, otherwise it attacks from where it stands.
    const bool walksUp = isLevel && !isReached && gameRandom().below(2) == 0;
    InitAttackCount(walksUp || (isReached && isLevel));
    if (!walksUp) return TriggerAttack();
    const Handle<PlayerController> other = FindNearestTarget(1);
    if (!other) return Trigger(RovivuState::Idle);  // from where it walks to the target that it has
    targetPlayer = other;
    // The target has just changed, so its height must be checked again; one on another level is
    // attacked from here.
    IsStandingOnSameHeightWithTarget() ? Trigger(RovivuState::Move) : TriggerAttack();
}

void RovivuWalkRaidboss::TriggerAttack() {
    attackWait = timeWaitAttack;
    // A strike by hand needs both reach and equal height; a target right above the boss gets a far
    // attack.
    curAttackType = FindCurrentAttackType(CheckTargetReached() && IsStandingOnSameHeightWithTarget());
    Trigger(RovivuState::Attack);
}

void RovivuWalkRaidboss::OnPlayerReached() {
    if (!IsSafeToChangeState()) return;
    if (!CanAttack() || !IsReadyForAttack()) {
        Trigger(RovivuState::Idle);
    } else if (targetPlayer->isDead()) {
        // Only the target is replaced here; the attack on the new one is left to a later decision.
        FindTargetPlayer();
    } else {
        TriggerAttack();
    }
}

AnimAttackType RovivuWalkRaidboss::FindCurrentAttackType(bool isMelee) const {
    return isMelee ? AnimAttackType::Knife1 : AnimAttackType::Gun1;
}

AnimAttackType RovivuWalkRaidboss::AttackByArmour(bool isMelee) const {
    // The second form must directly follow the first in the enum, since regrowing armour adds 1:
    // Gun1 becomes Gun2. The qualified call matters too, because the overrides call this method
    // and a virtual call would never end.
    return AnimAttackType(int(RovivuWalkRaidboss::FindCurrentAttackType(isMelee)) + protector->IsRegen());
}

bool RovivuWalkRaidboss::AttacksFromAfar() const {
    return curAttackType == AnimAttackType::Gun1 || curAttackType == AnimAttackType::Gun2;
}

void RovivuWalkRaidboss::OnTargetHit() {
    if (targetPlayer) targetPlayer->BeHit(damage, RovivuModel::None, this, false);
}

// --- Dropping in ------------------------------------------------------------------------------------------

void RovivuWalkRaidboss::StateAppear(Phase phase) {
    if (phase == Phase::Enter) BeginDrop();
    if (phase == Phase::Update) Drop();
    if (phase == Phase::Exit) isInitAttack = true;
}

void RovivuWalkRaidboss::BeginDrop() {
    constexpr float kHeight = 15, kHangs = 0.5f, kLandsAfter = 1.2f;
    // An agreed landing place wins over the spawn position. The start is then raised 15 metres
    // above it.
    appearTo = RaidBossController::appearPosEnd().value_or(rovivuStartPos);
    rovivuStartPos = appearFrom = appearTo + Vector3::up() * kHeight;
    appearWaitTime = kHangs;
    showFxAppear = false;
    object().setPosition(appearFrom);
    // The player's position is taken at the boss's own height, so it turns towards him without
    // tipping downwards.
    object().lookAt(QSystem::instance()->state.player->object().position().withY(appearFrom.y));
    ActiveShadow(false);
    start(AppearCamEffect(kLandsAfter));
    for (const float delay : {0.0f, 2.0f}) SoundManager::PlayAudio2D(EffectID::ButcherHowl, delay);
    for (const float delay : {3.0f, 4.0f}) SoundManager::PlayAudio2D(EffectID::ButcherKnifeAttack, delay);
    FindTargetPlayer();
}

void RovivuWalkRaidboss::Drop() {
    constexpr float kLanded = 0.05f;
    if (appearWaitTime > 0) {
        appearWaitTime -= sm->deltaTime;
    } else if (!showFxAppear && distance(object().position(), appearTo) >= kLanded) {
        // The cube makes the fall start slowly and speed up. With AppearTime 0.6, a clip time of
        // 0.3 gives 0.5 cubed, or 0.125, which is 1.875 of the 15 metres; at 0.6 it is down.
        const float share = clamp01(std::pow(animator->state().time / AppearTime, 3.0f));
        object().setPosition(lerp(appearFrom, appearTo, share));
    } else {
        ActiveShadow(true);
        // The flag lets the effect start once and also keeps later frames in this branch, even if
        // the boss is moved off the landing spot.
        if (!std::exchange(showFxAppear, true) && FxAppear) FxAppear->setActive(true);
        CheckAnimState(RovivuState::Idle);
    }
}

Routine RovivuWalkRaidboss::AppearCamEffect(float time) {
    co_await seconds(time);
    ShakeGround();
}

// --- Resting and walking ----------------------------------------------------------------------------------

void RovivuWalkRaidboss::StateIdle(Phase phase) {
    if (phase == Phase::Update) return DecideInIdle();
    if (phase == Phase::Exit) {
        isInitAttack = beHit = false;
        return;
    }
    if (!std::exchange(isNavMesh, true)) InitNavigation();
    curAttackType = AnimAttackType::None;
    // A trigger stays set until a transition uses it, so leftovers are cleared before they can
    // pull the boss out of its rest.
    animator->resetTrigger(QAnimParam::BehitTrigger);
    animator->resetTrigger(QAnimParam::WalkTrigger);
    // The flag is used up even when the boss doesn't face its target yet; the attack is then left
    // to DecideInIdle.
    if (std::exchange(isInitAttack, false) && Faces()) ConsiderAttack();
}

void RovivuWalkRaidboss::DecideInIdle() {
    // Faces also turns the boss, so it stands before CanAttack: the boss keeps turning while it
    // waits for its next attack.
    if (!IsSafeToChangeState() || !targetPlayer || !Faces() || !CanAttack()) return;
    if (attackCount <= 0 || targetPlayer->isDead()) return ConsiderAttack();
    if (AttacksFromAfar()) return TriggerAttack();
    CheckTargetReached() ? OnPlayerReached() : Trigger(RovivuState::Move);
}

void RovivuWalkRaidboss::StateMove(Phase phase) {
    if (phase == Phase::Enter) {
        animator->resetTrigger(QAnimParam::Attack);
        moveDelay = MOVE_DELAY_PERIOD;
        ResumeNavigation();
        SetNavigationMaxSpeed(moveSpeed);
        ChooseDestination();
        BringExplorer();
    } else if (phase == Phase::Update) {
        // No step is taken until the blend from rest to walk is over, or the body would slide.
        if (!animator->isInTransition(NameId(QAnimParam::IdleToWalk))) Walk();
    } else {
        animator->resetTrigger(QAnimParam::WalkTrigger);
        beHit = false;
        PauseNavigation();
    }
}

void RovivuWalkRaidboss::Walk() {
    // Asked before the delay is checked, because the call does the turning and the boss should
    // turn during the delay too.
    const bool faces = Faces();
    if (moveDelay > 0) {
        moveDelay -= sm->deltaTime;
        return;
    }
    if (!faces) return;
    if (!CanAttack()) return Trigger(RovivuState::Idle);
    const bool isAlive = targetPlayer && !targetPlayer->isDead();
    if (isAlive && IsStandingOnSameHeightWithTarget()) {
        if (CheckTargetReached()) OnPlayerReached();
        UpdateNavigation(false, sm->deltaTime, true);
    } else if (isAlive && attackCount > 0) {
        TriggerAttack();
    } else {
        ConsiderAttack();
    }
}

// --- Stunned, attacking, dead -----------------------------------------------------------------------------

void RovivuWalkRaidboss::StateBeHit(Phase phase) {
    if (phase == Phase::Enter) {
        ResetWaitTime();
        currentStunTime = StunMaxTime;
        animator->resetTrigger(QAnimParam::IdleTrigger);
    } else if (phase == Phase::Exit) {
        beHit = false;
    } else if (currentStunTime <= 0) {
        CheckAnimState(RovivuState::Idle);
    } else if ((currentStunTime -= sm->deltaTime) <= 0) {
        animator->setTrigger(QAnimParam::IdleTrigger);
    }
}

void RovivuWalkRaidboss::StateAttack(Phase phase) {
    if (phase == Phase::Enter) {
        ResetWaitTime();
        --attackCount;
    } else if (phase == Phase::Exit) {
        // The pause is set anew at the end, so it counts from the end of the attack rather than
        // from its start.
        attackWait = timeWaitAttack;
        animator->resetTrigger(QAnimParam::Attack);
    }
}

void RovivuWalkRaidboss::TurnUntilIdle() {
    Faces();
    CheckAnimState(RovivuState::Idle);
}

void RovivuWalkRaidboss::StateDead(Phase phase) {
    constexpr float kBlast = 1.5f, kGone = 6;
    if (phase != Phase::Enter) return;
    const SystemState& state = QSystem::instance()->state;
    // The kill is credited only in a raid that isn't won yet, and only if somebody is known to
    // have shot last.
    if (!state.isWin && state.missionType == MissionType::RaidBoss && LastShotPlayer) {
        if (const auto info = RaidbossPlayerInfo::Of(LastShotPlayer->playerId)) info->killBoss = true;
    }
    DieAsBoss(kBlast, kGone);
    start(DoWin());
}

Routine RovivuWalkRaidboss::DoWin() {
    constexpr float kUntilWon = 1.75f;
    co_await seconds(kUntilWon);
    // The battle is looked up after the wait, as it may have ended in the meantime.
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Win();
}

DESCRIBE(RovivuWalkRaidboss, ArmouredWalker) {
    FIELDS(farAttackThreshold, timeWaitAttack, AppearTime, FxAppear);
}

}  // namespace QProject
