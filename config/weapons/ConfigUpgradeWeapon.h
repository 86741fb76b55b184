#pragma once

#include "config/GConfigDataTable.h"
#include "config/weapons/UpgradeWeaponRecord.h"

namespace QProject {

/// Every gun at every level. Guns have no last level: what lies above the written ones is worked out from the
/// last of them, once, and is then the same object for everybody.
class ConfigUpgradeWeapon : public GConfigDataTable<UpgradeWeaponRecord> {
public:
    ConfigUpgradeWeapon() : GConfigDataTable("ConfigUpgradeItem") {}

    /// None for an unknown gun, and above the last written level of a gun that has no increments.
    Shared<UpgradeWeaponRecord> GetConfigByIdLevel(int idItem, int level);
    int GetMaxLevelByIdConfig(int idItem);  ///< the last written one; 0 without any
    int GetConfigLevelMaxById(int idItem) const;

    double GetWeaponPower(UpgradeWeaponRecord& gun) const;
    /// Any level of the gun that is about that strong, or weaker than that.
    Shared<UpgradeWeaponRecord> GetLevelNearDPS(int gunid, float dps, float percent, bool weakerDps) const;

    void ClearLookUps();

protected:
    void OnDataLoaded() override { ClearLookUps(); }

private:
    Shared<UpgradeWeaponRecord> LevelBeyond(int idItem, int level);

    OrderedMap<int, OrderedMap<int, Shared<Row>>> dicIDItemLevelConfig;  ///< gun -> level -> row
    OrderedMap<int, int> maxLevelById;
};

/// What each level above the last written one adds to a gun.
struct UpgradeWeaponLoopInfiRecord {
    std::uint8_t idItem = 0;
    int price = 0;
    double damage = 0;
    int param1 = 0, param2 = 0;
    std::uint8_t param3 = 0, param4 = 0;
    int AmmoGainOH100 = 0;
    int GiaSuaSungOH100 = 0;
};

class ConfigUpgradeWeaponLoopInfi : public KeyedTable<UpgradeWeaponLoopInfiRecord, std::uint8_t> {
public:
    ConfigUpgradeWeaponLoopInfi() : KeyedTable("ConfigUpgradeWeaponLoopInfi", "idItem") {}
    Shared<Row> GetConfigByID(std::uint8_t idItem) const { return FindByKey(idItem); }
};

}  // namespace QProject
