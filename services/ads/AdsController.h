#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Shows ads and counts them.
class AdsController {
public:
    static void ResetNewDay();
    static void ApplicationPause(bool paused);
    /// Some ads come after so many battles.
    static void IncreasePlayingBattleCounter() { UNBUILT("AdsController.IncreasePlayingBattleCounter"); }
    static void ShowInterstitialAdsWorldMap();  ///< when it is due
};

}  // namespace QProject
