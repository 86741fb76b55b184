#pragma once

#include <cstdint>
#include <tuple>

#include "core/Game.h"
#include "data/quests/QuestTypes.h"

namespace QProject {

class UserData;
struct BattlePassQuestRecord;
struct EventQuestRecord;

enum class EventQuestType : std::int32_t {
    HeadshotEventRovivus,
    KillEventRovivus,
    Complete2EventQuest,
    Destroy,
    GetGoldInCasino,
    Multikill,
    RemoveHat
};
enum class EventQuestStatus : std::int32_t { NEW, DONE, CLAIMED };
enum class EventQuestDifficulty : std::int32_t { DEFAULT, EASY, NORMAL, HARD, TOTAL };

/// A quest of the older events.
struct EventQuestData {
    EventQuestType questType{};
    int descriptionId = 0;
    int objectId = 0;
    int counterObjective = 0;
    int curCounter = 0;
    int oldCounter = 0;
    int rewardMoney = 0;
    int rewardGold = 0;
    EventQuestDifficulty difficulty = EventQuestDifficulty::DEFAULT;
    EventQuestStatus status = EventQuestStatus::NEW;

    /// A fresh quest, easy unless told otherwise; none without a row.
    static Shared<EventQuestData> createEventQuestData(const UserData& user, EventQuestDifficulty difficulty,
                                                       const Shared<EventQuestRecord>& row);
    /// The same from the row at that place of the table.
    static Shared<EventQuestData> createEventQuestData(const UserData& user, EventQuestDifficulty difficulty,
                                                       int index);
    void UpdateQuest(const EventQuestRecord& row);  ///< if that is about the same thing
    /// Takes kind and objective from the row at that place again; null without one.
    EventQuestData* checkEventQuestData(EventQuestDifficulty difficulty, int index);
    int CompareTo(const EventQuestData& other) const { return int(questType) - int(other.questType); }
    void PrintDebug() const;

private:
    void TakeFrom(const EventQuestRecord& row, int level);
};

/// A week's quest of the older pass.
struct BattlePassQuestData {
    int questId = 0;
    int week = 0;
    QuestType questType{};
    int descriptionId = 0;
    int objectId = 0;
    int objectNameId = 0;
    int counterObjective = 0;
    int curCounter = 0;
    int rewardId = 0;
    int rewardAmount = 0;
    DailyQuestStatus status = DailyQuestStatus::NEW;
    int skipQuestCard = 0;  ///< cards that skipping it takes

    static Shared<BattlePassQuestData> CreateBattlePassQuestData(const Shared<BattlePassQuestRecord>& row,
                                                                 int counter, DailyQuestStatus status);
    int CompareTo(const BattlePassQuestData& other) const { return int(questType) - int(other.questType); }
    bool PriorityThan(const BattlePassQuestData& other) const;  ///< it is listed before that
};

/// The order of the lists of daily and event quests: rewards that wait, then open quests, the furthest first.
template <class Quest>
bool IsListedBefore(const Shared<Quest>& a, const Shared<Quest>& b) {
    const auto key = [](const Quest& quest) {
        using Status = decltype(quest.status);
        const int rank = quest.status == Status::DONE ? -1 : int(quest.status);
        const int percent = quest.counterObjective > 0
                                ? int(float(quest.curCounter) * 100 / float(quest.counterObjective))
                                : 0;
        return std::tuple(rank, -percent, quest.difficulty, quest.questType);
    };
    return key(*a) < key(*b);
}

}  // namespace QProject
