/*
 * Turns a query string into a typed event, reading the action from the text with the enum names
 * described here.
 */
#include "meta/wheels/SpinActionEvent.h"

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(SpinAction, Purchase, ShowInfo, Hide, Try, SpinDone, Reset);
DESCRIBE_ENUM(IAPAction, IAPSuccessful);

// QueryStr is declared before UIActionType, so it is already filled when the action is read from
// it.
SpinActionEvent::SpinActionEvent(std::string query, std::any data)
    : QueryStr(std::move(query)),
      UIActionType(Query::GetQueryTypeEnum<SpinAction>(QueryStr)),
      Data(std::move(data)) {}

IAPActionEvent::IAPActionEvent(std::string query)
    : QueryStr(std::move(query)), ActionType(Query::GetQueryTypeEnum<IAPAction>(QueryStr)) {}

}  // namespace QProject
