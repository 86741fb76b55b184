/*
 * Builds a HUD action event from its query text and describes the action's names to the engine.
 */
#include "battle/hud/InGameHudActionEvent.h"

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

// QueryStr is declared before ActionType and so is filled first; the other order would parse an
// empty text.
InGameHudActionEvent::InGameHudActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<InGameHudAction>(QueryStr)) {}

DESCRIBE_ENUM(InGameHudAction, ActiveMedalHUD);

}  // namespace QProject
