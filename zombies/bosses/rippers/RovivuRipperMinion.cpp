/*
 * Runs the laser attack of the small rippers on two countdowns. ChargeLasers sets both;
 * RovivuUpdate then calls Charge while `firingDelay` runs, Fire once when it ends, and Track until
 * `firingTimer` is used up. OnBeHit may put out single eyes meanwhile, and each of these steps
 * checks for that through `isEyeHit`. The kinds start it from their attack state with BeginAttack
 * and ChargeLasers.
 */
#include "zombies/bosses/rippers/RovivuRipperMinion.h"

#include <algorithm>

#include "battle/player/AutoAimManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ObstacleBase.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QAnimParam.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/object/Describe.h"

namespace QProject {

// --- Its life ---------------------------------------------------------------------------------------------

void RovivuRipperMinion::BuildUpdateInit() {
    RovivuRipperBase::BuildUpdateInit();
    // Needs the lasers that the base has just prepared. Index 0 maps to RightEyeAttack (3), 1 to
    // LeftEyeAttack (4), 2 to RightUpAttack (5) and so on.
    for (int i = 0; i < lasers.size(); ++i) hitMap.set(EyeAt(i), lasers[i])->isEyeHit = false;
    firingTimer = firingDelay = attackTimer = behitCheckTimer = 0;
}

void RovivuRipperMinion::RovivuUpdate() {
    if (HasBattleEnded()) return HideLasers();
    RovivuRipperBase::RovivuUpdate();
    behitCheckTimer -= TimeScaleManager::ScaleDeltaTime();
    const float delta = OwnDeltaTime();
    // When its own time stands still, charging, firing and the wait for the next attack halt
    // together.
    if (delta <= 0) return;
    attackTimer -= delta;
    if (firingDelay > 0) {
        firingDelay -= delta;
        firingDelay > 0 ? Charge(delta) : Fire();
    }
    // Also runs in the frame in which Fire was called, so the beam sweeps from the start.
    if (firingDelay <= 0 && firingTimer > 0) Track(delta);
}

void RovivuRipperMinion::StateAppear(Phase phase) {
    if (phase == Phase::Enter) PlayAppearSound();
    RovivuRipperBase::StateAppear(phase);
}

void RovivuRipperMinion::StateMove(Phase phase) {
    constexpr float kSetsOutAfter = 0.1f;  // seconds
    RovivuRipperBase::StateMove(phase);
    if (phase == Phase::Enter) moveDelay = kSetsOutAfter;
}

/// It waits for nobody, and one that can't get on still attacks.
void RovivuRipperMinion::WaitOtherRovivus() {
    if (CanAttackPlayer()) OnAttackPlayer();
}

void RovivuRipperMinion::StateDead(Phase phase) {
    if (phase != Phase::Enter) return;
    // Death can come in the middle of an attack or while it gets up, so whatever still runs is
    // ended here.
    stopRoutine("StandUp");
    StopAttackSound();
    StopChargeSound();
    HideLasers();
    RemoveDisabledFxs();
    RovivuRipperBase::StateDead(phase);
}

// --- When it attacks --------------------------------------------------------------------------------------

/// A decoy draws it off; the giants know only the player.
Handle<IEnemyTarget> RovivuRipperMinion::Foe() const {
    return targetPlayer ? targetPlayer : RovivuRipperBase::Foe();
}

bool RovivuRipperMinion::IsOnNearRange() const {
    return (Foe()->GetTransform()->position() - object().position()).withY(0).length() <= WanderDistance();
}

bool RovivuRipperMinion::CheckGunAim() const {
    // A recent hit proves the aim, even if the ray from the gun now misses the collider.
    if (behitCheckTimer > 0) return true;
    const QUtil::AnimInfo aim = QUtil::GetAnimInfo(player(), Vector3::forward());
    return aimCollider->ray(aim.fromPoint, aim.tranDir.normalized(), player()->autoAimManager->lenghtTest)
        .has_value();
}

bool RovivuRipperMinion::CanAttackPlayer() {
    // The casts come last, so they are spared while the timer still runs.
    return attackTimer <= 0 && !IsIn(RovivuState::Appear) && CheckGunAim() && CheckEyes();
}

// --- Its lasers -------------------------------------------------------------------------------------------

void RovivuRipperMinion::BeginAttack() {
    attackTimer = GetAttackInterval();
    SetIsInAttack(true);
}

void RovivuRipperMinion::ChargeLasers(float delay) {
    // The delay must be above 0, since RovivuUpdate reaches Fire only by counting it down.
    firingDelay = delay;
    firingTimer = LaserTime;
    for (const Shared<RipperLaser>& laser : lasers) {
        laser->isEyeHit = false;
        laser->ShowLaser();
    }
}

void RovivuRipperMinion::HideLasers() {
    for (const Shared<RipperLaser>& laser : lasers) laser->Hide();
}

void RovivuRipperMinion::Charge(float delta) {
    for (const Shared<RipperLaser>& laser : lasers) {
        if (Works(*laser)) {
            laser->Update(GetLaserAimPos());
        } else {
            laser->Hide();
        }
    }
    if (!isDead()) RotateTowardsPlayer(delta, true);
}

void RovivuRipperMinion::Fire() {
    RemoveDisabledFxs();
    bool hasFired = false;
    for (const Shared<RipperLaser>& laser : lasers) {
        if (!Works(*laser)) {
            laser->Hide();
            continue;
        }
        const auto hit = [this, beam = laser.get()] {
            // Asked again when the beam arrives, because the eye may have been put out since the
            // shot began. Each beam calls HitFoe for itself.
            if (Works(*beam)) HitFoe(damage);
        };
        laser->Show(true, {.hitAction = hit});
        hasFired = true;
    }
    StopChargeSound();
    // With no eye left the shot is silent, but `firingTimer` still runs and Track ends the attack
    // as usual.
    if (!hasFired) return;
    PlayAttackSound();
    if (IsObstacleUp()) curObs->AttackByRovivu(damage);  // or a fence would hold it for good
}

void RovivuRipperMinion::Track(float delta) {
    firingTimer -= delta;
    if (firingTimer <= 0 || isDead()) {
        firingTimer = 0;
        HideLasers();
        return SetIsInAttack(false);
    }
    for (const Shared<RipperLaser>& laser : lasers) {
        // Other zombies take this ripper's total health as damage; the foe is hurt through the
        // action given in Fire.
        if (!laser->isEyeHit) SweepLaser(*laser, totalHP);
    }
}

Routine RovivuRipperMinion::ForgetDisabledFxs() {
    co_await seconds(1);
    RemoveDisabledFxs();
}

// --- Hits -------------------------------------------------------------------------------------------------

/// In an attack it flinches only when its last eye is put out.
void RovivuRipperMinion::OnBeHit(RovivuPart part, const Vector3& hitPos, double /*damage*/) {
    constexpr float kFeelsAimedAt = 0.1f;  // seconds
    behitCheckTimer = kFeelsAimedAt;
    // Sorted as if in an attack, whatever the state, so that a hit on the head names an eye and
    // can be found in `hitMap`.
    const HitType key = GetHitType(part, hitPos, RovivuState::Attack);
    if (const Shared<RipperLaser> laser = hitMap.get(key);
        laser && !laser->isEyeHit && IsInAttack() && CanBehit()) {
        laser->PlayDisableFx();
        laser->isEyeHit = true;
        laser->Hide();
    }
    // With four eyes, the third one put out still leaves it attacking; the fourth makes it blind
    // and lets it flinch. During a blow it is never blind.
    const bool isBlind =
        IsLaserAttack() && std::ranges::all_of(lasers, [](const auto& laser) { return laser->isEyeHit; });
    if (isBlind) StopAttackSound();
    if (IsInAttack() && !isBlind) return;
    isBehit = !IsIn(RovivuState::LieDown);
    if (!isBehit) return;
    animator->setInt(QAnimParam::BeHitTypeParam, int(key));
    Trigger(RovivuState::BeHit);
}

void RovivuRipperMinion::PlayAnimBehit(RovivuPart, AnimSkill) {
    if (behitTimeCounter >= 0 || IsIn(RovivuState::LieDown)) return;
    // Blocks another flinch until RovivuUpdate has counted below 0 again.
    behitTimeCounter = 0;
    // The empty position does no harm, as only hits on heads and `Special` parts look at it.
    CheckHitType(RovivuPart::BodyUpper, {});
    Trigger(RovivuState::BeHit);
}

void RovivuRipperMinion::LeaveFlinch(RovivuState next, bool mayGoOn) {
    if (CanAttackPlayer()) {
        OnAttackPlayer();
    } else if (isInRagdoll) {
        Trigger(RovivuState::Idle, false);  // its animator stands still; from there it lies down
    } else if (mayGoOn && HasPlayedThrough()) {
        Trigger(next);
    } else {
        // `isBehit` stays set, so the flinch goes on and the caller asks again later.
        return;
    }
    isBehit = false;
}

DESCRIBE(RovivuRipperMinion, RovivuRipperBase) {
    FIELDS(aimCollider);
    OPERATIONS(PlayChargeSound, PlayAttackSound, StopChargeSound, StopAttackSound);
}

}  // namespace QProject
