/*
 * Sets up a player for whom each counter in Standing can move, and then starts the chosen way to
 * fight by touching the map as a player would. Prepare has to run before Begin, since it opens the
 * map and fills in the booster, the pass, the streak and the order. A test can take a Standing
 * before and after the battle, and After puts the difference into words.
 */
#include "tests/modes/WayGame.h"

#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/farm/FarmLayout.h"
#include "flow/map/ControlMapView.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/passes/EventID.h"

namespace QProject {

// Joins the changes with commas in a fixed order, so the text can be compared as a whole. The row
// of wins is told even when it is unchanged: more cash and a fourth win in a row give "cash, row
// 4".
std::string Standing::After(const Standing& before) const {
    std::string text;
    const auto tell = [&](bool isSo, const std::string& what) {
        if (isSo) text += (text.empty() ? "" : ", ") + what;
    };
    tell(cash > before.cash, "cash");
    tell(cityCash > before.cityCash, "city cash");
    tell(charges < before.charges, "charge");
    tell(points > before.points, "points");
    tell(orders > before.orders, "order");
    tell(plays < before.plays, "play");
    tell(failures > before.failures, "failure");
    tell(true, format("row {0}", wins));
    tell(streak > before.streak, "streak");
    tell(before.isInStreak && !isInStreak, "streak ends");
    return text;
}

void WayGame::Prepare(Way way, int missionsWon) {
    if (way == Way::Festival) {
        StartInEvent();
        Enter();
        // The count is left alone for 0 missions; the map is refreshed afterwards to show the new
        // one.
        if (missionsWon > 0) User().BattleCompletedVal().Init({1, missionsWon});
        ControlMapView::instance()->Refresh();
    } else {
        StartAfter(missionsWon);
    }
    Tables().configLuckyMissionGift()->records.clear();
    GunSystem::Instance()->ForcePowerNear(1e9);  // nobody advises to upgrade
    User().unlockedConsumableIDs.clear();
    FeatureState::consWin = kWinsBefore;
    PassSystem::ultimateStreakData().JoinEvent();
    PassSystem::SetRemainTime(EventID::BATTLEPASS_SEASONPASS, Span::fromDays(1).ticks());
    // Standing looks this entry up by its type, so it has to exist before one is taken.
    User().BoosterManager.DicBooster().set(
        BoosterType::Cash, {.BoosterType = BoosterType::Cash, .Lv = 1, .Value = 1, .RemainItems = 2});
    const auto order = Shared<DailyQuestData>::make();
    order->questType = DailyQuestType::WinBattle;
    // Five wins are asked for, so a single one moves the counter without completing the order.
    order->counterObjective = 5;
    User().dailyQuestData() = {order};
    RaidBossManager_QV2::Init();
}

void WayGame::Begin(Way way) {
    switch (way) {
        case Way::Raid:
            TouchPoint("RaidBoss");
            return Touch(RaidBoss_QV2_View::Instance()->startBtn->object(), 0);
        case Way::Highway:
            TouchPoint("Battle_FarmMode");
            return Touch(MissionInfoView::instance()->go_FarmMode->btnStart, 0);
        case Way::PlainFloor:
        case Way::BeaconFloor:
            TowerInfoView::SetCurTower(way == Way::BeaconFloor ? 4 : 1);
            TouchPoint("TowerMode");
            return Touch(TowerInfoView::Instance()->btnStart->object(), 0);
        default:
            TouchPoint("Battle");
            return Touch(MissionInfoView::instance()->startButton->object(), 0);
    }
}

}  // namespace QProject
