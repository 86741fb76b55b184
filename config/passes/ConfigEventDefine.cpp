/*
 * Describes and registers the table of recurring events; its constructor passes on the name
 * "ConfigSeasonPassDefine", which differs from the registered one.
 */
#include "config/passes/ConfigEventDefine.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(SeasonPassDefineRecord) {
    FIELDS(name, missionUnlock, duration, waitingFailed, waitingWin, goldChest_NumOfMilestone,
           goldChest_ExpPerMilestone, goldChest_GoldPerMilestone);
}
static const RegisterTable<ConfigEventDefine> kConfigEventDefine("ConfigEventDefine");

}  // namespace QProject
