/*
 * Judges the device from its screen and hardware facts while the one shared instance is
 * constructed; later readers get the stored results. A performance level stated in the device's
 * facts goes before the estimate from processor and memory. Construction also reaches outside the
 * class, as it sets the texture size for small screens.
 */
#include "core/device/DeviceInfo.h"

#include <cmath>

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Pictures.h"

namespace QProject {

DeviceInfo::DeviceInfo() {
    constexpr int kHeightForSmallTextures = 480;
    const engine::Device& device = engine::device();
    const int width = device.screenWidth(), height = device.screenHeight();
    deviceModel = device.facts().model;
    if (device.dotsPerInch() > 0) dpi = device.dotsPerInch();
    formFactor = FormOf(width, height, device.dotsPerInch());
    isHighres = height >= 500 && width > 320;
    // A stated level is brought into 0 to 2, so 5 counts as High. Medium can come only from here:
    // the estimate below either sets Low or leaves the default, High.
    if (const std::optional<int> stated = device.facts().performanceLevel) {
        performanceLevel = PerformanceLevel(std::clamp(*stated, 0, 2));
    } else if (isDeviceLowPerformance(device.facts())) {
        performanceLevel = PerformanceLevel::Low;
    }
    // This depends on height alone, whatever the performance level: 480 halves the textures once,
    // 481 doesn't.
    if (height <= kHeightForSmallTextures) engine::pictures().textureHalvings = 1;
}

DeviceInfo::FormFactor DeviceInfo::FormOf(int width, int height, float dpi) {
    constexpr float kTabletInches = 6;
    // The diagonal in inches decides first. 1280 x 800 at 160 dots per inch is about 9.4 inches, a
    // tablet; 1280 x 720 at 320 is about 4.6, so its height of 720 makes it medium.
    if (std::hypot(float(width), float(height)) / (dpi > 0 ? dpi : 1) >= kTabletInches) {
        return FormFactor::tablet;
    }
    if (height < 500) return FormFactor::small;
    return height < 900 ? FormFactor::medium : FormFactor::large;
}

bool DeviceInfo::isDeviceLowPerformance(const DeviceProfile& device) {
    if (device.model == "asus ASUS_T00I") return true;
    // Four processors or more settle it before the text or the memory is looked at.
    if (device.processorCount > 3) return false;

    // Phones describe their processor as in "ARMv7 Processor rev 6 (v7l)".
    const std::size_t found = device.processor.find("rev");
    if (found == std::string::npos) return true;
    // For the example above this leaves "6 (v7l)", and the part before the space gives 6, which is
    // recent. A number with no space after it doesn't count as recent.
    const std::string revision(trimmed(std::string_view(device.processor).substr(found + 3)));
    const std::size_t end = revision.find(' ');
    const bool isRecent = end != std::string::npos && parseOr(revision.substr(0, end), 0) > 5;
    return !isRecent || device.processorCount < 2 || device.memoryMb <= 511 || device.graphicsMemoryMb <= 249;
}

}  // namespace QProject
