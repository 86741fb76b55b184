#include "config/quests/ConfigDailyQuest.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(DailyQuestRecord) {
    FIELDS(index, questType, descId, objId, counter, rate, useRank, money, gold, moneyBonus, goldBonus,
           questId, slot);
}

static const RegisterTable<ConfigDailyQuest> kConfigDailyQuest("ConfigDailyQuest");

Shared<DailyQuestRecord> ConfigDailyQuest::GetQuestByTypeAndCounter(int type, int objectCounter) const {
    const auto* row = records.find(
        [&](const auto& quest) { return quest->questType == type && quest->counter == objectCounter; });
    return row ? *row : nullptr;
}

}  // namespace QProject
