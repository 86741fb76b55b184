/*
 * Starts the mediation with the player's answer on consent, then passes each request to the loader
 * of the asked kind. Payments take a path of their own: both services call OnAdRevenuePaidEvent,
 * which sends them to analytics without going through the loaders.
 */
#include "services/ads/mediation/MAXAppLovinManager.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/services/Adverts.h"
#include "engine/services/Mediation.h"
#include "engine/services/Services.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

void MAXAppLovinManager::Init(bool isConsent) {
    // Added before the mediation starts, so that no payment can come in unheard.
    services().rewardedAdverts->paid.add(OnAdRevenuePaidEvent);
    services().interstitials->paid.add(OnAdRevenuePaidEvent);

    // The social network's ads make limited use of the data of those who don't agree.
    constexpr int kCountry = 1, kState = 1000;
    Mediation& mediation = *services().mediation;
    // Consent sends an empty list, which sets no limit; a refusal sends the "LDU" option with
    // country and state. It comes before start, so the mediation already begins with the choice.
    isConsent ? mediation.setDataProcessing({}) : mediation.setDataProcessing({"LDU"}, kCountry, kState);

    const SystemState& state = QSystem::instance()->state;
    // An empty id leaves the default name in place, so the mediation still gets a user.
    if (!state.advertisingId.empty()) uniqueUserId = state.advertisingId;
    mediation.start({.hasConsent = isConsent, .user = uniqueUserId, .isVerbose = state.isUseCheat});
    maxShowRewardVideo.Init();
    maxShowInterstitial.Init();
}

void MAXAppLovinManager::LaunchTestSuite() {
    services().mediation->showTestScreen();
}

void MAXAppLovinManager::ApplicationPause(bool isPaused) {
    log::info(format("Ads: the application is paused: {0}", isPaused));
}

bool MAXAppLovinManager::IsAdsAvailable(AD_TYPE mType) const {
    if (mType == AD_TYPE::REWARDED_VIDEO) return maxShowRewardVideo.IsAdsAvailable();
    // A kind that is neither of the two gives false instead of an error, here and in Show.
    return mType == AD_TYPE::INTERSTITIAL && maxShowInterstitial.IsAdsAvailable();
}

bool MAXAppLovinManager::Show(AD_TYPE mType, const std::string& placement) {
    if (mType == AD_TYPE::REWARDED_VIDEO) return maxShowRewardVideo.ShowRewardedVideo(placement);
    return mType == AD_TYPE::INTERSTITIAL && maxShowInterstitial.ShowInterstitial(placement);
}

void MAXAppLovinManager::OnAdRevenuePaidEvent(const Advert& impressionData) {
    log::info("An ad was paid for: " + impressionData.describe());
    const Json parameters = Json::object()
                                .set("format", impressionData.format)
                                .set("value", impressionData.revenue)
                                .set("currency", "USD")
                                .set("precision", impressionData.revenuePrecision)
                                .set("adunitid", impressionData.unit)
                                .set("network", impressionData.network)
                                .set("placement", impressionData.placement);
    // One payment goes out under two names with the same parameters, so a sum over both events
    // would count its revenue twice.
    for (const char* event : {"ad_impression_revenue", "ad_impression"})
        Wrenkit::Vendors::FirebaseManager::LogEvent(event, parameters);
}

}  // namespace QProject
