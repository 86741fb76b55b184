#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

void QSystem::AddGameMoney(int /*value*/, TradeFeature /*tradeLocation*/) {
    UNBUILT("QSystem.AddGameMoney");
}

void QSystem::AddPayMoney(int /*value*/, TradeFeature /*tradeLocation*/) {
    UNBUILT("QSystem.AddPayMoney");
}

}  // namespace QProject
