#pragma once

#include <cstdint>

#include "engine/base/Log.h"

namespace QProject {

/// How good the device is.
class DeviceInfo {
public:
    enum class PerformanceLevel : std::int32_t { Low = 0, Medium = 1, High = 2 };
    static PerformanceLevel performanceLevel() {
        UNBUILT("DeviceInfo.performanceLevel");
        return PerformanceLevel::High;
    }
};

}  // namespace QProject
