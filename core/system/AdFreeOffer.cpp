#include "core/system/AdFreeOffer.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "meta/offers/ServerConfigManager.h"

// Some packs free the player from ads for a time, which goes by the server's clock. Until that is known the
// days wait in the store, also when the game is closed.

namespace QProject {

namespace {
constexpr const char* kDaysToCome = "subscriptionAdsOfferInDay";
}  // namespace

void theme::AdFreeOffer::SubscriptionAdsOffer_Register(int days) {
    PlayerPrefs::SetInt(kDaysToCome, days);
    system.login.WaitServerTime([this] { BeginSubscriptionAdsOffer(ServerConfigManager::lServerTime()); });
}

void theme::AdFreeOffer::SubscriptionAdsOffer_Extend(int days) {
    PlayerPrefs::SetInt(kDaysToCome, PlayerPrefs::GetInt(kDaysToCome, 0) + days);
    system.login.WaitServerTime([this] {
        BeginSubscriptionAdsOffer(
            std::max(ServerConfigManager::lServerTime(), userData.subscriptionAdsOfferEndTime));
    });
}

void theme::AdFreeOffer::BeginSubscriptionAdsOffer(std::int64_t start) {
    // Two may have waited, the purchase and the next game entry: the first one has taken the days.
    if (!PlayerPrefs::HasKey(kDaysToCome)) return;
    const int days = PlayerPrefs::GetInt(kDaysToCome);
    PlayerPrefs::DeleteKey(kDaysToCome);
    userData.subscriptionAdsOfferEndTime = start + days * Span::kPerDay;
    state.isGameResourceChanged = true;
    system.SaveGame();
}

void theme::AdFreeOffer::SubscriptionAdsOffer_UnRegister() {
    userData.subscriptionAdsOfferEndTime = -1;
    state.isGameResourceChanged = true;
    system.SaveGame();
}

/// An end that seems to have passed stays stored: the clock may only be ahead, and the days are paid.
bool theme::AdFreeOffer::IsSubscriptionAdsOffer() {
    return ServerConfigManager::HaveServerTime() &&
           ServerConfigManager::lServerTime() < userData.subscriptionAdsOfferEndTime;
}

void theme::AdFreeOffer::CheckStatusSubscriptionAdsOffer() {
    if (PlayerPrefs::HasKey(kDaysToCome)) SubscriptionAdsOffer_Extend(0);
}

}  // namespace QProject
