#include "meta/quests/DailyQuestManager.h"

#include "engine/base/Log.h"

namespace QProject {

int DailyQuestManager::CountFinishedQuestButNotClaimed() {
    UNBUILT("DailyQuestManager.CountFinishedQuestButNotClaimed");
    return 0;
}

}  // namespace QProject
