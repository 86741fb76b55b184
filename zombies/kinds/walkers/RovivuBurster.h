#pragma once

#include "zombies/walker/PlainIntake.h"
#include "zombies/walker/RovivuManagedWalker.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// What boomer and toad share: small, without a ragdoll, they blow themselves up at the player, and hurt
/// nobody when they are shot before.
class RovivuBurster : public RovivuManagedWalker {
public:
    // Authored.
    float alphaDistance = 0;  ///< added to its reach
    float rangeExplore = 0;   ///< of the burst
    std::string boomExplore;  ///< effect of the burst
    Handle<ParticleSystem> EffBeginDead;

    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    float AGENT_HEIGHT() const override { return 0.5f; }
    float AGENT_RADIUS() const override { return 0.4f; }
    int AGENT_PRIORITY() const override { return 40; }

    void created() override;
    void ChooseDestination() override;  ///< it walks to no way point
    void AttackDone() override { RovivuBase::AttackDone(); }
    void BeHitSkill(const SkillDamage& hit) override { intake.BeHitSkill(*this, hit); }
    void ReduceHPBySkill(AnimSkill skill, double hitDamage) override;
    void BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                    List<RovivuPart>& beHitPart) override;
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}

protected:
    explicit RovivuBurster(const PlainIntake& intake) : intake(intake) {}

    bool IsAtTarget() override { return IsWithinReach(alphaDistance); }
    void StateAttack(float deltaTime) override { RotateTowardsPlayer(deltaTime, true); }
    void StateDead() override;
    /// Ends its life, and hurts a target within the range. False when it is dead already.
    bool BlowUp(float range);
    Routine AutoDestroy(float time);

private:
    PlainIntake intake;
};

}  // namespace QProject
