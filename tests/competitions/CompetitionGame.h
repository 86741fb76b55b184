/*
 * Gives tests a logged-in player and a server clock that they move by hand. The constructor lets
 * the login finish before it sets the time and the won missions; after that a test calls Pass to
 * let a season go on.
 */
#pragma once

#include <gtest/gtest.h>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "net/standin/StandIn.h"
#include "tests/core/GameSystem.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {

/// A player who has won 40 missions, online, without any screen. The server's clock goes only by its own.
class CompetitionGame : public testing::Test {
protected:
    static constexpr int kMissions = 40;

    CompetitionGame() {
        log::theLog().setPrinting(false);
        StandIn::Install();
        session.frames(130);  // the login
        ServerConfigManager::SetServerTime(StandIn::Now());
        game->SetIsNetworkAvailable(true);
        User().battleCompleted.Init({1, kMissions});
        for (const EventID event : {EventID::BULLET_RUSH, EventID::SURVIVAL_CUP, EventID::ULTIMATE_STREAK})
            PassSystem::Run(event).done_CheckDataEvent = true;
    }

    ~CompetitionGame() override { log::theLog().setPrinting(true); }

    void Pass(Span time) {
        ServerConfigManager::SetServerTime(ServerConfigManager::Now() + time);
        // The remaining times don't follow the clock by themselves, so each event has to work its
        // own out again.
        for (const EventID event : {EventID::BULLET_RUSH, EventID::SURVIVAL_CUP, EventID::ULTIMATE_STREAK})
            PassSystem::RecalculateRemainingTime(event);
    }

    // Declared first, so it is built before the session and the game and outlives them both.
    ErrorWatch errors;
    // The network must be reachable from the first frame on, because the login runs in the
    // constructor's body.
    Session session{[] {
        RunProfile profile;
        profile.network.isReachable = true;
        return profile;
    }()};
    Handle<QSystem> game = MakeGameSystem();
};

}  // namespace QProject
