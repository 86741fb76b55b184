#pragma once

#include <optional>

#include "engine/math/Vector3.h"

namespace QProject {

class PlayerController;

/// The device's camera, while a mission is played in the player's own room. It looks for a floor there from
/// which zombies can rise.
class RoomCamera {
public:
    virtual ~RoomCamera() = default;

    virtual void LookForFloor() = 0;  ///< from the beginning
    /// Looks on from where the player stands, and answers how far it is: from 0 to 1.
    virtual float Look(const PlayerController& player, float seconds) = 0;
    virtual std::optional<engine::Vector3> Floor() const = 0;  ///< a free place on it, once it is found
};

}  // namespace QProject
