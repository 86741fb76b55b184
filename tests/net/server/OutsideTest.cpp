/*
 * Puts the test in the place of outside web services and checks how the game's clients take good,
 * bad and late replies. The fixture logs in against empty content first and then takes the servers
 * over, so requests to the test's host land in `sent` and get the reply and delay that were set
 * last. Sixty frames make one second, which is how a test waits past a time limit. The last three
 * tests need no replies of their own and use the plain fixture.
 */
#include "core/TimeScaleManager.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/device/DeepLinks.h"
#include "engine/time/Clock.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/HttpClient.h"
#include "net/RealTimeController.h"
#include "net/functions/QDatabaseServer.h"
#include "services/platform/QAppLinkManager.h"
#include "tests/net/server/Online.h"

namespace {

using namespace QProject;
using engine::clock;

/// Servers that the test speaks for.
class OutsideServers : public Online {
protected:
    OutsideServers() {
        Install("{}");
        AnswerAfter(0);
    }
    // The lambda reads `answer` when it serves, so a test can change the reply alone; a new delay
    // needs another call.
    void AnswerAfter(float seconds) {
        AnswerWith([this](const WebRequest& request) { return sent.add(request), answer; }, seconds);
    }
    const std::string host = "a.standin.invalid";
    List<WebRequest> sent;
    LocalReply answer;
};

TEST_F(OutsideServers, theTrustedClockTriesEachAddressAndPausesBetweenRounds) {
    RealTimeController& time = *RealTimeController::Instance();
    time.urls = {"elsewhere", host};
    answer.headers.set("DATE", "yesterday");
    // Four seconds hold a single round. The first address doesn't reach the test and the second
    // replies with an unreadable date, so one request arrives and the time stays at 0.
    session.frames(4 * 60);
    EXPECT_EQ(sent.size(), 1);
    EXPECT_FALSE(time.Verified());
    EXPECT_EQ(time.RealTimestampSec(), 0);

    // A readable date lets a later round succeed. The bound of ten seconds makes a clock that is
    // never verified fail below instead of hanging the test.
    answer.headers.set("DATE", "Sat, 01 Mar 2025 10:00:00 GMT");
    while (!time.Verified() && clock().realTime() < 10) session.frame();
    // 150 frames are 2.5 seconds. They count although the game's time is stopped, and the clock
    // shows the two whole ones.
    clock().setTimeScale(0);
    session.frames(150);
    EXPECT_EQ(time.Now(), Date(2025, 3, 1, 10, 0, 2));
    // Cheat times add up: 3000 + 600 = 3600 seconds, so the clock is one hour ahead and the sum is
    // stored.
    time.SetCheatTime(3000);
    time.SetCheatTime(600);
    EXPECT_EQ(time.Now(), Date(2025, 3, 1, 11, 0, 2));
    EXPECT_EQ(PlayerPrefs::GetString("EST_cheattime"), "3600");
    // Zero clears the sum.
    time.SetCheatTime(0);
    EXPECT_EQ(time.GetCheatTime(), "0");
}

// The replies after 29 and 31 seconds enclose the time limit. A 500 goes to OnError with its body;
// a 404 and a time-out go to OnHttpError with an empty Response.
TEST_F(OutsideServers, callsOfFunctionsEndInOneOfThreeWays) {
    const struct {
        int status;
        float seconds;
        const char* ends;
    } cases[] = {{200, 29, "response body"}, {500, 0, "error body"}, {404, 0, "http "}, {200, 31, "http "}};
    // With the game's time stopped, the last case can time out only if the limit runs on unscaled
    // time.
    clock().setTimeScale(0);
    for (const auto& [status, seconds, ends] : cases) {
        answer = {status, "body"};
        AnswerAfter(seconds);
        std::string told;
        // The third argument is filled only for status 200, and just those requests must carry the
        // auth-token header.
        const auto request = Shared<QRequest>::make(MethodType::Put, host, status == 200 ? "secret" : "");
        request->AddField("list_inbox", "7,9");
        request->OnResponse = [&](const QRequest& ended) { told += "response " + ended.Response; };
        request->OnError = [&](const QRequest& ended) { told += "error " + ended.Response; };
        request->OnHttpError = [&](const QRequest& ended) { told += "http " + ended.Response; };
        QDatabaseServer::GetInstance()->CreateRequest(request);
        // One second more than the delay, so a late reply has come too. As `told` is appended to,
        // a second callback would spoil the comparison.
        session.frames(int(seconds + 1) * 60);
        EXPECT_EQ(told, ends);
        EXPECT_EQ(sent.last().body, R"({"list_inbox":"7,9"})");
        EXPECT_EQ(*sent.last().headers.find("x-game-os"), "Android");
        EXPECT_EQ(sent.last().headers.find("auth-token") != nullptr, status == 200);
    }
}

// RequestDataPOSTResponseJson reports a code either way: 1 for JSON in time, 902 for other text, a
// 500 or a reply past the limit between 14 and 16 seconds. SendCmdPost calls back on success only.
TEST_F(OutsideServers, plainPostsCallBackAsTheyPromise) {
    const struct {
        LocalReply reply;
        float seconds;
        int code;
    } cases[] = {
        {{200, "{}"}, 14, 1}, {{200, "<html>"}, 0, 902}, {{500, "{}"}, 0, 902}, {{200, "{}"}, 16, 902}};
    HttpClient& client = *HttpClient::instance();
    EventStatics::Servers() = {host, "8087", host, "1"};
    for (const auto& [reply, seconds, expected] : cases) {
        answer = reply;
        AnswerAfter(seconds);
        List<int> codes;
        int conversions = 0;
        client.RequestDataPOSTResponseJson(host, "80", "api", {}, "",
                                           [&](int ended, const Json&) { codes.add(ended); });
        client.SendCmdPost(Json::object(), [&](const Json&) { ++conversions; });
        session.frames(int(seconds + 1) * 60);
        EXPECT_EQ(codes, List<int>{expected});
        EXPECT_EQ(conversions, expected == 1);
        EXPECT_FALSE(client.isRunning || client.isRequestingDataPOST);
    }
    // Each case sends two requests in the order of the calls, so these two belong to the first
    // case.
    EXPECT_EQ(sent[0].address, "http://a.standin.invalid:80/api");
    EXPECT_EQ(sent[1].address, "http://a.standin.invalid:8087");
}

TEST_F(OutsideServers, postsOfBytesCallBackOnce) {
    const struct {
        LocalReply reply;
        float seconds;
        const char* told;
    } cases[] = {{{200, "\xff"}, 14, "1 \xff"}, {{500, "x"}, 0, "902 "}, {{200, "x"}, 16, "902 "}};
    HttpClient& client = *HttpClient::instance();
    NetworkInfos::Settings().olderLogicServer = host;
    std::string told;
    const auto note = [&](int ended, const std::string& bytes) { told += format("{0} ", ended) + bytes; };
    for (const auto& [reply, seconds, expected] : cases) {
        answer = reply;
        AnswerAfter(seconds);
        told.clear();
        // The routine is started directly, so the test sets the start time and the busy flag
        // itself; the routine must lower the flag when it ends.
        client.elapsedTimeDataPOST = TimeScaleManager::UnScaledTime();
        client.isRequestingDataPOST = true;
        client.start(client._RequestDataPOSTResponseBinary(3, "\x80", note, false));
        session.frames(int(seconds + 1) * 60);
        EXPECT_EQ(told, expected);
        EXPECT_FALSE(client.isRunning || client.isRequestingDataPOST);
    }
    EXPECT_EQ(sent[0].address + " " + sent[0].body, "http://a.standin.invalid:8007 \x80");
    EXPECT_EQ(*sent[0].headers.find("Method"), "POST");

    // The developer's own machine is out of reach. Queued commands wait for that post, and are then dropped.
    errors.expect("Requesting url (POST): 127.0.0.1 port 8081");
    told.clear();
    client.PostServer("a", note);
    client.PushCmd(1, "b", note);
    session.frames(5);
    // Both calls share one callback, so a single "902 " shows that only one of them was told.
    EXPECT_EQ(told, "902 ");
    EXPECT_TRUE(client.poolCmds.empty());
    EXPECT_EQ(sent.size(), 3);
}

TEST_F(Online, theServersTimeHasThreeForms) {
    using Server = ServerConfigManager;
    for (const char* text : {"\"2025/03/01 10:00:00\"", "2025-03-01 10:00:00", "2025.03.01 10:00:00"}) {
        EXPECT_TRUE(Server::GetServerTimeOnly(text, Server::dateTimeFormat));
        EXPECT_EQ(Server::servertime(), text);
    }
    // A refused text leaves the last good time in place, as the date made from `then` shows below.
    for (const char* text : {"01/03/2025 10:00", "1969/12/31 23:59:59", "9998/01/01 00:00:00"})
        EXPECT_FALSE(Server::GetServerTimeOnly(text, Server::dateTimeFormat)) << text;
    const std::int64_t then = Server::lServerTime();
    session.frames(5 * 60 + 50);
    // 350 frames are 5.83 seconds, of which the whole ones count: 5 times 10,000,000 ticks of 100
    // nanoseconds.
    EXPECT_EQ(Server::lServerTime() - then, 50'000'000);
    EXPECT_EQ(Server::FromFileTime(then), Date(2025, 3, 1, 10, 0, 0));

    // With both switches on, Now() follows the device, five seconds past its noon, though a server
    // time of 2025 was just accepted.
    game.state.isUseCheat = true;
    PlayerPrefs::SetString("use_device_time", "1");
    EXPECT_TRUE(Server::GetServerTimeOnly("2025/03/01 10:00:00", Server::dateTimeFormat));
    EXPECT_EQ(Server::Now(), Date(2026, 1, 5, 12, 0, 5));
    EXPECT_FALSE(Server::Offers().isSpecEventSkinPackSaleOff());
}

TEST_F(Online, segmentsAreCountryPaymentAndAge) {
    game.features.countryAutoDetect = "US";
    game.state.IsNewRegisterUser = true;
    User().purchasedmoney = 1;
    // The parts are countries, payment, age and suffix. A list of countries needs one match, and
    // an empty payment or age admits everybody.
    for (const char* segment : {"VN;US*PAID*NEW*_b", "all***_b"}) {
        std::string suffix;
        EXPECT_TRUE(ServerConfigManager::IsValidSegment(segment, suffix)) << segment;
        EXPECT_EQ(suffix, "_b");
    }
    // Refused are a missing fourth part, a country or "all" in the wrong case, no country, and the
    // wrong payment or age. The suffix is emptied even if it held something.
    for (const char* segment : {"US*PAID*NEW", "us***_b", "All***_b", "***_b", "US*FREE**_b", "US**OLD*_b"}) {
        std::string suffix = "old";
        EXPECT_FALSE(ServerConfigManager::IsValidSegment(segment, suffix)) << segment;
        EXPECT_EQ(suffix, "");
    }
}

TEST_F(Online, aLinkWaitsUntilOneOfTheRightFormIsCarriedOut) {
    deepLinks().launchAddress = "game://open";
    QAppLinkManager& links = *QAppLinkManager::instance();
    for (const char* next : {"a?gun?store", "a?", "a?unknown"}) {
        links.ExecuseDeepLink();
        EXPECT_TRUE(links.IsDeeplinkWaiting());
        deepLinks().activated.raise(next);
    }
    links.ExecuseDeepLink();
    EXPECT_FALSE(links.IsDeeplinkWaiting());
}

}  // namespace
