/*
 * Builds the table of store settings from built-in defaults and lays an XML file over it.
 * LoadConfig passes the text to Read, or falls back to InitData when there is none. Read also
 * starts with InitData, so that Apply changes a complete set of stores, and it catches what Apply
 * or the parser throws. Which elements exist, and which may be absent, is decided by kElements
 * alone.
 */
#include "ui/framework/build/BuildConfig.h"

#include <optional>
#include <variant>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Xml.h"
#include "engine/object/Describe.h"

namespace Wrenkit::Build::Configuration {

namespace {

using Member = std::variant<std::string ConfigStore::*, bool ConfigStore::*, std::uint32_t ConfigStore::*,
                            std::int32_t ConfigStore::*>;

/// In the order in which a store is read.
constexpr struct {
    std::string_view element;
    // The type of the member pointer picks the conversion in Set, so a new setting of one of these
    // four types needs only a row here.
    Member member;
    bool isRequired = true;
} kElements[] = {
    {"bundle_identifier", &ConfigStore::bundleIdentifier},
    {"bundle_version", &ConfigStore::bundleVersion},
    {"bundle_version_code", &ConfigStore::bundleVersionCode},
    {"apk_name", &ConfigStore::buildName},
    {"build_version", &ConfigStore::buildVersion},
    {"device_filter", &ConfigStore::deviceFilter},
    {"is_debug", &ConfigStore::isDebug},
    {"split_build", &ConfigStore::splitBuild, false},
    {"low_res", &ConfigStore::isLowRes, false},
    {"aab_file", &ConfigStore::isAab, false},
    {"time_stamp", &ConfigStore::timeStamp},
    {"is_goldspin", &ConfigStore::isGoldSpin},
    {"is_rateinstore", &ConfigStore::isRateInStore},
    {"linkrateinstore", &ConfigStore::linkRateInStore},
    {"idfanpapefacebook", &ConfigStore::idFanpapeFacebook},
    {"is_tapjoy", &ConfigStore::isTapjoy},
    {"defaultlanguage", &ConfigStore::defaultLanguage},
    {"ischoiselanguage", &ConfigStore::isChoiseLanguage},
};

template <class T>
void Set(T& value, const std::string& text) {
    if constexpr (std::is_same_v<T, std::string>) {
        value = text;
    } else {
        value = engine::parse<T>(text);
    }
}

}  // namespace

void BuildConfig::InitData() {
    ConfigStore store;
    store.bundleIdentifier = DEFAULT_BUNDLE_IDENTIFER;
    store.bundleVersion = DEFAULT_BUNDLE_VERSION;
    store.bundleVersionCode = DEFAULT_BUNDLE_VERSION_CODE;
    store.buildName = buildName_;
    store.buildVersion = DEFAULT_VERSION;
    store.deviceFilter = DEFAULT_DEVICE_FILTER;
    store.isDebug = DEFAULT_DEBUG;
    store.splitBuild = DEFAULT_SPLIT_BUILD;
    store.isLowRes = DEFAULT_LOW_RES;
    store.timeStamp = DEFAULT_TIME_STAMP;
    dicConfigStore.clear();
    // Each store gets its own copy of the same defaults; isAab and the other members not set above
    // keep their blank values.
    for (const AppStores name : engine::enumValues<AppStores>()) {
        dicConfigStore.add(engine::enumName(name), store);
    }
    currentStore_ = engine::enumName(AppStores::Google);
}

void BuildConfig::LoadConfig(const std::string& path) {
    const std::optional<std::string> text = engine::tryReadText(path);
    text ? Read(path, *text) : InitData();
}

void BuildConfig::Read(const std::string& name, const std::string& xml) {
    InitData();
    try {
        Apply(engine::parseXml(xml));
    } catch (const std::exception& error) {
        engine::log::error("Fail to read configuration file: " + name);
        engine::log::error(error.what());
    }
}

void BuildConfig::Apply(const engine::XmlElement& root) {
    const std::string& selected = root.child("curstore").text;
    for (const engine::XmlElement* element : root.all("store")) {
        const std::string& id = element->child("ID").text;
        ConfigStore* known = dicConfigStore.find(id);
        // A store that InitData made is changed in place, so an absent optional element leaves its
        // default. An unknown ID starts blank instead, without the defaults.
        ConfigStore& store = known ? *known : dicConfigStore.add(id, {});
        for (const auto& [name, member, isRequired] : kElements) {
            const engine::XmlElement* value = isRequired ? &element->child(name) : element->find(name);
            // Values go straight into the store, one by one; those set before an exception
            // therefore remain.
            if (value) std::visit([&](auto field) { Set(store.*field, value->text); }, member);
        }
    }
    // Comes last and only for a store in the table: with "Apple" selected, an exception in any
    // store above still leaves Google current.
    if (dicConfigStore.contains(selected)) currentStore_ = selected;
}

DESCRIBE_ENUM(AppStores, Google, Apple);

}  // namespace Wrenkit::Build::Configuration
