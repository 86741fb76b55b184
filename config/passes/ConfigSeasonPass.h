#pragma once

#include "config/GConfigDataTable.h"
#include "config/passes/RaidPassReward.h"
#include "engine/base/Log.h"

namespace QProject {

/// A tier of the season pass.
struct ConfigSeasonPassRecord {
    int level = 0;
    List<RaidPassReward> listFreeRewards;
    List<RaidPassReward> listPremiumRewards;
};

class ConfigSeasonPass : public GConfigDataTable<ConfigSeasonPassRecord> {
public:
    ConfigSeasonPass() : GConfigDataTable("ConfigSeasonPass") {}
    Shared<Row> GetConfigByTier(int /*tier*/) const {
        UNBUILT("ConfigSeasonPass.GetConfigByTier");
        return nullptr;
    }
};

}  // namespace QProject
