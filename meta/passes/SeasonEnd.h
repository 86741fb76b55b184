#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// The end of a timed event's season.
class SeasonEnd {
public:
    /// A pass's points of battles that the map hasn't counted yet bring their tiers now.
    static void CountLastPoints(EventID event);
    /// What the player gets by it, as things stand.
    static List<RaidPassReward> Prizes(EventID event);
    /// The player of the season pass has filled its gold chest: there is nothing left to wait for.
    static bool IsChestFull();
    /// Reports the result, pays the prizes and makes way for the next season. It is all in one save, so a
    /// season is settled once whatever happens; a second call does nothing. Answers what was paid.
    static List<RaidPassReward> Settle(EventID event);
};

}  // namespace QProject
