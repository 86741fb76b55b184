/*
 * Lists the columns of the egg rows and the egg level rows, and registers both tables under their
 * class names through static objects.
 */
#include "config/zombies/ConfigRovivuEgg.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(RovivuEggRecord) {
    FIELDS(id, eggId, rovivuId, amount, speed);
}
DESCRIBE(RovivuEggLevelRecord) {
    FIELDS(level, hp, damage, armor, energyShield);
}
static const RegisterTable<ConfigRovivuEgg> kConfigRovivuEgg("ConfigRovivuEgg");
static const RegisterTable<ConfigRovivuEggLevel> kConfigRovivuEggLevel("ConfigRovivuEggLevel");

}  // namespace QProject
