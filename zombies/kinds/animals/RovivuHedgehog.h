#pragma once

#include "zombies/kinds/animals/AnimalShot.h"
#include "zombies/normal/RovivuSpecialNew.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class RovivuHedgehog;

/// One spike of a volley. Only one that doesn't wait hurts.
class HedgehogSpike : public AnimalShot {
public:
    float Speed = 100;
    float subDistance = 0;                         ///< by which it misses the middle of its target
    List<Handle<ParticleSystem>> particleSystems;  ///< its trails

    void Play(RovivuHedgehog& hedgehog, const Handle<SceneObject>& target, float wait);

private:
    Vector3 RandomOffset(const Vector3& direction) const;
    void Arrive() override;
};

/// Walks and curls up in turns. Curled up it takes no harm, and answers each hit with a volley of spikes.
class RovivuHedgehog : public RovivuSpecialNew {
public:
    enum class MyState { None, Move, Def, TargetReached };

    // Authored.
    float TimeMove = 5, TimeDef = 5;             ///< seconds
    List<Handle<HedgehogSpike>> hedgehogSpikes;  ///< grows by copies of the first
    int number = 0;                              ///< of spikes in a volley
    float delay = 0;                             ///< between them
    float TimeReflectCountdown = 0.2f;           ///< between volleys
    double DamageReflect = 3;                    ///< of one

    MyState myState = MyState::None;
    float counter = 0;         ///< seconds in this state
    float counterReflect = 0;  ///< until it may answer again

    std::string animatorPath() const override { return AnimatorPathOf("Hedgehog"); }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Hedgehog; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Gun; }
    void Explode(RovivuPart) override {}

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void SetMyState(MyState state);
    void frame() override;
    void SetIsTargetReached(bool val) override;
    Vector2 SetAnimAttack() override;

    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void ActiveEffectAttackDone();  ///< one volley
    void ReflectDone();             ///< it has arrived

    using RovivuSpecialNew::BeHit;

private:
    void Reflect();
    HedgehogSpike& FreeSpike();
};

}  // namespace QProject
