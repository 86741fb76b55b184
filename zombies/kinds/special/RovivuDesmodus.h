/*
 * Declares a bat that leaves its route for a free flight to its target. The base runs its life
 * through BeginLife, SetOff and Act, and the private methods carry out the single states. While
 * routeFactor is below 1 the route leads it; after that moveSubstate and targetDestination do.
 */
#pragma once

#include "zombies/body/Materials.h"
#include "zombies/kinds/special/RovivuOnRoute.h"

namespace QProject {

/// The old bat: it flies its route, then straight to its target, and bites.
class RovivuDesmodus : public RovivuRouteRaider {
public:
    enum class MOVE_SUBSTATE : std::int32_t { IDLE = 0, FOLLOW = 1, AVOID = 2 };

    RovivuDesmodus() { materials.TimeDissolve = 1; }

    // Stays IDLE if the route ends close enough to bite at once; FOLLOW then lasts until the next
    // life begins.
    MOVE_SUBSTATE moveSubstate = MOVE_SUBSTATE::IDLE;  ///< after its route
    Vector3 targetDestination;                         ///< near its target

    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Desmodus; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::Desmodus; }
    RovivuLivingState StateOnField() const override { return RovivuLivingState::ROVIVU_INITIALIZED; }
    bool MayJoinRouteFromSpawnPoint() const override { return true; }
    void CacheStateManager() override;
    void ListDetectExplosion() override;
    void SetRoute(int number) override;

    void OnPlayerReached() override;
    void OnTargetHit() override;
    void ObstacleDown() override;
    void BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                    List<RovivuPart>& beHitPart) override;
    Vector3 GetExtimatePositionByTime(float seconds) override;
    void RefreshTargetDestination();
    void FllowPlayer(const Vector3& oldPosition, const Vector3& newPosition);  ///< it sets off again
    void contactStayed(const Contact& contact) override;

protected:
    void BeginLife() override;
    void SetOff() override;
    void Act(RovivuState state) override;
    Handle<SceneObject> Onlooker() const override;

private:
    // Used both by the flight and by GetExtimatePositionByTime; the two must agree, or the
    // forecast would run ahead of the bat or lag behind it.
    static constexpr float kFollowShare = 0.5f;  ///< of its speed, after the route

    bool Retarget();
    void Hover();
    void Fly();
    void Follow();
    void Die();
    void SetColliders(bool isOn);
};

}  // namespace QProject
