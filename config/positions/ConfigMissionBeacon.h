/*
 * Describes what stands or appears on a map: beacons to defend, placements of zombies, fences and
 * decoration. Each table is keyed by its own number, and beacons and decoration can also be listed
 * by mission or map, which many rows may share. Such lists hold the table's own rows, not copies.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A beacon that a mission charges and the player defends.
struct ConfigMissionBeaconRecord {
    int ID = 0;
    int Mission = 0;
    int HP = 0;
    int PositionId = 0;
    float Speed = 0;
    float ChargeTime = 0;
};

class ConfigMissionBeacon : public KeyedTable<ConfigMissionBeaconRecord, int> {
public:
    ConfigMissionBeacon() : KeyedTable("ConfigMissionBeacon", "ID") {}
    RowList GetConfigByMission(int missionID) const { return AllWith(&Row::Mission, missionID); }
    // Call this on the result of GetConfigByMission before changing HP or other values; otherwise
    // the change would stay in the table for the next battle.
    static RowList CloneMission(const RowList& listconfig);
};

/// Where the zombies of a mission of the level design appear and walk. The battle set-up reads the texts.
struct ConfigLevelDesignPositionRecord {
    int ID = 0;
    int Mission = 0;
    std::string SpawnPoint;
    std::string JumpPoint;
    std::string TopWallPoint1;
    std::string TopWallPoint2;
    // The points and paths stay unparsed texts here, so a malformed one is not noticed when the
    // table is read.
    std::string WayPoint;
    std::uint16_t AppearType = 0;
    std::uint16_t WayPointActionType = 0;
    std::uint16_t WayPointPathType = 0;
    std::string FlyingPath;
    std::string ExtentData;
};

class ConfigLevelDesignPosition : public KeyedTable<ConfigLevelDesignPositionRecord, int> {
public:
    // The data goes by another name than the class, which is registered as
    // ConfigLevelDesignPosition. Both names have to be kept in step with their users.
    ConfigLevelDesignPosition() : KeyedTable("ConfigRovivuPlacement", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

struct FenceConfig {
    int idFence = 0;
    int HP = 0;
};

class ConfigFence : public KeyedTable<FenceConfig, int> {
public:
    ConfigFence() : KeyedTable("ConfigFence", "idFence") {}
    Shared<FenceConfig> GetFenceBygId(int idFence) const { return FindByKey(idFence); }
};

/// Something that only decorates a map.
struct DecorRecord {
    int decorID = 0;
    std::string decorName;
    int mapID = 0;
    std::string mapName;
    float posX = 0, posY = 0, posZ = 0;
};

class ConfigDecor : public KeyedTable<DecorRecord, int> {
public:
    ConfigDecor() : KeyedTable("ConfigDecor", "decorID") {}
    Shared<DecorRecord> GetIDDecor(int decorID) const { return FindByKey(decorID); }
    RowList GetDecorByMapID(int mapID) const { return AllWith(&Row::mapID, mapID); }
};

}  // namespace QProject
