/*
 * Leads the boss through one life: Init clears the last one, InitStateMachine builds her states,
 * StartAction begins the entrance and late() steps everything. Idle is the hub: after a rest it
 * takes the next action from the script, which sends sm to Move, Attack or None, and _sm plays the
 * action itself. nextAction carries the choice between the two machines, and transitionCounter and
 * isCharging hold back the next change. Her double is another object of this class, which late()
 * does not step until it is ready.
 */
#include "zombies/bosses/queen/RovivuQueen2024.h"
#include "zombies/bosses/BossString.h"

#include "battle/hud/MainUIEvent.h"
#include "config/missions/ConfigBattle.h"
#include "core/CDebug.h"
#include "core/GameDirector.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundEvents.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserRecords.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/sound/SoundClip.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/kinds/special/QueenRootBase.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- Her life ---------------------------------------------------------------------------------------------

void RovivuQueen2024::Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) {
    if (IsReplica) object().setName(object().name().substr(0, object().name().rfind("REPLICA")));
    IsReplica = ReplicaReady = false;
    Replica = Master = nullptr;
    // Without sm, IsInState answers false and late() stops early, so no state of the last life can
    // run before InitStateMachine builds new ones.
    sm = nullptr;
    PhasedBoss::Init(zombieid, biasHealth, egg, wave);
}

/// Only the battle lists her among its bosses, so that her double never counts as one.
void RovivuQueen2024::UpdateInit() {
    List<Handle<RovivuBase>>& bosses = QSystem::instance()->state.listBosses;
    // Remembered before the base call, so that only an entry added by this call is taken out
    // again.
    const bool wasListed = bosses.contains(this);
    PhasedBoss::UpdateInit();
    if (!wasListed) bosses.remove(this);
}

void RovivuQueen2024::InitStateMachine() {
    ForgetLastLife();
    _animator->setEnabled(true);
    _animator->rebind();
    _animator->resetTrigger("Dead");
    _animator->setTrigger("Start");
    fog.CacheFogInfo();
    GetActionPhase();
    weakpointShowType = WeakpointShowType(BossStringValue(BossStr::WeakpointShowType));
    ActiveFxBs(false);
    RedEye(false);
    InitMainStateMachine();
    RegisterActions();
    myRagdollState = RagdollState::None;
}

void RovivuQueen2024::ForgetLastLife() {
    nextAction = ActionState::None;
    waitingActions.clear();
    isBehit = isCharging = triggerReplica = false;
    transitionCounter = 0;
    attackPointIndex2 = 0;
    lastestAttackIndex = -1;
    bodyRender->setEnabled(true);
    replicaShowFx->object().setActive(false);
}

void RovivuQueen2024::InitMainStateMachine() {
    sm = Shared<StateMachine>::make(this);
    const auto add = [this](RovivuState state, void (RovivuQueen2024::*step)(Phase)) {
        sm->RegisterState(int(state), [this, step](StateMachine&, Phase phase) { (this->*step)(phase); });
    };
    add(RovivuState::None, &RovivuQueen2024::StateNone);
    add(RovivuState::Appear, &RovivuQueen2024::StateAppear);
    add(RovivuState::Idle, &RovivuQueen2024::StateIdle);
    add(RovivuState::Move, &RovivuQueen2024::StateMove);
    add(RovivuState::BeHit, &RovivuQueen2024::StateBeHit);
    add(RovivuState::Attack, &RovivuQueen2024::StateAttack);
    add(RovivuState::Dead, &RovivuQueen2024::StateDead);
}

bool RovivuQueen2024::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                                  float rovivuRotate) {
    // Runs the steps of getting ready that are left, with INIT_END as the limit, so that a step
    // which does not finish cannot hold the game here for good.
    for (int step = 0; step < int(InitState::INIT_END) && !IsInitialized(); ++step) UpdateInit();
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return true;
    SetDefaultMat();
    GetActionPhase();
    SetMoveSpeed(originalSpeed);
    willStartAction = false;
    ActiveShadow(false);
    _subBossId = BossStringValue(BossStr::SubBossId);
    livingState = RovivuLivingState::ROVIVU_LIVING;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance(); hud && !IsReplica)
        hud->ToggleDead(true, true, headPart->object());
    Appear(AnimAppearType::Jump);
    Trigger(RovivuState::Appear);
    if (!IsReplica && script.HasReplicaStep()) InitReplica();
    InitBB();
    return true;
}

void RovivuQueen2024::late() {
    RovivuBase::late();
    if (debugText) debugText->setActive(false);
    if (!sm || !isStartedAction || isDespawned) return;
    const QSystem& system = *QSystem::instance();
    const float delta = TimeScaleManager::ScaleDeltaTime();
    if (system.IsGameEnd()) {
        CleanUpScene();
        if (IsInState(RovivuState::Dead)) sm->Update(delta);  // she doesn't stay hanging in the air
        return;
    }
    if (system.state.isGamePaused || isImmune()) return;
    // Lowered before the machines are stepped, so that the states compare this frame's value. It
    // runs on below zero, which is why they test for zero or less.
    transitionCounter -= delta;
    sm->Update(delta);
    _sm->Update(delta);
    RotateTowardsPlayer();
    CheckDead();
}

// late() calls this in every frame after the end of the game, so each step has to bear being
// repeated; the beams and the ball are touched only while active.
void RovivuQueen2024::CleanUpScene() {
    fog.ForceRemoveFog();
    PutSplashBack();
    if (activeBs) _sm->SwitchState(ActionState::Idle);
    if (bbfx && bbfx->isActive) bbfx->DeadImmediate();
}

void RovivuQueen2024::DoDespawn() {
    if (isDespawned) return;
    CleanUpScene();
    if (bbfx) bbfx->DestroyMe();
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // StartAction switched this on and the exit of Appear switches it off. When she goes during
    // the entrance she has not come to that exit, so the HUD is put back here.
    if (hud && !IsReplica && IsInState(RovivuState::Appear)) hud->ToggleDead(false, false, nullptr);
    PhasedBoss::DoDespawn();
    // Init clears Master, so a double that has begun another life since is no longer hers and is
    // left alone.
    if (Replica && Replica->Master.get() == this) Replica->DoDespawn();
}

void RovivuQueen2024::destroyed() {
    if (bbfx) bbfx->DestroyMe();
    // While cacheBehitParent is set, the splash is away before the player's eyes and would not go
    // with her, so its carrier is destroyed here.
    if (cacheBehitParent && behitBBUI) destroy(behitBBUI->object().parent());
    PhasedBoss::destroyed();
}

void RovivuQueen2024::LeaveStuckAction() {
    _weakpoint->Deactive(false);
    isBehit = false;
    _animator->play("Idle");
    BackToIdle();
}

// --- Her script -------------------------------------------------------------------------------------------

int RovivuQueen2024::BossStringValue(QProject::BossStr eStr) const {
    if (IsInRaid()) return PhasedBoss::BossStringValue(eStr);
    QSystem& system = *QSystem::instance();
    const auto battle = system.GetConfigByID(system.GetCurMissionSelect().battleInfoID, MissionType::Normal);
    return battle ? BossStringField(battle->bossStr, int(eStr)) : 0;
}

void RovivuQueen2024::GetActionPhase() {
    constexpr int kAny = -1;
    const int wanted = BossStringValue(BossStr::ActionId), count = actionDatas->Actions.size();
    // -1 draws one at random, and any other number outside the list falls back to 0: of three
    // entries, 2 takes the last and 3 the first.
    const int chosen = wanted == kAny                  ? gameRandom().below(count)
                       : wanted >= 0 && wanted < count ? wanted
                                                       : 0;
    // The fresh script also sets actionIndex and both phase indexes back to 0. StartAction chooses
    // again after InitStateMachine has done so, and with a random draw the later choice counts.
    script = {actionDatas->Actions[chosen]};
}

float RovivuQueen2024::Ratio() const {
    return IsInRaid() ? RaidBossManager_QV2::RaidbossRatio() : float(curTotalHP() / totalHP);
}

void RovivuQueen2024::CalcNExtAction() {
    using enum QueenAction;
    // The phase comes first, because GetNextAction reads it when a loop ends. Attacks pass through
    // StateAttack, which turns her to the player before the action begins; hiding and summoning
    // start at once in StateNone.
    script.phaseIndex = script.GetPhaseIndex(Ratio());
    switch (nextAction = script.GetNextAction()) {
        case Move:
            return Trigger(RovivuState::Move);
        case Scratch:
        case BloodSucking:
        case BloodBlind:
        case QueenAction::Replica:
            return Trigger(RovivuState::Attack);
        case HideBegin:
        case HideEnd:
        case SpawnRovivus:
            return Trigger(RovivuState::None);
        default:  // it has no behaviour, and would hold her for good
            CDebug::LogR(format("the queen skips action {0}", int(nextAction)));
            transitionCounter = 1;
    }
}

// --- Main states ------------------------------------------------------------------------------------------

void RovivuQueen2024::Trigger(RovivuState state, bool anim) {
    // Dead is final: no later trigger, such as the end of a flight, can bring her back. A new life
    // gets a new sm.
    if (IsInState(RovivuState::Dead)) return;
    if (anim) TriggerAnimator(state);
    sm->SwitchState(int(state));
}

void RovivuQueen2024::StateNone(Phase phase) {
    if (phase == Phase::Enter) _sm->SwitchState(nextAction);
}

void RovivuQueen2024::StateAppear(Phase phase) {
    if (phase == Phase::Enter) {
        rootBase = FindRoute();
        object().setPosition(rootBase ? rootBase->object().position() : rovivuStartPos);
        RotateTowardsPlayer();
        _animator->setTrigger("Appear");
        DoShieldMat(1);
    } else if (phase == Phase::Update) {
        // The animator shows Idle already, so no trigger is set: an unused one would stay pending
        // and could fire later.
        if (CheckAnimState(RovivuState::Idle, true)) Trigger(RovivuState::Idle, false);
    } else {
        FindTargetPlayer();
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ToggleDead(false, false, nullptr);
        if (IsInRaid()) RaidBossManager_QV2::startCountDown() = true;
        DoShieldMat(0);
    }
}

void RovivuQueen2024::StateIdle(Phase phase) {
    if (phase == Phase::Enter) transitionCounter = 1;
    if (phase == Phase::Exit) _animator->resetTrigger("Idle");
    if (phase != Phase::Update || beLocked || transitionCounter > 0) return;
    if (triggerReplica || isCharging) return CalcNExtAction();
    if (!CheckAnimState(RovivuState::Idle, false)) return;
    // With a threshold of 0.5, a ratio of 0.6 follows the script, while 0.5 puts the double first.
    // Replica is queued because she flies to a point before it; MoveThrouPointComplete takes it
    // from the list.
    if (!script.HasReplicaStep() || Ratio() > script.actionPhase.ActiveReplicaHPThreshold)
        return CalcNExtAction();
    nextAction = ActionState::Replica;
    waitingActions.add(nextAction);
    triggerReplica = true;
    Trigger(RovivuState::Move);
    TriggerPrepairDone(false);
}

void RovivuQueen2024::StateMove(Phase phase) {
    if (phase != Phase::Enter) return;
    transitionCounter = 1;
    MoveThrouPoint(MOVE_THROU_POINT_TIME);
}

void RovivuQueen2024::StateAttack(Phase phase) {
    if (phase == Phase::Enter) doneSetup = false;
    if (phase == Phase::Exit) transitionCounter = 1;
    if (phase != Phase::Update) return;
    // The exchange is reached only when she faces the player, so the action starts once for each
    // visit to this state, however he moves afterwards.
    if (RotateTowardsPlayer() && !std::exchange(doneSetup, true)) {
        EndAction();  // a dive that still counts down must not swallow the next one
        // Set before the test below: isCharging keeps this state open while the animator still
        // shows Idle.
        SetIsCharging(nextAction == ActionState::Scratch || nextAction == ActionState::BloodSucking);
        _sm->SwitchState(nextAction);
    }
    if (doneSetup && transitionCounter <= 0 && !isCharging && CheckAnimState(RovivuState::Idle, true))
        Trigger(RovivuState::Idle, false);
}

bool RovivuQueen2024::RotateTowardsPlayer() {
    constexpr float kNoWay = 1e-15f, kCloseEnough = 1;  // metres, degrees
    const Vector3 way = GetTargetPosition() - object().position();
    // A way of no length gives no direction to look in, so standing on the target counts as facing
    // it. With the player 30 degrees aside, this call turns her and returns false; the next
    // returns true if he is still within one degree.
    if (way.length() < kNoWay || angle(object().forward(), way) <= kCloseEnough) return true;
    object().setRotation(Quaternion::lookRotation(way));
    return false;
}

// --- Her flight -------------------------------------------------------------------------------------------

Handle<QueenRootBase> RovivuQueen2024::FindRoute() const {
    const auto roots = world().all<QueenRootBase>();
    if (roots.empty()) return nullptr;
    const int route = BossStringValue(BossStr::RouteFly);
    const Handle<SceneObject> routes = roots.first()->object().parent();
    // The route number counts the children of the common parent, not the entries of roots, whose
    // order need not match. A number out of range, or a child without a QueenRootBase, falls back
    // to the first root.
    const bool isThere = route >= 0 && route < roots.size() && routes && route < routes->childCount();
    const Handle<QueenRootBase> chosen = isThere ? routes->child(route)->component<QueenRootBase>() : nullptr;
    return chosen ? chosen : roots.first();
}

/// None when one round finds no free one.
Handle<RovivuQueenMovePoint> RovivuQueen2024::GetMoveAttackNextPoints2() {
    const Handle<RovivuQueen2024> partner = Partner();
    const int count = rootBase ? rootBase->movePoints.size() : 0;
    // The search goes on behind the point looked at last and wraps, trying each one at most once.
    // With four points of which only 1 is no attack point, a start at 1 and the partner on 2, it
    // passes 1 and 2, returns 3, and begins at 0 next time.
    for (int tried = 0; tried < count; ++tried) {
        if (attackPointIndex2 >= count) attackPointIndex2 = 0;
        const int number = attackPointIndex2++;
        const Handle<RovivuQueenMovePoint>& point = rootBase->movePoints[number];
        if (point->pointType != RovivuQueenMovePoint::PointType::Attack) continue;
        if (partner && partner->lastestAttackIndex == number) continue;
        lastestAttackIndex = number;
        return point;
    }
    return nullptr;
}

void RovivuQueen2024::MoveThrouPoint(float moveTime) {
    const Handle<RovivuQueenMovePoint> point = GetMoveAttackNextPoints2();
    const std::string line = format(" queen GetMoveAttackNextPoints2 trigger  {0}", lastestAttackIndex);
    IsReplica ? CDebug::LogY(line) : CDebug::LogG(line);
    if (Replica)
        CDebug::LogG(format(" queen2 GetMoveAttackNextPoints2 trigger  {0}", Replica->lastestAttackIndex));
    // Without a free point the flight counts as finished at once, so a waiting action still starts
    // and she is not left in Move.
    if (!point) return MoveThrouPointComplete();
    tweenMove = tweenPosition(&object(), point->object().position(), moveTime).onComplete([this] {
        MoveThrouPointComplete();
    });
}

void RovivuQueen2024::MoveThrouPointComplete() {
    tweenMove = {};
    if (waitingActions.empty()) return Trigger(RovivuState::Idle);
    const ActionState waiting = waitingActions.first();
    waitingActions.removeAt(0);
    // sm stays in Move while the action machine takes over, so Trigger does not reach the animator
    // and the flying clip is ended by hand below.
    _sm->SwitchState(waiting);
    _animator->setTrigger("Idle");
}

// --- Her animator -----------------------------------------------------------------------------------------

void RovivuQueen2024::TriggerAnimator(RovivuState state) {
    using enum RovivuState;
    constexpr std::pair<RovivuState, const char*> kTriggers[] = {
        {Idle, "Idle"}, {Move, "Move"},     {Attack, "Attack"}, {BeHit, "Behit"},
        {Dead, "Dead"}, {Appear, "Appear"}, {Jump, "Jump"}};
    for (const auto& [known, trigger] : kTriggers) {
        if (known == state) _animator->setTrigger(trigger);
    }
}

bool RovivuQueen2024::CheckAnimState(RovivuState state, bool checkTransition) const {
    const StateInfo shown = _animator->state();
    // During a blend the clip reported may be the one she is leaving, so callers who need it
    // settled pass true. States other than the three below always answer false.
    if (checkTransition && _animator->isInTransition()) return false;
    return (state == RovivuState::BeHit && shown.is("Behit")) ||
           (state == RovivuState::Move && shown.is("Walk")) ||
           (state == RovivuState::Idle && shown.is("Idle"));
}

void RovivuQueen2024::SetIsCharging(bool value) {
    _animator->setBool("IsCharging", isCharging = value);
}

void RovivuQueen2024::TriggerPrepairDone(bool value) {
    CDebug::Log(format("aa TriggerPrepairDone {0} sm2024cur:{1} smCur:{2}", value, int(CurrentAction()),
                       sm->cur_state));
    _animator->setBool("PrepareDone", value);
}

void RovivuQueen2024::ResetAttackTrigger() {
    _animator->setBool("PrepareDone", false);
    SetIsCharging(false);
    _animator->setInt("AttackType", 0);
}

// --- Looks and sounds -------------------------------------------------------------------------------------

void RovivuQueen2024::SetDefaultMat() {
    bodyRender->setMaterial(defaultBodyMat);
    // Kept only after the default is set, or the shield could be what is remembered; DoShieldMat
    // puts this material back when the shield comes off.
    cacheBodyMat = bodyRender->ownMaterial();
}

void RovivuQueen2024::DoShieldMat(int isTrigger) {
    bodyRender->setMaterial(isTrigger == 1 ? shieldMat : cacheBodyMat ? cacheBodyMat : defaultBodyMat);
}

Handle<SoundClip> RovivuQueen2024::GetSound(AudioName name) const {
    const AudioData* const found = audioDatas.find([name](const AudioData& one) { return one.Name == name; });
    return found ? found->Clip : nullptr;
}

void RovivuQueen2024::PlayClip(AudioName name) const {
    if (const Handle<SoundClip> clip = GetSound(name)) SoundManager::PlayAudio2D(clip);
}

void RovivuQueen2024::enabled() {
    if (!QSystem::instance()) return;
    QSystem::instance()->changes.OnGamePause.add(this, &RovivuQueen2024::OnGamePause);
    QSystem::instance()->changes.OnGameResume.add(this, &RovivuQueen2024::OnGameResume);
    GameDirector::Events().AddEventHandler<&RovivuQueen2024::OnSoundChange>(this);
}

void RovivuQueen2024::disabled() {
    // Comes before the test for QSystem, so that the loop is stopped even when the system is
    // already gone. The handlers taken off below mirror those added in enabled().
    if (activeBs) SoundManager::StopLoopSound(kLoopSlot);
    if (!QSystem::instance()) return;
    QSystem::instance()->changes.OnGamePause.remove(this, &RovivuQueen2024::OnGamePause);
    QSystem::instance()->changes.OnGameResume.remove(this, &RovivuQueen2024::OnGameResume);
    GameDirector::Events().RemoveEventHandler<&RovivuQueen2024::OnSoundChange>(this);
}

void RovivuQueen2024::OnGamePause() {
    SoundManager::PauseLoopSound(kLoopSlot);
}

void RovivuQueen2024::OnGameResume() {
    if (activeBs) SoundManager::ResumeLoopSound(kLoopSlot);
}

void RovivuQueen2024::OnSoundChange(const SoundChangeEvent& evt) {
    // Turning the effects on again starts nothing here, so a loop cut off this way stays silent
    // until it is started anew.
    if (!evt.SoundEffect) SoundManager::StopLoopSound(kLoopSlot);
}

using QueenAudioName = RovivuQueen2024::AudioName;
using QueenAudioData = RovivuQueen2024::AudioData;
DESCRIBE_ENUM(QueenAudioName, Entrance, Bloodsucking, Skill);
DESCRIBE(QueenAudioData) {
    FIELDS(Name, Clip);
}

DESCRIBE(RovivuQueen2024, PhasedBoss) {
    FIELDS(actionDatas, bodyRender, shieldMat, defaultBodyMat, debugText, bsFxs, bsPlayersFxs, baseBBFx);
    FIELDS(BBStartAnchor, bbFxExplode, behitBBUI, EyeFxs, FogColor, replicaShowFx, audioDatas);
    OPERATIONS(AnimEvent_Appear, DoTriggerShieldMat, AnimEvent_ActiveFxBs, AnimEvent_ShowReplica);
}

}  // namespace QProject
