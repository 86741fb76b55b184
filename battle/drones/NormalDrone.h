#pragma once

#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneGun.h"

namespace QProject {

/// A drone with a gun. It turns on whoever hits its player.
class NormalDrone : public BaseDrone, public DroneGun {
public:
    void FindTargets(bool force) override { Search(*this, force); }
    bool HasTargets() const override { return bool(target); }
    void RemoveTarget() override { target = nullptr; }

protected:
    void Init() override;
    bool IsTargetsInvalid() const override { return IsTargetDead(); }
    void CheckRovivuOutOfSign() override { DropHiddenTarget(*this); }
    void AttachTrailEffect() override { AttachTrail(gunOb); }
    void AttackState(StateMachine& machine) override;
};

}  // namespace QProject
