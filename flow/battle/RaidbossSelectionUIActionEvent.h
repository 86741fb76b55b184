#pragma once

#include "core/EventManager.h"

namespace QProject {

/// What the choice of a raid boss shall do.
enum class RaidbossSelectionUIAction : std::int32_t { BossClick = 0, UpdateRaidbossTicket = 1, Refresh = 2 };

/// Travels on the bus of GameDirector.
struct RaidbossSelectionUIActionEvent : IEvent {
    explicit RaidbossSelectionUIActionEvent(RaidbossSelectionUIAction action, std::string query = {})
        : ActionType(action), QueryStr(std::move(query)) {}
    RaidbossSelectionUIAction ActionType;
    std::string QueryStr;  ///< parameters; see Query
};

}  // namespace QProject
