#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A place on the world map.
struct PositionConfig {
    std::uint8_t idPosition = 0;
    std::uint8_t Pos = 0;  ///< the map slot that its point stands in
    std::string type;
    std::uint16_t idScene = 0;  ///< battle scene of a mission at this place
    int nameIDAtPos = 0;        ///< text number of its name
    std::string picAtPos;       ///< picture; the mission screens append "0"
    std::string highlight;
    float highlightPosX = 0;
    float highlightPosY = 0;
    int specialMissionPosY = 0;
};

class ConfigPosition : public KeyedTable<PositionConfig, std::uint8_t> {
public:
    ConfigPosition() : KeyedTable("ConfigPosition", "idPosition") {}
    Shared<PositionConfig> GetConfigByID(std::uint8_t idPosition) const { return FindByKey(idPosition); }
};

}  // namespace QProject
