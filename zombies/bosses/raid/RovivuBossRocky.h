#pragma once

#include "zombies/bosses/raid/RovivuWalkRaidboss.h"

namespace QProject {

/// The raid boss who throws stones: a big one, or small ones while his armour grows back.
class RovivuBossRocky : public RovivuWalkRaidboss {
public:
    using Stones = List<Handle<OBThrowByRovivu>>;

    Handle<SceneObject> rHand, lHand;  ///< authored

    Stones bigStones, smallStones;  ///< his own, for this life
    Handle<OBThrowByRovivu> currentStone;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::RockyRaidboss; }
    AnimAttackType FindCurrentAttackType(bool isMelee) const override { return AttackByArmour(isMelee); }
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}

    // What his clips call.
    void PrepareStone(int side);  ///< 1 is the right hand
    void AttackDone() override;

    void SetSlowMotion(float animSp) override;
    void ResumeSlowMotion() override;
    void DestroyAllStones() override;
    void DoDespawn() override;
    void destroyed() override;

private:
    void BuildStartAction() override;
    void StateAttack(Phase phase) override;
    void StateDead(Phase phase) override;

    Handle<OBThrowByRovivu> CreateStone(bool isBig);
    Handle<OBThrowByRovivu> GetStone(bool isBig);
    Stones AllStones() const;
    void SetSpeedOfStones(float speed);
    void ThrowStonesAway();
};

}  // namespace QProject
