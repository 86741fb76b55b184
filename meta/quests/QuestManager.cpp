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

void QuestManager::Counter(QuestType, int) {
    UNBUILT("QuestManager.Counter");
}

void QuestManager::CheckProperty(QuestType, int, int) {
    UNBUILT("QuestManager.CheckProperty");
}

}  // namespace QProject
