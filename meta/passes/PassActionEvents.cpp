/*
 * Builds the two pass events from a query text, whose action is matched to the enums described
 * here.
 */
#include "meta/passes/PassActionEvents.h"

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(BattlePassAction, UpdateBtnMoreTierStatus, UpdateReward, UpdateStatus, UpdateVault,
              ShowSeasonPassPack);
DESCRIBE_ENUM(SeasonPassAction, OpenSeasonPassPack, PopupSeasonPassPack, OpenAllModuleChest, OpenModuleChest,
              OpenSeasonPassChest);

// ActionType reads QueryStr, not the moved parameter. This works because QueryStr is declared
// first and so is filled first.
BattlePassActionEvent::BattlePassActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<BattlePassAction>(QueryStr)) {}

SeasonPassActionEvent::SeasonPassActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<SeasonPassAction>(QueryStr)) {}

}  // namespace QProject
