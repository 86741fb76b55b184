#pragma once

#include <string>

#include "ui/framework/tables/ConfigTable.h"

namespace Wrenkit {

/// A text of one language.
struct LocalizationData {
    std::string Key;
    engine::List<std::string> Values;
    std::string Context;  ///< tells texts of one key apart

    bool operator==(const LocalizationData&) const = default;
};

/// The texts of one language.
class Localization : public ConfigTable<Localization, LocalizationData> {
public:
    static constexpr const char* kPath = "Configs/Localization";

    engine::OrderedMap<std::string, Rows> Group_Key;

    void BuildGroups() override { BuildGroup_Key(); }
    void BuildGroup_Key();
};

}  // namespace Wrenkit
