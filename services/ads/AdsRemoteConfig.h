#pragma once

#include <string>

#include "engine/base/Log.h"

namespace QProject {

/// When ads may be shown; can be changed from outside while the game is with the players.
class AdsRemoteConfig {
public:
    // JSON texts. Empty ones change nothing.
    static void LoadRewardedAdsConfig(const std::string& /*text*/) {
        UNBUILT("AdsRemoteConfig.LoadRewardedAdsConfig");
    }
    static void LoadInterstitialAdsConfig(const std::string& /*text*/) {
        UNBUILT("AdsRemoteConfig.LoadInterstitialAdsConfig");
    }
    static void CountEndBattle() { UNBUILT("AdsRemoteConfig.CountEndBattle"); }  ///< ads come every so many
};

}  // namespace QProject
