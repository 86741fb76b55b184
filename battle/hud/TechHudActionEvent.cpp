#include "battle/hud/TechHudActionEvent.h"

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

TechHudActionEvent::TechHudActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<TechHudAction>(QueryStr)) {}

DESCRIBE_ENUM(TechHudAction, ActiveTechEffect, DisableTechEffect, FlashTechEffect);

}  // namespace QProject
