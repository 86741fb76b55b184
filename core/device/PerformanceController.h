#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

enum class PerformanceType : std::int32_t;

/// Finds out how much the device can show: by its graphics chip when the ranking table knows it, else by
/// its hardware.
class PerformanceController : public Component {
public:
    // Upper ends of the ranges, ascending. Beyond the last one a device is as good as it gets.
    List<int> MemoryRange = {3072, 6144};              ///< in MB
    List<int> ProcessorFrequencyRange = {1800, 2400};  ///< in MHz
    List<int> GraphicsMemorySizeRange = {1024, 2048};  ///< in MB
    // On the developer's panel.
    Handle<Label> detectedType;
    Handle<Label> deviceReport;

    PerformanceType DetectPerformance() const;
    void ShowReport(PerformanceType type) const;

    /// Reports the graphics chip once, on the first world map.
    void frame() override;

private:
    bool Ran = false;
};

}  // namespace QProject
