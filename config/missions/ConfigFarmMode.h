/*
 * Defines the rows of two farm mode tables and finds them by row id or by battle number. Both row
 * types give a boss position and a player position for a battle, but only the first also names the
 * boss and a place.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A battle of the farm mode: one boss at a chosen place.
struct ConfigBattleFarmModeRecord {
    int id = 0;
    int battleInfoId = 0;
    std::uint16_t bossId = 0;
    std::uint8_t idPosition = 0;
    int bossPosition = 0;
    std::uint16_t playerPositionId = 0;
};

class ConfigBattleFarmMode : public KeyedTable<ConfigBattleFarmModeRecord, int> {
public:
    ConfigBattleFarmMode() : KeyedTable("ConfigBattleFarmMode", "id") {}
    Shared<Row> GetRecordById(int id) const { return FirstWith(&Row::id, id); }
    // battleInfoId is not the key of the table, so should several rows share it, the first one is
    // returned.
    Shared<Row> GetRecordByBattleId(int battleInfoId) const {
        return FirstWith(&Row::battleInfoId, battleInfoId);
    }
};

struct ConfigMissionFarmModeRecord {
    int id = 0;
    int battleInfoId = 0;
    int bossPosition = 0;
    std::uint16_t playerPositionId = 0;
};

class ConfigMissionFarmMode : public KeyedTable<ConfigMissionFarmModeRecord, int> {
public:
    ConfigMissionFarmMode() : KeyedTable("ConfigMissionFarmMode", "id") {}
    Shared<Row> GetConfigById(int id) const { return FirstWith(&Row::id, id); }
    Shared<Row> GetConfigByBattleInfoId(int battleInfoId) const {
        return FirstWith(&Row::battleInfoId, battleInfoId);
    }
};

}  // namespace QProject
