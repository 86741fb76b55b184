#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class BaseDrone;
class ConfigDroneData;
class PlayerController;
struct DroneConfig;
struct DroneSkinRecord;
struct UpgradeDroneRecord;

/// Says which drone each player of a battle brings and how strong it is, and makes it. Lives with its scene.
class DroneManager : public Component {
public:
    static constexpr int kNoDrone = -1;

    /// What the drone's skin can do.
    struct DroneSkill {
        Shared<DroneSkinRecord> config;
        float windWallRate = 0;  ///< percent of the hits
        float windWallDmgRate = 0;
        float windWallDelayMin = 0;    ///< seconds between two
        float windWallTimerCount = 0;  ///< scaled time before which none is raised

        void Init(const Shared<DroneSkinRecord>& skin);
        /// Rolls whether a drone's hit raises the wind wall. A gun with that skill shares its wait.
        bool HasWindWallSkill();
    };

    static Handle<DroneManager> Instance();

    int DroneId = 1, DroneLevel = 1;  ///< of the player who was set up last
    DroneSkill DroneSkills;
    // By player.
    OrderedMap<int, Shared<UpgradeDroneRecord>> IngameUpgradeConfigs;
    OrderedMap<int, Shared<DroneConfig>> IngameDroneConfigs;
    Handle<SceneObject> equipBaseDrone;  ///< the first template that was loaded serves for all

    Shared<DroneConfig> MainPlayerDrone();  ///< none while none is equipped
    static bool IsMainEquipDrone();
    static bool IsEquipDrone(const Handle<PlayerController>& player);
    static int SkinIndexOf(const DroneConfig& drone);  ///< that the player has chosen; -1: has none

    // A player's set-up is followed directly by its spawn.
    void InitDronePrefab(const Handle<PlayerController>& player);
    Handle<BaseDrone> SpawnDrone(const Handle<PlayerController>& player);  ///< none when something is missing

    void InitConfig(int playerId);  ///< looks up the player's two rows
    /// The same with the main player's drone for everybody, and only when that is owned.
    void GetConfig(const Handle<PlayerController>& player);
    void DownloadDrone(int droneId);  ///< loads the template, unless there is one

private:
    void KeepRows(int playerId, int droneId, int level);
};

/// Names the table that drones are loaded by.
class DroneLoader : public Component {
public:
    Shared<ConfigDroneData> data;
    void Load(int /*id*/) {}
};

}  // namespace QProject
