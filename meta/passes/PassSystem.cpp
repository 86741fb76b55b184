#include "meta/passes/PassSystem.h"

#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "meta/passes/EventID.h"

namespace QProject {

namespace {
UserPassData& NoPass() {
    return sessionState<UserPassData>() = {};
}
}  // namespace

UserPassData& PassSystem::RaidPassData() {
    UNBUILT("PassSystem.RaidPassData");
    return NoPass();
}
UserPassData& PassSystem::DailyPassData() {
    UNBUILT("PassSystem.DailyPassData");
    return NoPass();
}
UserPassData& PassSystem::SeasonPassData() {
    UNBUILT("PassSystem.SeasonPassData");
    return NoPass();
}
UserPassData& PassSystem::HeadShotMasterData() {
    UNBUILT("PassSystem.HeadShotMasterData");
    return NoPass();
}
UserPassData& PassSystem::bulletRushData() {
    UNBUILT("PassSystem.bulletRushData");
    return NoPass();
}
UserPassData& PassSystem::survivalCupData() {
    UNBUILT("PassSystem.survivalCupData");
    return NoPass();
}

UserPassData* PassSystem::GetUserPassData(EventID event) {
    if (event == EventID::BATTLEPASS_RAIDBOSS) return &RaidPassData();
    return event == EventID::BATTLEPASS_DAILY ? &DailyPassData() : nullptr;
}

std::int64_t PassSystem::RemainTime_UltimateStreak() {
    UNBUILT("PassSystem.RemainTime_UltimateStreak");
    return 0;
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

Color PassSystem::GetTimeRemainingColor(int remainingMinutes, int durationMinutes) {
    constexpr float kPlenty = 0.7f, kEnough = 0.3f, kLittle = 0.1f;
    const float share = float(remainingMinutes) / float(durationMinutes);
    if (share > kPlenty) return {0, 1, 0};
    if (share > kEnough) return Color::white();
    return share > kLittle ? Color{1, 0.92156863f, 0.015686275f} : Color{1, 0, 0};
}

}  // namespace QProject
