// What the queen's script can ask of her.

#include <cmath>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigBossAction.h"
#include "core/CDebug.h"
#include "core/TimeScaleManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/World.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/queen/RovivuQueen2024.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

void RovivuQueen2024::RegisterActions() {
    using A = ActionState;
    MakeStateMachine();
    RegisterEmpty({A::None, A::Idle, A::Appear, A::Move, A::Shield, A::HideLoop, A::Dead, A::BeginLoop,
                   A::EndLoop, A::Stun});
    Register({A::Scratch}, &RovivuQueen2024::ActScratch);
    Register({A::HideBegin}, &RovivuQueen2024::ActHideBegin);
    Register({A::HideEnd}, &RovivuQueen2024::ActHideEnd);
    Register({A::BloodSucking}, &RovivuQueen2024::ActBloodSucking);
    Register({A::BloodBlind}, &RovivuQueen2024::ActBloodBlind);
    Register({A::Replica}, &RovivuQueen2024::ActReplica);
    Register({A::SpawnRovivus}, &RovivuQueen2024::ActSpawnRovivus);
}

// --- What the actions share -------------------------------------------------------------------------------

BossActionRecord RovivuQueen2024::Row() {
    const Shared<BossActionRecord> row = GetActionConfig(int(CurrentAction()));
    return row ? *row : BossActionRecord();
}

double RovivuQueen2024::SkillWeakpointHp() {
    return QSystem::instance()->missions.GetBossWeapointHpRate() * Row().WeakpointHp;
}

double RovivuQueen2024::GetBossAttackDmg() {
    return Row().DmgToPlayer;
}

bool RovivuQueen2024::RunsOut(float& timer) {
    return timer > 0 && (timer -= TimeScaleManager::ScaleDeltaTime()) <= 0;
}

void RovivuQueen2024::BeginAction() {
    transitionCounter = 1;
    _animator->setInt("AttackType", int(CurrentAction()));
}

void RovivuQueen2024::EndAction() {
    ResetAttackTrigger();
    _sm->SwitchState(ActionState::Idle);
}

void RovivuQueen2024::BackToIdle() {
    EndAction();
    Trigger(RovivuState::Idle);
}

void RovivuQueen2024::OpenWeakPoints() {
    const List<RovivuPart> parts = WeakPartsOf(CurrentAction());
    if (!parts.empty()) _weakpoint->SetWeakPointsV2(SkillWeakpointHp(), !fog.usingFog, parts);
}

// --- The dive ---------------------------------------------------------------------------------------------

void RovivuQueen2024::ActScratch(Phase phase) {
    if (phase == Phase::Enter) {
        BeginAction();
        OpenWeakPoints();
        countMovescratch = attackTimerQueen = 0;
        cachescratchDir = (GetTargetPosition() - object().position()).normalized();
        cachescratchDirLeft = cross(cachescratchDir, Vector3::up()).normalized();
        doneAttack = false;
        PlayClip(AudioName::Skill);
    } else if (phase == Phase::Update) {
        if (isBehit) return ResetAttackTrigger();
        if (!isDead()) UpdateScratchMove();
        if (RunsOut(attackTimerQueen)) EndAction();
    }
}

void RovivuQueen2024::UpdateScratchMove() {
    constexpr float kReach = 5, scratchMoveSpeed = 1.5f;
    constexpr float scratchMoveOffset = 1.7f, scratchMoveAmpSpeed = 0.03f, scratchMoveFreqSpeed = 3;
    const Vector3 place = object().position();
    if (distance(place, GetTargetPosition()) <= kReach) {
        ScratchMoveDone();
        attackTimerQueen = 1;
    } else if (!doneAttack) {
        const float delta = TimeScaleManager::ScaleDeltaTime();
        const float sway =
            scratchMoveAmpSpeed * std::sin(scratchMoveOffset + scratchMoveFreqSpeed * countMovescratch);
        countMovescratch += delta;
        object().setPosition(place + cachescratchDirLeft * sway +
                             cachescratchDir * (scratchMoveSpeed * delta));
    }
}

void RovivuQueen2024::ScratchMoveDone() {
    if (!isCharging) return;
    SetIsCharging(false);
    TriggerPrepairDone(true);
    doneAttack = true;
    _weakpoint->Deactive(false);
}

void RovivuQueen2024::AttackDone() {
    const bool isCutShort = CurrentAction() == ActionState::Idle || isDead();
    if (targetPlayer && !isCutShort) targetPlayer->BeHit(GetBossAttackDmg(), ROVIVU_TYPE(), this, false);
}

// --- Sucking blood ----------------------------------------------------------------------------------------

void RovivuQueen2024::ActBloodSucking(Phase phase) {
    constexpr float kApart = 0.125f, kFirstBelow = 0.3f, kSecondBelow = 0.35f;  // metres
    if (phase == Phase::Enter) {
        activeBs = false;
        attackTimerQueen = Row().AnimTime;
        BeginAction();
        OpenWeakPoints();
        bsInterval = BLOOKSUCKING_DMG_INTERVAL;
        const Vector3 player = GetTargetPosition(), away = object().position() - player;
        const Vector3 side = Vector3(-away.z, 0, away.x).normalized() * kApart;
        targetHit[0] = player - side + Vector3::down() * kFirstBelow;
        targetHit[1] = player + side + Vector3::down() * kSecondBelow;
    } else if (phase == Phase::Update) {
        if (isBehit) return EndAction();
        AimBeams();
        if (!activeBs) return;
        NoteNewAction();  // it has no end of its own, and is not stuck
        if (RunsOut(bsInterval)) SuckBlood();
    } else {
        ActiveFxBs(false);
        _weakpoint->Deactive(false);
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ForceShowDangerWarning(false);
        SoundManager::StopLoopSound(kLoopSlot);
    }
}

void RovivuQueen2024::AimBeams() {
    constexpr float kOffset = 0.25f;  // of a beam's end: towards her, and up
    for (int i = 0; i < bsFxs.size() && i < int(std::size(targetHit)); ++i) {
        const Vector3 start = bsFxs[i]->position();
        bsFxs[i]->setRotation(Quaternion::lookRotation(targetHit[i] - start));
        if (!activeBs) continue;
        const Vector3 end = targetHit[i] + ((start - targetHit[i]).normalized() + Vector3::up()) * kOffset;
        bsPlayersFxs[i]->place(end, Quaternion::lookRotation(start - end));
    }
}

void RovivuQueen2024::SuckBlood() {
    const double heal = GetBossHealHp();
    CDebug::Log(format("queen heal dmg {0}", heal));
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ForceShowDangerWarning(true);
    if (targetPlayer) targetPlayer->BeHit(GetBossAttackDmg(), ROVIVU_TYPE(), this, false);
    if (!isDead()) SetCurTotalHP(std::min(curTotalHP() + heal, totalHP));
    if (IsReplica) UpdateListHpShow();
    bsInterval = BLOOKSUCKING_DMG_INTERVAL;
    if (targetPlayer && targetPlayer->isDead()) BackToIdle();  // who may get up again
}

void RovivuQueen2024::AnimEvent_ActiveFxBs(int active) {
    if (!isCharging) return;
    ActiveFxBs(active > 0);
    SoundManager::PlayLoopSound(kLoopSlot, GetSound(AudioName::Bloodsucking));
}

void RovivuQueen2024::ActiveFxBs(bool active) {
    for (const Handle<SceneObject>& beam : bsFxs) beam->setActive(active);
    for (const Handle<SceneObject>& end : bsPlayersFxs) end->setActive(active);
    activeBs = active;
}

// --- The ball of blood ------------------------------------------------------------------------------------

void RovivuQueen2024::InitBB() {
    bbfx = world().copyInactive(Handle<SceneObject>(baseBBFx->object()))->component<OBThrowByRovivu>();
    bbfx->OnHitTarget = [splash = behitBBUI](const Handle<OBThrowByRovivu>&) {
        if (!splash) return;
        splash->object().setActive(true);
        splash->play();
    };
    if (!_player || !_player->mainCamera) return;
    const Handle<SceneObject> holder = behitBBUI->object().parent();
    const SceneObject& eye = _player->mainCamera->object();
    cacheBehitParent = holder->parent();
    holder->setParent(Handle<SceneObject>(_player->mainCamera->object()));
    holder->place(eye.position(), eye.rotation());
    holder->setLocalScale(Vector3::one());
}

void RovivuQueen2024::PutSplashBack() {
    if (!cacheBehitParent || !behitBBUI) return;
    behitBBUI->object().parent()->setParent(std::exchange(cacheBehitParent, nullptr));
    behitBBUI->object().setActive(false);
}

void RovivuQueen2024::ActBloodBlind(Phase phase) {
    constexpr float kUntilThrown = 1.5f;
    if (phase == Phase::Enter) {
        attackTimerQueen = Row().AnimTime;
        BeginAction();
        bbTimer = kUntilThrown;
        PlayClip(AudioName::Skill);
    } else if (phase == Phase::Update) {
        if (RunsOut(attackTimerQueen) && !isBehit) Trigger(RovivuState::Idle);
        if (!RunsOut(bbTimer)) return;
        if (!isBehit) DoThrowBB();
        EndAction();
    }
}

void RovivuQueen2024::DoThrowBB() {
    constexpr float kGrows = 0.5f, kBelow = 0.2f;  // seconds, metres
    const BossActionRecord row = Row();
    bbfx->RandomAmplitudeMove = row.Size;
    bbfx->RandomFrequenMove = row.Speed;
    bbfx->Create(this, SkillWeakpointHp(), false);
    if (!AutoDetectCountry::IsKR()) bbfx->SetDestroyFx(bbFxExplode);
    bbfx->OnDestroyFxShow = [](const Handle<SceneObject>& effect, const Vector3& at) {
        effect->setPosition(at);
    };
    const Vector3 from = BBStartAnchor->position(), to = GetTargetPosition() + Vector3::down() * kBelow;
    if (const auto clips = bbfx->object().component<ClipPlayer>()) clips->stop();
    bbfx->damage = row.DmgToPlayer;
    bbfx->object().setLocalScale({});
    bbfx->object().setPosition(from);
    bbThrowScaleTween =
        tweenScale(&bbfx->object(), 1, kGrows).onComplete([ball = bbfx, target = targetPlayer, from, to] {
            if (!ball->isActive) return;  // she has died meanwhile
            ball->RovivuThrow(target, from, to);
            OBThrowByRovivu::CurActivated().add(ball);
        });
}

// --- The fog ----------------------------------------------------------------------------------------------

void RovivuQueen2024::ActHideBegin(Phase phase) {
    if (phase == Phase::Enter) {
        BeginAction();
        fog.FogBegin(this, FogColor);
        RedEye(true);
        PlayClip(AudioName::Skill);
    } else if (phase == Phase::Update && transitionCounter <= 0 && CheckAnimState(RovivuState::Idle, false)) {
        BackToIdle();
    }
}

void RovivuQueen2024::ActHideEnd(Phase phase) {
    if (phase == Phase::Enter) {
        fog.FogEnd(this);
        RedEye(false);
        transitionCounter = 1;
    } else if (phase == Phase::Update && transitionCounter <= 0) {
        BackToIdle();
    }
}

void RovivuQueen2024::RedEye(bool isActive) {
    for (const Handle<SceneObject>& eye : EyeFxs) eye->setActive(isActive);
}

// --- Servants and her double ------------------------------------------------------------------------------

void RovivuQueen2024::ActSpawnRovivus(Phase phase) {
    if (phase == Phase::Enter) {
        transitionCounter = 1;
        Gameplay::instance()->Summon(script.SummonGroup());
    } else if (phase == Phase::Update && transitionCounter <= 0) {
        BackToIdle();
    }
}

double RovivuQueen2024::ReplicaHp() const {
    const auto row =
        Tables().ConfigBossAction()->GetRecord(int(ROVIVU_TYPE()), _subBossId, int(ActionState::Replica));
    return QSystem::instance()->missions.GetBossWeapointHpRate() * (row ? row->WeakpointHp : 1);
}

void RovivuQueen2024::InitReplica() {
    const Handle<SceneObject> made = QSystem::instance()->RovivuPool()->SpawnRovivuType(
        ROVIVU_TYPE(), rovivuID, Gameplay::ROVIVU_HIDDEN_PLACE, true, 1, nullptr, 0);
    Replica = made ? made->component<RovivuQueen2024>() : nullptr;
    if (!Replica) return;
    Replica->IsReplica = true;
    Replica->_subBossId = _subBossId;
    Replica->SetupRovivuHP();
    Replica->SetOriginalSpeed(originalSpeed);
    Replica->Master = this;
    made->setName(made->name() + "REPLICA");
}

Handle<RovivuQueen2024> RovivuQueen2024::Partner() const {
    if (IsReplica) return Master;
    return Replica && Replica->Master.get() == this && !Replica->isDead() ? Replica : nullptr;
}

void RovivuQueen2024::ActReplica(Phase phase) {
    constexpr float kEmerges = 6;
    if (phase == Phase::Enter) {
        BeginAction();
        replicaFxTimer = kEmerges;
        resetTriggerReplica = showReplica = false;
    } else if (phase == Phase::Update) {
        if (!Partner() || Replica->ReplicaReady) return BackToIdle();  // there is none to call
        if (!showReplica) return;
        if (!std::exchange(resetTriggerReplica, true)) ResetAttackTrigger();
        if (RunsOut(replicaFxTimer)) DoShowReplica();
    }
}

void RovivuQueen2024::AnimEvent_ShowReplica() {
    if (IsIn(ActionState::Replica) && !IsReplica && Partner() && !std::exchange(showReplica, true))
        Replica->Replica_ShowFx(object());
}

void RovivuQueen2024::Replica_ShowFx(const SceneObject& master) {
    StartAction(rovivuID, AppearanceType::Normal, object().position(), index, object().eulerAngles().y);
    livingState = RovivuLivingState::ROVIVU_INIT_PENDING;  // the frame leaves it alone
    bodyRender->setEnabled(false);
    object().place(master.position(), master.rotation());
    object().setLocalScale(master.localScale());
    replicaShowFx->object().setActive(true);
    replicaShowFx->play();
}

void RovivuQueen2024::Replica_SetActions() {
    using A = ActionState;
    List<int>& actions = script.actionPhase.ActionPhases;
    actions.clear();
    for (const A action :
         {A::BeginLoop, A::Move, A::Scratch, A::Move, A::BloodSucking, A::Move, A::BloodBlind, A::EndLoop})
        actions.add(int(action));
}

void RovivuQueen2024::DoShowReplica() {
    Replica->_animator->play("Idle", 0, _animator->state().time);
    Replica->livingState = RovivuLivingState::ROVIVU_LIVING;
    Replica->bodyRender->setEnabled(true);
    Replica->Replica_SetActions();
    Replica->Trigger(RovivuState::Idle);
    Replica->ReplicaReady = true;
    BackToIdle();
}

}  // namespace QProject
