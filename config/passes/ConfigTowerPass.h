#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The rewards of a stage of the tower: a free one, and one for each of the two passes.
struct ConfigTowerPassRecord {
    int ID = 0;           ///< the stage
    std::string Reward1;  ///< gold, cash or a skin key
    int Value1 = 0;
    std::string Reward2;
    int Value2 = 0;
    std::string Reward3;
    int Value3 = 0;
};

class ConfigTowerPass : public KeyedTable<ConfigTowerPassRecord, int> {
public:
    ConfigTowerPass() : KeyedTable("ConfigTowerPass", "ID") {}
    Shared<Row> GetConfigAtLevel(int level) const { return FindByKey(level); }
    Shared<Row> ConfigHighestLevel() const;  ///< none in an empty table
    RowList GetConfigs(int from, int to) const {
        return AllWhere([=](const Row& row) { return from <= row.ID && row.ID <= to; });
    }
    Shared<Row> GetNextMilestone(int currentStep) const {  ///< the last row beyond it
        return LastWhere([=](const Row& row) { return row.ID > currentStep; });
    }
    List<std::string> GetAllSkins(int start, int end) const;  ///< that these stages give
};

}  // namespace QProject
