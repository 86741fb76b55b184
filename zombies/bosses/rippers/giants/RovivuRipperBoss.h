#pragma once

#include "zombies/bosses/rippers/giants/GiantRipper.h"

namespace QProject {

/// The walking ripper boss. Only his six eyes can be hurt; when he is weak he hurls his stones, once.
class RovivuRipperBoss : public GiantRipper {
public:
    enum class AttackType : std::int32_t { Normal = 0, Crit = 1 };

    AttackType attackType = AttackType::Normal;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::RipperBoss; }
    void late() override;
    bool CanAttackPlayer() override;
    bool CanCauseDamageOn(RovivuPart part, const Vector3& hitPos, double dmg) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void SetupDestPoint();  ///< an event of his clips: he sets out for where he appeared

protected:
    double ChargeHp(double eyeHp) override;
    int AttackNumber() const override { return int(attackType); }
    bool FiresVolleys() const override { return attackType == AttackType::Normal; }
    void TakeHit(RovivuPart part, const Vector3& hitPos, double damage) override;

    void BuildUpdateInit() override;
    void StateAttack(Phase phase) override;
    void StateDead(Phase phase) override;

private:
    bool IsCritDue();
    bool ReactsTo(bool isFresh) const;

    bool hasCrit = false;  ///< he has made it in this life
};

}  // namespace QProject
