#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

enum class TechHudAction : std::int32_t { ActiveTechEffect = 0, DisableTechEffect = 1, FlashTechEffect = 2 };

/// What the list of working techs can be asked for. Travels on the bus of GameDirector. An action that is
/// none throws here, in the sender.
struct TechHudActionEvent : IEvent {
    explicit TechHudActionEvent(std::string query);
    std::string QueryStr;  ///< see Query
    TechHudAction ActionType;
};

}  // namespace QProject
