#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"

namespace QProject {

/// One short-time event, as the server or the game's own schedule names it.
struct ConfigEventShortTimeFirstRecord {
    std::string EventName;  ///< empty: there is no event
    int EventForm = 1;      ///< 1 to 3
    Date EventStartTimeStamp;
    Date EventEndTimeStamp;
    std::string BundleConfigName;
    bool Is4D = false;
    std::string Theme;
};

}  // namespace QProject
