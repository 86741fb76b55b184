/*
 * Puts the rows of variant tables into a base table. Battles are replaced by position, while
 * missions and environments are first removed by mission number and then appended. Rows are
 * shared, not copied, so a later change to one shows in both tables.
 */
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigEnvironmentPosition.h"
#include "engine/base/OrderedSet.h"

namespace QProject {

namespace {

/// Drops what the base table says of the missions that `source` has.
template <class Table>
void RemoveMissionsOf(const Table& source, Table& des) {
    OrderedSet<int> missions;
    for (const auto& row : source) missions.add(row->Mission);
    // One variant row is enough to drop all base rows of its mission.
    des.records.removeWhere([&](const auto& row) { return missions.contains(row->Mission); });
}

}  // namespace

void ConfigManager::MergeConfigBattle(const QProject::ConfigBattle& source, QProject::ConfigBattle& des) {
    // Battle 5 goes to records[4]; when two source rows have the same number, the later one stays.
    for (const Shared<BattleConfig>& battle : source) des.records[battle->battleInfoID - 1] = battle;
}

void ConfigManager::MergeConfigMission(const List<Shared<QProject::ConfigMission>>& source,
                                       QProject::ConfigMission& des) {
    // All first: two sources may have waves of the same mission.
    for (const auto& table : source) RemoveMissionsOf(*table, des);
    for (const auto& table : source) des.records.addRange(table->records);
}

void ConfigManager::MergeConfigBattleEnvironment(const QProject::ConfigBattleEnvironment& source,
                                                 QProject::ConfigBattleEnvironment& des) {
    RemoveMissionsOf(source, des);
    des.records.addRange(source.records);
}

}  // namespace QProject
