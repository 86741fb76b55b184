#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// What ranks from `range` on give and cost.
struct ConfigRankUpRecord {
    int id = 0;
    float powerIncrease = 0;  ///< power of the guns for each rank
    int rateStep = 0;
    float rateIncrease = 0;
    int range = 0;
    float costBasePower = 0, costIncreasePower = 0;
    int costCeilingRank = 0, costCeilingNumber = 0;
    float A = 0, B = 0, C = 0;  ///< rank r costs A * r * r + B * r + C
};

class ConfigRankUp : public KeyedTable<ConfigRankUpRecord, int> {
public:
    ConfigRankUp() : KeyedTable("ConfigRankUp", "id") {}
    Shared<Row> GetConfigByUserRank(int userRank) const {
        return FirstWhere([&](const Row& row) { return row.range <= userRank; });
    }
    Shared<Row> GetCurrentConfigByUserRank() const;  ///< none before the first rank
    Shared<Row> GetConfigNextRank() const;
};

/// Weak players meet stronger zombies: a factor by their power, as a part of what the battle suggests.
struct ConfigLimitWinRateRecord {
    float PowerRate = 0;
    float BiasHPIncrease = 0;  ///< for players below that rate
};

class ConfigLimitWinRate : public GConfigDataTable<ConfigLimitWinRateRecord> {
public:
    ConfigLimitWinRate() : GConfigDataTable("ConfigLimitWinRate") {}

    // Kept in the settings, and read once in a run.
    static bool Enable();
    static void SetEnable(bool value);
    static int MissionUnlock();  ///< -1: from the start

    float GetBiasHPIncreaseByPowerRate(float rate, int missionid) const;
};

}  // namespace QProject
