/*
 * Binds the columns of the quest table to the record's fields and registers the table by name.
 */
#include "config/events/ConfigELOQuest.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigELOQuestRecord) {
    FIELDS(ID, questType, descriptionID, initObjective, stepObjective, limit, strRewardType, ticketReward);
}
static const RegisterTable<ConfigELOQuest> kConfigELOQuest("ConfigELOQuest");

}  // namespace QProject
