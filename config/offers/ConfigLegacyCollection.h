#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

// The older collection of events gone by. Its tables came with its bundle.

struct LegacyCollectionRecord {
    int id = 0;
    std::string name, iconname;
    int idname = 0;  ///< text number
    int reward1 = 0, reward2 = 0, reward3 = 0, reward4 = 0;

    List<int> rewards;  ///< the four of them
    void ParseData() { rewards = {reward1, reward2, reward3, reward4}; }
};

class ConfigLegacyCollection : public KeyedTable<LegacyCollectionRecord, int> {
public:
    ConfigLegacyCollection() : KeyedTable("ConfigLegacyCollection", "id") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
};

/// Missions to be won for a reward; the counts rise.
struct LegacyCollectionQuestRecord {
    int id = 0;
    int count = 0;
    int rewardid = 0, rewardamount = 0;
};

class ConfigLegacyCollectionQuest : public KeyedTable<LegacyCollectionQuestRecord, int> {
public:
    ConfigLegacyCollectionQuest() : KeyedTable("ConfigLegacyCollectionQuest", "id") {}
    Shared<Row> GetConfigByID(int id) const { return FindByKey(id); }
    int NumOfQuestPassed(int missionpass) const;  ///< id of the last one that is reached; 0 before the first
};

}  // namespace QProject
