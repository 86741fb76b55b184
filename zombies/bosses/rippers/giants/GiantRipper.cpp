/*
 * Prepares the giant boss for each life, drives his states and clears up after him.
 * BuildUpdateInit shares out his hit points and resets eyes, stones and weak points. RovivuUpdate
 * then runs the stones, the base class, the timers and the lasers in that order. movementTime is
 * the clock for volleys: IsVolleyDue reads it and sets it back, and so do the ends of his entrance
 * and of an attack. Death, despawning, the end of the battle and a state that lasts too long all
 * silence the eyes through CeaseFire.
 */
#include "zombies/bosses/rippers/giants/GiantRipper.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundClip.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

// --- A new life -------------------------------------------------------------------------------------------

void GiantRipper::BuildUpdateInit() {
    using enum RovivuPart;
    RovivuRipperBase::BuildUpdateInit();
    curHpEyeObj = curHpStoneObj = nullptr;
    animator->setBool(QAnimParam::WanderParam, false);
    animator->setBool(QAnimParam::DeadParam, false);
    deadFx->setActive(false);
    SetAllActive(stoneFxs, false);
    wanderPoint.reset();
    normalAttackCount = 0;
    movementTime = idleBehitTimer = 0;
    isInCritAtk = isFacingPlayer = false;
    SetIsCharging(false);
    List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    // This runs for every life, and he must stand in the list only once.
    if (!bosses.contains(this)) bosses.add(this);

    // Each laser's eye gets an equal share: 8000 hit points and 4 lasers make 2000 an eye, and
    // half of that, 1000, for StoneMaxHp.
    const double eyeHp = totalHP / lasers.size();
    // Has to be set before the eyes' Init, which copies it as the damage that a charge withstands.
    laserBehitHp = ChargeHp(eyeHp);
    // Eyes are kept from one life to the next and made anew only when their number no longer fits
    // the lasers.
    if (eyeControls.size() != lasers.size()) MakeEyes();
    for (const auto& [key, eye] : eyeControls) eye->Init(eyeHp);
    StoneMaxHp = std::max(1.0, eyeHp / 2);
    for (StoneControl& stone : stoneTFs) {
        stone.Init(*this);
        // The map holds the addresses of elements of stoneTFs, so that list mustn't be resized or
        // reordered while the map is in use.
        stoneControls.set(stone.Part->part, &stone);
    }
    for (const RovivuPart part :
         {Head, Hat, RipperBossBud_LU, RipperBossBud_LD, RipperBossBud_RU, RipperBossBud_RD})
        RegisterWeakPoint(part);

    // A shot ends in the first of these that it meets, so his trunk comes after all that is worth a shot.
    std::stable_partition(fastColliders.begin(), fastColliders.end(),
                          [this](const Handle<FastCollider>& collider) {
                              return CheckAimablePart(collider->object().component<RovivuPartDetectOnHit>());
                          });
}

void GiantRipper::MakeEyes() {
    eyeControls.clear();
    const List<Handle<SceneObject>> anchors = GetAvailableFireTrans();
    for (int i = 0; i < anchors.size(); ++i) {
        // The key comes from the anchor's place among all fireTFs, as the available ones may leave
        // gaps: anchors 0 and 2 get the keys of 0 and 2, not of 0 and 1. The lasers, though, go by
        // i and must be in the order of the anchors.
        const HitType key = EyeAt(fireTFs.indexOf(anchors[i]));
        const Handle<SceneObject> deathFx = MakeForEye(deathEyeFxPrefab, object());
        const auto chargeFx = MakeForEye(chargedEyeFxPrefab, anchors[i])->component<ParticleSystem>();
        eyeControls.add(key, Shared<EyeControl>::make(*this, key, anchors[i], lasers[i], deathFx, chargeFx));
    }
    firingOrder = eyeControls.keys();
}

Shared<WeakPointsV2> GiantRipper::RegisterWeakPoint(RovivuPart part) {
    constexpr float kMarkerScale = 3;
    return _weakpoints.set(part, Shared<WeakPointsV2>::make(this, weakpointUI, kMarkerScale));
}

void GiantRipper::InitStateMachine() {
    RovivuRipperBase::InitStateMachine();
    Register(kWander, &GiantRipper::StateWander);
}

// --- Every frame ------------------------------------------------------------------------------------------

void GiantRipper::RovivuUpdate() {
    // Comes before the test for the battle's end, so the stones are still updated after it.
    for (StoneControl& stone : stoneTFs) stone.UpdateStone();
    RovivuRipperBase::RovivuUpdate();
    if (HasBattleEnded()) return CeaseFire();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    movementTime += delta;
    idleBehitTimer -= delta;
    UpdateLasers();
    WatchForLostEvents(delta);
}

/// His entrance, his attacks and his flinches end when his clips say so.
void GiantRipper::WatchForLostEvents(float delta) {
    constexpr float kLongestState = 30;  // seconds
    const bool waits = IsIn(RovivuState::Appear) || IsIn(RovivuState::Attack) || IsIn(RovivuState::BeHit);
    // Time under BeingCC() isn't counted, so being held doesn't bring him nearer to the limit.
    if (!waits || BeingCC()) return;
    timeInState += delta;
    if (timeInState < kLongestState) return;
    log::warning(format("{0} is stuck in \"{1}\"", object().name(), animator->stateName()));
    // The volley and the attack are closed before the change to Idle; otherwise he would still
    // count as attacking in his new state.
    CeaseFire();
    EndAttack();
    isInCritAtk = false;
    animator->play(QAnimParam::Idle);
    Trigger(RovivuState::Idle, false);
}

// --- His states -------------------------------------------------------------------------------------------

void GiantRipper::TriggerAnimator(RovivuState state) {
    // The parameters go in before the base class fires the trigger, so that the animator already
    // has them when it chooses a clip.
    if (state == RovivuState::Attack) animator->setInt(QAnimParam::AttackTypeParam, AttackNumber());
    if (state == kWander) animator->setBool(QAnimParam::WanderParam, true);
    RovivuRipperBase::TriggerAnimator(state);
}

void GiantRipper::SetPrepareDone(bool value) {
    animator->setBool(QAnimParam::PrepareDoneTrigger, value);
}

void GiantRipper::StateAppear(Phase phase) {
    if (phase == Phase::Update) {
        if (CheckAnimState(RovivuState::Move)) Trigger(RovivuState::Move);
        return;
    }
    if (phase == Phase::Enter) {
        originPos = object().position();
        SetAllActive(stoneFxs, true);
        // The middle of the range that the player can turn through: limits of -30 and 90 give 30
        // degrees. He is then turned to look back along that direction.
        const float middleOfView = (player()->minimumX() + player()->maximumX()) / 2;
        const Vector3 originDir = Quaternion::euler(0, middleOfView, 0) * Vector3::forward();
        object().setRotation(Quaternion::lookRotation(-originDir));
        for (StoneControl& stone : stoneTFs) stone.Setup();
    } else {
        movementTime = 0;
    }
    RovivuRipperBase::StateAppear(phase);
}

void GiantRipper::StateMove(Phase phase) {
    constexpr float kSetsOutAfter = 0.001f;  // seconds
    if (phase == Phase::Enter) {
        // Shorter than a usual frame, so SetOut runs in an early Update and not on entry; the
        // walking itself starts with the update after that.
        moveDelay = kSetsOutAfter;
        RemoveDisabledFxs();
    } else if (phase == Phase::Update) {
        Walk(sm->deltaTime);
    } else {
        PauseNavigation();
    }
}

void GiantRipper::Walk(float delta) {
    // The steps below can each change the state, so the method returns after them and doesn't go
    // on walking in a state that he has left.
    if (beLocked) return Trigger(RovivuState::Idle);
    if (!targetPlayer || targetPlayer->isDead()) FindTargetPlayer();
    if (ApplyNormalRagdoll()) return;
    RotateTowardsPlayer(delta, true);
    if (CanAttackPlayer()) return OnAttackPlayer();
    if (!IsIn(RovivuState::Move)) return;  // he is near enough

    if (moveDelay > 0) {
        moveDelay -= delta;
        if (moveDelay <= 0) SetOut();
    } else if (IsSafeToChangeState() && IsStopable(delta)) {
        WaitOtherRovivus();
    } else {
        UpdateNavigation(false, delta, true);
        OnOtherMoveState();
    }
}

void GiantRipper::StateWander(Phase phase) {
    if (phase == Phase::Enter) {
        // He stands still in this state and leaves it from here only to attack.
        PauseNavigation();
        RemoveDisabledFxs();
    } else if (phase == Phase::Update && CanAttackPlayer()) {
        OnAttackPlayer();
    }
}

bool GiantRipper::IsPlayerNear() const {
    return distance(object().position(), player()->object().position()) < WanderMinRange;
}

bool GiantRipper::OnOtherIdleState() {
    if (!IsPlayerNear()) return false;
    Trigger(kWander);
    return true;
}

bool GiantRipper::IsVolleyDue() {
    // A yes also restarts the clock, so ask only where the volley will really be started; a second
    // call right after it gets a no.
    if (movementTime <= IntervalTimeForAtk) return false;
    movementTime = 0;
    return true;
}

void GiantRipper::EnterAttack() {
    SetupTransition();
    // Only a fresh attack has to turn to the player first. One resumed after a flinch is still in
    // progress and keeps its facing, so FaceForAttack doesn't set up the volley again.
    if (!IsInAttack()) animator->setBool(FacePlayerParam, isFacingPlayer = false);
}

bool GiantRipper::FaceForAttack() {
    // RotateTowardsPlayer stands first in the test so that he keeps turning after he has faced the
    // player; the flag lets the setup run only once for each attack.
    if (RotateTowardsPlayer(sm->deltaTime, true) && !isFacingPlayer) {
        animator->setBool(FacePlayerParam, isFacingPlayer = true);
        ResetMove();
        SetupForAttack();
    }
    return isFacingPlayer && !InTransition();
}

void GiantRipper::ExitAttack() {
    attackTimer = movementTime = 0;
    SetupTransition();
    wanderPoint.reset();
}

void GiantRipper::StateBeHit(Phase phase) {
    if (phase == Phase::Enter) beHitTimer = BeHitMinTime;
    if (phase == Phase::Exit) isBehit = false;
    if (phase != Phase::Update) return;
    beHitTimer -= sm->deltaTime;
    // He stays in the flinch for at least BeHitMinTime, whatever his clip does.
    if (beHitTimer >= 0) return;
    // A flinch in the middle of an attack leads back into it, ahead of wandering or resting.
    if (IsInAttack()) return Trigger(RovivuState::Attack, false);
    const bool isAtEase = CheckAnimState(RovivuState::Move) || CheckAnimState(RovivuState::Idle);
    // OnOtherIdleState has already sent him wandering if it answers yes, so the second trigger is
    // only for a player who is farther off.
    if (!OnOtherIdleState() && isAtEase && HasPlayedThrough()) Trigger(StateAfterFlinch());
}

// --- His end ----------------------------------------------------------------------------------------------

void GiantRipper::StateDead(Phase phase) {
    // Update and exit are not passed to the base class, so its part in his death is limited to the
    // entry.
    if (phase != Phase::Enter) return;
    animator->setFloat(QAnimParam::BeHitTypeParam, 0);
    CeaseFire();
    RovivuRipperBase::StateDead(phase);
    player()->CameraBossDead();
}

void GiantRipper::ShowDeadFX() {
    deadFx->setActive(true);
    PlayClip(bodyExplosionSound);
}

void GiantRipper::DoWin() {
    constexpr float kUntilWon = 8;  // seconds
    WinBattleAfter(kUntilWon);
}

void GiantRipper::Despawn(bool force) {
    // Lasers, charges and bars are put away while he is still in play, before the base class takes
    // him out.
    CeaseFire();
    SetIsInAttack(false);
    for (const Handle<SceneObject>& marked : {curHpEyeObj, curHpStoneObj}) HideHPBar(marked);
    RovivuRipperBase::Despawn(force);
    for (const auto& [key, eye] : eyeControls) eye->HideDeathFx();
}

DESCRIBE(GiantRipper, RovivuRipperBase) {
    FIELDS(deadFx, stoneFxs, stoneTFs, deathEyeFxPrefab, chargedEyeFxPrefab, stoneBehitFx, rageSound,
           wpExlosionSound, rightFootSound, leftFootSound, eyeDeadSound, bodyExplosionSound, stoneBehitSound,
           stone1OnPlayerSound, stone2OnPlayerSound, weakpointUI);
    OPERATIONS(TriggerWander, ResetWander, DoneCritAttack, ShowDeadFX, SetLeftEyeAnimReady,
               SetRightEyeAnimReady, SetLeftUpAnimReady, SetLeftDownAnimReady, SetRightUpAnimReady,
               SetRightDownAnimReady, SetAllReady, ResetEyeBlendType, ShotFirstStone, ShotSecondStone);
}

}  // namespace QProject
