#include "meta/quests/QuestManager.h"

#include "engine/base/Log.h"

namespace QProject {

void QuestManager::Init() {
    UNBUILT("QuestManager.Init");
}

void QuestManager::ResetQuestBattle() {
    UNBUILT("QuestManager.ResetQuestBattle");
}

int QuestManager::CounterQuestDone() {
    UNBUILT("QuestManager.CounterQuestDone");
    return 0;
}

bool QuestManager::IsQuestTypeCompleted(QuestType) {
    UNBUILT("QuestManager.IsQuestTypeCompleted");
    return false;
}

}  // namespace QProject
