#pragma once

#include <string>

#include "config/GConfigDataTable.h"

namespace QProject {

/// What a daily quest gives to the daily pass.
struct ConfigQuestPassEXPRecord {
    int id = 0;
    std::string questId;  ///< or "Total", for all of a day's
    int dailyQuest_EXP = 0;
};

class ConfigQuestPassEXP : public KeyedTable<ConfigQuestPassEXPRecord, int> {
public:
    static constexpr int kUsualEXP = 120;  ///< the row that has it stands for quests without one

    ConfigQuestPassEXP() : KeyedTable("ConfigQuestPassEXP", "id") {}

    Shared<Row> GetRecordByQuestId(const std::string& questId) const;
    Shared<Row> GetRecordByQuestEXP(int questEXP) const;          ///< else the first row
    Shared<Row> GetLastRecord() const { return records.last(); }  ///< of the big reward
    Shared<Row> GetTotalQuestEXP() const { return FirstWith(&Row::questId, "Total"); }
};

}  // namespace QProject
