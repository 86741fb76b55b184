#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One of the events that come again in seasons. Times are minutes.
struct SeasonPassDefineRecord {
    std::string name;       ///< "SeasonPass", "HeadshotMaster", "BulletRush", "SurvivalCup", "UltimateStreak"
    int missionUnlock = 0;  ///< the highest won battle that it takes
    int duration = 0;
    int waitingFailed = 0;  ///< until the next season, after a lost one
    int waitingWin = 0;
    // What comes after the last tier of the season pass.
    int goldChest_NumOfMilestone = 0;
    int goldChest_ExpPerMilestone = 0;
    int goldChest_GoldPerMilestone = 0;
};

class ConfigEventDefine : public KeyedTable<SeasonPassDefineRecord, std::string> {
public:
    ConfigEventDefine() : KeyedTable("ConfigSeasonPassDefine", "name") {}
    Shared<Row> GetConfig(std::string_view name) const { return FindByKey(name); }
};

}  // namespace QProject
