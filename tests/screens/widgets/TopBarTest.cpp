/*
 * Plays the bar at the top of the screen inside a running session and checks what a player would
 * see: icons flying to the counters, the title, the back button and touches. The tests act on the
 * one bar and on the player's data, then let the session run for some frames, because flights and
 * changes of view need time. What is read straight after a call is its immediate effect; what is
 * read after the frames is the settled state. The last test builds a screen of its own to check
 * the room kept beside a cut-out.
 */
#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/device/Device.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/TutorialHand.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QLabel.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace {

using namespace QProject;

class TopBar : public GameScreens {
protected:
    Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    UserData& player = QSystem::instance()->userData;

    // An icon counts while it is switched on itself, so a landed one has to be switched off again.
    // Each true adds one to the sum.
    int Flying() {
        int icons = 0;
        for (const auto& icon : bar->PoolEffectContainer->object().children()) icons += icon->isActiveSelf();
        return icons;
    }
    // These 240 frames outlast the flights, so that the icons of one case aren't counted in the
    // next.
    void Land() { session.frames(60 * 4); }
};

TEST_F(TopBar, moreMoneyBringsMoreIcons) {
    // The amounts stand on both sides of each step: 10'000 still gives 5 icons and 10'001 gives 7,
    // while 50'000 itself already gives 12.
    const std::pair<int, int> cash[] = {{1, 5}, {10'000, 5}, {10'001, 7}, {49'999, 7}, {50'000, 12}};
    for (const auto& [amount, icons] : cash) {
        bar->ShowCashEffect(0, 0, amount, nullptr);
        EXPECT_EQ(Flying(), icons) << amount;
        Land();
    }
    // Small sums of gold get an icon for each piece, up to 7: three give 3, and eight still give
    // 7.
    const std::pair<int, int> gold[] = {{3, 3}, {7, 7}, {8, 7}, {999, 7}, {1'000, 12}};
    for (const auto& [amount, icons] : gold) {
        bar->ShowGoldEffect(0, 0, amount, nullptr);
        EXPECT_EQ(Flying(), icons) << amount;
        Land();
    }
    EXPECT_EQ(Flying(), 0);
}

TEST_F(TopBar, theCounterCountsUpUntilAllHasArrived) {
    // The balance already includes the gain. The counter starts without it: 900 - 300 = 600.
    player.GameMoney() = 900;
    bar->ShowCashEffect(0, 0, 300, nullptr);
    EXPECT_EQ(bar->lbcash->text(), "600");
    EXPECT_TRUE(bar->CashCanvas->overridesOrder);
    session.frames(60);
    player.GameMoney() = 1'000;
    bar->ShowCashEffect(0, 0, 100, nullptr);  // while the first ones still land
    // Again the balance less the newest gain, 1'000 - 100, whatever the first count had reached.
    EXPECT_EQ(bar->lbcash->text(), "900");
    session.frames(60);
    // The first flight must not give the order back while the second still needs it.
    EXPECT_TRUE(bar->CashCanvas->overridesOrder);
    Land();
    EXPECT_EQ(bar->lbcash->text(), "1,000");
    EXPECT_FALSE(bar->CashCanvas->overridesOrder);
    EXPECT_EQ(bar->CashIconPos->localScale(), Vector3::one());
}

TEST_F(TopBar, anIconThatIsNeededAgainBreaksOffItsFlight) {
    // Four times 12 icons would be 48, but there are only 30, so later flights take icons from
    // earlier ones. Those broken off must still leave nothing behind.
    for (int i = 0; i < 4; ++i) bar->ShowGoldEffect(0, 0, 5'000, nullptr);
    EXPECT_EQ(Flying(), 30);
    Land();
    EXPECT_EQ(Flying(), 0);
    EXPECT_FALSE(bar->GoldCanvas->overridesOrder);
}

TEST_F(TopBar, theTitleGivesWayToTheEmblem) {
    bar->SetTitle("DEPOT");
    EXPECT_FALSE(bar->eventTitleDefaultGO->isActive());
    // -2 keeps the title that is there, while -1 clears it and brings back the emblem.
    bar->SetTitle(-2);
    EXPECT_EQ(bar->viewTitle->text(), "DEPOT");
    bar->SetTitle(-1);
    EXPECT_EQ(bar->viewTitle->text(), "");
    EXPECT_TRUE(bar->eventTitleDefaultGO->isActive());
}

TEST_F(TopBar, aPopupLeavesTheTitleOfItsScreen) {
    GUIManager::ShowView("Screen_WeaponShopView");
    session.frames(30);
    bar->SetTitle("ARMOURY");  // the test has no texts
    GUIManager::ShowView("Popup_RatingView");
    session.frames(30);
    EXPECT_EQ(bar->viewTitle->text(), "ARMOURY");
}

/// A lesson ends with it. The button hides on the map, and the hand with it: it must not come back.
TEST_F(TopBar, theHandAtTheBackButtonLeavesOnceThatWasPressed) {
    GUIManager::ShowView("Screen_WeaponShopView");
    session.frames(30);
    bar->TriggerTutorialBackWM();
    session.frames(30);
    const Handle<TutorialHand> hand = bar->backBtn->object().componentBelow<TutorialHand>();
    ASSERT_TRUE(hand);
    ASSERT_TRUE(canvases().tap(bar->backUGUI));
    session.frames(30);
    GUIManager::ShowView("Screen_WeaponShopView");
    session.frames(30);
    // Without this check, a hand hidden merely along with its button would pass too.
    ASSERT_TRUE(bar->backBtn->object().isActive());
    EXPECT_FALSE(hand->object().isActive());
}

TEST_F(TopBar, oneTouchNeverActsTwice) {
    GUIManager::ShowView("Screen_WeaponShopView");
    session.frames(30);
    ASSERT_TRUE(bar->backUGUI->isActive());
    bar->OnBackClick();
    // The click comes first and the map's answer second, so the bar can't act at once: it has to
    // find out later that the touch was used.
    ControlMapView::UpdateCountFrameClick();  // the map has answered the same touch
    session.frames(30);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WeaponShopView"));
    ASSERT_TRUE(canvases().tap(bar->backUGUI));
    session.frames(30);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
    EXPECT_FALSE(bar->backUGUI->isActive());
}

TEST_F(TopBar, nothingOnItCanBeTouchedWhileAScreenMoves) {
    const Handle<SceneObject> settings = bar->object().find("Settings");
    ControlMapHelper::ToggleTopBarBlocker(true);
    EXPECT_FALSE(canvases().tap(settings));
    ControlMapHelper::ToggleTopBarBlocker(false);
    EXPECT_TRUE(canvases().tap(settings));
}

TEST_F(GameScreens, contentKeepsClearOfCutOuts) {
    device().pose.left = 100;
    const Handle<SceneObject> screen = create("Screen");
    screen->add<Canvas>();
    const Handle<SceneObject> content = create("SafeArea", screen);
    content->add<Box>()->stretch();
    screen->add<BaseView>()->InitUI();
    session.frames(2);
    EXPECT_EQ(content->box()->lowerLeftOffset(), Vector2(100, 0));
    const Handle<SceneObject> bar = content->find("OutSide(Clone)/Left");  // fills the room beside it
    ASSERT_TRUE(bar);
    // World positions count from the middle of a screen 1920 wide, so its left edge is at -960 and
    // the bar must end at 100 - 960 = -860, where the content begins.
    EXPECT_NEAR(bar->toWorld({bar->box()->rect().max().x, 0, 0}).x, 100 - 1920 / 2, 0.01);
}

}  // namespace
