#pragma once

#include "core/Game.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// Notices about the timed events that reach the player while the game is closed.
class EventReminders {
public:
    /// A season has begun, or waits for the player to join it: while it lasts, and before its end.
    static void PlanSeason(EventID event);
    /// The player has read about the season's start.
    static void PlanLastDay(EventID event, int durationInMinutes);
    static void PlanNextStart(EventID event, int waitingMinutes);
};

}  // namespace QProject
