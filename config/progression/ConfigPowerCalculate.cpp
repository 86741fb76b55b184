/*
 * Describes the two columns of the power numbers and registers their table by its name.
 */
#include "config/progression/ConfigPowerCalculate.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigPowerCalculateRecord) {
    FIELDS(ID, ValPerOne);
}
static const RegisterTable<ConfigPowerCalculate> kConfigPowerCalculate("ConfigPowerCalculate");

}  // namespace QProject
