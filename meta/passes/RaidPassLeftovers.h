#pragma once

#include "config/passes/RaidPassReward.h"
#include "core/Game.h"

namespace QProject {

/// What an owner of the raid pass had reached and not claimed when its season ended. It is his all the same.
class RaidPassLeftovers {
public:
    static void Give(const List<RaidPassReward>& rewards);  ///< and tells of them
    /// Queues the message that lists them, on the map at home, until he has read it.
    static void Tell();
    /// It comes before the boxes among them. On other screens, where it can't come, no box waits for it.
    static bool IsMessageDue();
};

}  // namespace QProject
