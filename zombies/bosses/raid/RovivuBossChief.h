#pragma once

#include "zombies/bosses/raid/RovivuWalkRaidboss.h"

namespace QProject {

/// The raid boss who hurls lightning: at one player, or at two while his armour grows back.
class RovivuBossChief : public RovivuWalkRaidboss {
public:
    // Authored.
    Handle<SceneObject> hpObject;
    Handle<SceneObject> fireObject;  ///< where the lightning starts
    Handle<SceneObject> melleeTrialEffect, chargeEffect, charge2Effect, attackFar1Effect, attackFar2Effect;
    std::string strEffectLighting;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::ChiefRaidboss; }
    Handle<SceneObject> GetHpObject() override { return hpObject; }
    AnimAttackType FindCurrentAttackType(bool isMelee) const override { return AttackByArmour(isMelee); }

    // What his clips call.
    void AttackDone() override;
    void ShowFarAttackEffect();
    void ShowChargeEffect();
    void ShowCharge2Effect();

    void AttackRandomRovivus();  ///< two of the players before him
    void CreateFireEffect(int count, const Vector3& from, const Vector3& target) const;

private:
    void BeginLife() override;
    void StateAttack(Phase phase) override;
};

}  // namespace QProject
