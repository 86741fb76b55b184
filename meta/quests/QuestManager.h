#pragma once

#include "meta/quests/QuestTypes.h"

namespace QProject {

/// The main quests.
class QuestManager {
public:
    static void Init();
    static void ResetQuestBattle();  ///< what counts within one battle
    static int CounterQuestDone();  ///< displayed quests whose reward waits to be taken
    static bool IsQuestTypeCompleted(QuestType type);
};

}  // namespace QProject
