#pragma once

#include <string_view>

#include "core/definitions/PriceType.h"

namespace QProject {

/// The bonus on a player's first pack of cash or gold. It is switched off; the shop still asks.
class BasicPacksFirstPurchaseManager {
public:
    static constexpr bool IsActive(PriceType /*currency*/) { return false; }
    static constexpr int OnBuyCashGoldPack(PriceType /*currency*/, std::string_view /*sku*/,
                                           int /*packValue*/) {
        return 0;
    }
};

}  // namespace QProject
