#include "config/missions/ConfigBattle.h"
#include "core/system/QSystem.h"
#include "engine/base/Log.h"

namespace QProject {

int QSystem::GetHighestMissionID() {
    UNBUILT("QSystem.GetHighestMissionID");
    return 1;
}

Shared<BattleConfig> QSystem::GetMainMissionBattleConfigById(int /*battleId*/) {
    UNBUILT("QSystem.GetMainMissionBattleConfigById");
    return nullptr;
}

}  // namespace QProject
