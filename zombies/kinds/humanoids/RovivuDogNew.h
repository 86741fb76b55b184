#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// A dog. One of level 2 opens with a long leap, unless it is hurt enough while it crouches.
class RovivuDogNew : public RovivuNormalNew {
public:
    List<Handle<Texture>> MainTexs, BumpMaps;     ///< authored; the second of each for one that leaps
    float hpRateLoseCancleSpecialAttack = 0.25f;  ///< authored; the share of its hit points that is enough
    float additionalAttackRange = 0;              ///< until it has leapt

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Dog; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Dog; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Head; }

    void frame() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    using RovivuNormalNew::Dead;
    void SetMoveSpeed(float newSpeed) override;
    void SetAttackSpeed(float newSpped) override {
        RovivuNormalNew::SetAttackSpeed(HalvedWhenSlow(newSpped));
    }
    void SetAgentSpeed() override;
    void UpdateDestination() override;
    void UpdateLookAtTarget(bool isAttackObjectInteraction, float counter, bool skipY) override;
    bool IsTargetReached(bool raycast) override;

    // For the state of its leap.
    void CheckHPRateWhenStartSpecialAttack() { hpRateAtStartSpecialAttack = curTotalHP() / totalHP; }
    void CheckCancleSpecialAttack();

private:
    bool Leaps() const { return zbLevel == 2; }
    void ShowLevel();

    double hpRateAtStartSpecialAttack = 0;
};

}  // namespace QProject
