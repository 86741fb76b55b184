/*
 * Holds the rows of the quest, quest type, battle pass and daily bonus tables and the lookups over
 * them. Each table names one field as its key, and the plain getters pass their argument to
 * FindByKey. Lookups by quest type scan for the first match instead, because several rows may
 * share a type. Rows are handed out as shared pointers, so a change made through one reaches
 * everyone who holds that row.
 */
#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A main quest.
struct QuestRecord {
    int questId = 0;
    int descId = 0;  ///< text number
    int questType = 0;
    // Filled from the table under this name, underscore included; other code reads it through
    // counter().
    int _counter = 0;  ///< the objective
    int idObject = 0;
    int idObjectName = 0;  ///< text number
    int conditionObjId = 0;
    int skull = 0;  ///< skulls that it is worth
    int loop = 0;
    int maxObjCounter = 0;  ///< -1: the objective grows without limit
    int idBoost = 0;
    std::string iconBoost;
    int numBoost = 0;
    int battleSkip = 0;

    int counter() const { return _counter; }
};

class ConfigQuest : public KeyedTable<QuestRecord, int> {
public:
    // The key field is named as text, so the compiler won't notice if the member is renamed and
    // this is not.
    ConfigQuest() : KeyedTable("ConfigQuest", "questId") {}
    Shared<QuestRecord> GetQuest(int questId) const { return FindByKey(questId); }
    // Returns the table's own list by reference, without a copy, so it must not be kept longer
    // than the table.
    const RowList& GetAllQuest() const { return records; }
};

struct QuestTypeRecord {
    int questType = 0;
    std::string typeName;
    std::string desc;
    int questHintIDString = 0;
};

class ConfigQuestType : public KeyedTable<QuestTypeRecord, int> {
public:
    ConfigQuestType() : KeyedTable("ConfigQuestType", "questType") {}
    Shared<QuestTypeRecord> GetQuest(int questType) const { return FindByKey(questType); }
};

/// A quest with any item as its reward.
struct NewQuestRecord {
    int id = 0;
    int questType = 0;
    int descId = 0;
    int objId = 0;
    int objName = 0;
    int counter = 0;
    int rate = 0;  ///< weight
    int rewardId = 0, rewardAmount = 0;
    // Text here, while QuestRecord::questId is a number, so the two can't be compared without
    // converting one.
    std::string questId;
};

class ConfigQuestNew : public KeyedTable<NewQuestRecord, int> {
public:
    // The base gets a different name from the one this table is registered under, ConfigQuestNew;
    // a search for one won't find the other.
    ConfigQuestNew() : KeyedTable("ConfigDailyQuestNew", "id") {}
    Shared<NewQuestRecord> GetQuest(int id) const { return FindByKey(id); }
    Shared<NewQuestRecord> GetQuestByType(int type) const { return FirstWith(&Row::questType, type); }
    int CountAvailableQuest() const;
    /// So many different quests drawn by their weights; fewer when no others have any.
    RowList GetRandomQuest(int num) const;
};

struct BattlePassQuestRecord {
    int id = 0;
    int week = 0;
    int pass = 0;
    int questType = 0;
    int descId = 0;
    int objId = 0;
    int objName = 0;
    int counter = 0;
    int rate = 0;
    int rewardId = 0, rewardAmount = 0;
    int skipQuestCard = 0;
};

class ConfigBattlePassQuest : public KeyedTable<BattlePassQuestRecord, int> {
public:
    ConfigBattlePassQuest() : KeyedTable("ConfigBattlePassQuest", "id") {}
    Shared<BattlePassQuestRecord> GetQuest(int id) const { return FindByKey(id); }
    // The first row in table order wins; further quests of the same type are reached through
    // GetQuest or the list.
    Shared<BattlePassQuestRecord> GetQuestByType(int type) const { return FirstWith(&Row::questType, type); }
};

/// The gift of a login day.
struct DailyBonusConfig {
    int day = 0;
    int type = 0;
    std::string icon;
    int num = 0;
};

class ConfigDailyBonus : public KeyedTable<DailyBonusConfig, int> {
public:
    ConfigDailyBonus() : KeyedTable("ConfigDailyBonus", "day") {}
    Shared<DailyBonusConfig> GetConfigByDay(int day) const { return FindByKey(day); }
    // Counts the rows, one per bonus day, and doesn't add up their num.
    int GetTotalGift() const { return count(); }
};

}  // namespace QProject
