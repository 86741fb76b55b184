/*
 * Gives a drone's figures at a level, also at levels that have no row. Rows are sorted by drone
 * and level on first use; a missing level is built from a copy of the highest row plus so many
 * steps of the endless table, then kept. Loading clears both caches. The const lookups write to
 * them, so for threads they count as writes.
 */
#include "config/drones/ConfigUpgradeDrone.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(DroneDataRecord) {
    FIELDS(droneId, battlePrefabPath);
}
DESCRIBE(UpgradeDroneRecord) {
    FIELDS(idItem, level, damage, dameTaken, idleTime, moveTime, bulletsPerMove, clipSize, deplayPerShot,
           moveSpeed, RadaRange, AttackRange, progressShow, price, normalPart, specialType, specialPart,
           delayTime, deployTime);
}
DESCRIBE(UpgradeDroneLoopInfiRecord) {
    FIELDS(idItem, price, normalPart, specialType, specialPart, damage, delayTime, deployTime, param3, param4,
           AmmoGainOH100);
}
static const RegisterTable<ConfigDroneData> kConfigDroneData("ConfigDroneData");
// The constructor gives its base another name, ConfigUpgradeDroneItem, so a rename has to look at
// both strings.
static const RegisterTable<ConfigUpgradeDrone> kConfigUpgradeDrone("ConfigUpgradeDrone");
static const RegisterTable<ConfigUpgradeDroneLoopInfi> kDroneLoopInfi("ConfigUpgradeDroneLoopInfi");

namespace {

// Changes row in place, which must start as a copy of the highest row. For a missing level below
// the highest, levels is negative and the steps are taken off.
void AddDroneLevels(UpgradeDroneRecord& row, const UpgradeDroneLoopInfiRecord& step, int levels) {
    constexpr int kMost = std::numeric_limits<int>::max();
    constexpr float kShortestRest = 5;
    row.normalPart += step.normalPart * levels;
    row.specialPart += step.specialPart * levels;
    // Widened before multiplying so that it can't overflow: 2,000,000,000 plus 5 steps of
    // 100,000,000 is 2,500,000,000, more than an int holds, and becomes the largest int.
    const std::int64_t price = row.price + std::int64_t(step.price) * levels;
    row.price = price < 0 || price > kMost ? kMost : int(price);
    row.damage += step.damage * float(levels);
    if (row.damage < 0) row.damage = float(kMost);
    // Steps may shorten the rest, but not below 5 seconds: 12 with 5 steps of -2 would be 2 and
    // becomes 5.
    row.delayTime = std::max(row.delayTime + float(step.delayTime * levels), kShortestRest);
    row.deployTime += float(step.deployTime * levels);
}

}  // namespace

void ConfigUpgradeDrone::OnDataLoaded() {
    GConfigDataTable::OnDataLoaded();
    // Both caches hold results from the rows of an earlier load, which would otherwise still be
    // served after a reload.
    dicIDItemLevelConfig.clear();
    maxLevelById.clear();
    log::debug(format("UpgradeDroneRecord record count = {0}", count()));
}

int ConfigUpgradeDrone::GetMaxLevelByIdConfig(int droneId) const {
    if (const int* known = maxLevelById.find(droneId)) return *known;
    int highest = 0;
    // Scans the table and not the level cache, so levels that were worked out never raise the
    // maximum.
    for (const Shared<Row>& row : AllWith(&Row::idItem, droneId)) highest = std::max(highest, row->level);
    return maxLevelById.add(droneId, highest);
}

ConfigUpgradeDrone::Levels& ConfigUpgradeDrone::LevelsOf(int droneId) const {
    // The result refers into the cache, so what GetConfigByIdLevel adds to it is found by the next
    // call.
    if (Levels* known = dicIDItemLevelConfig.find(droneId)) return *known;
    Levels& levels = dicIDItemLevelConfig.add(droneId, {});
    for (const Shared<Row>& row : AllWith(&Row::idItem, droneId)) levels.set(row->level, row);
    return levels;
}

Shared<UpgradeDroneRecord> ConfigUpgradeDrone::GetConfigByIdLevel(int droneId, int level) const {
    if (droneId < 1) return nullptr;
    Levels& levels = LevelsOf(droneId);
    // Finds rows of the table as well as levels worked out before.
    if (const Shared<Row>* known = levels.find(level)) return *known;
    const Shared<Row> highest = levels.get(GetMaxLevelByIdConfig(droneId));
    if (!highest) return nullptr;
    const auto step = Tables().configUpgradeDroneLoopInfi()->GetConfigByID(droneId);
    if (!step) return nullptr;
    // The highest row is shared with the table; changing it directly would spoil that level and
    // all later sums.
    const Shared<Row> row = highest->Clone();
    row->level = level;
    // Level 25 with a highest row of 20 adds 5 steps.
    AddDroneLevels(*row, *step, level - highest->level);
    return levels.add(level, row);
}

}  // namespace QProject
