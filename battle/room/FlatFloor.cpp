/*
 * Pretends to scan for a floor for a set time, then picks a place on the navigation mesh ahead of
 * the player.
 */
#include "battle/room/FlatFloor.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "engine/navigation/Navigation.h"

namespace QProject {

void FlatFloor::LookForFloor() {
    looked = 0;
    floor.reset();
}

float FlatFloor::Look(const PlayerController& player, float seconds) {
    constexpr float kSecondsToFind = 2.5f, kAhead = 7, kWithin = 4;
    looked += seconds;
    if (looked >= kSecondsToFind && !floor) {
        const Vector3 feet = player.object().position() - Vector3{0, PlayerController::PlayerStandHeight, 0};
        const Vector3 ahead = feet + player.object().forward().withY(0).normalized() * kAhead;
        // Look the full 2.5 seconds before there is a floor; 1.25 answers 0.5. Without a mesh
        // point within 4, the feet serve, so a floor is certain.
        floor = navigation().nearestPoint(ahead, kWithin).value_or(feet);
    }
    return std::min(looked / kSecondsToFind, 1.0f);
}

}  // namespace QProject
