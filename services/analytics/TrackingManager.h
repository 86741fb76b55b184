#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// What the analytics service is told of the player.
class TrackingManager {
public:
    static void LogFirebase_SetAllProperties() { UNBUILT("TrackingManager.LogFirebase_SetAllProperties"); }
    static void SetFirstPlayData(std::string_view /*kind*/, std::int64_t /*ticks*/) {
        UNBUILT("TrackingManager.SetFirstPlayData");
    }
};

}  // namespace QProject
