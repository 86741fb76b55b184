#pragma once

#include "data/quests/QuestTypes.h"

namespace QProject {

/// The main quests.
class QuestManager {
public:
    static void Init();
    static void ResetQuestBattle();  ///< what counts within one battle
    static int CounterQuestDone();   ///< displayed quests whose reward waits to be taken
    static bool IsQuestTypeCompleted(QuestType type);

    static void Counter(QuestType type, int objectId);  ///< something with that gun, zombie ... was done
    /// A thing has reached that value: a gun its level.
    static void CheckProperty(QuestType type, int objectId, int value);
};

}  // namespace QProject
