#pragma once

#include "core/Game.h"

namespace QProject {

/// How far the player is in the event of the wheel of fortune.
struct EventLiveOpsWheelOfFortuneData {
    // By the number of a DailyQuestType.
    OrderedMap<int, int> QuestProgress;
    OrderedMap<int, int> QuestMilestone;  ///< rewards taken; each makes the next objective larger
};

}  // namespace QProject
