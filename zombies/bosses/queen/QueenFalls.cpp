// How the queen is interrupted, falls and dies.

#include <cmath>

#include "battle/effects/SC_EF_LoadEF_01.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "engine/animation/Animator.h"
#include "engine/math/Math.h"
#include "engine/physics/Physics.h"
#include "services/platform/AutoDetectCountry.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/BossWin.h"
#include "zombies/bosses/queen/RovivuQueen2024.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

// --- Weak points ------------------------------------------------------------------------------------------

List<RovivuPart> RovivuQueen2024::WeakPartsOf(ActionState act) const {
    using enum RovivuPart;
    if (act == ActionState::BloodSucking) return {LeftArmBelow, RightArmBelow};
    if (act != ActionState::Scratch) return {};
    if (weakpointShowType == WeakpointShowType::Head) return {Head};
    if (weakpointShowType == WeakpointShowType::Wings) return {RightWing, LeftWing};
    if (weakpointShowType == WeakpointShowType::Both) return {Head, RightWing, LeftWing};
    return {};
}

List<Handle<FastCollider>> RovivuQueen2024::GetWeakpointCollider(ActionState act) {
    List<Handle<FastCollider>> colliders;
    for (const RovivuPart part : WeakPartsOf(act)) {
        const Handle<RovivuPartDetectOnHit> hit = GetCachePart(part);
        if (hit && !(_weakpoint && _weakpoint->IsActive && _weakpoint->IsBroken(part)))
            colliders.add(hit->fastCollider);
    }
    return colliders;
}

List<Handle<FastCollider>> RovivuQueen2024::GetWeakPointColliers() {
    if (bbfx && bbfx->isActive) return {bbfx->GetThrowCollider()};
    return GetWeakpointCollider(CurrentAction());
}

void RovivuQueen2024::OnBreakWeakPoint() {
    if (isCharging && !isBehit) {
        isBehit = true;
        const bool falls = IsIn(ActionState::Scratch);
        _animator->setBool("Fall", falls);
        _animator->setInt("BeHitType", falls ? 1 : 0);
        Trigger(RovivuState::BeHit);
        EndAction();
    }
    _weakpoint->Deactive(false);
}

// --- Falls ------------------------------------------------------------------------------------------------

void RovivuQueen2024::StateBeHit(Phase phase) {
    if (phase == Phase::Enter) {
        fallingStep = FallStep::NotStarted;
        isFallingBehit = _animator->getBool("Fall");
        beHitTimer = BeHitMinTime;
    } else if (phase == Phase::Update) {
        beHitTimer -= TimeScaleManager::ScaleDeltaTime();
        const bool isUp = fallingStep == FallStep::Landed && CheckAnimState(RovivuState::Idle, false);
        if (beHitTimer < 0 && !_animator->isInTransition() && (!isFallingBehit || isUp))
            Trigger(RovivuState::Idle);
        if (isFallingBehit) DoFalling();
        UpdateFallingState();
    } else {
        _animator->resetTrigger("Behit");
        _animator->setBool("Fall", false);
        isBehit = false;
    }
}

void RovivuQueen2024::DoFalling() {
    constexpr float kFarthest = 100, kFromAbove = 0.5f;  // metres; she may lie on the ground already
    tweenMove.stop();
    const StateInfo shown = _animator->state();
    if (fallingStep == FallStep::NotStarted) {
        cacheMovePos = fallEndPos = object().position();
        const Vector3 from = cacheMovePos + Vector3::up() * kFromAbove;
        if (const auto ground = physics().ray(from, Vector3::down(), kFarthest, QDefine::WallLayerMask))
            fallEndPos.y = ground->point.y;
        fallingStep = FallStep::Falling;
    } else if (fallingStep == FallStep::Landed) {
        object().setPosition(fallEndPos);
    } else if (shown.is("Behit_Falling") || shown.is("DeadIdle")) {
        object().setPosition(lerp(cacheMovePos, fallEndPos, clamp01(std::exp2(10 * (shown.time - 1)))));
    }
}

void RovivuQueen2024::UpdateFallingState() {
    const StateInfo shown = _animator->state();
    if (shown.is("Behit_Falling") || shown.is("DeadIdle")) fallingStep = FallStep::Falling;
    if (shown.is("Behit_End") || shown.is("DeadEnd")) fallingStep = FallStep::Landed;
}

// --- Death ------------------------------------------------------------------------------------------------

bool RovivuQueen2024::BeHitWithoutAnim(const Handle<PlayerController>& player, double dmg,
                                       float ragdollForce) {
    const bool isTaken = PhasedBoss::BeHitWithoutAnim(player, dmg, ragdollForce);
    if (isDead() && !isDespawned) Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    return isTaken;
}

/// The deaths that `CheckDead` leaves alone.
void RovivuQueen2024::OnDeadHandler() {
    if (sm && (!isDead() || ForceDead)) Trigger(RovivuState::Dead);
}

void RovivuQueen2024::CheckDead() {
    if ((isDead() || isDeadAlready) && !ForceDead) Trigger(RovivuState::Dead);
}

void RovivuQueen2024::StateDead(Phase phase) {
    constexpr float kGoneWithoutBats = 2, kGone = 8;  // seconds
    if (phase == Phase::Update) {
        DoFalling();
        UpdateFallingState();
    }
    if (phase != Phase::Enter) return;
    EndAction();
    if (!IsReplica) DieAsMaster();
    fallingStep = FallStep::NotStarted;
    if (!AutoDetectCountry::IsKR()) SC_EF_LoadEF_01::BeginOn(object());
    start(DestroyedMe(AutoDetectCountry::IsKR() ? kGoneWithoutBats : kGone));
    if (bbfx && bbfx->isActive) bbfx->DeadImmediate();
    RedEye(false);
    ActiveFxBs(false);
}

void RovivuQueen2024::DieAsMaster() {
    constexpr float kBeforeGold = 2.5f;
    if (const Handle<ObstacleBase> obstacle = std::exchange(curObs, nullptr))
        obstacle->RemoveFromStuckList(this);
    if (_player && _player->pow) _player->PlayerUnPow();
    CreditRaidKill(LastShotPlayer);
    BeginDeath();
    start(PlayBoomEffect(0));
    EffGold(kBeforeGold);
}

}  // namespace QProject
