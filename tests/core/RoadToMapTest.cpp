#include <gtest/gtest.h>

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
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"

namespace {

using namespace QProject;
using engine::clock;

/// The game as it ships, from its first scene on.
class RoadToMap : public testing::Test {
protected:
    Session session;

    static QSystem& Game() { return *QSystem::instance(); }
    static SystemState& State() { return Game().state; }
    static LoadingManager& Loader() { return *LoadingManager::instance(); }

    void Start() {
        log::theLog().clear();
        scenes().load("Splash");
        session.frame();
    }
    /// Runs until the game is in that state and the screen is free again.
    bool Reaches(GameState wanted) {
        constexpr int kMostFrames = 1500;
        for (int i = 0; i < kMostFrames; ++i) {
            session.frame();
            const bool isCovered = TransitionManager::Instance()->fadingTexture->alpha() > 0;
            if (Game().gameCurState() == wanted && !Loader().CurrentLoading() && !isCovered) return true;
        }
        return false;
    }
    /// Runs until the loading waits for the player.
    bool WaitsForTouch() {
        for (int i = 0; i < 1500; ++i) {
            session.frame();
            if (!Loader().touchToPlay->isActive()) continue;
            session.frame();  // the state that was asked for begins
            return true;
        }
        return false;
    }
    void GoToMap() {
        Start();
        ASSERT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    }
    /// A battle in the tower's scene, which the table leads to a scene of that name.
    void EnterBattle(const std::string& sceneName) {
        auto table = Shared<ConfigLoadScene>::make();
        table->LoadFromString("ID\tstrSceneID\tSceneName\tBundleName\n23\tWinter_Town\t" + sceneName +
                              "\t\n");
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
    EXPECT_EQ(Loader().GetLoadingScene(), SceneID::End);
    for (const char* line : {"GAME_STATE_LOADING_MAP after GAME_STATE_CHECK_REQUIREMENT",
                             "GAME_STATE_MAP after GAME_STATE_LOADING_MAP", "Loading Map: step 10",
                             "Loading Map: step 98", "Loading Map: step 100"}) {
        EXPECT_TRUE(log::theLog().contains(line)) << line;
    }
}

TEST_F(RoadToMap, whoHasWonBeforePressesPlay) {
    PlayerPrefs::SetInt("highestMissionWonId", 1);
    Start();
    session.frames(300);
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_CHECK_REQUIREMENT);
    EXPECT_TRUE(Game().IsFirstLoading());
    TransitionManager::Instance()->BtnPlay->click();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_FALSE(Game().IsFirstLoading());
}

TEST_F(RoadToMap, aBattleStartsWhenThePlayerIsReady) {
    GoToMap();
    EnterBattle("Graveyard");
    ASSERT_TRUE(WaitsForTouch());
    EXPECT_EQ(scenes().current().name(), "Graveyard");
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_FALSE(State().isGameStarted);
    EXPECT_EQ(clock().timeScale(), 0);

    // Neither does it start while the game was in the background.
    Game().applicationPaused(true);
    Game().applicationPaused(false);
    EXPECT_EQ(clock().timeScale(), 0);

    Loader().touchToPlay->component<Button>()->click();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));
    EXPECT_TRUE(State().isGameStarted);
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_TRUE(log::theLog().contains("Loading Winter_Town: step 100"));
}

TEST_F(RoadToMap, leavingABattleIsSilentButKeepsThePlayersSwitches) {
    GoToMap();
    EnterBattle("Graveyard");
    ASSERT_TRUE(WaitsForTouch());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));

    Game().SwitchState(GameState::GAME_STATE_IGM);
    session.frames(2);
    EXPECT_EQ(clock().timeScale(), 0);
    Game().SwitchState(GameState::GAME_STATE_LOADING_MAP);
    EXPECT_FALSE(Game().userData.isEnableSoundBG());
    EXPECT_TRUE(Game().userData._isEnableSoundBG);  // what is saved

    ASSERT_TRUE(WaitsForTouch());
    EXPECT_FALSE(Game().userData.isEnableSoundEffect());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_TRUE(Game().userData.isEnableSoundBG());
    EXPECT_TRUE(Game().userData.isEnableSoundEffect());
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(RoadToMap, aBattleThatCannotBeLoadedLeadsBack) {
    GoToMap();
    for (const char* missing : {"", "Nowhere"}) {
        EnterBattle(missing);
        ASSERT_TRUE(WaitsForTouch()) << missing;
        EXPECT_EQ(State().curSceneID, SceneID::Map);
        Loader().OnTouchToPlay();
        EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP)) << missing;
        EXPECT_FALSE(State().isGameStarted);
    }
}

TEST_F(RoadToMap, aBattleWithoutAPlaceIsRefused) {
    GoToMap();
    Game().SetMissiontype(MissionType::RaidBoss_QV2);  // and no boss is there
    Game().SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    session.frame();
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_LOADING_SENCE);
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
}

TEST_F(RoadToMap, theLastSceneAskedForWins) {
    GoToMap();
    EnterBattle("Graveyard");
    for (int i = 0; i < 1500 && Loader().loadingStep < 50; ++i) session.frame();
    Game().SwitchState(GameState::GAME_STATE_LOADING_MAP);
    ASSERT_TRUE(WaitsForTouch());
    EXPECT_EQ(Loader().GetLoadingScene(), SceneID::Map);
    Loader().OnTouchToPlay();
    EXPECT_TRUE(Reaches(GameState::GAME_STATE_MAP));
    EXPECT_FALSE(State().isGameStarted);
}

TEST_F(RoadToMap, theBackgroundHaltsARunningBattle) {
    GoToMap();
    EnterBattle("Graveyard");
    ASSERT_TRUE(WaitsForTouch());
    Loader().OnTouchToPlay();
    ASSERT_TRUE(Reaches(GameState::GAME_STATE_ACTION_PHRASE));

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
    Game().PauseGame();
    Game().DoPreApplicationQuit();
    session.frames(59);
    EXPECT_FALSE(session.isQuitAsked());
    session.frames(3);
    EXPECT_TRUE(session.isQuitAsked());
}

}  // namespace
