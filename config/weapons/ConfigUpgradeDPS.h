/*
 * Holds two tables that are each looked up by one number: strength and price by upgrade level, and
 * the placement of the upgrade effects by gun. Each constructor hands KeyedTable the name of the
 * record field that serves as key, and the getter passes its argument on to FindByKey, so name and
 * field belong together.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

struct UpgradeDPSRecord {
    int level = 0;
    double dps = 0;
    int price = 0;
};

class ConfigUpgradeDPS : public KeyedTable<UpgradeDPSRecord, int> {
public:
    ConfigUpgradeDPS() : KeyedTable("ConfigUpgradeDPS", "level") {}
    Shared<Row> GetConfigByLevel(int level) const { return FindByKey(level); }
};

/// Where the upgrade screen plays its effects over a gun.
struct ConfigWeaponUpgradeEffectRecord {
    int idItem = 0;
    std::string picName;
    float timeprocess = 0;
    int finaleffectx = 0, finaleffecty = 0;
    int finaleffectscalex = 0, finaleffectscaley = 0, finaleffectscalez = 0;
    int smokeeffectx = 0, smokeeffecty = 0;
    int smokeeffectscalex = 0, smokeeffectscaley = 0, smokeeffectscalez = 0;
};

class ConfigWeaponUpgradeEffect : public KeyedTable<ConfigWeaponUpgradeEffectRecord, int> {
public:
    ConfigWeaponUpgradeEffect() : KeyedTable("ConfigWeaponUpgradeEffect", "idItem") {}
    Shared<Row> GetConfigByID(int itemid) const { return FindByKey(itemid); }
};

}  // namespace QProject
