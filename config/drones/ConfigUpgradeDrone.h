#pragma once

#include <cstdint>
#include <string>

#include "config/GConfigDataTable.h"

namespace QProject {

/// What a drone is made from in a battle.
struct DroneDataRecord {
    int droneId = 0;
    std::string battlePrefabPath;  ///< ends with "bundle/asset"
};

class ConfigDroneData : public KeyedTable<DroneDataRecord, int> {
public:
    ConfigDroneData() : KeyedTable("ConfigDroneData", "droneId") {}
    Shared<Row> GetDroneDataConfigById(int droneId) const { return FindByKey(droneId); }
};

/// A drone at one level. Times are in seconds.
struct UpgradeDroneRecord {
    std::uint8_t idItem = 0;
    int level = 0;
    float damage = 0;  ///< percent on top of the damage of the player's gun
    std::uint8_t dameTaken = 0;
    float idleTime = 0;
    float moveTime = 0;  ///< it hovers so long before it looks for targets again
    int bulletsPerMove = 0, clipSize = 0;
    float deplayPerShot = 0;
    float moveSpeed = 0;
    float RadaRange = 0;       ///< around its player, in which it looks for targets
    float AttackRange = 0;     ///< of its gun
    std::string progressShow;  ///< the shop's three bars: "1:2:3;1:2:3;1:2:3"
    int price = 0, normalPart = 0, specialType = 0, specialPart = 0;
    float delayTime = 0;   ///< of its rest
    float deployTime = 0;  ///< of its fight

    Shared<UpgradeDroneRecord> Clone() const { return Shared<UpgradeDroneRecord>::make(*this); }
};

class ConfigUpgradeDrone : public GConfigDataTable<UpgradeDroneRecord> {
public:
    ConfigUpgradeDrone() : GConfigDataTable("ConfigUpgradeDroneItem") {}

    int GetMaxLevelByIdConfig(int droneId) const;  ///< 0 for a drone without rows
    /// A level without a row is worked out from the highest one; none when that can't be done.
    Shared<Row> GetConfigByIdLevel(int droneId, int level) const;

protected:
    void OnDataLoaded() override;

private:
    using Levels = OrderedMap<int, Shared<Row>>;
    Levels& LevelsOf(int droneId) const;

    // By drone, filled when first asked for.
    mutable OrderedMap<int, Levels> dicIDItemLevelConfig;
    mutable OrderedMap<int, int> maxLevelById;
};

/// What each level beyond a drone's highest adds.
struct UpgradeDroneLoopInfiRecord {
    std::uint8_t idItem = 0;
    int price = 0, normalPart = 0, specialType = 0, specialPart = 0;
    float damage = 0;
    int delayTime = 0, deployTime = 0;
    std::uint8_t param3 = 0, param4 = 0;
    int AmmoGainOH100 = 0;
};

class ConfigUpgradeDroneLoopInfi : public KeyedTable<UpgradeDroneLoopInfiRecord, std::uint8_t> {
public:
    ConfigUpgradeDroneLoopInfi() : KeyedTable("ConfigUpgradeDroneLoopInfi", "idItem") {}
    Shared<Row> GetConfigByID(int droneId) const { return FindByKey(std::uint8_t(droneId)); }
};

}  // namespace QProject
