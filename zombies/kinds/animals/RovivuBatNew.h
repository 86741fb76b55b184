#pragma once

#include "zombies/body/Materials.h"
#include "zombies/kinds/animals/AnimalShot.h"
#include "zombies/kinds/animals/RovivuFlier.h"

namespace engine {
class ParticleSystem;
class Path;
}  // namespace engine

namespace QProject {

class BatAttackArea;

/// The bat's cry: it reaches from the bat to its target, and hurts half a second later.
class BatSonicWave : public AnimalShot {
public:
    float ScaleBias = 6;  ///< its length at a scale of 1
    Handle<ParticleSystem> Par;

    void Play(RovivuBase& bat, const Vector3& des);

private:
    void Arrive() override;
};

/// Flies along a route to a box before the player, flutters about in it and attacks with a cry that takes
/// time to charge. Enough harm makes it lose the charge.
class RovivuBatNew : public RovivuFlier {
public:
    enum class MyMovingState { None, MoveToSpline, MoveOnSpline, MoveToArea, MoveInArea };
    struct ChangeBatAttackAreaStruct {
        float Time = 0;  ///< after the change before
        int BatAttackArea = 0;
    };

    RovivuBatNew() { materials.TimeDissolve = 1; }

    // Authored.
    float MaxTimeRandomPosition = 0;  ///< longest time for one point in its box
    float TimeAttackLoop = 0;         ///< of the charge
    float PercentTriggerBehit = 0;    ///< of the player's fire power, that it loses before it flinches
    Handle<ParticleSystem> ParAttackLoop;
    Handle<BatSonicWave> BatSonicWaveRef;

    MyMovingState MyMovingStateRef = MyMovingState::None;
    Handle<Path> spline;  ///< of its route
    Handle<BatAttackArea> BatAttackAreaRef;
    List<ChangeBatAttackAreaStruct> changeBatAttackAreaStructs;  ///< still to come
    float Speed = 0, MaxSpeedInAttackArea = 0;
    double cacheCurHPTriggerBehit = 0;  ///< its health when it last flinched

    void created() override { ListDetectExplosion(); }
    void ListDetectExplosion() override;
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Bat; }
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;

    // --- Flight -------------------------------------------------------------------------------------------

    void SetAction(const std::string& strAction) override;      ///< "seconds|area|seconds|area"
    void ChooseAttackArea(const std::string& script) override;  ///< the first that it names
    void SetMovingState(MyMovingState state);
    void ResumeMove() override { IsMoveToPosition = false; }
    void frame() override;

    // --- The cry ------------------------------------------------------------------------------------------

    void CheckAttackSpeed() override;
    void BeginAttackLoop() override;
    void OnAttackLoop(float elapsed);
    void ActiveEffectAttackDone();
    void OnCancelledAttack() { DeactiveEffect(); }
    void DeactiveEffect();
    void CheckStateManagerBehit(const List<RovivuPart>& beHitPart) override;
    void SetAnimBehitSkill(Skill_Type, bool) override { FlinchIfHurt(); }

    using RovivuFlier::Dead;

private:
    void UseArea(int number);  ///< one that the scene lacks changes nothing
    void UpdateChangeAreaAttack(float delta);
    void FlyIn(float delta);
    void FlyOnRoute(float delta);
    void Flutter(float delta);
    bool FlyTowards(const Vector3& place, float way);  ///< true when it is there
    void Turn(float delta);
    Vector3 GetPositionBySpeedAndTime(float speed, float time, float further = 0) const;
    Vector3 GetTangentBySpeedAndTime(float speed, float time) const;
    float GetTotalLenght() const;
    void FlinchIfHurt();

    float counterTimeAttackLoop = 0;       ///< seconds of the charge that are left
    float counterChangeBatAttackArea = 0;  ///< since the last change
    Vector3 nextPosition;                  ///< in its box
    float timeMove = 0;                    ///< that its route takes
    float counterPos = 0;                  ///< seconds on that; in its box those left for the point
    Vector3 desForward, desAlphaForward, realAlphaForward;  ///< its facing; wanted and present bank
    Vector3 posVelocity, rotVelocity;                       ///< of facing and bank
};

}  // namespace QProject
