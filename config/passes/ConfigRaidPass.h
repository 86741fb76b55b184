#pragma once

#include "config/GConfigDataTable.h"
#include "config/passes/RaidPassReward.h"

namespace QProject {

enum class EventID : std::int32_t;

/// What the tables of all passes answer. Rows are tiers; a level is a tier's number.
template <class Row>
class TierTable : public KeyedTable<Row, int> {
public:
    using typename KeyedTable<Row, int>::RowList;

    RowList GetTotalConfigsUpToTier(int tier) const {
        return this->AllWhere([tier](const Row& row) { return row.level <= tier; });
    }
    Shared<Row> GetConfigByTier(int tier) const { return this->FirstWith(&Row::level, tier); }
    /// That with the highest ID; none in an empty table.
    Shared<Row> GetConfigHighestTier() const {
        Shared<Row> highest;
        for (const Shared<Row>& row : this->records) {
            if (!highest || row->ID > highest->ID) highest = row;
        }
        return highest;
    }
    /// The one that the player reaches next in that pass; none after the last. The first row is where a pass
    /// begins, but for that of the head-shot master.
    Shared<Row> GetConfigNextTier(EventID event) const;
    /// Which of the tiers with a skin has that ID, from 0; -1 without one.
    int GetPremiumPassSkinOrder(int id) const;
    /// All that the pass's buyers can get, by kind.
    OrderedMap<std::string, RaidPassReward> GetPremiumPassReward() const;

protected:
    explicit TierTable(std::string name) : KeyedTable<Row, int>(std::move(name), "ID") {}
};

/// A tier of the raid pass or of the daily pass.
struct ConfigRaidPassRecord {
    int ID = 0;
    std::string Reward1;  ///< free; the kinds are those of RaidPassReward
    int Value1 = 0;
    std::string ItemId1;
    std::string Reward2;  ///< for those who have bought the pass
    int Value2 = 0;
    std::string ItemId2;
    std::string Description;    ///< numbers of texts, separated by ";"
    int level = 0;              ///< the tier
    int tierCost = 0;           ///< gold
    int exp = 0;                ///< that lead here from the tier below
    bool triggerOffer = false;  ///< who claims here without the pass is offered it

    RaidPassReward FreeReward() const { return {Reward1, Value1, ItemId1, {}}; }
    RaidPassReward PremiumReward() const { return {Reward2, Value2, ItemId2, {}}; }
    List<RaidPassReward> PremiumRewards() const { return {PremiumReward()}; }
    List<RaidPassReward> AllRewards() const { return PremiumRewards(); }  ///< that may be skins
};

class ConfigRaidPass : public TierTable<ConfigRaidPassRecord> {
public:
    ConfigRaidPass() : TierTable("ConfigRaidPass") {}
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
