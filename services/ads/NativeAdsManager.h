#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Ads inside of the screens.
class NativeAdsManager {
public:
    static void Init() { UNBUILT("NativeAdsManager.Init"); }
    static void ApplyRemoteConfig(std::string_view /*config*/) {}  ///< there is nothing to set
};

}  // namespace QProject
