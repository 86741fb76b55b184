#include "meta/quests/DailyQuestManager.h"

#include "engine/base/Log.h"

namespace QProject {

int DailyQuestManager::CountFinishedQuestButNotClaimed() {
    UNBUILT("DailyQuestManager.CountFinishedQuestButNotClaimed");
    return 0;
}

void DailyQuestManager::Init(bool /*force*/) {
    UNBUILT("DailyQuestManager.Init");
}

void DailyQuestManager::Counter(DailyQuestType /*type*/, int /*counter*/) {
    UNBUILT("DailyQuestManager.Counter");
}

float DailyQuestManager::StartGameTime() {
    UNBUILT("DailyQuestManager.StartGameTime");
    return 0;
}

}  // namespace QProject
