#pragma once

#include "config/GConfigDataTable.h"

namespace QProject {

/// One battle.
struct BattleConfig {
    int battleInfoID = 0;
    std::uint8_t idPosition = 0;
};

class ConfigBattle : public GConfigDataTable<BattleConfig> {
public:
    ConfigBattle() : GConfigDataTable("ConfigBattle") {}

    Shared<BattleConfig> GetConfigByID(int battleInfoID) const;
};

}  // namespace QProject
