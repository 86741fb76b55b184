#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// One short-time event, as the server or the game's own schedule names it. It is stored as JSON.
struct ConfigEventShortTimeFirstRecord {
    std::string EventName;  ///< empty: there is no event
    int EventForm = 0;      ///< 1: free spins; 2: bosses and a wheel; 3: tokens and a slot machine
    Date EventStartTimeStamp;
    Date EventEndTimeStamp;
    std::string BundleConfigName;  ///< file of the event's tables
    bool Is4D = false;             ///< it is long, and has an energy profile of its own
    std::string Theme;             ///< names its own pictures; may be empty
};

}  // namespace QProject
