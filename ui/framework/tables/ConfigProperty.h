#pragma once

#include <string>

#include "ui/framework/tables/ConfigTable.h"

namespace Wrenkit {

/// Where one value of the user context is kept.
struct ConfigPropertyData {
    std::string Key;
    std::string DataType;
    int Device = 0;  ///< above 0: on the device
    int Cloud = 0;

    bool operator==(const ConfigPropertyData&) const = default;
};

/// The values of the user context that last.
class ConfigProperty : public ConfigTable<ConfigProperty, ConfigPropertyData> {
public:
    static constexpr const char* kPath = "Configs/ConfigProperty";

    engine::OrderedMap<std::string, ConfigPropertyData> Index_Key;  ///< the first row of each key

    void BuildIndexers() override { BuildIndex_Key(); }
    void BuildIndex_Key();

protected:
    Rows Merged(Rows rows) const override;  ///< the last row of each key
};

}  // namespace Wrenkit
