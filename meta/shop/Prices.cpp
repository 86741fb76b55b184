/*
 * Answers what a product costs, from two sources that are kept apart. The game's tables give
 * dollars or cents and also fill the catalogue that the store is offered; the store's own products
 * give local prices and currencies, with the caller's fallback where the product is missing.
 * Template products link the two: a dollar price from the tables leads to a store product that
 * costs the same, whose local price can then be shown. Nothing is cached here, so each call looks
 * its product up again.
 */
#include <algorithm>
#include <array>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/offers/ConfigSKU.h"
#include "config/shop/ConfigShopBank.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OneTimeOfferController.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

namespace {

/// The store knows a product for each of these, whose price stands for all that cost the same in dollars.
constexpr std::array templatePrice = {0.99f,  1.99f,  3.99f,  4.99f,  5.99f,  7.99f,  9.99f, 14.99f,
                                      19.99f, 27.99f, 29.99f, 39.99f, 49.99f, 89.99f, 99.99f};
constexpr std::string_view kTemplateSkus = "com.tessaline.template.";

std::string TemplateOf(float dollars) {
    // The price is rounded to whole dollars for the id: 4.99 gives 5 and an ending of "5usd". Two
    // prices in the list that round to the same number would share one id.
    return format("{0}{1}usd", kTemplateSkus, toInt(roundEven(dollars)));
}

/// Null unless the store has told its price.
const Product* Priced(std::string_view sku) {
    const Product* product = services().purchases->product(sku);
    // A product can be known before its price is, so an empty price text counts as no product.
    return product && !product->priceText.empty() ? product : nullptr;
}

/// Also by its id without the other store's ending.
const Product* InEitherStore(std::string_view sku) {
    const Product* product = services().purchases->product(sku);
    return product ? product
                   : services().purchases->product(QUtil::TrimAppleStorePurchaseId(std::string(sku)));
}

}  // namespace

// --- By the game's tables ---

List<Product> PaymentController::Catalogue() {
    List<Product> products;
    const auto add = [&products](const std::string& sku, float dollars) {
        // The first entry of an id wins, so the order of the tables below decides: a product in
        // both a bank table and configSKU keeps the price of the bank table.
        if (sku.empty() || products.find([&](const Product& one) { return one.id == sku; })) return;
        products.add({sku, FormatCurrency(dollars, "USD"), toText(dollars, "0.00"), "USD"});
    };
    ConfigManager& tables = Tables();
    for (const auto& table : {tables.configShopBankGoldItem(), tables.configShopBankCashItem(),
                              tables.configGrowthFundPackItem()}) {
        for (const auto& row : table->records) {
            // Rows with another unit are paid with the game's own money and aren't offered to the
            // store.
            if (row->priceUnit == "IAP") add(row->sku, row->price);
        }
    }
    for (const auto& pack : tables.configPromotionPacks()->records) {
        if (!pack->sku.starts_with("gold")) add(pack->sku, pack->priceDisplay);  // those are paid in gold
    }
    for (const auto& offer : OneTimeOfferController::AllOffers()) add(offer.Sku, offer.Price);
    for (const auto& row : tables.configSKU()->records) add(row->sku, row->price);
    for (const float dollars : templatePrice) add(TemplateOf(dollars), dollars);
    return products;
}

bool PaymentController::IsPriceTemplate(std::string_view sku) {
    return sku.starts_with(kTemplateSkus);
}

float PaymentController::GetSKUPrice(std::string_view sku) {
    ConfigManager& tables = Tables();
    // Packs are asked first and need no row in configSKU, unlike the bank tables below.
    if (const auto pack = tables.configPromotionPacks()->GetConfigBySku(sku)) return pack->priceDisplay;
    if (tables.configSKU()->HasSKU(sku)) {
        for (const auto& table : {tables.configShopBankGoldItem(), tables.configShopBankCashItem(),
                                  tables.configShopBankBoxItem()}) {
            // The price is that of the bank row; configSKU only decides whether these tables are
            // searched. An id without such a row goes on to the one-time offers, and an unknown
            // one ends at 0.
            if (const auto row = table->GetConfigBySku(sku)) return row->price;
        }
    }
    const auto offer = OneTimeOfferController::FindOffer(sku);
    return offer ? offer->Price : 0;
}

int PaymentController::GetRealCurrencies(std::string_view packageName) {
    constexpr float kCents = 100;
    // The order differs from GetSKUPrice: here the price in configSKU itself comes first, then the
    // packs and offers. Products of events are found only here.
    if (const auto row = Tables().configSKU()->GetRecord_BySKU(packageName))
        return toInt(row->price * kCents);
    if (const auto pack = Tables().configPromotionPacks()->GetConfigBySku(packageName))
        return toInt(pack->priceDisplay * kCents);
    if (const auto offer = OneTimeOfferController::FindOffer(packageName))
        return toInt(offer->Price * kCents);
    const auto ofEvent = EventStatics::GetIAPProduct(packageName);
    return ofEvent ? toInt(ofEvent->price * kCents) : 0;
}

float PaymentController::GetAveragePriceOfTheLast3SKU() {
    constexpr int kMost = 3;
    float sum = 0;
    int count = 0;
    // The list ends with a semicolon, which would give an empty last piece, so empty ones are
    // dropped.
    for (const std::string& sku :
         split(QSystem::instance()->features.prevPurchased, ';', EmptyPieces::Drop)) {
        const float price = GetSKUPrice(sku);
        // An id without a price neither lowers the average nor uses up one of the three places.
        // Prices of 0, 2, 4, 6 and 8 give (2 + 4 + 6) / 3 = 4.
        if (price <= 0) continue;
        sum += price;
        if (++count == kMost) break;
    }
    return count == 0 ? 0 : sum / float(count);
}

// --- Of the store ---

std::string PaymentController::GetLocalizedPricing(const std::string& sku, float price) {
    return GetLocalizedPricing_SymbolAfter(sku, toText(price));
}

std::string PaymentController::GetLocalizedPricing_SymbolAfter(std::string_view sku,
                                                               std::string_view defaultValue,
                                                               bool realPrice) {
    const Product* product = Priced(sku);
    // The store's amount is used only if it is known and wanted. Without a priced product the
    // fallback is written in dollars, whatever realPrice says.
    const double amount =
        parseOr(product && realPrice ? std::string_view(product->price) : defaultValue, 0.0);
    return FormatCurrency(amount, product ? product->currency : "USD");
}

double PaymentController::GetLocalizedPricingDecimal(std::string_view itemId, double defaultValue) {
    const Product* product = Priced(itemId);
    // The fallback serves twice: for a product without a price, and for a price text that is no
    // number.
    return product ? parseOr(product->price, defaultValue) : defaultValue;
}

std::string PaymentController::GetLocalizedRealPrice(std::string_view itemId,
                                                     const std::string& defaultValue) {
    const Product* product = InEitherStore(itemId);
    return product ? product->price : defaultValue;
}

std::string PaymentController::GetLocalizedCurrency(std::string_view itemId,
                                                    const std::string& defaultValue) {
    const Product* product = services().purchases->product(itemId);
    return product ? product->currency : defaultValue;
}

std::string PaymentController::GetLocalizedPriceBySearchingTemplate(std::string_view defaultValue) {
    const float dollars = parseOr(trimmed(replaceFirst(defaultValue, "$", "")), 0.0f);
    // Comparing floats exactly works here because the text "9.99" is read as the same float as the
    // constant 9.99f. A price between the listed ones, such as 2.49, has no template and is shown
    // in dollars.
    const bool hasTemplate = std::ranges::find(templatePrice, dollars) != templatePrice.end();
    const Product* product = hasTemplate ? Priced(TemplateOf(dollars)) : nullptr;
    return product ? product->priceText : format("$ {0}", dollars);
}

/// The point is moved in the text, so that no cent gets lost.
int PaymentController::GetLocalPricingWithMinorUnit(std::string_view itemId, int defaultValue) {
    const Product* product = InEitherStore(itemId);
    if (!product) return defaultValue;
    const List<std::string> parts = split(product->price, '.');
    std::string decimals = parts.size() > 1 ? parts[1] : "";
    // Filled up or cut to the currency's decimal places. With two places "4.9" becomes "4" and
    // "90", so 490; with none "500.00" becomes 500.
    decimals.resize(std::size_t(GetMinorUnit(product->currency)), '0');
    return parseOr(parts[0] + decimals, defaultValue);
}

}  // namespace QProject
