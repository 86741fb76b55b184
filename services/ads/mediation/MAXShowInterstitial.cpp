/*
 * Loads interstitials in time for the next permitted show and reports each one to AdsController.
 * Hiding an ad schedules the next load, which waits in a routine until shortly before the show is
 * due. A direct load cancels that wait.
 */
#include "services/ads/mediation/MAXShowInterstitial.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/services/Adverts.h"
#include "engine/services/Services.h"
#include "services/ServiceSettings.h"
#include "services/ads/AdsController.h"
#include "services/ads/AdsRemoteConfig.h"

namespace QProject {

MAXShowInterstitial::MAXShowInterstitial()
    : AdLoader(*services().interstitials, ServiceSettings::Get().interstitialAdUnit) {}

void MAXShowInterstitial::Init() {
    log::info("Interstitials: starting");
    KeepLoading();
    service.displayed.add(this, &MAXShowInterstitial::OnDisplayed);
    service.hidden.add(this, &MAXShowInterstitial::OnHidden);
    log::info("Interstitials: started");
}

void MAXShowInterstitial::Load() {
    // Without this the waiting routine would later ask for a second ad.
    loadAds.stop();
    AdLoader::Load();
}

void MAXShowInterstitial::ScheduleLoadInterstitial() {
    if (IsAdsAvailable()) return;
    constexpr float kShortestWait = 3;
    const AdsRemoteConfig& flow = AdsController::adsRemoteConfig();
    const float buffer = flow.interstitialAdsConfig.iv_load_buffer;
    // Both delays must have run out, so the longer one counts. With 30 and 60 seconds left and a
    // buffer of 10 the load starts in 50; with 5 left it is held to the shortest wait, 3. A buffer
    // of zero or less ignores the delays and also waits 3.
    const float untilDue =
        std::max(flow.IV_show_delay_after_rv_timer(), flow.IV_show_prequency_seconds_timer());
    // A new schedule replaces the old one, so at most one load is waiting.
    loadAds.stop();
    loadAds = QSystem::instance()->start(
        LoadAfter(buffer > 0 ? std::max(untilDue - buffer, kShortestWait) : kShortestWait));
}

Routine MAXShowInterstitial::LoadAfter(float wait) {
    log::info(format("LoadInterstitial in: {0}", wait));
    co_await seconds(wait);
    // The base method is called on purpose: the override would stop loadAds, which is this very
    // routine.
    AdLoader::Load();
}

bool MAXShowInterstitial::ShowInterstitial(const std::string& placement) {
    if (!IsAdsAvailable()) {
        log::warning("IsAdsAvailable() == false");
        return false;
    }
    service.show(adUnitId, placement);
    return true;
}

void MAXShowInterstitial::OnDisplayed(const Advert& ad) {
    log::warning("Interstitial ads open");
    log::warning("InterstitialOnAdShowSucceededEvent With AdInfo " + ad.describe());
    AdsController::OnTrackVideoAdsStart(ad);
    // An interstitial has no reward to wait for, so its revenue is reported as soon as it is
    // displayed.
    ReportRevenue(ad);
}

void MAXShowInterstitial::OnHidden(const Advert& ad) {
    AdsController::OnTrackVideoAdsComplete(toText(AdsController::Current_Segment()), ad);
    AdsController::OnCompleteShow(true);
    QSystem::instance()->HideGamePausedBox();
    ScheduleLoadInterstitial();
}

}  // namespace QProject
