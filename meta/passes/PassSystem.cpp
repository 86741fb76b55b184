#include "meta/passes/PassSystem.h"

#include "engine/base/Log.h"

namespace QProject {

namespace {
const UserPassData kNoPass;
}

const UserPassData& PassSystem::RaidPassData() {
    UNBUILT("PassSystem.RaidPassData");
    return kNoPass;
}
const UserPassData& PassSystem::DailyPassData() {
    UNBUILT("PassSystem.DailyPassData");
    return kNoPass;
}
const UserPassData& PassSystem::SeasonPassData() {
    UNBUILT("PassSystem.SeasonPassData");
    return kNoPass;
}
const UserPassData& PassSystem::HeadShotMasterData() {
    UNBUILT("PassSystem.HeadShotMasterData");
    return kNoPass;
}
const UserPassData& PassSystem::bulletRushData() {
    UNBUILT("PassSystem.bulletRushData");
    return kNoPass;
}
const UserPassData& PassSystem::survivalCupData() {
    UNBUILT("PassSystem.survivalCupData");
    return kNoPass;
}

std::int64_t PassSystem::RemainTime_SeasonPass() {
    UNBUILT("PassSystem.RemainTime_SeasonPass");
    return 0;
}
std::int64_t PassSystem::RemainTime_HeadShotMaster() {
    UNBUILT("PassSystem.RemainTime_HeadShotMaster");
    return 0;
}
std::int64_t PassSystem::RemainTime_BulletRush() {
    UNBUILT("PassSystem.RemainTime_BulletRush");
    return 0;
}
std::int64_t PassSystem::RemainTime_SurvivalCup() {
    UNBUILT("PassSystem.RemainTime_SurvivalCup");
    return 0;
}

}  // namespace QProject
