/*
 * Sorts a device into Low, Medium or High, first by its graphics tier. Tier 1 is Low and tier 2 is
 * decided by processor, memory and screen width; any other value, also one outside the known
 * range, gives High.
 */
#include "ui/framework/device/DevicePerformance.h"

#include "engine/device/Device.h"

namespace Wrenkit {

namespace {

/// For devices in the middle; sizes are in MB and frequencies in MHz.
PerformanceLevel EstimateByHardware(const engine::DeviceProfile& device, int screenWidth) {
    constexpr int kLittleMemory = 512, kLittleGraphicsMemory = 250;
    constexpr float kLittleMemoryPerPixel = 0.3f;  ///< MB of graphics memory for each pixel of the width
    constexpr int kSlow = 1000, kMiddling = 1500, kMuchWork = 15000;

    const bool hasCores = device.processorCount >= 2;
    const bool hasMemory =
        device.memoryMb >= kLittleMemory && device.graphicsMemoryMb >= kLittleGraphicsMemory;
    const PerformanceLevel byCores = hasCores ? PerformanceLevel::Medium : PerformanceLevel::Low;

    // The clock is judged first: up to 1000 MHz neither cores nor memory can lift the device above
    // Low.
    if (device.processorMhz <= kSlow) return PerformanceLevel::Low;
    if (device.processorMhz <= kMiddling) {
        // A wider screen needs more graphics memory: at 1080 pixels it must exceed 324 MB, or the
        // device is Low.
        const float perPixel = float(device.graphicsMemoryMb) / float(screenWidth);
        return hasMemory && perPixel > kLittleMemoryPerPixel ? byCores : PerformanceLevel::Low;
    }
    // Above 1500 MHz little memory no longer means Low; it only bars High, so two cores still give
    // Medium.
    if (!hasMemory || !hasCores) return byCores;
    // Eight cores at 2000 MHz make 16000 and give High; four at 2500 make 10000 and give Medium.
    return device.processorMhz * device.processorCount > kMuchWork ? PerformanceLevel::High
                                                                   : PerformanceLevel::Medium;
}

}  // namespace

PerformanceLevel DevicePerformance::EstimatePerformanceLevel() {
    return EstimatePerformanceLevel(engine::device().facts(), engine::device().screenWidth());
}

PerformanceLevel DevicePerformance::EstimatePerformanceLevel(const engine::DeviceProfile& device,
                                                             int screenWidth) {
    switch (device.graphicsTier) {
        case 1:
            return PerformanceLevel::Low;
        case 2:
            return EstimateByHardware(device, screenWidth);
        default:
            return PerformanceLevel::High;
    }
}

}  // namespace Wrenkit
