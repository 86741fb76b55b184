#pragma once

#include "zombies/RovivuDamage.h"

namespace QProject {

class RovivuBase;

/// How the kinds without armour, weak points and ragdoll take harm: in place of the core's operations of the
/// same names. An object holds what differs between them.
struct PlainIntake {
    bool flamesSpareLimbs = true;      ///< and the head
    bool remembersShooter = true;      ///< of a skill's hit
    bool ammunitionHurtsHead = false;  ///< else the head loses the damage as it came
    bool catchesFire = true;           ///< also the lotus and the trap take hold
    bool thawsAtLostLeg = false;       ///< frozen, it reacts when a leg is shot off

    void BeHitSkill(RovivuBase& zombie, const SkillDamage& hit) const;
    void BeHitDelay(RovivuBase& zombie, ShowHPType showHpType, List<RovivuPart>& beHitPart) const;
    static void ReduceHPBySkill(RovivuBase& zombie, AnimSkill skill, double damage);

    // The two ends of BeHitSkill, for kinds that work the damage out themselves.
    static void Kill(RovivuBase& zombie, const SkillDamage& hit);
    void React(RovivuBase& zombie, const SkillDamage& hit) const;
};

}  // namespace QProject
