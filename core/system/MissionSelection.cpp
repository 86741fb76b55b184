#include "core/system/QSystem.h"
#include "data/UserRecords.h"
#include "engine/base/Log.h"

namespace QProject {

MisssionInfo QSystem::GetCurMissionSelect() {
    UNBUILT("QSystem.GetCurMissionSelect");
    return {};
}

List<Vector3> QSystem::GetRaidBossPlayerPositions(const Vector3& /*boss*/, int /*players*/) {
    UNBUILT("QSystem.GetRaidBossPlayerPositions");
    return {};
}

Shared<BattleConfig> QSystem::GetConfigByID(int /*battleId*/, MissionType /*mode*/) {
    UNBUILT("QSystem.GetConfigByID");
    return nullptr;
}

}  // namespace QProject
