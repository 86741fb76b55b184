#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/EventManager.h"
#include "core/Game.h"

namespace QProject {

enum class MedalHudAction : std::int32_t { ActiveMedalEffect = 0 };

/// What the list of medals can be asked for. Travels on the bus of GameDirector.
struct MedalHudActionEvent : IEvent {
    explicit MedalHudActionEvent(std::string query);

    std::string QueryStr;  ///< see Query
    MedalHudAction ActionType;
};

}  // namespace QProject
