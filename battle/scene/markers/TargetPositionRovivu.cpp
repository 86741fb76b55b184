/*
 * Keeps one shared point on the ground below the player, refreshed at the start and every frame.
 * Static calls go through instance, which finds the component or makes it.
 */
#include "battle/scene/markers/TargetPositionRovivu.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<TargetPositionRovivu> TargetPositionRovivu::instance() {
    const auto placed = world().first<TargetPositionRovivu>();
    // The new object lives in the world, so later calls find it there.
    return placed ? placed : create("TargetPositionRovivu")->add<TargetPositionRovivu>();
}

Vector3 TargetPositionRovivu::PlayerStartPos() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Gives the zero vector when there is no player.
    return player ? player->object().position() : Vector3();
}

void TargetPositionRovivu::SetPos(const Vector3& place) {
    const Handle<TargetPositionRovivu> target = instance();
    // Holds only until the next Follow that finds a player; the radius stays.
    target->position = place;
    target->radius =
        QSystem::instance()->queries.IsPlayOnClinedMap() ? INCLINED_MAP_RADIUS : DEFAULT_MAP_RADIUS;
}

void TargetPositionRovivu::Follow() {
    const Handle<QSystem> system = QSystem::instance();
    const Handle<PlayerController> player = system ? system->state.player : nullptr;
    // Without a system or player the last position stands.
    if (!player) return;
    position = player->object().position() - Vector3(0, PlayerController::PlayerStandHeight, 0);
    object().setPosition(position);
}

DESCRIBE(TargetPositionRovivu, Component) {}

}  // namespace QProject
