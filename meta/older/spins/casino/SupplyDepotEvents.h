#pragma once

#include <string>

#include "core/EventManager.h"
#include "core/Game.h"

namespace QProject {

/// A reel of the timing gift has stopped, so one more spin counts. On the bus of GameDirector, like the next.
struct SupplyDepotSpinCountEvent : IEvent {};

enum class SupplyDepotUIAction : std::int32_t {
    SetVideoSpin,
    CheckVideoSpin,
    HandleVideoAdsOpen  ///< result
};

struct SupplyDepotUIActionEvent : IEvent {
    explicit SupplyDepotUIActionEvent(std::string query);

    std::string QueryStr;
    SupplyDepotUIAction ActionType;
};

}  // namespace QProject
