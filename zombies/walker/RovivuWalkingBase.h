#pragma once

#include <limits>
#include <memory>

#include "zombies/RovivuBase.h"

namespace engine {
class AnimationClip;
class BoxCollider;
class NavAgent;
}  // namespace engine

namespace QProject {

class RovivuWayPoint;

/// What a walker does at a way point.
enum class WayPointAction : std::int32_t { JumNow = 0, StepUpFence = 1, StepUp = 2, AttackNow = 3, None = 4 };

/// Base of the zombies that follow an explorer: a small object from a pool, whose agent plans and walks the
/// way. While the body is pushed, jumps or lies, the agent waits; afterwards it is put back under the body.
///
/// A kind's callbacks begin with `IsActing` (frame) and `PrepareStep` (physics step). Every operation that
/// needs the explorer does nothing without one. `useRigidbody` says that the body is moved by physics; a
/// body stands where its object does, so both ways end in the same place.
class RovivuWalkingBase : public RovivuBase {
public:
    static constexpr float MOVE_DELAY_PERIOD = 0.5f;  ///< seconds before a stopped walker may go on
    static constexpr float STOP_DELAY_PERIOD = 0.5f;  ///< seconds of rest that count as a stop
    static constexpr float kNoStopTimer = std::numeric_limits<float>::lowest();
    static constexpr Vector3 kBoxCenter = {0, 1.05f, 0}, kBoxSize = {1, 2, 1};  ///< of one who stands
    static constexpr const char* kFeet = "Bip001/Bip001 Footsteps";

    Handle<SceneObject> explorer;  ///< borrowed from InitNavigation to Despawn
    Handle<NavAgent> navAgent;     ///< the explorer's
    bool isNavMoving = false;      ///< neither paused nor stopped
    Handle<SceneObject> curWayPoint;
    Handle<BoxCollider> boxCollider;
    float stopDelay = kNoStopTimer;  ///< seconds of rest that are left
    Vector3 stopMarker;              ///< where the rest began
    bool justjumped = false;         ///< it doesn't stop for resting any more

    float fallDownHeight = 5;               ///< above its start, for one who falls in
    bool isPreparingForStandingUp = false;  ///< it lies or stands up
    Vector3 fallDownPos;                    ///< where it lay down; zero: it doesn't lie

    // A jump along a curve. The original durations are those of the clips at speed 1.
    bool prepareJump = false, startJump = false;
    float currentJumpTime = 0, wholeJumpTime = 0;
    std::function<Vector3(float)> jumpCurve;  ///< the place at a part of the flight
    Vector3 jumpDes;
    float distanceJumpY = 0;
    float prepareJumpOriginalDuration = 0.23f;
    float jumpActionAnimOriginalDuration = 0.61f, jumpActionAnimDuration = 0;
    float fallingAnimOriginalDuration = 0.06f, fallingAnimDuration = 0;
    bool cachedIsKinematic = true, cachedUseGravity = false;
    float cachedMass = 1;
    bool stopPhysicsWhenBeingSlow = false;

    bool isFear = false;
    float countFear = 0;  ///< scaled time at which it ends
    Vector3 cacheDes;     ///< where it went before

    // --- Its agent ----------------------------------------------------------------------------------------

    virtual float BASE_OFFSET() const { return 0; }
    virtual float STOPPING_DISTANCE() const { return 0.01f; }
    virtual float ANGULARSPEED() const { return 120; }  ///< degrees in a second
    virtual float AGENT_HEIGHT() const = 0;
    virtual float AGENT_RADIUS() const = 0;
    virtual int AGENT_PRIORITY() const = 0;
    virtual int GetNavMeshAgentId() const { return 0; }

    // --- Its life (RovivuWalkingBase.cpp) -----------------------------------------------------------------

    void created() override;
    void destroyed() override;
    /// Also forgets jump, fear, way point and rest of the last life.
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    /// The core's steps, then: whole and at speed 1, `CacheStateManager`, its model.
    void UpdateInit() override;
    bool IsActing() const;  ///< initialised, started and not yet gone
    /// Runs a start that waits, or one step of the initialisation. True when the kind's own step follows.
    bool PrepareStep();
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    /// Bursts and despawns one who died of ice, poison, an explosion or at once; nothing for other deaths.
    void HandleDead();
    virtual const char* PoisonExplosionPath() const { return "Effects/Ef_PoisonExplosion_01"; }
    void Despawn(bool force) override;
    Routine CreateGift(Handle<PlayerController> player);  ///< walkers leave none

    Handle<Body> rigidbody();
    void FindBoxCollider();
    void TriggerBoxCollider(bool isOn);
    void SetBoxSize(const Vector3& size);
    Vector3 FeetPosition() const;  ///< where the animation has carried it

    // --- Following the explorer (Navigation.cpp) ----------------------------------------------------------

    virtual void InitNavigation();                       ///< it has a destination afterwards, but stands
    virtual bool SetNavigationMaxSpeed(float maxSpeed);  ///< false when nothing changed
    void SetMoveSpeed(float newSpeed) override;
    virtual void PauseNavigation();
    virtual void ResumeNavigation();
    bool IsWalker() const override { return true; }
    Handle<SceneObject> NavigationFollower() const override { return explorer; }
    void WalkOn() override;
    void StopNavigation();  ///< also off the mesh
    void StopRovivu(float duration);
    Routine AutoResetNavigation(float duration);
    bool IsOnNavMesh() const;
    bool IsMovable() const;

    virtual Vector3 GetFollowingPos() const;
    virtual Quaternion GetFollowingRot() const;
    virtual void UpdateNavigationPosition(bool forceUpdate, float deltaTime, bool useRigidbody);
    virtual void UpdateNavigation(bool forceUpdate, float deltaTime, bool useRigidbody);
    virtual bool IsStopable(float deltaTime);  ///< it has rested on the explorer long enough
    void CheckResetNavPos();                   ///< fetches an explorer that is too far away
    void ForceUpdateNewAgentPos(const Vector3& targetPos);
    void OnNearTargetOffset(const Vector3& dist) override;
    using RovivuBase::UpdateMoveToPosition;
    void UpdateMoveToPosition() override;
    Vector3 GetExtimatePositionByTime(float time) override;

    /// Its way point, else the place of its script, else one near the player.
    void HeadForDestination();
    Vector3 ShuffledTarget() const;  ///< around the place of its script
    void SetWayPoint(const Handle<SceneObject>& t) override { curWayPoint = t; }
    void SetFallDownHeight(float height) override { fallDownHeight = height; }
    Vector3 BodyAimOffset() const override { return {0, -0.1f, 0}; }
    Handle<SceneObject> GetCurWayPoint() const { return curWayPoint; }
    bool IsWayPointReached(Handle<SceneObject>& wp) const;

    // --- Turning (Navigation.cpp). True: it faces that way already ----------------------------------------

    bool CheckAngle(float angle, float checkAngle, const Vector3& direction, float deltaTime,
                    bool useRigidbody);
    virtual void RotateTowardsVictim(float deltatime, bool userigidbody);
    virtual bool RotateTowardsPlayer(float deltaTime, bool useRigidbody);
    bool TurnToTarget(float tolerance, float deltaTime, bool useRigidbody);  ///< degrees
    bool CheckAndRotateToWayPoint(const Handle<SceneObject>& dir, float deltaTime, bool useRigidbody);
    void LookAtTarget() override;

    // --- Jumps (Jumps.cpp) --------------------------------------------------------------------------------

    /// True while it is at its way point: it turns there, and jumps.
    bool UpdateWayPoint(float deltaTime, bool useRigidbody);
    virtual void JumpDown(const Handle<SceneObject>& wp);
    void ApplyNewJump(const Handle<RovivuWayPoint>& jumpFromPoint);
    void UpdateJumpState();  ///< every frame
    bool IsJumping() const override { return startJump; }
    void JumpNowEndTransform();        ///< after a curve
    void JumpEndTransform() override;  ///< after an animation that has carried it

    // --- Pushes, fear and obstacles (Hindrances.cpp) ------------------------------------------------------

    bool CanPushBackV2() override;
    void PushBack(const Vector3& dir, float metres) override;
    void PushBackV2(float speed) override;
    void PushBackV2(const Vector3& dir, float speed, bool isOnPlane) override;
    void PushBackV3(const Vector3& dir, float speed, bool isOnPlane) override;
    void StopPushBack() override;
    void ThrowUp(float force) override;
    void StopThrowUp() override;
    void ResetAfterPushing() override;
    void DropPart(const Handle<PlayerController>& player, RovivuPart part, const Vector3& dir) override;

    bool SetFear(float fearTime);  ///< false when it can't flee
    void CheckFearMove();

    void triggerEntered(Collider& other) override;
    virtual void AttackObstacle(const Handle<ObstacleBase>& obs);
    void ObstacleDown() override;
    bool IsObstacleUp() const;  ///< it has one, and that stands
    void LeaveObstacle();
    void AttackTarget();  ///< the core's attack, at its target

    // --- Lying down and standing up (LyingDown.cpp) -------------------------------------------------------

    void LieDown() override;
    void StandUp() override;
    /// Begins a life as a body that falls from above.
    void FallIn();
    /// Kills one that lies and has slid into a hole.
    void CheckFallDownHole();
    /// Holds the present pose of the bones from `root` on.
    static std::unique_ptr<AnimationClip> GetAnimation(const Handle<SceneObject>& root);

protected:
    void TakeExplorer(const Vector3& place);  ///< with the kind's size, on the default mesh
    Vector3 NearestGround() const;            ///< within a metre; else where it is
    void BringExplorer();                     ///< under the body

private:
    static constexpr float kPushSeconds = 0.5f;

    void ReturnExplorer();
    void OnEndJump();
    void RestoreBody();
    bool MayBePushed(const Vector3& dir);
    void Shove(const Vector3& dir, float speed);
    Routine EndPushItself();
    Routine StandUpAgain();
    void TakePlaceOfBones(const Handle<SceneObject>& root);
    float PlayStandUp(const Handle<SceneObject>& root, bool withParasite);

    Handle<Body> _rigidbody;
    std::shared_ptr<AnimationClip> lyingPose;  ///< that the clip player fades out of
};

}  // namespace QProject
