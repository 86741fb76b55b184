#pragma once

#include "core/EventManager.h"

namespace QProject {

enum class MissionInfoViewAction : std::int32_t {
    DownloadScene = 0,
    StartMission = 1,
    CheckDisableTutorialHand = 2
};

/// What the screens before a mission or a floor of the tower shall do. Travels on the bus of GameDirector.
struct MissionInfoActionEvent : IEvent {
    explicit MissionInfoActionEvent(std::string query);
    explicit MissionInfoActionEvent(MissionInfoViewAction action);
    std::string QueryStr;  ///< see Query
    MissionInfoViewAction ActionType;
};

}  // namespace QProject
