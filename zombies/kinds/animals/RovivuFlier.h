#pragma once

#include "engine/base/Log.h"
#include "zombies/body/Materials.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Base of the second generation's kinds that fly by rules of their own: they have no agent, need no ground,
/// and no bullet pushes them.
class RovivuFlier : public RovivuNormalNew {
public:
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override {
        if (InitHidden(zombieid, biasHealth, egg, wave)) initRovivuState = InitState::INIT_END;
    }
    /// Their bodies dissolve twice as fast.
    void late() override {
        RovivuNormalNew::late();
        materials.UpdateDissolve();
    }
    AnimAttackType GetAttackType() override { return AnimAttackType::ThrowStone; }

    void PushBack(const Vector3&, float) override {}
    void UpdateRotation() override {}
    void InitAgent() override {}
    void SetAgentEnable(bool) override {}
    void SetAgentSpeed() override {}
    void SetAgentIsStopped(bool) override {}
    void UpdateDestination() override {}
    void SetIsTargetReached(bool) override {}
    void ResetCheckPositionAvailable() override {}
    void DetectPositionAvailable() override {}
    void UpdatePositionAvailable() override {}
    void SetBoxCollierDefault() override {}
    void SetBoxCollierLostLeg() override {}
    void UpdateBoxCollierCenter() override {}
    void RestoreBoxCollierCenter() override {}

protected:
    /// In a scene that has no place for it, it would hold its wave for ever.
    bool GiveUp(std::string_view lacking) {
        log::error("The battle's scene has no " + std::string(lacking), this);
        DeadImmediately();
        return false;
    }
};

}  // namespace QProject
