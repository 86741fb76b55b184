#pragma once

#include "core/EventManager.h"

namespace QProject {

/// Something that the screens shall do or show. Travels on the bus of GameDirector.
struct GUIActionEvent : IEvent {
    explicit GUIActionEvent(std::string query) : QueryStr(std::move(query)) {}
    std::string QueryStr;  ///< the action and its parameters; see Query
};

}  // namespace QProject
