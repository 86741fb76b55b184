#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

class QRoute;

/// Base of the kinds that follow a route of the scene instead of finding their way. Their state manager says
/// what they are doing, and they act on that once in a frame.
class RovivuOnRoute : public RovivuBase {
public:
    Handle<QRoute> route;
    float routeFactor = 0;       ///< 0 at its start, 1 at its end
    bool targetReached = false;  ///< it strikes from where it is

    void frame() override;
    void UpdateInit() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    virtual void OnPlayerReached();  ///< attacks, when it may

protected:
    virtual void BeginLife() = 0;  ///< clears what the last one has left
    virtual void SetOff() = 0;     ///< it stands at the start of its route
    virtual void Act(RovivuState state) = 0;

    void Travel(float times);  ///< a frame's way at so many times its speed; backwards below 0
    bool MayAttack();
    void AttackTarget(RovivuModel sound = RovivuModel::None);

    /// The push of a gun that may throw a body: a shotgun from near by. None from other guns.
    std::optional<Vector3> ShotgunPush(const Handle<PlayerController>& shooter, const Vector3& dir) const;
    bool FallsAt(RagdollState death) const { return (int(myRagdollState) & int(death)) != 0; }
    void PreparePush(const Vector3& force, const Vector3& point);
    /// The reaction to a frame's hits, where they were deadly. `leverage`: metres before the hit at which a
    /// plain push acts.
    void DieOfHits(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                   List<RovivuPart>& beHitPart, float leverage);
};

/// What the ceiling crawler and the bat share: they break through what stands in their way, and fall when
/// they die.
class RovivuRouteRaider : public RovivuOnRoute {
public:
    bool FollowsRoute() const override { return true; }
    bool FindBeacon() override;
    bool IsAffectedByHologram() override { return false; }
    void CallOnMissPartChange() override;
    void Despawn(bool force) override;
    void triggerEntered(Collider& other) override;
    void AttackObstacle(const Handle<ObstacleBase>& obstacle);

protected:
    virtual Handle<SceneObject> Onlooker() const = 0;  ///< from where a fence must hide it to stop it
    void BeginLife() override { hasFallen_ = hasLeft_ = false; }
    void PickTarget();
    bool IsHeldByObstacle() const;
    bool ForgetObstacle();  ///< false for the dead, who ask for nothing more
    void Fall();            ///< every frame of its death
    bool HasLeft() const { return hasLeft_; }

private:
    void LeaveObstacle();
    void Burst();

    bool hasFallen_ = false, hasLeft_ = false;
};

}  // namespace QProject
