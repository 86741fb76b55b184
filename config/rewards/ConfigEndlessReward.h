#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// What the endless mode pays for a wave.
struct ConfigEndlessRewardRecord {
    int Wave = 0;
    int FirstRewardGold = 0;
    int RewardCash = 0;
};

class ConfigEndlessReward : public KeyedTable<ConfigEndlessRewardRecord, int> {
public:
    ConfigEndlessReward() : KeyedTable("ConfigEndlessReward", "Wave") {}
    Shared<Row> GetConfigByWave(int wave) const { return FindByKey(wave); }
    /// Waves past the last one pay like it. False, and nothing set, without a row.
    bool GetRewardByWave(int wave, int& gold, int& cash) const;
};

/// One of the bonuses that the endless mode offers; option 1, 2, 3 ... each has one for every gun.
struct ConfigEndlessRewardRandomRecord {
    std::uint8_t Id = 0;
    std::uint8_t Option = 0;
    std::uint8_t Rate = 0;  ///< percent
    std::uint8_t IdItem = 0;
    std::string ItemName;
    std::uint8_t GunId = 0;  ///< 0: for all guns
    int Number = 0;

    Shared<ConfigEndlessRewardRandomRecord> Clone() const {
        return Shared<ConfigEndlessRewardRandomRecord>::make(*this);
    }
};

class ConfigEndlessRewardRandom : public KeyedTable<ConfigEndlessRewardRandomRecord, std::uint8_t> {
public:
    ConfigEndlessRewardRandom() : KeyedTable("ConfigEndlessRewardRandom", "Id") {}

    RowList GetRewardRandomByGunId(int gunid) const;  ///< one for each option, in order
    static Shared<Row> GetRandomRewardInList(const RowList& rewardlist);

    // For developers: the last option becomes likelier.
    void CheatBoostReward() { ShiftRates(15); }
    void UnCheatBoostReward() { ShiftRates(-15); }

private:
    void ShiftRates(int percent);
};

}  // namespace QProject
