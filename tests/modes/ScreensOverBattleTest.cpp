/*
 * Checks that stray clicks, keys and changes of the window cost the player nothing while a screen
 * lies over a battle. Battlefield builds each situation step by step, from Load through Fight to a
 * pause or a fall, and sends raw mouse and window input. Has takes a snapshot of what could be
 * lost, and the tests compare one from before the input with one from after it. The fallen player
 * has tests of his own; the table of screens feeds three tests that run on each row.
 */
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/TradeFeature.h"
#include "engine/ui/Control.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/EventScores.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "tests/modes/ModeGame.h"
#include "tests/ui/Widgets.h"

namespace QProject {

/// What no stray click and no key that means something else may cost.
struct Belongings {
    std::int64_t gold;
    bool isStreakAlive, isBattleLost, isSceneNew;
    // Compares each field, so a new one takes part by itself, but PrintTo has to be told about it.
    bool operator==(const Belongings&) const = default;
};

// GoogleTest finds this by the type's namespace and uses it when a comparison fails.
void PrintTo(const Belongings& has, std::ostream* out) {
    *out << has.gold << " gold" << (has.isStreakAlive ? ", a streak" : "")
         << (has.isBattleLost ? ", a lost battle" : "") << (has.isSceneNew ? ", a cut-scene to see" : "");
}

class Battlefield : public ModeGame {
public:
    // The log is shared by the whole program, so the destructor has to turn printing on again for
    // the tests that follow.
    Battlefield() { log::theLog().setPrinting(false); }  // errors still fail the test
    ~Battlefield() override { log::theLog().setPrinting(true); }

    static constexpr int kUsual = 10, kWithCutScene = 3;  // missions

    // Starts a mission without the map and stops at the sign that asks for a touch. The mission,
    // its type and the cleared flag have to be set before SwitchState begins the loading.
    void Load(int mission) {
        constexpr int kWon = 30, kGold = 500;
        StartAfter(kWon);
        // Gold and a joined streak give the player something to lose; without them the comparisons
        // could hardly fail.
        User().payMoney = kGold;
        PassSystem::SetRemainTime(EventID::ULTIMATE_STREAK, Span::kPerDay);
        PassSystem::ultimateStreakData().JoinEvent();
        CutSceneManager::areOn() = true;
        User().DicMission().set(mission, MisssionInfo(mission));
        Game().state.curBattleIDSelect = mission;
        // Cleared so that the wait in Fight can't be satisfied by an earlier battle.
        Game().state.isGameStarted = false;
        Game().SetMissiontype(MissionType::Normal);
        Game().SwitchState(GameState::GAME_STATE_LOADING_SENCE);
        const auto isLoaded = [] {
            const Handle<SceneObject> sign = LoadingManager::instance()->touchToPlay;
            return Game().gameCurState() == GameState::GAME_STATE_LOADING_SENCE && sign && sign->isActive();
        };
        // ASSERT_TRUE returns from the function it stands in, which therefore has to return void.
        ASSERT_TRUE(WaitUntil(isLoaded, 60));
        Wait(0.5f);
    }
    void Fight(int mission = kUsual) {
        Load(mission);
        // This click answers the sign that Load waited for.
        Click(input().screenSize() * 0.5f);
        ASSERT_TRUE(WaitUntil([] { return Game().state.isGameStarted; }, 20));
        Wait(4);
    }
    void Pause() {
        Fight();
        input().inject(
            {.kind = RawInput::Kind::MouseMoved, .movement = {5, 0}});  // it is played with a mouse
        PressBackKey();
    }
    // The reference is to the offer in the running world, so it must not be used after the session
    // is reset.
    Popup_ReviveView& Fall(float seconds = 1) {
        Fight();
        Game().state.player->SetCurHP(0);
        Game().state.player->PlayerDead();
        Wait(seconds);
        return *world().first<Popup_ReviveView>();
    }
    Popup_ReviveView& ReadLosses() {
        Popup_ReviveView& offer = Fall();
        Touch(offer.btnGiveUp_Label->object());
        return offer;
    }

    /// With the left button of the mouse.
    void Click(Vector2 place, int times = 1) {
        constexpr int kHeld = 3, kBetween = 9;  // frames
        for (int i = 0; i < times; ++i) {
            // Input is queued ahead by frames: two clicks press at 0 and 9 and release at 3 and
            // 12. The 21 frames run afterwards are enough for the last release to arrive.
            input().inject({.kind = RawInput::Kind::MouseDown, .position = place}, i * kBetween);
            input().inject({.kind = RawInput::Kind::MouseUp, .position = place}, i * kBetween + kHeld);
        }
        session->frames(kHeld + times * kBetween);
    }
    static Belongings Has() {
        // A battle counts as lost when it isn't won and either its result is up or the map is
        // about to load, so walking out counts too.
        const bool isLeaving = Game().state.gameNextState == GameState::GAME_STATE_LOADING_MAP;
        return {User().payMoney, PassSystem::ultimateStreakData().IsPlayerAlive(0),
                !Game().state.isWin && (isLeaving || ControlResult::Instance()),
                User().CutSceneMapPlayed.empty()};
    }
    /// Where each button lies that a click reaches now, by its name.
    static OrderedMap<std::string, Vector2> Buttons() {
        OrderedMap<std::string, Vector2> found;
        for (const Handle<Button>& button : world().all<Button>()) {
            const SceneObject& widget = button->object();
            // Buttons that can't be pressed or have no box are left out, as there is no place to
            // click.
            if (!button->isInteractable() || !widget.box()) continue;
            const Vector2 middle = widget.box()->rect().center();
            const Vector3 place = widget.toWorld({middle.x, middle.y, 0});
            const Vector2 pixels = canvases().toScreen({place.x, place.y});
            const Handle<SceneObject> top = canvases().widgetAt(pixels);
            // The topmost widget at the middle of the button has to belong to it; a button covered
            // by another screen is not listed.
            if (top && top->isChildOf(widget)) found.set(widget.name(), pixels);
        }
        return found;
    }
    // A time scale of 0 means that the battle is halted, even though its state still says that it
    // runs.
    static bool IsFighting() {
        return Game().gameCurState() == GameState::GAME_STATE_ACTION_PHRASE && Game().state.isGameStarted &&
               !Game().IsGameEnd() && clock().timeScale() > 0;
    }
};

// --- The offer to get up -----------------------------------------------------------------------------------

using FallenPlayer = Battlefield;

TEST_F(FallenPlayer, whoStillFiresBuysNothingAndGivesNothingUp) {
    for (const bool isGivingUp : {false, true}) {
        Popup_ReviveView& offer = Fall();
        const SceneObject& button =
            isGivingUp ? offer.btnGiveUp_Label->object() : offer.btnReviveByGold_Price->object();
        // The place is noted from a first offer, which is then closed by reviving. The next offer
        // will open under a mouse that is already there.
        const Vector2 place = canvases().toScreen({button.position().x, button.position().y});
        offer.ReviveAndClose();
        Wait(1);

        const Belongings before = Has();
        // Pressed before the player dies, so the offer appears while the button is down.
        input().inject({.kind = RawInput::Kind::MouseDown, .position = place});  // and still held
        session->frames(2);
        Game().state.player->SetCurHP(0);
        Game().state.player->PlayerDead();
        for (int frame = 0; frame < 40; ++frame) {
            // Even frames release and odd ones press. The last, frame 39, is a press, so the
            // button is still down when the loop ends.
            const auto kind = frame % 2 == 0 ? RawInput::Kind::MouseUp : RawInput::Kind::MouseDown;
            input().inject({.kind = kind, .position = place});
            session->frame();
        }
        Wait(1);
        input().inject(
            {.kind = RawInput::Kind::MouseUp, .position = place});  // of a press that came too early
        Wait(0.2f);
        const Handle<Popup_ReviveView> again = world().first<Popup_ReviveView>();
        // None of that may count: the first page is still there and the belongings are the same.
        ASSERT_TRUE(again && again->goPhase1->isActive());
        EXPECT_EQ(Has(), before);

        // A click begun after all that has to work: it turns the page or spends gold, depending on
        // the pass.
        Click(place);
        EXPECT_EQ(isGivingUp, again && again->goPhase2->isActive());
        EXPECT_EQ(Has().gold < before.gold, !isGivingUp);
        // Each pass begins with a game of its own, which Fall starts through Load.
        session.reset();
    }
}

TEST_F(FallenPlayer, whoGetsUpWhileLookingElsewhereFindsTheBattleHalted) {
    Popup_ReviveView& offer = Fall();
    Touch(offer.btnReviveByAds, 0.5f);
    // The window loses its focus half a second after the ad was asked for, so the revival happens
    // while the player is away.
    input().inject({.kind = RawInput::Kind::FocusLost});
    Wait(5);
    EXPECT_EQ(Game().state.player->NumOfRevive, 1);
    EXPECT_FALSE(IsFighting());
    input().inject({.kind = RawInput::Kind::FocusGained});
    Wait(1);
    EXPECT_TRUE(world().first<PauseGameUI>());
    // One press closes the pause that was waiting for him, and the fight goes on.
    PressBackKey();
    EXPECT_TRUE(IsFighting());
}

/// The result pays them in missions of the campaign only.
TEST_F(FallenPlayer, losesPointsOnlyWhereTheyAreWon) {
    Fight();
    PassSystem::SetRemainTime(EventID::BATTLEPASS_SEASONPASS, Span::kPerDay);
    for (const MissionType mode : {MissionType::Normal, MissionType::Extreme, MissionType::RaidBoss_QV2,
                                   MissionType::FarmMode, MissionType::EventShortTime}) {
        // The same battle is relabelled for each mode, so the mission type is all that differs
        // between the results.
        Game().SetMissiontype(mode);
        const int points = EventScore::OfBattle(*Gameplay::instance()->currBattle).first().Total();
        EXPECT_EQ(points > 0, mode == MissionType::Normal) << int(mode);
    }
}

// --- Whatever lies over a battle ---------------------------------------------------------------------------

struct ScreenRow {
    const char* name;
    const char* button;  ///< that one can press there
    // A plain function pointer, so the lambdas of the table can't capture anything and work
    // through the game they are given.
    void (*open)(Battlefield& game);
    // The double-click test skips these, since a click on them may rightly cost something.
    List<std::string> meant = {};  ///< buttons that say what they cost
};

void PrintTo(const ScreenRow& row, std::ostream* out) {
    *out << row.name;
}

// Each row names a button that has to be within reach once its screen is open, which proves that
// open has arrived at the right one.
const ScreenRow kScreens[] = {
    {"Loading", "TouchToPlay", [](Battlefield& game) { game.Load(Battlefield::kWithCutScene); }},
    {"CutScene", "Skip", [](Battlefield& game) { game.Fight(Battlefield::kWithCutScene); }, {"Skip"}},
    {"PauseOfCutScene", "Resume",
     [](Battlefield& game) {
         game.Fight(Battlefield::kWithCutScene);
         // The pause is brought up by the loss of focus, because the back key would skip the
         // cut-scene. The focus returns 10 frames later.
         input().inject({.kind = RawInput::Kind::FocusLost});
         input().inject({.kind = RawInput::Kind::FocusGained}, 10);
         game.Wait(1);
     }},
    {"Pause", "Resume", [](Battlefield& game) { game.Pause(); }},
    {"Settings", "Sound",
     [](Battlefield& game) {
         game.Pause();
         game.Touch(world().first<PauseGameUI>()->objBtnSetting);
     }},
    {"AimOfTheMouse", "BtnOK",
     [](Battlefield& game) {
         game.Pause();
         game.Touch(world().first<PauseGameUI>()->objBtnAim);
     }},
    {"LeaveQuestion",
     "BtnYes",
     [](Battlefield& game) {
         game.Pause();
         game.Touch(world().first<PauseGameUI>()->objBtnExit);
     },
     {"BtnYes"}},
    {"Painkillers", "Buy",
     [](Battlefield& game) {
         game.Fight();
         constexpr ConsumableType kKind = ConsumableType::Painkiller;
         // Takes away as many as there are, for example -3 when 3 are held, so that the click
         // finds none to use and the offer to buy opens.
         BattleItemManager::UpdateConsumableQuantity(kKind, -BattleItemManager::GetConsumableQuantity(kKind),
                                                     TradeFeature::InBattle);
         MainUIEvent::instance()->OnClick_Painkiller();
         game.Wait(1);
     }},
    {"Down", "Gold", [](Battlefield& game) { game.Fall(); }, {"Gold"}},
    {"Losses", "Gold", [](Battlefield& game) { game.ReadLosses(); }, {"Gold", "GiveUp"}},
    {"MissingGold",
     "btnBuy_Secondary",
     [](Battlefield& game) {
         Popup_ReviveView& offer = game.Fall();
         // Has to come after Fall, since Load gives the player 500 gold.
         User().payMoney = 0;
         game.Touch(offer.btnReviveByGold_Price->object());
     },
     {"btnBuy_Secondary"}},  // in the store
    {"Lost", "Continue",
     [](Battlefield& game) {
         game.ReadLosses().GiveUpAndClose();
         // The result needs time before its button can be pressed.
         game.Wait(10);
     }},
    {"Won", "Continue",
     [](Battlefield& game) {
         game.Fight();
         Gameplay::instance()->WinMarked();
         game.Wait(10);
     }},
};

class OverBattle : public Battlefield, public testing::WithParamInterface<ScreenRow> {
protected:
    void Open() {
        // Drops the game of an earlier call, so a test can open its screen as often as it needs.
        session.reset();
        GetParam().open(*this);
        ASSERT_TRUE(Buttons().contains(GetParam().button));
    }
};

/// Whatever the player does with the window, he finds what he left, and the battle waits for him.
TEST_P(OverBattle, nothingIsLostByLookingElsewhere) {
    Open();
    const Belongings before = Has();
    using Kind = RawInput::Kind;
    // Each pair holds what takes the player away and what brings him back. The two keys leave the
    // window in focus, so only the other two have to halt the fight.
    const std::pair<RawInput, RawInput> ways[] = {
        {{.kind = Kind::KeyDown, .text = "Left Alt"}, {.kind = Kind::KeyUp, .text = "Left Alt"}},
        {{.kind = Kind::KeyDown, .text = "VolumeUp"}, {.kind = Kind::KeyUp, .text = "VolumeUp"}},
        {{.kind = Kind::FocusLost}, {.kind = Kind::FocusGained}},
        {{.kind = Kind::Minimised}, {.kind = Kind::Restored}}};
    const auto isPlaying = [] { return CutSceneManager::isPlayingCutScene(); };
    const bool wasPlaying = isPlaying();
    for (const auto& [away, back] : ways) {
        // Read anew for each way, so that each is judged against what it found and not against the
        // first.
        const auto buttons = Buttons().keys();
        input().inject(away);
        Wait(0.5f);
        const bool isAway = away.kind == Kind::FocusLost || away.kind == Kind::Minimised;
        EXPECT_FALSE(isAway && IsFighting()) << int(away.kind);
        input().inject(back);
        Wait(0.5f);
        EXPECT_EQ(Has(), before) << int(away.kind);
        EXPECT_EQ(isPlaying(), wasPlaying) << int(away.kind);
        // During a cut-scene the loss of focus brings a pause over it, so the buttons may differ
        // there. That the scene still plays is checked instead.
        if (!wasPlaying) {
            EXPECT_EQ(Buttons().keys(), buttons) << int(away.kind);
        }
    }
}

TEST_P(OverBattle, aDoubleClickCostsNothingThatWasntAskedFor) {
    Open();
    const List<std::string> names = Buttons().keys();
    // The names are read once, but each button gets a screen opened afresh, since the click before
    // may have closed or changed it. Only the first name uses the screen that is already open.
    for (const std::string& name : names) {
        if (GetParam().meant.contains(name)) continue;
        if (name != names.first()) Open();
        const Belongings before = Has();
        // The second click may land on whatever the first one opened, and that must not cost
        // anything either.
        Click(Buttons().at(name), 2);
        Wait(1);
        EXPECT_EQ(Has(), before) << name;
    }
}

TEST_P(OverBattle, theBackKeyCostsNothing) {
    Open();
    const Belongings before = Has();
    PressBackKey();
    Belongings now = Has();
    // The name is made a std::string because two plain character pointers would be compared by
    // address. Setting the flag takes the skipped scene out of the comparison, while gold, streak
    // and battle still count.
    if (GetParam().name == std::string("CutScene")) now.isSceneNew = true;  // any key skips it
    EXPECT_EQ(now, before);
}

// The row's name becomes part of the test's name, so it has to be unique and free of spaces.
INSTANTIATE_TEST_SUITE_P(EachScreen, OverBattle, testing::ValuesIn(kScreens),
                         [](const auto& info) { return std::string(info.param.name); });

}  // namespace QProject
