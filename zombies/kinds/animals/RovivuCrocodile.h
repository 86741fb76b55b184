#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace QProject {

/// Creeps up while nobody looks, lies still while it is seen, and charges once it is hit.
class RovivuCrocodile : public RovivuSpecialNew {
public:
    enum class MyState { None, Detecting, Hiding, Saw, Rush, TargetReached };

    // Authored.
    List<Handle<SceneObject>> seeDetects;  ///< the points of its body that give it away
    float rushMoveSpeed = 6;
    float AttackRange = 3;
    float rangeNoSaw = 6;  ///< from its target, within which it no longer cares

    MyState myState = MyState::None;
    float hidingMoveSpeed = 4;

    std::string animatorPath() const override { return AnimatorPathOf("Crocodile"); }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Crocodile; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Crocodile; }
    float GetAttackRange() override { return AttackRange; }
    void Explode(RovivuPart) override {}

    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;
    void SetAgentPriority(int val) override;
    void SetIsTargetReached(bool val) override;
    bool IsSaw();  ///< tells its animator too

    using RovivuSpecialNew::BeHit;

private:
    bool IsInPlainView() const;
    void SetMyState(MyState state);
    void SetOff(float speed);
    void LieStill();
    void TurnWithItsWay();
};

}  // namespace QProject
