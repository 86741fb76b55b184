#pragma once

#include "core/Game.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// The server's switch for one event.
struct EventStatus {
    std::string EventName;     ///< of its EventID
    std::string ForceVersion;  ///< the oldest version of the game that may play it
    bool Enable = false;

    bool CanPlay() const;  ///< this version is new enough
};

/// Which events the server allows. Before its first answer it allows none.
class EventStatusController {
public:
    /// Asks again. A switch that the answer leaves out stays as it was.
    static void GetEventStatus();
    static bool IsCheckStatusDone();  ///< the last request is over, answered or not
    static bool IsEnableAndCanPlay(EventID id);
    static OrderedMap<EventID, EventStatus>& EventStatusDic();
};

}  // namespace QProject
