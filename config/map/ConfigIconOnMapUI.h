#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A kind of place or a feature on the world map.
struct IconOnMapUIConfig {
    std::uint8_t iconID = 0;
    std::string funcAction;  ///< the feature that it opens
    std::string type;        ///< E, M, H, NM and HL are the difficulties of missions; others are features
    std::string iconName;
    int missionUnlock = 0;  ///< the feature is open from this mission on
};

class ConfigIconOnMapUI : public KeyedTable<IconOnMapUIConfig, std::uint8_t> {
public:
    ConfigIconOnMapUI() : KeyedTable("ConfigPointOnMap", "iconID") {}
    Shared<IconOnMapUIConfig> GetConfigByID(std::uint8_t ID) const { return FindByKey(ID); }

    /// The first icon of the kind; 0 when there is none.
    int GetRandomID(std::string_view type) const;
    int GetRandomIDEasy() const { return GetRandomID("E"); }
    int GetRandomIDMedium() const { return GetRandomID("M"); }
    int GetRandomIDHard() const { return GetRandomID("H"); }
    int GetRandomIDNightmare() const { return GetRandomID("NM"); }
    int GetRandomIDHell() const { return GetRandomID("HL"); }

    int GetMissionUnlockByFunctionName(std::string_view funcName) const;  ///< -1 for an unknown feature
};

/// An icon that stands on the map from the beginning.
struct DefaultIconConfig {
    std::uint8_t id = 0;
    std::uint8_t iconID = 0;
    std::int16_t nameMapID = 0;   ///< text number
    std::uint8_t idPosition = 0;  ///< place on the map
};

class ConfigDefaultIcon : public KeyedTable<DefaultIconConfig, std::uint8_t> {
public:
    ConfigDefaultIcon() : KeyedTable("ConfigDefaultIcon", "id") {}
    const RowList& GetAllConfig() const { return records; }
    Shared<DefaultIconConfig> GetConfigByID(std::uint8_t id) const { return FindByKey(id); }
};

}  // namespace QProject
