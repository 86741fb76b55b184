#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"
#include "ui/framework/Systems.h"

namespace Wrenkit {

enum class GPUPerformance : std::int32_t { Low = 0, Medium = 1, High = 2 };

/// What is known of a graphics chip.
struct GPUInfo {
    std::string Name;
    GPUPerformance Performance = GPUPerformance::Medium;
    std::int32_t PerformanceGroup = 3;  ///< 1 strong, 3 middle, 5 weak
};

class GPUPerformanceData : public engine::DataAsset {
public:
    engine::List<GPUInfo> Infos;
};

/// How strong the device's graphics chip is. The light way of drawing is on when `isLightweightRP` is set;
/// the program that installs the system fills its fields.
class LightweightRPSystem : public ISystem {
public:
    static engine::Handle<LightweightRPSystem> Instance() { return Systems::Find<LightweightRPSystem>(); }

    bool isLightweightRP = false;
    std::string gpuName;
    GPUPerformance gpuPerformance = GPUPerformance::Medium;
    std::int32_t performanceGroup = 3;

    void Setup() override {}
    bool IsReady() const override { return isLightweightRP; }
    GPUPerformance GetGPUPerformance() const { return gpuPerformance; }
    std::int32_t GetGPUGroup() const { return performanceGroup; }

    /// Class and group of a chip by its name; unknown ones count as strong.
    static GPUInfo IsGoodGPU(std::string_view name);

    static bool IsPowerVRGPU();  ///< this device's chip
    static bool IsVivoPhone();
    static bool IsAndroid11();
    /// On such devices the settings of the graphics must stay as they are.
    static bool IsDisableGraphicSetting() { return IsVivoPhone() && IsPowerVRGPU() && IsAndroid11(); }
};

}  // namespace Wrenkit
