/*
 * Pins the bytes that go between game and servers, from the checksum and frame up to whole
 * commands. The fixture logs in, then keeps the latest request in `sent` and replies with
 * `answer`. A body is a frame: four bytes of id with the highest first, four more bytes, then a
 * message in protobuf's wire format. A changed field number, type or order therefore fails here.
 */
#include "engine/time/Clock.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"
#include "net/NetworkInfos.h"
#include "net/wire/Fhash.h"
#include "net/wire/Frame.h"
#include "tests/net/server/Online.h"

namespace {

using namespace QProject;
using namespace std::string_literals;
using engine::clock;

TEST(Frames, haveTheChecksumThatServersWorkOut) {
    // Of the first 0 to 7 bytes, by a program of its own: each length of tail, high bytes, negative states.
    const int expected[] = {-1097622906, 1307630212,  -878473068,  -1807740901,
                            1848769932,  -1379059145, -1544086443, -1021149005};
    const std::string bytes = "\x80\xff\x81\xfe\x90\xa0\xf0";
    for (std::size_t n = 0; n <= bytes.size(); ++n)
        EXPECT_EQ(Fhash::hash(bytes.substr(0, n), 1466723117), expected[n]);
    // A character outside ASCII counts as one question mark, although "é" takes two bytes in
    // UTF-8.
    EXPECT_EQ(Fhash::hashString("aé", 5), Fhash::hash("a?", 5));
}

TEST(Frames, tellNoMessageFromAnEmptyOneAndRefuseDamage) {
    // Without a message the four bytes after the id are zero. That is how a reader tells it from
    // an empty message, which is no longer. The suffix `s` keeps the zero bytes in the literal.
    EXPECT_EQ((Frame{-1, {}}.Write(5)), "\xff\xff\xff\xff\0\0\0\0"s);
    EXPECT_EQ(Frame::Read(Frame{1, {}}.Write(5), 5)->message, std::nullopt);
    EXPECT_EQ(Frame::Read(Frame{1, ""}.Write(5), 5)->message, "");
    const std::string whole = Frame{9, "abc"}.Write(5);
    // Both ends need the same key: what was written with 5 can't be read with 6.
    EXPECT_FALSE(Frame::Read(whole, 6));
    for (std::size_t n = 0; n < whole.size(); ++n) EXPECT_FALSE(Frame::Read(whole.substr(0, n), 5)) << n;
}

class Commands : public Online {
protected:
    Commands() {
        Install("{}");
        AnswerWith([this](const WebRequest& request) { return sent = request, answer; });
    }
    WebRequest sent;
    LocalReply answer;
};

TEST_F(Commands, goOutAsTheirMessagesToTheirServers) {
    const auto sends = [&](const auto& command, int id, const std::string& path, const std::string& message) {
        Ask(command);
        EXPECT_EQ(sent.address, "https://game.standin.invalid" + path) << id;
        EXPECT_EQ(sent.body.substr(0, 4), "\0\0\0"s + char(id));
        EXPECT_EQ(sent.body.substr(8), message) << id;
    };
    // 0x0a is field 1 with a length, here 7, and 0x12 is field 2. The literals are split because a
    // hex escape would swallow a following "A" or "1" as a digit.
    const std::string from = "\x0a\x07"s + "ANDROID\x12\x05" + "1.0.0";
    sends(GetServerTimeCommand(), 9, "", "\x0a\x07"s + "ANDROID");
    sends(LoginCommand("1.0.0"), 0, "", from);
    // The list is packed into field 3 as two bytes, 3 and 5. The empty second list leaves no
    // trace.
    sends(SubmitMissionRateCommand({3, 5}, {}), 14, "/event", from + "\x1a\x02\x03\x05");
    // The skins come before the power here, and after it in the message.
    sends(SubmitEventRecordCommand("", "", "", 0, 0, 0, 7, 2.0, "", 0, ""), 12, "/event",
          from + "\x49\0\0\0\0\0\0\0\x40\x50\x07"s);

    User().udid = "u";
    User().playerName = "";
    // The count travels as a float in field 5: 0x2d, then 00 00 40 40 for 3.0. The empty name and
    // the score of 0 are left out.
    User().purchasedCount = 3;
    ConfigEventShortTimeFirstRecord event;
    event.EventStartTimeStamp = event.EventEndTimeStamp = Date(2026, 2, 3, 16, 5, 6);
    sends(UpdateScoreCommand(event, 0, "AT", {1}), 10, "/event",
          from + "\x1a\x01u\x2d\0\0\x40\x40\x3a\x13"s + "2026/02/03 16:05:06\x42\x13" +
              "2026/02/03 16:05:06\x52\x02" + "AT\x5a\x01\x01");
    EXPECT_EQ(*sent.headers.find("ContentType"), "application/x-www-form-urlencoded");
    EXPECT_EQ(*sent.headers.find("Method"), "POST");

    Ask(QueryEventCommand("X"));
    const std::string one = sent.body.substr(8);
    // Same message as for one event, plus field 8 set to 1.
    sends(QueryAllEventCommand("X"), 6, "", one + "\x40\x01");
}

TEST_F(Commands, timeOutInTheGamesOwnTime) {
    AnswerWith([](const WebRequest&) { return LocalReply{200, "\x08\x01"}; }, 30);
    List<int> codes;
    LoadDataCommand("a").SendCommand([&](int ended, const LoadDataResponse&) { codes.add(ended); });
    clock().setTimeScale(0);
    session.frames(20 * 60);
    clock().setTimeScale(2);
    // Seven seconds at double speed are 14 of the game's, still within the limit; the 20 seconds
    // at scale 0 counted nothing. Ten more make 34, which is past it.
    session.frames(7 * 60);
    EXPECT_TRUE(codes.empty());
    session.frames(10 * 60);  // the late reply has come by now
    EXPECT_EQ(codes, List<int>{kServerFailed});
}

TEST_F(Commands, passOnNothingHarmfulThatOtherPlayersHaveWritten) {
    // The length is a single byte, so a text must stay below 128 bytes.
    const auto field = [](const std::string& text) { return "\x12"s + char(text.size()) + text; };
    answer.body = "\x08\x01" + field(R"({"username":"<size=999>[b]Bo","Avatar":"file:///a","Score":3})") +
                  field("no record") + field(R"({"Avatar":"https://a/b.png"})");
    // Angle and square brackets go but the text between them stays, a file address is emptied, and
    // what isn't JSON is dropped. Missing fields aren't added.
    const List<std::string> safe = {R"({"username":"size=999bBo","Avatar":"","Score":3})",
                                    R"({"Avatar":"https://a/b.png"})"};
    EXPECT_EQ(Ask(QueryEventRecordCommand("me", "BulletRush", 0, 1, 9, 5)).playerRecords, safe);

    answer.body = "\x08\x01\x3a\x04<b>A";
    EXPECT_EQ(Ask(UpdateScoreCommand({}, 1, "AT", {})).topUsername, List<std::string>{"bA"});
}

}  // namespace
