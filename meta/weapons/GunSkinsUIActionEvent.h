#pragma once

#include <string>
#include <utility>

#include "core/EventManager.h"

namespace QProject {

/// A skin in the list was touched. Travels on the bus of GameDirector.
struct GunSkinsUIActionEvent : IEvent {
    explicit GunSkinsUIActionEvent(std::string query) : QueryStr(std::move(query)) {}
    std::string QueryStr;  ///< "SkinClick?index=2"
};

}  // namespace QProject
