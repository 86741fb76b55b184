#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Purchases in the store.
class PaymentController {
public:
    /// Hands out what is in a product.
    static void ApplyPurchase(std::string_view /*sku*/) { UNBUILT("PaymentController.ApplyPurchase"); }
};

}  // namespace QProject
