#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"

namespace engine {
struct DeviceProfile;
}

namespace QProject {

/// How good the device is, judged once in each run.
class DeviceInfo {
public:
    enum class FormFactor : std::int32_t { tablet = 0, small = 1, medium = 2, large = 3 };
    enum class PerformanceLevel : std::int32_t { Low = 0, Medium = 1, High = 2 };

    static const DeviceInfo& instance() { return sessionState<DeviceInfo>(); }
    static bool IsLowProfile() { return instance().performanceLevel == PerformanceLevel::Low; }

    /// Phones and old computers that can't show everything.
    static bool isDeviceLowPerformance(const DeviceProfile& device);
    static FormFactor FormOf(int width, int height, float dpi);

    std::string deviceModel;
    float dpi = 300;
    FormFactor formFactor = FormFactor::large;
    bool isHighres = true;
    PerformanceLevel performanceLevel = PerformanceLevel::High;

    DeviceInfo();
};

}  // namespace QProject
