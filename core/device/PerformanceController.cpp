/*
 * Grades the device into a PerformanceType, shows the result on the developer's panel and reports
 * the graphics chip to analytics. The ranking table decides first. For a chip it doesn't list,
 * memory, processor clock and graphics memory each vote for a type, and two equal votes win, else
 * the average. Detection and display change no state of the controller, while the frame callback
 * keeps a flag so that the report goes out once.
 */
#include "core/device/PerformanceController.h"

#include <algorithm>
#include <numeric>

#include "config/ConfigManager.h"
#include "config/settings/ConfigParam.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "services/analytics/AppsflyerEventTracking.h"

namespace QProject {

namespace {

/// Drivers add themselves to the name: "llvmpipe (LLVM 15.0.6, 256 bits)", "GeForce GTX 1060/PCIe/SSE2",
/// "SVGA3D; build: RELEASE; LLVM;".
Shared<ConfigGPURankingRecord> Ranked(const std::string& graphics) {
    // A mark that isn't found gives npos, the largest value, so the earliest cut wins and a plain
    // name stays whole. GeForce GTX 1060/PCIe/SSE2 is looked up as geforce gtx 1060.
    const std::string chip = graphics.substr(0, std::min(graphics.find(" ("), graphics.find_first_of("/;")));
    return ConfigManager::instance().ConfigGPURanking()->FirstWith(&ConfigGPURankingRecord::GPUName,
                                                                   toLower(chip));
}

int RangeOf(int value, const List<int>& ends) {
    // An end belongs to the range below it: with ends 3072 and 6144, a value of 3072 gives 0, 4096
    // gives 1 and 8192 gives 2.
    int range = 0;
    while (range < ends.size() && ends[range] < value) ++range;
    return range;
}

}  // namespace

PerformanceType PerformanceController::DetectPerformance() const {
    const DeviceProfile& device = engine::device().facts();
    if (const auto chip = Ranked(device.graphics)) return chip->Performance;

    List<int> types;  // what is unknown has no vote
    const auto add = [&types](int value, const List<int>& ends) {
        if (value > 0) types.add(RangeOf(value, ends));
    };
    add(device.memoryMb, MemoryRange);
    add(device.processorMhz, ProcessorFrequencyRange);
    add(device.graphicsMemoryMb, GraphicsMemorySizeRange);
    if (types.empty()) return PerformanceType::MEDIUM;  // as in a headless run
    // There are three votes at most, so no two types can both have a pair and the order of the
    // votes doesn't matter.
    for (const int type : types) {
        if (std::ranges::count(types, type) > 1) return OptimizeController::Limited(type);
    }
    const int sum = std::accumulate(types.begin(), types.end(), 0);
    // Reached when no two votes agree. The remainder is dropped, so votes of 1 and 2 give 3 / 2 =
    // 1, the lower type.
    return OptimizeController::Limited(sum / types.size());
}

void PerformanceController::ShowReport(PerformanceType type) const {
    const DeviceProfile& device = engine::device().facts();
    if (detectedType) detectedType->setText(format("{0}", type));
    if (!deviceReport) return;
    deviceReport->setText(
        format("Device Model: {0}\nDevice Name: {1}\nSystem Memory Size: {2} MB\nCPU Name: {3}\n",
               device.model, device.name, device.memoryMb, device.processor) +
        format("CPU Cores: {0}\nCPU Frequency: {1} MHz\nGPU Name: {2}\nGPU Type: {3}\nVRAM Size: {4} MB",
               device.processorCount, device.processorMhz, device.graphics, device.graphicsTier,
               device.graphicsMemoryMb));
}

void PerformanceController::frame() {
    const Handle<QSystem> system = QSystem::instance();
    // Waits through the frames before the map; the system may not exist yet in the first ones.
    if (Ran || !system || system->gameCurState() != GameState::GAME_STATE_MAP) return;
    Ran = true;
    const std::string& graphics = device().facts().graphics;
    AppsflyerEventTracking::TrackGPURanking(bool(Ranked(graphics)), toLower(graphics),
                                            format("{0}", OptimizeController::GetCurPerformance()));
}

DESCRIBE(PerformanceController, Component) {
    FIELDS(MemoryRange, ProcessorFrequencyRange, GraphicsMemorySizeRange, detectedType, deviceReport);
}

}  // namespace QProject
