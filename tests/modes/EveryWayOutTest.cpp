// Each way out of a battle, and the next battle after it.

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/CutSceneUIEvent.h"
#include "battle/scene/objects/BeaconManager.h"
#include "core/TimeScaleManager.h"
#include "core/loading/TransitionManager.h"
#include "engine/input/Input.h"
#include "engine/input/RawInput.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "tests/modes/WayGame.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/kinds/special/RovivuHumvee.h"

namespace QProject {

namespace {

// The values are grouped by what happens afterwards: Killed ends with a restart, the others with a
// return to the map by way of the result or directly.
enum class Out {
    Won,
    OnHisFeet,  ///< lost
    UpAgain,    ///< and then won
    TimeOver,
    // Given up ...
    InOpeningScene,
    AtOnce,
    AsBossComes,
    WhenDown,
    // Won, and then ...
    Minimised,
    Killed,
};

/// One after the other, without a restart of the game.
struct OutRow {
    // The name becomes part of the test's name, where GoogleTest accepts letters, digits and
    // underscores, and must be unique.
    const char* name;
    Way way;
    List<Out> outs;
    // Passed to Prepare. The rows Sequence and Script differ in nothing but this number, 2 and 8.
    int missionsWon = 33;
};
void PrintTo(const OutRow& row, std::ostream* out) {
    *out << row.name;
}

}  // namespace

// Works the screens as a player would, with mouse and back key, where it leaves a battle. Leave
// ends the battle, BackToTheMap returns from it, and ExpectBattle proves that the next one is in
// order.
class EveryWayOut : public WayGame, public testing::WithParamInterface<OutRow> {
protected:
    EveryWayOut() { log::theLog().setPrinting(false); }  // errors still fail the test
    ~EveryWayOut() override { log::theLog().setPrinting(true); }

    /// With the mouse, as long as a hand holds its button.
    void Click(const Handle<SceneObject>& widget, float thenWait = 0.5f) {
        ASSERT_TRUE(widget && widget->isActive());
        // Waits until no transition covers the widget. After five seconds it clicks regardless,
        // and the checks that follow would show a miss.
        WaitUntil([] { return !TransitionManager::IsCovering(); }, 5);
        const Vector2 middle = widget->box()->rect().center();
        // The widget's middle goes from its own space to the canvas and on to the screen, so the
        // click has to find the widget by position, as a real one does.
        const Vector3 place = widget->toWorld({middle.x, middle.y, 0});
        Click(canvases().toScreen({place.x, place.y}), thenWait);
    }
    void Click(Vector2 place, float thenWait) {
        constexpr int kFrames = 6;
        input().inject({.kind = RawInput::Kind::MouseDown, .position = place});
        // The release is injected along with the press but comes six frames later, and the same
        // six frames are then run.
        input().inject({.kind = RawInput::Kind::MouseUp, .position = place}, kFrames);
        session->frames(kFrames);
        Wait(thenWait);
    }

    void LookElsewhere(RawInput::Kind away, RawInput::Kind back) {
        input().inject({.kind = away});
        Wait(1);
        input().inject({.kind = back});
        Wait(0.5f);
    }

    static Handle<PauseGameUI> Menu() { return world().first<PauseGameUI>(); }

    // Brings up the pause menu by whatever way is open: loss of focus during a scene, the back key
    // in the battle. If the menu is already there, as ExpectBattle leaves it, neither is needed.
    void GiveUp() {
        if (CutSceneManager::isPlayingCutScene()) {  // any key would skip it
            LookElsewhere(RawInput::Kind::FocusLost, RawInput::Kind::FocusGained);
        } else if (!Menu()) {
            PressBackKey();
        }
        ASSERT_TRUE(Menu());
        Click(Menu()->objBtnExit, 1);  // until the question can have been read
        // The short wait lets the check below look at the screen while the loading is just
        // beginning.
        Click(QMessageBox::instance()->GroupYesNo->findDeep("BtnYes"), 0.1f);
        EXPECT_FALSE(world().first<CutSceneUIEvent>()) << "its bars would lie over the loading";
    }

    // The hit points go to zero first, then the death is reported. The offer to revive has one
    // second to appear, and its view is dereferenced without a further check.
    Popup_ReviveView& Fall() {
        Game().state.player->SetCurHP(0);
        Game().state.player->PlayerDead();
        Wait(1);
        return *world().first<Popup_ReviveView>();
    }

    void Win() {
        // Ways without a truck give an empty handle here and go straight to the win.
        if (const Handle<RovivuHumvee> truck = RovivuHumvee::HumveeOnMap())
            truck->SetCurTotalHP(truck->totalHP / 2);
        Gameplay::instance()->WinMarked();
        Wait(0.5f);
    }

    // Expects a running battle with the menu closed, except for AtOnce, and returns once the end
    // is decided but the map not yet reached.
    void Leave(Out out) {
        Gameplay& battle = *Gameplay::instance();
        switch (out) {
            case Out::Won:
                return Win();
            case Out::OnHisFeet:
                if (Game().IsBeaconMode()) return BeaconManager::Lose();
                while (battle.challengeChecker.failedParam > 0) battle.RovivuEscape();
                return Wait(0.5f);
            case Out::UpAgain:
                Click(Fall().btnReviveByGold_Price->object(), 1);
                EXPECT_EQ(Game().state.player->NumOfRevive, 1);
                return Win();
            case Out::TimeOver:
                FarmModeManager::farmMode_CountDownTime() = RaidBossManager_QV2::raidBoss_TimeCountDown() = 0;
                FarmModeManager::startCountDown() = RaidBossManager_QV2::startCountDown() = true;
                return Wait(1.5f);
            case Out::InOpeningScene:
                ASSERT_TRUE(CutSceneManager::isPlayingCutScene());
                // Lets the scene play for a second, so that it is interrupted in the middle.
                Wait(1);
                return GiveUp();
            case Out::AtOnce:
                return GiveUp();
            case Out::AsBossComes:
                // The boss may exist before it is shown, so its object has to be active too.
                ASSERT_TRUE(
                    WaitUntil([] { return Game().boss() && Game().boss()->object().isActive(); }, 20));
                return GiveUp();
            case Out::WhenDown: {
                // The same button is clicked twice: the first click leads to the page with the
                // losses, the second gives up.
                const Handle<Label> button = Fall().btnGiveUp_Label;
                Click(button->object(), 1);
                return Click(button->object());
            }
            case Out::Minimised:
                Win();
                // Coming back to the window normally opens the pause menu, as GiveUp uses it;
                // after a win it must stay closed.
                LookElsewhere(RawInput::Kind::Minimised, RawInput::Kind::Restored);
                EXPECT_FALSE(Menu()) << "what is won can't be given up";
                return;
            case Out::Killed:
                Win();
                // The quit button shows that the result has run its course. The kill itself
                // follows in BackToTheMap, with the result still open.
                WaitUntil([] { return ControlResult::Instance()->goBtnQuit->isActive(); }, 30);
                return;
        }
    }

    // Gets to the world map from any of the ends. After a kill the game is started again in place
    // of closing the result.
    void BackToTheMap(Way way, Out out) {
        if (out == Out::Killed) {
            KillAndRestart();
            RaidBossManager_QV2::Init();
        } else {
            // A battle that was given up has no result to close.
            if (ControlResult::Instance()) CloseResult();
            const auto isThere = [] { return Game().gameCurState() == GameState::GAME_STATE_MAP; };
            ASSERT_TRUE(WaitUntil(isThere, 30));  // without a touch, which would end a scene
            Wait(3);
        }
        ClearTheMap();
        if (way == Way::Festival && out == Out::Killed) Enter();
        // Three presses at most, so that a screen that won't close can't hold the test forever.
        for (int i = 0; i < 3 && !GUIManager::IsCurrentView("Screen_WorldMapView"); ++i) PressBackKey();
    }

    /// He has what another battle takes, and no adverts lie over the map.
    static void Refill() {
        User().purchasedCount = 1;
        User().payMoney = 500;
        PassSystem::ultimateStreakData().JoinEvent();
        RaidBossManager_QV2::CheatAddLimitPerDay(1);
        FarmModeManager::CheatAddLimitPerDay(1, false);
    }

    /// It has begun, runs, and can be halted.
    void ExpectBattle() {
        // A scene that is still running is skipped by a click in the middle of the screen.
        if (CutSceneManager::isPlayingCutScene()) {
            Wait(3);
            Click(input().screenSize() * 0.5f, 0);
        }
        ASSERT_TRUE(WaitUntil([] { return Gameplay::instance()->HasBegun(); }, 5));
        const MainUIEvent& hud = *MainUIEvent::instance();
        EXPECT_TRUE(hud.object().isActive() && hud.pauseBtn->isActive());
        // Scale and speed are shared with what ran before, so leftovers from the last battle would
        // show here.
        EXPECT_EQ(hud.object().localScale(), Vector3::one());
        EXPECT_EQ(TimeScaleManager::TimeScale(), 1);
        // The menu stays open on return; callers that want to fight on have to press the back key
        // again.
        PressBackKey();
        ASSERT_TRUE(Menu());
    }
};

// For each way out, takes the standing as soon as the battle is decided and again on the map. The
// two must agree, so nothing is booked twice on the way back.
TEST_P(EveryWayOut, leadsToTheNextBattle) {
    const OutRow& row = GetParam();
    Prepare(row.way, row.missionsWon);
    // Decided by the first way out and kept for the whole row.
    CutSceneManager::areOn() = row.outs.first() == Out::InOpeningScene;
    for (const Out out : row.outs) {
        SCOPED_TRACE(int(out));
        Refill();
        const Standing before;
        Begin(row.way);
        WaitForBattle();
        if (out != Out::InOpeningScene) ExpectBattle();
        if (Menu() && out != Out::AtOnce) PressBackKey();
        Leave(out);
        Standing decided;
        EXPECT_EQ(PassSystem::ultimateStreakData().currentStreak, 1);
        // A battle may cost one play at most: from 2 at least 1 must remain.
        EXPECT_GE(decided.plays, before.plays - 1);

        BackToTheMap(row.way, out);
        if (out == Out::Killed) decided.orders = Standing().orders;  // today's own have come
        EXPECT_EQ(Standing(), decided) << "a battle counts once";
        EXPECT_EQ(PassSystem::ultimateStreakData().currentStreak, 1);
    }
    // The loop tests each battle after the one before it, so the last way out needs this extra
    // battle to be followed by one.
    Refill();
    Begin(row.way);
    WaitForBattle();
    ExpectBattle();
}

// Where Killed occurs it comes last, so the ways before it share one run of the game and the extra
// battle starts after the restart.
static std::vector<OutRow> WaysOut() {
    using enum Out;
    return {
        {"Mission", Way::Mission, {AtOnce, WhenDown, Minimised, UpAgain, Won, Killed}},
        {"City", Way::Festival, {AtOnce, WhenDown, Minimised, UpAgain, Killed}, 0},
        {"Raid", Way::Raid, {AtOnce, AsBossComes, WhenDown, Minimised, UpAgain, TimeOver, Killed}},
        {"Tower", Way::PlainFloor, {AtOnce, WhenDown, Minimised, UpAgain, Won, Killed}},
        {"Highway", Way::Highway, {AtOnce, AsBossComes, Minimised, TimeOver, Won, Killed}},
        {"Sequence", Way::Mission, {InOpeningScene}, 2},
        {"Script", Way::Mission, {InOpeningScene}, 8},
        {"Boss", Way::Mission, {AsBossComes}, 29},
        {"CityBoss", Way::Festival, {AsBossComes}, 9},
        {"Escapes", Way::Escapes, {OnHisFeet}, 37},
        {"Beacon", Way::BeaconFloor, {OnHisFeet}},
    };
}

INSTANTIATE_TEST_SUITE_P(, EveryWayOut, testing::ValuesIn(WaysOut()),
                         [](const auto& row) { return std::string(row.param.name); });

}  // namespace QProject
