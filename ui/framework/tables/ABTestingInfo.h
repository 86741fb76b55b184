#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/assets/DataAsset.h"
#include "engine/base/List.h"

namespace Wrenkit {

/// Who decides which variant a player gets.
enum class ABTEST_SYSTEM : std::int32_t { None, DeltaDNA, FireBase };

/// One running test: players get different variants of some tables.
struct ABTestingInfo {
    ABTEST_SYSTEM System = ABTEST_SYSTEM::None;
    bool CanSwitch = false;
    std::string DecisionPoint;
    std::string Parameter;
    engine::List<std::string> Variants;
    engine::List<std::string> Configs;  ///< the tables that it is about
    std::string Applied;
};

/// All running tests, for applications from a version on.
class ABTestingInfoData : public engine::DataAsset {
public:
    std::string Version = "1.0.0";
    std::optional<engine::List<ABTestingInfo>> Info;

    std::int64_t VersionL() const;  ///< encoded
    std::string ToString() const;
};

}  // namespace Wrenkit
