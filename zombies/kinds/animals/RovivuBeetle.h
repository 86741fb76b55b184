#pragma once

#include "zombies/normal/RovivuSpecialNew.h"

namespace engine {
class NavLink;
}

namespace QProject {

/// Carries a beetle straight through the air, in step with its clip. It is switched on only meanwhile.
class BeetleJump : public Component {
public:
    enum class MyState { None, Start, Jump, End };

    Quaternion cacheQuaternion;  ///< in which it takes off; the beetle keeps it up to date

    /// The times are shares of the clip, which runs at that speed between them.
    void SetData(RovivuNormalNew& jumper, float timeStart, float timeEnd, const Vector3& landing,
                 const Quaternion& landingRotation, float speed);
    void late() override;

private:
    MyState myState = MyState::None;
    Handle<RovivuNormalNew> rovivu;
    float timeStartJump = 0, timeEndJump = 1, jumpSpeed = 1;
    Vector3 cachePos, endPosition;
    Quaternion endQuaternion;
};

/// Crawls along its scripted points, on walls and ceilings too, leaps where links lead, and at last into the
/// player's face, where it explodes.
class RovivuBeetle : public RovivuSpecialNew {
public:
    enum class MyState { None, OnNavmesh, Jump, Attack };
    static constexpr float AttackRange = 2;

    Handle<BeetleJump> beetleJump;  ///< authored
    std::string boomExplore;        ///< authored; the effect of its end
    MyState myState = MyState::None;
    Handle<NavLink> navMeshLink;  ///< that it crosses
    List<Vector3> Destinations;   ///< still ahead; the last lies under the player

    std::string animatorPath() const override { return AnimatorPathOf("Beetle"); }
    void SetAction(const std::string& strAction) override;  ///< "x,y,z|x,y,z"; other pieces are skipped
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void frame() override;

    Vector3 ShuffledDestination() override;
    Vector3 GetDestination() override;
    void UpdateDestination() override;
    void PlayerPositionChanged() override;
    bool IsTargetReached(bool raycast) override;  ///< or its next scripted point
    void UpdateIsTargetReached() override;        ///< goes on from there
    void SetAgentEnable(bool val) override;
    void UpdateLookAtTarget(bool isAttackObjectInteraction, float counter, bool skipY) override;
    void UpdateRotation() override {}
    void OnNearTargetOffset(const Vector3&) override {}
    void JumpEnd();

    float GetAttackRange() override { return AttackRange; }
    void OnAttack() { SetMyState(MyState::Attack); }
    void AttackDone() override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    bool CanThrowUp() override { return false; }
    void MakeRagdoll(const Vector3&, const Vector3&) override {}
    Routine ApplyRagdolWithDuration(RagdollBoneType, float) override { co_await nextFrame(); }

    using RovivuSpecialNew::AttackDone;
    using RovivuSpecialNew::Dead;

private:
    void SetMyState(MyState state);
    void UpdateNavMeshLink();
    Routine DeadEffect();
};

}  // namespace QProject
