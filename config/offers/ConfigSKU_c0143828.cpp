/*
 * Looks up store products by number or by name, with a null row or an empty name when nothing
 * matches.
 */
#include "config/offers/ConfigSKU_c0143828.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSKURecord_c0143828) {
    FIELDS(id, sku);
}

static const RegisterTable<ConfigSKU_c0143828> kConfigSKU("ConfigSKU_c0143828");

Shared<ConfigSKURecord_c0143828> ConfigSKU_c0143828::Find(int id) const {
    // The search yields a pointer to an element of records, null without a match, so it is tested
    // before it is dereferenced to the shared row.
    const auto* row = records.find([&](const auto& product) { return product->id == id; });
    return row ? *row : nullptr;
}

std::string ConfigSKU_c0143828::GetSKU_ById(int id) const {
    const Shared<ConfigSKURecord_c0143828> row = Find(id);
    return row ? row->sku : "";
}

Shared<ConfigSKURecord_c0143828> ConfigSKU_c0143828::GetRecord_BySKU(std::string_view sku) const {
    const auto* row = records.find([&](const auto& product) { return product->sku == sku; });
    return row ? *row : nullptr;
}

}  // namespace QProject
