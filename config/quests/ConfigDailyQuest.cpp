/*
 * Describes the columns of daily and event quests, registers both tables and searches them by type
 * together with a second value. The two kinds share their columns, except that daily quests add
 * questId and slot.
 */
#include "config/quests/ConfigDailyQuest.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(EventQuestRecord) {
    FIELDS(index, questType, descId, objId, counter, rate, useRank, money, gold, moneyBonus, goldBonus);
}
DESCRIBE(DailyQuestRecord) {
    FIELDS(index, questType, descId, objId, counter, rate, useRank, money, gold, moneyBonus, goldBonus,
           questId, slot);
}
static const RegisterTable<ConfigDailyQuest> kConfigDailyQuest("ConfigDailyQuest");
static const RegisterTable<ConfigEventQuest> kConfigEventQuest("ConfigEventQuest");

// The objective must match exactly, not just be reached: 10 doesn't find a quest for 20. Of
// several matches the first in the table wins.
Shared<DailyQuestRecord> ConfigDailyQuest::GetQuestByTypeAndCounter(int type, int objectCounter) const {
    return FirstWhere(
        [&](const Row& quest) { return int(quest.questType) == type && quest.counter == objectCounter; });
}

bool ConfigEventQuest::HaveQuestType(int type, int objectid) const {
    return bool(FirstWhere(
        [&](const Row& quest) { return int(quest.questType) == type && quest.objId == objectid; }));
}

}  // namespace QProject
