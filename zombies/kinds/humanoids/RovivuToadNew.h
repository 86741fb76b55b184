#pragma once

#include "engine/math/Curve.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class AlwaysLookPlayer;

/// Its agent runs ahead by itself and waits; the body hops after it. One of level 2 bursts at the player, any
/// other lashes out with its tongue from afar.
class RovivuToadNew : public RovivuNormalNew {
public:
    // Authored.
    Handle<SkinnedRenderer> skinnedMeshRenderer;
    Handle<Texture> textureLv1, textureLv2;  ///< the second is that of one that bursts
    float rangeExplore = 0;                  ///< within which that hurts
    std::string boomExplore;                 ///< its effect
    Handle<ParticleSystem> EffBeginDead;
    Curve curve;  ///< height of a full hop over its time

    float alphaDistance = 0;  ///< of more reach

    void created() override;
    void destroyed() override;
    void triggerEntered(Collider& other) override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    float GetAttackRange() override { return RovivuNormalNew::GetAttackRange() + alphaDistance; }
    void SetAttackSpeed(float newSpped) override {
        RovivuNormalNew::SetAttackSpeed(HalvedWhenSlow(newSpped));
    }
    void CheckRangeAttack() override;
    void DetectPositionAvailable() override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void DoDespawn() override;
    using RovivuNormalNew::Dead;

    // It has no ragdoll.
    void ApplyRagdoll(const Handle<PlayerController>&, const Vector3&, const Vector3&, bool,
                      const Handle<Blaster>&) override {}
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}

    /// Puts the body where a hop from there is at that share of its time.
    void OnJump(const Vector3& from, float normalizedTime);
    void BoomExplore();
    void OnPlayerReached();  ///< for clips

private:
    bool Bursts() const { return zbLevel == 2; }
    void ShowLevel();
    void LetAgentGo();
    void TakeAgentBack();

    Handle<AlwaysLookPlayer> tongueScript;
};

}  // namespace QProject
