#pragma once

#include "services/ads/AdTypes.h"
#include "services/ads/mediation/MAXShowInterstitial.h"
#include "services/ads/mediation/MAXShowRewardVideo.h"

namespace QProject {

/// The service that brings the ads, with a loader for each kind. Only AdsController calls it, and keeps it
/// for the whole run.
class MAXAppLovinManager {
public:
    void Init(bool isConsent);  ///< once, when the player has answered
    void LaunchTestSuite();
    void ApplicationPause(bool isPaused);

    void LoadRewardedAd() { maxShowRewardVideo.LoadRewardedAd(); }
    void LoadInterstitial() { maxShowInterstitial.LoadInterstitial(); }
    void ScheduleLoadInterstitial() { maxShowInterstitial.ScheduleLoadInterstitial(); }
    bool IsAdsAvailable(AD_TYPE mType) const;
    bool Show(AD_TYPE mType, const std::string& placement);  ///< false when none is ready

private:
    static void OnAdRevenuePaidEvent(const Advert& impressionData);

    MAXShowRewardVideo maxShowRewardVideo;
    MAXShowInterstitial maxShowInterstitial;
    std::string uniqueUserId = "AnonymousUser";
};

}  // namespace QProject
