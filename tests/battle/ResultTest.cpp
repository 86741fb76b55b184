#include "battle/Gameplay.h"
#include "config/missions/ConfigBattle.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/system/SystemState.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleReward.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/UIResultControl.h"
#include "tests/data/PlayerTest.h"
#include "ui/older/GuiManager.h"

namespace QProject {
namespace {

TEST(BattleReward, aLostBattlePaysForTheFightAndForTheTime) {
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
    EXPECT_EQ(BattleReward::ConsolationGold(10, {.hasBoss = true}), 10);
    EXPECT_EQ(BattleReward::ConsolationGold(10, {}), 0);
}

/// A battle that pays 1000 cash and 10 gold.
class ResultTest : public PlayerTest {
protected:
    ResultTest() {
        const Handle<GuiManager> gui = create("GuiManager")->add<GuiManager>();
        gui->_UIcamera = create("Canvas");
        gui->uiResultControl = create("Result")->add<UIResultControl>();
        Fill(ConfigManager::instance().configLuckyMissionGift(), {});
        system->isShowFirstPlay = false;
        system->state.isDataLoadOK = true;
        battle->currBattle = Shared<BattleConfig>::make();
        battle->currBattle->battleInfoID = 7;
        battle->currBattle->gamemoney = 1000;
        battle->currBattle->paymoney = 10;
        battle->totalRovivu = 10;
        User().GameMoney() = 50;
        User().payMoney = 5;
    }

    Handle<Gameplay> battle = create("Gameplay")->add<Gameplay>();
};

TEST_F(ResultTest, aWinIsPaidAndStoredAtOnceAndOnlyOnce) {
    battle->WinMarked();
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().payMoney, 15);

    // The program is killed before anything was shown.
    User().GameMoney() = User().payMoney = 0;
    ASSERT_TRUE(system->LoadGameLocal());
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().payMoney, 15);
    EXPECT_TRUE(User().BattleCompletedVal().Contains(7));

    const Handle<ControlResult> result = ControlResult::Instance();
    ASSERT_TRUE(result);
    result->ShowMe();
    session.frames(600);
    result->OnCloseClick();
    result->OnCloseClick();
    EXPECT_EQ(User().GameMoney(), 1050);
    EXPECT_EQ(User().playBatleTime, 1);
}

TEST_F(ResultTest, aLossPaysAShareAndSaysWhatWouldHelp) {
    ControlResult::rovivuKilled() = 5;
    battle->currBattle->suggestGunPower = 1e9;
    battle->Lose();
    EXPECT_EQ(User().GameMoney(), 50 + 150);  // 30% of the half
    EXPECT_EQ(User().payMoney, 5);
    session.frames(600);
    const Handle<ControlResult> result = ControlResult::Instance();
    EXPECT_TRUE(result->goBtnQuit->isActive());
    EXPECT_NE(result->lbAdvice->text().find("upgrade your guns"), std::string::npos)
        << result->lbAdvice->text();
}

TEST_F(ResultTest, thereIsAWayOutOfABattleThatNobodyKnows) {
    battle->currBattle = nullptr;
    const Handle<GuiController> controller = GuiManager::Instance()->uiResultControl;
    GuiManager::Show(controller);
    session.frames(600);
    EXPECT_TRUE(ControlResult::Instance()->goBtnQuit->isActive());
    EXPECT_EQ(User().GameMoney(), 50);
}

}  // namespace
}  // namespace QProject
