/*
 * Builds the event from its query text and reads the action out of that same text.
 */
#include "flow/older/endless/EndlessViewActionEvent.h"

#include <utility>

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(EnlessViewAction, KeepMissionType);

// Parses QueryStr and not query, which is already moved from; QueryStr must therefore stay
// declared before ActionType.
EndlessViewActionEvent::EndlessViewActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<EnlessViewAction>(QueryStr)) {}

}  // namespace QProject
