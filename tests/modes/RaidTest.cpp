/*
 * Tests the raid, first as a whole battle for each of five bosses and then rule by rule: plays,
 * sweeps, milestones, the change of boss and the mending of records. The state of the raid is
 * static and its record is kept as text in the user's data, so a test prepares it with calls on
 * Raid or by writing that text. It then opens the screen or calls the raid directly, and compares
 * labels, counters and cash with worked numbers.
 */
#include "battle/player/PlayerController.h"
#include "config/ConfigManager.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/loading/TransitionManager.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/RewardEndBattleUI.h"
#include "flow/battle/extras/EndBattleItemAlignment.h"
#include "flow/farm/PopUpSweep.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "flow/unlock/RaidBossFlow.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "services/ads/AdsCallbacks.h"
#include "tests/modes/EveryMode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

using Raid = RaidBossManager_QV2;
constexpr int kRaidsOpen = 12;  // missions

// Asks for the record at each use, which matters where a test replaces the stored text or moves
// the clock in between.
RaidBossSaveData_QV2& RaidRecord() {
    return Raid::current_SaveData_RaidBoss_QV2();
}

/// On the day of that boss of the table.
ModeRow RaidRow(const std::string& name, int day) {
    ModeRow row;
    row.name = name;
    // "The Stone Giant" becomes "TheStoneGiant" in the row, while the name that enter captures
    // keeps its spaces for the comparison with the screen.
    std::erase(row.name, ' ');
    row.missions = kRaidsOpen;
    row.screenAfter = RaidBoss_QV2_View::kScreen;
    // Captures by value, because the row is used after RaidRow has returned and its arguments are
    // gone.
    row.enter = [=](ModeGame& game) {
        Raid::Init();
        // Each call moves on by one boss of the table, so day 2 takes two calls to get from The
        // Stone Giant to Old Salt.
        for (int i = 0; i < day; ++i) Raid::GenerateNewBoss(false);
        game.TouchPoint("RaidBoss");
        EXPECT_EQ(RaidBoss_QV2_View::Instance()->txt_BossName->text(), toUpper(name));
        game.Touch(RaidBoss_QV2_View::Instance()->startBtn->object());
    };
    row.cash = [](Outcome outcome) {
        const int reached = Raid::bossMilestone_inBattle();
        if (outcome == Outcome::Won) {
            EXPECT_GE(reached, 3);
            EXPECT_EQ(Raid::raidBoss_TimeCountDown(), 0);
        }
        // A raid fought to its end leaves one box owed, whether won or lost. By the time check
        // runs it has been handed out, and the count is 0 again.
        EXPECT_EQ(OwedBoxes::Count(), outcome == Outcome::Left ? 0 : 1);
        // At milestone 3 this is 30000 + 1125 + 10125 = 41250 for a win, and 30 percent of it,
        // 12375, for a loss. Leaving pays nothing.
        const int cash = 30'000 + 375 * reached + 1'125 * reached * reached;
        return outcome == Outcome::Won ? cash : outcome == Outcome::Lost ? cash * 30 / 100 : 0;
    };
    row.check = [](ModeGame&, Outcome outcome) {
        // The play is spent even when the battle was left, though its damage isn't recorded then.
        EXPECT_EQ(RaidBoss_QV2_View::Instance()->txt_Limit->text(), "(1/2)");
        EXPECT_EQ(Raid::highestDamage(), outcome == Outcome::Left ? 0 : Raid::totalDamage());
        EXPECT_EQ(Raid::GetMileStoneCurrentBoss(), Raid::bossMilestone_inBattle());
        EXPECT_EQ(OwedBoxes::Count(), 0);
        EXPECT_EQ(CardSystemController::DicActiveCard().empty(), outcome == Outcome::Left) << "from its box";
    };
    return row;
}

// The numbers follow the order of the boss table, so a boss put in between shifts the days of
// those after it.
EVERY_MODE(Raid, RaidRow("The Stone Giant", 0), RaidRow("The Riot Chief", 1), RaidRow("Old Salt", 2),
           RaidRow("The Bat Queen", 3), RaidRow("The Wasp Queen", 4));

class RaidTest : public ModeGame {
protected:
    void SetUp() override { StartAfter(kRaidsOpen); }
    RaidBoss_QV2_View& Open() {
        TouchPoint("RaidBoss");
        return *RaidBoss_QV2_View::Instance();
    }
};

// Each number is the index of the one button that may be seen: two free plays, one ticket, two
// ads, then nothing left. The loop stops at 3 before it would start a raid without a play.
TEST_F(RaidTest, playsAreSpentFreeOnesFirstThenTicketsThenAds) {
    User().raidBossTicket = 1;
    RaidBoss_QV2_View& screen = Open();
    EXPECT_FALSE(RaidBoss_QV2_View::FirstShow);
    EXPECT_EQ(screen.currentSweep_State, SweepState::Interval_Time) << "the pass has not shown itself yet";
    const List<Handle<Button>> buttons = {screen.startBtn, screen.startBtnByTicket, screen.startBtnByAds,
                                          screen.outOfAttemptBtn};
    for (const int shown : {0, 0, 1, 2, 2, 3}) {
        for (int i = 0; i < buttons.size(); ++i) EXPECT_EQ(buttons[i]->object().isActive(), i == shown) << i;
        if (shown == 3) break;
        Raid::StartRaidBossMission();
        screen.Show();  // reads what was stored
    }
    EXPECT_EQ(User().raidBossTicket, 0);
}

TEST_F(RaidTest, itsLessonWaitsForTheNextVisitWhenTheFirstIsTooShort) {
    Tutorials::areOn() = true;
    const Handle<Image> fade = TransitionManager::Instance()->fadingTexture;
    // A half-dark fade stands for a transition that isn't over, so the lesson can't begin before
    // the screen is closed. FirstShow has to come back to true then, or the lesson would be lost,
    // and the back key must not stay held.
    fade->setAlpha(0.5f);
    GUIManager::ShowView(RaidBoss_QV2_View::kScreen);
    Wait(0.5f);
    ASSERT_FALSE(RaidBoss_QV2_View::FirstShow);
    GUIManager::BackHandle(Wrenkit::UI::ViewLayerType::Main);
    Wait(0.5f);
    fade->setAlpha(0);
    ClearTheMap();
    EXPECT_TRUE(RaidBoss_QV2_View::FirstShow);
    EXPECT_FALSE(QuickTutorial::HoldsBackKey()) << QuickTutorial::Log();
}

TEST_F(RaidTest, aSweepPaysForTheBestMilestoneAndTakesAPlay) {
    Raid::Init();
    // Milestone 4 is worth 30000 + 1500 + 18000 = 49500, the same sum as a won raid of that
    // milestone pays.
    Raid::SaveHighestDamage(900, 4);
    RaidBoss_QV2_View& screen = Open();
    const auto cash = User().GameMoney();
    Raid::OnShowPopUpSweep();
    Wait(1);
    // The play is gone as soon as the popup shows, before the reward is claimed.
    EXPECT_EQ(screen.txt_Limit->text(), "(1/2)");
    PopUpSweep::instance()->OnClaimRewardClick();
    EXPECT_EQ(User().GameMoney(), cash + 49'500);
}

TEST_F(RaidTest, theResultShowsTheBoxThatWasWon) {
    Raid::Init();
    BattleReward reward;
    // The reward is put together by hand, so the result can be tested without fighting a battle.
    reward.box = BoxGachaManager::GenerateNewRaidBoss_BoxData(0);
    const auto result = GuiManager::Instance()->uiResultControl->Init()->component<ControlResult>();
    result->rewardEndBattleUI->ShowReward(reward, {});
    EXPECT_EQ(result->totalitem_2->icon->sprite()->name(), reward.box->boxImage);
}

TEST_F(RaidTest, twoClicksSpendOnePlay) {
    RaidBoss_QV2_View& screen = Open();
    // No frame passes between the two calls, so the second comes before the game has moved on.
    // Only one of the two free plays may go.
    screen.OnClickPlay();
    screen.OnClickPlay();
    EXPECT_EQ(RaidRecord().raidBoss_Limit_Perday, 1);
}

TEST_F(RaidTest, anAdStartsItWhenNothingElseIsLeft) {
    // Takes both free plays, which leaves the button for ads as the one to touch. Touch would
    // throw if it weren't shown.
    Raid::CheatAddLimitPerDay(-2);
    User().subscriptionAdsOfferEndTime = std::numeric_limits<std::int64_t>::max();
    Touch(Open().startBtnByAds->object());
    EXPECT_EQ(RaidRecord().raidBoss_Limit_Ads_Perday, 1);
    EXPECT_NE(Game().gameCurState(), GameState::GAME_STATE_MAP);
}

TEST_F(RaidTest, afterDaysAwayTheNextBossComesWithNewPlays) {
    Raid::CheatAddLimitPerDay(-2);
    Raid::SaveHighestDamage(900, 4);
    // The weaker battle replaces only the last damage; the highest stays 900 and its milestone
    // stays 4.
    Raid::SaveHighestDamage(500, 2);
    RaidBoss_QV2_View& screen = Open();
    EXPECT_EQ(screen.txt_HighestDamage_Value->text(), "900");
    EXPECT_EQ(screen.txt_LastBattleDamage_Value->text(), "500");
    EXPECT_EQ(Raid::GetMileStoneCurrentBoss(), 4);

    const Date today = ServerConfigManager::Now().date();
    // The clock jumps to noon of the fifth day after today while the screen stays open. However
    // many days were missed, the boss moves on by one, and the next change is due at the coming
    // midnight, the start of day 6.
    ServerConfigManager::SetServerTime(today + Span::fromDays(5.5));
    Wait(2);
    EXPECT_EQ(screen.txt_BossName->text(), "THE RIOT CHIEF");
    EXPECT_EQ(screen.txt_Limit->text(), "(2/2)");
    EXPECT_EQ(screen.txt_HighestDamage_Value->text(), "0");
    EXPECT_EQ(RaidRecord().timeGenerateNewBoss, (today + Span::fromDays(6)).ticks());
}

TEST_F(RaidTest, itsPassBringsThePlayerBackOnlyInItsSeason) {
    constexpr EventID kRaidPass = EventID::BATTLEPASS_RAIDBOSS;
    PassSystem::BuyPass(PassPremiumType::Premium, kRaidPass);
    Touch(Open().startBtn->object());
    WaitForBattle();
    const Handle<PlayerController> player = world().first<PlayerController>();
    EXPECT_TRUE(player->canRevive_RaidBoss);
    PassSystem::SetRemainTime(kRaidPass, -Span::kPerDay);
    // The right to revive is worked out in Init, so it has to run again after the season has been
    // ended.
    player->Init();
    EXPECT_FALSE(player->canRevive_RaidBoss);
}

// The first 5 count towards the total but not towards a bar. 600 and 700 fill the bar of 1000 once
// and the surplus of 300 is dropped; 5000 fills it only once more. The total keeps it all: 5 + 600
// + 700 + 5000 = 6305.
TEST_F(RaidTest, aMilestoneTakesAFullBarAndCarriesNothingOver) {
    Raid::Init();
    Raid::StartRaidBossMission();
    Raid::CountDamage(5);
    EXPECT_EQ(Raid::bossMilestone_inBattle(), 0) << "before the bar is there";
    Raid::SetUpMileStone(1000, nullptr);
    Raid::CountDamage(600);
    EXPECT_FLOAT_EQ(Raid::MileStonePercent(), 0.6f);
    Raid::CountDamage(700);
    EXPECT_EQ(Raid::damage_PerMilestone(), 0);
    Raid::CountDamage(5000);
    EXPECT_EQ(Raid::bossMilestone_inBattle(), 2);
    EXPECT_EQ(Raid::totalDamage(), 6305);

    const auto scale = Raid::GetRaidBossRewardScale();
    *scale = {.id = 1, .cashRatio = 10, .cashStart = 100, .cashBase = 50};
    // With 2 milestones reached, the steps around 100 are 10 apart: 90, 100 and 110 on the base of
    // 50 make 350. With true only the first step counts, which makes 140.
    EXPECT_FLOAT_EQ(Raid::CalculateCashReward(false), 50 + 90 + 100 + 110);
    EXPECT_FLOAT_EQ(Raid::CalculateCashReward(true), 50 + 90);
}

TEST_F(RaidTest, oldAndOddRecordsAreMended) {
    // This record has no list of milestones, so one is made with a zero for each of its two
    // bosses, and the damage it held is kept.
    User().raidBoss_SaveData_QV2 = R"({"configId":2,"raidBoss_Limit_Perday":1,"lst_Boss_Id":[4401,4701],)"
                                   R"("lst_Highest_Damage":[10,20],"lst_LastBattle_Damage":[1,2]})";
    Raid::CheatAddLimitPerDay(1);
    EXPECT_EQ(RaidRecord().raidBoss_Limit_Perday, 2);
    EXPECT_EQ(Raid::highestDamage(), 20);
    EXPECT_EQ(RaidRecord().lst_BossMileStone, (List<int>{0, 0}));

    // Both numbers point outside the table, and the raid falls back to boss 4401.
    User().raidBoss_SaveData_QV2 = R"({"configId":99,"current_Boss_Index":98})";
    Raid::Init();
    EXPECT_EQ(RaidRecord().current_RaidBoss_Id, 4401);
}

TEST_F(RaidTest, anAdThatWasCutOffBecomesAFreePlay) {
    // The first pass stays on the same day and the second moves to the next. Both end at 3 free
    // plays and 1 ad, because the new day restores the 2 and 2 before the cut-off ad is turned
    // into a free play.
    for (const int days : {0, 1}) {  // until the game was started again
        ServerConfigManager::SetServerTime(ServerConfigManager::Now().addDays(days));
        AdsCallbacks::CacheReward({eTypeLuckyGift::RaidBossTicket, 1});
        AdsCallbacks::SetAdsPending(SEGMENT_ID::raid_boss);
        AdsCallbacks::OnReclaimRewardWhenStartGame();
        Wait(3);
        EXPECT_FALSE(TakeMessage().empty());
        GUIManager::ShowView(RaidBoss_QV2_View::kScreen);
        Wait(1);
        EXPECT_EQ(RaidRecord().raidBoss_Limit_Perday, 3);
        EXPECT_EQ(RaidRecord().raidBoss_Limit_Ads_Perday, 1);
        // Closes the screen, so that the second pass shows it afresh.
        GUIManager::CloseAllHistory();
    }
}

TEST_F(ModeGame, theRaidsIconComesWithItsMissionAndStays) {
    const auto isShown = [this](int missions) {
        User().BattleCompletedVal().Init({1, missions});
        Wait(1);
        // A hidden icon has to be found too, or there would be nothing to ask whether it is
        // active.
        return world().first<RaidBossFlow>(Include::Inactive)->object().isActive();
    };
    StartAfter(3);
    const int opens = ControlMapHelper::GetMissionUnlockByFunctionName("RaidBoss");
    EXPECT_EQ(opens, ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem"));
    EXPECT_FALSE(isShown(opens - 1));
    EXPECT_TRUE(isShown(opens));
    EXPECT_FALSE(RaidBossFlow::FirstShow);
    // Once it has come, a record of only 3 missions no longer hides it, so this check must stay
    // after the one that brings it.
    EXPECT_TRUE(isShown(3));
}

}  // namespace

}  // namespace QProject
