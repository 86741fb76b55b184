#pragma once

#include "config/passes/ConfigRaidPass.h"

namespace QProject {

/// A tier of the season pass or of the head-shot master: free rewards, and those for who bought the pass.
struct ConfigSeasonPassRecord : RewardSlots<1>, RewardSlots<2> {
    int ID = 0;
    std::string Description;  ///< numbers of texts, separated by ";"
    int level = 0;            ///< the tier
    int tierCost = 0;         ///< gold
    int exp = 0;              ///< that lead here from the tier below
    bool triggerOffer = false;

    List<RaidPassReward> listFreeRewards, listPremiumRewards;
    /// Skins are numbered in the table: which those are, and whether they are paid in gold, is settled by the
    /// player's season.
    void InitListRewards();
    void ParseData() { InitListRewards(); }

    const List<RaidPassReward>& PremiumRewards() const { return listPremiumRewards; }
    List<RaidPassReward> AllRewards() const;
};

class ConfigSeasonPass : public TierTable<ConfigSeasonPassRecord> {
public:
    ConfigSeasonPass() : TierTable("ConfigSeasonPass") {}
};

}  // namespace QProject
