#pragma once

#include "engine/math/Curve.h"
#include "zombies/kinds/walkers/RovivuBurster.h"

namespace QProject {

/// Hops after its explorer, and bursts at the player. One with a way point leaps there first.
class RovivuToad : public RovivuBurster {
public:
    // Authored: heights over the seconds of a hop, and over the parts of the leap to a way point.
    Curve curve, terrainCurve;  ///< the second in the jungle
    Curve curveJumpDown, curveJumpUp;

    float timeJump = 0;  ///< seconds of this hop or leap
    float height = 1;    ///< factor on the curve
    // A hop over the uneven ground of the jungle.
    float preCurveValue = 0;
    bool jumpBlock = false;  ///< it has landed
    float lastGroundY = 0, nextGroundY = 0;
    // The leap.
    Vector3 initpos;
    bool jumpdown = false;

    RovivuToad();
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Toad; }
    void ActiveShadow(bool /*isActive*/) override {}
    bool SafeToMoveToPosition() const override { return false; }

    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    bool SetNavigationMaxSpeed(float maxSpeed) override;
    void SetAgentPriority(int val) override;  ///< it always yields
    void Move() override;                     ///< begins a hop
    void Land();
    void AttackObstacle(const Handle<ObstacleBase>& obs) override;
    void ObstacleDown() override;
    void StopPushBack() override;

    void OnPlayerReached(float deltaTime, bool useRigidbody) override;
    void BoomExplore();
    using RovivuBurster::Dead;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    void DeadDone(float timeLength) override;

private:
    bool IsReadyToStep() const override { return explorer || curWayPoint; }
    bool IsAtTargetInSight() override { return IsAtTarget(); }
    void StateIdle(float deltaTime) override;
    void StateMove(float deltaTime) override;
    void SetOff() override;
    void NormalJump();
    void JungleJump();
    void LeapToWayPoint();
    void SetHeight(float y) { object().setPosition(object().position().withY(y)); }
};

}  // namespace QProject
