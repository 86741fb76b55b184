#include "meta/quests/DailyQuestManager.h"

#include <algorithm>

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Log.h"

namespace QProject {

namespace {

const List<Shared<DailyQuestData>>& Quests() {
    return QSystem::instance()->userData.dailyQuestData();
}

template <class Test>
int CountQuests(Test test) {
    return int(std::ranges::count_if(
        Quests(), [&](const Shared<DailyQuestData>& quest) { return quest && test(quest->status); }));
}

}  // namespace

int DailyQuestManager::CountFinishedQuestButNotClaimed() {
    return CountQuests([](DailyQuestStatus status) { return status == DailyQuestStatus::DONE; });
}

int DailyQuestManager::CountFinishedQuest() {
    return CountQuests([](DailyQuestStatus status) { return status != DailyQuestStatus::NEW; });
}

int DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD() {
    constexpr int kMost = 5;
    return Quests().empty() ? kMost : std::min(kMost, Quests().size());  // before any were drawn: all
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
