/*
 * Runs a boss fight whose state machine trails the animator: Trigger sets an animator trigger, and
 * FollowAnimator later switches to the state of the clip that is playing. A usual round is a jump
 * into a hole, a hidden wait, a jump out, a short rest, perhaps a howl, one attack and the next
 * jump. StateIdle makes those choices from the state before it, so a new state between two rests
 * changes what follows. Being below y -0.1 is what counts as hiding, and the heights of the
 * scene's places therefore steer the round. Apart from the states, CheckIfDrop and BossDrop pull
 * him into a hole that he comes too close to.
 */
#include "zombies/bosses/walking/RovivuBossButcher.h"

#include <algorithm>
#include <cmath>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/ButcherPlaces.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/time/Clock.h"
#include "zombies/body/Protector.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

namespace {

using ButcherPoints = List<Handle<SceneObject>>;

bool FightsTeam() {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss;
}

/// None in a scene that has no places for him.
ButcherPoints PointsOf(ButcherPoints ButcherMovement::*list) {
    const Handle<ButcherMovement> places = ButcherMovement::instance();
    return places ? (*places).*list : ButcherPoints();
}

// With no points the place itself comes back, so a jump in a scene without holes goes straight up
// and down.
Vector3 NearestOf(const ButcherPoints& points, const Vector3& place) {
    const auto way = [&](const Handle<SceneObject>& point) { return distance(point->position(), place); };
    return points.empty() ? place : (*std::ranges::min_element(points, {}, way))->position();
}

// Queues the same sound once per delay: {0, 2} plays it now and again after two seconds.
void PlayAfter(EffectID sound, std::initializer_list<float> delays) {
    for (const float delay : delays) SoundManager::PlayAudio2D(sound, delay);
}

void ShowHoles(bool areShown) {
    for (const Handle<SceneObject>& hole : PointsOf(&ButcherMovement::HidePos)) hole->setActive(areShown);
}

}  // namespace

// --- His life ---------------------------------------------------------------------------------------------

void RovivuBossButcher::BeginLife() {
    // Also undoes what DropKnife did in an earlier life: the knife in his hand shows again, and
    // the dropped one goes back under him, hidden.
    _butcherImmune = beHit = canBeDrop = bossDropping = false;
    if (heldKnife) heldKnife->setActive(true);
    if (!Knife) return;
    Knife->setParent(Handle<SceneObject>(object()));
    Knife->setActive(false);
}

void RovivuBossButcher::InitStateMachine() {
    ListAsBoss();
    Register(RovivuState::Appear, &RovivuBossButcher::StateAppear);
    Register(RovivuState::Idle, &RovivuBossButcher::StateIdle);
    Register(RovivuState::Move, &RovivuBossButcher::StateMove);
    Register(RovivuState::BeHit, &RovivuBossButcher::StateBeHit);
    Register(RovivuState::Attack, &RovivuBossButcher::StateAttack);
    Register(RovivuState::Dead, &RovivuBossButcher::StateDead);
    Register(RovivuState::Jump, &RovivuBossButcher::StateJump);
    Register(RovivuState::Howl, &RovivuBossButcher::StateHowl);
    myRagdollState = RagdollState::None;
}

bool RovivuBossButcher::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                    float rovivuRotate) {
    // When the base refuses, nothing of his own has been made yet, so there is nothing to take
    // back.
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    goPoisons.Make("Prefab/ObjectThrow/Z_Boss_Butcher_Attack_Poison", NUMBER_OF_POISON);
    Appear(AnimAppearType::Jump);
    Trigger(RovivuState::Appear);
    // Trigger alone would leave the state machine waiting until FollowAnimator sees the clip, so
    // the state is switched by hand here.
    SwitchTo(RovivuState::Appear);
    weak_indicator = object().find("markpoint");
    InitWeakPoints();
    PutOnArmour();
    // Regrowth is left to DecideInIdle, which starts it once the armour is broken and he is below
    // ground.
    protector->StopRegen();
    ShowHoles(true);
    start(LandAfter(1));
    GoLiving();
    return true;
}

void RovivuBossButcher::frame() {
    if (!PrepareStep()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // Looks for a hole first, so that a fall found in this frame also begins in this frame.
    CheckIfDrop();
    BossDrop(delta);
    // Asks for the death clip in each frame until ForceDead is set, whatever clip he was in. The
    // speed goes back to 1 because SwingSlowly may have left it near 0.15, which would drag the
    // death out.
    if (animator && (isDead() || isDeadAlready) && !ForceDead) {
        animator->speed = 1;
        Trigger(RovivuState::Dead);
    }
    // Has to come before the update, or the handler of the old state would run for a clip that has
    // already changed.
    FollowAnimator();
    sm->Update(delta);
    // Passes no time while his state may not change, so a long clip is not taken for being stuck.
    if (watch.IsStuck(*this, RovivuState(sm->cur_state), IsSafeToChangeState() ? delta : 0) && animator)
        animator->play("Idle");
    RovivuBase::frame();
}

// Several clips may share a state: both appear clips count as Appear, so going from one to the
// other does not end it. A clip missing from the table leaves the state as it was, and a new clip
// needs an entry here.
void RovivuBossButcher::FollowAnimator() {
    using enum RovivuState;
    constexpr std::pair<const char*, RovivuState> kStates[] = {
        {"AppearJump", Appear}, {"AppearAngry", Appear}, {"Idle", Idle},        {"Behit", BeHit},
        {"Walk", Move},         {"Jump2", Jump},         {"AttackGun", Attack}, {"AttackKnife", Attack},
        {"Dead", Dead},         {"Howl", Howl}};
    for (const auto& [name, state] : kStates) {
        if (IsPlaying(name)) return SwitchTo(state);
    }
}

void RovivuBossButcher::Trigger(RovivuState state) {
    using enum RovivuState;
    // Reads curAttackType, so the type must be set before Trigger(Attack) is called, as
    // TriggerAttack does.
    const char* const attack = curAttackType == AnimAttackType::Knife1 ? "AttackKnife" : "AttackGun";
    const std::pair<RovivuState, const char*> triggers[] = {
        {Idle, "Idle"}, {Move, "Walk"},     {Attack, attack}, {BeHit, "Behit"},
        {Dead, "Dead"}, {Appear, "Appear"}, {Jump, "Jump"},   {Howl, "Angry"}};
    for (const auto& [known, trigger] : triggers) {
        if (known == state && animator) animator->setTrigger(trigger);
    }
}

void RovivuBossButcher::DoDespawn() {
    goPoisons.Destroy();
    // After his death the holes are left as they are.
    if (!isDeadAlready) ShowHoles(false);
    ArmouredWalker::DoDespawn();
}

void RovivuBossButcher::destroyed() {
    goPoisons.Destroy();
    // DropKnife may have taken the knife out of his hierarchy, and then it would not go together
    // with his object.
    destroy(Knife);
    ArmouredWalker::destroyed();
}

// --- Coming and resting -----------------------------------------------------------------------------------

void RovivuBossButcher::StateAppear(Phase phase) {
    constexpr float kThere = 0.05f, kRest = 0.5f;
    if (phase == Phase::Enter) {
        PlaceAtStart();
        const ButcherPoints landings = PointsOf(&ButcherMovement::AppearPos);
        // Kept fixed for the whole glide, since each update blends afresh between these two
        // points. Without a landing place both are the same, and he counts as arrived at once.
        appearFrom = rovivuStartPos;
        appearTo = landings.empty() ? appearFrom : landings.first()->position();
        ActiveShadow(false);
        PlayAfter(EffectID::ButcherHowl, {0, 2});
        PlayAfter(EffectID::ButcherKnifeAttack, {3, 4});
        FindTargetPlayer();
        canBeDrop = false;
    } else if (phase == Phase::Update) {
        if (distance(object().position(), appearTo) <= kThere) {
            ActiveShadow(true);
        } else {
            // Cubing makes him start slowly and come in fast. With AppearTime 0.6, a clip share of
            // 0.3 gives 0.5, and cubed 0.125, an eighth of the way; from 0.6 on the clamp holds
            // him at the end.
            const float share = animator->state().time / AppearTime;
            object().setPosition(lerp(appearFrom, appearTo, clamp01(share * share * share)));
        }
        RotateTowardsPlayer(sm->deltaTime, true);
    } else {
        moveDelay = kRest;
        if (!FightsTeam()) Gameplay::instance()->CallServant();
    }
}

void RovivuBossButcher::StateIdle(Phase phase) {
    if (phase == Phase::Enter) {
        // Clearing the type and the jump flag here gives each rest one new attack choice and one
        // jump.
        curAttackType = AnimAttackType::None;
        jumpTrigged = false;
        countHidingTime = gameRandom().range(HideTimeMin, HideTimeMax);
        // A stagger still waiting in the animator would otherwise play after he has already
        // recovered.
        animator->resetTrigger("Behit");
        canBeDrop = true;
        FindTargetPlayer();
    } else if (phase == Phase::Update && IsSafeToChangeState()) {
        DecideInIdle();
    }
}

// Runs on each update of a rest, also in the frames between setting a trigger and the clip
// changing, so the steps in it must bear being repeated.
void RovivuBossButcher::DecideInIdle() {
    if (protector->IsBroken()) {
        // He staggers once for a break of his armour; StateJump clears the flag when a jump ends.
        if (!std::exchange(beHit, true)) Trigger(RovivuState::BeHit);
        if (object().position().y < 0) protector->StartRegen();
    }
    const auto before = RovivuState(sm->prev_state);
    // Hidden, he waits out countHidingTime and then falls through to the jump below, skipping the
    // attack branch even though a jump came before.
    if (IsBossHiding()) {
        if ((countHidingTime -= sm->deltaTime) > 0) return StopNavigation();
    } else if (moveDelay > 0) {
        moveDelay -= clock().stepLength();
        RotateTowardsPlayer(clock().stepLength(), true);
        // A rest after Jump or Howl leads to an attack, and a rest after anything else, such as
        // Appear, Attack or BeHit, leads to a jump.
        return;
    } else if (before == RovivuState::Howl || before == RovivuState::Jump) {
        return TriggerAttack();
    }
    if (!std::exchange(jumpTrigged, true)) Trigger(RovivuState::Jump);
}

// --- Attacks ----------------------------------------------------------------------------------------------

float RovivuBossButcher::FarAttackThreshole() {
    return FightsTeam() ? 2 : 8;
}

/// He attacks after a howl, whether or not anybody has followed it.
void RovivuBossButcher::TriggerAttack() {
    const bool hasJustHowled = RovivuState(sm->prev_state) == RovivuState::Howl;
    // The type is cleared when a rest begins, so a set type means that this rest has already
    // chosen; without this test the choice could change before the clip starts.
    if (curAttackType != AnimAttackType::None) return Trigger(RovivuState::Idle);
    if (!FightsTeam() && !hasJustHowled && Gameplay::instance()->IsAllServantDead())
        return Trigger(RovivuState::Howl);
    const bool isNear = distance(object().position(), GetTargetPosition()) <= FarAttackThreshole();
    curAttackType = isNear ? AnimAttackType::Knife1 : AnimAttackType::Gun1;
    Trigger(RovivuState::Attack);
}

// The three phases share this body: Update returns early, and what follows the reset of the
// counters is split between Exit and Enter.
void RovivuBossButcher::StateAttack(Phase phase) {
    const bool swings = curAttackType == AnimAttackType::Knife1;
    if (phase == Phase::Update) {
        RotateTowardsPlayer(clock().stepLength(), true);
        if (swings && IsSafeToChangeState()) SwingSlowly(sm->deltaTime);
        return;
    }
    CountSlowTime = CountReturnSlowTime = 0;
    if (phase == Phase::Exit) {
        // Closes the head opened on entering and undoes the slow swing, also when the attack is
        // cut short.
        CloseWeakPoints();
        animator->speed = 1;
        return;
    }
    animator->resetTrigger("Attack");
    canBeDrop = true;
    if (!swings) return;
    // The head is opened for the knife swing and stays shut during a throw.
    weakpoints->SetWeakPoints(WeakPointMultiplier, {RovivuPart::Head});
    PlayAfter(EffectID::ButcherKnifeAttack, {0, 1});
}

// Slows the clip along a square curve, holds it, then speeds it up again. With SlowTime 0.4, after
// 0.2 seconds half is left, and 0.15 + 0.85 * 0.25 gives a speed of about 0.36; from 0.4 to 3
// seconds it stays near 0.15.
void RovivuBossButcher::SwingSlowly(float delta) {
    constexpr float kSlowest = 0.15f;
    if (isDeadAlready) return;
    CountSlowTime += delta;
    if (CountSlowTime <= SlowTime) {
        const float left = 1 - CountSlowTime / SlowTime;
        animator->speed = kSlowest + (1 - kSlowest) * left * left;
    } else if (CountSlowTime >= SlowDur) {
        CountReturnSlowTime += delta;
        // One second after SlowDur the speed is 1.15, and it goes on growing until StateAttack
        // sets 1 on leaving.
        animator->speed = kSlowest + CountReturnSlowTime * CountReturnSlowTime;
    }
}

// Goes by the clip that is playing and not by curAttackType, so a call during any other clip does
// no harm to the player.
void RovivuBossButcher::AttackDone() {
    CDebug::Log("AttackDone");
    if (isDeadAlready || !targetPlayer) return;
    if (IsPlaying("AttackGun")) {
        // Fetches a missile if none is in his hand yet, so that Throw has one to send.
        if (!goPoisons.isInHand) goPoisons.TakeInHand(*this, leftHand, std::trunc(rightAimBoss));
        SoundManager::PlayAudio2D(EffectID::fire_explosion);
        goPoisons.Throw(*this);
    } else if (IsPlaying("AttackKnife")) {
        PlayAfter(EffectID::ButcherKnifeAttack, {0, 0.35f});
        hasAttackPlayer = true;
        targetPlayer->BeHit(damage, RovivuModel::None, this, false);
    }
}

void RovivuBossButcher::StateHowl(Phase phase) {
    // TriggerAttack may have asked for the howl in several frames before the clip began; a trigger
    // left over would make him howl again.
    if (phase == Phase::Enter) animator->resetTrigger("Angry");
    if (IsBossHiding()) return;
    if (phase == Phase::Enter) {
        PlayAfter(EffectID::ButcherHowl, {0});
        PlayAfter(EffectID::ButcherKnifeAttack, {1, 2});
    } else if (phase == Phase::Exit && !FightsTeam() && !isDeadAlready) {
        // The servants are called as the howl ends, so one that he finishes below ground brings
        // none.
        Gameplay::instance()->CallServant();
    }
}

// --- Holes ------------------------------------------------------------------------------------------------

void RovivuBossButcher::StateJump(Phase phase) {
    if (phase == Phase::Enter) {
        BeginJump();
    } else if (phase == Phase::Update) {
        Fly(animator->state().time);
    } else {
        // Sets him on the spot even if the clip ended before Fly reached its last step.
        object().setPosition(jump_to);
        beHit = false;
    }
    RotateTowardsPlayer(TimeScaleManager::ScaleDeltaTime(), true);
}

void RovivuBossButcher::BeginJump() {
    constexpr float kLowest = 1, kHighest = 3, kRest = 0.5f;
    animator->resetTrigger("Jump");
    const ButcherPoints holes = PointsOf(&ButcherMovement::HidePos);
    // Must be read before he is moved, since the position is what tells whether he is hiding.
    const bool comesOut = IsBossHiding();
    // He may come up from another hole than the one he went into, and the landing place is then
    // the nearest to this new hole.
    if (comesOut && !holes.empty()) object().setPosition(gameRandom().pick(holes)->position());
    const Vector3 from = object().position();
    jump_to = NearestOf(comesOut ? PointsOf(&ButcherMovement::ShowAfterPos) : holes, from);
    // The height follows the level distance within 1 and 3: a hop of 0.4 rises 1, one of 2 rises
    // 2, and one of 8 rises 3.
    jump_height = std::clamp((jump_to - from).withY(0).length(), kLowest, kHighest);
    // With canBeDrop still set, CheckIfDrop could catch him in the air over a hole. The immunity
    // from his last stagger also ends here.
    jump_landing = _butcherImmune = canBeDrop = false;
    moveDelay = kRest;
    ActiveShadow(false);
}

/// `share` is how much of the clip has been played.
void RovivuBossButcher::Fly(float share) {
    // He leaves the ground at a quarter of the clip and lands at 0.47 of it; before that he
    // stands, and after it he is held on jump_to.
    constexpr float kTakesOff = 0.25f, jumpTimeL = 0.22f, halfJumpTimeL = 0.11f;
    const float jumpTimeDelta = share - kTakesOff;
    if (jumpTimeDelta <= 0) return;
    if (jumpTimeDelta > jumpTimeL) {
        object().setPosition(jump_to);
        // The flag lets the ground shake once, although this branch runs on each update until the
        // clip ends.
        if (!std::exchange(jump_landing, true)) ShakeGround();
        return;
    }
    if (sm->deltaTime <= 0) return;  // each call lifts him
    const float left = 1 - jumpTimeDelta / jumpTimeL, halves = jumpTimeDelta / halfJumpTimeL;
    // Climbs on a cubic curve, then falls exponentially, slow at the top and steep at the end. At
    // a share of 0.305, halves is 0.5 and the arc 0.875; at 0.36 it is at its peak of 1, and at
    // 0.47 back at 0.
    const float arc = halves <= 1 ? 1 + std::pow(halves - 1, 3.0f) : 1 - std::exp2(10 * (halves - 2));
    // Blends from where he is now, with the lift of earlier frames in it, so the pull towards
    // jump_to has to grow to 1 to bring him down.
    const Vector3 onTheWay = lerp(object().position(), jump_to, clamp01(1 - left * left));
    object().setPosition(onTheWay + Vector3::up() * (jump_height * arc));
}

// The shake for his first arrival, which glides in through StateAppear and not through Fly.
Routine RovivuBossButcher::LandAfter(float delay) {
    co_await seconds(delay);
    ShakeGround();
}

void RovivuBossButcher::CheckIfDrop() {
    if (IsBossHiding() || !canBeDrop || bossDropping) return;
    // Takes the first hole in the list that is near enough, which need not be the nearest.
    for (const Handle<SceneObject>& hole : PointsOf(&ButcherMovement::HidePos)) {
        if (distance(hole->position(), object().position()) >= distanceDrop) continue;
        bossDropping = true;
        Trigger(RovivuState::Idle);
        bossDropTargetPos = hole->position();
        // Stays off until BossDrop has brought him to the hole.
        if (colliderZb) colliderZb->setEnabled(false);
        return;
    }
}

void RovivuBossButcher::BossDrop(float delta) {
    constexpr float kThere = 0.1f;
    if (!bossDropping) return;
    // At 15 a second, a fall from just under 3.6 away takes less than a quarter of a second.
    object().setPosition(moveTowards(object().position(), bossDropTargetPos, dropSpeed * delta));
    if (distance(object().position(), bossDropTargetPos) > kThere) return;
    bossDropping = canBeDrop = false;
    Trigger(RovivuState::Idle);
    if (colliderZb) colliderZb->setEnabled(true);
}

// --- Walking ----------------------------------------------------------------------------------------------

void RovivuBossButcher::StateMove(Phase phase) {
    if (phase == Phase::Update) UpdateNavigation(false, clock().stepLength(), true);
    if (phase != Phase::Enter) return;
    animator->resetTrigger("Move");
    if (IsSafeToChangeState()) {
        ResumeNavigation();
        moveDelay = 0;
    }
    if (IsBossHiding()) Trigger(RovivuState::Idle);
    canBeDrop = false;
}

void RovivuBossButcher::ChooseDestination() {
    if (navAgent) navAgent->setDestination(OriginalDestination());
}

// Turns about the upright axis and tells whether he already faces the target within 2.5 degrees.
// Each call covers a part of the angle left: a step of 0.02 seconds turns him by 5 percent of it,
// so he slows as he comes round. After the game has ended he stops turning and counts as facing.
bool RovivuBossButcher::RotateTowardsPlayer(float deltaTime, bool /*useRigidbody*/) {
    constexpr float kCloseEnough = 2.5f, kTurnSpeed = 2.5f;
    const Vector3 way = (GetTargetPosition() - object().position()).withY(0);
    if (QSystem::instance()->IsGameEnd() || angle(object().forward(), way) <= kCloseEnough) return true;
    object().setRotation(slerp(object().rotation(), Quaternion::lookRotation(way), deltaTime * kTurnSpeed));
    return false;
}

bool RovivuBossButcher::CanKillRovivuCreep(const Handle<RovivuBase>& zombie) const {
    if (!zombie || zombie->livingState != RovivuLivingState::ROVIVU_LIVING || !IsIn(RovivuState::Move))
        return false;
    const Shared<RovivuStateManager> states = zombie->stateManager();
    // A zombie without a state machine may be killed too; with one, it has to be walking or
    // attacking.
    return !states || states->currentState == RovivuState::Move ||
           states->currentState == RovivuState::Attack;
}

void RovivuBossButcher::OnEnterRovivu(const Handle<RovivuBase>& zombie) {
    constexpr double kDeadly = 10'000'000;
    CDebug::Log("Enter zombie");
    // His own entry is ignored, or he could strike himself down.
    if (zombie.get() == this || !CanKillRovivuCreep(zombie)) return;
    SkillDamage hit;
    hit.skill = AnimSkill::Fire;
    hit.damage = kDeadly;
    hit.pointHit = object().position();
    // Aims one unit above the zombie's position, which tilts the blow upwards.
    hit.dir = zombie->object().position() + Vector3::up() - hit.pointHit;
    hit.isRagdoll = true;
    zombie->BeHitSkill(hit);
}

// --- Hits and death ---------------------------------------------------------------------------------------

bool RovivuBossButcher::CanPushBack() {
    using enum RovivuState;
    // Shots of a hologram do not push him, whatever state he is in.
    if (LastShotPlayer && LastShotPlayer->isHologram) return false;
    return IsIn(Idle) || IsIn(Move) || IsIn(Attack) || IsIn(BeHit) || IsIn(Run) || IsIn(Stand);
}

List<Handle<FastCollider>> RovivuBossButcher::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders = ArmouredWalker::GetWeakPointColliers();
    // Makes the poison count among his weak points, so it can be hit like a part of him.
    goPoisons.AddColliders(colliders);
    return colliders;
}

void RovivuBossButcher::SetSlowMotion(float animSp) {
    ArmouredWalker::SetSlowMotion(animSp);
    goPoisons.SetSpeed(animSp);
}

void RovivuBossButcher::ResumeSlowMotion() {
    ArmouredWalker::ResumeSlowMotion();
    goPoisons.SetSpeed(1);
}

void RovivuBossButcher::StateBeHit(Phase phase) {
    if (phase == Phase::Enter) canBeDrop = true;
    if (phase != Phase::Exit) return;
    // With no rest left and BeHit as the state before, DecideInIdle sends him straight to the
    // nearest hole. Until that jump begins he is immune above ground.
    moveDelay = 0;
    _butcherImmune = true;
}

void RovivuBossButcher::StateDead(Phase phase) {
    constexpr float kBlast = 1.5f, kWon = 2, kGone = 6;  // seconds
    if (phase != Phase::Enter) return;
    CreditRaidKill(LastShotPlayer);
    ActiveShadow(true);
    LeaveGift();
    DieAsBoss(kBlast, kGone);
    start(DropKnife());
    WinBattleAfter(kWon);
    CreateBossVisualGift();
    canBeDrop = false;
}

Routine RovivuBossButcher::DropKnife() {
    constexpr float kDelay = 1.75f, kSize = 1.75f;
    co_await seconds(kDelay);
    if (!Knife) co_return;
    // Leaves his hierarchy before place and size are set, so that the size of 1.75 is not
    // multiplied by his own scale and the knife does not go when he does.
    Knife->setParent(nullptr);
    Knife->setPosition(object().position());
    Knife->setLocalScale(Vector3::one() * kSize);
    Knife->setActive(true);
    if (heldKnife) heldKnife->setActive(false);
}

DESCRIBE(RovivuBossButcher, ArmouredWalker) {
    FIELDS(leftHand, Knife, heldKnife, HideTimeMin, HideTimeMax, AppearTime, WeakPointMultiplier, SlowTime,
           SlowDur, distanceDrop, dropSpeed);
}

}  // namespace QProject
