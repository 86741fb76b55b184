/*
 * Works out where and how a zombie enters: getPositionComing turns a spawn point number into a
 * SpawnEntry, with the position from the point itself and the manner of coming from the
 * RovivuPlacement on it. In raid and beacon battles InitRaidbossSpawnPoints replaces the shared
 * rovivuSpawnPoints, so it has to run before positions are asked for. LoadNavMesh and
 * HandleBlockerTeleport add scene parts on demand, and both remember what they have added so that
 * it isn't created twice.
 */
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/markers/RovivuPlacement.h"
#include "battle/scene/objects/TeleportBlocker.h"
#include "config/ConfigManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/navigation/AgentTypes.h"
#include "engine/object/World.h"

namespace QProject {

/// The battle's own object holds the points for the raid first, and behind them those for other modes.
void Gameplay::InitRaidbossSpawnPoints() {
    if (system->missiontype() != MissionType::RaidBoss && !system->IsBeaconMode()) return;
    const List<Handle<SceneObject>> sets = object().children();
    if (sets.empty()) return;
    // Touches the second and third sets at most; with two sets the loop ends after index 1.
    for (int i = 1; i < sets.size() && i <= 2; ++i) sets[i]->setActive(false);
    rovivuSpawnPoints = sets.first()->children();
}

// Null both for a number outside the list and for a point without the component, so callers test
// the result.
Handle<RovivuPlacement> Gameplay::PlacementAt(int spawnPoint) const {
    const bool exists = spawnPoint >= 0 && spawnPoint < rovivuSpawnPoints.size();
    const Handle<SceneObject> point = exists ? rovivuSpawnPoints[spawnPoint] : nullptr;
    return point ? point->component<RovivuPlacement>() : nullptr;
}

SpawnEntry Gameplay::getPositionComing(int spawnPoint, bool isBonus, const Handle<SceneObject>& plane) {
    if (indexPositions.empty()) InitListIndex();
    // PlacementAt below gets the corrected number too, so position and script come from the same
    // point.
    if (spawnPoint < 0 || spawnPoint >= indexPositions.size()) spawnPoint = 0;
    SpawnEntry entry;
    entry.position = GetSpawnPosition(spawnPoint);
    if (const Handle<RovivuPlacement> placement = PlacementAt(spawnPoint)) {
        entry.appearance = placement->appearanceType;
        entry.rotate = placement->rovivuRotate;
        entry.wayPoint = placement->GetTargetShouldBeGo();
        entry.longRangeAttack = placement->longRangeAttack;
        entry.fallDownHeight = placement->fallDownHeight;
    }
    if (entry.appearance == AppearanceType::Jump_Window_1 && sharedRandom().range(0, 100) < 50) {
        entry.appearance = AppearanceType::Jump_Window_4;
    }
    // A bonus zombie with a plane starts at the plane: the spawn point's way point is dropped, and
    // only the yaw towards the player is kept.
    if (isBonus && plane) {
        entry.position = plane->position();
        entry.wayPoint = nullptr;
        const Vector3 toPlayer = PlayerController::GetPlayerPostion() - entry.position;
        entry.rotate = Quaternion::lookRotation(toPlayer).eulerAngles().y;
    }
    return entry;
}

Vector3 Gameplay::GetSpawnPosition(int spawnPoint) const {
    if (rovivuSpawnPoints.empty()) {
        log::error("The battle's scene has no spawn points");
        return object().position();
    }
    const bool exists = spawnPoint >= 0 && spawnPoint < rovivuSpawnPoints.size();
    return rovivuSpawnPoints[exists ? spawnPoint : 0]->position();
}

void Gameplay::LoadNavMesh(int agentType) {
    // The state is tested first, so a call in another phase doesn't mark the agent type and a
    // later one can still load it.
    if (system->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE || !navmeshSet.add(agentType)) return;
    const std::string path =
        format("NavMesh/Data/{0}/{1}", system->state.curSceneID, engine::agentType(agentType).name);
    world().copy(load<SceneObject>(path));
}

void Gameplay::HandleBlockerTeleport(const List<std::string>& fields) {
    if (fields.size() < 2) return;
    if (!baseTeleport) {
        const auto original =
            loadFrom<SceneObject>("Teleport", "AssetBundles/Teleport/Teleport_" + fields[1]);
        const Handle<SceneObject> portals = world().copy(original);
        if (!portals) {
            log::error("No portals named " + fields[1]);
            return;
        }
        portals->setLocalPosition({});
        portals->setLocalScale({1, 1, 1});
        baseTeleport = portals->component<TeleportBlocker>();
    }
    if (baseTeleport) baseTeleport->Init(fields);
}

}  // namespace QProject
