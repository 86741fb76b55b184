#pragma once

#include <limits>

#include "config/LevelTable.h"

namespace QProject {

/// One level of armour; all kinds share the ladder.
struct ConfigUpgradeArmorRecord {
    int level = 0;
    std::uint8_t treeUpgrade = 0;
    float valueArmor = 0;  ///< added to the armour's own value
    int percentReduce = 0;
    std::uint8_t priceType = 0;  ///< 0 cash, 1 gold
    int price = 0;
};

class ConfigUpgradeArmor : public LevelTable<ConfigUpgradeArmorRecord, int> {
public:
    ConfigUpgradeArmor() : LevelTable("ConfigUpgradeArmor", "level", &ConfigUpgradeArmorRecord::level) {}
    Shared<ConfigUpgradeArmorRecord> GetConfig(int level) { return FindLevel(level); }
    bool ContainsLevel(int /*level*/) const { return true; }
    int GetMaxLevel() const { return std::numeric_limits<int>::max(); }

protected:
    void Grow(ConfigUpgradeArmorRecord& row, const ConfigUpgradeArmorRecord& loop, int past) const override;
};

struct ConfigPlayerArmorRecord {
    int ID = 0;
    std::string name;
    int price = 0;
    int iTypePrice = 0;
    float armor = 0;  ///< without upgrades
    std::string image;
    int treeUpgrade = 0;

    static Shared<ConfigUpgradeArmorRecord> GetInfoUpgradeArmor(int level);
    static Shared<ConfigUpgradeArmorRecord> GetConfig(int curentlevel) {
        return GetInfoUpgradeArmor(curentlevel);
    }
    static constexpr int GetMaxLevelUpgrade() { return std::numeric_limits<int>::max(); }
    double GetTotalArmor(int level) const;
    /// What is left of the armour, 1 being all.
    double GetRemainDurability(double currentDurability, int level) const;
    int GoldRepair(double currentDurability, int level) const;  ///< price of a full repair
    /// Whether the player can pay for the level. If not, the missing money is offered for sale.
    bool CanUpgrade(int level) const;
};

class ConfigPlayerArmor : public KeyedTable<ConfigPlayerArmorRecord, int> {
public:
    static constexpr int kFirstAfterMission = 10;  ///< won, it gives the first piece to whoever has none

    ConfigPlayerArmor() : KeyedTable("ConfigPlayerArmor", "ID") {}
    Shared<ConfigPlayerArmorRecord> GetConfigPlayerRecordByID(int ID) const { return FindByKey(ID); }
    const RowList& GetAllConfigRecord() const { return records; }
};

}  // namespace QProject
