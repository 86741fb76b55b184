#pragma once

#include "engine/routine/Routine.h"
#include "services/ads/mediation/AdLoader.h"

namespace QProject {

/// Loads and shows rewarded ads, and decides after each whether it pays.
class MAXShowRewardVideo : public AdLoader {
public:
    /// Seconds after which an ad pays even if its reward was never reported.
    static constexpr int TIMER_TO_REWARD = 25;

    MAXShowRewardVideo();
    void Init();
    void LoadRewardedAd() { Load(); }
    bool ShowRewardedVideo(const std::string& placement);  ///< false when none is ready

private:
    void OnDisplayed(const Advert& ad);
    void OnDisplayFailed(const Advert& ad);
    void OnRewarded(const Advert& ad);
    void OnHidden(const Advert& ad);
    Routine Close();

    float timeStartWatchAds = -1;  ///< real time; -1: none is shown
    int rewardAmounts = -1;        ///< 1 once the reward of this ad is reported
};

}  // namespace QProject
