#pragma once

#include "core/Game.h"
#include "core/definitions/ESTForm.h"
#include "engine/base/Date.h"

namespace QProject {

/// One short-time event, as the server or the game's own schedule names it. It is stored as JSON.
struct ConfigEventShortTimeFirstRecord {
    std::string EventName;  ///< empty: there is no event
    int EventForm = 0;      ///< its ESTForm
    Date EventStartTimeStamp;
    Date EventEndTimeStamp;
    std::string BundleConfigName;  ///< file of the event's tables
    bool Is4D = false;             ///< it is long, and has an energy profile of its own
    std::string Theme;             ///< names its own pictures; may be empty
};

}  // namespace QProject
