/*
 * Fills a medal event from its query string, so that handlers can branch on ActionType without
 * parsing.
 */
#include "battle/hud/panels/MedalHudActionEvent.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

// QueryStr must stay declared before ActionType, which is parsed from it after `query` was moved
// out.
MedalHudActionEvent::MedalHudActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<MedalHudAction>(QueryStr)) {}

DESCRIBE_ENUM(MedalHudAction, ActiveMedalEffect);

}  // namespace QProject
