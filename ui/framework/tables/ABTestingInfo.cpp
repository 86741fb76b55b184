/*
 * Turns the running tests into a text for reading and their version into a number for comparing,
 * and describes both types to the engine.
 */
#include "ui/framework/tables/ABTestingInfo.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "ui/framework/tables/BaseConfig.h"

namespace Wrenkit {

// Throws FormatError when Version has fewer than three parts; the starting "1.0.0" gives 1000000.
std::int64_t ABTestingInfoData::VersionL() const {
    return EncodedVersion(Version);
}

std::string ABTestingInfoData::ToString() const {
    // No list at all and a list without tests give different texts.
    if (!Info) return "null";
    if (Info->empty()) return "empty";
    std::string text = "ABTesting Info v" + Version + ":";
    for (const ABTestingInfo& test : *Info) {
        text += engine::format(
            "\n---\n+ System: {0}\n+ DecisionPoint: {1}\n+ Parameter: {2}\n"
            "+ Variants: [{3}]\n+ Configs: [{4}]\n+ Applied: [{5}]",
            test.System, test.DecisionPoint, test.Parameter, engine::join(test.Variants, ", "),
            engine::join(test.Configs, ", "), test.Applied);
    }
    return text;
}

DESCRIBE_ENUM(ABTEST_SYSTEM, None, DeltaDNA, FireBase);

DESCRIBE(ABTestingInfo) {
    FIELDS(System, CanSwitch, DecisionPoint, Parameter, Variants, Configs, Applied);
}

DESCRIBE(ABTestingInfoData, engine::DataAsset) {
    FIELDS(Version, Info);
}

}  // namespace Wrenkit
