/*
 * Plays the shipped game frame by frame along its main road: splash, map, loading, battle and
 * back. Changes of state are asked for with SwitchState and take effect over many frames, so
 * helpers run the session until the wanted state or the prompt to touch appears. A loaded scene
 * waits behind that prompt with the clock halted until the player answers. Further tests take away
 * a scene, a file or a boss and expect the game to find its way back to the map, with the errors
 * on that way announced beforehand.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "battle/Gameplay.h"
#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigLoadScene.h"
#include "core/GameDirector.h"
#include "core/loading/Loading.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "tests/support/ErrorWatch.h"
#include "ui/dialogs/QMessageBox.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace {

using namespace QProject;
using engine::clock;

/// The game as it ships, from its first scene on.
class RoadToMap : public testing::Test {
protected:
    explicit RoadToMap(const RunProfile& profile = {}) : session(profile) {}

    // Declared before the session, so it is built earlier and outlives it, and covers the
    // session's start and end too.
    ErrorWatch errors;
    Session session;

    static QSystem& Game() { return *QSystem::instance(); }
    static SystemState& State() { return Game().state; }
    static LoadingManager& Loader() { return *LoadingManager::instance(); }

    void Start() {
        // The log is shared by the whole process; emptied here, it later answers only for this
        // run.
        log::theLog().clear();
        scenes().load("Splash");
        session.frame();
    }
    /// Runs until the game is in that state and the screen is free again.
    bool Reaches(GameState wanted) {
        // A bound on the wait, so that a game that gets stuck fails the test instead of hanging
        // it.
        constexpr int kMostFrames = 1500;
        for (int i = 0; i < kMostFrames; ++i) {
            session.frame();
            const bool isCovered = TransitionManager::Instance()->fadingTexture->alpha() > 0;
            // The state alone is not enough, since it can be reached while the loading or the
            // fading picture still covers the screen.
            if (Game().gameCurState() == wanted && !Loader().CurrentLoading() && !isCovered) return true;
        }
        return false;
    }
    /// Runs until the loading waits for the player.
    bool WaitsForTouch() {
        for (int i = 0; i < 1500; ++i) {
            session.frame();
            // The prompt is the sign that loading is done; nothing goes on until OnTouchToPlay is
            // called or the button is clicked.
            if (!Loader().touchToPlay->isActive()) continue;
            session.frame();  // the state that was asked for begins
            return true;
        }
        return false;
    }
    void GoToMap() {
        Start();
        // A failed ASSERT leaves only this function, which must return void for it. The calling
        // test runs on with the failure recorded.
        ASSERT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    }
    void EnterBattle(int mission = 1) {
        // Battle and mission type are set before the switch, because loading goes by them. The
        // call only asks for the battle; WaitsForTouch has to follow.
        State().curBattleIDSelect = mission;
        Game().SetMissiontype(MissionType::Normal);
        Game().SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    }
    /// The loading tells the player that it has failed, and goes on to the map.
    void ExpectWayBack() {
        // Announced before the frames that raise it.
        errors.expect("can't be loaded");
        ASSERT_TRUE(WaitsForTouch());
        // The target is the map already while the prompt is still up, so the touch leads there and
        // not into a battle.
        EXPECT_EQ(State().curSceneID, SceneID::Map);
        Loader().OnTouchToPlay();
        EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
        EXPECT_FALSE(State().isGameStarted);
        EXPECT_TRUE(QMessageBox::isMessageBoxShowing());
    }
    /// A battle in the tower's scene, which the table leads to a scene of that name.
    void EnterBattle(const std::string& sceneName) {
        auto table = Shared<ConfigLoadScene>::make();
        // The only row leads Winter_Town to the given scene and leaves the bundle blank. An empty
        // name leaves that column blank too.
        table->LoadFromString("ID\tstrSceneID\tSceneName\tBundleName\n23\tWinter_Town\t" + sceneName +
                              "\t\n");
        // Takes the place of the shipped table, so it must happen before the switch that starts
        // loading. A later call replaces it again.
        ConfigManager::instance().Store("_configLoadScene", Hold(table));
        State().curBattleIDSelect = 20;
        Game().SetMissiontype(MissionType::Extreme);
        Game().SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    }
};

TEST_F(RoadToMap, aNewPlayerIsLedThere) {
    Start();
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_SPLASH);
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_EQ(scenes().current().name(), "Map");
    EXPECT_EQ(GameDirector::Instance()->GameState, CoreGameState::WorldMap);
    // End stands for no scene being loaded.
    EXPECT_EQ(Loader().GetLoadingScene(), SceneID::End);
    // Only the presence of these lines is checked, not their order.
    for (const char* line : {"GAME_STATE_LOADING_MAP after GAME_STATE_CHECK_REQUIREMENT",
                             "GAME_STATE_MAP after GAME_STATE_LOADING_MAP", "Loading Map: step 10",
                             "Loading Map: step 98", "Loading Map: step 100"}) {
        EXPECT_TRUE(log::theLog().contains(line)) << line;
    }
}

TEST_F(RoadToMap, whoHasWonBeforePressesPlay) {
    // Has to be stored before the first scene runs, as it decides whether the game waits for the
    // button.
    PlayerPrefs::SetInt("highestMissionWonId", 1);
    Start();
    // A new player would be led on without a click; here the game must still be waiting after all
    // these frames.
    session.frames(300);
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_CHECK_REQUIREMENT);
    EXPECT_TRUE(Game().IsFirstLoading());
    TransitionManager::Instance()->BtnPlay->click();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_FALSE(Game().IsFirstLoading());
}

TEST_F(RoadToMap, effectsOfHitsAreReadyBeforeTheFirstBattle) {
    GoToMap();
    // Copies carry the ending (Clone), so finding them below the pool shows that they were made
    // before any battle was entered.
    const SceneObject& pool = Pool::named("EffectPoolManager")->object();
    for (const char* effect : {"HeadBurst(Clone)", "BulletHitIron(Clone)"})
        EXPECT_TRUE(pool.findDeep(effect)) << effect;
}

TEST_F(RoadToMap, aBattleStartsWhenThePlayerIsReady) {
    GoToMap();
    EnterBattle();
    ASSERT_TRUE(WaitsForTouch());
    EXPECT_EQ(scenes().current().name(), "EVR_Hospital_001");
    // The battle's state is reached behind the prompt, so isGameStarted and the clock tell whether
    // it really runs.
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_FALSE(State().isGameStarted);
    EXPECT_EQ(clock().timeScale(), 0);

    // Neither does it start while the game was in the background.
    Game().applicationPaused(true);
    Game().applicationPaused(false);
    EXPECT_EQ(clock().timeScale(), 0);

    // Clicks the real button, which also proves that it is connected to OnTouchToPlay.
    Loader().touchToPlay->component<Button>()->click();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));
    EXPECT_TRUE(State().isGameStarted);
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_TRUE(log::theLog().contains("Loading Hospital: step 100"));
}

TEST_F(RoadToMap, leavingABattleIsSilentButKeepsThePlayersSwitches) {
    GoToMap();
    EnterBattle();
    ASSERT_TRUE(WaitsForTouch());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));

    // Opening the menu halts the clock, and leaving from there must still bring it back to 1 in
    // the end.
    Game().SwitchState(GameState::GAME_STATE_IGM);
    session.frames(2);
    EXPECT_EQ(clock().timeScale(), 0);
    Game().SwitchState(GameState::GAME_STATE_LOADING_MAP);
    // The getter reports silence while the stored field keeps the player's choice. Saving the
    // getter's answer here would switch the music off for good.
    EXPECT_FALSE(Game().userData.isEnableSoundBG());
    EXPECT_TRUE(Game().userData._isEnableSoundBG);  // what is saved

    ASSERT_TRUE(WaitsForTouch());
    // The silence lasts through the prompt and ends only on the map.
    EXPECT_FALSE(Game().userData.isEnableSoundEffect());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_TRUE(Game().userData.isEnableSoundBG());
    EXPECT_TRUE(Game().userData.isEnableSoundEffect());
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(RoadToMap, noZombieComesToABattleThatIsLeft) {
    GoToMap();
    EnterBattle(4);
    ASSERT_TRUE(WaitsForTouch());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));

    const Handle<Gameplay> battle = Gameplay::instance();
    // Ends the opening countdown and wins at once, while calls for later waves are still pending.
    battle->EndGuiCooldown(0);
    battle->DoWin();
    session.frames(5);  // a wave that was called before begins after all
    Game().SwitchState(GameState::GAME_STATE_LOADING_MAP);
    // From step 3 on the zombies count as sent away, and none may appear after it.
    const auto areSentAway = [] { return Loader().loadingStep == 3; };
    for (int i = 0; i < 300 && !areSentAway(); ++i) session.frame();
    ASSERT_TRUE(areSentAway());
    // The handle turns false when the battle object is destroyed, which ends the loop. At fifty
    // times the speed, waves planned for much later fall due within these frames.
    for (clock().setTimeScale(50); battle; session.frame())  // all the others would be due by now
        ASSERT_TRUE(Game().RovivuPool()->GetRovivus().empty()) << "at step " << Loader().loadingStep;
}

TEST_F(RoadToMap, aBattleThatCannotBeLoadedLeadsBack) {
    GoToMap();
    // Both messages are announced once, ahead of all three scenes.
    errors.expect("Nowhere");
    errors.expect("a loading step");
    for (const char* scene : {"", "Nowhere", "Graveyard"}) {  // the last one holds no battle
        SCOPED_TRACE(scene);
        EnterBattle(scene);
        // Ends on the map, which is where the next turn of the loop has to begin.
        ExpectWayBack();
    }
}

/// The same game with one file of its content gone.
class RoadWithout : public RoadToMap, public testing::WithParamInterface<const char*> {
protected:
    // GetParam is static, so it can be used before the bases are built.
    RoadWithout() : RoadToMap(Without(GetParam())) {}
    // The session still lives in this body, so its profile can name the copied folder.
    ~RoadWithout() override { removePath(session.profile().contentFolder); }

    static RunProfile Without(const std::string& file) {
        RunProfile profile;
        // A fresh profile points to the shipped content. That path is kept before the temporary
        // folder replaces it, and only the copy loses a file.
        const std::string whole = profile.contentFolder;
        profile.contentFolder = createTemporaryFolder();
        std::filesystem::copy(whole, profile.contentFolder, std::filesystem::copy_options::recursive);
        // Removing reports false for a file that is not there, so a renamed prefab fails here
        // instead of testing a complete game.
        EXPECT_TRUE(std::filesystem::remove(profile.contentFolder + "/" + file));
        return profile;
    }
};

TEST_P(RoadWithout, aBattleWhoseSetUpFailsLeadsBack) {
    GoToMap();
    errors.expect("a loading step");
    errors.expect("Cannot find zombie");
    errors.expect("Gameplay.created");
    EnterBattle();
    // The scene itself loads in this case; it is the set-up of player or zombies that fails, and
    // the way back is the same.
    ExpectWayBack();
}

INSTANTIATE_TEST_SUITE_P(File, RoadWithout,
                         testing::Values("Prefab/Player/Player.template.json",
                                         "Prefabs/Zombies/Homeless.template.json"));

TEST_F(RoadToMap, aBattleWithoutAPlaceIsRefused) {
    GoToMap();
    Game().SetMissiontype(MissionType::RaidBoss_QV2);  // and no boss is there
    errors.expect("has no scene");
    Game().SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    // One frame later the state is still the loading one, so the refusal does not happen inside
    // the switch.
    session.frame();
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_LOADING_SENCE);
    // No touch is given, unlike after a failed loading: this way back needs none.
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
}

TEST_F(RoadToMap, theLastSceneAskedForWins) {
    GoToMap();
    EnterBattle();
    // Lets the battle load about halfway, so that the map is asked for in the middle of it.
    for (int i = 0; i < 1500 && Loader().loadingStep < 50; ++i) session.frame();
    Game().SwitchState(GameState::GAME_STATE_LOADING_MAP);
    ASSERT_TRUE(WaitsForTouch());
    // The prompt now belongs to the map, and the battle asked for first is never started.
    EXPECT_EQ(Loader().GetLoadingScene(), SceneID::Map);
    Loader().OnTouchToPlay();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_FALSE(State().isGameStarted);
}

TEST_F(RoadToMap, theBackgroundHaltsARunningBattle) {
    GoToMap();
    EnterBattle();
    ASSERT_TRUE(WaitsForTouch());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));

    // Coming back does not resume a running battle: it is found in the menu with the clock at 0
    // and goes on only after a switch.
    Game().applicationPaused(true);
    Game().applicationPaused(false);
    session.frames(2);
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_IGM);
    EXPECT_EQ(clock().timeScale(), 0);

    Game().SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
    session.frames(2);
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(RoadToMap, quittingWorksWhileTheGameIsHalted) {
    GoToMap();
    // The game is halted first, so a delay counted in game time would never end.
    Game().PauseGame();
    Game().DoPreApplicationQuit();
    // The quit comes after about sixty frames: not yet after 59, but by 62.
    session.frames(59);
    EXPECT_FALSE(session.isQuitAsked());
    session.frames(3);
    EXPECT_TRUE(session.isQuitAsked());
}

}  // namespace
