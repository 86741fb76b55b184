/*
 * Describes the rows of two upgrade tables and registers both: one holds damage and price by
 * level, the other the timing of a weapon's upgrade and the positions and scales of its final and
 * smoke effects.
 */
#include "config/weapons/ConfigUpgradeDPS.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(UpgradeDPSRecord) {
    FIELDS(level, dps, price);
}
DESCRIBE(ConfigWeaponUpgradeEffectRecord) {
    FIELDS(idItem, picName, timeprocess, finaleffectx, finaleffecty, finaleffectscalex, finaleffectscaley,
           finaleffectscalez, smokeeffectx, smokeeffecty, smokeeffectscalex, smokeeffectscaley,
           smokeeffectscalez);
}
static const RegisterTable<ConfigUpgradeDPS> kConfigUpgradeDPS("ConfigUpgradeDPS");
static const RegisterTable<ConfigWeaponUpgradeEffect> kConfigWeaponUpgradeEffect("ConfigWeaponUpgradeEffect");

}  // namespace QProject
