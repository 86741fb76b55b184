#pragma once

#include "zombies/walker/RovivuManagedWalker.h"

namespace QProject {

/// Begins its life with a rush at four times its speed, which ends in a blow of double strength. Two seconds
/// later it is an ordinary walker.
class RovivuAthlete : public RovivuManagedWalker {
public:
    double baseDamage = 0;  ///< of an ordinary blow

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Athlete; }
    float AGENT_HEIGHT() const override { return 2; }
    float AGENT_RADIUS() const override { return 0.5f; }
    int AGENT_PRIORITY() const override { return 50; }
    float RaidbossRadius() const override { return 3.3f; }

    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void OnPlayerReached(float deltaTime, bool useRigidbody) override;

private:
    void StateMove(float deltaTime) override;
    void StateBeHit() override;
    Routine RushHitTarget();

    bool hasRushHit = false;  ///< in this life
};

}  // namespace QProject
