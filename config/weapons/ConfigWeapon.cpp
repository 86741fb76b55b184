#include "config/weapons/ConfigWeapon.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigWeapon> kConfigWeapon("ConfigWeapon");

Shared<ItemConfig> ConfigWeapon::GetConfigByID(int idItem) const {
    const auto* row = records.find([&](const auto& gun) { return gun->idItem == idItem; });
    return row ? *row : nullptr;
}

Shared<ItemConfig> ConfigWeapon::GetConfigByName(std::string_view name) const {
    const auto* row = records.find([&](const auto& gun) { return gun->picName == name; });
    return row ? *row : nullptr;
}

ConfigWeapon::RowList ConfigWeapon::GetAllConfigDefault() const {
    RowList guns;
    for (const Shared<ItemConfig>& gun : records) {
        if (gun->isDefault != 0) guns.add(gun);
    }
    return guns;
}

}  // namespace QProject
