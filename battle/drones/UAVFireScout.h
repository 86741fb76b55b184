#pragma once

#include "battle/drones/BaseDrone.h"
#include "battle/drones/DroneGun.h"
#include "battle/drones/MissileBattery.h"

namespace QProject {

class ChildCollision;
class UAVExplosion;

/// The UAV of a gun's skin while it scouts: it leaves the player's side, flies straight ahead and fights.
/// When the skill's time is up, the UAVExplosion beside it takes over.
class UAVFireScout : public BaseDrone {
public:
    // Authored.
    Handle<ChildCollision> stopzone;  ///< in front of it
    float acc = 3;                    ///< by how much it slows down in a second

    bool move = true;  ///< it still flies forward

    /// Launches it that far from the player, after `Init` and again for each later use.
    void Restart(const Vector3& offset);
    void StopMove(Collider& other);

    void started() override {}  // a launch can't wait for that

protected:
    void Init() override;
    void UpdateSkin() override {}
    void UpdateMovement() override;
    Vector3 AppearPos() const override { return startPoint; }

private:
    Routine StrikeAfter(float duration, float damageRate);

    Handle<UAVExplosion> uavExpl;
    Vector3 rootDir;  ///< of its flight, wherever it faces
    Vector3 startPoint;
    RoutineHandle existence;
};

/// With a gun.
class UAVFireScoutNormal : public UAVFireScout, public DroneGun {
public:
    void FindTargets(bool force) override { Search(*this, force); }
    bool HasTargets() const override { return bool(target); }
    void RemoveTarget() override { target = nullptr; }

protected:
    bool IsTargetsInvalid() const override { return IsTargetDead(); }
    void CheckRovivuOutOfSign() override { DropHiddenTarget(*this); }
    void AttachTrailEffect() override { AttachTrail(gunOb); }
    void AttackState(StateMachine& machine) override;

private:
    Handle<SceneObject> fxBulletHit;  ///< loaded at the first shot
};

/// With a battery of missiles.
class UAVFireScoutCaterpillar : public UAVFireScout, public MissileBattery {
public:
    void Deactive() override;
    void FindTargets(bool /*force*/) override { ListTargets(*this); }
    bool HasTargets() const override { return !targets.empty(); }
    void RemoveTarget() override { targets.clear(); }

protected:
    void Init() override;
    int BulletsPerShot() const override { return MissilesOfVolley(); }
    void CheckDroneOutOfSign() override { KeepInView(*this); }
    void AttachTrailEffect() override { AttachTrail(trailOb); }
    void AttackState(StateMachine& machine) override { Reload(*this, machine.deltaTime); }
    float PATROL_ROUTE_HEIGHT() const override { return kRouteHeight; }
    float PATROL_ROUTE_LEN() const override { return kRouteLength; }
};

}  // namespace QProject
