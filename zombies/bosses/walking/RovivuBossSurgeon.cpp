/*
 * Runs a boss whose attacks depend on which arms he still has. DecideNextAction is the hub: Idle
 * and Move come to it, it reads the state of his body, and it starts a walk, an attack or the howl
 * in which he recovers. The chosen action is kept in lastActionType, which the later steps of the
 * attack read to pick damage, effects and sounds. StateAttack keeps him immune for its length and
 * clears up when it ends, while late refreshes the body state and the three health bars. Sounds
 * and event handlers are tied to his being enabled and have to be released in pairs.
 */
#include "zombies/bosses/walking/RovivuBossSurgeon.h"

#include <algorithm>

#include "battle/BattleEvent.h"
#include "battle/IEnemyTarget.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/gauges/BossTexts.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/props/BattleStage.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/bosses/BossWin.h"

namespace QProject {

// --- His life ---------------------------------------------------------------------------------------------

void RovivuBossSurgeon::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int /*wave*/) {
    minAnimSpeed = 0.001f;
    // The base gets wave 0 whatever wave the caller names.
    RovivuWalkMinion::Init(zombieid, biasHealth, egg, 0);
    // Each arm holds the same share of totalHP, so totalHP has to be settled by the base before
    // this line.
    totalLArmHp = totalRArmHp = totalHP * BossSurgeonData::HAND_HP_RATIO;
    // The present and the old value start out equal, so the arm bars have no loss to show at
    // first.
    curLArmHP = curRArmHP = LimbHP{totalLArmHp, totalLArmHp};
    currentBodyState = BossSurgeonState::CompleteBody;
    lastActionType = ActionType::Walk;
    countCancelRecoveryTime = 0;
    isMoving = false;
    // AttackDone lowers this after his shots; without the reset a new life would begin with the
    // shorter range.
    shootsFrom = BossSurgeonData::FAR_RANGE_ATTACK;
    RemoveProtect();
    HideWarnings();
    ShowArms(1, 0);
}

void RovivuBossSurgeon::InitStateMachine() {
    RovivuWalkMinion::InitStateMachine();
    // Howl is the state in which he gets over the loss of both arms; DecideNextAction enters it.
    Register(RovivuState::Howl, &RovivuBossSurgeon::StateHowl);
}

bool RovivuBossSurgeon::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                    float rovivuRotate) {
    if (!RovivuWalkMinion::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    const Handle<BattleStage> stage = world().first<BattleStage>();
    // appearPlace is meant relative to the stage, and is taken as a world position if there is
    // none. Either way it replaces the spawn position handed to the base.
    appearPos = moveTargetPos = stage ? stage->object().toWorld(appearPlace) : appearPlace;
    object().setPosition(appearPos);
    FindTargetPlayer();
    // Needs the target found on the line before.
    LookAtTarget();
    SetBoxSize(SizeColliderBoss);
    Sound(EffectID::SurgeonAppear);
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->ShowTripleBarProgress(true);
        hud->NameTripleBar(BossTexts::Name(*rovivuConfig));
    }
    ShowBars(true);
    return true;
}

void RovivuBossSurgeon::RovivuUpdate() {
    // Passes no time while he is rooted or may not change state, so standing still for those
    // reasons does not count as being stuck.
    const float delta = IsSafeToChangeState() && !beingRoot ? TimeScaleManager::ScaleDeltaTime() : 0;
    if (watch.IsStuck(*this, RovivuState(sm->cur_state), delta)) Trigger(RovivuState::Idle);
}

void RovivuBossSurgeon::late() {
    if (IsActing()) {
        // Comes before the bars, so that an arm lost in this frame is already reckoned with when
        // they are drawn.
        UpdateBodyState();
        ShowBars(false);
    }
    RovivuWalkMinion::late();
}

// Hands over the old health beside the present one for each of the three bars, body first, then
// left and right arm. isStart is true just for the first showing, from StartAction.
void RovivuBossSurgeon::ShowBars(bool isStart) {
    using Bar = MainUIEvent::TripleBarType;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (!hud) return;
    hud->UpdateTripleBar(Bar::Main, curTotalHP(), totalHP, oldCurTotalHp, isStart);
    hud->UpdateTripleBar(Bar::Sub1, curLArmHP, totalLArmHp, curLArmHP.old, isStart);
    hud->UpdateTripleBar(Bar::Sub2, curRArmHP, totalRArmHp, curRArmHP.old, isStart);
}

// What is added here must be removed in disabled, or the system would go on calling him after he
// is switched off. A new handler needs a line in both.
void RovivuBossSurgeon::enabled() {
    if (!QSystem::instance()) return;
    QSystem::instance()->changes.OnGamePause.add(this, &RovivuBossSurgeon::OnGamePause);
    QSystem::instance()->changes.OnGameResume.add(this, &RovivuBossSurgeon::OnGameResume);
    QSystem::Events().AddEventHandler<&RovivuBossSurgeon::OnBattleEvent>(this);
}

void RovivuBossSurgeon::disabled() {
    if (!QSystem::instance()) return;
    // Before his action has started he has made no sound of his own, and the loop is left alone.
    if (isStartedAction) StopSounds(true);
    QSystem::instance()->changes.OnGamePause.remove(this, &RovivuBossSurgeon::OnGamePause);
    QSystem::instance()->changes.OnGameResume.remove(this, &RovivuBossSurgeon::OnGameResume);
    QSystem::Events().RemoveEventHandler<&RovivuBossSurgeon::OnBattleEvent>(this);
}

void RovivuBossSurgeon::OnBattleEvent(const BattleEvent& evt) {
    if (evt.BattleStateEvt != BattleEvent::BattleState::End) return;
    WeaknessIndicator->object().setActive(false);
    StopSounds(true);
}

// --- His end ----------------------------------------------------------------------------------------------

void RovivuBossSurgeon::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) {
    RovivuWalkMinion::Dead(part, skill, strength);
    // Both arms count as lost from here on, however much health they still had when he died.
    curLArmHP = 0;
    curRArmHP = 0;
}

void RovivuBossSurgeon::StateDead(Phase phase) {
    if (phase != Phase::Enter) return;
    RemoveProtect();
    HideWarnings();
    start(PlayBoomEffect(0));
    // Ends the loop that StateAppear started; it would otherwise play on after his death.
    SoundManager::StopLoopSound(kLoopSlot);
    RovivuWalkMinion::StateDead(phase);
}

// The win comes 5 seconds after this call: 2.5 are handed to BossEffGold, which adds another 2.5.
void RovivuBossSurgeon::DoDead() {
    constexpr float kBeforeGold = 2.5f;
    start(BossEffGold(kBeforeGold, object()));
}

// Ends at once; the waiting is left to WinBattleAfter.
Routine RovivuBossSurgeon::BossEffGold(float delay, Handle<SceneObject> /*trans*/) {
    constexpr float kUntilWon = 2.5f;
    WinBattleAfter(delay + kUntilWon);
    co_return;
}

void RovivuBossSurgeon::DoDespawn() {
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Takes down the bars that StartAction put up. A boss that never started his action leaves
    // them as they are, since they may belong to another.
    if (hud && isStartedAction) hud->ShowTripleBarProgress(false);
    RovivuWalkMinion::DoDespawn();
}

// --- What he does next ------------------------------------------------------------------------------------

void RovivuBossSurgeon::TriggerAnimator(RovivuState state) {
    constexpr float kToWalk = 0.15f, kToJump = 0.1f;  // seconds
    if (state == RovivuState::Move) return animator->crossFadeSeconds("Walk", kToWalk);
    if (state == RovivuState::Jump) return animator->crossFadeSeconds("Jump", kToJump);
    if (state == RovivuState::Howl) return animator->setTrigger("Howl");
    // BeHit is passed over here, because its clip is started by TriggerBehit.
    if (state != RovivuState::BeHit) RovivuWalkMinion::TriggerAnimator(state);
}

void RovivuBossSurgeon::TriggerBehit() {
    animator->crossFadeSeconds("Behit", 0.2f);
}

void RovivuBossSurgeon::TriggerIdle() {
    animator->crossFadeSeconds("Idle", 0.2f);
}

// Without the right arm he has to come within melee range. With it he may begin from shootsFrom,
// even for the drill, because DashForward covers the rest of the way.
bool RovivuBossSurgeon::CanAttackPlayer() {
    const bool mustComeNear =
        currentBodyState == BossSurgeonState::NoRightArm || currentBodyState == BossSurgeonState::NoArm;
    return WayToTarget() < (mustComeNear ? BossSurgeonData::MELEE_RANGE_ATTACK : shootsFrom);
}

void RovivuBossSurgeon::OnAttackPlayer() {
    if (!IsSafeToChangeState()) return;
    if (!targetPlayer || targetPlayer->isDead()) {
        // Only looks for a new target; what to do about it is decided on a later call.
        FindTargetPlayer();
    } else {
        DecideNextAction();
    }
}

// With a living player in reach the decision goes through OnAttackPlayer, which waits until the
// state may change; otherwise it is taken right away.
void RovivuBossSurgeon::AttackOrDecide() {
    targetPlayer && !targetPlayer->isDead() && CanAttackPlayer() ? OnAttackPlayer() : DecideNextAction();
}

void RovivuBossSurgeon::DecideNextAction() {
    if (QSystem::instance()->IsGameEnd() || isDead()) return;
    // Refreshed here as well as in late, so that an arm lost since then cannot lead to an attack
    // that needs it.
    UpdateBodyState();
    // Comes before the test of distance: without arms he recovers wherever he stands. The howl is
    // not started again while it runs.
    if (currentBodyState == BossSurgeonState::NoArm) {
        if (IsIn(RovivuState::Howl)) return;
        CDebug::Log("==> DoRecovery ");
        lastActionType = ActionType::Recovery;
        Trigger(RovivuState::Howl);
    } else if (!CanAttackPlayer()) {
        // Asked for once, as a new start in each frame would keep the walk from getting going.
        if (!IsIn(RovivuState::Move)) Trigger(RovivuState::Move);
    } else if (currentBodyState == BossSurgeonState::CompleteBody) {
        // Draws 0 or 1: a 1 gives the sniper shot, a 0 the shotgun.
        BeginAttack(gameRandom().below(2) == 1 ? ActionType::Sniper : ActionType::Shotgun);
    } else {
        BeginAttack(currentBodyState == BossSurgeonState::NoRightArm ? ActionType::KnifeClaw
                                                                     : ActionType::Drill);
    }
}

void RovivuBossSurgeon::BeginAttack(ActionType action) {
    // Set before the state changes, because StateAttack, FXAttackPhase1 and AttackDone go by it.
    lastActionType = action;
    Trigger(RovivuState::Attack);
    // The number of the enum value goes to the animator, and ActiveParticle uses it as an index
    // too, so reordering ActionType would mix up both clips and particles.
    animator->setInt("AttackType", int(action));
}

// --- His states -------------------------------------------------------------------------------------------

void RovivuBossSurgeon::StateAppear(Phase phase) {
    RovivuWalkMinion::StateAppear(phase);
    // The loop starts when he has finished appearing and runs until his death, the end of the
    // battle or his being disabled.
    if (phase == Phase::Exit) SoundManager::PlayLoopSound(kLoopSlot, EffectID::SurgeonLoop);
}

void RovivuBossSurgeon::StateIdle(Phase phase) {
    if (phase == Phase::Enter) {
        SetupTransition();
        // Takes off an immunity that an attack may have left behind.
        SetForceImune(false);
        animator->resetTrigger("Cancel");
    } else if (phase == Phase::Exit) {
        animator->resetTrigger("Idle");
    } else if (!InTransition() && RotateTowardsPlayer(sm->deltaTime, true)) {
        AttackOrDecide();
    }
}

void RovivuBossSurgeon::StateMove(Phase phase) {
    constexpr float kSetsOff = 0.4f;  // seconds
    // For the first 0.4 seconds he only turns; walking starts when the time has run out.
    if (phase == Phase::Enter) moveDelay = kSetsOff;
    if (phase == Phase::Exit) {
        animator->resetTrigger("Walk");
        // Stops the navigation on leaving, or he would glide on during the next clip.
        PauseNavigation();
    }
    if (phase != Phase::Update) return;
    if (!targetPlayer || targetPlayer->isDead()) FindTargetPlayer();
    const bool facesPlayer = RotateTowardsPlayer(sm->deltaTime, true);
    if (moveDelay > 0) {
        if ((moveDelay -= sm->deltaTime) > 0) return;
        ResumeNavigation();
        BringExplorer();
        SetNavigationMaxSpeed(moveSpeed);
        // The destination comes last, once the navigation runs again and has its speed; decisions
        // begin with the next update.
        return ChooseDestination();
    }
    if (facesPlayer || CanAttackPlayer()) AttackOrDecide();
    // AttackOrDecide may just have started an attack or the howl, and a step of walking would then
    // move him during that clip.
    if (IsIn(RovivuState::Move)) UpdateNavigation(false, sm->deltaTime, true);
}

void RovivuBossSurgeon::StateAttack(Phase phase) {
    if (phase == Phase::Enter) {
        animator->resetTrigger("Cancel");
        SetupTransition();
        // Clears what an attack that was cut short may have left, so that a drill does not go on
        // with an old dash.
        isMoving = attackDone = false;
        countChargeTime = 0;
        SetForceImune(true);
    } else if (phase == Phase::Exit) {
        SetupTransition();
        SetForceImune(false);
        // Done here and not only in AttackDone, since an attack can end before its blow falls.
        RemoveProtect();
        HideWarnings();
    } else {
        // Stands before the test for a blend, so the charge is also updated while the clip fades
        // in.
        UpdateCharge();
        if (InTransition()) return;
        if (lastActionType == ActionType::Drill) UpdateDash();
        // The animator has gone back to its idle clip by itself, and the state is brought into
        // line with it.
        if (CheckAnimState(RovivuState::Idle)) Trigger(RovivuState::Idle, false);
    }
}

// --- Attacks ----------------------------------------------------------------------------------------------

void RovivuBossSurgeon::AttackDone() {
    using Jolt = CameraAnim::PosCamAnim;
    if (!IsIn(RovivuState::Attack) || chargeCanceled) return;  // the clip is fading out
    SetForceImune(true);
    attackDone = hasAttackPlayer = true;
    if (!targetPlayer) return;
    const bool isShot = lastActionType == ActionType::Shotgun || lastActionType == ActionType::Sniper;
    // Knife and drill hit twice as hard as the shots: with a damage of 10 they do 20.
    targetPlayer->BeHit(isShot ? damage : 2 * damage, RovivuModel::None, this, false);
    HideWarnings();
    if (isShot) {
        Show(Shockwave);
        // Each shot makes him come closer for the next. If he fired from 12 and the advance were
        // 3, he would next shoot from under 9; SHOT_NEAREST is the floor.
        shootsFrom = std::max(WayToTarget() - BossSurgeonData::SHOT_ADVANCE, BossSurgeonData::SHOT_NEAREST);
    }
    if (lastActionType == ActionType::Shotgun) {
        Show(ShotgunMuzzel);
        Sound(EffectID::SurgeonShotgun);
        JoltView(Jolt::GrenadesExplosion);
    } else if (lastActionType == ActionType::Sniper) {
        Show(SniperMuzzel);
        Sound(EffectID::SurgeonSniper);
        JoltView(Jolt::BossCenter);
    } else {
        JoltView(lastActionType == ActionType::KnifeClaw ? Jolt::BossLeft : Jolt::BossCenter);
    }
}

// Aims for the point on the line between them that is MELEE_RANGE_ATTACK short of the player, so
// he does not end up inside him. If he is nearer than that already, the dash takes him back to
// that distance.
void RovivuBossSurgeon::DashForward() {
    constexpr float kGroundWithin = 10;
    cacheDashBeginPos = object().position();
    const Vector3 player = QSystem::instance()->state.player->object().position();
    const Vector3 stop =
        player + (cacheDashBeginPos - player).normalized() * BossSurgeonData::MELEE_RANGE_ATTACK;
    // Prefers walkable ground within 10 of that point and takes the point itself if there is none.
    BeginDash(navigation().nearestPoint(stop, kGroundWithin).value_or(stop),
              BossSurgeonData::RIGHT_HAND_DASH_FORWARD_TIME);
}

// movingBackTime holds the length of the dash, forward ones included, and UpdateDash divides by
// it.
void RovivuBossSurgeon::BeginDash(const Vector3& to, float seconds) {
    moveTargetPos = to;
    movingBackTime = seconds;
    countMovingTime = 0;
    isMoving = true;
    Show(DrillDirt);
}

// Takes a growing share of the way still left, so he starts hard and eases in. Over 0.4 seconds in
// steps of 0.1 the shares are 0.25, 0.5, 0.75 and 1, which leave 75, 37.5, about 9 and 0 percent
// of the way.
void RovivuBossSurgeon::UpdateDash() {
    if (!isMoving) return;
    countMovingTime += sm->deltaTime;
    // Without passing time he must stay put, since each call would eat up more of the way.
    if (sm->deltaTime > 0)
        object().setPosition(
            lerp(object().position(), moveTargetPos, clamp01(countMovingTime / movingBackTime)));
    BringExplorer();
}

void RovivuBossSurgeon::DashEnd() {
    isMoving = false;
    Show(DrillDirt);
    Show(DrillSmoke);
}

// --- Effects and sounds -----------------------------------------------------------------------------------

void RovivuBossSurgeon::Show(const Effect& effect, bool isOn) {
    if (!effect) return;
    effect->object().setActive(isOn);
    if (isOn) effect->play();
}

void RovivuBossSurgeon::HideWarnings() {
    for (const Effect& effect : {ShotgunBlood, ShotgunWarning, SniperTrail, SniperBlood, SniperWarning})
        Show(effect, false);
    for (const Effect& trail : ShotgunTrail) Show(trail, false);
}

// Gives null when the list has no entry for the last action.
RovivuBossSurgeon::Effect RovivuBossSurgeon::ActiveParticle() const {
    return int(lastActionType) < UIParticles.size() ? UIParticles[int(lastActionType)] : nullptr;
}

void RovivuBossSurgeon::FXAttackPhase1() {
    // A cancelled charge gets no warning, as AttackDone will not strike for it either.
    if (chargeCanceled) return;
    if (lastActionType == ActionType::Shotgun) {
        for (const Effect& trail : ShotgunTrail) Show(trail);
    } else if (lastActionType == ActionType::Sniper) {
        Show(SniperTrail);
        Show(SniperWarning);
    } else if (lastActionType == ActionType::Drill) {
        // The drill borrows the warning and the blood of the sniper shot, so a change to those
        // shows in both attacks.
        Show(SniperWarning);
        Show(SniperBlood);
        Sound(EffectID::SurgeonDrill);
    }
}

void RovivuBossSurgeon::FXPreRecovery() {
    Show(Howl);
    Sound(EffectID::SurgeonLostHand);
}

void RovivuBossSurgeon::FXAppear() {
    Sound(EffectID::SurgeonLostHand);
    JoltView(CameraAnim::PosCamAnim::TrollPowAttack);
}

void RovivuBossSurgeon::JoltView(CameraAnim::PosCamAnim clip) {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->cameraAnim) player->cameraAnim->PlayCamAnim(clip);
}

void RovivuBossSurgeon::Sound(EffectID id) {
    // Remembers just the latest sound, so StopSounds cannot stop an earlier one that is still
    // playing.
    currentSoundId = id;
    SoundManager::PlayAudio2D(id);
}

void RovivuBossSurgeon::StopSounds(bool withLoop) {
    if (currentSoundId) SoundManager::StopAudio2D(QUtil::GetPathEffByID(*currentSoundId));
    // Forgotten once stopped, so a second call does not stop the same sound again.
    currentSoundId.reset();
    if (withLoop) SoundManager::StopLoopSound(kLoopSlot);
}

void RovivuBossSurgeon::OnGamePause() {
    SoundManager::PauseLoopSound(kLoopSlot);
}

void RovivuBossSurgeon::OnGameResume() {
    SoundManager::ResumeLoopSound(kLoopSlot);
}

void RovivuBossSurgeon::SetForceImune(bool value) {
    // Logs changes only, since the same value is often set twice, as on leaving an attack and then
    // entering Idle.
    if (value != _forceImune) CDebug::Log(format("force immune: {0} prev:{1}", value, _forceImune));
    _forceImune = value;
}

DESCRIBE(RovivuBossSurgeon, RovivuWalkMinion) {
    FIELDS(appearPlace, SizeColliderBoss, WeaknessIndicator, LeftArmTrans, RightArmTrans, LeftArmObj,
           RightArmObj);
    FIELDS(leftArm, rightArm, UIParticles, ShotgunMuzzel, ShotgunBlood, ShotgunWarning, ShotgunTrail);
    FIELDS(SniperMuzzel, SniperTrail, SniperBlood, SniperWarning, DrillDirt, DrillSmoke, Howl, Shockwave);
    FIELDS(LArmLost, RArmLost);
    OPERATIONS(StartProtectPart, FXAttackPhase1, FXPreRecovery, FXAppear, DashForward, DashEnd,
               DashBackBegin);
    OPERATIONS(JumpbackBegin, JumpbackEnd, RecoveryDone, ForceImmune);
}

}  // namespace QProject
