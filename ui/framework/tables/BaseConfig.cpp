/*
 * Turns version texts into comparable numbers and picks the test data that table names are looked
 * up in. The chosen data and the reload marks live in the session state, which the static methods
 * share. ABTestingInfo() keeps its choice until NeedToReloadConfig() marks it; the lookups by
 * table name go through it and so follow a reload.
 */
#include "ui/framework/tables/BaseConfig.h"

#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "ui/framework/bundles/BundleSystem.h"

namespace Wrenkit {

using namespace engine;

// "2.10.7" gives 2 × 1000000 + 10 × 1000 + 7 = 2010007. The numbers sort like the versions only
// while b and c stay below 1000.
std::int64_t EncodedVersion(std::string_view version) {
    const List<std::string> parts = split(version, '.', EmptyPieces::Drop);
    if (parts.size() < 3) throw FormatError("\"" + std::string(version) + "\" is no version a.b.c");
    return parse<std::int64_t>(parts[0]) * 1000000 + parse<std::int64_t>(parts[1]) * 1000 +
           parse<std::int64_t>(parts[2]);
}

namespace {

struct State {
    Handle<ABTestingInfoData> abTestingInfo;
    bool needToReloadABTestingInfo = false;
    OrderedMap<ObjectId, bool> needToReload;
};

State& state() {
    return sessionState<State>();
}

}  // namespace

std::int64_t BaseConfig::CurrentVersion() {
    return EncodedVersion(device().application().version);
}

OrderedMap<ObjectId, bool>& BaseConfig::NeedToReload() {
    return state().needToReload;
}

// Reaches only tables that are in the map already. Nothing is loaded here; the next
// ABTestingInfo() does that for the test data.
void BaseConfig::NeedToReloadConfig() {
    for (auto& [table, isMarked] : NeedToReload()) isMarked = true;
    state().needToReloadABTestingInfo = true;
}

Handle<ABTestingInfoData> BaseConfig::ABTestingInfo() {
    constexpr const char* kName = "ABTestingInfo";
    Handle<ABTestingInfoData>& info = state().abTestingInfo;
    if (info && !state().needToReloadABTestingInfo) return info;
    // The bundle's data replaces what was held; without a loaded bundle the held data stays the
    // candidate.
    if (const Handle<BundleSystem> system = BundleSystem::Instance()) {
        const DownloadBundle& configs = system->GetBundle(BUNDLE_NAME);
        if (configs.Value) info = configs.Value->load<ABTestingInfoData>(kName);
    }
    // Data for 1.3.0 (1003000) is dropped in an application 1.2.0 (1002000), and the next line
    // then falls back to the shipped asset, whose version isn't compared.
    if (info && info->VersionL() > CurrentVersion()) info = nullptr;
    if (!info) info = load<ABTestingInfoData>(kName);
    state().needToReloadABTestingInfo = false;
    return info;
}

// The result points into the list of the loaded data and isn't the caller's to free.
const Wrenkit::ABTestingInfo* BaseConfig::GetABTestingInfo(std::string_view table) {
    const Handle<ABTestingInfoData> data = ABTestingInfo();
    if (!data || !data->Info) return nullptr;
    return std::as_const(*data->Info).find([&](const Wrenkit::ABTestingInfo& test) {
        return test.Configs.contains(std::string(table));
    });
}

List<std::string> BaseConfig::GetABTestingVariants(std::string_view table) {
    const Wrenkit::ABTestingInfo* test = GetABTestingInfo(table);
    return test ? test->Variants : List<std::string>();
}

DESCRIBE(ChildIndexInfo) {
    FIELDS(Name, Index, Total);
}

DESCRIBE(BaseConfig, DataAsset) {
    FIELDS(ChangeVersion, DataSource, DataSourceChilds, DataSourceChildIndex);
}

}  // namespace Wrenkit
