#pragma once

#include "core/Game.h"

namespace QProject {

enum class MissionType : std::int32_t;

/// The mission that the player looks at.
struct MissionInfoData {
    QProject::MissionType MissionType{};
    int IdMark = 0;                                ///< the battle
    OrderedMap<int, int>* equipedItems = nullptr;  ///< the player's own
    bool ReadForPlay = false;
};

}  // namespace QProject
