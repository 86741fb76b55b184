/*
 * Gives the quest and daily bonus rows their field lists and blank-cell values, registers their
 * five tables by name, and draws random quests. Rates act as weights: CountAvailableQuest counts
 * the rows with a positive one, and GetRandomQuest draws by them without taking a row twice.
 */
#include "config/quests/ConfigQuest.h"

#include "config/TableClass.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(QuestRecord) {
    FIELDS(questId, descId, questType, _counter, idObject, idObjectName, conditionObjId, skull, loop,
           maxObjCounter, idBoost, iconBoost, numBoost, battleSkip);
    // A blank cell takes the text given here, not the default in the struct, so a blank idObject
    // reads as -1 and a blank skull as 1 although both members start at 0.
    whenEmpty("0", {"descId", "idObjectName", "loop", "idBoost", "numBoost"});
    whenEmpty("-1", {"idObject", "conditionObjId", "maxObjCounter"});
    whenEmpty("1", {"skull"});
}
DESCRIBE(QuestTypeRecord) {
    FIELDS(questType, typeName, desc, questHintIDString);
}
DESCRIBE(NewQuestRecord) {
    FIELDS(id, questType, descId, objId, objName, counter, rate, rewardId, rewardAmount, questId);
    whenEmpty("-1", {"objId"});
    whenEmpty("0", {"objName"});
}
DESCRIBE(BattlePassQuestRecord) {
    FIELDS(id, week, pass, questType, descId, objId, objName, counter, rate, rewardId, rewardAmount,
           skipQuestCard);
    whenEmpty("-1", {"objId"});
    whenEmpty("0", {"objName"});
}
DESCRIBE(DailyBonusConfig) {
    FIELDS(day, type, icon, num);
}
static const RegisterTable<ConfigQuest> kConfigQuest("ConfigQuest");
static const RegisterTable<ConfigQuestType> kConfigQuestType("ConfigQuestType");
static const RegisterTable<ConfigQuestNew> kConfigQuestNew("ConfigQuestNew");
static const RegisterTable<ConfigBattlePassQuest> kConfigBattlePassQuest("ConfigBattlePassQuest");
static const RegisterTable<ConfigDailyBonus> kConfigDailyBonus("ConfigDailyBonus");

int ConfigQuestNew::CountAvailableQuest() const {
    return AllWhere([](const Row& quest) { return quest.rate > 0; }).size();
}

ConfigQuestNew::RowList ConfigQuestNew::GetRandomQuest(int num) const {
    // Asking for the whole table or more skips the draw and returns the rows in table order,
    // whatever their rates.
    if (num >= count()) return records;
    RowList left = records;
    RowList chosen;
    while (chosen.size() < num) {
        const int next = sharedRandom().weighted(left, [](const Shared<Row>& quest) { return quest->rate; });
        // With rates 3, 1, 0, 0 and num 3, the first two draws take the weighted rows, the third
        // finds no weight, and two quests are returned.
        if (next < 0) break;
        chosen.add(left[next]);
        left.removeAt(next);
    }
    return chosen;
}

}  // namespace QProject
