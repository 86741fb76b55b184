#pragma once

#include "meta/quests/QuestTypes.h"

namespace QProject {

/// The daily quests.
class DailyQuestManager {
public:
    static int CountFinishedQuestButNotClaimed();
    /// Draws new quests when the player has none, or when forced to.
    static void Init(bool force);
    static void Counter(DailyQuestType type, int counter);
    static float StartGameTime();  ///< real time
};

}  // namespace QProject
