#pragma once

#include <array>

#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lets the camera drift about the bullet that wins the battle, until that reaches the zombie.
class CameraMoveLastShot : public engine::Component {
public:
    /// Between these places, in the bullet's own space.
    void SetupRange(const engine::Vector3& lowest, const engine::Vector3& highest);
    /// By seconds; the second one is for speeding up and braking.
    void SetupSpeed(const engine::Vector3& fastest, const engine::Vector3& acceleration);
    void StartMoving();
    void FollowRovivu() { isMoving = false; }  ///< stays as it is

    void frame() override;

private:
    struct Drift {
        float lowest = 0, highest = 0, fastest = 0, acceleration = 0;
        float speed = 0;
        int direction = 1;
        bool speedsUp = true;
        void Advance(float& place, float seconds);
    };
    std::array<Drift, 3> axes;
    bool isMoving = false;
};

}  // namespace QProject
