#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/Log.h"

namespace QProject {

/// One level of a gun.
struct UpgradeWeaponRecord {
    int idItem = 0;
    int level = 0;
};

class ConfigUpgradeWeapon : public GConfigDataTable<UpgradeWeaponRecord> {
public:
    ConfigUpgradeWeapon() : GConfigDataTable("ConfigUpgradeWeapon") {}

    void ClearLookUps() { UNBUILT("ConfigUpgradeWeapon.ClearLookUps"); }
};

}  // namespace QProject
