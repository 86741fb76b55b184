#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Purchases in the store.
class PaymentController {
public:
    static void Buy(std::string_view /*sku*/) { UNBUILT("PaymentController.Buy"); }
    /// Hands out what is in a product.
    static void ApplyPurchase(std::string_view /*sku*/) { UNBUILT("PaymentController.ApplyPurchase"); }
    /// As the store shows it; the price of the game's own table while that is not known.
    static std::string GetLocalizedPricing(const std::string& sku, float price);
};

}  // namespace QProject
