#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One skin of a gun.
struct WeaponSkinRecord {
    std::string picName;          ///< of the gun
    int index = 0;                ///< 0 is the gun without a skin
    std::uint16_t numOfPart = 0;  ///< parts that make it complete
};

class ConfigWeaponSkin : public GConfigDataTable<WeaponSkinRecord> {
public:
    ConfigWeaponSkin() : GConfigDataTable("ConfigWeaponSkin") {}

    /// By skin index; of two rows for one skin the later counts.
    OrderedMap<int, Shared<WeaponSkinRecord>> GetSkinRecords(std::string_view picName) const;
};

}  // namespace QProject
