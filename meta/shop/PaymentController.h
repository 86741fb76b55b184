#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/routine/Subscription.h"

namespace engine {
struct Product;
struct Receipt;
}  // namespace engine

namespace QProject {

struct ConfigShopBankItemExtraRecord;
struct ConfigShopBankItemRecord;

enum class PurchaseRewardType : std::int32_t { Cash, Gold, Weapon, WeaponSkin, Card, Box, Other };

/// One thing that a purchase has given.
struct PurchaseRewardResult {
    PurchaseRewardType Type = PurchaseRewardType::Other;
    int Value = 0;        ///< the amount of cash or gold
    std::string Id = {};  ///< picture name of a gun or skin
};

/// Purchases in the store, what they give, and their prices. Products go by their ids.
///
/// What the store has confirmed is granted exactly once. The store keeps its receipt until the goods are on
/// the disk, in one save with the receipt's number, and `GrantedReceipts` knows of it even if that save is
/// lost. What is missing at the start of the game is granted on the world map.
class PaymentController {
public:
    using Rewards = List<PurchaseRewardResult>;

    // --- Buying (PaymentController.cpp) ---

    static void Init();        ///< tells the store what the game sells, and grants what is missing
    static void GrantOnMap();  ///< what is missing, as soon as the player is there and has time
    /// What every button does that sells a product; one purchase at a time. `cbSuccess` runs when the product
    /// has been granted and saved. It only shows: after a restart there is none.
    static void Buy(const std::string& sku, std::function<void()> cbSuccess = {});
    /// From the start of a purchase to its end; the back key does nothing meanwhile.
    static bool IsWaitingPurchasePopup() { return purchase().isWaitingPurchasePopup; }

    /// It is paid: counts it, grants it, saves and tells the player.
    static void ApplyPurchaseItem(const Receipt& receipt, bool isRequestLogging = true);
    static void ShowPopUpSuccessPurchase();
    /// Grants what is paid and still open, or was lost with a save. Products of a live event stay open until
    /// that is loaded.
    static void GrantOpenReceipts();

    // --- Analytics (PurchaseReports.cpp) ---

    static void TrackingInitCheckout(const std::string& itemId);  ///< reported from the fourth on
    static void LogFirstPurchase(const std::string& purchaseId, bool isSuccess, std::string_view failReason);
    static void DelayToSendLog(float delay, std::function<void()> action);  ///< in real seconds

    // --- Granting (Grants.cpp, PackGrants.cpp) ---

    /// Hands out what is in a product, bought or given. What was given without a payment has no receipt.
    static const Rewards& ApplyPurchase(std::string_view sku, const std::string& receipt = {});
    /// The same for a promotion pack, which can also be paid with gold. Notes it as bought, and saves.
    static Rewards ApplyPromoPack_QV2(std::string_view sku, bool fromIAP, const std::string& receipt = {});
    static void ApplyBattleItemForGoldCashPack(
        const List<Shared<ConfigShopBankItemExtraRecord>>& itemExtraRecords);
    static const Rewards& LastRewardResult() { return purchase().lastRewardResult; }  ///< of ApplyPurchase
    static int GetAddResourceCounterForThisSession() { return purchase().crtResourceAddCounter; }

    // --- Prices by the game's tables (Prices.cpp) ---

    static List<Product> Catalogue();                            ///< all that the tables sell, in US dollars
    static bool IsPriceTemplate(std::string_view sku);           ///< it only tells a price, and is never sold
    static float GetSKUPrice(std::string_view sku);              ///< in US dollars
    static int GetRealCurrencies(std::string_view packageName);  ///< in cents
    static float GetAveragePriceOfTheLast3SKU();  ///< of many purchases the three earliest count

    // --- Prices of the store (Prices.cpp). Until it has told them, each answers its fallback ---

    static std::string GetLocalizedPricing(const std::string& sku, float price);  ///< for a button
    /// Without `realPrice` the fallback is written in the store's currency. One that is no number counts as
    /// 0.
    static std::string GetLocalizedPricing_SymbolAfter(std::string_view sku, std::string_view defaultValue,
                                                       bool realPrice = true);
    static double GetLocalizedPricingDecimal(std::string_view itemId, double defaultValue);
    static std::string GetLocalizedRealPrice(std::string_view itemId,
                                             const std::string& defaultValue);  ///< "4.99"
    static std::string GetLocalizedCurrency(std::string_view itemId,
                                            const std::string& defaultValue);  ///< "EUR"
    /// What a product of that price in dollars, "$9.99", would cost here.
    static std::string GetLocalizedPriceBySearchingTemplate(std::string_view defaultValue);
    static int GetLocalPricingWithMinorUnit(std::string_view itemId, int defaultValue);  ///< 499 for 4.99

    // --- Currencies, by their ISO 4217 codes (Currencies.cpp) ---

    static std::string FormatCurrency(double amount, std::string_view currencyCode);
    static std::string ConvertCurrencySymbol(std::string_view currencyCode);  ///< "$" for an unknown one
    static int GetMinorUnit(std::string_view currencyCode);                   ///< its decimal places

    // --- Older products went by their place in the store's list, and some players paid double ---

    static std::string GetLocalizedPrice(int /*iapIdx*/, const std::string& price) { return "$ " + price; }
    static std::string GetSKU(int /*paymentIdx*/) { return {}; }
    static std::string GetSKUByPaymentIdx(int /*paymentIdx*/) { return {}; }
    static constexpr int GetIndexOfSku(std::string_view /*sku*/) { return -1; }
    static constexpr bool IsX2PricingUser() { return false; }
    static constexpr bool IsX2PricingSKU(std::string_view /*sku*/) { return false; }
    static std::string CheckCorrectX2SKU(std::string sku) { return sku; }

private:
    /// The one that runs, or the last one.
    struct Purchase {
        std::string sku;  ///< what the player waits for
        std::function<void()> cbSuccess;
        bool isWaitingPurchasePopup = false;
        bool isValidTransaction = true;  ///< no event had to take the product
        bool isGranted = true;           ///< else nothing was given yet, and the receipt stays open
        int crtResourceAddCounter = 0;   ///< packs of gold and cash granted
        Rewards lastRewardResult;
        RoutineHandle cardOpening;
        Subscription nextTry;  ///< to close what was granted
    };
    static Purchase& purchase();

    static void CloseGrantedReceipts();
    static void RecordPurchase(const std::string& sku);
    static void ReportPurchase(const std::string& sku, bool isFirst);
    static void ReportFailure(const std::string& sku, std::string_view reason);
    static void GrantGoldPack(const ConfigShopBankItemRecord& pack);
    static void GrantCashPack(const ConfigShopBankItemRecord& pack);
    static void OpenOwedCardsInTurn();
};

}  // namespace QProject
