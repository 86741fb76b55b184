#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A store product by its name.
struct ConfigSKURecord {
    std::string sku;
    std::string type;
    float price = 0;
};

class ConfigSKU : public KeyedTable<ConfigSKURecord, std::string> {
public:
    ConfigSKU() : KeyedTable("ConfigSKU", "sku") {}
    Shared<Row> GetRecord_BySKU(std::string_view sku) const { return FindByKey(sku); }
    bool HasSKU(std::string_view sku) const { return bool(GetRecord_BySKU(sku)); }
};

/// A store product by the number that saves of earlier versions hold.
struct ConfigSKURecord_c0143828 {
    int id = 0;
    std::string sku;
};

class ConfigSKU_c0143828 : public GConfigDataTable<ConfigSKURecord_c0143828> {
public:
    ConfigSKU_c0143828() : GConfigDataTable("ConfigSKU_c0143828") {}

    bool hasSKU_ById(int id) const { return bool(FirstWith(&Row::id, id)); }
    bool hasSKU_BySKU(std::string_view sku) const { return bool(GetRecord_BySKU(sku)); }
    std::string GetSKU_ById(int id) const {  ///< empty when there is none
        const Shared<Row> product = FirstWith(&Row::id, id);
        return product ? product->sku : "";
    }
    Shared<Row> GetRecord_BySKU(std::string_view sku) const { return FirstWith(&Row::sku, sku); }
};

}  // namespace QProject
