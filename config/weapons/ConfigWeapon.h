#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One gun.
struct ItemConfig {
    int idItem = 0;
    std::string picName;         ///< names the gun in saves and skins
    std::uint8_t isDefault = 0;  ///< not 0: every new player owns it
};

class ConfigWeapon : public GConfigDataTable<ItemConfig> {
public:
    ConfigWeapon() : GConfigDataTable("ConfigItem") {}

    Shared<ItemConfig> GetConfigByID(int idItem) const;
    Shared<ItemConfig> GetConfigByName(std::string_view name) const;
    RowList GetAllConfigDefault() const;
};

}  // namespace QProject
