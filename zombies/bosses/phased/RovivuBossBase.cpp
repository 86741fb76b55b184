/*
 * Carries a boss with phases through one life after another. Each frame `GoOnPreparing` starts or
 * readies it; once it acts, its actions are updated, a watchdog looks for clip events that never
 * came, and the base has its turn. `PrepareLife` resets what the last life left and subscribes to
 * the battle's events, which `DoDespawn` and `destroyed` undo. It walks by following a pooled
 * navigation agent: `SetupMove` gives the goal, `BeginMove` lets the agent go, and `UpdateMovePos`
 * copies its position until it arrives.
 */
#include "zombies/bosses/phased/RovivuBossBase.h"

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigBossAction.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/bosses/BossString.h"
#include "zombies/bosses/BossWin.h"
#include "zombies/effects/RovivuSoundPalette.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// --- Its life ---------------------------------------------------------------------------------------------

void PhasedBoss::created() {
    _animator = object().component<Animator>();
    OnRovivuDie.add(this, &PhasedBoss::OnDeadHandler);
    ListDetectExplosion();
}

void PhasedBoss::UpdateInit() {
    // Copied once and then kept, so a later life finds it already there.
    if (!SoundCtrl && _soundPrefab)
        SoundCtrl = world().copy(_soundPrefab, object())->component<RovivuSoundPalette>();
    SelfLedBoss::UpdateInit();
    FindTargetPlayer();
    // `GoOnPreparing` stops calling this once the boss is initialized, so what follows runs in the
    // finishing step alone, and each life gets new weak points.
    if (!IsInitialized()) return;
    RovivuModelData::ActivateModel(ModelStatus::Full, this);
    _weakpoint = Shared<WeakPointsV2>::make(this, _baseUIWeakpointPrefab, ScaleWeakpoint());
    _weakpoint->AllWeakpointBreakHandler = [this] { OnBreakWeakPoint(); };
}

void PhasedBoss::PrepareLife() {
    _player = QSystem::instance()->state.player;
    _dicActionConf.clear();
    _idleTime = _idleTimeDefault;
    _timeInAction = 0;
    _hasDied = _isMoving = false;
    _moveEndAct = nullptr;
    _animator->speed = 1;

    // Taking the handlers off first keeps them from being registered twice if the last life ended
    // without a despawn.
    StopListening();
    OnSpeedChanged.add(this, &PhasedBoss::OnSpeed);  // a despawn clears it
    QSystem::Events().AddEventHandler<&PhasedBoss::OnZbBehit>(this);
    QSystem::Events().AddEventHandler<&PhasedBoss::OnBattleEvent>(this);
    InitStateMachine();
}

void PhasedBoss::StopListening() {
    // The system may be gone already when the boss is destroyed as the game closes.
    if (!QSystem::instance()) return;
    QSystem::Events().RemoveEventHandler<&PhasedBoss::OnZbBehit>(this);
    QSystem::Events().RemoveEventHandler<&PhasedBoss::OnBattleEvent>(this);
}

/// Their marks would stay behind the outcome.
void PhasedBoss::OnBattleEvent(const BattleEvent& evt) {
    if (evt.BattleStateEvt == BattleEvent::BattleState::End && _weakpoint) _weakpoint->Deactive(false);
}

bool PhasedBoss::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate) {
    if (!RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate)) return false;
    // Read before the rest of the setup, because action rows and the encounter key are looked up
    // by this id.
    _subBossId = BossStringValue(BossStr::SubBossId);
    SetDefaultMat();
    GetActionPhase();
    SetMoveSpeed(originalSpeed);
    // Armour over its regrowth speed, so 300 at a speed of 20 gives 15. The cast keeps the
    // fraction, and a speed of 0 gives 0 instead of a division by zero.
    const float regrowth = speedRegenArmor > 0 ? float(armor) / float(speedRegenArmor) : 0;
    protector = Shared<Protector>::make(this, armor, regrowth, true);
    protector->OnStateChangeHandler = [this](StateMachine& armour) { OnProtectorChangeState(armour); };
    // Left set, it would make `GoOnPreparing` start the boss again in the next frame.
    willStartAction = false;
    livingState = RovivuLivingState::ROVIVU_LIVING;
    ActiveShadow(false);
    return true;
}

void PhasedBoss::frame() {
    const QSystem& system = *QSystem::instance();
    // Nothing moves on during a pause or after the end, not even the preparation or the watchdog's
    // clock.
    if (system.state.isGamePaused || system.IsGameEnd() || !GoOnPreparing()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    UpdateActions(delta);
    WatchForLostEvents(delta);
    RovivuBase::frame();
}

/// Its actions end, and its death begins, when a clip says so.
void PhasedBoss::WatchForLostEvents(float delta) {
    constexpr float kLongestAction = 30, kLongestFall = 6;  // seconds
    if (isDeadAlready) {
        // For a boss that died at 100, this calls `DoDead` in every frame after 106; `_hasDied`
        // lets the death play just once.
        if (TimeScaleManager::ScaledTime() > timeDead + kLongestFall) DoDead();
        return;
    }
    _timeInAction += delta;
    // Counts scaled time, so slow motion stretches the limit as it stretches the clips.
    if (_timeInAction < kLongestAction) return;
    log::warning(format("{0} is stuck in \"{1}\"", object().name(), _animator->stateName()));
    NoteNewAction();
    LeaveStuckAction();
}

void PhasedBoss::DoDespawn() {
    StopListening();
    // The agent belongs to a shared pool and has to go back, or the next boss could not have it.
    ReturnExplorer();
    if (_weakpoint) _weakpoint->Deactive(false);
    tweensOf(object()).stop();
    SelfLedBoss::DoDespawn();
}

void PhasedBoss::destroyed() {
    // A boss can be destroyed without a despawn. After one, both calls find nothing left to do.
    StopListening();
    ReturnExplorer();
    SelfLedBoss::destroyed();
}

// --- What the battle and the table say --------------------------------------------------------------------

bool PhasedBoss::IsInRaid() const {
    return QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2;
}

std::string PhasedBoss::PrefEncounterString() const {
    return format("pref_{0}_{1}", ROVIVU_TYPE(), _subBossId);
}

int PhasedBoss::BossStringValue(BossStr eStr) const {
    return BossStringField(ROVIVU_TYPE(), int(eStr));
}

Shared<BossActionRecord> PhasedBoss::ActionRow(int actionState) {
    return Tables().ConfigBossAction()->GetRecord(int(ROVIVU_TYPE()), _subBossId, actionState);
}

Shared<BossActionRecord> PhasedBoss::GetActionConfig(int actionState) {
    // A missing row is stored as null and found here like any other, so its absence is logged once
    // until `PrepareLife` clears the table.
    if (const Shared<BossActionRecord>* known = _dicActionConf.find(actionState)) return *known;
    const Shared<BossActionRecord> row = ActionRow(actionState);
    if (!row) CDebug::LogR(format("missing config for:{0} action:{1}", _subBossId, actionState));
    _idleTime = row ? row->IdleTime : _idleTimeDefault;
    CDebug::Log(
        format("set idle time (from {0}):{1} of:{2}", row ? "config" : "default", _idleTime, actionState));
    _dicActionConf.set(actionState, row);
    return row;
}

// --- Speed ------------------------------------------------------------------------------------------------

void PhasedBoss::OnSpeed() {
    // The clips keep pace with the walk: moving at 1.5 with an original speed of 3 plays them at
    // 0.5. Without an original speed they play at 1.
    _animator->speed = _animSpeed = originalSpeed > 0 ? moveSpeed / originalSpeed : 1;
}

void PhasedBoss::FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) {
    constexpr float kFrozenSpeed = 0.01f;
    if (CCImmune()) return;
    RovivuBase::FreezeRovivu(from, stuneeff);
    SetSlowMotion(kFrozenSpeed);
}

void PhasedBoss::UnfreezeRovivu(const std::string& reason) {
    if (CCImmune()) return;
    // Undoes `FreezeRovivu` in reverse order: first the slow motion, then the base's freeze.
    ResumeSlowMotion();
    RovivuBase::UnfreezeRovivu(reason);
}

// --- Its end ----------------------------------------------------------------------------------------------

void PhasedBoss::DoDead() {
    // The last clip's event and the watchdog may both come here; the first call wins, until
    // `PrepareLife` resets the flag.
    if (!std::exchange(_hasDied, true)) PlayDeath();
}

Handle<SceneObject> PhasedBoss::SpawnFromPool(const Handle<SceneObject>& effect, const Vector3& place) {
    return QUtil::PoolSpawn(QSystem::instance()->RovivuPool()->Pool, effect, place);
}

void PhasedBoss::BeginDeath() {
    if (_player) _player->CameraBossDead();
    // It may have died slowed or frozen, and its death should play at normal speed.
    SetAnimationSpeed(1);
    if (CheckMainPlayer()) start(CreateGift(LastShotPlayer));
}

void PhasedBoss::PlayDeath() {
    // Both count from the start of the death: the blast comes after 1.5 seconds, the victory
    // `kUntilWon` after that, and the body goes after 5.
    constexpr float kBlast = 1.5f, kGone = 5;  // seconds
    BeginDeath();
    start(PlayBoomEffect(kBlast));
    EffGold(kBlast);
    start(DestroyedMe(kGone));
}

void PhasedBoss::EffGold(float delay) {
    WinBattleAfter(delay + kUntilWon);
}

Routine PhasedBoss::CreateGift(Handle<PlayerController> /*player*/) {
    co_return;
}

// --- The view ---------------------------------------------------------------------------------------------

void PhasedBoss::DoDollyCamFx(const Dolly& dolly, std::function<void()> onStart,
                              std::function<void()> onCompelete) {
    constexpr float kHolds = 1, kGoesBack = 1;  // seconds
    const Handle<Camera> camera = _player->mainCamera;
    const Handle<SceneObject> eye = camera->object();
    const auto zoom = [camera](float by, float seconds) {
        // The target is worked out from the field of view at the time of the call. With `beginFov`
        // 10, a view of 60 narrows to 50, and the second call, made on completion, leads from 50
        // back to 60.
        return tweenValue(camera, &Camera::fieldOfView, camera->fieldOfView + by, seconds);
    };
    // The resting place is taken now, before any tween has moved the eye, so both ways back end
    // where it began.
    const auto goBack = [eye, rest = eye->localPosition()] {
        return tweenLocalPosition(eye, rest, kGoesBack).ease(Easing::InOutCubic);
    };
    // The zoom, the move ahead and the rise all start together. Their callbacks capture by value,
    // because they run long after this call has returned.
    zoom(-dolly.beginFov, dolly.beginTime).ease(Easing::InOutSine).onComplete([=] {
        zoom(dolly.beginFov, kGoesBack).delay(dolly.beginHold).ease(Easing::InOutCubic);
    });
    const Vector3 ahead = eye->localPosition() + Vector3::forward() * dolly.forwardMoveDistance;
    tweenLocalPosition(eye, ahead, dolly.forwardMoveTime)
        .ease(Easing::InOutSine)
        .onStart(std::move(onStart))
        .onComplete([=] {
            // A tween to where the eye already is serves as a wait. With a `forwardMoveTime` of
            // 0.5, `onCompelete` comes after 0.5 + 1 + 1 = 2.5 seconds.
            tweenLocalPosition(eye, ahead, kHolds).ease(Easing::InOutSine).onComplete([=] {
                goBack().onComplete(onCompelete);
            });
        });
    tweenLocalPosition(eye, eye->localPosition() + Vector3::up() * dolly.upMoveDistance, dolly.upMoveTime)
        .ease(Easing::InOutQuad)
        .onComplete([=] { goBack(); });
}

// --- Moves ------------------------------------------------------------------------------------------------

void PhasedBoss::InitNavigation() {
    constexpr float kAboveGround = 1.7f, kGroundWithin = 1;
    const QSystem& system = *QSystem::instance();
    const Vector3 place = object().position();
    // Looks for walkable ground around a point 1.7 below the boss: at height 3, within 1 of height
    // 1.3. If there is none, the agent starts at the boss's own place.
    const auto below = navigation().nearestPoint(place - Vector3::up() * kAboveGround, kGroundWithin);
    _explorer =
        system.explorerPool->take(system.state.explorerPrefab, below.value_or(place), object().rotation());
    _navAgent = _explorer->component<NavAgent>();
    // Another kind may have led it before.
    _navAgent->agentType = 0;
    _navAgent->baseOffset = _navAgent->stoppingDistance = 0;
    _navAgent->priority = 0;
    _navAgent->setEnabled(true);
    // It stands still until `BeginMove` resumes it.
    _navAgent->stop();
}

void PhasedBoss::ReturnExplorer() {
    const Handle<QSystem> system = QSystem::instance();
    if (_explorer && system && system->explorerPool) system->explorerPool->giveBack(_explorer);
    // Forgotten even when there is no pool to take it back. `_isMoving` has to fall with it, since
    // `UpdateMovePos` uses both handles while that is set.
    _explorer = nullptr;
    _navAgent = nullptr;
    _isMoving = false;
}

void PhasedBoss::SetupMove(const Vector3& targetPos, float speed) {
    constexpr float kAcceleration = 10, kTurnSpeed = 180;
    if (!_explorer) InitNavigation();
    _navAgent->speed = speed;
    _navAgent->acceleration = kAcceleration;
    _navAgent->angularSpeed = kTurnSpeed;
    // Stopped before it gets its goal, so the path can be found while the boss is not yet walking.
    _navAgent->stop();
    _navAgent->setDestination(_targetPosToMove = targetPos);
    CDebug::Log(format("{0} pending:{1} havepath :{2}", object().name(), _navAgent->isPathPending(),
                       _navAgent->hasPath()));
}

void PhasedBoss::BeginMove() {
    // Without a `SetupMove` there is no agent, and `_isMoving` must stay false.
    if (!_navAgent) return;
    CDebug::LogY("begin move");
    _isMoving = true;
    _navAgent->resume();
    CDebug::Log(
        format("BeginMove pending:{0} havepath :{1}", _navAgent->isPathPending(), _navAgent->hasPath()));
}

void PhasedBoss::EndMove() {
    CDebug::LogY("end move 2");
    // Breaks the move off where it is; `_moveEndAct` is not called, as that belongs to arriving.
    _isMoving = false;
    if (_navAgent) _navAgent->stop();
}

bool PhasedBoss::UpdateMovePos() {
    constexpr float kThere = 0.1f;  // metres
    if (!_isMoving) return false;
    object().setPosition(_explorer->position());
    // While the path is pending, the distance says nothing about arrival yet.
    if (_navAgent->isPathPending() || distance(_explorer->position(), _navAgent->destination()) > kThere)
        return false;
    CDebug::LogY("end move 1");
    _isMoving = false;
    // Taken out before it is called, and after `_isMoving` has fallen, so the action may itself
    // set up the next move and a new end action without either being wiped.
    if (const std::function<void()> atTheEnd = std::exchange(_moveEndAct, nullptr)) atTheEnd();
    return true;
}

DESCRIBE(PhasedBoss, SelfLedBoss) {
    FIELDS(_baseUIWeakpointPrefab, _soundPrefab);
}

}  // namespace QProject
