/*
 * Decides what can hurt this ripper and where a hit goes, which depends on whether he is in melee,
 * is charging, or has behitFromAnim set. CanCauseDamageOn is the gate for a single part, and
 * isImmune is its reverse. BeHitSkill settles on a part, passes that gate and hands the hit on; a
 * hit without a part may go through SpreadHit, which sends it back to BeHitSkill with a part or
 * shares it among the eyes. TakeHit books the damage on an eye or hand and on the total, then
 * decides whether he flinches.
 */
#include "battle/shots/FastCollider.h"
#include "core/util/QUtil.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/rippers/giants/RovivuRipperBoss2023.h"

namespace QProject {

// --- What can be hurt -------------------------------------------------------------------------------------

bool RovivuRipperBoss2023::CanCauseDamageOn(RovivuPart part, const Vector3& hitPos, double dmg) {
    // In melee a charge leaves only his open hands to hit. Outside the charge behitFromAnim must
    // be set, and then everything but the buds counts.
    if (IsMelee())
        return IsCharging() ? HasAny(kHands, part) && IsOpen(part) : behitFromAnim && !HasAny(kBuds, part);
    // More than a test: a stone takes its damage right here. A part that is only a stone then
    // yields false, so the caller does not book the same hit on him.
    if (HasAny(kStones, part)) HurtStone(part, dmg);
    if (!HasAny(kEyes, part)) return false;
    const Shared<EyeControl> eye = EyeHitAt(part, hitPos);
    // A part of the eye group with no eye at this spot can still be hurt; a dead eye cannot.
    return !eye || !eye->IsDead();
}

bool RovivuRipperBoss2023::isImmune(RovivuPart part, const Vector3& pos) {
    return !CanCauseDamageOn(part, pos, 1);
}

bool RovivuRipperBoss2023::IsImmuneAt(RovivuPart part, const Vector3& point) const {
    // The cast is needed because the test is not const: it can pass damage to a stone.
    return const_cast<RovivuRipperBoss2023*>(this)->isImmune(part, point);
}

bool RovivuRipperBoss2023::BeHitWithoutAnim(const Handle<PlayerController>& shooter, double dmg,
                                            float ragdollForce) {
    return (!IsMelee() || behitFromAnim) && GiantRipper::BeHitWithoutAnim(shooter, dmg, ragdollForce);
}

// --- A hit on a part --------------------------------------------------------------------------------------

RovivuRipperBase::HitType RovivuRipperBoss2023::HitTypeOf(RovivuPart part, const Vector3& hitPos) const {
    if (!HasAny(kHands, part)) return GetHitType(part, hitPos, RovivuState::Attack);
    // While both hands are out, a hit on either one counts as TwoHand.
    if (skillIndex == kBoth) return HitType::TwoHand;
    return part == RovivuPart::LeftWing ? HitType::LeftHand : HitType::RightHand;
}

/// He flinches only while he charges: when an eye is put out, his last hand broken, or his bare head hit.
void RovivuRipperBoss2023::TakeHit(RovivuPart part, const Vector3& hitPos, double hitDamage) {
    const HitType type = HitTypeOf(part, hitPos);
    bool isFelt = true, isBroken = false;
    double lost = hitDamage;
    // Hands and the bare head find no eye here, so their full damage goes to the total.
    if (const Shared<EyeControl> eye = eyeControls.get(type)) {
        const bool behittable = IsInAttack() && phaseAttackType != PhaseAttackType::REMOVED_Crit;
        const EyeControl::Wound wound = HurtEye(*eye, part, hitDamage, behittable);
        isFelt = wound.stopsCharge;
        // An eye that was not put out passes on only the damage that HurtEye reports; one that was
        // costs him the whole hit.
        if (!isFelt) lost = wound.outDmg;
    }
    if (HasAny(kHands, part)) {
        _weakpoints.at(part)->RecordDmg(part, hitDamage);
        // The damage must be recorded first, or the breaking hit would go unnoticed. With both
        // hands out, one broken hand is not felt while the other is intact; a hand already closed
        // counts as not intact.
        isFelt = isBroken = skillIndex == kBoth
                                ? !IsIntact(RovivuPart::LeftWing) && !IsIntact(RovivuPart::RightWing)
                                : !IsIntact(part);
    }
    LoseTotalHP(lost);

    // A broken hand interrupts him even in a transition or in an attack that is no volley; other
    // hits do not.
    const bool holdsOn = !isBroken && (InTransition() || (IsInAttack() && !FiresVolleys()));
    if (isFelt && !holdsOn && IsCharging() && !isInCritAtk && !isBehit)
        Flinch(float(type) / float(HitType::RightHand));
}

// --- Skills and blasts ------------------------------------------------------------------------------------

void RovivuRipperBoss2023::BeHitSkill(const SkillDamage& skillHit) {
    constexpr float kLooksBack = 2;  // metres
    if (isDead() || isImmune()) return;
    SkillDamage hit = skillHit;
    CheckShowDamageInfo(hit);
    if (hit.part != RovivuPart::None) {
        // ReachesPart may also move the hit to a living eye, so the part can differ from here on.
        if (!ReachesPart(hit)) return;
    } else if (!hit.gunDmg || QUtil::IsGrenade(hit.skillType)) {
        return SpreadHit(hit);
    } else {
        // A bullet that names no part is traced again, from two metres before the point it hit.
        FindPartAlong(hit, hit.pointHit - hit.dir.normalized() * kLooksBack);
    }
    // Lightning goes on even where the part takes no damage.
    if (!CanCauseDamageOn(hit.part, hit.pointHit, hit.damage) && hit.skillType != Skill_Type::Lightning)
        return;
    LogSkillDamage(hit);
    TakeSkillHit(hit);
}

void RovivuRipperBoss2023::SpreadHit(const SkillDamage& hit) {
    if (hit.skillType == Skill_Type::Lightning) {
        // Lightning keeps its skill type when passed on, since BeHitSkill and ReachesPart let it
        // through by that type.
        BeHitSkill(PassedOn(hit, RovivuPart::BodyUpper, hit.skillType));
    } else if (IsMelee() && IsCharging()) {
        for (const Hand& hand : hands) {
            if (IsOpen(hand.part)) BeHitSkill(PassedOn(hit, hand.part));
        }
    } else if (IsMelee() && behitFromAnim) {
        BeHitSkill(PassedOn(hit, RovivuPart::BodyUpper));
    } else {
        ShareAmongEyes(hit);
    }
}

bool RovivuRipperBoss2023::ReachesPart(SkillDamage& hit) const {
    if (hit.skillType == Skill_Type::Lightning || hit.gunDmg) return true;
    const bool isExposed =
        IsCharging() ? IsOpen(RovivuPart::LeftWing) || IsOpen(RovivuPart::RightWing) : behitFromAnim;
    // In exposed melee the hit keeps its part and CanCauseDamageOn judges it later. Otherwise it
    // must find a living eye or is dropped.
    return (IsMelee() && isExposed) || MoveToEye(hit);
}

// --- What can be aimed at ---------------------------------------------------------------------------------

bool RovivuRipperBoss2023::CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part) {
    // A hand passes here whether or not it is open, unlike in PartsInLineOfFire.
    return GiantRipper::CheckAimablePart(part) || (part && HasAny(kHands, part->part));
}

List<Handle<RovivuPartDetectOnHit>> RovivuRipperBoss2023::PartsInLineOfFire() {
    List<Handle<RovivuPartDetectOnHit>> parts = LivingTargets();
    for (const Hand& hand : hands) {
        if (IsOpen(hand.part)) parts.add(hand.tip);
    }
    return parts;
}

List<Handle<FastCollider>> RovivuRipperBoss2023::GetWeakPointColliers() {
    List<Handle<FastCollider>> colliders;
    for (const Hand& hand : hands) {
        if (IsOpen(hand.part)) colliders.add(hand.tip->fastCollider);
    }
    if (!IsMelee()) {
        for (const auto& [key, eye] : eyeControls) colliders.add(eye->FastCollider);
    } else if (colliders.empty() && behitFromAnim) {
        // With no hand open, the head is the target, but only while behitFromAnim is set.
        colliders.add(headCollider);
    }
    return colliders;
}

}  // namespace QProject
