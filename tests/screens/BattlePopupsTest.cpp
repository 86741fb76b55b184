/*
 * Checks the revive and pause popups and the screen before a battle, on the complete game standing
 * on its world map. A test opens a view, steps a few frames so that it can appear, then calls its
 * handlers directly or clicks its buttons. Results are read from the player's data, from the
 * game's current and next state, and from counters raised by the callbacks.
 */
#include "battle/player/PlayerController.h"
#include "config/battleitems/ConfigRevive.h"
#include "config/missions/ConfigBattle.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/UserData.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/BattleEquipment.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/screens/GameScreens.h"
#include "ui/downloads/DownloadSceneUGUICtrl.h"
#include "ui/navigation/UIState.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace {

using namespace QProject;

class BattlePopups : public GameScreens {
protected:
    UserData& player = game->userData;

    template <class Popup>
    static Handle<Popup> Shown(ViewLayerType layer = ViewLayerType::Topmost) {
        const auto top = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(layer);
        return top ? top->object().componentBelow<Popup>() : nullptr;
    }
};

// --- Revive -----------------------------------------------------------------------------------------------

TEST(Revive, costsMoreEachTimeUpToAHighestPrice) {
    ConfigReviveRecord row;
    row.price = 10;
    row.priceFactor = 2;
    row.maxReviveCount = 3;
    // The price is 10 * 2^revives, with the exponent held at maxReviveCount: three revives give
    // 80, and a fourth gives 80 again.
    for (const auto& [revives, price] : {std::pair{0, 10}, {1, 20}, {2, 40}, {3, 80}, {4, 80}})
        EXPECT_EQ(Popup_ReviveView::Price(row, revives), price) << revives;
    row.priceFactor = 1.5f;
    // 10 and not 15: a factor of 1.5 works like 1, as its fraction is dropped before it is
    // applied.
    EXPECT_EQ(Popup_ReviveView::Price(row, 1), 10);
}

class ReviveTest : public BattlePopups {
protected:
    int revived = 0, dead = 0;
    // Opens the popup with callbacks that just count, so a test can tell which way it ended and
    // how often. The frames give the view time to come up.
    Handle<Popup_ReviveView> Ask() {
        Popup_ReviveView::Ask({[this] { ++revived; }, [this] { ++dead; }, 0});
        session.frames(5);
        return Shown<Popup_ReviveView>();
    }
};

TEST_F(ReviveTest, isPaidOnceAndTheBattleGoesOn) {
    player.payMoney = 25;  // enough to pay twice
    const auto popup = Ask();
    ASSERT_TRUE(popup);
    EXPECT_EQ(game->gameCurState(), GameState::GAME_STATE_IGM);
    // For the first moments a tap must not reach the button. The calls below go straight to the
    // handlers and so pass by that delay.
    EXPECT_FALSE(canvases().tap(popup->btnReviveByGold_Price->object())) << "he may still be shooting";
    // Three presses within one frame: only the first may count. One price of 10 leaves 15 of the
    // 25, and giving up afterwards must not report a death as well.
    popup->OnClick_ReviveByGold();
    popup->OnClick_ReviveByGold();
    popup->OnClick_GiveUp();
    session.frames(5);
    EXPECT_EQ(revived, 1);
    EXPECT_EQ(dead, 0);
    EXPECT_EQ(player.payMoney, 15);
    EXPECT_EQ(game->gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
}

TEST_F(ReviveTest, offersTheMissingGold) {
    // One short of the price of 10: nothing may be taken and no revival reported.
    player.payMoney = 9;
    Ask()->OnClick_ReviveByGold();
    EXPECT_EQ(revived, 0);
    EXPECT_EQ(player.payMoney, 9);
}

TEST_F(ReviveTest, isStillOfferedBesideWhatIsLost) {
    const auto popup = Ask();
    ASSERT_TRUE(popup);
    // Sets by hand the state in which the second phase has replaced the first; the button has to
    // be reachable in both.
    popup->goPhase1->setActive(false);
    popup->goPhase2->setActive(true);
    EXPECT_TRUE(popup->btnReviveByGold_Price->object().isActive());
}

/// Neither a streak nor an event runs.
TEST_F(ReviveTest, whoGivesUpIsNotAskedAgainWhenNothingMoreIsLost) {
    const auto popup = Ask();
    ASSERT_TRUE(popup);
    popup->OnClick_GiveUp();
    EXPECT_EQ(dead, 1);
    EXPECT_EQ(revived, 0);
}

// --- Pause ------------------------------------------------------------------------------------------------

TEST_F(BattlePopups, aBattleThatIsGivenUpLeadsToTheMapAndCountsOnce) {
    create("RovivuPoolManager", create("System"))->add<RovivuPoolManager>();
    // The second round gives up the same battle again: the list must still hold it once only.
    for (int i = 0; i < 2; ++i) {
        // Both states are set anew each time, since the round before left the next state at the
        // loading of the map.
        game->SetGameCurState(GameState::GAME_STATE_IGM);
        game->state.gameNextState = GameState::GAME_STATE_IGM;
        GUIManager::ShowView("Popup_PauseGameView");
        session.frames(3);
        const auto pause = Shown<PauseGameUI>();
        ASSERT_TRUE(pause);
        EXPECT_FALSE(pause->objBtnExit->isActiveSelf()) << "in the first battles nobody leaves";
        // Puts another view on the same layer above the pause popup. Exit has to clear the whole
        // layer, not just its own view.
        GUIManager::ShowView("Popup_SyncDataView");  // a late answer
        PauseGameUI::Exit();
        EXPECT_EQ(Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost), 0);
        // Resuming after the exit must not take back the change to the map that Exit has already
        // set.
        PauseGameUI::ResumeGameSystem();  // by a quick touch
        EXPECT_EQ(game->state.gameNextState, GameState::GAME_STATE_LOADING_MAP);
        EXPECT_TRUE(game->state.endBattle);
        const int battle = game->missions.GetCurBattleSelect()->battleInfoID;
        EXPECT_EQ(player.listMissionIdTrackFistTryWin, List<int>{battle});
        EXPECT_EQ(player.lastPlayedMissionResult, "ABANDON");
    }
}

// --- The screen before a battle ---------------------------------------------------------------------------

class MissionInfo : public BattlePopups {
protected:
    Handle<MissionInfoView> Open(int battle) {
        // The choice of battle goes into the UI state before the view is shown, so the screen
        // finds it there when it opens.
        GUIManager::UIState()->UpdateMissionInfoData(MissionType::Normal, battle);
        GUIManager::ShowView("Screen_MissionInfoView");
        session.frames(3);
        return MissionInfoView::instance();
    }
};

TEST_F(MissionInfo, tellsWhatComesAndStartsWithOnePress) {
    const auto screen = Open(1);
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->rovivuName->text(), "DRIFTER");
    EXPECT_EQ(screen->cashLbl->text(), QUtil::GetStringFormatNum(game->GetConfigByID(1)->gamemoney));
    EXPECT_FALSE(screen->goldPay->isActive());
    EXPECT_TRUE(screen->ready->isActiveSelf());
    EXPECT_FALSE(screen->download->object().isActiveSelf());
    screen->startButton->click();
    EXPECT_EQ(game->state.gameNextState, GameState::GAME_STATE_LOADING_SENCE);
}

TEST_F(MissionInfo, asksAPlayerWhoIsTooWeakAndCouldChangeThat) {
    // Money and a record for mission 10 put the player in the position the test needs: too weak
    // for the battle, yet able to improve.
    player.GameMoney() = 100'000'000;
    player.DicMission().set(10, MisssionInfo(10));
    const auto screen = Open(10);
    ASSERT_TRUE(screen);
    EXPECT_TRUE(screen->underPowered->isActiveSelf());
    EXPECT_TRUE(screen->goldPay->isActive());
    EXPECT_EQ(screen->goldLbl->text(), "25");
    // The normal start does not lead into the battle here; only the forced start below sets the
    // loading state.
    screen->startButton->click();
    EXPECT_NE(game->state.gameNextState, GameState::GAME_STATE_LOADING_SENCE);
    screen->OnButtonForceStart();
    EXPECT_EQ(game->state.gameNextState, GameState::GAME_STATE_LOADING_SENCE);
}

}  // namespace
