/*
 * Declares the reward row of a player level and its table, which leaves the search for a level to
 * LevelTable and supplies just the rule for growing a row.
 */
#pragma once

#include "config/LevelTable.h"

namespace QProject {

/// What reaching a player level gives.
struct LevelUpConfig {
    std::uint8_t level = 0;
    std::uint8_t idNameRank = 0;
    int gameMoney = 0;
    std::uint8_t payMoney = 0;
    std::uint8_t boostID = 0;
    std::string iconName;
    std::uint8_t boostNum = 0;
};

class ConfigLevelUp : public LevelTable<LevelUpConfig, std::uint8_t> {
public:
    ConfigLevelUp() : LevelTable("ConfigLevelUp", "level", &LevelUpConfig::level) {}
    Shared<LevelUpConfig> GetConfigByLevel(std::uint8_t level) { return FindLevel(level); }
    int maxLevelConfig() const { return count(); }  ///< levels that the file lists

protected:
    // Changes gameMoney alone; payMoney and the boost fields stay as they come in `row`.
    void Grow(LevelUpConfig& row, const LevelUpConfig& loop, int past) const override;
};

}  // namespace QProject
