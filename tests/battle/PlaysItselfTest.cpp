/*
 * Lets the automatic player take the game from the splash scene into a battle, out of it and into
 * the next, with a limit on the frames that each wait may take.
 */
#include <gtest/gtest.h>

#include <functional>

#include "battle/bot/PlayerAutoPlay.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {
namespace {

/// The whole game as it ships: map, shop, screen before the battle, battle, result, and again.
TEST(PlaysItself, fromOneBattleIntoTheNext) {
    constexpr int kMostFrames = 30'000;
    // Built before the session and so destroyed after it, which puts the session's whole life
    // inside its own.
    const ErrorWatch errors;
    Session session;
    scenes().load("Splash");
    const auto& bot = PlayerAutoPlay::ofMainPlayer();
    bot->isAutoPlayBattle = bot->isAutoProcessMission = true;

    // Both conditions must match isWanted, so a half-changed state satisfies neither true nor
    // false.
    const auto hasBegun = [](bool isWanted) {
        return [isWanted] {
            const auto game = QSystem::instance();
            return game && game->state.isGameStarted == isWanted &&
                   (game->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE) == isWanted;
        };
    };
    const auto reaches = [&](const std::function<bool()>& holds) {
        int frames = 0;
        while (!holds() && ++frames < kMostFrames) session.frame();
        return holds();
    };
    EXPECT_TRUE(reaches(hasBegun(true)));
    const int level = QSystem::instance()->userData.GunLevel();
    EXPECT_GT(level, 1);  // it has been in the shop
    // Without this wait the battle still running would satisfy the next hasBegun(true) at once.
    EXPECT_TRUE(reaches(hasBegun(false)));
    EXPECT_TRUE(reaches(hasBegun(true)));
    EXPECT_GT(QSystem::instance()->userData.BattleCompletedVal().Max(), 0);
}

}  // namespace
}  // namespace QProject
