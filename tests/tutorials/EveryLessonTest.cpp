/*
 * Plays the lessons that introduce the map's features, with something coming between at each thing
 * they point at, and checks that they still come and end. The test body runs once for each
 * Disturbance in the table at the bottom. On each turn it asks the tutorial view for the shown
 * node, lets the row's method happen if that node is new, and then plays on with GoOn. It stops
 * when the map has stayed quiet long enough, and compares the icons pointed at with the full set.
 */
#include <set>

#include "data/PlayerPrefs.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/map/ControlMapView.h"
#include "meta/cards/CardSystemController.h"
#include "meta/passes/PassSystem.h"
#include "tests/tutorials/NewPlayer.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {
namespace {

// Declared ahead because a row of the table holds a pointer to one of its methods.
class EveryLesson;

/// What comes between the player and a lesson, once at each thing that it points at.
struct Disturbance {
    std::string name;
    // Called on the running fixture. The table names these methods from outside the class, so they
    // have to be public.
    void (EveryLesson::*happen)();
    bool endsLesson = false;  ///< the player has left what it points at, or the game
};

/// Somebody who has won many missions, and is taught all at once.
class EveryLesson : public NewPlayer, public testing::WithParamInterface<Disturbance> {
public:
    void Nothing() {}
    void TouchAbove() { TouchBeside({0, 1}); }
    void TouchBelow() { TouchBeside({0, -1}); }
    void TouchLeft() { TouchBeside({-1, 0}); }
    void TouchRight() { TouchBeside({1, 0}); }
    void LoseAllMoney() { User().payMoney = 0; }

    // Opens the settings and closes them by their own button, so the lesson has to outlast a popup
    // that came and went.
    void OpenPopup() {
        if (GuiManager::IsPanelOverMap()) return;  // the supplies lie above all popups
        GUIManager::ShowView("Popup_SettingView");
        Wait(1);
        const auto popup = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost);
        Tap(popup->object().findDeep("Close"));
    }
    void ShowMessage() {
        QMessageBox::Show(QMessageType::OKBtnOnly, "", "Wait", QMessageBox::Hide);
        Wait(1);
        Tap(QMessageBox::instance()->GroupOK->findDeep("BtnOk"));
    }
    // Leaves the other screen open. GoOn finds the way back with its Escape.
    void ChangeScreen() {
        GUIManager::ShowView("Screen_SettingOutGameView");
        Wait(1);
    }
    void KillGame() {
        Restart();
        Until(IsOnMap);
    }

protected:
    // The changes are made on top of the 40 missions won, and the game is stored after them, so
    // that the restart in KillGame starts from this state.
    EveryLesson() {
        constexpr int kWon = 40, kTowerFloor = 5, kCard = 1;
        profile.network.isReachable = true;
        ComeBackAfter(kWon);
        PassSystem::RaidPassData().passTier = 2;
        PlayerPrefs::SetInt("current_tower", kTowerFloor);
        CardSystemController::GetNewCard(kCard, 2);
        Game().StoreGame();
    }

    // Touches just outside the target. For side {1, 0} and a rect 100 wide around 0, the edge is
    // at x = 50, and 25 more are added after the conversion, because they are screen pixels and
    // not units of the target. A node must still be shown after the first second.
    void TouchBeside(Vector2 side) {
        constexpr float kPixels = 25;  // on the next icon
        Wait(1);                       // the frame closes in, and takes no touches before
        const SceneObject& target = QV2TutorialViewNew::ShownNode()->object();
        const Rect rect = target.box()->rect();
        const Vector2 edge = rect.center() + Vector2{side.x * rect.size().x, side.y * rect.size().y} / 2;
        const Vector3 place = target.toWorld({edge.x, edge.y, 0});
        Touch(canvases().toScreen({place.x, place.y}) + side * kPixels);
        Wait(1);
    }

    /// Some lessons end with the start of one.
    void LeaveBattle() {
        const auto menu = [] { return world().first<PauseGameUI>(); };
        // Escape goes out once a second at most: a second press while the menu is open would close
        // it again.
        Until([&] {
            if (Game().state.isGameStarted && clock().frameNumber() % kFramesPerSecond == 0)
                Press(Key::Escape);
            return bool(menu());
        });
        Tap(menu()->objBtnExit);
        Tap(QMessageBox::instance()->GroupYesNo->findDeep("BtnYes"));
        Until(IsOnMap);
    }

    /// Does what a lesson shows, and otherwise goes back to the map.
    void GoOn() {
        // The conditions are tried in order, so a turn counts as idle only if the bot found
        // nothing to follow and the world map is not in view. Each fourth such turn presses
        // Escape, which closes whatever was left open.
        constexpr int kTurnsUntilBack = 4;
        if (Game().gameCurState() != GameState::GAME_STATE_MAP) {
            LeaveBattle();
        } else if (!PlayerAutoPlay::FollowTutorial() && !GuiManager::CheckOnWorldMap() &&
                   ++turnsAlone % kTurnsUntilBack == 0) {
            Press(Key::Escape);
        }
        Wait(kTurn);
    }

    static constexpr float kTurn = 0.25f;  // seconds
    int turnsAlone = 0;
};

TEST_P(EveryLesson, comesAndEndsWhateverComesBetween) {
    // All in seconds of turns: how long the back key may be held with nothing to see, how much
    // quiet ends the test, and when it gives up.
    constexpr float kMostHeldUnseen = 8, kUntilTheNext = 12, kLongest = 600;
    std::set<std::string> disturbed, icons;
    float heldUnseen = 0, alone = 0;
    for (float time = 0; alone < kUntilTheNext; time += kTurn) {
        ASSERT_LT(time, kLongest) << QuickTutorial::Log();
        if (const Handle<QV2TutorialNode> node = QV2TutorialViewNew::ShownNode()) {
            const std::string name = node->object().name();
            if (node->object().isChildOf(ControlMapView::instance()->object())) icons.insert(name);
            // Stream and name together make the key, so an icon shared by two lessons is disturbed
            // in both, but once in each. Without the set, KillGame would start the same lesson
            // over without end.
            if (disturbed.insert(QuickTutorial::currentStream() + name).second) (this->*GetParam().happen)();
        }
        const bool isSeen = QuickTutorial::IsNarratorShown() || QV2TutorialViewNew::nodeShowing();
        // Starts again from 0 as soon as something is seen or the key is released. Only 32 turns
        // of 0.25 in a row reach the limit of 8.
        heldUnseen = QuickTutorial::HoldsBackKey() && !isSeen ? heldUnseen + kTurn : 0;
        ASSERT_LT(heldUnseen, kMostHeldUnseen) << QuickTutorial::Log();
        GoOn();
        const bool isOver = QuickTutorial::currentStream().empty() && GuiManager::CheckOnWorldMap();
        // A new lesson or a screen over the map sets this back to 0, so the loop ends after 48
        // quiet turns in a row.
        alone = isOver ? alone + kTurn : 0;
    }
    std::set<std::string> all = {"Cards", "EventIcon", "Face",     "Farm",       "Payment", "Quest",
                                 "Raid",  "Shop",      "Supplies", "TimingGift", "Tower"};
    if (GetParam().endsLesson) all.erase("Payment");  // to which that about cards leads on
    EXPECT_EQ(icons, all);
}

// The last argument names each test after its row, so the names have to be unique and free of
// spaces and punctuation.
INSTANTIATE_TEST_SUITE_P(Lessons, EveryLesson,
                         testing::Values(Disturbance{"Nothing", &EveryLesson::Nothing},
                                         Disturbance{"TouchAbove", &EveryLesson::TouchAbove},
                                         Disturbance{"TouchBelow", &EveryLesson::TouchBelow},
                                         Disturbance{"TouchLeft", &EveryLesson::TouchLeft},
                                         Disturbance{"TouchRight", &EveryLesson::TouchRight},
                                         Disturbance{"Popup", &EveryLesson::OpenPopup},
                                         Disturbance{"Message", &EveryLesson::ShowMessage},
                                         Disturbance{"OtherScreen", &EveryLesson::ChangeScreen, true},
                                         Disturbance{"NoMoney", &EveryLesson::LoseAllMoney},
                                         Disturbance{"KilledGame", &EveryLesson::KillGame, true}),
                         [](const auto& row) { return row.param.name; });

}  // namespace
}  // namespace QProject
