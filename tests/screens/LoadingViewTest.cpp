/*
 * Drives the loading view, the intro view and a small loading bar through simulated frames and
 * checks what the player would see. The loading tests put one view in place, hand it to the
 * screens object and feed it with action events, so the route from event to bar is tested as well.
 * The two other tests use the plain GameScreens fixture and create what they need themselves.
 */
#include "ui/screens/LoadingView.h"

#include "core/Query.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/screens/GameScreens.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/screens/IntroView.h"
#include "ui/screens/QMiniLoadingCtrl.h"
#include "ui/widgets/QLabel.h"

namespace {

using namespace QProject;

class LoadingScreen : public GameScreens {
protected:
    Handle<LoadingView> view = Put<LoadingView>("UI/Loading/Loading");

    LoadingScreen() {
        // The view is handed over and shown before any action is sent, so each loading test starts
        // with an empty, visible bar.
        screens->_loading = view;
        view->Show();
    }

    static void Tell(const char* action, const List<std::string>& values = {}) {
        GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create(action, values)));
    }
    /// Answers how full the bar is then.
    float Progress(int percent) {
        // Values travel as key=value strings. The caption carries bracketed color marks on
        // purpose, as a test expects them back as rich text. The 20 frames let the bar reach its
        // new amount before it is read.
        Tell("Loading", {"percent=" + std::to_string(percent), "caption=[FF0000]now[-]", "message=Bridges"});
        session.frames(20);
        return view->_progressBarValue->fillAmount();
    }
};

TEST_F(LoadingScreen, theBarOnlyGoesForward) {
    EXPECT_FLOAT_EQ(Progress(40), 0.4f);
    // A step back from 40 to 30 must leave the fill at 40 / 100 = 0.4.
    EXPECT_FLOAT_EQ(Progress(30), 0.4f);
    EXPECT_EQ(view->_progressBarValuePercent->text(), "<color=#FF0000>now</color>");
    EXPECT_FALSE(view->IsCompleted());
    EXPECT_FLOAT_EQ(Progress(100), 1);
    EXPECT_TRUE(view->IsCompleted());
    // The message "Bridges" came along with 100 percent too, yet a completed bar shows none and
    // offers the touch button instead.
    EXPECT_EQ(view->_progressBarMessage->text(), "");
    EXPECT_TRUE(view->_touchToContinue->object().isActive());

    view->_touchToContinue->click();
    EXPECT_FALSE(view->IsActive());
    view->Show();  // the next loading begins anew
    EXPECT_FLOAT_EQ(view->_progressBarValue->fillAmount(), 0);
    EXPECT_FALSE(view->_touchToContinue->object().isActive());
}

TEST_F(LoadingScreen, aTipTakesThePlaceOfTheTitle) {
    struct Case {
        // Tips count from 1, so tip 2 lights _tips[1]. With -1 the wanted index is -2, which
        // matches no entry, so all tips must be off.
        int tip;
        const char* raidBoss;
        bool hasBackground, hasTips;
    };
    for (const Case& wanted :
         {Case{-1, "0", true, false}, Case{2, "0", false, true}, Case{3, "1", false, true}}) {
        Tell("ShowLoadingTip",
             {"id=" + std::to_string(wanted.tip), std::string("raidBoss=") + wanted.raidBoss});
        Progress(50);
        EXPECT_EQ(view->_background->object().isActive(), wanted.hasBackground) << wanted.tip;
        EXPECT_EQ(view->_raidBoss->isActive(), *wanted.raidBoss == '1') << wanted.tip;
        EXPECT_EQ(view->_tipContainer->alpha > 0, wanted.hasTips) << wanted.tip;
        for (int i = 0; i < view->_tips.size(); ++i) {
            EXPECT_EQ(view->_tips[i]->isActiveSelf(), i == wanted.tip - 1) << wanted.tip;
        }
    }
}

TEST_F(GameScreens, theTitleScreenComesAfterTheLogo) {
    const Handle<SceneObject> intro = world().copy(load<SceneObject>("UI/Intro/Intro"));
    const Handle<IntroView> view = intro->componentBelow<IntroView>();
    // After 60 frames the logo is still full. The next 150 must have faded it out and made the
    // splash ready for touches.
    session.frames(60);
    EXPECT_EQ(view->_logo->alpha, 1);
    EXPECT_EQ(view->_splash->alpha, 0);
    session.frames(150);
    EXPECT_EQ(view->_logo->alpha, 0);
    EXPECT_TRUE(view->_splash->blocksTouches);
    view->_languageBtn->click();
    session.frames(40);
    EXPECT_TRUE(view->_langOptions->blocksTouches);
    view->_closeLangBtn->click();
    EXPECT_EQ(view->_langOptions->alpha, 0);
    view->_touchToContinueBtn->click();
    EXPECT_EQ(screens->object().component<GameDirector>()->GameState, CoreGameState::Loading);
    // The handle turns false when its object is gone, so this shows that the intro removes itself
    // once it has started the loading.
    EXPECT_FALSE(view);
}

TEST_F(GameScreens, aSmallBarFollowsItsWork) {
    const Handle<QMiniLoadingCtrl> bar = create("Bar", canvas)->add<QMiniLoadingCtrl>();
    bar->foreground = create("Fill", canvas)->add<engine::Image>();
    // The fill is read one frame after the value is set, which gives the bar its update.
    const auto fillAfter = [&](float done) {
        bar->SetRunningValue(done);
        session.frame();
        return bar->foreground->fillAmount();
    };
    bar->RequestShowLoading();
    EXPECT_FLOAT_EQ(fillAfter(5), 0);  // the amount is not known yet
    bar->SetValueTotal(10);
    // The first total stands: 5 of 10 gives 0.5 below, while a total of 50 would give 0.1.
    bar->SetValueTotal(50);
    EXPECT_FLOAT_EQ(fillAfter(5), 0.5f);
    EXPECT_FLOAT_EQ(fillAfter(10), 1);
    EXPECT_FLOAT_EQ(fillAfter(2), 1);  // it is over
    // The reset is checked without running a frame, so it must empty the bar at once.
    bar->ResetCurrent();
    EXPECT_FLOAT_EQ(bar->foreground->fillAmount(), 0);
}

}  // namespace
