#pragma once

#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/thrown/ThrownStock.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Travels under the ground between two points, comes up to spit poison, and dives when it has lost a quarter
/// of its health. Below, nothing hits it.
class RovivuWorm : public RovivuNormalNew, public ThrownStock {
public:
    static constexpr float HP_Rate_Lost_Will_Hide = 0.25f;

    // Authored.
    Handle<OBThrowByRovivu> poison;          ///< serves for every throw
    Handle<ParticleSystem> _appearEffect;    ///< flying earth
    Handle<SceneObject> appearPos, hidePos;  ///< where it flies

    Handle<SceneObject> _waypoint;    ///< the far end of its way, if the scene says it
    Vector3 from, to;                 ///< the ends of its way
    Handle<SceneObject> targetPoint;  ///< stands at the one to which it goes
    bool _isMoveFoward = true;        ///< that is `to`
    bool IsMoveToTargetPoint = false;
    Vector3 reachPos;  ///< around which it comes up
    bool _isHide = false;
    bool checkHide = false;     ///< harm may make it dive
    double hpRateAtAppear = 1;  ///< its health when it came up

    void created() override;
    void destroyed() override;
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) override;

    // --- Its way ------------------------------------------------------------------------------------------

    void SetWayPoint(const Handle<SceneObject>& waypoint) override { _waypoint = waypoint; }
    Handle<SceneObject> GetTarget() override;
    Vector3 GetDestination() override { return GetTargetPosition(); }
    float GetAttackRange() override;
    bool IsTargetReached(bool /*raycast*/) override { return curDistanceToTarget < GetAttackRange(); }
    void SetAgentSpeed() override;
    bool CheckStuck() override { return false; }
    void ChangeTargetPoint();  ///< to the other end
    void StartMoveEffect() { IsMoveToTargetPoint = true; }
    void RandomNewPos();
    void OnHideEnded() override { RandomNewPos(); }

    // --- Above and below ----------------------------------------------------------------------------------

    void PlayAppearEff() { ThrowEarth(*appearPos); }
    void PlayHideEff() { ThrowEarth(*hidePos); }
    void StartCheckHide();
    void StartHiding();
    void HideHPBar();
    bool IsHide() const override { return _isHide; }
    bool CanAffect() const override;
    void BeHit(const BulletDamage& hit) override;
    void BeHitSkill(const SkillDamage& hit) override;

    void CreateObj();  ///< readies its poison
    void ThrowObj();
    void OnAttackPrepared() override { CreateObj(); }
    AnimAttackType GetAttackType() override { return AnimAttackType::Head; }

    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}
    void ApplyRagdoll(const Handle<PlayerController>&, const Vector3&, const Vector3&, bool,
                      const Handle<Blaster>&) override {}

    using RovivuNormalNew::BeHit;
    using RovivuNormalNew::Dead;

private:
    Vector3 GetRandomPointInFront(float angle, float way) const;
    void ChangeTargetPosition();
    void ThrowEarth(const SceneObject& place);
    void DiveIfHurt();
};

}  // namespace QProject
