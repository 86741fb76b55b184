/*
 * Looks up the drone and upgrade rows of each player and builds the drone from them. Setting up a
 * player stores both rows under the player's id and notes the drone's id and level in the manager;
 * spawning then reads these to load the template, copy it and set up its skin. Those noted values
 * and the skin's skill exist once for all players, so a set-up for someone else must not come
 * between a player's set-up and spawn.
 */
#include "battle/drones/DroneManager.h"

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

void DroneManager::DroneSkill::Init(const Shared<DroneSkinRecord>& skin) {
    // Without a skin record the values of the one before stay in force.
    if (!skin) return;
    config = skin;
    windWallRate = skin->WindWallRate;
    windWallDmgRate = skin->WindWallDamageRate;
    windWallDelayMin = skin->WindWallDelayMin;
}

bool DroneManager::DroneSkill::HasWindWallSkill() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const bool gunHasIt = player && player->gun && player->gun->skin.WindWallRate > 0;
    // Chance and delay are the drone's own in both cases; only the wait counter is taken from the
    // gun when its skin has a wind wall as well.
    return QUtil::HasSkill(windWallRate, windWallDelayMin,
                           gunHasIt ? player->gun->windWallTimerCount : windWallTimerCount);
}

Handle<DroneManager> DroneManager::Instance() {
    return single<DroneManager>();
}

// --- Who brings which -------------------------------------------------------------------------------------

Shared<DroneConfig> DroneManager::MainPlayerDrone() {
    constexpr int kMain = QDefine::DefaultPlayerId;
    if (!IsMainEquipDrone()) return nullptr;
    // Looked up once and then reused, so a drone equipped later shows up here only after
    // InitConfig or GetConfig has written the row again.
    if (!IngameDroneConfigs.contains(kMain))
        IngameDroneConfigs.add(kMain, Tables().configDrone()->GetConfigByID(User().equippedDrone));
    return IngameDroneConfigs.at(kMain);
}

bool DroneManager::IsMainEquipDrone() {
    return User().equippedDrone != kNoDrone;
}

bool DroneManager::IsEquipDrone(const Handle<PlayerController>& player) {
    if (!player) return false;
    if (player->IsMain()) return IsMainEquipDrone();
    const Shared<RaidbossPlayerInfo> mate = RaidbossPlayerInfo::Of(player->playerId);
    return mate && mate->droneId != kNoDrone;
}

int DroneManager::SkinIndexOf(const DroneConfig& drone) {
    // Skins are filed under the drone's picName, not under its id.
    const SkinData* skins = User().droneSkinData.find(drone.picName);
    return skins ? skins->CurrentIndex : -1;
}

void DroneManager::InitConfig(int playerId) {
    // The main player's drone and level come from the user's own data, those of the others from
    // their raid boss record. A player with neither drone nor record changes nothing in the two
    // maps.
    if (playerId == QDefine::DefaultPlayerId) {
        const int droneId = User().equippedDrone;
        if (droneId != kNoDrone) KeepRows(playerId, droneId, QUtil::GetLevelDrone(droneId));
    } else if (const Shared<RaidbossPlayerInfo> mate = RaidbossPlayerInfo::Of(playerId)) {
        if (mate->droneId != kNoDrone) KeepRows(playerId, mate->droneId, mate->droneLevel);
    }
}

void DroneManager::GetConfig(const Handle<PlayerController>& player) {
    const int droneId = User().equippedDrone;
    if (!player || droneId == kNoDrone) return;
    // The drone row is stored even if the drone isn't owned; the ownership test below holds back
    // only the upgrade row. Other players get the main player's drone here, but at the level of
    // their own record.
    IngameDroneConfigs.set(player->playerId, Tables().configDrone()->GetConfigByID(droneId));
    if (!User().Inventory().contains(droneId)) return;
    if (player->IsMain()) return KeepRows(player->playerId, droneId, QUtil::GetLevelDrone(droneId));
    if (const Shared<RaidbossPlayerInfo> mate = RaidbossPlayerInfo::Of(player->playerId))
        KeepRows(player->playerId, droneId, mate->droneLevel);
}

void DroneManager::KeepRows(int playerId, int droneId, int level) {
    const Shared<DroneConfig> drone = Tables().configDrone()->GetConfigByID(droneId);
    // A drone that isn't in the table is stored as null, and the upgrade row is then left as it
    // was. A key in this map is therefore no proof of a row.
    IngameDroneConfigs.set(playerId, drone);
    if (!drone) return;
    IngameUpgradeConfigs.set(playerId,
                             Tables().configUpgradeDrone()->GetConfigByIdLevel(drone->idItem, level));
}

// --- Making them ------------------------------------------------------------------------------------------

void DroneManager::InitDronePrefab(const Handle<PlayerController>& player) {
    if (!player) return;
    InitConfig(player->playerId);
    // Leaving here or below keeps the id and level of the player set up before.
    if (!player->IsMain() && !RaidbossPlayerInfo::Of(player->playerId)) return;
    const Shared<UpgradeDroneRecord> upgrade = IngameUpgradeConfigs.get(player->playerId);
    if (!upgrade || !IngameDroneConfigs.contains(player->playerId)) return;
    DroneId = upgrade->idItem;
    DroneLevel = upgrade->level;
}

void DroneManager::DownloadDrone(int droneId) {
    // One template serves the whole battle: after the first success later ids have no effect.
    if (equipBaseDrone) return;
    const Shared<DroneDataRecord> row = Tables().configDroneData()->GetDroneDataConfigById(droneId);
    if (!row) return;
    const List<std::string> pieces = split(row->battlePrefabPath, '/');
    // The whole path finds it in the bundle by its last piece, and also among what ships.
    if (pieces.size() >= 2)
        equipBaseDrone =
            BundleUtil::LoadGameObjectFromBundle(pieces[pieces.size() - 2], row->battlePrefabPath);
    log::debug(format("InitDronePrefab droneId {0} path {1}", DroneId, row->battlePrefabPath));
}

Handle<BaseDrone> DroneManager::SpawnDrone(const Handle<PlayerController>& player) {
    const Shared<UpgradeDroneRecord> own = player ? IngameUpgradeConfigs.get(player->playerId) : nullptr;
    // The upgrade row comes from InitDronePrefab, so without that call, or without a matching row,
    // there is no drone.
    if (!own) return nullptr;
    // If the main player has a drone equipped, its template is used whoever the spawn is for; the
    // player's own id counts only otherwise.
    DownloadDrone(IsMainEquipDrone() ? User().equippedDrone : own->idItem);
    // Checked on the template, so that no copy is made of something that isn't a drone.
    if (!equipBaseDrone || !equipBaseDrone->component<BaseDrone>()) return nullptr;

    const Handle<BaseDrone> drone = world().copy(equipBaseDrone)->component<BaseDrone>();
    log::debug(format("SpawnDrone droneId {0} path {1}", DroneId, DroneLevel));
    drone->Init(player, *own);
    // Keeps the new drone out of sight until something else moves it.
    drone->object().setPosition(Gameplay::ROVIVU_HIDDEN_PLACE);
    // Uses the id noted by the last set-up, not the row fetched above. The skin index comes from
    // the user's own data and is -1 if none is chosen.
    if (const Shared<DroneConfig> row = Tables().configDrone()->GetConfigByID(DroneId))
        DroneSkills.Init(Tables().configDroneSkin()->GetSkinRecord(row->picName, SkinIndexOf(*row)));
    return drone;
}

DESCRIBE(DroneManager, Component) {}
DESCRIBE(DroneLoader, Component) {}

}  // namespace QProject
