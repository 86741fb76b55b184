#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

enum class InGameHudAction : std::int32_t { ActiveMedalHUD = 0 };

/// What the battle's HUD can be asked for. Travels on the bus of GameDirector. An action that is none throws
/// here, in the sender.
struct InGameHudActionEvent : IEvent {
    explicit InGameHudActionEvent(std::string query);
    std::string QueryStr;  ///< see Query
    InGameHudAction ActionType;
};

}  // namespace QProject
