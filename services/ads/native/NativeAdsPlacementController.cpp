/*
 * Runs the cycle of loading, showing and replacing ads for a placement. Events come in through
 * HandleEvent(), where the trigger condition may start a load; the service's answer fills _cacheAd
 * or starts a retry wait. frame() counts both timers down and, while the placement is on display,
 * lets Refresh() move the cached ad into _currentAd and raise OnAdChange. Status ties these steps
 * together: it blocks a second load, permits retries and stops the timers when locked. Ads leave
 * through Drop(), which returns them to the service.
 */
#include "services/ads/native/NativeAdsPlacementController.h"

#include <cmath>

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/services/Services.h"
#include "engine/time/Clock.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/native/NativeAdsDebugger.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/analytics/AppsFlyerManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {
constexpr Color kGood{0, 1, 0}, kBad{1, 0, 0}, kNews{1, 0.92156863f, 0.015686275f};
}  // namespace

void NativeAdsPlacementController::SetData(const NativeAdsPlacementData& data) {
    PlacementName = data.Name;
    AdUnitId = data.AdUnitId;
    TriggerCondition = data.TriggerCondition;
    KeepDisplay = data.KeepDisplay;
}

bool NativeAdsPlacementController::IsPlacementRemoteConfigUnlocked() const {
    const auto& switches = NativeAdsManager::Instance()->RemoteConfigs();
    // Both switches must be on: the placement's own and the common one.
    return switches.get("Enable." + PlacementName) && switches.get("Enable");
}

bool NativeAdsPlacementController::IsPlacementUnlocked() const {
    return IsPlacementRemoteConfigUnlocked() && NativeAdsManager::Instance()->IsUnlocked();
}

void NativeAdsPlacementController::HandleEvent(NativeAdsEvent event, const List<int>& data) {
    if (event == NativeAdsEvent::FetchRemoteConfigs) {
        // A fetch clears an earlier lock, so a placement that was switched on again can load. If
        // it is still off, the lock returns below.
        Status = NativeAdsStatus::None;
        if (!IsPlacementRemoteConfigUnlocked()) {
            RetryTimer = RefreshTimer = 0;
            RetryCount = 0;
            Drop(_cacheAd);
            Drop(_currentAd);
            // Raised after both ads are dropped, so listeners that ask HasAd() get false.
            OnAdChange.raise();
            Status = NativeAdsStatus::Locked;
        }
    }
    if (!IsPlacementUnlocked()) return;
    // The flag lets the condition start one load per showing. It is checked before the show is
    // handled, because HandlePlacementShow() clears it: a condition met by the show itself loads
    // now, and the next event can trigger again.
    if (!_triggerBeforeShow && TriggerCondition && TriggerCondition->IsValid(*this, event, data)) {
        _triggerBeforeShow = true;
        RetryTimer = 0;
        RetryCount = 0;
        LoadAd();
    }
    if (event == NativeAdsEvent::PlacementShow) HandlePlacementShow();
    if (event == NativeAdsEvent::PlacementHide) HandlePlacementHide();
}

void NativeAdsPlacementController::HandlePlacementShow() {
    _displayActive = true;
    _triggerBeforeShow = false;
    // Once the retries are used up, RetryTimer stays below 0 and frame() starts no more loads, so
    // a new showing makes one attempt. RetryCount stays at 8; if that attempt fails too, the next
    // chance is another showing or the trigger condition.
    if (RetryTimer < 0 && RetryCount >= MAX_RETRY_TIMES && Status == NativeAdsStatus::Failed) LoadAd();
    NativeAdsDebugger::Tell(NativeAdsEvent::PlacementShow, PlacementName);
}

void NativeAdsPlacementController::HandlePlacementHide() {
    _displayActive = false;
    NativeAdsDebugger::Tell(NativeAdsEvent::PlacementHide, PlacementName);
}

// --- Loading ----------------------------------------------------------------------------------------------

void NativeAdsPlacementController::LoadAd() {
    // A waiting ad or a running load ends the call. Another result would overwrite _cacheAd
    // without giving the ad in it back.
    if (_cacheAd)
        return NativeAdsDebugger::Tell("Skip load " + PlacementName + " - cache ad available", kBad);
    if (Status == NativeAdsStatus::Loading)
        return NativeAdsDebugger::Tell("Skip load " + PlacementName + " - ad is loading", kBad);
    // Set before the request, so that an answer arriving inside of load() isn't overwritten with
    // Loading.
    Status = NativeAdsStatus::Loading;
    RequestNativeAd();
}

void NativeAdsPlacementController::RequestNativeAd() {
    FirebaseManager::CrashlyticsLog("tq9r: request native ad " + PlacementName);
    services().nativeAdverts->load(AdUnitId, this, [this](const Ad& ad, const std::string& error) {
        // An error counts as a failure even if an ad came with it.
        if (!ad || !error.empty()) return HandleAdLoadFailed(error);
        log::info("Native Overlay ad loaded with response : " + ad->response);
        HandleNativeAdLoaded(ad);
    });
    NativeAdsDebugger::Tell("LoadAd " + PlacementName, kGood);
}

void NativeAdsPlacementController::HandleNativeAdLoaded(const Ad& ad) {
    Status = NativeAdsStatus::Loaded;
    _cacheAd = ad;
    // The lambda holds a plain pointer, since a shared one inside of the ad's own event would keep
    // the ad alive.
    ad->paid.add(Handle<Object>(this), [this, ad = ad.get()](const NativeAdvert::Payment& payment) {
        HandlePaidEvent(*ad, payment);
    });
    RetryCount = 0;
    NativeAdsDebugger::Tell("LoadAd Success " + PlacementName, kGood);
    FirebaseManager::CrashlyticsLog("tq9r: load native ad " + PlacementName + " success");
}

void NativeAdsPlacementController::HandleAdLoadFailed(const std::string& error) {
    Status = NativeAdsStatus::Failed;
    // The wait is 2 to the power of RetryCount - 1, with the count taken before it goes up: 0.5
    // seconds after the first failure, then 1, 2 and so on to 64 after the eighth. A ninth failure
    // in a row sets no timer.
    if (RetryCount < MAX_RETRY_TIMES) RetryTimer = std::exp2(float(RetryCount++ - 1));
    NativeAdsDebugger::Tell("LoadFailed " + PlacementName + ": " + error, kBad);
    FirebaseManager::CrashlyticsLog("tq9r: load native ad " + PlacementName + " failed");
}

// Takes the member by reference and empties it, so the same ad can't be given back twice through
// it. An empty one is fine.
void NativeAdsPlacementController::Drop(Ad& ad) {
    if (ad) services().nativeAdverts->giveBack(ad);
    ad.reset();
}

// --- On show ----------------------------------------------------------------------------------------------

void NativeAdsPlacementController::frame() {
    if (_isGamePause || Status == NativeAdsStatus::Locked) return;
    const float passed = clock().realDeltaTime();
    // RetryTimer goes below 0 just as the load starts, which keeps the next frames from starting
    // it again.
    if (Status == NativeAdsStatus::Failed && RetryTimer >= 0) {
        RetryTimer -= passed;
        if (RetryTimer < 0) LoadAd();
    }
    // Counts on while the placement is hidden, and stops once below 0. An ad that has had its
    // minute is then replaced as soon as the placement is on display and another is cached.
    if (RefreshTimer >= 0) RefreshTimer -= passed;
    if (RefreshTimer < 0 && _displayActive) Refresh();
}

void NativeAdsPlacementController::Refresh() {
    if (_cacheAd) {
        RefreshTimer = REFRESH_DURATION;
        // The old ad has to go back before the next line overwrites the last handle kept here.
        Drop(_currentAd);
        _currentAd = std::exchange(_cacheAd, nullptr);
        NativeAdsDebugger::Tell("Replace current ad " + PlacementName, kNews);
        OnAdChange.raise();
    } else if (Status == NativeAdsStatus::Loaded) {
        LoadAd();
    }
}

void NativeAdsPlacementController::HandlePaidEvent(const NativeAdvert& ad,
                                                   const NativeAdvert::Payment& payment) const {
    constexpr double kMillion = 1'000'000;
    log::info(format("Native ads debug - paid: {0}; {1}; {2}", PlacementName, payment.millionths,
                     payment.currency));
    // Amounts come in millionths of the currency: 2500 is a revenue of 0.0025. Zero and negative
    // ones are logged but not reported.
    if (payment.millionths < 1) return;
    const double revenue = double(payment.millionths) / kMillion;
    const std::string& country = QSystem::instance()->features.countryAutoDetect;
    const bool isInEvent = EventShortTimeController::IsInSpecialSpace();
    AppsflyerEventTracking::TrackEventNativeAds(
        float(revenue), isInEvent ? EventShortTimeController::Instance()->CurEvent.EventName : "",
        PlacementName, AdUnitId, payment.currency);
    AppsFlyerManager::trackAdRevenue(ad.network, ad.network, revenue, payment.currency,
                                     {{"country", country.empty() ? "Unknown" : country},
                                      {"ad_unit", AdUnitId},
                                      {"ad_type", "banner"},
                                      {"placement", PlacementName}});
}

void NativeAdsPlacementController::applicationPaused(bool paused) {
    if (paused) {
        _isGamePause = true;
    } else {
        // The flag falls a frame after the return, so until then frame() leaves the timers alone.
        after(this, nextFrame(), [this] { _isGamePause = false; });
    }
}

void NativeAdsPlacementController::destroyed() {
    // Both ads go back before listeners hear of the end, so HasAd() is already false for them.
    Drop(_cacheAd);
    Drop(_currentAd);
    OnControllerDestroy.raise();
}

DESCRIBE(NativeAdsPlacementController, Component) {}

}  // namespace QProject
