#include "core/system/AdFreeOffer.h"

#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"

// Some packs free the player from ads for a time, which goes by the server's clock. Until that is known the
// days wait in the store, also when the game is closed.

namespace QProject {

namespace {

constexpr const char* kDaysToCome = "subscriptionAdsOfferInDay";

std::int64_t Now() {
    return ServerConfigManager::Now().toFileTime(clock().zone());
}

}  // namespace

void theme::AdFreeOffer::SubscriptionAdsOffer_Register(int days) {
    PlayerPrefs::SetInt(kDaysToCome, days);
    system.login.WaitServerTime([this] { BeginSubscriptionAdsOffer(); });
}

void theme::AdFreeOffer::SubscriptionAdsOffer_Extend(int days) {
    days += PlayerPrefs::GetInt(kDaysToCome, 0);
    if (IsSubscriptionAdsOffer())  // a day that has begun counts whole
        days += int((userData.subscriptionAdsOfferEndTime - Now() + Span::kPerDay - 1) / Span::kPerDay);
    SubscriptionAdsOffer_Register(days);
}

void theme::AdFreeOffer::BeginSubscriptionAdsOffer() {
    // Two may have waited, the purchase and the next game entry: the first one has taken the days.
    if (!PlayerPrefs::HasKey(kDaysToCome)) return;
    const int days = PlayerPrefs::GetInt(kDaysToCome);
    PlayerPrefs::DeleteKey(kDaysToCome);
    userData.subscriptionAdsOfferEndTime = Now() + days * Span::kPerDay;
    state.isGameResourceChanged = true;
    system.SaveGame();
}

void theme::AdFreeOffer::SubscriptionAdsOffer_UnRegister() {
    userData.subscriptionAdsOfferEndTime = -1;
    state.isGameResourceChanged = true;
    system.SaveGame();
}

bool theme::AdFreeOffer::IsSubscriptionAdsOffer() {
    if (userData.subscriptionAdsOfferEndTime < 0 || !ServerConfigManager::HaveServerTime()) return false;
    if (Now() < userData.subscriptionAdsOfferEndTime) return true;
    SubscriptionAdsOffer_UnRegister();
    return false;
}

void theme::AdFreeOffer::CheckStatusSubscriptionAdsOffer() {
    if (PlayerPrefs::HasKey(kDaysToCome)) {
        SubscriptionAdsOffer_Register(PlayerPrefs::GetInt(kDaysToCome));
    } else if (userData.subscriptionAdsOfferEndTime >= 0) {
        system.login.WaitServerTime([this] { IsSubscriptionAdsOffer(); });
    }
}

}  // namespace QProject
