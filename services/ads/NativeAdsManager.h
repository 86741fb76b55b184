#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Ads inside of the screens.
class NativeAdsManager {
public:
    static void Init() { UNBUILT("NativeAdsManager.Init"); }
};

}  // namespace QProject
