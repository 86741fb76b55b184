#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

class JumperJump;
class RotateToTarget;

/// Never walks. It leaps over the places that its wave names, then at the player, and from then on back and
/// forth between the player and a place to rest.
class RovivuJumperNew : public RovivuNormalNew {
public:
    enum class MyState : std::int32_t { None = 0, Jump = 1, Attack = 2, JumpBack = 3 };

    // Authored.
    Handle<JumperJump> JumperJumpRef;
    Handle<QProject::RotateToTarget> JumperRotateToTargetRef;
    float timeIdle = 0;             ///< seconds of rest after a leap
    float angle = 45;               ///< of the take-off, in degrees
    float PercentTriggerBehit = 0;  ///< share of the player's fire power that breaks off an attack
    float AlphaAttackRange = 2;     ///< it lands so far from its target

    MyState MyStateRef = MyState::None;        ///< the leap that it has chosen
    Vector3 DesJump;                           ///< where that lands
    float timeJump = 0;                        ///< seconds that it flies
    float clipSpeed = 1;                       ///< with which its leap's clip keeps to that
    List<int> ListIndexJump, ListIndexAttack;  ///< numbers of the scene's places: on its way, and to rest
    int CurIndexJumpPosition = -1;             ///< in the first list
    float counterIdle = 0;
    bool attacking = false;  ///< until the leap back is chosen

    void created() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    void SetAction(const std::string& strAction) override;  ///< "3|5;1|2" are the two lists
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void DoDespawn() override;
    float GetAttackRange() override { return AlphaAttackRange; }
    AnimAttackType GetAttackType() override { return AnimAttackType::RightHandDown; }
    bool CanPushBack() override { return false; }
    void AttackDone() override;
    void CheckStateManagerBehit(const List<RovivuPart>& beHitPart) override;
    using RovivuNormalNew::AttackDone;
    using RovivuNormalNew::Dead;

    // It has no agent, and turns only for a leap.
    void SetWayPoint(const Handle<SceneObject>&) override {}
    void SetIsTargetReached(bool) override {}
    void ResetCheckPositionAvailable() override {}
    void InitAgent() override {}
    void SetAgentEnable(bool) override {}
    void SetAgentIsStopped(bool) override {}
    void SetAgentPriority(int) override {}
    void SetAgentSpeed() override {}
    void UpdateRotation() override {}

    // --- For the states of its animator -------------------------------------------------------------------

    void CheckJumpOrAttack();  ///< chooses the next leap, or asks for the chosen one again
    Vector3 GetDesJumpAttack();
    void SetDesJumpAttack() { DesJump = GetDesJumpAttack(); }
    void CalculateJumpTo();
    void CalculateAttack();
    void ResetHPTriggerBehit() { cacheCurHPTriggerBehit = curTotalHP(); }
    void RotateToTarget(float timeRotate) { RotateToTarget(DesJump, timeRotate); }
    void RotateToTarget(const Vector3& des, float timeRotate);
    virtual void Jump(float timeAnimFly);  ///< takes off; so long is the flight of its clip
    virtual void JumpEnd();

private:
    Vector3 TakePlace(int number);
    void StopLeaping();

    double cacheCurHPTriggerBehit = 0;
};

}  // namespace QProject
