#pragma once

#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

/// Sprints, never flinches, and every attack of it is a rush.
class RovivuAthleteNew : public RovivuNormalNew {
public:
    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void SetMoveSpeed(float newSpeed) override;
    void SetAgentSpeed() override;
    void UpdateIsTargetReached() override;
    AnimAttackType GetAttackType() override { return BareStrike(attackType); }

private:
    float pace = 1;  ///< what slows and roots have left of its sprint
};

}  // namespace QProject
