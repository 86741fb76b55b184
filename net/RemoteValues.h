#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// An A/B test that a server runs. Those of the tables belong to ABTestManager.
struct ABTestCampaignInfo {
    std::string DecisionPoint;
    std::string CampaignName;
    std::string Parameter;
    std::string DefaultValue;
    List<std::string> ConfigFileNames;
    List<std::string> ConfigVarNames;
    std::function<void()> ResetSetting;  ///< when the value has changed
    std::string BakupValue = {};         ///< the one last applied

    void CallResetSetting(const std::string& newValue);
};

/// Holds what a server's A/B tests say of ads.
class FirebaseABTestMng : public Component {
public:
    std::string abtestRemoteConfigInterstitialAds;
    std::string abtestRemoteConfigVideoAds;
};

/// Holds the bonus that came with a message.
class FirebaseMessageController : public Component {
public:
    std::string bonusRawData;
    std::string bonusTitle;
};

}  // namespace QProject
