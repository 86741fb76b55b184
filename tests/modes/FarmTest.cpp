// The farm mode and its sweep.

#include "battle/Gameplay.h"
#include "battle/hud/screens/HijackDetail.h"
#include "battle/items/BattleItemManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/farm/FarmLayout.h"
#include "flow/farm/PopUpSweep.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/BoostX2UIController.h"
#include "services/ads/AdTypes.h"
#include "services/ads/AdsCallbacks.h"
#include "tests/modes/EveryMode.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"
#include "zombies/base/Harm.h"
#include "zombies/kinds/special/RovivuHumvee.h"

namespace QProject {

namespace {

constexpr int kFarmOpensAt = 24;

// Asks the current view at each call. A reference kept across a battle could point to a screen
// that is gone.
FarmLayout& FarmScreen() {
    return *MissionInfoView::instance()->go_FarmMode;
}
UserFarmModeData& FarmRecord() {
    return FarmModeManager::UserFarmModeData();
}
// Taken from the current battle's config, so the expected sums follow a change of the prices
// there.
int BattlesCash() {
    return FarmModeManager::GetCurBattleConfig()->gamemoney;
}

// Describes the farm's first level for EveryMode::Play: touches lead in, the bot fights, and the
// check reads the farm's own record afterwards.
ModeRow FarmRow() {
    ModeRow row;
    row.name = "FirstLevel";
    row.missions = kFarmOpensAt;
    row.enter = [](ModeGame& game) {
        User().GunLevel() = 40;  // enough to destroy it in time
        game.TouchPoint("Battle_FarmMode");
        game.Touch(FarmScreen().btnStart, 0);
    };
    row.win = [](ModeGame& game) {
        game.LetBotWin();
        // Shows that shots at the truck count as hits.
        EXPECT_GT(ControlResult::Accuracy(), 50);
    };
    // A complete win pays three times the config's cash; a battle lost or left pays nothing.
    row.cash = [](Outcome outcome) { return outcome == Outcome::Won ? 3 * BattlesCash() : 0; };
    row.screenAfter = "Screen_MissionInfoView";
    row.check = [](ModeGame&, Outcome outcome) {
        const bool isWon = outcome == Outcome::Won;
        // The play is spent by winning alone, so after a defeat or an exit it is still there and
        // the level is unchanged.
        EXPECT_EQ(FarmRecord().current_LimitPlay, isWon ? 0 : 1);
        EXPECT_EQ(FarmRecord().currentMission, isWon ? 2 : 1);
        EXPECT_NEAR(FarmRecord().highestDamage, isWon ? 474.05 * 80 * 0.5 : 0, 1);
        // With the free play gone, the button for playing by an advert takes over.
        EXPECT_EQ(FarmScreen().btnStart_Ads->isActive(), isWon);
    };
    return row;
}

}  // namespace

// Makes three tests of the row, such as Farm/EveryMode.isWon/FirstLevel.
EVERY_MODE(Farm, FarmRow());

class Farm : public ModeGame {
protected:
    // Membership is granted before the screen opens, so the screen is built for a member from the
    // start.
    void Open(bool isMember) {
        StartAfter(kFarmOpensAt);
        if (isMember) FarmModeManager::EnrollMembership();
        TouchPoint("Battle_FarmMode");
    }
    // Moves the server's clock, which the daily limits and the membership follow.
    static void PassDays(int days) {
        ServerConfigManager::SetServerTime(ServerConfigManager::Now().addDays(days));
    }
    void Claim() { Touch(PopUpSweep::instance()->object().findDeep("Claim")); }
};

// Books two wins without a battle. The first, on level 2, takes the free play and leaves level 3
// reached and 2 tickets; the second, on level 3, opens level 4 and costs a ticket.
TEST_F(Farm, winsCostAPlayOrElseATicketAndOpenOnlyTheNextLevel) {
    Start();
    User().hijackTicket = 2;
    FarmModeManager::CheatAddLevel(3);
    for (const auto& [level, reached, tickets] : {std::tuple{2, 3, 2}, {3, 4, 1}}) {
        Game().state.current_FarmModeMission = level;
        FarmModeManager::DoneMission(true);
        EXPECT_EQ(FarmRecord().current_LimitPlay, 0);
        EXPECT_EQ(FarmRecord().currentMission, reached);
        EXPECT_EQ(User().hijackTicket, tickets);
    }
    FarmModeManager::CheatAddLevel(99);
    // Far more levels than there are stop at 30, read here from the stored record.
    EXPECT_EQ(Json::parse(PlayerPrefs::GetString("farmmode_data"))["currentMission"].asText(), "30");
}

TEST_F(Farm, whenTheTimeIsUpTheBattleIsWonAndPaysForTheDamage) {
    Open(false);
    const auto before = User().GameMoney();
    Touch(FarmScreen().btnStart, 0);
    WaitForBattle();
    ASSERT_TRUE(WaitUntil([] { return bool(RovivuHumvee::HumveeOnMap()); }, 10));
    RovivuHumvee& vehicle = *RovivuHumvee::HumveeOnMap();
    // A quarter of the hit points is gone, so a quarter of the full pay of three times the cash is
    // due.
    vehicle.SetCurTotalHP(vehicle.totalHP * 0.75);
    // The battle lasts 30 seconds; the rest is slack for the end to be shown.
    ASSERT_TRUE(WaitUntil([] { return bool(ControlResult::Instance()); }, 35));
    Wait(8);
    EXPECT_EQ(ControlResult::Instance()->hijackDetail->_lbTime->text(), "0:30");
    // The division cuts off the fraction, which the tolerance of 3 covers along with rounding in
    // the game.
    EXPECT_NEAR(double(User().GameMoney() - before), 3 * BattlesCash() / 4, 3);
    EXPECT_EQ(FarmRecord().current_LimitPlay, 0);
}

TEST_F(Farm, fireCountsUntilTheTimeIsUp) {
    Open(false);
    Touch(FarmScreen().btnStart, 0);
    WaitForBattle();
    ASSERT_TRUE(WaitUntil([] { return bool(RovivuHumvee::HumveeOnMap()); }, 10));
    RovivuHarm& harm = RovivuHumvee::HumveeOnMap()->harm;
    harm.fireSourcePlayer = Game().state.player;
    harm.beingFire = true;
    // Burns longer than the battle lasts, so the truck is still on fire when the time runs out.
    harm.onFireTime = 100;
    harm.onFireDamage = 0.01;
    ASSERT_TRUE(WaitUntil([] { return bool(ControlResult::Instance()); }, 40));
    EXPECT_GT(FarmRecord().highestDamage, 0);
    Wait(3);
    // The fire had three more seconds after the result, and none of its damage may be added to
    // what was recorded.
    EXPECT_EQ(FarmModeManager::DamageDealt(), FarmRecord().highestDamage);
}

TEST_F(Farm, toxicRoundsCanTakeTheLastHitPointsOfTheTruck) {
    Open(false);
    Touch(FarmScreen().btnStart, 0);
    WaitForBattle();
    ASSERT_TRUE(WaitUntil([] { return bool(RovivuHumvee::HumveeOnMap()); }, 10));
    RovivuHumvee& vehicle = *RovivuHumvee::HumveeOnMap();
    vehicle.harm.ToxicBoostEffect(Game().state.player, 1);
    // The effect is already at work when the hit points drop to 1, so its next harm is what
    // destroys the truck, without a shot.
    vehicle.SetCurTotalHP(1);
    ASSERT_TRUE(WaitUntil([] { return bool(ControlResult::Instance()); }, 10));
    EXPECT_EQ(FarmRecord().currentMission, 2);
    EXPECT_EQ(ControlResult::rovivuKilled(), 1);
}

TEST_F(Farm, playsAndMembershipFollowTheDaysWhileTheScreenIsOpen) {
    Open(true);
    // Enrolling a second time must add nothing: there are still 2 plays and 40 seconds.
    FarmModeManager::EnrollMembership();
    EXPECT_EQ(FarmRecord().current_LimitPlay, 2);
    EXPECT_EQ(FarmModeManager::FARMMODE_GAMECOUNTDOWN(), 40);
    // Uses up both plays, so that the full count seen 13 days later proves they were refilled.
    FarmModeManager::CheatAddLimitPerDay(-2, false);
    PassDays(13);
    Wait(1);
    EXPECT_EQ(FarmScreen().txt_FreeHijackRemaining->text(), "(2/2)");
    EXPECT_TRUE(FarmScreen().btnSweep->isActive());
    // The 14th day ends the membership: one play a day is left, and the sweep is locked on the
    // screen that stayed open.
    PassDays(1);
    Wait(1);
    EXPECT_EQ(FarmRecord().current_LimitPlay, 1);
    EXPECT_TRUE(FarmScreen().btnSweepLocked->isActive() && !FarmScreen().btnSweep->isActive());
}

TEST_F(Farm, doubledPointsDontCoverItsMembership) {
    constexpr float kSeconds = 900;
    Open(false);
    BattleItemManager::UpdateBoostTime(BoostType::X2Point, kSeconds);
    // The boost was started after the screen opened, so the farm's information has to be shown
    // again to notice it.
    MissionInfoView::instance()->ShowFarmModeInfo();
    ASSERT_TRUE(BattleItemManager::IsBoostFree(BoostType::X2Point));
    EXPECT_FALSE(MissionInfoView::instance()->boostX2->object().isActive());
}

TEST_F(Farm, itsTicketsLeaveTheTopBarWithIt) {
    const auto counters = [] {
        // The farm adds its ticket counter as a child of this container, so the number of children
        // tells whether it is there.
        return TopPersistentHUD::Instance()->addtionContainer->object().childCount();
    };
    Open(false);
    EXPECT_EQ(counters(), 1);
    MissionInfoView::instance()->OnShopClick();
    Wait(2);
    EXPECT_EQ(counters(), 0);
    PressBackKey();
    EXPECT_EQ(counters(), 1);
    PressBackKey();
    EXPECT_EQ(counters(), 0);
}

// Two plays, one ticket and one advert make four sweeps, each paying 3.5 times the cash, so 14
// times in all.
TEST_F(Farm, sweepsCostPlaysThenTicketsThenAnAd) {
    Open(true);
    User().hijackTicket = 1;
    const auto before = User().GameMoney();
    // Members of the layout are listed rather than buttons, so each is taken from the screen as it
    // stands at that moment.
    for (const auto button : {&FarmLayout::btnSweep, &FarmLayout::btnSweep, &FarmLayout::btnSweep_Ticket}) {
        Touch(FarmScreen().*button);
        Claim();
    }
    ASSERT_TRUE(FarmScreen().btnSweep_Ads->isActive());
    // Reports the advert as watched, without showing one.
    AdsCallbacks::OnRewardedVideoAdsCompleted(SEGMENT_ID::farm_mode_sweep);
    Wait(2);
    PressBackKey();  // claims, too
    EXPECT_EQ(User().GameMoney() - before, 4 * 3.5 * BattlesCash());
    EXPECT_TRUE(FarmScreen().btn_OutOfAttemp->isActive() && FarmScreen().btn_OutOfAttemp_Sweep->isActive());
    // With everything used up, even a forced start must leave him on the map.
    MissionInfoView::instance()->OnButtonForceStart();
    Wait(1);
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_MAP);
}

TEST_F(Farm, aSweepThatWasPaidOutlastsTheGameAndIsClaimedOnce) {
    Open(true);
    Booster booster;
    // Half as much again, for one use: the sweep pays 1.5 * 3.5 = 5.25 times the cash, cut to a
    // whole number.
    booster.Value = 0.5f;
    booster.RemainItems = 1;
    User().BoosterManager.DicBooster().set(BoosterType::Cash, booster);
    Touch(FarmScreen().btnSweep);
    const std::string owed = PlayerPrefs::GetString("sweep_owed");
    const int cash = int(1.5 * 3.5 * BattlesCash());
    EXPECT_EQ(owed, format("totalCash={0}&rewardBox=False", cash));
    // The booster is spent by the sweep itself, before anything is claimed, and the debt already
    // includes it.
    EXPECT_EQ(User().BoosterManager.DicBooster().at(BoosterType::Cash).RemainItems, 0);

    session.reset();
    // Has to be set before Start, so that the debt stands when the scene comes up and the popup
    // opens by itself.
    beforeScene = [&] { PopUpSweep::Owe(cash, false, 101927); };
    Start();
    const auto before = User().GameMoney();
    const Handle<PopUpSweep> popup = PopUpSweep::instance();
    popup->OnClaimRewardClick();
    // A second click is tried if the popup still exists; the sum below must hold either way.
    if (popup) popup->OnClaimRewardClick();
    EXPECT_EQ(User().GameMoney() - before, cash);
    EXPECT_EQ(PlayerPrefs::GetString("sweep_owed"), "");
}

}  // namespace QProject
