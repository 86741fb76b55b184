#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Connection to the attribution service.
class AppsFlyerManager {
public:
    static void Init() { UNBUILT("AppsFlyerManager.Init"); }
    static void SetAppOpenHandler() { UNBUILT("AppsFlyerManager.SetAppOpenHandler"); }
};

}  // namespace QProject
