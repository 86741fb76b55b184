#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

enum class DailyQuestType : std::int32_t;
enum class EventQuestType : std::int32_t;

/// A quest that can be drawn. `Kind` says what it counts; the tables name it.
template <class Kind>
struct DrawnQuestRecord {
    int index = 0;
    Kind questType{};
    int descId = 0;
    int objId = 0;
    int counter = 0;  ///< the objective
    /// Weight of the draw; after the load the total of all weights up to this one.
    std::int16_t rate = 0;
    std::uint8_t useRank = 0;  ///< not 0: rewards grow with the player's level
    int money = 0;
    std::int16_t gold = 0;
    int moneyBonus = 0;
    std::int16_t goldBonus = 0;
};

/// Of the older events.
struct EventQuestRecord : DrawnQuestRecord<EventQuestType> {};

struct DailyQuestRecord : DrawnQuestRecord<DailyQuestType> {
    std::string questId;
    int slot = 0;
};

/// Quests that are drawn by weight.
template <class Record>
class DrawnQuests : public KeyedTable<Record, int> {
public:
    /// By its place in the table, not by the column of that name.
    Shared<Record> GetQuest(int index) const { return this->records[index]; }
    int CountAvailableQuest() const {
        return this->AllWhere([](const Record& quest) { return quest.rate > 0; }).size();
    }

protected:
    explicit DrawnQuests(std::string name) : KeyedTable<Record, int>(std::move(name), "index") {}
    void OnDataLoaded() override {
        KeyedTable<Record, int>::OnDataLoaded();
        std::int16_t total = 0;
        for (const Shared<Record>& quest : this->records) quest->rate = total += quest->rate;
    }
};

class ConfigDailyQuest : public DrawnQuests<DailyQuestRecord> {
public:
    ConfigDailyQuest() : DrawnQuests("ConfigDailyQuest") {}

    Shared<DailyQuestRecord> GetQuestByType(int type) const {
        return FirstWith(&Row::questType, DailyQuestType(type));
    }
    Shared<DailyQuestRecord> GetQuestByTypeAndCounter(int type, int objectCounter) const;
    RowList GeQuestBySlot(int slot) const { return AllWith(&Row::slot, slot); }
};

class ConfigEventQuest : public DrawnQuests<EventQuestRecord> {
public:
    ConfigEventQuest() : DrawnQuests("ConfigEventQuest") {}
    bool HaveQuestType(int type, int objectid) const;
};

}  // namespace QProject
