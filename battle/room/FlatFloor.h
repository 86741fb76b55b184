#pragma once

#include "battle/room/RoomCamera.h"

namespace QProject {

/// Stands in for the camera on machines without one. The room is the battle's scene, and it always has a flat
/// floor in front of the player.
class FlatFloor : public RoomCamera {
public:
    void LookForFloor() override;
    float Look(const PlayerController& player, float seconds) override;
    std::optional<engine::Vector3> Floor() const override { return floor; }

private:
    float looked = 0;  ///< seconds
    std::optional<engine::Vector3> floor;
};

}  // namespace QProject
