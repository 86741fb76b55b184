// The surgeon's charges, the loss of his arms, and how they grow again.

#include <cmath>

#include "battle/Gameplay.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Renderer.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/bosses/walking/RovivuBossSurgeon.h"

namespace QProject {

// --- A charge ---------------------------------------------------------------------------------------------

void RovivuBossSurgeon::StartProtectPart() {
    using Data = BossSurgeonData;
    const bool usesLeft = lastActionType == ActionType::Shotgun || lastActionType == ActionType::KnifeClaw;
    const bool usesRight = lastActionType == ActionType::Sniper || lastActionType == ActionType::Drill;
    if (usesLeft && currentBodyState != BossSurgeonState::NoLeftArm) Protect(ProtectType::LeftArm);
    if (usesRight && currentBodyState != BossSurgeonState::NoRightArm) Protect(ProtectType::RightArm);
    if (lastActionType == ActionType::Recovery) Protect(ProtectType::Body);
    if (IsIn(RovivuState::Howl)) {
        // The first recovery charges for 3.8 + 2 = 5.8 seconds, and after two broken ones for 3.8.
        // After six the sum is -0.2, so the charge counts as run out from the start.
        countChargeTime = Data::SKILL_CHARGE_TIME + Data::RECOVERY_CHARGE_TIME -
                          Data::RECOVERY_STUN_REDUCE_TIME * float(countCancelRecoveryTime);
    } else if (IsIn(RovivuState::Attack)) {
        countChargeTime = Data::SKILL_CHARGE_TIME;
    }
    // Keeps the full length, so that UpdateCharge can turn the time left into a share.
    totalChargeTime = countChargeTime;
    chargeCanceled = false;
    // A recovery that is broken charges again within the same state, and the watch restarts by
    // itself only when the state changes. Without this, several charges and stuns would add up to
    // its 20 seconds.
    watch.Restart();
    ShowCharge();
}

// Replaces the marked parts, so one arm or the body is guarded at a time, and gives the charge its
// full resistance again. With a totalHP of 10000 that is 10000 * 0.005 = 50 damage.
void RovivuBossSurgeon::Protect(ProtectType toProtectPart) {
    using enum RovivuPart;
    if (toProtectPart == ProtectType::LeftArm) {
        protectedPart = {LeftArmBelow, LeftArmUpper};
        WeaknessIndicator->Init(LeftArmTrans);
    } else if (toProtectPart == ProtectType::RightArm) {
        protectedPart = {RightArmUpper, RightArmBelow};
        WeaknessIndicator->Init(RightArmTrans);
    } else {
        protectedPart = {BodyBelow, BodyUpper};
        WeaknessIndicator->Init(bodyPart->object());
    }
    partHpProtector = totalHpProtector = GetProtectorHp();
    WeaknessIndicator->object().setActive(true);
}

void RovivuBossSurgeon::RemoveProtect() {
    protectedPart.clear();
    // At zero, HandleProtectedPart no longer takes hits for the charge, so it cannot break a
    // second time.
    partHpProtector = 0;
    WeaknessIndicator->object().setActive(false);
}

void RovivuBossSurgeon::ShowCharge() {
    if (lastActionType == ActionType::Shotgun || lastActionType == ActionType::KnifeClaw) {
        Show(ShotgunWarning);
        Show(ShotgunBlood);
    }
    if (lastActionType == ActionType::KnifeClaw) Sound(EffectID::SurgeonKnifeClaw);
    if (lastActionType == ActionType::Sniper) Show(SniperBlood);
    // Puts the hidden arms back, but wholly dissolved, for UpdateCharge to grow.
    if (lastActionType == ActionType::Recovery) ShowArms(0, 0);
}

void RovivuBossSurgeon::UpdateCharge() {
    using Data = BossSurgeonData;
    // Being rooted or frozen holds the charge where it is, and its time is not lost.
    if (beingRoot || beingFrozen || countChargeTime <= 0) return;
    countChargeTime -= sm->deltaTime;
    const float progress = (totalChargeTime - countChargeTime) / totalChargeTime;
    WeaknessIndicator->SetInnerRing(progress);
    if (progress >= 1) WeaknessIndicator->object().setActive(false);
    if (lastActionType != ActionType::Recovery) return;
    // The glow climbs until 0.8 of the charge and then follows what is left of it: at 0.4 it is
    // 0.5, which gives 50 of 100, and at 0.9 it is 0.1, which gives 10.
    const float glow =
        progress < Data::ARM_GLOW_MAX_OFFSET ? progress / Data::ARM_GLOW_MAX_OFFSET : 1 - progress;
    ShowArms(progress, Data::ARM_GLOW_MAX * glow);
}

// Damage that wears down the charge still reaches him in full through outDmg. Outside that case
// his head and body take half while he has an arm, and hits on the arms are not reduced.
void RovivuBossSurgeon::HandleProtectedPart(double inDmg, double& outDmg, RovivuPart hitpart, bool hitByAoe) {
    using enum RovivuPart;
    CDebug::Log(
        format("0HandleProtectedPart: {0}  {1} {2} {3}", inDmg, outDmg, int(hitpart), partHpProtector));
    outDmg = inDmg;
    // Damage from an area counts against the charge whichever part it hit. This test comes first,
    // so such a hit on the body is not halved.
    if ((hitByAoe || protectedPart.contains(hitpart)) && partHpProtector > 0) {
        partHpProtector -= inDmg;
        // The ring shows the share already broken: with 20 left of 50 it stands at 0.6.
        WeaknessIndicator->SetOutterRing(float((totalHpProtector - partHpProtector) / totalHpProtector));
        if (partHpProtector <= 0) ChargingBreak();
    } else if (currentBodyState != BossSurgeonState::NoArm && HasAny(Head | BodyUpper | BodyBelow, hitpart)) {
        // Rounds towards zero, so 25 becomes 12.
        outDmg = std::trunc(inDmg / 2);
        return;
    }
    const RovivuPart logged = _forceImune && hitpart != None ? BodyBelow : hitpart;
    CDebug::Log(
        format("1HandleProtectedPart: {0}  {1} {2} {3}", inDmg, outDmg, int(logged), partHpProtector));
}

void RovivuBossSurgeon::ChargingBreak() {
    // Once attackDone is set the charge can no longer be interrupted, and the hit only does its
    // damage.
    if (attackDone) return;
    SetForceImune(false);
    chargeCanceled = true;
    animator->setTrigger("Cancel");
    countStunTime = BossSurgeonData::RECOVERY_STUN_TIME;
    RemoveProtect();
    HideWarnings();
    StopSounds(false);
    // What follows belongs to a broken recovery; a broken attack ends here.
    if (!IsIn(RovivuState::Howl)) return;
    if (Gameplay::instance()->IsAllServantDead()) Gameplay::instance()->CallServant();
    Sound(EffectID::SurgeonLostHand);
}

// --- The recovery -----------------------------------------------------------------------------------------

void RovivuBossSurgeon::StateHowl(Phase phase) {
    // Entering does not begin the charge. That waits for StartProtectPart, and until then the
    // charge time stays at zero. A break leads to the stun, the stun to a new charge, and so on
    // until one runs out and HealHp ends the recovery.
    if (phase == Phase::Enter) {
        SetupTransition();
        ResetRecovery();
        JoltView(CameraAnim::PosCamAnim::TrollHowl);
    } else if (phase == Phase::Exit) {
        RemoveProtect();
    } else {
        UpdateCharge();
        UpdateDash();
        // The charge and the dash go on during a transition, but the stun and the healing wait for
        // its end.
        if (InTransition()) return;
        UpdateStun();
        // Zero, as ResetRecovery leaves it, means that no charge has begun; only a value below
        // zero has run out. isHeal keeps him from paying for his arms again in the next frame.
        if (countChargeTime >= 0 || countStunTime != 0 || isHeal) return;
        animator->setTrigger("RecoveryDone");
        HealHp();
    }
}

void RovivuBossSurgeon::ResetRecovery() {
    isMoving = isHeal = attackDone = false;  // else an attack that has landed would make it unbreakable
    countChargeTime = countStunTime = 0;
    // Drops triggers still pending from an earlier round, which could otherwise end or cancel this
    // one.
    animator->resetTrigger("RecoveryDone");
    animator->resetTrigger("Cancel");
    // JumpbackBegin dashes to this place.
    moveTargetPos = appearPos;
}

void RovivuBossSurgeon::UpdateStun() {
    if (countStunTime <= 0) return;
    countStunTime -= sm->deltaTime;
    const float left = countStunTime / BossSurgeonData::RECOVERY_STUN_TIME;
    // The arms fade as the stun passes: with 3 of 4 seconds left they are 0.75 whole and glow at
    // 75.
    if (left > 0) return ShowArms(left, BossSurgeonData::ARM_GLOW_MAX * left);
    // Has to be raised before StartProtectPart, which takes a second off the new charge for each
    // broken one.
    ++countCancelRecoveryTime;
    animator->setTrigger("StunDone");
    // Also sets the stun time, by now at or below zero, to exactly zero, which StateHowl tests for
    // before it heals.
    ResetRecovery();
    StartProtectPart();
}

void RovivuBossSurgeon::HealHp() {
    const double ratio = curTotalHP() / totalHP;
    CDebug::Log(format("0 HealHp {0} {1}", ratio, curTotalHP()));
    // With the threshold at 0 he pays unless his health is already negative: a totalHP of 10000
    // costs him 2000.
    if (ratio >= BossSurgeonData::RECOVERY_PENALTY_THRESHOLD)
        SetCurTotalHP(curTotalHP() - std::trunc(totalHP * BossSurgeonData::RECOVERY_SACRIFICE_RATIO));
    CDebug::Log(format("1 HealHp {0} {1}", ratio, curTotalHP()));
    // UpdateBodyState judges by these two values, so filling them is what makes his body complete
    // again.
    curLArmHP = totalLArmHp;
    curRArmHP = totalRArmHp;
    for (const Handle<RovivuPartDetectOnHit>& part : leftArm) part->EnableDetect();
    for (const Handle<RovivuPartDetectOnHit>& part : rightArm) part->EnableDetect();
    numOfDeadPart = 0;
    misspart = RovivuPart::None;
    isHeal = true;
    RemoveProtect();
}

// --- His arms ---------------------------------------------------------------------------------------------

void RovivuBossSurgeon::UpdateBodyState() {
    using enum BossSurgeonState;
    const bool hasLeft = curLArmHP > 0, hasRight = curRArmHP > 0;
    const BossSurgeonState state = hasLeft    ? (hasRight ? CompleteBody : NoRightArm)
                                   : hasRight ? NoLeftArm
                                              : NoArm;
    // Only a change goes further, else bursts, sounds and decisions would repeat with each call.
    if (std::exchange(currentBodyState, state) == state) return;
    if (!hasLeft) {
        LoseArm(LeftArmObj, LArmLost);
        Show(ShotgunBlood, false);
        Show(ShotgunWarning, false);
    }
    if (!hasRight) {
        LoseArm(RightArmObj, RArmLost);
        Show(SniperWarning, false);
        Show(SniperBlood, false);
    }
    // With the last arm gone he chooses anew at once instead of finishing what he was doing.
    if (state == NoArm) DecideNextAction();
    if (state == CompleteBody) ShowArms(1, 0);
}

void RovivuBossSurgeon::LoseArm(const Handle<SceneObject>& arm, const Effect& burst) {
    // When the second arm goes, the caller handles both sides again. The arm that is already
    // hidden stops here, so its burst and sound are not repeated.
    if (!arm->isActiveSelf()) return;
    arm->setActive(false);
    Show(burst);
    Sound(EffectID::SurgeonLostHand);
}

// With whole at 0.25 the shader gets 0.75 to dissolve, and a glow of 50 gives half the brightest
// colour.
void RovivuBossSurgeon::ShowArms(float whole, float glow) {
    constexpr Color kBrightest = {0.2f, 0.9f, 0.3f, 0};
    for (const Handle<SceneObject>& arm : {LeftArmObj, RightArmObj}) {
        arm->setActive(true);
        const Handle<Renderer> look = arm->component<Renderer>();
        look->values.set("_Dissolve", 1 - whole);  // the shader counts what is missing
        look->values.set("_EmissionColor", kBrightest * (glow / BossSurgeonData::ARM_GLOW_MAX));
    }
}

}  // namespace QProject
