/*
 * Runs the game system without a stored player and drives it by frames, calls and a server clock.
 * Requests to change state wait for the next frame, whereas halting and changing the speed act at
 * once on the engine's clock. Played minutes, the chosen speed and the marks of skipped popups are
 * read back from the stored preferences. The times in the tests count 60 frames as one second.
 */
#include <gtest/gtest.h>

#include "core/GameDirector.h"
#include "core/NewDayController.h"
#include "core/TimeScaleManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/offers/ServerConfigManager.h"
#include "tests/core/GameSystem.h"

namespace {

using namespace QProject;
using engine::clock;

/// The game system alone, without a saved game.
class GameSystem : public testing::Test {
protected:
    Session session;
    // Declared after the session because the object is created in its world.
    QSystem& game = *MakeGameSystem();
};

TEST_F(GameSystem, severalRequestsEndInTheLastOne) {
    session.frame();
    EXPECT_EQ(game.gameCurState(), GameState::GAME_STATE_SPLASH);  // the first frame only prepares
    game.SwitchState(GameState::GAME_STATE_IGM);
    game.SwitchState(GameState::GAME_STATE_CHECK_REQUIREMENT);
    session.frame();
    EXPECT_EQ(game.gameCurState(), GameState::GAME_STATE_CHECK_REQUIREMENT);
    // The old state is SPLASH and not IGM: the first request was replaced before it was ever
    // entered.
    EXPECT_EQ(game.state.gameOldState, GameState::GAME_STATE_SPLASH);
}

TEST_F(GameSystem, countsMinutesToTheNearestOne) {
    session.frames(60 * 59);
    game.applicationPaused(true);  // a minute less a second, or so
    EXPECT_EQ(game.state.playingTimeInMin, 1);
    session.frames(60 * 29);  // in the background
    game.applicationPaused(false);
    // 29 seconds alone round to no minute, so the total stays at 1. Had the 29 seconds in the
    // background counted too, 58 would have rounded up to a second minute.
    session.frames(60 * 29);
    game.applicationPaused(true);
    EXPECT_EQ(game.state.playingTimeInMin, 1);
    EXPECT_EQ(PlayerPrefs::GetLong("playingTimeInMin"), 1);
}

TEST_F(GameSystem, aSecondHaltKeepsTheLastSpeed) {
    clock().setTimeScale(0.5f);
    game.PauseGame();
    // The clock already stands at 0 here; storing that as the last speed would lose the 0.5.
    game.PauseGame();
    EXPECT_EQ(game.state.curTimeScale, 0.5f);
    EXPECT_EQ(clock().timeScale(), 0);
    game.ResumeGame();
    // Resuming goes to normal speed and not back to the remembered 0.5.
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(GameSystem, speedsFollowEachOther) {
    TimeScaleManager& speeds = *TimeScaleManager::instance();
    // From an unlisted speed the first switch leads to 2, and after that 1 and 2 take turns.
    TimeScaleManager::CurrentSpeedInHomeScene() = 1.5f;  // not in the list
    for (const float next : {2.0f, 1.0f, 2.0f}) {
        speeds.ToggleHomeSceneSpeedMode();
        EXPECT_EQ(clock().timeScale(), next);
        EXPECT_EQ(PlayerPrefs::GetFloat("pref_currentSpeedInHomeScene"), next);
    }
    // The speed of the home scene, now 2, does not carry over into battle.
    EXPECT_EQ(speeds.GetBattleTimeScale(), 1);
}

TEST_F(GameSystem, aNewDayBeginsByTheServersDate) {
    game.object().add<NewDayController>();
    game.userData.lastLocalTimePlaying = Date(2026, 3, 1, 9).ticks();
    game.userData.freeCashShopbankCount = 3;
    PlayerPrefs::SetInt("skiptoday_eventpopup4", 1);
    PlayerPrefs::SetInt("skiptoday_eventpopup5", 1);

    session.frames(5);
    EXPECT_EQ(game.userData.freeCashShopbankCount, 3);  // no server, no new day
    ServerConfigManager::SetServerTime(Date(2026, 3, 1, 23, 59, 58));
    // Half a second: the server's clock is still on the day of the last play, so nothing may be
    // reset.
    session.frames(30);
    game.CheckNewDayLocal();
    EXPECT_FALSE(game.features.IsNewDay);
    EXPECT_EQ(game.userData.freeCashShopbankCount, 3);

    // Three more seconds carry the clock past midnight, which was two seconds away when the time
    // was set.
    session.frames(180);
    EXPECT_EQ(game.userData.freeCashShopbankCount, 0);
    // A fresh count shows whether the reset happens again on later frames of the same day.
    game.userData.freeCashShopbankCount = 1;
    session.frames(180);
    EXPECT_EQ(game.userData.freeCashShopbankCount, 1);  // once

    game.CheckNewDayLocal();
    EXPECT_TRUE(game.features.IsNewDay);
    // Only one of the two marks is cleared by the new day.
    EXPECT_FALSE(PlayerPrefs::HasKey("skiptoday_eventpopup4"));
    EXPECT_TRUE(PlayerPrefs::HasKey("skiptoday_eventpopup5"));
}

TEST(GameDirector, theFirstOneStays) {
    Session session;
    const Handle<GameDirector> first = GameDirector::Instance();
    const Handle<SceneObject> second = create("Second");
    second->add<GameDirector>();
    // The whole second object is gone as soon as the component is added, without a frame in
    // between.
    EXPECT_FALSE(second);
    EXPECT_EQ(GameDirector::Instance(), first);
}

}  // namespace
