#include "meta/shop/PaymentController.h"

#include "engine/base/Format.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"

namespace QProject {

std::string PaymentController::GetLocalizedPricing(const std::string& sku, float price) {
    const engine::Product* product = engine::services().purchases->product(sku);
    return product ? product->priceText : "$" + engine::toText(price, "0.00");
}

}  // namespace QProject
