#pragma once

#include <cstdint>

#include "engine/base/Log.h"

namespace QProject {

/// Places in the game where the player can watch an ad for a reward.
enum class SEGMENT_ID : std::int32_t { free_cash_shopbank = 40 };

/// Shows ads and counts them.
class AdsController {
public:
    static void ResetNewDay();
    static void ApplicationPause(bool paused);
    /// Some ads come after so many battles.
    static void IncreasePlayingBattleCounter() { UNBUILT("AdsController.IncreasePlayingBattleCounter"); }
    /// The player has come far enough for that place.
    static bool IsValidMinMission(SEGMENT_ID /*place*/) {
        UNBUILT("AdsController.IsValidMinMission");
        return false;
    }
    static void ShowInterstitialAdsWorldMap();  ///< when it is due
};

}  // namespace QProject
