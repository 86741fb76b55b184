/*
 * Lists the columns for the rows of five tables on zombie behaviour and victims, and registers
 * each table under its class name through a static object.
 */
#include "config/zombies/ConfigRovivuBehavior.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigRovivuBehaviorRecord) {
    FIELDS(Id, Behavior, Target, Param, EndAction, ChangeBehaviorTrigger);
    // An empty cell in these columns reads as 0; Target and ChangeBehaviorTrigger have no such
    // default.
    whenEmpty("0", {"Id", "Behavior", "Param", "EndAction"});
}
DESCRIBE(ConfigBehaviorTriggerRecord) {
    FIELDS(Id, Condition, Param);
}
DESCRIBE(ConfigRovivuTargetPosRecord) {
    FIELDS(Id, Name, PosX, PosY, PosZ, Radius);
    whenEmpty("0", {"Id", "PosX", "PosY", "PosZ"});
    // An empty radius reads as 1, while an empty coordinate reads as 0.
    whenEmpty("1", {"Radius"});
}
DESCRIBE(ConfigVictimRecord) {
    FIELDS(Id, Name, HP, Radius);
}
DESCRIBE(ConfigVictimOnMapRecord) {
    FIELDS(Id, VictimId, MissionId, PosX, PosY, PosZ, HPBias);
}
static const RegisterTable<ConfigRovivuBehavior> kConfigRovivuBehavior("ConfigRovivuBehavior");
static const RegisterTable<ConfigBehaviorTrigger> kConfigBehaviorTrigger("ConfigBehaviorTrigger");
static const RegisterTable<ConfigRovivuTargetPos> kConfigRovivuTargetPos("ConfigRovivuTargetPos");
static const RegisterTable<ConfigVictim> kConfigVictim("ConfigVictim");
static const RegisterTable<ConfigVictimOnMap> kConfigVictimOnMap("ConfigVictimOnMap");

}  // namespace QProject
