/*
 * Lets an object drift to and fro between two places, with each axis on its own. The range and the
 * speeds are set first, StartMoving then picks the directions, and frame moves the local position
 * until FollowRovivu ends it.
 */
#include "battle/player/camera/CameraMoveLastShot.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(CameraMoveLastShot, Component) {}

void CameraMoveLastShot::SetupRange(const Vector3& lowest, const Vector3& highest) {
    const float from[] = {lowest.x, lowest.y, lowest.z}, to[] = {highest.x, highest.y, highest.z};
    for (std::size_t i = 0; i < axes.size(); ++i) axes[i].lowest = from[i], axes[i].highest = to[i];
}

void CameraMoveLastShot::SetupSpeed(const Vector3& fastest, const Vector3& acceleration) {
    const float speeds[] = {fastest.x, fastest.y, fastest.z};
    const float gains[] = {acceleration.x, acceleration.y, acceleration.z};
    for (std::size_t i = 0; i < axes.size(); ++i)
        axes[i].fastest = speeds[i], axes[i].acceleration = gains[i];
}

void CameraMoveLastShot::StartMoving() {
    const Vector3 now = object().localPosition();
    const float place[] = {now.x, now.y, now.z};
    for (std::size_t i = 0; i < axes.size(); ++i) {
        // Sets out toward the farther end: between 0 and 10, a start at 7 goes down and one at 3
        // goes up.
        axes[i].direction = place[i] > (axes[i].lowest + axes[i].highest) / 2 ? -1 : 1;
        axes[i].speed = 0;
        axes[i].speedsUp = true;
    }
    isMoving = true;
}

void CameraMoveLastShot::frame() {
    if (!isMoving) return;
    const float seconds = TimeScaleManager::ScaleDeltaTime();
    Vector3 place = object().localPosition();
    axes[0].Advance(place.x, seconds);
    axes[1].Advance(place.y, seconds);
    axes[2].Advance(place.z, seconds);
    object().setLocalPosition(place);
}

// The ends of the range are where braking begins, not walls: at speed 2 and acceleration 4 it
// takes half a second to stop, about 0.5 beyond.
void CameraMoveLastShot::Drift::Advance(float& place, float seconds) {
    if (speedsUp) {
        if (speed < fastest) speed += acceleration * seconds;
    } else {
        speed -= acceleration * seconds;
        if (speed <= 0) {
            speed = 0;
            direction = -direction;
            speedsUp = true;
        }
    }
    place += speed * float(direction) * seconds;
    // Looks only at the end it is heading for. After turning it may still be outside the old end,
    // and that must not make it brake again.
    if (direction > 0 ? place > highest : place < lowest) speedsUp = false;
}

}  // namespace QProject
