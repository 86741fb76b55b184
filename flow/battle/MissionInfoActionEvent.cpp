/*
 * Builds the event from a query text or from an action, and derives the other half from it.
 */
#include "flow/battle/MissionInfoActionEvent.h"

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(MissionInfoViewAction, DownloadScene, StartMission, CheckDisableTutorialHand);

// QueryStr is declared first, so it is filled before ActionType is parsed from it.
MissionInfoActionEvent::MissionInfoActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<MissionInfoViewAction>(QueryStr)) {}

MissionInfoActionEvent::MissionInfoActionEvent(MissionInfoViewAction action)
    : QueryStr(Query::Create(enumName(action))), ActionType(action) {}

}  // namespace QProject
