#pragma once

#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/thrown/ThrownStock.h"

namespace QProject {

/// Throws flasks from where it stands. A hit knocks the flask out of its hand; its death is an explosion.
class RovivuScientistNew : public RovivuNormalNew, public ThrownStock {
public:
    static constexpr std::string_view BoomEffect = "Effects/Ef_RovivuScientistExplosion_Red";

    /// Authored, for its first attack and for all later ones: shares of the clip at which it takes a flask,
    /// and at which it throws that.
    List<Vector2> NormalizedTimeAttackMap;

    void created() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void SetAgentSpeed() override;
    void UpdateIsTargetReached() override;
    bool CheckStuckPosition() override { return true; }
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void ForcedLostBody() override {}
    void ForcedLostLegs() override {}
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    using RovivuNormalNew::BeHit;
    using RovivuNormalNew::Dead;
    using RovivuNormalNew::DeadDone;

    // For the states of its animator.
    void CreateObj();
    void ThrowObj();
    void DeadDone();
};

}  // namespace QProject
