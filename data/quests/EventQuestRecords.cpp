/*
 * Turns rows of the quest tables into quest objects that carry the player's progress, and
 * refreshes them when the rows change. Both ways of creating an event quest end in TakeFrom, which
 * UpdateQuest uses too, so text, objective and rewards are worked out in one place. Quests of the
 * pass are copied from their row directly and can be ranked against each other for display.
 */
#include "data/quests/EventQuestRecords.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/quests/ConfigDailyQuest.h"
#include "config/quests/ConfigQuest.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(EventQuestType, HeadshotEventRovivus, KillEventRovivus, Complete2EventQuest, Destroy,
              GetGoldInCasino, Multikill, RemoveHat);
DESCRIBE_ENUM(EventQuestStatus, NEW, DONE, CLAIMED);
DESCRIBE_ENUM(EventQuestDifficulty, DEFAULT, EASY, NORMAL, HARD, TOTAL);

Shared<EventQuestData> EventQuestData::createEventQuestData(const UserData& user,
                                                            EventQuestDifficulty difficulty,
                                                            const Shared<EventQuestRecord>& row) {
    // A missing row gives null, which also covers an index for which the table has no quest.
    if (!row) return nullptr;
    const auto quest = Shared<EventQuestData>::make();
    quest->questType = row->questType;
    quest->objectId = row->objId;
    // DEFAULT is the lowest value, so it is raised to EASY, while NORMAL and HARD stay.
    quest->difficulty = std::max(difficulty, EventQuestDifficulty::EASY);
    quest->TakeFrom(*row, user.level);
    return quest;
}

Shared<EventQuestData> EventQuestData::createEventQuestData(const UserData& user,
                                                            EventQuestDifficulty difficulty, int index) {
    return createEventQuestData(user, difficulty, Tables().configEventQuest()->GetQuest(index));
}

void EventQuestData::UpdateQuest(const EventQuestRecord& row) {
    // Progress and status are kept. The rewards are worked out again with the level the player has
    // now, which may differ from the one at creation.
    if (row.questType == questType && row.objId == objectId) TakeFrom(row, User().level);
}

void EventQuestData::TakeFrom(const EventQuestRecord& row, int level) {
    const int times = row.useRank ? level : 1;
    descriptionId = row.descId;
    counterObjective = row.counter;
    // The bonus is paid once, and only the base amount grows with the level. With a bonus of 100,
    // a base of 20 and level 5, it is 200 with useRank and 120 without.
    rewardMoney = row.moneyBonus + times * row.money;
    rewardGold = row.goldBonus + times * row.gold;
}

EventQuestData* EventQuestData::checkEventQuestData(EventQuestDifficulty, int index) {
    const Shared<EventQuestRecord> row = Tables().configEventQuest()->GetQuest(index);
    // Without a row the quest stays as it was. Otherwise the result is this same object, so the
    // caller gets nothing new to own.
    if (!row) return nullptr;
    questType = row->questType;
    counterObjective = row->counter;
    return this;
}

void EventQuestData::PrintDebug() const {
    log::info(
        format("EventQuestData:\n--- questType:{0}\n--- descriptionId:{1}\n--- objectId:{2}\n"
               "--- counterObjective:{3}\n--- curCounter:{4}\n--- oldCounter:{5}\n--- rewardMoney:{6}\n"
               "--- rewardGold:{7}\n--- difficulty:{8}\n--- status:{9}\n",
               questType, descriptionId, objectId, counterObjective, curCounter, oldCounter, rewardMoney,
               rewardGold, difficulty, status));
}

Shared<BattlePassQuestData> BattlePassQuestData::CreateBattlePassQuestData(
    const Shared<BattlePassQuestRecord>& row, int counter, DailyQuestStatus status) {
    if (!row) return nullptr;
    // The values are matched to the fields by position, so this list must follow their order in
    // the struct. The row's counter is the objective, and the parameter is the progress so far.
    return Shared<BattlePassQuestData>::make(BattlePassQuestData{
        row->id, row->week, QuestType(row->questType), row->descId, row->objId, row->objName, row->counter,
        counter, row->rewardId, row->rewardAmount, status, row->skipQuestCard});
}

bool BattlePassQuestData::PriorityThan(const BattlePassQuestData& other) const {
    using enum DailyQuestStatus;
    // Between two finished quests neither comes first.
    if (status == DONE) return other.status != DONE;
    if (status != NEW) return false;
    const auto share = [](const BattlePassQuestData& quest) {
        // Converted to float first, since whole numbers would give 0 for every unfinished quest.
        return float(quest.curCounter) / float(quest.counterObjective);
    };
    // Open quests go before claimed ones, and among themselves by share: 3 of 4 comes before 5 of
    // 10. With equal shares neither comes first.
    return other.status == CLAIMED || (other.status == NEW && share(*this) > share(other));
}

}  // namespace QProject
