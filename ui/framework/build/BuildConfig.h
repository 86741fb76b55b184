#pragma once

#include <cstdint>
#include <string>

#include "engine/base/OrderedMap.h"

namespace engine {
class XmlElement;
}

namespace Wrenkit::Build::Configuration {

enum class AppStores : std::int32_t { Google, Apple };

/// How the game is built for one store. A new one is blank.
struct ConfigStore {
    std::string bundleIdentifier;
    std::string bundleVersion;
    std::string bundleVersionCode;
    std::string buildName;
    std::string buildVersion;
    std::uint32_t deviceFilter = 0;
    bool isDebug = false;
    std::string timeStamp;
    bool isGoldSpin = false;
    bool isRateInStore = false;
    std::string linkRateInStore;
    std::string idFanpapeFacebook;
    bool isTapjoy = false;
    std::int32_t defaultLanguage = 0;  ///< a CountryUseLanguages value
    bool isChoiseLanguage = false;
    std::int32_t splitBuild = 0;
    std::int32_t isLowRes = 0;
    std::int32_t isAab = 0;  ///< built as a bundle for the store, not as an installable file
};

/// The settings of all stores, and the store that is built for.
class BuildConfig {
public:
    static constexpr const char* DEFAULT_BUNDLE_IDENTIFER = "com.tessaline";
    static constexpr const char* DEFAULT_BUNDLE_VERSION = "1.0.0";
    static constexpr const char* DEFAULT_BUNDLE_VERSION_CODE = "1";
    static constexpr const char* DEFAULT_BUILD_NAME = "Brackwater";
    static constexpr const char* DEFAULT_VERSION = "000";
    static constexpr std::uint32_t DEFAULT_DEVICE_FILTER = 0;
    static constexpr bool DEFAULT_DEBUG = false;
    static constexpr std::int32_t DEFAULT_SPLIT_BUILD = 0;
    static constexpr std::int32_t DEFAULT_LOW_RES = 0;
    static constexpr const char* DEFAULT_TIME_STAMP = "0.0";

    explicit BuildConfig(std::string buildName = DEFAULT_BUILD_NAME) : buildName_(std::move(buildName)) {}

    engine::OrderedMap<std::string, ConfigStore> dicConfigStore;

    const ConfigStore& currentConfigStore() const { return dicConfigStore.at(currentStore_); }

    void InitData();  ///< the stores of AppStores with the values above; the default one is selected
    /// The same, then what an XML file says. Without a file the values above stay. A fault in it is logged,
    /// and what stands before it counts.
    void LoadConfig(const std::string& path);

protected:
    void Read(const std::string& name, const std::string& xml);

private:
    void Apply(const engine::XmlElement& root);

    std::string buildName_, currentStore_;
};

}  // namespace Wrenkit::Build::Configuration
