#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// A daily quest that can be drawn.
struct DailyQuestRecord {
    int index = 0;
    int questType = 0;
    int descId = 0;
    int objId = 0;
    int counter = 0;  ///< the objective
    std::int16_t rate = 0;
    std::uint8_t useRank = 0;  ///< not 0: rewards grow with the player's level
    int money = 0;
    std::int16_t gold = 0;
    int moneyBonus = 0;
    std::int16_t goldBonus = 0;
    std::string questId;
    int slot = 0;
};

class ConfigDailyQuest : public GConfigDataTable<DailyQuestRecord> {
public:
    ConfigDailyQuest() : GConfigDataTable("ConfigDailyQuest") {}

    /// The first row of that kind and objective, or none.
    Shared<DailyQuestRecord> GetQuestByTypeAndCounter(int type, int objectCounter) const;
};

}  // namespace QProject
