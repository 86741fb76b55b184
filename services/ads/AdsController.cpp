#include "services/ads/AdsController.h"

#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Log.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

void AdsController::ResetNewDay() {
    UNBUILT("AdsController.ResetNewDay");
}

void AdsController::ApplicationPause(bool /*paused*/) {
    UNBUILT("AdsController.ApplicationPause");
}

void AdsController::WatchForReward(SEGMENT_ID /*place*/, const std::function<void()>& reward) {
    constexpr int kTextNotice = 5178, kTextNoNetwork = 5233;
    const Handle<QSystem> system = QSystem::instance();
    if (!system->isNetworkAvailable()) {
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice),
                                 QUtil::GetString(kTextNoNetwork), QMessageBox::Hide);
    }
    if (system->IsSubscriptionAdsOffer()) return reward();
    UNBUILT("AdsController.ShowRewardedVideoAds");
}

void AdsController::ShowInterstitialAdsWorldMap() {
    UNBUILT("AdsController.ShowInterstitialAdsWorldMap");
}

}  // namespace QProject
