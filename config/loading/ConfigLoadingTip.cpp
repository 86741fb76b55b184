/*
 * Chooses the tip for each loading screen. GetRecord first serves modes with a fixed tip and
 * missions with a boss ahead, then goes once through the ordinary tips in table order, and after
 * that picks by weight. The progress is kept in view, which only a load clears.
 */
#include "config/loading/ConfigLoadingTip.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/UserRecords.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigLoadingTipRecord) {
    FIELDS(ID, Percent, GunId);
}
static const RegisterTable<ConfigLoadingTip> kConfigLoadingTip("ConfigLoadingTip");

// Both numbers are places in records, not IDs to look up, so the table needs at least 21 rows in
// their expected order.
constexpr int kSkinTrialTip = 18;
constexpr int kOtherModeTip = 20;

void ConfigLoadingTip::OnDataLoaded() {
    KeyedTable::OnDataLoaded();
    sumPercent = 0;
    for (const Shared<Row>& tip : records) sumPercent += tip->Percent;
    view.clear();
    // The same row objects are kept here, as the ordered and the weighted pick compare identity,
    // not IDs.
    ignoreAtNormalMode = {records[kSkinTrialTip], records[kOtherModeTip]};
}

namespace {

bool IsBossNear() {
    const Shared<ConfigBattle> battles = ConfigManager::instance().configBattle();
    const int current = QSystem::instance()->GetCurMissionSelect().battleInfoID;
    // With 100 as the maximum, missions from 97 on stop here, so the battle looked up is at most
    // 99.
    if (current >= battles->MaxNonLoopMission() - ConfigLoadingTip::SEARCH_TIP_RANGE) return false;
    // Only the battle exactly three ahead counts: at mission 7 it is battle 10.
    const Shared<BattleConfig> battle =
        battles->GetConfigByID(current + ConfigLoadingTip::SEARCH_TIP_RANGE, false, MissionType::Normal);
    return battle && battle->bossID != 0;
}

}  // namespace

Shared<ConfigLoadingTipRecord> ConfigLoadingTip::GetRecord() {
    switch (QSystem::instance()->missiontype()) {
        case MissionType::AR:
            return records[NewMapTipId];
        case MissionType::TrialSkin:
            return records[kSkinTrialTip];
        case MissionType::Normal:
        case MissionType::EventShortTime:
            if (IsBossNear()) return records[BossTipId];
            break;
        default:
            break;
    }
    // Drawn even when an ordered tip is used, so either way one number is taken from the shared
    // generator.
    const int drawn = sharedRandom().range(0, 100);
    const Shared<Row> next = NextInOrder();
    return next ? next : ByWeight(drawn);
}

Shared<ConfigLoadingTipRecord> ConfigLoadingTip::NextInOrder() {
    for (const Shared<Row>& tip : records) {
        if (view.contains(tip->ID) || tip->ID == NewMapTipId || tip->Percent == 0) continue;
        // Marked before the test below, so a tip of another mode is passed over once and not
        // examined again.
        view.add(tip->ID);
        if (!ignoreAtNormalMode.contains(tip)) return tip;
    }
    return nullptr;
}

Shared<ConfigLoadingTipRecord> ConfigLoadingTip::ByWeight(int drawn) const {
    int total = 0;
    return FirstWhere([&](const Row& tip) {
        // Skipped tips still add their weight, which falls to the next allowed one. With weights
        // 10, 20 and 30, a draw of 25 meets the second tip, or the third if the second is ignored.
        total += tip.Percent;
        return total >= drawn &&
               ignoreAtNormalMode.findIndex([&](const auto& other) { return other.get() == &tip; }) < 0;
    });
}

}  // namespace QProject
