/*
 * Describes the columns of two product tables, one by name and one by number, and registers both
 * under their class names.
 */
#include "config/offers/ConfigSKU.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSKURecord) {
    FIELDS(sku, type, price);
}
DESCRIBE(ConfigSKURecord_c0143828) {
    FIELDS(id, sku);
}
static const RegisterTable<ConfigSKU> kConfigSKU("ConfigSKU");
static const RegisterTable<ConfigSKU_c0143828> kConfigSKU_c0143828("ConfigSKU_c0143828");

}  // namespace QProject
