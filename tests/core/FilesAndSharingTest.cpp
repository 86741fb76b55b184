/*
 * Checks helpers that turn values into text and back, and helpers that act on a player's
 * belongings. Rows of a described type go through a file and return field by field, and bytes go
 * through Base64 and Base62. The tests of the Sharing fixture scale a picture and hand out gifts,
 * reading the results from the player's data.
 */
#include <gtest/gtest.h>

#include "core/util/EncodingExtensions.h"
#include "core/util/FileHandler.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "meta/gifts/GiftRewardData.h"
#include "tests/data/PlayerTest.h"

namespace QProject {

struct DiaryRow {
    int day = 0;
    float hours = 0;
    bool isSunny = false;
    GiftRewardType gift = GiftRewardType::None;
    std::string note;
};
DESCRIBE(DiaryRow) {
    FIELDS(day, hours, isSunny, gift, note);
}

namespace {

TEST(FileHandler, readsBackWhatItWrote) {
    Session session;
    // A file that was never written reads as an empty list, not as an error.
    EXPECT_TRUE(FileHandler::Load<DiaryRow>("diary.txt").empty());
    List<Shared<DiaryRow>> diary = {
        Shared<DiaryRow>::make(DiaryRow{-3, 0.25f, true, GiftRewardType::Card, "all quiet"}),
        Shared<DiaryRow>::make()};
    FileHandler::Save(diary, "diary.txt");
    const auto read = FileHandler::Load<DiaryRow>("diary.txt");
    ASSERT_EQ(read.size(), 2);
    EXPECT_EQ(read[0]->day, -3);
    EXPECT_EQ(read[0]->hours, 0.25f);
    EXPECT_TRUE(read[0]->isSunny);
    EXPECT_EQ(read[0]->gift, GiftRewardType::Card);
    EXPECT_EQ(read[0]->note, "all quiet");

    // A tab inside a text makes the save throw. The file must still hold its two rows afterwards,
    // so a refused save may not leave it half written.
    diary[1]->note = "two\tcells";
    EXPECT_THROW(FileHandler::Save(diary, "diary.txt"), FormatError);
    EXPECT_EQ(FileHandler::Load<DiaryRow>("diary.txt").size(), 2);  // the old file is whole
}

TEST(Encodings, writeBytesAsText) {
    const struct {
        // One, two and three bytes cover both lengths of padding and none at all; the last case
        // has bytes outside ASCII.
        const char *text, *encoded;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xC3\xA4+\x7F", "w6Qrfw=="}};
    for (const auto& [text, encoded] : cases) {
        EXPECT_EQ(QUtil::GetBase64Encode(text), encoded);
        EXPECT_EQ(QUtil::GetBase64Decode(encoded), text);
    }
    // In turn: padding too short, a lone character, data after the padding, a character outside
    // the alphabet, and padding without data.
    for (const char* broken : {"Zg=", "Z", "Zg==Zg==", "Z?==", "===="}) {
        EXPECT_THROW(QUtil::GetBase64Decode(broken), FormatError) << broken;
    }
    // The first byte is the highest, so {1, 0} is 256.
    EXPECT_EQ(EncodingExtensions::ToBase62({1, 0}), "48");  // 4 * 62 + 8
    // 61 is the largest single digit, and the lower-case letters come last.
    EXPECT_EQ(EncodingExtensions::ToBase62({61}), "z");
}

class Sharing : public PlayerTest {};

TEST_F(Sharing, picturesGetTheScreensShape) {
    const Handle<Texture> picture = static_cast<Texture*>(
        &assets().keep(std::make_unique<Texture>(2, 1, std::vector<Color32>{{0, 0, 0}, {200, 0, 0}}), "p"));
    const Handle<Texture> scaled = QUtil::ScaleTexture(picture, 16);
    // The height follows a 16:9 screen, not the picture: keeping the 2:1 shape of the source would
    // give 8.
    EXPECT_EQ(scaled->height(), 9);
    EXPECT_EQ(scaled->pixels()[0].r, 0);
    EXPECT_EQ(scaled->pixels()[8].r, 100);  // halfway between the two
    EXPECT_EQ(scaled->pixels()[15].r, 200);
}

TEST_F(Sharing, onlyMoneyIsGivenAsAGift) {
    User().GameMoney() = User().payMoney = 0;
    QUtil::ReciveGift(GiftRewardType::GameMoney, 50, true);
    QUtil::ReciveGift(GiftRewardType::PayMoney, 3, true);
    // The 7 boxes must leave both sums of money as they are.
    QUtil::ReciveGift(GiftRewardType::Box, 7, true);
    EXPECT_EQ(User().GameMoney(), 50);
    EXPECT_EQ(User().payMoney, 3);
    // Two million is cut to thousands and then grouped: 2,000 and a K.
    EXPECT_EQ(QUtil::GetRewardInfo(GiftRewardType::PayMoney, 2'000'000).NumberStr, "2,000K");
    EXPECT_EQ(QUtil::GetRewardInfo(GiftRewardType::Box, 7).Name, "");
}

}  // namespace
}  // namespace QProject
