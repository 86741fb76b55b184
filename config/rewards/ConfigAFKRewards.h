/*
 * Holds the idle rewards, found by their ID.
 */
#pragma once

#include "config/GConfigDataTable.h"
#include "config/rewards/RewardTypes.h"

namespace QProject {

/// What idle time gives.
struct AFKRewardRecord {
    int ID = 0;
    std::string strRewardType;
    int Amount = 0;
    int Mins = 0;
    std::uint8_t show = 0;

    // Not a table column: ParseData derives it from strRewardType, and until then it reads Cash1.
    SpinnerRewardType RewardType = SpinnerRewardType::Cash1;
    void ParseData();
};

class ConfigAFKRewards : public KeyedTable<AFKRewardRecord, int> {
public:
    ConfigAFKRewards() : KeyedTable("ConfigAFKRewards", "ID") {}
    Shared<AFKRewardRecord> GetConfigByID(int id) const { return FindByKey(id); }
};

}  // namespace QProject
