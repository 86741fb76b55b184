#include "config/missions/ConfigBattle.h"

#include "config/TableClass.h"

namespace QProject {

static const RegisterTable<ConfigBattle> kConfigBattle("ConfigBattle");

Shared<BattleConfig> ConfigBattle::GetConfigByID(int battleInfoID) const {
    const auto* row = records.find([&](const auto& battle) { return battle->battleInfoID == battleInfoID; });
    return row ? *row : nullptr;
}

}  // namespace QProject
