/*
 * Joins the general drone to the missile battery: the drone's hooks are answered by the battery's
 * methods, which get the drone itself where they need its state.
 */
#pragma once

#include "battle/drones/BaseDrone.h"
#include "battle/drones/MissileBattery.h"

namespace QProject {

/// A drone with a battery of missiles.
class CaterpillarDrone : public BaseDrone, public MissileBattery {
public:
    void Deactive() override;
    // Forcing makes no difference, because the list is rebuilt from nothing on each call and no
    // earlier target is kept.
    void FindTargets(bool /*force*/) override { ListTargets(*this); }
    bool HasTargets() const override { return !targets.empty(); }
    void RemoveTarget() override { targets.clear(); }

protected:
    void Init() override { SetUp(*this); }
    int BulletsPerShot() const override { return MissilesOfVolley(); }
    void CheckDroneOutOfSign() override { KeepInView(*this); }
    void AttachTrailEffect() override { AttachTrail(trailOb); }
    void AttackState(StateMachine& machine) override { Reload(*this, machine.deltaTime); }
    float PATROL_ROUTE_HEIGHT() const override { return kRouteHeight; }
    float PATROL_ROUTE_LEN() const override { return kRouteLength; }
};

}  // namespace QProject
