/*
 * Brings a game session up to the world map for tests that type console lines. The constructor
 * loads the first scene, installs the console and runs frames until the map is reached with
 * nothing loading. Run then splits a line at spaces and returns its reply.
 */
#pragma once

#include <gtest/gtest.h>

#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Text.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"
#include "tools/FastPlay.h"

namespace QProject {

/// The game as it ships, on its world map, in developer mode.
class Console : public testing::Test {
protected:
    explicit Console(bool isDeveloper = true) : session(Online()) {
        FastPlay::isWanted() = isDeveloper;
        scenes().load("Splash");
        FastPlay::Install();
        // The bound turns a start that hangs into a failed check instead of an endless loop.
        for (int i = 0; i < 1500 && !IsOnMap(); ++i) session.frame();
        EXPECT_TRUE(IsOnMap());
    }
    static RunProfile Online() {
        RunProfile profile;
        profile.network.isReachable = true;
        return profile;
    }
    static bool IsOnMap() {
        const Handle<QSystem> system = QSystem::instance();
        return system && system->gameCurState() == GameState::GAME_STATE_MAP &&
               !LoadingManager::instance()->CurrentLoading();
    }
    static std::string Run(const std::string& line) { return FastPlay::HandleCheatCommand(split(line, ' ')); }

    // Declared before the session, so it is built first and outlives it.
    ErrorWatch errors;
    Session session;
};

}  // namespace QProject
