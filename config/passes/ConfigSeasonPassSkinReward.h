#pragma once

#include "config/GConfigDataTable.h"
#include "engine/base/Log.h"

namespace QProject {

/// The skins that a season of the season pass gives.
struct SeasonPassSkinRewardRecord {
    std::string picname, picname2, picname3, picname4;
    int skinindex = 0, skinindex2 = 0, skinindex3 = 0, skinindex4 = 0;
};

class ConfigSeasonPassSkinReward : public GConfigDataTable<SeasonPassSkinRewardRecord> {
public:
    ConfigSeasonPassSkinReward() : GConfigDataTable("ConfigSeasonPassSkinReward") {}
    Shared<Row> GetRecord(int /*season*/) const {
        UNBUILT("ConfigSeasonPassSkinReward.GetRecord");
        return nullptr;
    }
};

struct SurvivalCupEventSkinRewardRecord {};

class ConfigSurvivalCupEventSkinReward : public GConfigDataTable<SurvivalCupEventSkinRewardRecord> {
public:
    ConfigSurvivalCupEventSkinReward() : GConfigDataTable("ConfigSurvivalCupEventSkinReward") {}
    int GetUnlockSeason(std::string_view /*picname*/, int /*skinindex*/) const {
        UNBUILT("ConfigSurvivalCupEventSkinReward.GetUnlockSeason");
        return -1;
    }
};

}  // namespace QProject
