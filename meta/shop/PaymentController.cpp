#include "meta/shop/PaymentController.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"

namespace QProject {

// --- Buying -----------------------------------------------------------------------------------------------

PaymentController::Purchase& PaymentController::purchase() {
    return sessionState<Purchase>();
}

void PaymentController::Buy(const std::string& sku, std::function<void()> cbSuccess) {
    Purchase& running = purchase();
    if (running.isWaitingPurchasePopup) return;
    running.cbSuccess = std::move(cbSuccess);
    running.isWaitingPurchasePopup = running.isValidTransaction = true;
    running.crtResourceAddCounter = 0;
    TrackingInitCheckout(sku);
    services().purchases->buy(sku, nullptr, [sku](ServiceOutcome outcome) {
        purchase().isWaitingPurchasePopup = false;
        if (outcome == ServiceOutcome::Success) ApplyPurchaseItem(sku);
    });
}

// --- Prices -----------------------------------------------------------------------------------------------

std::string PaymentController::GetLocalizedPricing(const std::string& sku, float price) {
    const Product* product = services().purchases->product(sku);
    return product ? product->priceText : "$" + toText(price, "0.00");
}

std::string PaymentController::GetLocalizedRealPrice(std::string_view sku, const std::string& defaultValue) {
    const Product* product = services().purchases->product(sku);
    if (!product) product = services().purchases->product(QUtil::TrimAppleStorePurchaseId(std::string(sku)));
    return product ? product->price : defaultValue;
}

std::string PaymentController::GetLocalizedCurrency(std::string_view sku, const std::string& defaultValue) {
    const Product* product = services().purchases->product(sku);
    return product ? product->currency : defaultValue;
}

}  // namespace QProject
