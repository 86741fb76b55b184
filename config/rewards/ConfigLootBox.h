/*
 * Holds the settings of loot boxes and two tables of supply station rewards. A loot box carries
 * its rewards twice: as text in the Reward strings and as numbers that ParseData takes out of
 * them. Loot boxes are found by their key, one row for a type, while the supply station tables
 * return a list of rows, because there an id stands for a group.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct ConfigLootBoxRecord {
    std::uint8_t Type = 0;
    int DropRate = 0;
    std::uint16_t TimeOpen = 0;
    std::uint16_t SkipMinsPerGold = 0;  ///< minutes of waiting that a gold saves
    std::string RewardCash, RewardGold, RewardBoost, RewardConsumable, RewardSkinPart;  ///< see ParseData

    // Still 0 until ParseData has run, so read these ranges only after it.
    int MinCash = 0, MaxCash = 0;
    int MinGold = 0, MaxGold = 0;
    int RateBoost = 0, MinBoost = 0, MaxBoost = 0;
    int RateConsumable = 0, MinConsumable = 0, MaxConsumable = 0;
    int NumofTypeSkinPart = 0, MinNumofSkinPart = 0, MaxNumofSkinPart = 0;
    /// Moves the lists of numbers to the fields above.
    void ParseData();
    void PrintDebug() const;  ///< to the developers' log
};

class ConfigLootBox : public KeyedTable<ConfigLootBoxRecord, std::uint8_t> {
public:
    ConfigLootBox() : KeyedTable("ConfigLootBox", "Type") {}
    // The key has 8 bits: a larger number wraps before the search, so 256 would ask for box 0.
    Shared<Row> GetConfigById(std::uint8_t boxid) const { return FindByKey(boxid); }
};

// --- Supply station ---------------------------------------------------------------------------------------

struct SupplyStaionRewardRecord {
    int id = 0;  ///< the group of rewards
    int item = 0;
    int min = 0, max = 0;
    int rate = 0;
};

class ConfigSupplyStationRewards : public GConfigDataTable<SupplyStaionRewardRecord> {
public:
    ConfigSupplyStationRewards() : GConfigDataTable("ConfigSupplyStationRewards") {}
    // Rows of one group share the id, hence a list and not a single row.
    RowList GetRecordsById(int id) const { return AllWith(&Row::id, id); }
};

struct SupplyStaionRewardLoopRecord {
    int id = 0;
    int item = 0;
    int rollfrom = 0, rollto = 0;
    int min = 0, max = 0;
};

class ConfigSupplyStationRewardsLoop : public GConfigDataTable<SupplyStaionRewardLoopRecord> {
public:
    ConfigSupplyStationRewardsLoop() : GConfigDataTable("ConfigSupplyStationRewardsLoop") {}
    RowList GetRecordsById(int id) const { return AllWith(&Row::id, id); }
};

}  // namespace QProject
