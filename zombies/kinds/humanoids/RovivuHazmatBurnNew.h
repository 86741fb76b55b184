#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Walks until it is badly hurt; then its tanks catch fire and it runs. Its death is a blast that hurts the
/// player and other zombies alike.
class RovivuHazmatBurnNew : public RovivuNormalNew {
public:
    // Authored.
    float activeHPPercent = 0;    ///< share of its hit points at which it catches fire
    float activeSpeed = 0;        ///< from then on
    float rangeExplore = 0;       ///< of the blast
    float damageCoefficient = 1;  ///< share of its full hit points that the blast takes from zombies
    std::string boomExplore;      ///< the blast's effect
    float boomExploreScale = 1;
    Handle<ParticleSystem> EffDeadExplosion, EffSmallExplosion;  ///< the second is its fire

    bool IsActive() const { return isActive; }  ///< it burns

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void ApplyMoveSpeed() override;
    void SetAgentSpeed() override;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void CheckRushAttack() override;  ///< runs again after something has held it
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    using RovivuNormalNew::BeHit;
    using RovivuNormalNew::Dead;
    using RovivuNormalNew::DeadDone;

    // For the state of its death.
    void BoomExplore();
    void DeadDone();

private:
    bool IsBadlyHurt();
    void ChangeMoveSuperType();

    bool isActive = false;
};

}  // namespace QProject
