/*
 * Keeps one variant per campaign for the player, in a map in the user data that is also saved as
 * text in PlayerPrefs. The campaign table is loaded when first asked for and stays in session
 * state until ForceReloadConfig. CheckABTest reloads it, drops stored choices, draws the lacking
 * ones and saves the map. LoadData has to come before it, or new draws are saved over the player's
 * earlier choices.
 */
#include "config/abtest/ABTestManager.h"

#include "config/ConfigManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/SaveForms.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

DESCRIBE(ABTestLogInfo) {
    FIELDS(test_id, test_variant);
}

namespace {

constexpr const char* kKey = "abTestUserData";
// Stored in the map like a variant, so that a player who was kept out is not drawn for later.
// Saved data holds this text; if it changed, ToAFLLog would report the old one as a variant.
constexpr const char* kNotTakingPart = "no_ab_test";

struct State {
    Handle<ABTestInfoData> data;
    bool isLoaded = false;
    List<int> campaigns;  ///< as they were at first; later data changes nothing
    bool knowsCampaigns = false;
    std::string CacheAFLLog;  ///< empty: to be made anew
};
State& TheState() {
    return sessionState<State>();
}

// A reference into the user data, so changes take effect at once but are not saved until SaveData.
// QSystem must exist.
OrderedMap<int, std::string>& Variants() {
    return QSystem::instance()->userData.abTestUserData;
}

// An unknown country counts as not mentioned, whatever the list holds.
bool Mentions(const std::string& countries, const std::string& country) {
    return !country.empty() && contains(countries, country);
}

// An empty condition does not restrict anybody. When either country list is filled, a player whose
// country is unknown stays out.
bool MayTakePart(const ABTestInfo& test) {
    const QSystem& system = *QSystem::instance();
    const std::string& country = system.features.countryAutoDetect;
    return system.isNetworkAvailable() &&
           (test.Platforms.empty() || test.Platforms.contains(std::string(device().platform()))) &&
           (test.AllowOldUser || system.state.IsNewRegisterUser) &&
           (test.Version.empty() || ABTestManager::CurrentVersion() >= test.VersionL()) &&
           (test.IncludedCountries.empty() || Mentions(test.IncludedCountries, country)) &&
           (test.ExcludedCountries.empty() ||
            (!country.empty() && !Mentions(test.ExcludedCountries, country)));
}

}  // namespace

// Versions are compared as numbers, because as text "1.10" would come before "1.9".
std::int64_t ABTestManager::CurrentVersion() {
    return VersionNumber(device().application().version);
}

Handle<ABTestInfoData> ABTestManager::ABTestData() {
    State& state = TheState();
    if (state.isLoaded) return state.data;
    // Set before loading, so that a failed load is remembered too and not tried again at each
    // call.
    state.isLoaded = true;
    state.data = nullptr;
    if (const Handle<Bundle> bundle = BundleUtil::abBundles2024()) {
        state.data = bundle->load<ABTestInfoData>("ABTestInfoData");
        // The bundle may be made for a later version of the game.
        if (state.data && state.data->BreakVersionL() > CurrentVersion()) state.data = nullptr;
    }
    // The table built into the game serves when the bundle is absent, lacks the table or needs a
    // later version.
    if (!state.data) state.data = load<ABTestInfoData>("ABTest/ABTestInfoData");
    return state.data;
}

// Counts as loaded even when data is null. CheckABTest discards it, since that starts with a
// reload.
void ABTestManager::SetABTestData(const Handle<ABTestInfoData>& data) {
    TheState().data = data;
    TheState().isLoaded = true;
}

const List<int>& ABTestManager::CurrentCampaigns() {
    State& state = TheState();
    // exchange returns the old flag, so the list is filled on the first call alone; if there was
    // no data then, it stays empty.
    if (!std::exchange(state.knowsCampaigns, true)) {
        if (const Handle<ABTestInfoData> data = ABTestData()) {
            for (const Shared<ABTestInfo>& test : data->ABTests) state.campaigns.add(int(test->Campaign));
        }
    }
    return state.campaigns;
}

// The player's variant plays no part in the match; GetABTestVariant gives it for the campaign
// found.
Shared<ABTestInfo> ABTestManager::GetABTestInfo(std::string_view tableName) {
    const Handle<ABTestInfoData> data = ABTestData();
    if (!data) return nullptr;
    for (const Shared<ABTestInfo>& test : data->ABTests) {
        for (const ABTestConfig& config : test->Configs) {
            if (config.ConfigPaths.contains(std::string(tableName))) return test;
        }
    }
    return nullptr;
}

// A player who was kept out gets "no_ab_test" here, not "base".
std::string ABTestManager::GetABTestVariant(const Shared<ABTestInfo>& campaign) {
    if (!campaign || !QSystem::instance()) return "base";
    return Variants().get(int(campaign->Campaign), "base");
}

void ABTestManager::SetVariant(const ABTestInfo& campaign, const std::string& variant) {
    Variants().set(int(campaign.Campaign), variant);
    SaveData();
}

void ABTestManager::CheckABTest() {
    ForceReloadConfig();
    OrderedMap<int, std::string>& variants = Variants();
    const Handle<ABTestInfoData> data = ABTestData();
    if (!data) {
        variants.clear();
        return SaveData();
    }
    // Measured by the list that CurrentCampaigns filled once, not by the data just reloaded.
    for (const int campaign : variants.keys()) {
        if (!CurrentCampaigns().contains(campaign)) variants.remove(campaign);
    }
    for (const Shared<ABTestInfo>& test : data->ABTests) {
        const int campaign = int(test->Campaign);
        // Applied overrides the stored choice and the conditions of MayTakePart alike.
        if (!test->Applied.empty()) {
            variants.set(campaign, test->Applied);
        } else if (!variants.contains(campaign)) {
            // Reached only without a stored choice: a campaign that already holds "no_ab_test" or
            // a variant keeps it on each later run.
            variants.set(campaign, MayTakePart(*test) ? test->RandomVariant() : kNotTakingPart);
        }
    }
    SaveData();
}

// Leaves the variants alone. The tables to unload are taken from the newly loaded campaigns.
void ABTestManager::ForceReloadConfig() {
    TheState().isLoaded = false;
    const Handle<ABTestInfoData> data = ABTestData();
    if (!data) return;
    for (const Shared<ABTestInfo>& test : data->ABTests) {
        ConfigManager::instance().UnLoadConfigsInList(test->GetConfigList());
    }
}

// Changes an existing choice only; an unknown campaign is ignored. The variant is set before the
// tables are unloaded, so that a table loaded afterwards meets the new one.
void ABTestManager::ChangABTestVariant(int campaignId, const std::string& variant) {
    if (!Variants().contains(campaignId)) return;
    Variants().set(campaignId, variant);
    ForceReloadConfig();
    SaveData();
}

// The cached analytics text is built from the variants, so it is emptied whenever they are saved.
void ABTestManager::SaveData() {
    PlayerPrefs::SetString(kKey, GetDataAsString(Variants()));
    TheState().CacheAFLLog.clear();
}

// Replaces the whole map instead of merging; with nothing stored the map stays as it is.
void ABTestManager::LoadData() {
    const auto stored = LoadDictionaryIntString(kKey);
    if (!stored) return;
    Variants() = *stored;
    TheState().CacheAFLLog.clear();
}

std::string ABTestManager::ToAFLLog() {
    const Handle<ABTestInfoData> data = ABTestData();
    std::string& text = TheState().CacheAFLLog;
    // Without campaigns or variants nothing is built or cached, so a later call can still make the
    // text.
    if (!text.empty() || !data || data->ABTests.empty() || Variants().empty()) return text;
    List<ABTestLogInfo> tests;
    for (const Shared<ABTestInfo>& test : data->ABTests) {
        // Being kept out and having no entry look the same to analytics: campaign 3 with
        // "no_ab_test" becomes test_id 3 with "na".
        const std::string variant = Variants().get(int(test->Campaign), kNotTakingPart);
        tests.add({int(test->Campaign), variant == kNotTakingPart ? "na" : variant});
    }
    return text = toJsonText(tests);
}

// Only a lacking entry shows as "na" here; "no_ab_test" is printed as stored, unlike in ToAFLLog.
std::string ABTestManager::ToDebugLog() {
    const Handle<ABTestInfoData> data = ABTestData();
    std::string text;
    if (!data) return text;
    for (const Shared<ABTestInfo>& test : data->ABTests) {
        text += format("{0}(id {1}): {2}\n", test->Campaign, int(test->Campaign),
                       Variants().get(int(test->Campaign), "na"));
    }
    return text;
}

}  // namespace QProject
