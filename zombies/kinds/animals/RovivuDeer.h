#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

class ZigZagPathHelper;

/// Grazes until it is angered; then its eyes light up and it charges in bounds, from side to side. Its agent
/// is an object of its own, which runs ahead of each bound. The states are in DeerStates.cpp.
class RovivuDeer : public RovivuNormalNew {
public:
    // Authored.
    List<Handle<SceneObject>> Eyes;
    Handle<SceneObject> goJuniorDeer, goElderDeer;  ///< shown at levels 1 and 2
    Handle<ZigZagPathHelper> zigZagPathHelper;

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Deer; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Deer; }
    AnimAttackType GetAttackType() override { return AnimAttackType::Deer; }
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void destroyed() override;
    void EnableEyes(bool areLit);

    bool IsTargetReached(bool raycast) override;
    void UpdateIsTargetReached() override;
    void CheckRangeAttack() override;  ///< stops its agent within reach

    // --- Its agent ----------------------------------------------------------------------------------------

    void SetAgentSpeed() override {}
    void SetWalkSpeed();
    void AgentUpdate();                   ///< comes to the body
    void ForcedUpdateTransformToAgent();  ///< and the other way round
    void ResetCheckPositionAvailable() override;
    void DetectPositionAvailable() override;

    // --- The charge; whatever moves it, it plans anew ------------------------------------------------------

    void GenZigZagPath();
    Vector3 GetCurZigZagPointByIndex() const;
    void ForcedUpdateGetNextZigZagPointDestination();
    void StopPushBack() override;
    void StopThrowUp() override;
    void UnlockRovivu() override;

private:
    void ShowLevel();
};

}  // namespace QProject
