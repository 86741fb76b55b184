/*
 * Gives a walking enemy a short life of Move and then Attack, with the path helper steering it
 * only during Move. Both ragdoll hooks are blanked out, since Dead leaves a splatter and removes
 * the body at once.
 */
#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace QProject {

class ZigZagPathHelper;

/// Weaves towards its target, and bursts with its one attack.
class RovivuLeech : public RovivuSpecialNew {
public:
    enum class MyState { None, Move, Attack };

    // Must be set, since entering Move uses it without a check.
    Handle<ZigZagPathHelper> zigZagPathHelper;  ///< authored
    MyState myState = MyState::None;

    std::string animatorPath() const override { return AnimatorPathOf("Leech"); }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void SetMyState(MyState state);
    void frame() override;
    void SetIsTargetReached(bool val) override;
    void PlayerPositionChanged() override;

    void GenZigZagPath();
    Vector3 GetCurZigZagPointByIndex() const;
    void ForcedUpdateGetNextZigZagPointDestination();

    Vector2 SetAnimAttack() override;
    void AttackDone() override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void MakeRagdoll(const Vector3&, const Vector3&) override {}
    // The co_await is what makes this a coroutine, so a caller gets a real Routine that ends after
    // one frame.
    Routine ApplyRagdolWithDuration(RagdollBoneType, float) override { co_await nextFrame(); }

    using RovivuSpecialNew::AttackDone;
    using RovivuSpecialNew::Dead;
};

}  // namespace QProject
