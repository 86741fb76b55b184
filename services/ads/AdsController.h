#pragma once

#include <cstdint>
#include <functional>

#include "engine/base/Log.h"

namespace QProject {

/// Places in the game where the player can watch an ad for a reward.
enum class SEGMENT_ID : std::int32_t {
    failed_battle = 2,
    battle_result_x2_ca = 24,
    battle_result_x2_event = 29,
    failed_battle_event = 30,
    revive = 38,
    free_boost_missioninfo = 39,
    free_cash_shopbank = 40
};

/// Shows ads and counts them.
class AdsController {
public:
    static void InitSdk() { UNBUILT("AdsController.InitSdk"); }
    static void ResetNewDay();
    static void ApplicationPause(bool paused);
    /// Some ads come after so many battles.
    static void IncreasePlayingBattleCounter() { UNBUILT("AdsController.IncreasePlayingBattleCounter"); }
    /// The player has come far enough for that place.
    static bool IsValidMinMission(SEGMENT_ID /*place*/) {
        UNBUILT("AdsController.IsValidMinMission");
        return false;
    }
    static bool IsValidMaxPerDay(SEGMENT_ID /*place*/) {  ///< there are some left for today
        UNBUILT("AdsController.IsValidMaxPerDay");
        return false;
    }
    static bool CanShowVideoAds(SEGMENT_ID /*place*/) {
        UNBUILT("AdsController.CanShowVideoAds");
        return false;
    }
    /// Plays an ad, and gives the reward when it was seen to its end; at once to players who need no ads.
    static void WatchForReward(SEGMENT_ID place, const std::function<void()>& reward);
    static void ShowInterstitialAdsWorldMap();  ///< when it is due
};

}  // namespace QProject
