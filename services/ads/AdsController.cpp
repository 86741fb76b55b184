#include "services/ads/AdsController.h"

#include "engine/base/Log.h"

namespace QProject {

void AdsController::ResetNewDay() {
    UNBUILT("AdsController.ResetNewDay");
}

void AdsController::ApplicationPause(bool /*paused*/) {
    UNBUILT("AdsController.ApplicationPause");
}

void AdsController::ShowInterstitialAdsWorldMap() {
    UNBUILT("AdsController.ShowInterstitialAdsWorldMap");
}

}  // namespace QProject
