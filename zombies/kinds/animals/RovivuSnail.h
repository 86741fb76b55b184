/*
 * Declares a walker that takes shelter at times. OnHideBegun and OnHideEnded raise and lower one
 * flag, which IsSheltered reports and both hit handlers test. Several ragdoll and box collider
 * hooks are emptied, and a force is answered through MakeRagdoll with the shell's own collider.
 */
#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace engine {
class SphereCollider;
}

namespace QProject {

/// Crawls to its target and bites. In its shell nothing hurts it, and a force bowls that over.
class RovivuSnail : public RovivuNormalNew {
public:
    Handle<SphereCollider> sphereCollider;  ///< authored; its shell
    // While this is true, BeHit and BeHitSkill drop the hit before the base can count it.
    bool _isHide = false;                   ///< inside of that

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Snail; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Head; }
    void ListDetectExplosion() override { listDetectExplosion.add(object()); }
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool IsTargetReached(bool raycast) override;
    void SetAgentSpeed() override;

    bool IsSheltered() const override { return _isHide; }
    void OnHideBegun() override { _isHide = true; }
    void OnHideEnded() override { _isHide = false; }
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;

    void MakeRagdoll(const Vector3& force, const Vector3& pointHit) override;
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}
    void ApplyRagdoll(const Handle<PlayerController>&, const Vector3&, const Vector3&, bool,
                      const Handle<Blaster>&) override {}
    // These four do nothing, so requests to reshape or move the box collider leave this animal's
    // as authored.
    void SetBoxCollierDefault() override {}
    void SetBoxCollierLostLeg() override {}
    void UpdateBoxCollierCenter() override {}
    void RestoreBoxCollierCenter() override {}

    using RovivuNormalNew::BeHit;
    using RovivuNormalNew::Dead;

private:
    // True gives the shell to physics, false pins it. Collider, kinematic flag and gravity have to
    // change together.
    void SetShellLoose(bool isLoose);
};

}  // namespace QProject
