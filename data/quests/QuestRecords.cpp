#include "data/quests/QuestRecords.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(DailyQuestStatus, NEW, DONE, CLAIMED, CLAIMED_X2);
DESCRIBE_ENUM(DailyQuestDifficulty, DEFAULT, EASY, NORMAL, HARD, TOTAL);

DESCRIBE(DailyQuestData) {
    FIELDS(questType, descriptionId, objectId, counterObjective, curCounter, oldCounter, rewardMoney,
           rewardGold, difficulty, status, questId);
}

}  // namespace QProject
