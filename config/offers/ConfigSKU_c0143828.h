#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A store product by the number that saves of earlier versions hold.
struct ConfigSKURecord_c0143828 {
    int id = 0;
    std::string sku;
};

class ConfigSKU_c0143828 : public GConfigDataTable<ConfigSKURecord_c0143828> {
public:
    ConfigSKU_c0143828() : GConfigDataTable("ConfigSKU_c0143828") {}

    bool hasSKU_ById(int id) const { return bool(Find(id)); }
    bool hasSKU_BySKU(std::string_view sku) const { return bool(GetRecord_BySKU(sku)); }
    std::string GetSKU_ById(int id) const;  ///< empty when there is none
    Shared<ConfigSKURecord_c0143828> GetRecord_BySKU(std::string_view sku) const;

private:
    Shared<ConfigSKURecord_c0143828> Find(int id) const;
};

}  // namespace QProject
