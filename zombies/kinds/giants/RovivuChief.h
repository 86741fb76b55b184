#pragma once

#include "zombies/kinds/giants/ArmouredWalker.h"

namespace QProject {

/// Jumps in, walks up and strikes. His forearm is weak while he does, and he staggers back when his armour
/// breaks. His states follow those of his state manager.
class RovivuChief : public ArmouredWalker {
public:
    // Authored.
    Handle<SceneObject> hpObject;
    float WeakPointMultiplier = 8;
    float KNOCK_BACK_DISTANCE = 3;

    float moveDelay = 0;  ///< seconds until he walks

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Chief; }
    float AGENT_HEIGHT() const override { return 3; }
    float AGENT_RADIUS() const override { return 1; }
    int AGENT_PRIORITY() const override { return 0; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    void ApplyRagdollByGunForceInSecond(const Vector3&, const Vector3&, float, float, bool) override {}
    Handle<SceneObject> GetHpObject() override { return hpObject; }

    void frame() override;
    void step() override;
    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;

    bool FindTargetPlayer() override { return FindRandomTargetPlayer(); }
    void ChooseDestination() override;
    void OnPlayerReached();

    bool isImmune() const override;
    void BeHitSkill(const SkillDamage& hit) override;
    void SetupStunAnchor(const Handle<SceneObject>& fx) override;

private:
    void BeginLife() override { moveSpeed = 2; }
    void InitStateMachine() override;
    void StandStillWhileLocked();
    bool IsWithinReach();

    void StateAppear(Phase phase);
    void StateIdle(Phase phase);
    void StateMove(Phase phase);
    void StateBeHit(Phase phase);
    void StateAttack(Phase phase);
    void StateDead(Phase phase);
};

}  // namespace QProject
