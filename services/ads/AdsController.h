#pragma once

namespace QProject {

/// Shows ads and counts them.
class AdsController {
public:
    static void ResetNewDay();
    static void ApplicationPause(bool paused);
    static void ShowInterstitialAdsWorldMap();  ///< when it is due
};

}  // namespace QProject
