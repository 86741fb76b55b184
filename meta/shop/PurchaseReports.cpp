/*
 * Tells the analytics services about started, finished and failed purchases. A finished one is
 * spread over several timers by ReportPurchase, while a failure is sent at once. Two facts are
 * remembered between runs: how many checkouts were started, and whether the first purchase has
 * been reported. Ids and prices go through the lookups of PaymentController, with the game's
 * tables as fallback.
 */
#include <utility>

#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/routine/Timers.h"
#include "meta/shop/PaymentController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingManager.h"
#include "services/analytics/UAConversionDataMng.h"
#include "services/social/FacebookEventManager.h"

namespace QProject {

namespace {

std::string CurrencyOf(const std::string& sku) {
    return PaymentController::GetLocalizedCurrency(sku, "USD");
}

/// The store's price; without one the table's in cents.
std::string PriceOrCents(const std::string& sku) {
    return PaymentController::GetLocalizedRealPrice(sku, toText(PaymentController::GetRealCurrencies(sku)));
}

TrackingManager::Checkout CheckoutOf(const std::string& sku) {
    // The tables answer in cents, but a checkout is told in dollars: 500 becomes 5.
    const float dollars = float(PaymentController::GetRealCurrencies(sku)) / 100;
    return {CurrencyOf(sku), PaymentController::GetLocalizedRealPrice(sku, toText(dollars)), sku};
}

}  // namespace

void PaymentController::DelayToSendLog(float delay, std::function<void()> action) {
    after(QSystem::instance(), realSeconds(delay), std::move(action));
}

void PaymentController::TrackingInitCheckout(const std::string& itemId) {
    static constexpr Stored<int> kStarts{"FirebaseCheckNumberInitCheckout"};
    constexpr int kUnreported = 3;
    // Counted before the comparison, so the third start leaves 3 and stays silent, and the fourth
    // leaves 4 and is reported.
    kStarts = kStarts + 1;
    if (kStarts > kUnreported)
        TrackingManager::LogFirebase_InitiatedCheckout(CheckoutOf(itemId), User().lifeIAPCounter);
}

void PaymentController::LogFirstPurchase(const std::string& purchaseId, bool isSuccess,
                                         std::string_view failReason) {
    constexpr std::string_view kSent = "alreadyFirstSignalPurchase";
    // ReportPurchase calls this after each purchase; the stored key lets only the first call
    // through.
    if (PlayerPrefs::HasKey(kSent)) return;
    AppsflyerEventTracking::TrackEventFirstPurchase(PriceOrCents(purchaseId), CurrencyOf(purchaseId),
                                                    purchaseId, isSuccess, failReason);
    PlayerPrefs::SetInt(kSent, 1);
}

/// The services hear of it one after the other, seconds apart.
void PaymentController::ReportPurchase(const std::string& sku, bool isFirst) {
    float delay = 0.5f;
    if (isFirst) {
        // The flag is copied now, because another purchase could change it before the timer fires.
        // The increment comes after the use: this report leaves at 0.5 seconds and the next ones
        // start from 1.5.
        DelayToSendLog(delay++, [sku, isValid = purchase().isValidTransaction] {
            TrackingManager::LogFirebase_FirstPurchase(CheckoutOf(sku), isValid,
                                                       isValid ? "SUCCESS" : "INVALID INFO");
        });
    }
    DelayToSendLog(delay, [sku] {
        AppsflyerEventTracking::TrackEventPurchaseBankSucceed_QV2(sku, PriceOrCents(sku), CurrencyOf(sku));
    });
    DelayToSendLog(delay + 2, [sku] { LogFirstPurchase(sku, true, ""); });
    // For a first purchase without the active segment offer the reports leave at 0.5, 1.5, 3.5,
    // 6.5 and 7.5 seconds. For a later one they leave at 0.5, 2.5, 5.5 and 6.5. The active offer
    // moves the last two back by one second.
    delay += UAConversionDataMng::Instance().isSegmentAdsOfferActive ? 6 : 5;
    DelayToSendLog(delay, TrackingManager::LogFirebase_SetProperties_PurchaseSuccess);
    DelayToSendLog(delay + 1, [sku] {
        FacebookEventManager::LogPurchase(PriceOrCents(sku), CurrencyOf(sku), sku, false);
    });
}

void PaymentController::ReportFailure(const std::string& sku, std::string_view reason) {
    // A purchase that the player cancelled comes here too, told apart only by its reason.
    AppsflyerEventTracking::TrackEventPurchaseBankFail_QV2(sku, PriceOrCents(sku), CurrencyOf(sku), reason);
    AppsflyerEventTracking::TrackEventPurchaseFail(PriceOrCents(sku), CurrencyOf(sku), sku, reason);
}

}  // namespace QProject
