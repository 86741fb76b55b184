/*
 * Describes the columns of the two farm mode tables and registers both tables by name; the lookups
 * themselves are inline in the header.
 */
#include "config/missions/ConfigFarmMode.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigBattleFarmModeRecord) {
    FIELDS(id, battleInfoId, bossId, idPosition, bossPosition, playerPositionId);
}
DESCRIBE(ConfigMissionFarmModeRecord) {
    FIELDS(id, battleInfoId, bossPosition, playerPositionId);
}
static const RegisterTable<ConfigBattleFarmMode> kConfigBattleFarmMode("ConfigBattleFarmMode");
static const RegisterTable<ConfigMissionFarmMode> kConfigMissionFarmMode("ConfigMissionFarmMode");

}  // namespace QProject
