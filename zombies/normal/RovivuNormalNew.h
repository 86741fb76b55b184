#pragma once

#include <array>

#include "engine/animation/NameId.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector4.h"
#include "zombies/RovivuBase.h"

namespace engine {
class Animator;
class BoxCollider;
class NavAgent;
}  // namespace engine

namespace QProject {

class WayPointPath;
enum class EffectID : std::int32_t;

enum class BodyState : std::int32_t { Full = 0, LostLeg = 1 };
enum class MoveSuperType : std::int32_t { Walk = 0, WalkFast = 1, Run = 2 };
enum class MoveType : std::int32_t { Type1 = 0, Type2 = 1, Type3 = 2 };
enum class IdleType : std::int32_t { Type1 = 0, Type2 = 1, Type3 = 2 };
enum class WallJumpType : std::int32_t { Type1 = 0, Type2 = 1, Type3 = 2 };

/// The set of animations that goes with what a zombie holds.
enum class EquipmentState : std::int32_t {
    None = 0,
    R_Suitcase = 1,
    L_Knife = 2,
    R_Knife = 3,
    Twin_Knives = 4,
    SkatingShoes = 5,
    R_TrafficSign = 6,
    L_Shield = 7,
    R_Taser = 8,
    Taser_Shield = 9,
    R_MP5 = 10,
    R_Drill = 11,
    R_LaboratoryContainer = 12
};

enum class AttackType : std::int32_t {
    LeftHandDown = 0,
    LeftHandUp = 1,
    RightHandDown = 2,
    RightHandUp = 3,
    Head = 4,
    Throw = 5,
    ThrowSlow = 6,
    RushAttack = 7
};

/// The body part whose hit is animated.
enum class BehitType : std::int32_t {
    Head = 0,
    BodyUpper = 1,
    BodyBelow = 2,
    LeftArmUpper = 3,
    LeftArmBelow = 4,
    RightArmUpper = 5,
    RightArmBelow = 6,
    LeftLegUpper = 7,
    LeftLegBelow = 8,
    RightLegUpper = 9,
    RightLegBelow = 10
};

enum class BehitSkillType : std::int32_t { Normal = 0, Fire = 1, Lightning = 2 };

/// Base of the second generation of zombies. An animator drives them: they write its parameters, and the
/// handlers of its states call back when one begins, runs or ends. The source files in `normal/` follow the
/// sections below.
class RovivuNormalNew : public RovivuBase {
public:
    static constexpr std::string_view AnimatorBundle = "Z_Animator_Normal";
    static constexpr int Base_Layer = 0;
    static constexpr int LegsBehit_Layer = 1;
    static constexpr std::array SpeedSuperMoveTypeRange = {1.6f, 1.9f};  ///< up to which it walks, walks fast

    Handle<Animator> animator;                     ///< authored
    Handle<NavAgent> Agent, NewAgent, CheckAgent;  ///< the second moves it, the third looks for ground
    EquipmentState equipmentState = EquipmentState::None;
    BodyState bodyState = BodyState::Full;
    int LevelState = 1;  ///< of the set of animations, 1 to 3
    MoveSuperType moveSuperType = MoveSuperType::Walk;
    MoveType moveType = MoveType::Type1;
    IdleType idleType = IdleType::Type1;
    AttackType attackType = AttackType::LeftHandDown;
    BehitType behitType = BehitType::Head;
    BehitSkillType behitSkillType = BehitSkillType::Normal;
    WallJumpType wallJumpType = WallJumpType::Type1;
    bool IsSpecicalState = false;
    Handle<QProject::WayPointPath> WayPointPath;  ///< the way to jump in, if there is one
    Handle<SceneObject> Pelvis;
    Handle<BoxCollider> boxCollider;
    Handle<Body> rigidbody;
    List<Handle<SceneObject>> rays;  ///< from where it looks for its target
    List<Color> ColorsByLevel;       ///< of its clothes
    Vector3 DesPosition;             ///< where it walks
    float interval = 0.1f;           ///< to the next turn of a legless one
    Vector3 velocityDesPos;
    Quaternion desRot;
    Vector4 velocityDesRot;
    int checkNavMeshFrameCount = 0;
    bool detectPositionAvailable = false;
    bool _isAppear = false;
    NameId movingState;  ///< of the animator, entered last: while it blends out, the next may hold the agent
    bool isAttackFisrt = true;  ///< the first of two strikes lands

    /// Name of the animator of a kind.
    static std::string GetRuntimeAnimatorName(RovivuModel kind);

    RovivuModel ROVIVU_TYPE() const override { return rovivuModel; }

    // --- Life and movement (normal/Movement.cpp) ----------------------------------------------------------

    void created() override;
    void frame() override;
    void late() override;
    void destroyed() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void CacheStateManager() override {}
    void InitMeshes() override {}
    void SetEnableAnimation(bool /*enabled*/) override {}
    bool IsRovivuWearingUnActivatedParasite() const override { return false; }
    bool CCImmune() override { return InBlockStep(); }
    void CheckAttackSpeed() override;
    Handle<SceneObject> GetTarget() override;
    float GetAttackRange() override;
    void OnNearTargetOffset(const Vector3& offset) override;
    void SetMoveSpeed(float newSpeed) override;
    void SetAttackSpeed(float newSpped) override;
    void PlayerPositionChanged() override;
    bool IsTargetReached(bool raycast) override;
    void SetAgentPriority(int val) override;
    void SetAppearanceType(AppearanceType type) override;
    void Despawn(bool force) override;

    virtual void UpdateRotation();
    virtual void InitAgent();
    virtual void ResetCheckPositionAvailable();
    virtual void DetectPositionAvailable();
    virtual void UpdatePositionAvailable();
    virtual void UpdateIsTargetReached();
    virtual void SetIsTargetReached(bool val);
    virtual void UpdateLookAtTarget(bool isAttackObjectInteraction, float counter, bool skipY);
    void SetWayPoint(const Handle<SceneObject>& waypoint) override;
    virtual void ApplyMoveSpeed();
    virtual void SetAgentEnable(bool val);
    virtual void SetAgentSpeed();
    virtual void UpdateDestination();
    virtual Vector3 GetDestination();
    virtual void SetAgentIsStopped(bool val);
    virtual void EnableShadow(bool val);
    virtual void ForedUpdateShadow(bool val);
    virtual void CheckRangeAttack() {}
    void JumpDone();
    /// A sound at its place.
    void PlaySound3D(EffectID id, float addPitch = 0, float delay = 0, float volume = 1);
    /// An offset for it, drawn between two numbers of tenths.
    static float RandomPitch(float from, float to);
    void ForcedSetDesRot(const Quaternion& rotation) { desRot = rotation; }
    void CalcularMoveSpeed();
    bool InBlockStep() const;
    bool IsAtObstacle() const;
    void SetLayerWeight(int key, float val);
    float GetLayerWeightVal(int key) const;

    // --- Body and what it holds (normal/BodyStates.cpp) ---------------------------------------------------

    virtual void SetBoxCollierDefault();
    virtual void SetBoxCollierLostLeg();
    virtual void UpdateBoxCollierCenter();
    virtual void RestoreBoxCollierCenter();
    void UpdateBoxCollider();
    void EndUpdateBoxCollider();
    void UpdateLostLegRotation(bool raycast);
    void LostLegDone();
    void ForcedLostBody() override;
    void ForcedLostLegs() override;
    virtual void Explode(RovivuPart part);
    void CheckOverrideEquipmentState(EquipmentState overrideEquipmentState);
    void UpdateEquipmentState(float t);  ///< how far the animator follows, 0 to 1
    void UpdateLevelState(float t);
    void EquipmentNewDead(EquipmentTypeNew type);
    void DropEquipmentDone();
    void ForcedDropItem();
    void ForcedDropItems() override;
    void SetColorCloth();
    void FindHeadPart();

    // --- Attacks, hits and death (normal/Fight.cpp) -------------------------------------------------------

    void ResetAttackTimer();
    virtual Vector2 SetAnimAttack();  ///< picks an attack; when its two strikes land
    void AttackDone(bool isFirst);
    virtual void AttackFirstDone();
    void OnTargetHit() override;
    AnimAttackType GetAttackType() override;
    virtual void BeginAttackLoop();
    void EndAttackLoop();
    void AttackLoopHit();
    virtual void UpdateAttack(float normalizedTime);
    void triggerEntered(Collider& other) override;
    virtual void AttackObstacle(const Handle<ObstacleBase>& obs);
    void ObstacleDown() override { LeaveObstacle(); }
    void CheckStateManagerBehit(const List<RovivuPart>& beHitPart) override;
    virtual void SetAnimBehitSkill(Skill_Type type, bool fromGun);
    void ApplySpecialEffect(const SkillDamage& hit, bool fromGun) override;
    void PlayAnimBehitNoneCutStateBehit(RovivuPart beHitPart, AnimSkill beHitSkill) override;
    bool CanPushBack() override;
    virtual bool CanThrowUp();
    bool CanPushBackV2() override;
    void PushBack(const Vector3& dir, float metres) override;
    void PushBackV2(float speed) override;
    void PushBackV2(const Vector3& dir, float speed, bool isOnPlane) override;
    void PushBackV3(const Vector3& dir, float speed, bool isOnPlane) override;
    void StopPushBack() override;
    void ThrowUp(float force) override;
    void StopThrowUp() override;
    void LockRovivu(bool withStunFx, const Handle<SceneObject>& stunFX) override;
    void LockRovivuInDuration(float timeSecond, std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                              bool withStunFx, const Handle<SceneObject>& stunFX) override;
    void UnlockRovivu() override;
    void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff) override;
    void UnfreezeRovivu(const std::string& reason) override;
    /// Its body falls with the bones of `GetRagDollBoneType`.
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;
    bool CheckRagdoll() override { return true; }
    bool isSpecicalState() override { return IsSpecicalState; }
    bool AlwaysFalls() const override { return true; }

    using RovivuBase::AttackDone;
    using RovivuBase::Dead;

protected:
    // --- What the kinds build their own rules from --------------------------------------------------------

    /// Every death throws the body but the plain one.
    static constexpr auto kFallsUnlessPlainDeath =
        RagdollState(int(RagdollState::All) & ~int(RagdollState::DeadNormally));

    // Beginnings of an `Init`; false when there is no such zombie.
    bool InitHidden(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave);
    /// The same, then pace, ragdoll and agents; the animator stays its own.
    bool InitWalker(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave,
                    RagdollState ragdoll = kFallsUnlessPlainDeath);

    // Beginnings of a `Dead`: it stops, leaves its obstacle and is counted.
    void DieOnTheSpot(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType);
    /// The same while its animator plays the death.
    void DieAnimated(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType);
    void HandleDead(RovivuPart part);  ///< what is left of the body

    /// Quick kinds show that they are slowed by clips that run at half of that speed.
    static float HalvedWhenSlow(float speed) { return speed > 0.9f ? speed : speed / 2; }
    static AnimAttackType BareStrike(AttackType attack);
    void SendCheckAgent();                   ///< to look for ground
    void SetAgentSpeedFor(bool rootMotion);  ///< whether its clips carry it
    void PickIdleType();
    void RestoreParts();
    Handle<RovivuPartDetectOnHit> LastPart(RovivuPart part) const;
    void HidePart(const Handle<RovivuPartDetectOnHit>& part);
    void HidePart(RovivuPart part);
    void LeaveObstacle();
    void ClearAgentPath();

private:
    void StartAnimator(AppearanceType appType);
    void MakeWhole();
    bool IsSightBlocked();
    void LoseLegs();
    bool RunsOnWhenHit() const;
};

}  // namespace QProject
