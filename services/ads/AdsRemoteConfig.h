#pragma once

#include "core/Game.h"

namespace QProject {

// Both records come as JSON with the names of their fields. Times are in seconds; "onboarding" values hold in
// the player's first session.

/// The flow of rewarded ads.
struct RewardedAdsConfig {
    bool rv_enableRC = false;  ///< off: the rest of this record holds no ad back
    bool rv_enable = false;
    float rv_preload_onboarding_boot_delay = 0;
    float rv_preload_boot_delay = 0;
    int rv_show_impr_limit = 0;  ///< rewards after which the cooldown begins
    float rv_show_impr_limit_cooldown = 0;

    std::string ToString() const;
};

/// The flow of interstitials.
struct InterstitialAdsConfig {
    bool iv_enableRC = false;  ///< off: the rest of this record holds no ad back
    bool iv_enable = false;
    float iv_preload_onboarding_boot_delay = 0;
    int iv_show_onboarding_finish_levels = 0;
    float iv_show_onboarding_boot_delay = 0;
    float iv_preload_boot_delay = 0;
    float iv_show_boot_delay = 0;  ///< before the first one of a run
    int iv_show_finish_levels = 0;
    int iv_show_prequency_levels = 0;  ///< between two
    float iv_show_prequency_seconds = 0;
    int iv_show_levels_after_rv = 0;  ///< after a rewarded ad
    float iv_show_delay_after_rv = 0;
    int iv_min_mission = 0;
    float iv_load_buffer = 0;  ///< the next one is loaded so long before it may be shown

    std::string ToString() const;
};

/// When ads may be shown; can be changed from outside while the game is with the players. Its counters and
/// timers begin anew in every run.
class AdsRemoteConfig {
public:
    AdsRemoteConfig();  ///< with the built-in values

    RewardedAdsConfig rewardedAdsConfig;
    InterstitialAdsConfig interstitialAdsConfig;

    void LoadDefaulConfig(const OrderedMap<std::string, std::string>& defaults);
    // JSON texts. One that is empty or can't be read leaves the record as it is.
    void LoadRewardedAdsConfig(std::string_view data);
    void LoadInterstitialAdsConfig(std::string_view data);  ///< the wait for the first one begins anew
    std::string ToDebugString() const;

    bool IsHasRewardedAdsToShow() const;
    bool IsHasInterstitialAdsToShow() const;
    // Seconds to wait before an ad is first loaded.
    float RewardedPreloadDelay() const;
    float InterstitialPreloadDelay() const;
    float IV_show_prequency_seconds_timer() const { return iv_show_prequency_seconds_timer; }
    float IV_show_delay_after_rv_timer() const { return iv_show_delay_after_rv_timer; }

    void CountShowRewardedAds();  ///< a reward was paid, with or without an ad
    void CountShowInterstitialAds();
    void CountEndBattle();
    void Update();  ///< every frame

private:
    static bool IsOnboarding();
    float BootDelay() const;
    int FinishLevels() const;

    int rv_show_impr_limit_counter = 0;  ///< rewards since the last cooldown
    // What is left of the waits of the same names: real seconds, or battles.
    float rv_show_impr_limit_cooldown_timer = 0;
    float iv_show_boot_delay_timer = 0;
    int iv_show_finish_levels_counter = 0;
    int iv_show_prequency_levels_counter = 0;
    float iv_show_prequency_seconds_timer = 0;
    int iv_show_levels_after_rv_counter = 0;
    float iv_show_delay_after_rv_timer = 0;
};

}  // namespace QProject
