#pragma once

#include <cstdint>

namespace engine {
struct DeviceProfile;
}

namespace Wrenkit {

enum class PerformanceLevel : std::int32_t { VeryLow = 0, Low = 1, Medium = 2, High = 3, VeryHigh = 4 };

/// How much the device can show, by its hardware.
class DevicePerformance {
public:
    static PerformanceLevel EstimatePerformanceLevel();  ///< of the device that the game runs on
    static PerformanceLevel EstimatePerformanceLevel(const engine::DeviceProfile& device, int screenWidth);
};

}  // namespace Wrenkit
