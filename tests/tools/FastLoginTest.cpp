/*
 * Takes a session from the splash scene through a fast login: straight into the first battle, then
 * over to the map. At the end the wish for the fast login must be gone.
 */
#include "engine/object/World.h"
#include "tools/FastLogin.h"

#include "tests/tools/ConsoleGame.h"

namespace QProject {
namespace {

TEST(FastLogin, beginsInABattleAndFindsTheMapLater) {
    ErrorWatch errors;
    Session session;
    FastPlay::isWanted() = true;
    FastLogin::Instance()->sceneID = SceneID::Bridge;
    scenes().load("Splash");
    session.frame();
    // After at most 3000 frames the condition is asked once more, so one that never comes true
    // fails the assertion instead of hanging the test.
    const auto runUntil = [&](const auto& isTrue) {
        for (int i = 0; i < 3000 && !isTrue(); ++i) session.frame();
        return isTrue();
    };
    ASSERT_TRUE(runUntil([] { return LoadingManager::instance()->IsNeedTouchToPlay(); }));
    ASSERT_TRUE(runUntil([] {
        LoadingManager::instance()->OnTouchToPlay();
        return QSystem::instance()->state.isGameStarted;
    }));
    EXPECT_EQ(QSystem::instance()->gameCurState(), GameState::GAME_STATE_ACTION_PHRASE);
    EXPECT_EQ(QSystem::instance()->state.curBattleIDSelect, 1);
    EXPECT_EQ(scenes().current().name(), "EVR_Bridge_0001");

    // Leaving the battle is what brings the map in.
    QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    EXPECT_TRUE(runUntil([] {
        return QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP &&
               !LoadingManager::instance()->CurrentLoading();
    }));
    EXPECT_FALSE(FastLogin::IsWanted());
}

}  // namespace
}  // namespace QProject
