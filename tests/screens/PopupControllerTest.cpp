/*
 * Queues popups whose opening only writes a letter down, and checks which opens when. Push hands
 * over the action, a name that settles its rank and the places where it may open; the queue acts
 * as frames pass, and Pop tells it that the open popup is gone. The letters add up over a test, so
 * an expectation repeats those that came before. Other tests put tutorials, battles, message boxes
 * and delays in the queue's way.
 */
#include "ui/dialogs/PopupController.h"

#include <gtest/gtest.h>

#include "battle/bot/PlayerAutoPlay.h"
#include "core/system/SystemState.h"
#include "engine/ui/Box.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/QTutorialManager.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/QMessageBox.h"

namespace {

using namespace QProject;
using Name = PopupController::POPUP_NAME;
using Type = PopupController::POPUP_TYPE;
using Display = PopupController::DISPLAY_TYPE;

/// A player who looks at the world map.
class PopupQueue : public GameScreens {
protected:
    PopupQueue() {
        // Enter changes the game state alone, so the scene stays the map even in the tests that go
        // into battle.
        game->state.curSceneID = SceneID::Map;
        Enter(GameState::GAME_STATE_MAP);
    }

    /// Without the state's own work.
    void Enter(GameState state) { game->state.gameState = game->state.gameNextState = state; }
    /// Writes its letter down when it opens.
    void Push(char letter, Name name, Display display = Display::WORLDMAP) {
        // The action keeps a copy of the letter but a pointer to the fixture, so it may run many
        // frames later, though not after the test has ended.
        PopupController::Instance()->Push([this, letter] { opened += letter; }, name, Type::CONTROLLER,
                                          display);
    }
    std::string OpenedAfter(int frames) {
        session.frames(frames);
        return opened;
    }
    static void Tell(const char* text) {
        QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", text, QMessageBox::Hide);
    }

    std::string opened;
};

TEST_F(PopupQueue, opensOneAfterTheOther) {
    const Handle<PopupController> queue = PopupController::Instance();
    // The name decides, not the order of pushing: r comes second and opens first. x has still not
    // opened when the queue is cleared below.
    Push('p', Name::BATTLEPASSBANNER);
    Push('r', Name::GAMERATING);
    Push('x', Name::LOGINFAIL);
    EXPECT_EQ(OpenedAfter(5), "r");

    Push('u', Name::UPLOADSUCCESS);
    Push('a', Name::GENERAL, Display::ANYWHERE);
    // Sixty frames change nothing, because r is open until Pop is called.
    EXPECT_EQ(OpenedAfter(60), "r");
    queue->Pop(0);
    queue->Pop(0.5f);  // told twice: the next one stays
    EXPECT_EQ(OpenedAfter(60), "ra");
    // Now the pause counts. Half a second is 30 frames, so u is missing after 20 and there after
    // 40.
    queue->Pop(0.5f);
    EXPECT_EQ(OpenedAfter(20), "ra");
    EXPECT_EQ(OpenedAfter(20), "rau");
    queue->Pop(0);
    EXPECT_EQ(OpenedAfter(5), "raup");

    Push('g', Name::GENERAL);
    // Clearing drops g before it had a frame to open, and also frees the place of p, so d opens
    // without a Pop.
    queue->ClearPopup();
    EXPECT_EQ(OpenedAfter(5), "raup");
    Push('d', Name::DAILYREWARD);
    EXPECT_EQ(OpenedAfter(5), "raupd");
}

TEST_F(PopupQueue, goesOnWhenSomethingElseHasClosedAPopup) {
    Push('p', Name::PROMOTION);
    Push('g', Name::GENERAL);
    EXPECT_EQ(OpenedAfter(120), "p");
    // This box never went through the queue. Once it is hidden, the queue takes p for closed as
    // well and goes on, though nobody called Pop.
    Tell("The player has pressed the back key");
    EXPECT_EQ(OpenedAfter(120), "p");
    QMessageBox::Hide();
    EXPECT_EQ(OpenedAfter(120), "pg");
}

TEST_F(PopupQueue, waitsUntilThePlayerIsFree) {
    Tutorials::areOn() = true;
    // The lambdas below hold copies of this signal. Completing one copy must release the lesson
    // that waits on another.
    const Signal lessonIsOver;
    const struct {
        const char* what;
        std::function<void()> begin, end;
        // True if even a popup that may open anywhere has to wait; false if only those bound to
        // the map do.
        bool holdsAll;
    } cases[] = {
        {"a tutorial", [] { QTutorialManager::isTutorialPlay() = true; },
         [] { QTutorialManager::isTutorialPlay() = false; }, true},
        {"a lesson", [=] { QuickTutorial::Push(Steps().wait(lessonIsOver), TutorialPriority::Default); },
         [=] { lessonIsOver.complete(); }, true},
        {"a message", [] { Tell("Wait"); }, QMessageBox::Hide, true},
        {"a battle", [&] { Enter(GameState::GAME_STATE_ACTION_PHRASE); },
         [&] { Enter(GameState::GAME_STATE_MAP); }, false},
        {"another screen", [] { GUIManager::ShowView("Screen_WeaponShopView"); },
         [] { GUIManager::BackHandle(ViewLayerType::Main); }, false},
    };
    for (const auto& c : cases) {
        opened.clear();
        c.begin();
        // Gives the obstacle time to take hold before anything is pushed.
        session.frames(30);
        Push('m', Name::GENERAL);
        Push('a', Name::GENERAL, Display::ANYWHERE);
        EXPECT_EQ(OpenedAfter(30), c.holdsAll ? "" : "a") << c.what;
        // Freeing the queue's place must not let m slip past the obstacle.
        PopupController::Instance()->Pop(0);
        EXPECT_EQ(OpenedAfter(30), c.holdsAll ? "" : "a") << c.what;
        c.end();
        session.frames(60);
        // Where everything was held, a opens in the first 60 frames and this Pop lets m follow.
        // Otherwise a was already popped and m opens at once. Both ways give "am", with a ahead
        // although m was pushed first.
        PopupController::Instance()->Pop(0);
        EXPECT_EQ(OpenedAfter(60), "am") << c.what;
        // Leaves the queue empty for the next case.
        PopupController::Instance()->ClearPopup();
    }
}

TEST_F(PopupQueue, aMessageShownWhileAnotherClosesIsSeen) {
    const Handle<PopupController> queue = PopupController::Instance();
    queue->Push([] { Tell("Uploaded"); }, Name::UPLOADSUCCESS, Type::MESSAGEBOX, Display::WORLDMAP);
    Push('g', Name::GENERAL);
    session.frames(30);
    ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
    EXPECT_TRUE(queue->IsMessageBoxOpen());

    QMessageBox::Hide();
    // Five frames are too few for the first box to finish closing, so the second message arrives
    // in the middle of it.
    session.frames(5);
    Tell("Something else");
    EXPECT_EQ(OpenedAfter(60), "");
    const Handle<QMessageBox> box = QMessageBox::instance();
    EXPECT_TRUE(box->object().isActive());
    // Both messages use the same box, so the end of the first closing must neither switch it off
    // nor leave its panel shrunk.
    EXPECT_EQ(box->panel->object().localScale(), Vector3::one());

    QMessageBox::Hide();
    EXPECT_EQ(OpenedAfter(60), "g");
}

TEST_F(PopupQueue, aDelayCountsOnlyWhileThePlayerIsFree) {
    const Handle<PopupController> queue = PopupController::Instance();
    const auto open = [this](const PopupController::Values& values) {
        // The cast throws unless the value was stored as a char, which is why the push below wraps
        // 'p' itself.
        opened += std::any_cast<char>(values[0]);
    };
    Enter(GameState::GAME_STATE_ACTION_PHRASE);
    // The last value is the delay of 2 seconds, or 120 frames. The 200 frames in battle would have
    // used it up if they counted; on the map p is missing after 115 frames and open after 125.
    queue->Push({open, Name::PROMOTION, Type::CONTROLLER, Display::WORLDMAP, {std::any('p')}, 2});
    session.frames(200);
    Enter(GameState::GAME_STATE_MAP);
    EXPECT_EQ(OpenedAfter(115), "");
    EXPECT_EQ(OpenedAfter(10), "p");
}

TEST_F(PopupQueue, knowsWhatItHoldsAndWhichCameFirst) {
    const Handle<PopupController> queue = PopupController::Instance();
    Push('g', Name::GENERAL);
    Push('p', Name::PROMOTION);
    Push('d', Name::DAILYREWARD);
    Push('x', Name::DIAMOND_DEALER);
    session.frames(5);
    // Daily reward, general and diamond dealer make 3: the repeated name counts once, and the
    // promotion was not asked for.
    EXPECT_EQ(queue->CountMultiPopup({Name::DAILYREWARD, Name::GENERAL, Name::GENERAL, Name::DIAMOND_DEALER}),
              3);
    for (const auto& [sofar, isFirst] : {std::pair{"dp", true}, {"dpg", false}}) {
        EXPECT_TRUE(queue->HaveAnyPopup(Name::GENERAL));
        // Moves on without a Pop: p follows d, then g follows p.
        queue->TryReplace();
        EXPECT_EQ(OpenedAfter(40), sofar);
        EXPECT_EQ(queue->IsCurrentFirstPopupInQueue(), isFirst)
            << "only the daily reward needs no pause after it";
    }
    EXPECT_FALSE(queue->HaveAnyPopup(Name::GENERAL));
    // After the removal and 65 frames of rest, a popup counts as the first again.
    queue->RemovePopup();
    session.frames(65);
    Push('r', Name::GAMERATING);
    session.frames(5);
    EXPECT_TRUE(queue->IsCurrentFirstPopupInQueue());

    // While missions run by themselves, a pushed popup is not kept at all; the check needs no
    // frame in between.
    PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission = true;
    Push('g', Name::GENERAL);
    EXPECT_FALSE(queue->HavePopup(Name::GENERAL));
}

}  // namespace
