#pragma once

#include <string>
#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Purchases in the store.
class PaymentController {
public:
    static void Init() { UNBUILT("PaymentController.Init"); }  ///< connects to the store
    static void Buy(std::string_view /*sku*/) { UNBUILT("PaymentController.Buy"); }
    /// Hands out what is in a product.
    static void ApplyPurchase(std::string_view /*sku*/) { UNBUILT("PaymentController.ApplyPurchase"); }
    /// As the store shows it; the price of the game's own table while that is not known.
    static std::string GetLocalizedPricing(const std::string& sku, float price);
    /// For older products, which go by their place in the store's list: the price in the table.
    static std::string GetLocalizedPrice(int /*product*/, const std::string& price) { return "$ " + price; }
};

}  // namespace QProject
