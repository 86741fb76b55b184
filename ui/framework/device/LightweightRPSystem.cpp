/*
 * Rates a graphics chip by its name and answers questions about the present device from its facts.
 * Rate picks the family by the start of the name, then the model number decides within Adreno and
 * Mali. Names that fit no rule end as strong, while a number too large to read counts as middle.
 */
#include "ui/framework/device/LightweightRPSystem.h"

#include <charconv>
#include <optional>

#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"

namespace Wrenkit {

namespace {

constexpr std::string_view kDigits = "0123456789";
constexpr std::string_view kPowerVR = "PowerVR ";

struct Rating {
    GPUPerformance performance;
    int group;
};
constexpr Rating kWeak{GPUPerformance::Low, 5};
constexpr Rating kMiddle{GPUPerformance::Medium, 3};
constexpr Rating kStrong{GPUPerformance::High, 1};

/// The number that a text begins with; too large a one reads as none.
std::optional<int> Number(std::string_view text) {
    int number = 0;
    // Reading stops at the first character that is no digit, so "640 v2" gives 640.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() ? std::optional<int>(number) : std::nullopt;
}

Rating RateAdreno(std::optional<int> number) {
    if (!number) return kMiddle;
    // So 509 is weak, 510 to 619 are middle, and 620 is strong.
    return *number < 510 ? kWeak : *number < 620 ? kMiddle : kStrong;
}

/// G, T, or 0 for the oldest ones, which have no letter.
Rating RateMali(char series, std::optional<int> number) {
    if (!number) return kMiddle;
    // Up to G71 the chip has the middle class but the weak group 5, which is why kMiddle doesn't
    // serve here.
    if (series == 'G') return *number <= 71 ? Rating{GPUPerformance::Medium, 5} : kStrong;
    // T760 is singled out before the ranges, which would call it weak: T720 is weak, T860 middle,
    // T880 strong.
    if (series == 'T')
        return *number == 760 ? kStrong : *number < 860 ? kWeak : *number < 880 ? kMiddle : kStrong;
    return kWeak;
}

Rating Rate(std::string_view name) {
    constexpr std::string_view kAdreno = "Adreno", kMali = "Mali-";
    if (name.starts_with(kAdreno)) {
        // Looks for the first digit anywhere, so that words between the family and the number, as
        // in "Adreno (TM) 540", don't matter. Without a digit the name falls through to strong.
        const std::size_t digits = name.find_first_of(kDigits);
        if (digits != name.npos) return RateAdreno(Number(name.substr(digits)));
    } else if (name.starts_with(kMali)) {
        name.remove_prefix(kMali.size());
        const char series = name.starts_with('G') || name.starts_with('T') ? name.front() : '\0';
        // The letter must go before the number can be read: "G76" leaves "76". Any other letter
        // stays in front, fails the digit test below and ends as strong.
        if (series) name.remove_prefix(1);
        if (!name.empty() && engine::contains(kDigits, name.substr(0, 1)))
            return RateMali(series, Number(name));
    } else if (name.starts_with(kPowerVR)) {
        return kWeak;
    }
    return kStrong;
}

}  // namespace

GPUInfo LightweightRPSystem::IsGoodGPU(std::string_view name) {
    const Rating rating = Rate(name);
    return {std::string(name), rating.performance, rating.group};
}

bool LightweightRPSystem::IsPowerVRGPU() {
    return engine::device().facts().graphics.starts_with(kPowerVR);
}

bool LightweightRPSystem::IsVivoPhone() {
    // Lower case first, so the spelling of the model name doesn't matter.
    return engine::contains(engine::toLower(engine::device().facts().model), "vivo");
}

bool LightweightRPSystem::IsAndroid11() {
    return engine::contains(engine::device().facts().system, "API-30");
}

DESCRIBE_ENUM(GPUPerformance, Low, Medium, High);
DESCRIBE(GPUInfo) {
    FIELDS(Name, Performance, PerformanceGroup);
}
DESCRIBE(GPUPerformanceData, engine::DataAsset) {
    FIELDS(Infos);
}

}  // namespace Wrenkit
