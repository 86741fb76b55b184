/*
 * Plays through the real screens, starting on the world map, with touches, keys and direct calls,
 * and checks which view is on top, what is still active behind it and how many views are kept.
 * Showing, hiding and going back all run over several frames, so many tests interrupt one such
 * step with another and then wait to see which one won. The second half does the same for the
 * message box, whose questions also ignore answers for a short time after opening.
 */
#include <gtest/gtest.h>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/screens/GameScreens.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/BaseView.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/LoadingData.h"
#include "ui/shells/Shells.h"

namespace {

using namespace QProject;
using Wrenkit::UI::ViewManager;

/// The shipped screens, from the world map on.
class Navigation : public GameScreens {
protected:
    // Gives the current view of a layer, which changes with each navigation step. A test that
    // needs an earlier screen later has to keep its own handle.
    static Handle<BaseView> Top(ViewLayerType layer) {
        return ViewManager::GetInstance()->GetCurrentView(layer).as<BaseView>();
    }
    static std::string Shown() { return std::string(Top(ViewLayerType::Main)->TypeName()); }

    // The name is searched at any depth below the screen. The four frames after the tap let the
    // click be handled and the new screen begin to open.
    void Tap(std::string_view name, const Handle<SceneObject>& screen) {
        ASSERT_TRUE(canvases().tap(screen->findDeep(name))) << name;
        session.frames(4);
    }
    void Tap(std::string_view name) { Tap(name, Top(ViewLayerType::Main)->object()); }
    void PressBackKey() {
        input().injectKey(Key::Escape, true);
        // The release comes one frame after the press, so that the two are seen as separate
        // events.
        input().injectKey(Key::Escape, false, 1);
        session.frames(4);
    }
};

// Enough frames for a screen or message to finish its opening or closing zoom.
constexpr int kZoomFrames = 20;
// Enough frames for a question to accept an answer. It must stay above kZoomFrames, because a test
// below relies on a fully opened question that still refuses.
constexpr int kFramesUntilRead = 50;

TEST_F(Navigation, aTouchOpensAScreenAndTheBackKeyLeadsBack) {
    EXPECT_EQ(Shown(), "Screen_WorldMapView");
    const Handle<BaseView> map = Top(ViewLayerType::Main);
    EXPECT_TRUE(map->QView()->IsActive());

    Tap("Shop");
    EXPECT_EQ(Shown(), "Screen_WeaponShopView");
    // The map may remain visible while the shop grows over it, so it is checked after the zoom has
    // ended.
    session.frames(kZoomFrames);
    EXPECT_FALSE(map->object().isActive());
    ASSERT_TRUE(GUIManager::backUGUI()->isActive());

    PressBackKey();
    EXPECT_EQ(Shown(), "Screen_WorldMapView");
    EXPECT_TRUE(map->object().isActive());
    EXPECT_TRUE(map->QView()->IsActive());
    EXPECT_FALSE(GUIManager::backUGUI()->isActive());
}

TEST_F(Navigation, aScreenGrowsOutOfItsPlaceOnTheMap) {
    GUIManager::ShowView("Screen_WeaponShopView");
    // Four frames in, the zoom is still running: the panel is below half its size and well to the
    // left of the centre.
    session.frames(4);
    const Handle<QProject::View> shop = GUIManager::GetCurrentView();
    EXPECT_TRUE(shop->IsShowAnimPlaying);
    EXPECT_LT(shop->panel->localScale().x, 0.5f);
    EXPECT_LT(shop->panel->localPosition().x, -100);
    session.frames(kZoomFrames);
    EXPECT_FALSE(shop->IsShowAnimPlaying);
    // Compared exactly, as the zoom must end on the resting place and not merely near it.
    EXPECT_EQ(shop->panel->localScale(), Vector3::one());
    EXPECT_EQ(shop->panel->localPosition(), Vector3());
}

TEST_F(Navigation, nothingLiesBehindTheMap) {
    // The map is the first screen in the history, so going back on either layer must not take it
    // away.
    GUIManager::BackHandle(ViewLayerType::Main);
    GUIManager::BackHandle(ViewLayerType::Topmost);
    session.frames(2);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(Navigation, aScreenShownAgainIsTheSameOne) {
    GUIManager::ShowView("Screen_WeaponShopView", With(3));
    session.frames(kZoomFrames);
    const Handle<BaseView> shop = Top(ViewLayerType::Main);
    // Reads the first parameter anew at each call, so it follows what the last ShowView left in
    // the view.
    const auto gun = [&] { return *Wrenkit::UI::ParameterAs<int>(shop->QView()->GetData(), 0); };
    EXPECT_EQ(gun(), 3);
    // An empty list brings nothing new and must not wipe out the 3. The call after it does bring a
    // value and replaces it.
    GUIManager::ShowView("Screen_WeaponShopView", Parameters(std::in_place));  // an empty list
    EXPECT_EQ(gun(), 3);
    GUIManager::ShowView("Screen_WeaponShopView", With(5));
    EXPECT_EQ(gun(), 5);
    // The map and one shop: showing the shop three times must not stack it three times.
    EXPECT_EQ(ViewManager::GetInstance()->GetViewCount(ViewLayerType::Main), 2);
}

TEST_F(Navigation, aScreenShownWhileItHidesStays) {
    const Handle<BaseView> map = Top(ViewLayerType::Main);
    // The map gets a fade of its own with a known length, so that hiding takes time and can be
    // interrupted.
    const Handle<TweenComponent> wayIn = tweenComponent(map->object(), TweenedProperty::Alpha);
    wayIn->duration = 0.3f;
    wayIn->to.x = 1;
    const Handle<CanvasGroup> group = map->object().getOrAdd<CanvasGroup>();
    map->animations = {wayIn};
    bool wasHidden = false;
    map->Hide([&] { wasHidden = true; }, true);
    session.frames(5);
    // While the map hides, a LockView child lies in it. If it were left behind, it would still be
    // there when the map is shown again.
    EXPECT_TRUE(map->object().find("LockView"));
    EXPECT_EQ(group->alpha, 0);
    // Showing cancels the hiding that is under way. The callback must not run even after 60
    // frames, the lock goes and the alpha returns to 1.
    GUIManager::ShowView("Screen_WorldMapView");
    session.frames(60);
    EXPECT_FALSE(wasHidden);
    EXPECT_TRUE(map->object().isActive());
    EXPECT_FALSE(map->object().find("LockView"));
    EXPECT_EQ(group->alpha, 1);
}

/// Two fingers do that. A screen that was made ahead begins a frame later than a new one.
TEST_F(Navigation, ofTwoScreensThatOpenAtOnceTheLaterOneStaysOnTop) {
    Shells::Preload("Screen_MailBoxView");
    const Handle<SceneObject> canvas = create("Canvas"), widget = create("Both", canvas);
    // The high order places this canvas above the screens, so the touch in the middle reaches the
    // button.
    canvas->add<Canvas>()->order = 900;
    widget->add<Box>();
    widget->add<Image>();
    widget->add<Button>()->clicked.add(widget, [] {
        // The screen made ahead is asked for first. Its later start must not lift it above the one
        // that was asked for last.
        GUIManager::ShowView("Screen_MailBoxView");
        GUIManager::ShowView("Screen_WeaponShopView");
    });
    session.frames(1);
    input().injectTouch(input().screenSize() / 2);
    input().injectLift(0, 1);
    session.frames(60);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WeaponShopView"));
    // Going back uncovers the mailbox, which shows that both screens entered the history in the
    // order of the calls.
    GUIManager::BackHandle(ViewLayerType::Main);
    session.frames(60);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_MailBoxView"));
}

TEST_F(Navigation, closingEverythingLeavesTheMap) {
    for (const char* screen : {"Screen_WeaponShopView", "Screen_DailyQuestView", "Screen_ShopBankView"}) {
        GUIManager::ShowView(screen);
        session.frames(kZoomFrames);
    }
    GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("CloseAllHistory")));
    // The count is read without running a frame, so the history must be emptied down to the map at
    // once.
    EXPECT_EQ(ViewManager::GetInstance()->GetViewCount(ViewLayerType::Main), 1);
    EXPECT_FALSE(GUIManager::IsHUBActive());
    GameDirector::SetState(CoreGameState::WorldMap);
    session.frames(3);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_WorldMapView"));
}

TEST_F(Navigation, loadingActionsAreReadWhole) {
    // The error has to be announced before the action without a percentage causes it.
    errors.expect("key: percent");
    const Shared<LoadingData> data = GUIManager::UIState()->LoadingData;
    const auto send = [](List<std::string> values) {
        GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("Loading", values)));
    };
    // 150 is limited to 100. An empty message is a valid value, and the order of the keys does not
    // matter.
    send({"percent=150", "message=", "caption=x"});
    EXPECT_EQ(data->ProgressValue, 100);
    EXPECT_EQ(data->ProgressCaption, "x");
    // Without a percentage the whole action is dropped, so the caption stays "x" and is not half
    // updated.
    send({"message=lost", "caption=lost"});  // without a percentage
    EXPECT_EQ(data->ProgressCaption, "x");
}

// --- Message box ------------------------------------------------------------------------------------------

TEST_F(Navigation, aQuestionIsAnsweredOnce) {
    int answers = 0;
    QMessageBox::Show(QMessageType::Question, "Notice", "Sure?", [&] {
        ++answers;
        // The answer closes the box itself, so the second answer below arrives while the closing
        // zoom is still running.
        QMessageBox::Hide();
    });
    session.frames(kFramesUntilRead);
    const Handle<QMessageBox> box = QMessageBox::instance();
    EXPECT_EQ(box->txtTitle->text(), "NOTICE");
    Tap("BtnYes", box->object());
    // The flag falls as soon as closing begins, whereas the object stays active until the zoom is
    // over.
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
    box->OnBtnYes();  // while it closes
    EXPECT_EQ(answers, 1);
    session.frames(kZoomFrames);
    EXPECT_FALSE(box->object().isActive());
}

/// A price is clicked twice, or by two fingers, and YES opens below them.
TEST_F(Navigation, onlyWhatAsksWaitsUntilItCanHaveBeenRead) {
    constexpr int kRifle = 2;
    constexpr struct {
        QMessageType type;
        const char* button;
        bool waits;
    } kRows[] = {
        {QMessageType::Question, "YesNo/BtnYes", true},  {QMessageType::SpendGold, "YesNo/BtnYes", true},
        {QMessageType::BuyGun, "Gun/Prices/Cash", true}, {QMessageType::ExitGame, "Quit/BtnQuit", true},
        {QMessageType::OKBtnOnly, "Ok/BtnOk", false},    {QMessageType::Information, "Exit", false}};
    for (const auto& row : kRows) {
        SCOPED_TRACE(row.button);
        int answers = 0;
        QMessageBox::Content content;
        content.type = row.type;
        content.yes = [&] { ++answers; };
        // Every row gets the item, though it is there for BuyGun, whose button is a price.
        content.itemConfig = Tables().configItem()->GetConfigByID(kRifle);
        QMessageBox::Show(content);
        // The box is fully open now but younger than kFramesUntilRead, which is just when a
        // question must still refuse.
        session.frames(kZoomFrames);
        const Handle<SceneObject> button = QMessageBox::instance()->panel->object().find(row.button);
        ASSERT_TRUE(button);
        const Vector2 place = canvases().toScreen(button->position().xy());
        for (const int finger : {0, 1}) {
            // Finger 0 goes down at frame 0 and up at 1, finger 1 down at 1 and up at 2, so two
            // separate taps land on the same spot.
            input().injectTouch(place, finger, finger);
            input().injectLift(finger, finger + 1);
        }
        session.frames(5);
        // Waiting means no answer and a box that is still open. For the other kinds it is enough
        // that either an answer came or the box closed.
        EXPECT_EQ(answers == 0 && QMessageBox::isMessageBoxShowing(), row.waits);
        // The box is closed before the counter captured by its action goes out of scope, and the
        // frames let it finish before the next row.
        QMessageBox::Hide();
        session.frames(kFramesUntilRead);
    }
}

TEST_F(Navigation, aMessageShownWhileAnotherClosesStays) {
    QMessageBox::Show(QMessageType::OKBtnOnly, "First", "...", QMessageBox::Hide);
    session.frames(kZoomFrames);
    QMessageBox::Hide();
    session.frames(3);
    QMessageBox::Show(QMessageType::OKBtnOnly, "Second", "...", QMessageBox::Hide);
    // Twice the zoom time, so the closing of the first message would have ended by now and
    // switched off the second if it had not been stopped.
    session.frames(2 * kZoomFrames);
    const Handle<QMessageBox> box = QMessageBox::instance();
    EXPECT_TRUE(box->object().isActive());
    EXPECT_EQ(box->panel->object().localScale(), Vector3::one());
    PressBackKey();
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
}

TEST_F(Navigation, theKeyThatOpensAMessageDoesNotCloseIt) {
    // The key goes down a frame before the message opens and comes up after it. That press belongs
    // to what opened the message, so just a new one may close it.
    input().injectKey(Key::Escape, true);
    session.frame();
    QMessageBox::Show(QMessageType::ExitGame, "Exit", "...", {}, QMessageBox::Hide);
    input().injectKey(Key::Escape, false);
    session.frames(kZoomFrames);
    EXPECT_TRUE(QMessageBox::isMessageBoxShowing());
    PressBackKey();
    EXPECT_FALSE(QMessageBox::isMessageBoxShowing());
}

TEST_F(Navigation, everyMessageCanBeReadAndAnswered) {
    // This kind is shown first so that the following ones have to undo its layout, including
    // whatever it did to the caption.
    QMessageBox::ShowSpeedGold("Gold", "Spend it?", {}, {}, {});
    const Handle<QMessageBox> box = QMessageBox::instance();
    for (const QMessageType type :
         {QMessageType::Information, QMessageType::GetReward, QMessageType::Question, QMessageType::ExitGame,
          QMessageType::Blank, QMessageType::IncreasePower}) {
        QMessageBox::Show(type, "Title", "Words");
        EXPECT_TRUE(box->txtCaption->object().isActive()) << int(type);
        const bool hasButtons =
            box->GroupYesNo->isActive() || box->GroupOK->isActive() || box->GroupExitGame->isActive();
        // Information and Blank have none of these button groups. The other four kinds must show
        // at least one.
        const bool isAnswered = type != QMessageType::Information && type != QMessageType::Blank;
        EXPECT_EQ(hasButtons, isAnswered) << int(type);
    }
    QMessageBox::Show(QMessageType::OKBtnOnly, "Long", std::string(4000, 'm') + " end");
    // The text is far too long for the normal size, so the label shrinks its font to 8 to fit it
    // in.
    EXPECT_EQ(box->txtCaption->fontSize(), 8);
}

}  // namespace
