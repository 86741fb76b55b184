/*
 * Lists the fields of the campaign data for the object descriptions and answers questions about a
 * campaign: a variant drawn by weight, the slots it changes, and its versions as numbers that can
 * be compared.
 */
#include "config/abtest/ABTestInfo.h"

#include <limits>

#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(ABTEST_SYSTEM, Local, DeltaDNA, FireBase);
DESCRIBE_ENUM(ABTEST_CAMPAIGN, None, X2_First_Purchase, LocalEventForNewUser, EarlyFTUE, LocalEventP2,
              X2_First_Purchase_X_Starter_Pack);
DESCRIBE(ABTestConfig) {
    FIELDS(ConfigField, ConfigPaths);
}
DESCRIBE(ABTestInfo) {
    FIELDS(System, Campaign, Variants, Configs, Platforms, AllowOldUser, Version, IncludedCountries,
           ExcludedCountries, Applied);
}
DESCRIBE(ABTestInfoData, DataAsset) {
    FIELDS(BreakVersion, ABTests);
}

// "1.28.0" gives 1 * 1000000 + 28 * 1000 + 0 = 1028000. The order holds while the second and third
// parts stay below 1000. "1.28" has two parts and gives the largest number.
std::int64_t VersionNumber(std::string_view version) {
    const List<std::string> parts = split(version, '.', EmptyPieces::Drop);
    std::int64_t numbers[3] = {};
    bool reads = parts.size() == 3;
    for (int i = 0; reads && i < 3; ++i) reads = tryParse(parts[i], numbers[i]);
    if (!reads) return std::numeric_limits<std::int64_t>::max();
    return numbers[0] * 1'000'000 + numbers[1] * 1'000 + numbers[2];
}

std::string ABTestInfo::RandomVariant() const {
    const float draw = sharedRandom().unit();
    float sum = 0;
    // Adds up the weights until they reach the draw. With 0.5, 0.3 and 0.2, a draw of 0.6 passes
    // 0.5 and stops at 0.8, index 1, which is "A". A draw above the whole sum falls back to
    // "base".
    for (int i = 0; i < Variants.size(); ++i) {
        sum += Variants[i];
        if (draw <= sum) return i == 0 ? "base" : std::string(1, char('A' + i - 1));
    }
    return "base";
}

List<std::string> ABTestInfo::GetConfigList() const {
    List<std::string> fields;
    for (const ABTestConfig& config : Configs) fields.add(config.ConfigField);
    return fields;
}

std::int64_t ABTestInfo::VersionL() const {
    return VersionNumber(Version);
}
std::int64_t ABTestInfoData::BreakVersionL() const {
    return VersionNumber(BreakVersion);
}

std::string ABTestInfoData::ToString() const {
    if (ABTests.empty()) return "empty";
    std::string text = format("ABTest Data v{0}-{1}:", BreakVersion, BreakVersionL());
    for (const Shared<ABTestInfo>& test : ABTests) {
        List<std::string> weights, configs;
        for (const float weight : test->Variants) weights.add(toText(weight));
        // Each entry adds the same word, so the text shows how many tables there are, not which.
        for (int i = 0; i < test->Configs.size(); ++i) configs.add("ABTestConfig");
        text += format("\n---\n+ System: {0}\n+ CampaignName: {1}\n+ Variants: [{2}]\n+ Configs: [{3}]\n",
                       test->System, test->Campaign, join(weights, ", "), join(configs, ", "));
    }
    return text;
}

}  // namespace QProject
