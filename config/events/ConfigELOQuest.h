#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A quest of the wheel of fortune. It can be done several times, each time with a larger objective.
struct ConfigELOQuestRecord {
    int ID = 0;
    int questType = 0;      ///< a DailyQuestType
    int descriptionID = 0;  ///< text number
    int initObjective = 0;
    int stepObjective = 0;
    int limit = 0;  ///< the last milestone
    std::string strRewardType;
    int ticketReward = 0;
};

class ConfigELOQuest : public KeyedTable<ConfigELOQuestRecord, int> {
public:
    ConfigELOQuest() : KeyedTable("ConfigELOQuest", "ID") {}
};

}  // namespace QProject
