/*
 * Checks the binary format of saved records and the user records that travel in it. FBEncode
 * writes each value behind a type byte and a key, and FBDecode reads the bytes back or refuses
 * them. On top of that, UserManagement raises an event in which owners add their records before
 * saving, and another in which they fetch them after loading. A last test counts the resets of a
 * remote campaign.
 */
#include <climits>

#include "core/GameDirector.h"
#include "data/PlayerPrefs.h"
#include "net/RemoteValues.h"
#include "net/UserDataEvents.h"
#include "net/records/UserManagement.h"
#include "tests/net/server/Online.h"

namespace {

using namespace QProject;

// Members are stored under their position in the list. The empty entry holds place 1 without
// writing it, so `level` keeps key 2; removing the entry would make older data unreadable for it.
struct GunNote : UserEncodableData {
    std::string name;
    float skipped = 0;
    int level = 0;
    GunNote(std::string called = "", int at = 0) : name(std::move(called)), level(at) {}
    List<Member> Members() override { return {&name, {}, &level}; }
};

TEST(BinaryRecords, haveTheirBytes) {
    FBEncode encode;
    encode.addString(0, "abc");
    // The sign sits in the type: -1 becomes type 3, key 5, value 1. The 300 below is type 2 and a
    // varint, 0xAC 2, or 44 + 2 * 128.
    encode.addInt(5, -1);
    encode.addInt(6, 300);
    encode.addBoolean(7, true);
    // The key -1 takes the five bytes up to 0x0F. After the count of 1, the -2 is written as 3, in
    // zigzag form.
    encode.addArrayShort(-1, {-2});
    // Type 17 opens the nested record and 18 closes it. The invalid byte becomes the replacement
    // character EF BF BD here, while the same text encoded on its own throws below.
    encode.addFBEncodeable(9, GunNote("\xff", 1));
    // The length 2 is passed because the text begins with a zero character, which is written as C0
    // 80. The leading 5 counts bytes, not characters.
    encode.writeStringUTF8({u"\0\u20ac", 2});
    const FBBytes bytes = {8,    0,    3,    'a',  'b',  'c',  3,    5, 1,    2,    6,    0xAC, 2,   0,
                           7,    10,   0xFF, 0xFF, 0xFF, 0xFF, 0x0F, 1, 3,    17,   9,    8,    0,   3,
                           0xEF, 0xBF, 0xBD, 2,    2,    1,    18,   5, 0xC0, 0x80, 0xE2, 0x82, 0xAC};
    EXPECT_EQ(encode.toByteArray(), bytes);
    EXPECT_THROW(GunNote("\xff").toByteArray(), ArgumentError);
}

TEST(BinaryRecords, readBackEachKind) {
    FBEncode inner, encode;
    inner.addInt(1, INT_MIN);
    encode.addLong(0, INT64_MIN);
    encode.addUnixTime(1, 1'400'000'000);
    encode.addFloat(2, 1.5f);
    encode.addDouble(3, -2.75);
    encode.addArrayInt(4, {INT_MAX, -7});
    encode.addArrayDouble(5, {-1.9, 3});
    encode.addArrayString(6, {"", "ä"});
    // 18 is also the byte that closes a record, so a binary value must be read by its length.
    encode.addArrayBinary(7, {{}, {18}});
    encode.addArrayFBEncode(8, {inner, inner});
    encode.addFBEncode(9, inner);
    encode.addArrayLong(10, {});
    encode.addBoolean(11, false);

    FBDecode decode;
    ASSERT_TRUE(decode.decode(encode.toByteArray()));
    EXPECT_EQ(decode.getLong(0), INT64_MIN);
    EXPECT_EQ(decode.getInt(0, 4), 4) << "a long number is no short one";
    EXPECT_EQ(decode.getUnixTime(1), 1'400'000'000);
    EXPECT_EQ(decode.getFloat(2), 1.5f);
    // Fractions are cut toward zero: -2.75 gives -2, and -1.9 below gives -1.
    EXPECT_EQ(decode.getLong(3), -2);
    EXPECT_EQ(*decode.getArrayInt(4), (List<int>{INT_MAX, -7}));
    EXPECT_EQ(decode.getArrayLong(5), (List<std::int64_t>{-1, 3}));
    EXPECT_EQ(*decode.getArrayString(6), (List<std::string>{"", "ä"}));
    EXPECT_EQ(*decode.getArrayBinary(7), (List<FBBytes>{{}, {18}}));
    EXPECT_EQ(decode.getArrayFBDecode(8)->last()->getInt(1, 0), INT_MIN);
    // An int can be read as a long, but a long read as an int gives the default, as with key 0
    // above.
    EXPECT_EQ(decode.getFBDecode(9)->getLong(1), INT_MIN);
    // An empty list keeps its key, yet the getter returns nothing for it, so callers must check
    // before they dereference.
    EXPECT_TRUE(decode.containsKey(10) && !decode.getArrayLong(10));
    EXPECT_FALSE(decode.getBoolean(11, true));
}

TEST(BinaryRecords, trustNoCountAndNoDepth) {
    FBBytes deep;
    // 100,000 records opened inside each other in 200,000 bytes: a reader that recursed without a
    // limit would run out of stack.
    for (int i = 0; i < 100'000; ++i) deep.insert(deep.end(), {17, 0});
    // A missing end or a short binary value is tolerated: the latter promises 200 bytes and has
    // one. A short text, a repeated key or an unknown type makes the whole read fail. The largest
    // count, 2,147,483,647, must be refused without reserving room for it.
    const struct {
        const char* what;
        FBBytes bytes;
        bool reads;
    } cases[] = {
        {"nothing", {}, true},
        {"bytes behind the end", {18, 99}, true},
        {"a last record without its end", {19, 0, 2, 18}, true},
        {"binary cut short", {9, 0, 200, 1, 7}, true},
        {"a key twice", {0, 1, 1, 1}, false},
        {"an unknown type", {20, 0}, false},
        {"a varint of six bytes", {2, 0, 0x80, 0x80, 0x80, 0x80, 0x80, 0}, false},
        {"a text cut short", {8, 0, 2, 'a'}, false},
        {"a text of negative length", {8, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0x0F}, false},
        {"two thousand million records", {19, 0, 0xFF, 0xFF, 0xFF, 0xFF, 0x07}, false},
        {"nesting without end", deep, false},
    };
    for (const auto& [what, bytes, reads] : cases) EXPECT_EQ(FBDecode().decode(bytes), reads) << what;
}

class UserRecords : public Online {
public:
    void Prepare(const OnPrepareSaveDataEvent&) {
        UserManagement::AddUserRecord("guns",
                                      {Shared<GunNote>::make("AK", 3), Shared<GunNote>::make("Colt", 1)});
    }
    void Load(const OnLoadAndSynchonizeDataEvent& event) {
        loaded = UserManagement::LoadUserRecord<GunNote>(event.FBDecode, "guns");
    }
    List<Shared<GunNote>> loaded;
};

TEST_F(UserRecords, areAnnouncedOnlyWhenNewer) {
    QSystem::Events().AddEventHandler<&UserRecords::Prepare>(this);
    QSystem::Events().AddEventHandler<&UserRecords::Load>(this);
    // Saving raises the event in which Prepare adds "guns" again, and that replaces this list: two
    // records come back, none named "replaced".
    UserManagement::AddUserRecord("guns", {Shared<GunNote>::make("replaced")});
    UserManagement::AddUserRecord("none", {});
    FBEncode encode;
    UserManagement::SaveAndSynchonizeData(encode);
    FBDecode decode;
    ASSERT_TRUE(decode.decode(encode.toByteArray()));
    EXPECT_EQ(decode.getInt(9997, 0), 2);
    EXPECT_EQ(decode.getInt(9998, 0), 2);

    UserManagement::LoadAndSynchonizeData(decode);
    ASSERT_EQ(loaded.size(), 2);
    EXPECT_EQ(loaded[0]->level, 3);
    EXPECT_EQ(loaded[1]->name, "Colt");
    EXPECT_TRUE(UserManagement::LoadUserRecord<GunNote>(decode, "other").empty());

    // Cleared so that the first load can't hide the result. After the local version has risen, the
    // same bytes are no longer announced.
    loaded.clear();
    UserManagement::IncreaseLocalVersion();
    UserManagement::LoadAndSynchonizeData(decode);
    EXPECT_TRUE(loaded.empty());
}

TEST(RemoteCampaign, resetsOnceForEachNewValue) {
    Session session;
    int resets = 0;
    ABTestCampaignInfo campaign{"", "", "", "", {}, {}, [&] { ++resets; }};
    // Only a change to a new value resets: "a" and "b" do, while the empty start and the repeated
    // "a" don't.
    for (const char* value : {"", "a", "a", "b"}) campaign.CallResetSetting(value);
    EXPECT_EQ(resets, 2);
}

}  // namespace
