/*
 * Names the columns of the tables for explosive objects, gift spots and the objects of a mission,
 * and registers their classes. The kind of an object is read as a plain number; the header's
 * accessors turn it into an enum.
 */
#include "config/positions/ConfigEnvironmentPosition.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigEnvironmentPositionRecord) {
    FIELDS(ID, IDScene, pX, pY, pZ, iTypeEnviroment);
}
DESCRIBE(ConfigGiftPositionRecord) {
    FIELDS(ID, IDScene, pX, pY, pZ);
}
DESCRIBE(ConfigBattleEnvironmentRecord) {
    FIELDS(iTypeEnviroment, Mission, IDPosition);
}
static const RegisterTable<ConfigEnvironmentPosition> kConfigEnvironmentPosition("ConfigEnvironmentPosition");
static const RegisterTable<ConfigGiftPosition> kConfigGiftPosition("ConfigGiftPosition");
static const RegisterTable<ConfigBattleEnvironment> kConfigBattleEnvironment("ConfigBattleEnvironment");

}  // namespace QProject
