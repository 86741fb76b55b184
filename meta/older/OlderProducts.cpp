/*
 * Leads from the product numbers of older tables to the store's SKUs. Each function looks the SKU
 * up first, and an empty one selects the way that works by number or, for a purchase, a notice.
 */
#include "meta/older/OlderProducts.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigSKU.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "meta/shop/PaymentController.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

std::string OlderProduct(int number) {
    return Tables().configSKU_c0143828()->GetSKU_ById(number);
}

int TimesBought(int number) {
    const std::string sku = OlderProduct(number);
    // The two counters are never added up: a number that has a SKU is counted by that SKU alone.
    return sku.empty() ? User().boughtLimitedPacks_c0143828.get(number) : User().boughtSKUIDs.get(sku);
}

std::string OlderPrice(int number, float price) {
    const std::string sku = OlderProduct(number);
    return sku.empty() ? PaymentController::GetLocalizedPrice(number, toText(price))
                       : PaymentController::GetLocalizedPricing(sku, price);
}

void BuyOlderProduct(int number, std::function<void()> bought) {
    constexpr int kTextNotice = 5178, kTextNotSold = 5104;
    const std::string sku = OlderProduct(number);
    if (!sku.empty()) return PaymentController::Buy(sku, std::move(bought));
    // On this path `bought` is dropped without being run.
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextNotSold),
                      QMessageBox::Hide);
}

}  // namespace QProject
