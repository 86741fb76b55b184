#pragma once

#include <utility>

#include "config/GConfigDataTable.h"

namespace QProject {

/// A table whose rows are seasons, from 1. After the last one those from the first row with `loop` on come
/// again and again.
template <class Row>
class SeasonTable : public KeyedTable<Row, int> {
public:
    int StartLoop() const {  ///< -1 without such a row
        const Shared<Row> first = this->FirstWith(&Row::loop, true);
        return first ? first->season : -1;
    }
    Shared<Row> GetRecord(int season) const {
        const int last = this->count(), start = StartLoop();
        if (season > last && start > 0) season = start + (season - last - 1) % (last - start + 1);
        return season > last ? Shared<Row>() : this->FindByKey(season);
    }

protected:
    explicit SeasonTable(std::string name) : KeyedTable<Row, int>(std::move(name), "season") {}
};

/// The skins that a season of the season pass gives, and sells in its pack.
struct SeasonPassSkinRewardRecord {
    int season = 0;
    std::string bundle;  ///< the season's look
    // Rewards of tiers ...
    std::string picname;
    int skinindex = 0;
    std::string picname2;
    int skinindex2 = 0;
    // ... and for sale.
    std::string picname3;
    int skinindex3 = 0;
    std::string picname4;
    int skinindex4 = 0;
    bool loop = false;
};

class ConfigSeasonPassSkinReward : public SeasonTable<SeasonPassSkinRewardRecord> {
public:
    ConfigSeasonPassSkinReward() : SeasonTable("ConfigSeasonPassSkinReward") {}
    std::pair<std::string, std::string> GetSkinReward(int season) const;  ///< skin keys
    int GetUnlockSeason(std::string_view picname, int skinindex) const;   ///< that rewards it; -1: none
};

/// The skin that a season of the survival cup gives.
struct SurvivalCupEventSkinRewardRecord {
    int season = 0;
    std::string picname;
    int skinindex = 0;
    bool loop = false;
};

class ConfigSurvivalCupEventSkinReward : public SeasonTable<SurvivalCupEventSkinRewardRecord> {
public:
    ConfigSurvivalCupEventSkinReward() : SeasonTable("ConfigSurvivalCupEventSkinReward") {}
    std::string GetSkinReward(int season) const;  ///< a skin key
    int GetUnlockSeason(std::string_view picname, int skinindex) const;
};

}  // namespace QProject
