#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Circles under the surface, bubbles, comes on in leaps, bites and falls back. Only out of the water can it
/// be hit. The states of its controller move it.
class RovivuPiranhas : public RovivuSpecialNew {
public:
    // Authored.
    float swimRange = 2;               ///< around its resting point
    float waitToAttack = 4;            ///< seconds of that
    float bubbleTime = 5;              ///< seconds before each run
    float jumpLength = 3;              ///< of the usual leap
    float jumpPower = 2.5f;            ///< its height
    Handle<SceneObject> meshRenderer;  ///< its body
    Handle<ParticleSystem> fxWaterSwim, fxWaterPrepare, fxWaterJump;

    bool CanLookAtPlayer = false;
    Vector3 CachePosition;                          ///< its resting point, at the surface
    int JumpNum = std::numeric_limits<int>::max();  ///< leaps of this run
    int JumpCount = 0;                              ///< that are done

    bool IsVisible() const;
    bool IsHide() const override { return !IsVisible(); }
    bool CanBeDragged() const override { return false; }
    bool IsPaused() const;  ///< frozen or rooted
    void Splash(const Vector3& place);

    std::string animatorPath() const override { return AnimatorPathOf("Piranhas"); }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Piranhas; }
    void ListDetectExplosion() override { listDetectExplosion = {object()}; }
    bool IsTargetReached(bool /*raycast*/) override { return JumpCount >= JumpNum; }
    void UpdateRotation() override;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}
    void ApplyRagdoll(const Handle<PlayerController>&, const Vector3&, const Vector3&, bool,
                      const Handle<Blaster>&) override {}

    using RovivuSpecialNew::BeHit;
    using RovivuSpecialNew::Dead;

private:
    bool IsStirredUp();  ///< a hit while it circles only brings it on
    void DeadEffect();
};

}  // namespace QProject
