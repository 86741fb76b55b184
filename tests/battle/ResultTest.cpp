/*
 * Checks what a finished battle pays and what the result screen then does. The first test calls
 * the reward formulas directly; the others end a battle through WinMarked or Lose, or open the
 * screen without a known battle, and compare the player's balance with the starting 50 cash and 5
 * gold. The money is booked when the battle ends, before the screen is used, so the later clicks
 * must not pay again. Runs of 600 frames give the screen time to finish its animations before it
 * is read or clicked.
 */
#include <limits>

#include "battle/Gameplay.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/system/SystemState.h"
#include "engine/base/Date.h"
#include "engine/device/RunProfile.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/UIResultControl.h"
#include "meta/offers/ServerConfigManager.h"
#include "services/ads/AdsController.h"
#include "tests/data/PlayerTest.h"
#include "tools/TestLevelDesignUGUI.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {
namespace {

TEST(BattleReward, aLostBattlePaysForTheFightAndForTheTime) {
    // Both the beaten share and the time can raise the payment: half the zombies beaten in 50
    // seconds pays 500 of 1000, and so does 120 seconds with only one percent beaten. With 0.9
    // beaten the share decides, and the payment is 900.
    const struct {
        LostBattle lost;
        int cash;
    } cases[] = {
        {{.beaten = 0.5, .seconds = 50}, 500},
        {{.beaten = 0.01, .seconds = 120}, 500},
        {{.beaten = 0, .seconds = 10}, 10},  // one percent at least
        {{.beaten = 0, .hadRovivus = false, .seconds = 14}, 0},
        {{.beaten = 0.1, .seconds = 15}, 100},
        {{.beaten = 0.9, .hasBoss = true, .seconds = 119.6f}, 900},
    };
    for (const auto& [lost, cash] : cases) {
        EXPECT_EQ(BattleReward::ConsolationCash(1000, lost), cash) << lost.beaten << " " << lost.seconds;
    }
    EXPECT_EQ(BattleReward::ConsolationCash(200'000, {.beaten = 0.5}), 100'000) << "rich missions as well";
    EXPECT_EQ(BattleReward::ConsolationGold(10, {.hasBoss = true}), 10);
    EXPECT_EQ(BattleReward::ConsolationGold(10, {}), 0);
}

/// A battle that pays 1000 cash and 10 gold.
class ResultTest : public PlayerTest {
protected:
    // The profile goes on to the base class because a derived fixture may need it set before the
    // session exists. The balances start above zero so that a reward added to them can be told
    // from one that replaces them.
    explicit ResultTest(const RunProfile& profile = {}) : PlayerTest(profile) {
        const Handle<GuiManager> gui = create("GuiManager")->add<GuiManager>();
        gui->_UIcamera = create("Canvas");
        gui->uiResultControl = create("Result")->add<UIResultControl>();
        Fill(ConfigManager::instance().configLuckyMissionGift(), {});
        system->isShowFirstPlay = false;
        system->state.isDataLoadOK = true;
        battle->currBattle = Shared<BattleConfig>::make();
        // The key under which the tests look up this battle among the completed and the failed
        // ones.
        battle->currBattle->battleInfoID = 7;
        battle->currBattle->gamemoney = 1000;
        battle->currBattle->paymoney = 10;
        battle->totalRovivu = 10;
        User().GameMoney() = 50;
        User().payMoney = 5;
    }

    // Initialized after the base class but before the constructor's body, which already fills it.
    Handle<Gameplay> battle = create("Gameplay")->add<Gameplay>();
};

TEST_F(ResultTest, aWinIsPaidAndStoredAtOnceAndOnlyOnce) {
    battle->WinMarked();
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().payMoney, 15);

    // The program is killed before anything was shown.
    User().GameMoney() = User().payMoney = 0;
    // The balances were just set to zero in memory, so 1050 and 15 can only come from what
    // WinMarked stored.
    ASSERT_TRUE(system->LoadGameLocal());
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().payMoney, 15);
    EXPECT_TRUE(User().BattleCompletedVal().Contains(7));

    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(result);
    result->ShowMe();
    session.frames(600);
    result->OnCloseClick();
    // The second click must neither pay again nor count another battle, so playBatleTime stays at
    // 1.
    result->OnCloseClick();
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().playBatleTime, 1);
}

// The screen is never opened by hand here: WinMarked and the frames after it must bring it up and
// end the game.
TEST_F(ResultTest, oneClickTakesOneStep) {
    battle->WinMarked();
    session.frames(600);
    const Handle<ControlResult> result = ControlResult::Instance();
    EXPECT_TRUE(system->state.isGameEnded) << "although nothing has played the outcome";
    EXPECT_EQ(result->lbBtnQuit->text(), "TOUCH TO CONTINUE");
    EXPECT_EQ(result->lbtitle->object().localScale(), Vector3::one());
    result->OnCloseClick();
    EXPECT_EQ(result->lbBtnQuit->text(), "Loading...");
    EXPECT_EQ(system->state.gameNextState, GameState::GAME_STATE_LOADING_MAP);
}

TEST_F(ResultTest, aLossPaysAShareAndSaysWhatWouldHelp) {
    // Five of totalRovivu's ten are killed, so the beaten share is 0.5, worth 500 of 1000; the
    // player gets 30 percent of that, 150.
    ControlResult::rovivuKilled() = 5;
    // Far above any gun power the player has here, so the advice has to be about the guns.
    battle->currBattle->suggestGunPower = 1e9;
    battle->Lose();
    EXPECT_EQ(User().GameMoney(), 50 + 150);  // 30% of the half
    EXPECT_TRUE(system->state.isHoldPauseButton) << "a lost battle can't be given up any more";
    EXPECT_EQ(User().payMoney, 5);
    session.frames(600);
    const Handle<ControlResult> result = ControlResult::Instance();
    EXPECT_TRUE(result->goBtnQuit->isActive());
    EXPECT_NE(result->lbAdvice->text().find("upgrade your guns"), std::string::npos)
        << result->lbAdvice->text();
}

TEST_F(ResultTest, aThirdLossTellsOfTheLevelThatTheCashBuys) {
    User().GameMoney() = 1'000'000;
    // Two losses of battle 7 are already counted, which makes the Lose below the third.
    User().dicMissionFailed.set(7, 2);
    battle->Lose();
    session.frames(600);
    const std::string advice = ControlResult::Instance()->lbAdvice->text();
    EXPECT_NE(advice.find("next level of your guns"), std::string::npos) << advice;
}

/// A subscriber gets what an ad pays without seeing it.
class SubscriberResultTest : public ResultTest {
protected:
    SubscriberResultTest() : ResultTest(Online()) {
        ServerConfigManager::SetServerTime(Date(2026, 3, 1));
        User().subscriptionAdsOfferEndTime = std::numeric_limits<std::int64_t>::max();
    }
    // Static because it runs while the base class is still waiting for its argument, when no
    // member function of the object may be called yet.
    static RunProfile Online() {
        RunProfile profile;
        profile.network.isReachable = true;
        return profile;
    }
};

TEST_F(SubscriberResultTest, anAdDoublesTheRewardOnce) {
    for (int i = 0; i < 5; ++i) AdsController::IncreasePlayingBattleCounter();  // it takes so many
    battle->WinMarked();
    session.frames(600);
    system->SetIsNetworkAvailable(true);
    // The second click must add nothing: 1000 cash and 10 gold are doubled to 2000 and 20, not
    // tripled.
    for (int i = 0; i < 2; ++i) ControlResult::Instance()->GetWatchVideoRewardClick();
    EXPECT_EQ(User().GameMoney(), 50 + 2000);
    EXPECT_EQ(User().payMoney, 5 + 20);
}

TEST_F(ResultTest, theTestOfTheLevelDesignNotesHowItWent) {
    TestLevelDesignUGUI& test = TestLevelDesignUGUI::Instance();
    test.StartAutoPlay();
    battle->WinMarked();
    // One record is expected after closing; its cashearn is the reward of 1000, not the balance of
    // 1050.
    ControlResult::Instance()->Close();
    ASSERT_EQ(test.logdatas.size(), 1);
    EXPECT_EQ(test.logdatas[0].status, TestLevelDesignLogData::Win);
    EXPECT_EQ(test.logdatas[0].totalzombie, 10);
    EXPECT_EQ(test.logdatas[0].cashearn, 1000);
}

TEST_F(ResultTest, thereIsAWayOutOfABattleThatNobodyKnows) {
    // With no battle there is nothing to pay, so the balance stays at 50, yet the quit button must
    // still appear.
    battle->currBattle = nullptr;
    const Handle<GuiController> controller = GuiManager::Instance()->uiResultControl;
    GuiManager::Show(controller);
    session.frames(600);
    EXPECT_TRUE(ControlResult::Instance()->goBtnQuit->isActive());
    EXPECT_EQ(User().GameMoney(), 50);
}

}  // namespace
}  // namespace QProject
