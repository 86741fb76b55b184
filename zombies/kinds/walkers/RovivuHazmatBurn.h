#pragma once

#include "zombies/walker/PlainIntake.h"
#include "zombies/walker/RovivuWalk.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

struct BattleEvent;

/// Carries gas. Hurt badly, it catches fire and runs; at the player it kills itself. Every ordinary death
/// ends in a blast that hurts the player and all zombies around.
class RovivuHazmatBurn : public RovivuWalk {
public:
    // Authored.
    float damageCoefficient = 1;  ///< of its own full hit points: the blow to zombies
    float activeHPPercent = 0;    ///< part of its hit points at which the rush begins
    float activeSpeed = 0;        ///< of the rush
    float alphaDistance = 0;      ///< added to its reach
    float rangeExplore = 0;       ///< of the blast
    float boomExploreScale = 1;
    std::string boomExplore;  ///< effect of the blast
    Handle<ParticleSystem> EffDeadExplosion, EffSmallExplosion;

    bool isActive = false;  ///< it rushes
    bool explored = false;  ///< this death has had its blast

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::HazmatBurn; }
    float AGENT_HEIGHT() const override { return 0.5f; }
    float AGENT_RADIUS() const override { return 0.4f; }
    int AGENT_PRIORITY() const override { return 40; }
    bool IsActive() const { return isActive; }
    bool IgnoresHits() const override { return isActive; }

    void created() override;
    void destroyed() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void RovivuUpdate(float deltaTime, bool useRigidbody) override;
    void OnPlayerReached(float deltaTime, bool useRigidbody) override;
    void DeadDone(float timeLength) override;
    void BoomExplore();

    void CheckRushAttack() override;  ///< after a root or a freeze; without burst and burn
    void ActiveRushAttack();          ///< after a hit

    using RovivuBase::BeHit;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void ReduceHPBySkill(AnimSkill skill, double hitDamage) override;
    void BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                    List<RovivuPart>& beHitPart) override;
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}

private:
    static constexpr PlainIntake kIntake = {.thawsAtLostLeg = true};

    bool IsAtTarget() override { return IsWithinReach(alphaDistance); }
    bool StrikeIfThere(float /*deltaTime*/) override { return false; }
    void StateDead() override;
    bool IsBadlyHurt() { return !isDead() && curTotalHP() / totalHP <= activeHPPercent; }
    void OnBattleEvent(const BattleEvent& event);
    Routine Explode(float wait);
};

}  // namespace QProject
