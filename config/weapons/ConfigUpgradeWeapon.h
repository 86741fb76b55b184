#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/Log.h"

namespace QProject {

/// One level of a gun.
struct UpgradeWeaponRecord {
    int idItem = 0;
    int level = 0;
    int price = 0;  ///< cash for reaching it
};

class ConfigUpgradeWeapon : public GConfigDataTable<UpgradeWeaponRecord> {
public:
    ConfigUpgradeWeapon() : GConfigDataTable("ConfigUpgradeWeapon") {}

    /// Any level of the gun that is about that strong, or weaker than that.
    Shared<UpgradeWeaponRecord> GetLevelNearDPS(int /*gunid*/, float /*dps*/, float /*percent*/,
                                                bool /*weakerDps*/) const {
        UNBUILT("ConfigUpgradeWeapon.GetLevelNearDPS");
        return nullptr;
    }
    Shared<UpgradeWeaponRecord> GetConfigByIdLevel(int /*idItem*/, int /*level*/) {
        UNBUILT("ConfigUpgradeWeapon.GetConfigByIdLevel");
        return nullptr;
    }
    void ClearLookUps() { UNBUILT("ConfigUpgradeWeapon.ClearLookUps"); }
};

}  // namespace QProject
