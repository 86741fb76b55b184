#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

enum class EnlessViewAction : std::int32_t { KeepMissionType = 0 };

/// What the older screen of the endless mode shall do. Travels on the bus of GameDirector.
struct EndlessViewActionEvent : IEvent {
    explicit EndlessViewActionEvent(std::string query);
    std::string QueryStr;  ///< see Query
    EnlessViewAction ActionType;
};

}  // namespace QProject
