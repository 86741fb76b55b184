#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A tier of the raid pass or of the daily pass.
struct ConfigRaidPassRecord {
    int ID = 0;
    std::string Reward1;  ///< free; the kinds are those of RaidPassReward
    int Value1 = 0;
    std::string ItemId1;
    std::string Reward2;  ///< for those who have bought the pass
    int Value2 = 0;
    std::string ItemId2;
    std::string Description;  ///< numbers of texts, separated by ";"
    int level = 0;            ///< the tier
    int tierCost = 0;         ///< gold
    int exp = 0;              ///< that lead here from the tier below
    bool triggerOffer = false;
};

class ConfigRaidPass : public KeyedTable<ConfigRaidPassRecord, int> {
public:
    ConfigRaidPass() : KeyedTable("ConfigRaidPass", "ID") {}

    Shared<Row> GetConfigByTier(int tier) const { return FirstWith(&Row::level, tier); }
    Shared<Row> GetConfigHighestTier() const;  ///< none in an empty table
};

/// What can be earned again and again after the last tier.
struct ConfigPassLoopRewardRecord {
    int ID = 0;
    std::string Reward;  ///< cash, gold or box
    int Value = 0;
    int ItemID = 0;  ///< of the box
    std::string Description;
    int rewardLimit = 0;  ///< times in a season
    int exp = 0;          ///< that each one costs
};

class ConfigPassLoopReward : public KeyedTable<ConfigPassLoopRewardRecord, int> {
public:
    ConfigPassLoopReward() : KeyedTable("ConfigPassLoopReward", "ID") {}
    Shared<Row> GetConfigById(int id) const { return FindByKey(id); }
};

}  // namespace QProject
