#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// The points that a battle brings in an event.
struct SeasonPassScoreRecord {
    int id = 0;  ///< difficulty of the battle; -1: one with a boss, -2: the boss itself
    std::string name;
    int score = 0;
};

/// Several events have one of these.
class ConfigSeasonPassScore : public KeyedTable<SeasonPassScoreRecord, int> {
public:
    ConfigSeasonPassScore() : KeyedTable("ConfigSeasonPassScore", "id") {}
    Shared<Row> GetConfig(int id) const { return FindByKey(id); }
};

}  // namespace QProject
