/*
 * Turns a query text into an event that carries the action named in it.
 */
#include "meta/shop/PaymentViewActionEvent.h"

#include <utility>

#include "core/Query.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(PaymentAction, InitBoostPack, StartInitCashPackWithDelay, StartInitRecommendPackWithDelay,
              BuyItemInGame);

// ActionType is read from QueryStr, not from the moved parameter, so QueryStr must stay declared
// before it.
PaymentViewActionEvent::PaymentViewActionEvent(std::string query, std::optional<BuyItemData> data)
    : QueryStr(std::move(query)),
      ActionType(Query::GetQueryTypeEnum<PaymentAction>(QueryStr)),
      Data(std::move(data)) {}

}  // namespace QProject
