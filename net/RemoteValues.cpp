/*
 * Runs a campaign's callback when its A/B test value changes, and lists the fields by which two
 * components are described.
 */
#include "net/RemoteValues.h"

#include "core/CDebug.h"
#include "engine/object/Describe.h"

namespace QProject {

void ABTestCampaignInfo::CallResetSetting(const std::string& newValue) {
    CDebug::Log("ABTest reset setting... [" + BakupValue + "]->[" + newValue + "]");
    if (newValue == BakupValue) return;
    CDebug::Log("ABTest reset done!");
    // Stored before the callback runs, so ResetSetting already finds the new value here.
    BakupValue = newValue;
    if (ResetSetting) ResetSetting();
}

DESCRIBE(FirebaseABTestMng, Component) {
    FIELDS(abtestRemoteConfigInterstitialAds, abtestRemoteConfigVideoAds);
}

DESCRIBE(FirebaseMessageController, Component) {
    FIELDS(bonusRawData, bonusTitle);
}

}  // namespace QProject
