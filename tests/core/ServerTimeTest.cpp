/*
 * Checks what the game does with the answers of its servers: the time, the reachability and the
 * offers that depend on the date. A local server replies to every request with the answer and
 * status a test has put into the fixture, and keeps the first line of what was asked. Requests are
 * sent by the login object and answered over the next frames, so each check comes after a few of
 * them. Time taken from a server stays known for the rest of the session, which makes the order of
 * the steps matter.
 */
#include <gtest/gtest.h>

#include "core/system/AdFreeOffer.h"
#include "core/system/FeatureState.h"
#include "core/system/PrivacyPolicy.h"
#include "core/system/QSystem.h"
#include "core/system/ServerLogin.h"
#include "core/texts/ResourceStringController.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/NetworkInfos.h"
#include "net/commands/ServerCommands.h"
#include "tests/core/GameSystem.h"
#include "tests/support/LocalServer.h"

namespace {

using namespace QProject;

// The tests look for this text in the request and in the log, so it must not occur there for
// another reason.
constexpr const char* kKey = "SECRETKEY123";

/// A game whose requests reach a server that gives one answer to everything.
class ServerTime : public testing::Test {
protected:
    static RunProfile Online() {
        RunProfile profile;
        // Real requests are switched on; they reach the local server because the fixture changes
        // the addresses.
        profile.network.isReal = true;
        profile.network.isReachable = true;
        return profile;
    }
    ServerTime() {
        ServerSettings& settings = NetworkInfos::Settings();
        settings.contentServer = settings.timeService = server.address();
        settings.timeServiceKey = kKey;
    }

    // These three come before the server, since its handler reads and writes them. The server in
    // turn comes before the session and so outlives it.
    std::string request;
    std::string answer;
    std::string status = "200 OK";
    LocalServer server{[this](const std::string& asked, const LocalServer::Send& send) {
        // Only the request line is kept, up to the first carriage return; the headers are dropped.
        request = asked.substr(0, asked.find('\r'));
        send(LocalServer::reply(answer, status));
    }};
    Session session{Online()};
    QSystem& game = *MakeGameSystem();
};

TEST_F(ServerTime, anotherServiceTellsItWhenTheGameServerDoesNot) {
    // The good reply must stay last: once a time is known, the replies that bring none could no
    // longer be told by HaveServerTime.
    const struct {
        const char* reply;
        bool isTime;
    } cases[] = {
        {"", false},
        {"<html>", false},
        {R"({"formatted":""})", false},
        {R"({"formatted":"soon"})", false},
        {R"({"formatted":"2026-03-05 10:20:30"})", true},
    };
    for (const auto& [reply, isTime] : cases) {
        answer = reply;
        // The callback is for a login, and a time taken from the other service must not call it.
        game.login.LoginToServer([](const LoginResponse&) { FAIL() << "nobody has logged in"; });
        session.frames(2);
        EXPECT_EQ(ServerConfigManager::HaveServerTime(), isTime) << reply;
        EXPECT_EQ(DailyBonusManager::Instance().isConnectingSV, isTime) << reply;
        EXPECT_EQ(game.features.serverTimeStartPlayingGame != 0, isTime) << reply;
    }
    EXPECT_EQ(request,
              "GET /v2/get-time-zone?key=SECRETKEY123&format=json&by=zone&zone=Europe%2FLondon HTTP/1.1");
    // Seconds are left out because the clock has moved on by some frames since the reply.
    EXPECT_EQ(ServerConfigManager::Now().write("yyyy-MM-dd HH:mm"), "2026-03-05 10:20");
    EXPECT_EQ(DailyBonusManager::Instance().realDateTime, Date(2026, 3, 5, 10, 20, 30));
    EXPECT_TRUE(ServerConfigManager::IsLogged());

    // Full days since the first time told, not dates.
    game.login.InitWithServerTime(Date(2026, 3, 7, 10, 20, 29));
    EXPECT_EQ(game.features.playingTimeInDay, 1);
}

TEST_F(ServerTime, theKeyStaysSecret) {
    status = "403 Forbidden";
    game.login.GetServerTimeOnly();
    session.frames(2);
    EXPECT_NE(request, "");
    // A refused request is the case in which an address is likely to be logged, and the key is
    // part of it.
    EXPECT_FALSE(log::theLog().contains(kKey));

    request.clear();
    // Without a key nothing is sent at all, so the emptied request stays empty.
    NetworkInfos::Settings().timeServiceKey.clear();
    game.login.GetServerTimeOnly();
    session.frames(2);
    EXPECT_EQ(request, "");
}

TEST_F(ServerTime, theServicesSayWhetherTheyAreUp) {
    // The word is found inside a longer answer but not in capitals. The last row sets the two
    // checks apart: a server error passes at the start and fails later.
    const struct {
        const char* status;
        const char* answer;
        bool atStart, later;
    } cases[] = {
        {"200 OK", "all alive and well", true, true},
        {"200 OK", "ALIVE", false, false},
        {"500 Broken", "", true, false},  // at the start only a clear no counts
    };
    EXPECT_FALSE(game.isNetworkAvailable());
    for (const auto& [status, answer, atStart, later] : cases) {
        // The names bound by the loop hide the fixture's members, hence this.
        this->status = status;
        this->answer = answer;
        game.login.CheckInternetConnection();
        session.frames(2);
        EXPECT_EQ(game.isNetworkAvailable(), atStart) << status << answer;

        // Starts at -1 so that a callback that never came differs from both true and false.
        int told = -1;
        game.login.QuickCheckNetworkShell(game.object(), [&](bool isUp) { told = isUp; });
        // With no owner the answer must be dropped, although the request is the same.
        game.login.QuickCheckNetworkShell(nullptr, [&](bool) { FAIL() << "for an owner that is gone"; });
        session.frames(2);
        EXPECT_EQ(told, later) << status << answer;
        EXPECT_EQ(game.isNetworkAvailable(), later) << status << answer;
    }
}

TEST_F(ServerTime, anOfferWithoutAdsBeginsOnceWithIt) {
    // The server's time is not known yet, so the thirty days cannot begin; the offer waits for it.
    game.adFree.SubscriptionAdsOffer_Register(30);
    game.adFree.CheckStatusSubscriptionAdsOffer();  // the next game entry finds it still waiting
    session.frames(3);
    EXPECT_FALSE(game.adFree.IsSubscriptionAdsOffer());

    // Thirty days from 1 March end on 31 March: the evening of the 30th is inside, 1 April is not.
    // Had the second check begun the offer again, it would last longer.
    ServerConfigManager::SetServerTime(Date(2026, 3, 1));
    session.frames(3);
    EXPECT_TRUE(game.adFree.IsSubscriptionAdsOffer());
    ServerConfigManager::SetServerTime(Date(2026, 3, 30, 23));
    EXPECT_TRUE(game.adFree.IsSubscriptionAdsOffer());
    ServerConfigManager::SetServerTime(Date(2026, 4, 1));
    EXPECT_FALSE(game.adFree.IsSubscriptionAdsOffer());
    // An offer that has run out must not be wiped, as the time set back to 30 March makes it valid
    // again.
    game.adFree.CheckStatusSubscriptionAdsOffer();
    session.frames(3);
    ServerConfigManager::SetServerTime(Date(2026, 3, 30));  // the clock was ahead
    EXPECT_TRUE(game.adFree.IsSubscriptionAdsOffer());
}

TEST_F(ServerTime, moreDaysWithoutAdsFollowThoseThatAreLeft) {
    const Date begin(2026, 3, 1);
    const auto buyTwo = [&] {
        for (int time = 0; time < 2; ++time) game.adFree.SubscriptionAdsOffer_Extend(7);
    };
    // Three days are left at the start. Two purchases before the time is known and two after it
    // add 4 times 7, which gives 31 days in all.
    game.userData.subscriptionAdsOfferEndTime = begin.addDays(3).toFileTime(engine::clock().zone());
    buyTwo();
    session.frames(3);
    ServerConfigManager::SetServerTime(begin);
    session.frames(3);
    buyTwo();
    session.frames(3);
    // Day 30 lies within the 31 days and day 32 behind them, so a lost purchase or one counted
    // twice would show.
    ServerConfigManager::SetServerTime(begin.addDays(30));
    EXPECT_TRUE(game.adFree.IsSubscriptionAdsOffer());
    ServerConfigManager::SetServerTime(begin.addDays(32));
    EXPECT_FALSE(game.adFree.IsSubscriptionAdsOffer());
}

TEST(PrivacyPolicy, opensInThePlayersLanguage) {
    Session session;
    EXPECT_EQ(PolicyAddress(int(Language::Russian)), "");  // no page is set up
    NetworkInfos::Settings().policyPage = "https://policy.example";
    EXPECT_EQ(PolicyAddress(int(Language::Russian)), "https://policy.example/?lang=RU");
    EXPECT_EQ(PolicyAddress(int(Language::Indonesian)), "https://policy.example/?lang=ID");
    // A number that is no language still gives an address, with None in place of the code.
    EXPECT_EQ(PolicyAddress(99), "https://policy.example/?lang=None");
}

}  // namespace
