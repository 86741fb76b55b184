#pragma once

#include "engine/base/Log.h"
#include "engine/services/Analytics.h"
#include "engine/services/Services.h"

namespace QProject {

/// Connection to the attribution service.
class AppsFlyerManager {
public:
    static std::string GetAppsFlyerId() { return engine::services().attribution->installation(); }
    static void Init() { UNBUILT("AppsFlyerManager.Init"); }
    static void SetAppOpenHandler() { UNBUILT("AppsFlyerManager.SetAppOpenHandler"); }
};

}  // namespace QProject
