#pragma once

#include <gtest/gtest.h>

#include <optional>

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/routine/Task.h"
#include "engine/session/Session.h"
#include "engine/web/Web.h"
#include "net/commands/ServerCommands.h"
#include "net/standin/StandIn.h"
#include "tests/core/GameSystem.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {

/// A game system with a network and an account, whose servers the test provides. It begins on 2026-01-05 at
/// noon, and is watched only after its own login.
class Online : public testing::Test {
protected:
    static RunProfile WithAccount() {
        RunProfile profile;
        profile.services.accountName = "Ada";
        return profile;
    }
    explicit Online(const RunProfile& profile = WithAccount()) : session(profile) {
        log::theLog().clear();
        log::theLog().setPrinting(false);
        game.SetIsNetworkAvailable(true);
    }
    ~Online() override { log::theLog().setPrinting(true); }

    void Install(std::string_view content) {
        StandIn::Install(Json::parse(content));
        PassLogin();
    }
    void PassLogin() { session.frames(130); }
    /// Puts the test in the stand-in's place.
    void AnswerWith(std::function<LocalReply(const WebRequest&)> serve, float seconds = 0) {
        web().setStandIn(std::string(StandIn::kDomain), std::move(serve), seconds);
    }

    /// The reply; `code` tells how it went. The callback must come exactly once, and not at once.
    template <class Reply>
    Reply Ask(const ServerCommand<Reply>& command) {
        const auto replies = std::make_shared<List<Reply>>();
        command.SendCommand([this, replies](int ended, const Reply& reply) {
            code = ended;
            replies->add(reply);
        });
        EXPECT_TRUE(replies->empty());
        session.frames(4);
        EXPECT_EQ(replies->size(), 1);
        return replies->empty() ? Reply() : replies->first();
    }
    template <class T>
    T Finish(const Task<T>& task) {
        session.frames(6);
        return task.result();
    }

    ErrorWatch errors;
    Session session;
    QSystem& game = *MakeGameSystem();
    int code = 0;
};

}  // namespace QProject
