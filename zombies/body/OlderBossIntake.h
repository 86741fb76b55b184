#pragma once

#include "zombies/RovivuDamage.h"

namespace QProject {

class RovivuBase;

/// Steps that the troll and the stone thrower share, who take hits in their own way.
struct OlderBossIntake {
    static SkillDamage Report(const BulletDamage& hit, double damage);  ///< for all who wait for hits
    /// The rules of special missions. True: that was all that the hit does.
    static bool IsHealedBy(RovivuBase& boss, const BulletDamage& hit, double damage);
    /// False when a hat has taken it, and shows its own bar. A tech may raise the damage.
    static bool HurtPart(RovivuBase& boss, const BulletDamage& hit, double& damage);
    static void HurtAllParts(RovivuBase& boss, const SkillDamage& hit);
};

}  // namespace QProject
