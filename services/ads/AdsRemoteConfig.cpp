/*
 * Decides whether a rewarded ad or an interstitial may be shown now, from two records of settings
 * and a set of running waits. The constructor fills both records from the built-in texts, and
 * later texts replace them through the same loaders. The Count methods start or shorten the waits,
 * Update runs the timers down, and the two gates read the result without changing it. A payout of
 * a reward also starts two waits of the interstitials, so the two kinds of ads aren't independent.
 */
#include "services/ads/AdsRemoteConfig.h"

#include "core/TimeScaleManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

// A field that is to be read from JSON or written by ToString has to be named in this list as well
// as in the struct.
DESCRIBE(RewardedAdsConfig) {
    FIELDS(rv_enableRC, rv_enable, rv_preload_onboarding_boot_delay, rv_preload_boot_delay,
           rv_show_impr_limit, rv_show_impr_limit_cooldown);
}

DESCRIBE(InterstitialAdsConfig) {
    FIELDS(iv_enableRC, iv_enable, iv_preload_onboarding_boot_delay, iv_show_onboarding_finish_levels,
           iv_show_onboarding_boot_delay, iv_preload_boot_delay, iv_show_boot_delay, iv_show_finish_levels,
           iv_show_prequency_levels, iv_show_prequency_seconds, iv_show_levels_after_rv,
           iv_show_delay_after_rv, iv_min_mission, iv_load_buffer);
}

namespace {

// Serves both records. A text that yields no record assigns the flow to itself, so the values in
// force stay.
template <class Flow>
void ReplaceFlow(Flow& flow, std::string_view data) {
    guarded("ad settings from outside", [&] { flow = fromJsonText<Flow>(data).value_or(flow); });
}

}  // namespace

std::string RewardedAdsConfig::ToString() const {
    return toJsonText(*this);
}

std::string InterstitialAdsConfig::ToString() const {
    return toJsonText(*this);
}

// --- The values -------------------------------------------------------------------------------------------

AdsRemoteConfig::AdsRemoteConfig() {
    LoadDefaulConfig(Wrenkit::Vendors::FirebaseManager::Defaults());
}

// A key that is absent from the map leaves its record untouched, with the values of the struct or
// of the last load.
void AdsRemoteConfig::LoadDefaulConfig(const OrderedMap<std::string, std::string>& defaults) {
    using Wrenkit::Vendors::FirebaseManager;
    if (const std::string* text = defaults.find(FirebaseManager::REMOTE_CONFIG_REWARDED_ADS_FLOW))
        LoadRewardedAdsConfig(*text);
    if (const std::string* text = defaults.find(FirebaseManager::REMOTE_CONFIG_INTERSTITIAL_ADS_FLOW))
        LoadInterstitialAdsConfig(*text);
}

void AdsRemoteConfig::LoadRewardedAdsConfig(std::string_view data) {
    ReplaceFlow(rewardedAdsConfig, data);
}

void AdsRemoteConfig::LoadInterstitialAdsConfig(std::string_view data) {
    ReplaceFlow(interstitialAdsConfig, data);
    // Both waits are taken from the record, so this must follow ReplaceFlow. It happens after an
    // unreadable text too: with iv_show_finish_levels at 3 and two battles fought in a later
    // session, the counter goes from 1 back to 3.
    iv_show_boot_delay_timer = BootDelay();
    iv_show_finish_levels_counter = FinishLevels();
}

std::string AdsRemoteConfig::ToDebugString() const {
    return "[RewardedAdsConfig]:" + rewardedAdsConfig.ToString() +
           "\n[InterstitialAdsConfig]:" + interstitialAdsConfig.ToString();
}

bool AdsRemoteConfig::IsOnboarding() {
    // The test for the instance comes first, so User() isn't asked while there is no QSystem.
    // Until then the onboarding values hold, which matters to a load that early.
    return !QSystem::instance() || User().sessionId == 0;
}

float AdsRemoteConfig::BootDelay() const {
    const InterstitialAdsConfig& flow = interstitialAdsConfig;
    return IsOnboarding() ? flow.iv_show_onboarding_boot_delay : flow.iv_show_boot_delay;
}

int AdsRemoteConfig::FinishLevels() const {
    const InterstitialAdsConfig& flow = interstitialAdsConfig;
    return IsOnboarding() ? flow.iv_show_onboarding_finish_levels : flow.iv_show_finish_levels;
}

float AdsRemoteConfig::RewardedPreloadDelay() const {
    const RewardedAdsConfig& flow = rewardedAdsConfig;
    return IsOnboarding() ? flow.rv_preload_onboarding_boot_delay : flow.rv_preload_boot_delay;
}

float AdsRemoteConfig::InterstitialPreloadDelay() const {
    const InterstitialAdsConfig& flow = interstitialAdsConfig;
    return IsOnboarding() ? flow.iv_preload_onboarding_boot_delay : flow.iv_preload_boot_delay;
}

// --- The gates --------------------------------------------------------------------------------------------

bool AdsRemoteConfig::IsHasRewardedAdsToShow() const {
    const RewardedAdsConfig& flow = rewardedAdsConfig;
    // With the remote settings off, the gate is open whatever the counters say; it doesn't mean
    // that ads are off.
    if (!flow.rv_enableRC) {
        log::info("---RC Rewarded Ads: OFF!");
        return true;
    }
    log::info(format(
        "---RC Rewarded Ads:\nenable:{0}\nrv_show_impr_limit:{1}/{2}\nrv_show_impr_limit_cooldown:{3}/{4}",
        flow.rv_enable, rv_show_impr_limit_counter, flow.rv_show_impr_limit,
        rv_show_impr_limit_cooldown_timer, flow.rv_show_impr_limit_cooldown));
    // The cooldown does the real holding back, as CountShowRewardedAds sets the counter to 0 on
    // reaching the limit. With a limit of 3 the gate sees counts of 0, 1 and 2, and after the
    // third reward a count of 0 with the timer running.
    return flow.rv_enable && flow.rv_show_impr_limit >= rv_show_impr_limit_counter &&
           rv_show_impr_limit_cooldown_timer <= 0;
}

bool AdsRemoteConfig::IsHasInterstitialAdsToShow() const {
    const InterstitialAdsConfig& flow = interstitialAdsConfig;
    if (!flow.iv_enableRC) {
        log::info("---RC Interstitial Ads: OFF!");
        return true;
    }
    std::string text = format("---RC Interstitial Ads:\nenable:{0}", flow.iv_enable);
    bool isOpen = flow.iv_enable;
    // Adds one wait to the log text and to the verdict. It has no early exit, so the log shows
    // every wait even when the first already closes the gate. The parameters are auto because some
    // waits are whole battles and others are float seconds.
    const auto wait = [&](std::string_view name, auto left, auto whole) {
        text += format("\n{0}:{1}/{2}", name, left, whole);
        isOpen = isOpen && left <= 0;
    };
    // The last argument is only for the log. BootDelay and FinishLevels are worked out afresh
    // here, so they can differ from the value the wait began with if onboarding has ended since
    // the load.
    wait("iv_show_boot_delay", iv_show_boot_delay_timer, BootDelay());
    wait("iv_show_finish_levels", iv_show_finish_levels_counter, FinishLevels());
    wait("iv_show_prequency_levels", iv_show_prequency_levels_counter, flow.iv_show_prequency_levels);
    wait("iv_show_prequency_seconds", iv_show_prequency_seconds_timer, flow.iv_show_prequency_seconds);
    wait("iv_show_levels_after_rv", iv_show_levels_after_rv_counter, flow.iv_show_levels_after_rv);
    wait("iv_show_delay_after_rv", iv_show_delay_after_rv_timer, flow.iv_show_delay_after_rv);
    const int highest = User().battleCompleted.Max();
    log::info(text + format("\niv_min_mission:{0}/{1}", flow.iv_min_mission, highest));
    // This condition has the opposite direction to the waits: the highest completed battle must
    // reach the minimum. With iv_min_mission at 5, a highest of 4 keeps the gate closed and 5
    // opens it.
    return isOpen && highest >= flow.iv_min_mission;
}

// --- Counting ---------------------------------------------------------------------------------------------

void AdsRemoteConfig::CountShowRewardedAds() {
    // Counts first and compares then, so with a limit of 3 the third call starts the cooldown. A
    // limit of 0 or 1 starts it on every call.
    if (++rv_show_impr_limit_counter >= rewardedAdsConfig.rv_show_impr_limit) {
        rv_show_impr_limit_counter = 0;
        rv_show_impr_limit_cooldown_timer = rewardedAdsConfig.rv_show_impr_limit_cooldown;
    }
    // The waits are set anew, not added to, so two rewards in a row don't make the interstitial
    // wait twice as long.
    iv_show_levels_after_rv_counter = interstitialAdsConfig.iv_show_levels_after_rv;
    iv_show_delay_after_rv_timer = interstitialAdsConfig.iv_show_delay_after_rv;
}

void AdsRemoteConfig::CountShowInterstitialAds() {
    iv_show_prequency_levels_counter = interstitialAdsConfig.iv_show_prequency_levels;
    iv_show_prequency_seconds_timer = interstitialAdsConfig.iv_show_prequency_seconds;
}

// The counters may fall below zero, which the gate takes as a finished wait. The next start of a
// wait overwrites them, so no surplus of battles is carried over.
void AdsRemoteConfig::CountEndBattle() {
    --iv_show_finish_levels_counter;
    --iv_show_prequency_levels_counter;
    --iv_show_levels_after_rv_counter;
}

void AdsRemoteConfig::Update() {
    for (float* timer : {&rv_show_impr_limit_cooldown_timer, &iv_show_boot_delay_timer,
                         &iv_show_prequency_seconds_timer, &iv_show_delay_after_rv_timer}) {
        // Unscaled time keeps the waits in real seconds when the game is slowed or sped up. A
        // timer may end just below zero, as 0.01 less a frame of 0.02 gives -0.01, and then rests
        // there.
        if (*timer > 0) *timer -= TimeScaleManager::UnScaleDeltaTime();
    }
}

}  // namespace QProject
