/*
 * Decides when the boss attacks and what a hit does to him, on top of GiantRipper. CanAttackPlayer
 * picks the attack and stores it in attackType, which AttackNumber and FiresVolleys then report to
 * the rest of the attack code. BeHitSkill settles which part a skill hit and asks CanCauseDamageOn
 * before it is taken. TakeHit wounds the eye and lets ReactsTo decide whether he flinches.
 */
#include "zombies/bosses/rippers/giants/RovivuRipperBoss.h"

#include <algorithm>

#include "core/CDebug.h"
#include "core/definitions/QAnimParam.h"
#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/navigation/NavAgent.h"
#include "engine/object/Describe.h"
#include "zombies/body/Materials.h"

namespace QProject {

// --- His life ---------------------------------------------------------------------------------------------

double RovivuRipperBoss::ChargeHp(double eyeHp) {
    constexpr double kShare = 0.2;
    // An eye of 50 hit points gives 10; one of 3 would give 0.6 and is raised to 1.
    return std::max(1.0, kShare * eyeHp);
}

void RovivuRipperBoss::BuildUpdateInit() {
    GiantRipper::BuildUpdateInit();
    // Cleared for each new life, or he could not hurl his stones again.
    hasCrit = false;
    attackType = AttackType::Normal;
}

void RovivuRipperBoss::late() {
    if (IsActing()) UpdateDeadEyes();
    // Outside the test on purpose: the dissolve goes on when he is no longer acting.
    materials.UpdateDissolve();
}

void RovivuRipperBoss::SetupDestPoint() {
    if (wanderPoint || !navAgent) return;
    wanderPoint = originPos;
    ResumeNavigation();
    navAgent->setDestination(originPos);
    explorer->place(object().position(), object().rotation());
}

void RovivuRipperBoss::StateDead(Phase phase) {
    constexpr float kBlast = 1.5f, kGone = 10;  // seconds
    if (phase != Phase::Enter) return;
    GiantRipper::StateDead(phase);
    start(PlayBoomEffect(kBlast));
    start(DestroyedMe(kGone));
    DoWin();
}

// --- Attacks ----------------------------------------------------------------------------------------------

bool RovivuRipperBoss::IsCritDue() {
    constexpr double kWeakBelow = 0.2;
    constexpr int kFewEyes = 2;
    // The share must be below a fifth: 199 of 1000 is weak, 200 is not unless only two eyes are
    // left.
    const bool isWeak = curTotalHP() / totalHP < kWeakBelow || GetAliveEyes() <= kFewEyes;
    const bool hasStone =
        std::ranges::any_of(stoneTFs, [](const StoneControl& stone) { return !stone.IsDead(); });
    return !hasCrit && isWeak && hasStone && IsSafeToChangeState();
}

bool RovivuRipperBoss::CanAttackPlayer() {
    if (IsCritDue()) {
        movementTime = 0;
        // Marked when the attack is chosen, not when it ends, so one that is cut short is not
        // repeated. ReactsTo reads isInCritAtk to hold back the flinch.
        hasCrit = isInCritAtk = true;
        attackType = AttackType::Crit;
        return true;
    }
    if (IsVolleyDue()) {
        attackType = AttackType::Normal;
        return true;
    }
    OnOtherIdleState();
    return false;
}

void RovivuRipperBoss::StateAttack(Phase phase) {
    if (phase == Phase::Enter) {
        EnterAttack();
    } else if (phase == Phase::Exit) {
        ExitAttack();
        if (!IsAttacking()) animator->resetTrigger(QAnimParam::Attack);
    } else if (!FaceForAttack()) {
        return;
    } else if (CheckAnimState(RovivuState::Idle)) {
        Trigger(RovivuState::Idle, false);
    } else if (!IsAttacking() && !OnOtherIdleState() && CheckAnimState(RovivuState::Move)) {
        Trigger(RovivuState::Move);
    }
}

// --- Hits -------------------------------------------------------------------------------------------------

/// A stone takes the damage as it is asked.
bool RovivuRipperBoss::CanCauseDamageOn(RovivuPart part, const Vector3& hitPos, double dmg) {
    // Ask once for each hit, because every call hands dmg to HurtStone again.
    if (HasAny(kStones, part)) HurtStone(part, dmg);
    const Shared<EyeControl> eye = EyeHitAt(part, hitPos);
    if (!eye) return false;
    CDebug::Log(
        format(" OnBeHit false -- hitType:{0}  eyeControls.ContainsKey(hitType):{1} "
               "!eyeControls[hitType].IsDead():{2}hp {3}",
               int(eye->hitType), true, !eye->IsDead(), eye->hp));
    return !eye->IsDead();
}

void RovivuRipperBoss::TakeHit(RovivuPart part, const Vector3& hitPos, double hitDamage) {
    constexpr float kPerHitType = 0.125f;
    const HitType key = GetHitType(part, hitPos, RovivuState::Attack);
    CDebug::Log(" OnBeHit false part {part}");
    bool isFresh = true;
    // Without an eye for this key no hit points are lost and isFresh stays true, so he may still
    // flinch.
    if (const Shared<EyeControl> eye = eyeControls.get(key)) {
        const EyeControl::Wound wound = HurtEye(*eye, part, hitDamage, IsInAttack() && FiresVolleys());
        isFresh = wound.stopsCharge;
        if (!isFresh) CDebug::Log(" OnBeHit false 0");
        LoseTotalHP(wound.outDmg);
    }
    CDebug::Log(format(" OnBeHit false -- IsInAttack:{0} IsCharging:{1}", IsInAttack(), IsCharging()));
    if (!ReactsTo(isFresh)) return;
    CDebug::Log(" OnBeHit isBehit true");
    Flinch(float(key) * kPerHitType);
}

/// `isFresh`: the hit did more than wound an eye.
bool RovivuRipperBoss::ReactsTo(bool isFresh) const {
    // During an attack only a volley that is still charging can be interrupted.
    if (IsInAttack() && (!FiresVolleys() || !IsCharging())) {
        CDebug::Log(" OnBeHit false 1");
        return false;
    }
    // Outside an attack, once idleBehitTimer has run out, he flinches even if isBehit is set or
    // the hit was not fresh.
    const bool isForced = !IsInAttack() && idleBehitTimer <= 0;
    if (isForced) CDebug::Log(" OnBeHit forced 2");
    return !isInCritAtk && (isForced || (isFresh && !isBehit));
}

void RovivuRipperBoss::BeHitSkill(const SkillDamage& skillHit) {
    if (isDead() || isImmune()) return;
    SkillDamage hit = skillHit;
    CheckShowDamageInfo(hit);
    // A gun hit with a known part is taken as it is, while other damage must first be moved to an
    // eye. With no part, non-gun damage and grenades are shared among the eyes, and the rest looks
    // for a part along its path.
    if (hit.part != RovivuPart::None) {
        if (!hit.gunDmg && !MoveToEye(hit)) return;
    } else if (!hit.gunDmg || QUtil::IsGrenade(hit.skillType)) {
        return ShareAmongEyes(hit);
    } else {
        FindPartAlong(hit, hit.pointHit);
    }
    LogSkillDamage(hit);
    if (CanCauseDamageOn(hit.part, hit.pointHit, hit.damage)) TakeSkillHit(hit);
}

DESCRIBE(RovivuRipperBoss, GiantRipper) {
    OPERATIONS(SetupDestPoint);
}

}  // namespace QProject
