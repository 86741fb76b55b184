/*
 * Puts up the beacons of a mission and ties their fate to that of the battle. Init clears away
 * those of an earlier battle and spawns one for each usable row of the mission's table, handing it
 * OnChangeStatus, through which a dead beacon loses and a full one wins. The other static calls
 * work on the list that Init filled, by way of All(), and so find no beacons in a scene without a
 * manager.
 */
#include "battle/scene/objects/BeaconManager.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/scene/beacons/BeaconController.h"
#include "battle/scene/beacons/BeaconSpawnPoint.h"
#include "config/ConfigManager.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "engine/object/World.h"

namespace QProject {

Handle<BeaconManager> BeaconManager::instance() {
    return world().first<BeaconManager>();
}

// Hands out a list of its own, empty without a manager, so callers can loop over it with no check
// for one.
List<Handle<BeaconController>> BeaconManager::All() {
    const Handle<BeaconManager> manager = instance();
    return manager ? manager->Beacons : List<Handle<BeaconController>>();
}

void BeaconManager::LoadTemplates() {
    // A template set in the scene, or loaded by an earlier call, is kept.
    if (!BaseBeacon) BaseBeacon = loadFrom<SceneObject>("Poly", "AssetBundles/Poly/BaseBeacon");
    if (!BaseSimpleBeacon)
        BaseSimpleBeacon = loadFrom<SceneObject>("Poly", "AssetBundles/Poly/BaseSimpleBeacon");
}

void BeaconManager::Init(const Shared<BattleConfig>& battle) {
    BeaconManager& manager = *single<BeaconManager>();
    manager.battleConfig = battle;
    manager.LoadTemplates();
    for (const Handle<BeaconController>& old : manager.Beacons) {  // a battle can be played again
        if (!old) continue;
        // Taken off the zombies' targets while the handle still refers to a living beacon, and
        // then destroyed.
        Gameplay::instance()->RemoveZbTarget(old);
        destroy(&old->object());
    }
    manager.Beacons.clear();
    // Comes after the clearing, so Init without a battle just removes the old beacons.
    if (!battle) return;
    for (const auto& row : Tables().ConfigMissionBeacon()->GetConfigByMission(battle->lightmap)) {
        // Rows that gave no beacon are left out, so the list starts without empty handles.
        if (const Handle<BeaconController> beacon = manager.SpawnBeacon(row)) manager.Beacons.add(beacon);
    }
}

Handle<BeaconController> BeaconManager::SpawnBeacon(const Shared<ConfigMissionBeaconRecord>& row) {
    const Handle<SceneObject> made = row ? world().copy(BaseBeacon) : nullptr;
    if (!made) return nullptr;
    // Without a spawn point in the scene the beacon stands at the origin.
    made->setPosition(SpawnPoint ? SpawnPoint->PositionOf(row->PositionId) : Vector3());
    made->setLocalScale(Vector3::one());
    const Handle<BeaconController> beacon = made->component<BeaconController>();
    // The callback is static and reaches the battle through Gameplay, so the beacon need not know
    // the manager.
    beacon->Init(row, OnChangeStatus);
    return beacon;
}

Handle<SceneObject> BeaconManager::SpawnSimpleBeacon(const Handle<SceneObject>& parent,
                                                     const Vector3& position) {
    BeaconManager& manager = *single<BeaconManager>();
    manager.LoadTemplates();
    // Stays out of Beacons and is never initialised, so it takes no part in winning, losing or
    // charging.
    const Handle<SceneObject> made = world().copy(manager.BaseSimpleBeacon);
    if (!made) return nullptr;
    made->setParent(parent);
    made->place(position, Quaternion());
    made->setLocalScale(Vector3::one());
    return made;
}

void BeaconManager::StartCharging() {
    for (const Handle<BeaconController>& beacon : All()) beacon->StartCharging();
}

void BeaconManager::Revive() {
    for (const Handle<BeaconController>& beacon : All()) beacon->Rivive();
}

bool BeaconManager::HasNoHarmToBecon() {
    // Also true when there are no beacons at all.
    return std::ranges::all_of(All(), [](const auto& beacon) { return beacon->IsNoHarm(); });
}

Handle<BeaconController> BeaconManager::FindNearest(const Vector3& position) {
    const List<Handle<BeaconController>> beacons = All();
    // The smallest of an empty list would be its end, which must not be dereferenced below.
    if (beacons.empty()) return nullptr;
    // Distances are compared in a straight line, height included. The handle is copied out before
    // the local list goes.
    return *std::ranges::min_element(
        beacons, {}, [&](const auto& beacon) { return distance(beacon->object().position(), position); });
}

void BeaconManager::OnChangeStatus(BeaconController& beacon) {
    // One beacon is enough for either outcome; the others are not asked.
    if (beacon.Status == BEACON_STATUS::Dead) Lose();
    if (beacon.Status == BEACON_STATUS::Full) Win();
}

void BeaconManager::Win() {
    Gameplay::instance()->WinMarked();
}

void BeaconManager::Lose() {
    Gameplay::instance()->Lose("The beacon fell.");
}

DESCRIBE(BeaconManager, Component) {
    FIELDS(SpawnPoint, BaseBeacon, BaseSimpleBeacon);
}

}  // namespace QProject
