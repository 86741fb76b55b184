#include <mutex>
#include <thread>

#include "core/system/ServerLogin.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "meta/liveops/EventStatusController.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"
#include "net/NetworkInfos.h"
#include "net/QClient.h"
#include "net/RealTimeController.h"
#include "net/functions/QDatabaseServer.h"
#include "net/functions/QFB_InboxConnector.h"
#include "net/functions/QFB_UserConnector.h"
#include "net/standin/StandInServer.h"
#include "services/platform/AutoDetectCountry.h"
#include "services/platform/GPGSManager.h"
#include "tests/net/server/Online.h"
#include "tests/support/LocalServer.h"
#include "tools/FastPlay.h"

namespace {

using namespace QProject;
using engine::clock;

// The dates are chosen around noon on 2026-01-05. "Weekly" runs five days and pauses two, so its
// runs begin on December 27, January 3 and January 10; the second is on. The code "OLD" has ended,
// and the mail "Later" has yet to begin.
constexpr const char* kServed = R"({
    "country": "KR",
    "login": {"enableGiftCode": true, "forceUpdate": 1},
    "switches": [{"EventName": "BULLET_RUSH", "ForceVersion": "1.0.0", "Enable": true},
                 {"EventName": "SURVIVAL_CUP", "ForceVersion": "1.0.1", "Enable": true},
                 {"EventName": "GOLDEN_FORTUNE", "Enable": false}, {"EventName": "14", "Enable": true}],
    "events": [
        {"type": "BATTLEPASS_RAIDBOSS", "start": "2025/01/06 00:00:00", "end": "2100/01/01 00:00:00", "durationDays": 14},
        {"type": "WHEEL", "name": "Once", "start": "2026/01/07 00:00:00", "end": "2026/01/08 00:00:00"},
        {"type": "WHEEL", "name": "Weekly", "start": "2025/12/27 00:00:00", "durationDays": 5, "intervalDays": 2, "bundle": "w"}],
    "rivals": {"count": 12, "bestScore": 8192, "nextShare": 0.5, "names": ["Best"]},
    "codes": [{"code": "GOLD", "rewards": [{"type": 1, "amount": 5}]}, {"code": "OLD", "end": "2026/01/01 00:00:00"}],
    "mails": [{"db_id": "1", "title": "Hello", "rewards": [{"code": "1", "value": 10}], "end": "2026/02/01 00:00:00"},
              {"db_id": "2", "title": "Hello", "start": "2024/01/01 00:00:00"}, {"db_id": "3", "title": "News"},
              {"db_id": "4", "title": "Later", "start": "2026/03/01 00:00:00"}]
})";

/// The stand-in behind a real socket, which can be told to spoil its answers.
class Loopback : public Online {
protected:
    // The limit of 2 is what the "late" reply below exceeds with its three seconds of silence.
    static RunProfile OverHttp() {
        RunProfile profile = WithAccount();
        profile.network.isReal = true;
        profile.network.isReachable = true;
        profile.network.silenceLimit = 2;
        return profile;
    }
    Loopback() : Online(OverHttp()) {}

    // The addresses must be set before Install, because its login is already sent to them.
    void Listen() {
        ServerSettings& settings = NetworkInfos::Settings();
        settings.gameServer.set("live", "http://" + socket.address());
        settings.countryService = socket.address();
        // "http://a-b.c.localhost:1234": all such names are this machine.
        settings.functionsRegion = "a";
        settings.functionsProject = "b";
        settings.functionsDomain = "c";
        settings.functionsEnding = socket.address();
        QDatabaseServer::GetInstance()->httpType = HttpType::http;
        Install("{}");  // does nothing: there is a server
    }

    /// From now on this is sent in place of every answer. The server's threads may still be at the last one.
    using Reply = std::function<void(const LocalServer::Send&)>;
    void Spoil(Reply reply) {
        const std::scoped_lock lock(mutex);
        spoiled = std::move(reply);
    }
    // Hands out a copy, so that the reply runs without the lock. A reply that sleeps for three
    // seconds would otherwise hold up Spoil and the other requests.
    Reply Spoiled() {
        const std::scoped_lock lock(mutex);
        return spoiled;
    }

    // Runs on the socket's threads with the raw text of a request: the first line gives method and
    // path, and the body follows the blank line. Headers aren't passed on.
    void Answer(const std::string& text, const LocalServer::Send& send) {
        if (const Reply instead = Spoiled()) return instead(send);
        const List<std::string> line = split(text.substr(0, text.find('\r')), ' ');
        using Method = WebRequest::Method;
        const Method method = line[0] == "GET" ? Method::Get : line[0] == "PUT" ? Method::Put : Method::Post;
        // Taken only here, after Spoiled() has let go of the same mutex, which a thread can't lock
        // twice. It lets one request at a time into the server.
        const std::scoped_lock lock(mutex);
        const LocalReply reply = server.Answer({method, line[1], {}, text.substr(text.find("\r\n\r\n") + 4)});
        // The Date header has to be passed on, since the trusted clock takes its time from it.
        send(LocalServer::reply(reply.body, std::to_string(reply.status) + " Done",
                                "Date: " + *reply.headers.find("date") + "\r\n"));
    }

    std::mutex mutex;
    // The time stands still at 12:00:02. Inside the process the login's 130 frames take a little
    // over two seconds from noon, so both ways show the same second. The key is the game's own, as
    // frames written with another are refused.
    StandInServer server{{Json::parse(kServed), device().saveFolder() + "/stand-in.json",
                          [] { return Date(2026, 1, 5, 12, 0, 2); }, NetworkInfos::Settings().hashKey, ""}};
    Reply spoiled;
    // Declared last, so it is destroyed first, before the mutex, the server and the reply that its
    // handler uses.
    LocalServer socket{
        [this](const std::string& text, const LocalServer::Send& send) { Answer(text, send); }};
};

/// Each test runs inside of the process, and again over HTTP.
class Served : public Loopback, public testing::WithParamInterface<bool> {
protected:
    // Over HTTP the socket's server already holds this content; inside the process Install has to
    // bring it.
    Served() { GetParam() ? Listen() : Install(kServed); }
};
INSTANTIATE_TEST_SUITE_P(OverHttp, Served, testing::Bool());

TEST_P(Served, theStartOfTheGameGetsTimeSwitchesAndCountry) {
    EXPECT_EQ(ServerConfigManager::currentServerTime(), Date(2026, 1, 5, 12, 0, 2));
    EXPECT_TRUE(ServerConfigManager::IsEnableGiftCode());
    EXPECT_EQ(ServerConfigManager::StatusForceUpdate(), 1);
    EXPECT_TRUE(AutoDetectCountry::IsKR());
    EXPECT_EQ(Finish(AutoDetectCountry::GetCountryCode()), "KR");
    EXPECT_EQ(Ask(GetServerTimeCommand()).serverTime, "2026/01/05 12:00:02");

    const Handle<RealTimeController> realTime = RealTimeController::Instance();
    game.login.QuickCheckNetworkShell();
    // An event counts as off until its status has been fetched. The request returns at once, and
    // the answer needs some frames.
    EXPECT_FALSE(EventStatusController::IsEnableAndCanPlay(EventID::BULLET_RUSH));
    EventStatusController::GetEventStatus();
    EXPECT_FALSE(EventStatusController::IsCheckStatusDone());
    session.frames(4);
    EXPECT_TRUE(game.isNetworkAvailable());
    EXPECT_EQ(realTime->Now(), Date(2026, 1, 5, 12, 0, 2));
    EXPECT_TRUE(EventStatusController::IsCheckStatusDone());
    // BULLET_RUSH alone is on. SURVIVAL_CUP asks for 1.0.1 while the game is 1.0.0, GOLDEN_FORTUNE
    // is switched off, and events that aren't listed are off too.
    for (int id = 0; id <= int(EventID::GOLDEN_FORTUNE); ++id) {
        EXPECT_EQ(EventStatusController::IsEnableAndCanPlay(EventID(id)), EventID(id) == EventID::BULLET_RUSH)
            << id;
    }
}

TEST_P(Served, backupsCodesAndSchedules) {
    // Two results must be kept apart: `retCode` is what the server decided, `code` is whether an
    // answer arrived. A refusal is still an answer.
    EXPECT_EQ(Ask(LoadDataCommand("ada")).retCode, kServerRefuses);
    EXPECT_EQ(code, kServerAnswered) << "no bytes are an answer";
    EXPECT_EQ(Ask(BackupDataCommand("ada", R"({"a":"ä"})")).retCode, kServerAgrees);
    // A backup without a player's id is refused.
    EXPECT_EQ(Ask(BackupDataCommand("", "{}")).retCode, kServerRefuses);
    EXPECT_EQ(Ask(LoadDataCommand("ada")).userData, R"({"a":"ä"})");

    EXPECT_EQ(Ask(ClaimRedeemCodeCommand("GOLD")).rewards, R"({"rewards":[{"type":1,"amount":5}]})");
    EXPECT_EQ(Ask(ClaimRedeemCodeCommand("OLD")).retCode, kServerRefuses);
    // Refused because this run isn't a developer's; the last test in the file shows the other
    // case.
    EXPECT_EQ(Ask(SetConfigCommand("ConfigRaidPassAndroid.DurationDays", "3")).retCode, kServerRefuses);

    const QueryEventResponse raid = Ask(QueryEventCommand("BATTLEPASS_RAIDBOSS"));
    EXPECT_EQ(raid.startTime, "2025/01/06 00:00:00");
    EXPECT_EQ(raid.durationDays, 14);
    // The run in progress comes first, then the coming one, then the past one. The second weekly
    // run began on January 3 and ends five days later, on January 8; the first ended on January 1.
    const List<QueryEventResponse> wheels = Ask(QueryAllEventCommand("WHEEL")).eventData;
    ASSERT_EQ(wheels.size(), 3);
    EXPECT_EQ(wheels[0].eventName + wheels[0].useBundle + wheels[0].endTime, "Weekly_2w2026/01/08 00:00:00");
    EXPECT_EQ(wheels[1].eventName, "Once");
    EXPECT_EQ(wheels[2].eventName + wheels[2].endTime, "Weekly_12026/01/01 00:00:00") << "it has run before";
    EXPECT_EQ(Ask(QueryEventCommand("OTHER")).retCode, kServerRefuses);
}

TEST_P(Served, aDeletedBackupIsNoRecord) {
    Ask(BackupDataCommand("ada", "{}"));
    Ask(BackupDataCommand("bo", "{}"));
    LoadDataCommand deletion("ada");  // no command sends it; its two messages begin as those of a load
    // The id alone turns the load into a deletion. The backup of "bo" shows that just the named
    // player's is removed.
    deletion.cmdId = 4;
    EXPECT_EQ(Ask(deletion).retCode, kServerAgrees);
    EXPECT_EQ(Ask(LoadDataCommand("ada")).retCode, kServerRefuses);
    EXPECT_EQ(code, kServerAnswered);
    EXPECT_EQ(Ask(LoadDataCommand("bo")).userData, "{}");
}

TEST_P(Served, boardsRecordsAndRates) {
    // Just past its middle: the rivals have 4096, 2048 ... 2.
    const ConfigEventShortTimeFirstRecord event{"E", 1, Date(2026, 1, 1), Date(2026, 1, 10), "", false, ""};
    User().udid = "me";
    // A score of 0 gets no place on the board.
    EXPECT_EQ(Ask(UpdateScoreCommand(event, 0, "AT", {})).rank, 0);
    Ask(UpdateScoreCommand(event, 1500, "AT", {}));
    // The lower score of 3 doesn't replace 1500. With 4096 and 2048 ahead the player is third, and
    // 2048 is the next score to beat. The list stops at ten of the thirteen.
    const UpdateScoreResponse board = Ask(UpdateScoreCommand(event, 3, "AT", {}));
    EXPECT_EQ(board.rank, 3);
    EXPECT_EQ(board.score, 1500);
    EXPECT_EQ(board.nextScore, 2048);
    ASSERT_EQ(board.topUserId.size(), 10);
    EXPECT_EQ(board.topUsername[0] + board.topUserId[2], "Bestme");

    Ask(SubmitEventRecordCommand("me", "Me", "", 1, 35, 2, 3, 4.5, "BulletRush", 6, "[]"));
    Ask(SubmitEventRecordCommand("far", "", "", 1, 99, 0, 0, 0, "BulletRush", 0, ""));
    const List<std::string> mine = {
        R"({"UserId":"me","UserName":"Me","Avatar":"","Score":6,"CurrentMission":35,)"
        R"("FirstTryWin":2,"Power":4.5,"OwnedSkin":3,"History":"[]"})"};
    // Asks for missions 30 to 40: "me" at 35 is found and "far" at 99 isn't. Players don't get
    // their own record this way, so the same question from "me" finds nothing.
    EXPECT_EQ(Ask(QueryEventRecordCommand("you", "BulletRush", 0, 30, 40, 9)).playerRecords, mine);
    EXPECT_TRUE(Ask(QueryEventRecordCommand("me", "BulletRush", 0, 30, 40, 9)).playerRecords.empty());
    EXPECT_EQ(Ask(QueryUserEventRecordCommand("me", "BulletRush")).playerRecord, mine[0]);
    EXPECT_EQ(Ask(QueryUserEventRecordCommand("me", "SurvivalCup")).retCode, kServerRefuses);

    // Mission 35 has one win and three losses, 1 / 4 = 0.25. Mission 50 lies outside of the range
    // asked for.
    Ask(SubmitMissionRateCommand({35, 50}, {35, 35, 35}));
    EXPECT_EQ(Ask(QueryMissionRateCommand(30, 40)).missionWinRates, List<std::string>{"35:0.25"});
}

TEST_P(Served, mailsReachAPlayerWhoIsRegisteredWhenFoundMissing) {
    const std::string id = "count/../a b?#";  // none of it may change the path
    QDatabaseServer::GetInstance()->InitVariables("device", false, id);
    // The first update fails because the player is unknown, and this failure starts the
    // registration. After a few frames the same call succeeds.
    EXPECT_FALSE(Finish(QFB_InboxConnector::UpdateInboxMailGroup(id)));
    session.frames(3);
    EXPECT_EQ(QFB_UserConnector::Registered.Get(), id);
    EXPECT_TRUE(Finish(QFB_InboxConnector::UpdateInboxMailGroup(id)));
    EXPECT_TRUE(Finish(QFB_InboxConnector::GetInboxCount(id)));

    // Each call is given its frames before the next, so that the server gets them in this order.
    QFB_InboxConnector::Collected(id, "1");
    session.frames(4);
    // Names mail 1 again, which must stay "Collected": reading can't undo collecting.
    QFB_InboxConnector::Readed(id, "1,3");
    session.frames(4);
    List<DbInboxData> mails = Finish(QFB_InboxConnector::GetInbox(id, 0, 20));
    ASSERT_EQ(mails.size(), 2);
    EXPECT_EQ(mails[0].status + mails[1].status, "CollectedReaded");
    EXPECT_EQ(mails[0].rewards[0].value, 10);
    EXPECT_EQ(mails[0].date_end.GetString(), "2/1/2026 - 12:00 AM");
    EXPECT_EQ(Finish(QFB_InboxConnector::GetInbox(id, 1, 1))[0].db_id, "2");
    for (const DbInboxData& mail : mails) {
        const Span age = clock().now() - mail.date_begin.GetDate();
        EXPECT_LT(age.totalMinutes(), 1) << "it is as old as its way to the player";
    }
}

TEST(StandInStore, aDamagedFileComesBackOrBeginsAnew) {
    log::theLog().setPrinting(false);
    const std::string folder = createTemporaryFolder(), path = folder + "/stand-in.json";
    // Builds a new store for each question, so the answer comes from the disk and not from memory.
    const auto backupOf = [&](const char* player) {
        return StandInStore(path).Get("backups", player).asText();
    };
    writeFile(path, R"({"backups":{"ada":"of an earlier version"}})");
    EXPECT_EQ(backupOf("ada"), "of an earlier version");
    // Set also leaves a copy beside the file. When the file is cut to 30 characters, both backups
    // come back from that copy.
    StandInStore(path).Set("backups", "bo", "new");
    writeFile(path, readText(path).substr(0, 30));
    EXPECT_EQ(backupOf("ada") + backupOf("bo"), "of an earlier versionnew");

    log::theLog().clear();
    // Without the copy nothing can be restored. The store then answers with nothing, logs one
    // error, keeps the damaged text under ".unreadable" and can be written again.
    removePath(path + ".copy");
    writeFile(path, R"({"backups":{"ada":"{)");
    EXPECT_EQ(backupOf("ada"), "");
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 1) << "somebody should hear of it";
    EXPECT_EQ(readText(path + ".unreadable"), R"({"backups":{"ada":"{)");
    StandInStore(path).Set("backups", "bo", "again");
    EXPECT_EQ(backupOf("bo"), "again");
    removePath(folder);
    // Without the fixture, the test has to turn printing on again itself, as the log is shared
    // with later tests.
    log::theLog().setPrinting(true);
}

// The table goes from silence to a proper but empty reply. "cut" promises 100 bytes and sends two,
// while "500" has a readable body that must be ignored for its status. A 204 has a code of its
// own, and a 200 without bytes counts as an answer.
TEST_F(Loopback, badRepliesReachEachCallerOnceAndHarmNothing) {
    using Send = LocalServer::Send;
    const auto says = [](std::string text) { return [text](const Send& send) { send(text); }; };
    const struct {
        const char* what;
        std::function<void(const Send&)> reply;
        int code;
    } cases[] = {
        {"late", [](const Send&) { std::this_thread::sleep_for(std::chrono::seconds(3)); }, kServerFailed},
        {"cut", says(LocalServer::head(100) + "\x08\x01"), kServerFailed},
        {"hung up", says(""), kServerFailed},
        {"garbage", says(LocalServer::reply("<html>\xff\xff")), kServerFailed},
        {"500", says(LocalServer::reply("\x08\x01", "500 Broken")), kServerFailed},
        {"no content", says(LocalServer::reply("", "204 No Content")), kServerSentNothing},
        {"empty", says(LocalServer::reply("")), kServerAnswered},
    };
    // The login gets good answers, since nothing is spoiled yet. What it brought, such as the gift
    // codes, must outlast the bad replies.
    Listen();
    GPGSManager::SignIn();
    session.frames(2);
    // Marks in the player's data and in the preferences: a failed load that wrote anything over
    // them would show.
    User().payMoney = 77;
    PlayerPrefs::SetInt("kept", 1);
    for (const auto& [what, reply, expected] : cases) {
        SCOPED_TRACE(what);
        Spoil(reply);
        List<int> codes, cloud;
        const auto note = [&](int ended, const auto&) { codes.add(ended); };
        LoginCommand("1").SendCommand(note);
        QueryAllEventCommand("E").SendCommand(note);
        QueryMissionRateCommand(1, 2).SendCommand(note);
        QClient::SaveUserData([&](int ended) { cloud.add(ended); });
        QClient::LoadUserData([&](int ended) { cloud.add(ended); });
        game.login.LoginToServer([](const LoginResponse&) { ADD_FAILURE() << "that was no login"; });
        EventStatusController::GetEventStatus();
        // The frames that Finish runs also bring the replies to the calls above, so the lists can
        // be compared right after it.
        EXPECT_TRUE(Finish(QFB_InboxConnector::GetInbox("a", 0, 20)).empty());

        // Three commands, three codes: a callback that was missing or came twice would change the
        // length.
        EXPECT_EQ(codes, List<int>::filled(3, expected));
        // The cloud calls fail in each case, even for the empty reply that the commands take as an
        // answer.
        EXPECT_EQ(cloud, List<int>::filled(2, QClient::kFailed));
        EXPECT_TRUE(EventStatusController::IsCheckStatusDone());
        EXPECT_TRUE(ServerConfigManager::IsEnableGiftCode());
        EXPECT_FALSE(User().isSynchonized);
        EXPECT_EQ(User().payMoney, 77);
        EXPECT_EQ(PlayerPrefs::GetInt("kept"), 1);
    }
}

TEST_F(Online, bothClocksAndTheScheduleFollowTheStandIn) {
    const Handle<RealTimeController> realTime = RealTimeController::Instance();
    Install(kServed);
    // The moves add up: 2, 1 and 6 days lead to noon on January 7, 8 and 14.
    const auto wheelAfter = [&](double days) {
        StandIn::MoveClock(Span::fromDays(days));
        const QueryEventResponse wheel = Ask(QueryEventCommand("WHEEL"));
        // The clocks show whole seconds and may lag by almost one, hence 1.1.
        EXPECT_NEAR((realTime->Now() - StandIn::Now()).totalSeconds(), 0, 1.1);
        EXPECT_NEAR((ServerConfigManager::Now() - StandIn::Now()).totalSeconds(), 0, 1.1);
        return wheel.eventName + " " + wheel.startTime;
    };
    // On the 7th "Once" is running too, but the weekly run that began earlier is given.
    EXPECT_EQ(wheelAfter(2), "Weekly_2 2026/01/03 00:00:00");
    EXPECT_EQ(wheelAfter(1), "Weekly_3 2026/01/10 00:00:00") << "in the pause: the next one";
    // The run that was announced during the pause is now on, from the 10th to the 15th.
    EXPECT_EQ(wheelAfter(6), "Weekly_3 2026/01/10 00:00:00");
}

TEST_F(Online, theShippedContentHasCodesMailsAndRivals) {
    // Expected values come from the file itself, so the content may change as long as it has a
    // code, a mail with a reward, and rivals.
    const Json content = Json::parse(readText(session.profile().contentFolder + "/standin.json"));
    StandIn::Install();
    PassLogin();

    const Json& gift = content["codes"].at(0);
    EXPECT_EQ(Json::parse(Ask(ClaimRedeemCodeCommand(gift["code"].asText())).rewards)["rewards"].write(),
              gift.at("rewards").write());

    QFB_UserConnector::RegisterNewUser("ada", "device");
    EXPECT_TRUE(Finish(QFB_InboxConnector::UpdateInboxMailGroup("ada")));
    const List<DbInboxData> mails = Finish(QFB_InboxConnector::GetInbox("ada", 0, 20));
    ASSERT_FALSE(mails.empty());
    EXPECT_EQ(mails[0].title, content["mails"][0]["title"].asText());
    EXPECT_EQ(mails[0].status, "Unread");
    EXPECT_GT(mails[0].rewards[0].value, 0);

    // The event is long over, so the rivals have their final scores. The best has the full
    // `bestScore`, and a player with 1 comes after the last of them.
    const ConfigEventShortTimeFirstRecord over{"E", 1, Date(2025, 1, 1), Date(2025, 1, 10), "", false, ""};
    User().udid = "me";
    const UpdateScoreResponse board = Ask(UpdateScoreCommand(over, 1, "AT", {}));
    EXPECT_EQ(board.rank, content["rivals"]["count"].asInteger() + 1);
    EXPECT_EQ(board.topScore[0], content["rivals"]["bestScore"].asNumber());
    // The content must have names enough for the whole list.
    EXPECT_FALSE(board.topUsername.contains(""));
}

TEST_F(Online, developersMayChangeTheRaidSchedule) {
    // Set before the login. It opens the commands that are refused in an ordinary run.
    FastPlay::isWanted() = true;
    Install(kServed);
    // The right to change doesn't spare the value its check: "soon" is no date. The days may have
    // a fraction, and the next query shows the new length at once.
    EXPECT_EQ(Ask(SetConfigCommand("ConfigRaidPassAndroid.StartTime", "soon")).retCode, kServerRefuses);
    EXPECT_EQ(Ask(SetConfigCommand("ConfigRaidPassAndroid.DurationDays", "2.5")).retCode, kServerAgrees);
    EXPECT_EQ(Ask(QueryEventCommand("BATTLEPASS_RAIDBOSS")).durationDays, 2.5f);
}

}  // namespace
