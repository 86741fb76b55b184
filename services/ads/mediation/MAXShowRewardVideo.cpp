/*
 * Shows rewarded ads and settles each one after it closes. ShowRewardedVideo notes the start time,
 * OnDisplayed clears the reward mark and OnRewarded sets it. OnHidden then starts Close, which
 * reads both and tells AdsController whether the ad pays.
 */
#include "services/ads/mediation/MAXShowRewardVideo.h"

#include <utility>

#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/services/Adverts.h"
#include "engine/services/Services.h"
#include "services/ServiceSettings.h"
#include "services/ads/AdsController.h"

namespace QProject {

MAXShowRewardVideo::MAXShowRewardVideo()
    : AdLoader(*services().rewardedAdverts, ServiceSettings::Get().rewardedAdUnit) {}

void MAXShowRewardVideo::Init() {
    log::info("Rewarded ads: starting");
    KeepLoading();
    service.displayed.add(this, &MAXShowRewardVideo::OnDisplayed);
    service.displayFailed.add(this, &MAXShowRewardVideo::OnDisplayFailed);
    service.rewarded.add(this, &MAXShowRewardVideo::OnRewarded);
    service.hidden.add(this, &MAXShowRewardVideo::OnHidden);
    log::info("Rewarded ads: started");
}

bool MAXShowRewardVideo::ShowRewardedVideo(const std::string& placement) {
    if (!IsAdsAvailable()) return false;
    // Taken before the show call, so the time watched also includes the moments until the ad
    // appears.
    timeStartWatchAds = TimeScaleManager::UnScaledTime();
    service.show(adUnitId, placement);
    return true;
}

void MAXShowRewardVideo::OnDisplayed(const Advert& ad) {
    // Clears what an earlier ad may have left, so that its reward can't pay for this one.
    rewardAmounts = -1;
    log::info("A rewarded ad is shown: " + ad.describe());
    AdsController::OnTrackVideoAdsStart(ad);
}

/// Such an ad is never hidden. Nobody has seen it, so it neither pays nor counts.
void MAXShowRewardVideo::OnDisplayFailed(const Advert& /*ad*/) {
    // Close doesn't run for such an ad, so the start time is cleared here. The new load comes from
    // the listener that KeepLoading added.
    timeStartWatchAds = -1;
    AdsController::OnAdsClosed();
}

void MAXShowRewardVideo::OnRewarded(const Advert& ad) {
    // Just a mark: the amount the ad names is logged but doesn't change what the player gets here.
    rewardAmounts = 1;
    log::info(format("----AdsManager: I got RewardedVideoAdRewardedEvent, amount = {0} name = {1}",
                     ad.rewardAmount, ad.rewardLabel));
    log::info(ad.placement + ": " + ad.describe());
    AdsController::OnTrackVideoAdsComplete(ad.placement, ad);
    ReportRevenue(ad);
}

void MAXShowRewardVideo::OnHidden(const Advert& /*ad*/) {
    // The next ad starts loading at once, while Close still waits for a late reward.
    Load();
    QSystem::instance()->start(Close());
}

Routine MAXShowRewardVideo::Close() {
    // The reward may be reported after the close.
    co_await endOfFrame();
    co_await endOfFrame();
    // Both values are read and reset in one step, so the next ad starts clean.
    const float begun = std::exchange(timeStartWatchAds, -1);
    // With no start time the ad counts as watched for 0 seconds. Begun at 100 and closed at 130
    // gives 30, which pays even without a reported reward; closed at 110 gives 10, which pays only
    // with one.
    const float watched = begun < 0 ? 0 : TimeScaleManager::UnScaledTime() - begun;
    const bool isRewarded = std::exchange(rewardAmounts, -1) >= 1;
    AdsController::OnAdsClosed();
    if (isRewarded || watched >= TIMER_TO_REWARD) {
        if (!isRewarded)
            log::info("----AdsManager: RewardedVideoAdRewardedEvent wasn't called, saved by timer");
        AdsController::OnCompleteShow(true);
    } else {
        AdsController::UpdateVideoAdsStatus(AdsController::Current_Segment());
    }
    AdsController::ScheduleLoadInterstitial();
}

}  // namespace QProject
