#pragma once

#include "zombies/walker/RovivuManagedWalker.h"

namespace QProject {

/// The dog of the first generation: runs at the player, leaning into slopes, and bites when it sees him.
class RovivuDog : public RovivuManagedWalker {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Dog; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Dog; }
    float AGENT_HEIGHT() const override { return 0.5f; }
    float AGENT_RADIUS() const override { return 0.4f; }
    int AGENT_PRIORITY() const override { return 40; }

    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void EndCreepOut();  ///< told by the clip: the dog is where that has carried it
    void ChooseDestination() override;
    void UpdateNavigation(bool forceUpdate, float deltaTime, bool useRigidbody) override;
    void AttackDone() override { RovivuBase::AttackDone(); }
    void SetupStunAnchor(const Handle<SceneObject>& fx) override;

private:
    void StateIdle(float deltaTime) override;
    void StateMove(float deltaTime) override;
    bool IsAtTarget() override { return IsNearTarget() && !IsTargetHidden(); }
    bool IsAtTargetInSight() override { return IsAtTarget(); }
    bool MaySetOff() override { return !IsNearTarget(); }
    bool IsNearTarget();
};

}  // namespace QProject
