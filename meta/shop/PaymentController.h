#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

enum class PurchaseRewardType : std::int32_t { Cash, Gold, Weapon, WeaponSkin, Card, Box, Other };

/// One thing that a purchase has given.
struct PurchaseRewardResult {
    PurchaseRewardType Type = PurchaseRewardType::Other;
    int Value = 0;        ///< the amount of cash or gold
    std::string Id = {};  ///< picture name of a gun or skin
};

/// Purchases in the store, what they give, and their prices. Products go by their ids.
class PaymentController {
public:
    using Rewards = List<PurchaseRewardResult>;

    // --- Buying -------------------------------------------------------------------------------------------

    static void Init() { UNBUILT("PaymentController.Init"); }  ///< connects to the store
    /// What every button does that sells a product; one purchase at a time. `cbSuccess` runs when the product
    /// has been granted, and never when the player cancels or the store fails.
    static void Buy(const std::string& sku, std::function<void()> cbSuccess = {});
    /// From the start of a purchase to its end; the back key does nothing meanwhile.
    static bool IsWaitingPurchasePopup() { return purchase().isWaitingPurchasePopup; }

    /// It is paid: counts it, grants it, tells the player and saves.
    static void ApplyPurchaseItem(const std::string& /*sku*/, bool /*isRequestLogging*/ = true) {
        UNBUILT("PaymentController.ApplyPurchaseItem");
    }
    static void TrackingInitCheckout(const std::string& /*sku*/) {
        UNBUILT("PaymentController.TrackingInitCheckout");
    }

    // --- Granting -----------------------------------------------------------------------------------------

    /// Hands out what is in a product, bought or given.
    static const Rewards& ApplyPurchase(std::string_view /*sku*/) {
        UNBUILT("PaymentController.ApplyPurchase");
        return LastRewardResult();
    }
    /// The same for a promotion pack, which can also be paid with gold.
    static Rewards ApplyPromoPack_QV2(std::string_view /*sku*/, bool /*fromIAP*/) {
        UNBUILT("PaymentController.ApplyPromoPack_QV2");
        return {};
    }
    static const Rewards& LastRewardResult() { return purchase().lastRewardResult; }  ///< of ApplyPurchase
    static int GetAddResourceCounterForThisSession() { return purchase().crtResourceAddCounter; }

    // --- Prices. Until the store has told its own, each answers its fallback ------------------------------

    static float GetSKUPrice(std::string_view /*sku*/) {  ///< in US dollars, by the game's tables
        UNBUILT("PaymentController.GetSKUPrice");
        return 0;
    }
    static int GetRealCurrencies(std::string_view /*sku*/) {  ///< the same in cents
        UNBUILT("PaymentController.GetRealCurrencies");
        return 0;
    }
    static std::string GetLocalizedPricing(const std::string& sku, float price);  ///< for a button
    static std::string GetLocalizedRealPrice(std::string_view sku,
                                             const std::string& defaultValue);  ///< "4.99"
    static std::string GetLocalizedCurrency(std::string_view sku,
                                            const std::string& defaultValue);  ///< "EUR"
    /// For older products, which go by their place in the store's list: the price in the table.
    static std::string GetLocalizedPrice(int /*product*/, const std::string& price) { return "$ " + price; }

private:
    /// The one that runs, or the last one.
    struct Purchase {
        std::function<void()> cbSuccess;
        bool isWaitingPurchasePopup = false;
        bool isValidTransaction = true;  ///< no event had to take the product
        int crtResourceAddCounter = 0;   ///< packs of gold and cash granted
        Rewards lastRewardResult;
    };
    static Purchase& purchase();
};

}  // namespace QProject
