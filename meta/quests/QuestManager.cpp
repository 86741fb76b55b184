#include "meta/quests/QuestManager.h"

#include "engine/base/Log.h"

namespace QProject {

int QuestManager::CounterQuestDone() {
    UNBUILT("QuestManager.CounterQuestDone");
    return 0;
}

bool QuestManager::IsQuestTypeCompleted(QuestType) {
    UNBUILT("QuestManager.IsQuestTypeCompleted");
    return false;
}

}  // namespace QProject
