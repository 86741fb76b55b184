#pragma once

#include "zombies/kinds/animals/RovivuFlier.h"

namespace engine {
class Path;
}

namespace QProject {

class RavenAppearPath;

/// Flies in and circles. Now and then it breaks away, swoops at the player and joins its circle further on.
/// It shows no hits, and leaves no body.
class RovivuRavenNew : public RovivuFlier {
public:
    enum class MyState { None, Appear, Move, Attack };

    // Authored.
    float myMoveSpeed = 0;      ///< on its way in and on its circle
    float AttackDelay = 0;      ///< seconds of circling between swoops
    float alpha = 0;            ///< metres; the measure of a swoop's curves
    Handle<Path> attackSpline;  ///< of ten nodes, laid out anew for each swoop

    MyState myState = MyState::None;
    Handle<RavenAppearPath> ravenAppearPath;
    Handle<Path> moveSpline;  ///< its circle
    float attackMoveSpeed = 0;
    // For each of the three ways, the seconds that it takes and that are flown.
    float totalTimeAppear = 0, counterAppear = 0;
    float totalTimeMove = 0, counterMove = 0;
    float totalTimeAttack = 0, counterAttack = 0;
    float TestAttack = 0;            ///< seconds circled since the last swoop
    float attackDoneNormalized = 0;  ///< the fraction of the swoop at which it strikes
    Vector3 desPosition, posVelocity;
    Vector4 rotVelocity;

    void created() override;
    void destroyed() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void SetOriginalSpeed(float speed) override { originalSpeed = attackMoveSpeed = speed; }
    void SetMyState(MyState state);  ///< and goes one frame on
    void frame() override;
    void AttackDone() override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;

    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    void CheckStateManagerBehit(const List<RovivuPart>&) override { _beHitPart.clear(); }
    void SetAnimBehitSkill(Skill_Type, bool) override {}
    void SetAction(const std::string&) override {}
    void OnNearTargetOffset(const Vector3&) override {}

    using RovivuFlier::Attack;
    using RovivuFlier::AttackDone;
    using RovivuFlier::Dead;

private:
    void FlyOn(float delta);
    void Swoop(float delta);
    void Follow(const Path& way, float fraction);
    void Attack();  ///< lays out the swoop
};

}  // namespace QProject
