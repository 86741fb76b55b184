/*
 * Decides whether a request for an ad is shown, paid without an ad or answered with a message, and
 * drives the mediation service. A rewarded request passes the checks, registers its callback, sets
 * the current place and calls Show. The mediation wrappers later report completion and closing
 * without naming a place, so those reports are credited to the current one and handed to
 * AdsCallbacks. The static methods share one Showing per session. Loading waits for the settings
 * from outside, and the service starts only after the player was asked for consent.
 */
#include "services/ads/AdsController.h"

#include <utility>

#include "config/rewards/ConfigGiftReward.h"
#include "core/CDebug.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "engine/services/Adverts.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/quests/QuestManager.h"
#include "services/ads/AdsCallbacks.h"
#include "services/ads/AdsRemoteConfig.h"
#include "services/ads/mediation/MAXAppLovinManager.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/FirebaseManager.h"
#include "services/analytics/TrackingManager.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

/// The mediation service, and what it is busy with.
struct AdsController::Showing {
    MAXAppLovinManager _adsManager;
    // Set just before the service is initialised, and never taken back.
    bool _isInit = false;
    // Not reset when an ad closes, so between ads it still names the last one shown or paid
    // without an ad.
    SEGMENT_ID _crtSegmentID = SEGMENT_ID::INTERSTITIAL;
    bool canRequestAds = true;  ///< off for a moment after each request
    bool EnableRewardedAds = true, EnableInterstitialAds = true;
};

namespace {

constexpr Stored<std::string> kStoredFreeReward{"last_time_no_ads_and_free_reward"};
constexpr int kMillisecondsBetweenLogs = 500;

/// Why there is no ad.
enum class NoAd { Offline = 5233, NotReady = 101924, TooSoon = 101925, Paused = 5000107 };

// The value of a reason is also the number of its text, so a new reason needs a text under that
// number. The seconds fill in that text, and only TooSoon passes them.
void Explain(NoAd reason, int seconds = 0) {
    constexpr int kTextNotice = 5178, kTextPausedTitle = 5000106;
    QMessageBox::Show(QMessageType::OKBtnOnly,
                      QUtil::GetString(reason == NoAd::Paused ? kTextPausedTitle : kTextNotice),
                      QUtil::ParseString(int(reason), seconds), QMessageBox::Hide);
}

// Both preloads wait for this, since they would otherwise decide by settings that haven't arrived.
bool HasRemoteSettings() {
    return FirebaseManager::Instance()->IsRCFetched;
}

}  // namespace

// --- Start ------------------------------------------------------------------------------------------------

AdsController::Showing& AdsController::showing() {
    return sessionState<Showing>();
}

AdsRemoteConfig& AdsController::adsRemoteConfig() {
    return sessionState<AdsRemoteConfig>();
}

void AdsController::started() {
    LoadDefaultConfig();
}

void AdsController::frame() {
    adsRemoteConfig().Update();
}

void AdsController::InitSdk() {
    // QSystem runs the routine, as a static method has no component of its own to run it on.
    QSystem::instance()->start(StartMediation());
}

Routine AdsController::StartMediation() {
    // A reference, because the loop has to see the flag change between frames. With a copy it
    // would never end.
    const FeatureState& features = QSystem::instance()->features;
    while (!features.isUserConsentRequested) co_await nextFrame();
    // Checked after the wait, not before: several calls of InitSdk may wait side by side, and only
    // the first to get here goes on.
    if (std::exchange(showing()._isInit, true)) co_return;
    // The wait was for the question, not for a yes. A player who declined gets the service too,
    // and it is told so.
    showing()._adsManager.Init(features.isUserConsentGathered);
    LoadInterstitalAds();
    LoadRewardedVideoAds();
}

void AdsController::LoadInterstitalAds() {
    QSystem::instance()->start(PreloadInterstitial());
}

void AdsController::LoadRewardedVideoAds() {
    QSystem::instance()->start(PreloadRewarded());
}

Routine AdsController::PreloadInterstitial() {
    while (!HasRemoteSettings()) co_await nextFrame();
    // With iv_enableRC off the whole block is skipped and the ad loads at once for everyone. With
    // it on, only free users get one, after the delay.
    if (const InterstitialAdsConfig& flow = adsRemoteConfig().interstitialAdsConfig; flow.iv_enableRC) {
        if (!flow.iv_enable || !QSystem::instance()->segments.IsFreeUser()) co_return;
        CDebug::Log("Ads remote config - load IV:\n" + flow.ToString());
        co_await seconds(adsRemoteConfig().InterstitialPreloadDelay());
    }
    showing()._adsManager.LoadInterstitial();
}

Routine AdsController::PreloadRewarded() {
    while (!HasRemoteSettings()) co_await nextFrame();
    // Works like the interstitial preload, but without asking for a free user: players who have
    // paid can watch ads for rewards too.
    if (const RewardedAdsConfig& flow = adsRemoteConfig().rewardedAdsConfig; flow.rv_enableRC) {
        if (!flow.rv_enable) co_return;
        CDebug::Log("Ads remote config - load RV:\n" + flow.ToString());
        co_await seconds(adsRemoteConfig().RewardedPreloadDelay());
    }
    showing()._adsManager.LoadRewardedAd();
}

bool AdsController::IsInit() {
    return showing()._isInit;
}

void AdsController::ApplicationPause(bool isPaused) {
    // Nothing is passed on to the service before its start.
    if (IsInit()) showing()._adsManager.ApplicationPause(isPaused);
}

void AdsController::LaunchTestSuite() {
    if (IsInit()) showing()._adsManager.LaunchTestSuite();
}

bool& AdsController::EnableRewardedAds() {
    return showing().EnableRewardedAds;
}

bool& AdsController::EnableInterstitialAds() {
    return showing().EnableInterstitialAds;
}

// --- Rewarded ads -----------------------------------------------------------------------------------------

void AdsController::WatchForReward(SEGMENT_ID place, const std::optional<AdReward>& reward,
                                   std::function<void()> callback) {
    QSystem& system = *QSystem::instance();
    // Stands first, so even players who are paid without an ad need a connection.
    if (!system.isNetworkAvailable()) return Explain(NoAd::Offline);
    // The cheat counts only together with the skip setting of FastPlay.
    if (system.adFree.IsSubscriptionAdsOffer() || (system.state.isUseCheat && FastPlay::IsSkipRWAds())) {
        // Registered before the payout, which looks it up. The reward needn't be noted, because it
        // is given within this call.
        AdsCallbacks::Callback().set(place, std::move(callback));
        AdsCallbacks::OnRewardedVideoAdsCompleted(place);
        // No report from the mediation will follow, so the payout is counted here instead of in
        // OnCompleteShow.
        return IncreaseClaimRewardAdsCounter(place);
    }
    // Noted before the ad opens, because opening it is what saves.
    if (reward) AdsCallbacks::CacheReward(*reward);
    ShowRewardedVideoAds(place, std::move(callback));
}

void AdsController::ShowRewardedVideoAds(SEGMENT_ID segmentId, std::function<void()> callback) {
    Showing& ads = showing();
    // Asked again, since this method can also be called without WatchForReward.
    if (!QSystem::instance()->isNetworkAvailable()) return Explain(NoAd::Offline);
    // These refusals come before the callback is registered and don't start the one-second lock.
    if (!ads.canRequestAds || !IsRewardedVideoAvailable(segmentId)) return Explain(NoAd::NotReady);

    FirebaseManager::CrashlyticsLog(format("tq9r: show ads: {0}", segmentId));
    // If the request ends in a message below, the callback stays registered until the next request
    // for this place replaces it.
    AdsCallbacks::Callback().set(segmentId, std::move(callback));
    // Three outcomes: if the rules forbid an ad here, the player may be paid without one; if they
    // allow it and the settings have one to show, it is shown; otherwise the message says that ads
    // are paused.
    if (!CanShowVideoAds(segmentId)) {
        PayWithoutAd(segmentId);
    } else if (adsRemoteConfig().IsHasRewardedAdsToShow()) {
        // Set before Show, because the reports on the ad read the place from here.
        ads._crtSegmentID = segmentId;
        CDebug::LogWarning("Show rewarded ads");
        // Show runs first and its result is passed on. If it is false, no claim is stored and no
        // booster is frozen.
        OnVideoAdsOpended(segmentId, ads._adsManager.Show(AD_TYPE::REWARDED_VIDEO, enumName(segmentId)));
    } else {
        Explain(NoAd::Paused);
    }
    // Locks out a second tap, also after a payout or a message.
    ads.canRequestAds = false;
    // Real time and no owner, so the lock ends even if the game is halted or the asking screen is
    // gone. The state is looked up anew when the timer fires.
    after(kNoOwner, realSeconds(1), [] { showing().canRequestAds = true; });
}

void AdsController::PayWithoutAd(SEGMENT_ID segmentId) {
    constexpr Span kBetween(90 * Span::kPerSecond);
    if (const std::optional<Date> last = LastTimeNoAdsAndFreeReward()) {
        // If the last free payout was 30 seconds ago, 60 are left and the message names them. At
        // exactly 90 nothing is left and the reward is paid. With no stored time it is paid at
        // once.
        const Span left = kBetween - (clock().now() - *last);
        if (left > Span()) return Explain(NoAd::TooSoon, int(left.wholeSeconds()));
    }
    showing()._crtSegmentID = segmentId;
    AdsCallbacks::OnRewardedVideoAdsCompleted(segmentId);
    IncreaseClaimRewardAdsCounter(segmentId);
    // Written only after a payout, so a refused try doesn't start the 90 seconds again.
    SetLastTimeNoAdsAndFreeReward(clock().now());
}

std::optional<Date> AdsController::LastTimeNoAdsAndFreeReward() {
    Date time;
    // A missing or unreadable text gives no time, which PayWithoutAd takes as never having paid.
    if (!Date::tryParseIso(Json::tryParse(kStoredFreeReward.Get()).asText(), time, clock().zone())) return {};
    return time;
}

// Stores the ISO text wrapped as a JSON string, the form that LastTimeNoAdsAndFreeReward unwraps.
// Both must use the same zone, or the 90 seconds would shift by the difference.
void AdsController::SetLastTimeNoAdsAndFreeReward(const Date& time) {
    kStoredFreeReward = Json(time.toIso(clock().zone())).write();
}

bool AdsController::IsRewardedVideoAvailable(SEGMENT_ID /*segment*/) {
    // One loaded ad serves all places, so the answer doesn't depend on the place.
    return showing()._adsManager.IsAdsAvailable(AD_TYPE::REWARDED_VIDEO);
}

SEGMENT_ID AdsController::Current_Segment() {
    return showing()._crtSegmentID;
}

void AdsController::OnReclaimWhenStartGame() {
    AdsCallbacks::OnReclaimRewardWhenStartGame();
}

void AdsController::SimulateCrashAds() {
    constexpr int kPremiumBox = 5;
    // For a box the value is its number, not an amount. SetAdsPending comes second because it does
    // the saving.
    AdsCallbacks::CacheReward({eTypeLuckyGift::BoxGacha, kPremiumBox});
    AdsCallbacks::SetAdsPending(SEGMENT_ID::reward_spinner_fr_event);
}

// --- Interstitials ----------------------------------------------------------------------------------------

void AdsController::ShowInterstitialAds(INTERSTITIAL_SEGMENT placement) {
    QSystem& system = *QSystem::instance();
    // Returns without a message, unlike the rewarded side, since the player didn't ask for this
    // ad.
    if (!system.isNetworkAvailable() || !CanShowInterstitialAds(placement) ||
        !adsRemoteConfig().IsHasInterstitialAdsToShow()) {
        return;
    }
    // An ad that didn't open is neither counted nor logged.
    if (!showing()._adsManager.Show(AD_TYPE::INTERSTITIAL, enumName(placement))) return;
    showing()._crtSegmentID = SEGMENT_ID::INTERSTITIAL;
    QuestManager::Counter(QuestType::PlayVideo, 0);
    system.start(SendInterstitialAdsLogs(placement));
    system.userData.intersAdsTimelifeCounter += 1;
    OnInterstitialAdsOpened(placement);
}

void AdsController::ShowInterstitialAdsWorldMap() {
    // One that still waits, since the map was left at once, would bring a second ad.
    constexpr std::string_view kName = "ad after the battle";
    QSystem::instance()->stopRoutine(kName);
    // The name is what the next call uses to stop this routine, so both lines must use the same
    // one.
    QSystem::instance()->start(ShowAfterBattle(), kName);
}

// Waits as long as it takes for the map to be the current view. The rules are asked only after
// that, so they go by the state at the moment of showing, not at the end of the battle.
Routine AdsController::ShowAfterBattle() {
    constexpr float kSeconds = 0.25f;
    while (!GUIManager::Instance() || !GUIManager::IsCurrentView("Screen_WorldMapView")) co_await nextFrame();
    co_await seconds(kSeconds);
    ShowInterstitialAds(INTERSTITIAL_SEGMENT::END_BATTLE);
}

Routine AdsController::DoShowInterstitialAdsRewardClaimed(float delay) {
    co_await seconds(delay);
    ShowInterstitialAds(INTERSTITIAL_SEGMENT::REWARD_CLAIMED);
}

bool AdsController::IsInterstitialAdsAvailable() {
    return showing()._adsManager.IsAdsAvailable(AD_TYPE::INTERSTITIAL);
}

// --- What the mediation wrappers tell ---------------------------------------------------------------------

void AdsController::OnVideoAdsOpended(SEGMENT_ID segmentId, bool isSuccess) {
    AdsCallbacks::OnRewardedAdsOpened(segmentId, isSuccess);
}

void AdsController::OnAdsClosed() {
    AdsCallbacks::OnAdsClosed(Current_Segment());
}

void AdsController::OnCompleteShow(bool isNeedSendLog) {
    // Read once, so that the payout, the counters and the test below speak of the same place.
    const SEGMENT_ID place = Current_Segment();
    FirebaseManager::CrashlyticsLog(format("tq9r: complete watch ads: {0}", place));
    AdsCallbacks::OnRewardedVideoAdsCompleted(place);
    UpdateVideoAdsStatus(place);
    // An ad without a reward is finished here: it leaves no viewing time and no rewarded
    // statistics.
    if (place == SEGMENT_ID::INTERSTITIAL) return;
    User().TimeDetectUserViewAds = ServerConfigManager::Now().toFileTime(clock().zone());
    if (isNeedSendLog) QSystem::instance()->start(SendRewardedVideoAdsLogs());
}

void AdsController::ScheduleLoadInterstitial() {
    showing()._adsManager.ScheduleLoadInterstitial();
}

// --- Statistics -------------------------------------------------------------------------------------------

Routine AdsController::SendRewardedVideoAdsLogs() {
    // Spreads the events out: they go 0.5, 1 and 1.5 seconds after the ad was completed.
    co_await milliseconds(kMillisecondsBetweenLogs);
    AppsflyerEventTracking::TrackEventWatchVideoAds("unknown");
    co_await milliseconds(kMillisecondsBetweenLogs);
    TrackingManager::LogFirebase_RewardedVideoAdsView(GetAllRewaredAdsViewToDay());
    co_await milliseconds(kMillisecondsBetweenLogs);
    // Asks for the current place again after the waits. If an interstitial has come in between,
    // this event is left out.
    if (Current_Segment() != SEGMENT_ID::INTERSTITIAL)
        TrackingManager::LogFirebase_AdsView(enumName(Current_Segment()), enumName(AD_TYPE::REWARDED_VIDEO));
}

Routine AdsController::SendInterstitialAdsLogs(INTERSTITIAL_SEGMENT placement) {
    co_await milliseconds(kMillisecondsBetweenLogs);
    TrackingManager::LogFirebase_AdsView(enumName(placement), enumName(AD_TYPE::INTERSTITIAL));
}

void AdsController::OnTrackVideoAdsStart(const Advert& adInfo) {
    AppsflyerEventTracking::TrackEventAdsStart(enumName(Current_Segment()), adInfo.network, adInfo.format);
}

// Here the caller names the placement, while the start event takes it from the current place.
void AdsController::OnTrackVideoAdsComplete(std::string_view adsPlacement, const Advert& adInfo) {
    AppsflyerEventTracking::TrackEventAdsComplete(adsPlacement, adInfo.revenue, adInfo.network,
                                                  adInfo.format);
}

// Empty, since the component has no fields of its own and works through static functions.
DESCRIBE(AdsController, Component) {}

}  // namespace QProject
