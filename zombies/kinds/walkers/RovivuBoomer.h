#pragma once

#include "zombies/kinds/walkers/RovivuBurster.h"

namespace QProject {

/// Waddles up to the player and bursts.
class RovivuBoomer : public RovivuBurster {
public:
    bool selfExplore = false;  ///< it has burst by its own will

    RovivuBoomer() : RovivuBurster({}) {}
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Boomer; }

    void CacheStateManager() override;
    bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                     float rovivuRotate) override;
    void OnPlayerReached(float deltaTime, bool useRigidbody) override;
    void BoomExplore(bool self);  ///< its own burst hurts the target however far that is
    void DeadDone(float timeLength) override;
    void Despawn(bool force) override;

private:
    void StateIdle(float deltaTime) override;
    void StateMove(float deltaTime) override;
};

}  // namespace QProject
