/*
 * Pins the exact text and rounding of the helpers that turn amounts, times, colours and lists into
 * strings and back. Most are called directly with values at which a unit changes or at which
 * cutting and rounding differ. Tests that touch stored dates, the shop table or running tweens
 * have a Session or the PlayerTest fixture around them, because those read saved state or need
 * frames to pass.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "config/shop/ConfigShopBank.h"
#include "core/definitions/DamageType.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "core/util/StringUtil.h"
#include "core/util/TweenUtil.h"
#include "engine/math/Color.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "tests/data/PlayerTest.h"

namespace {

using namespace QProject;

TEST(NumberExtensions, shortensAmounts) {
    // Outside battle surplus digits are cut, so 1,234.567K ends in .56, and a whole result drops
    // its decimals. In battle 999,999 keeps the unit K and rounds up to 1,000.00K. The value
    // 999'999'995'904 is the float nearest to 10^12.
    const struct {
        double value;
        const char* outside;
        const char* inBattle;
    } cases[] = {
        {999, "999", "999"},
        {1500, "1,500", "1.50K"},
        {999'999, "999,999", "1,000.00K"},
        {1'234'567, "1,234.56K", "1.23M"},
        {2'000'000, "2,000K", "2M"},
        {999'999'995'904.0, "999,999.99M", "1T"},
        {INFINITY, "Infinity", "Infinity"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(DoubleExtensions::ConvertNumericOutBattle(one.value), one.outside);
        EXPECT_EQ(DoubleExtensions::ConvertNumericInBattle(one.value), one.inBattle);
    }
    // Letters act as base 26 digits with A as 0: 26 = 1 * 26 + 0 gives BA.
    EXPECT_EQ(DoubleExtensions::GetUnit(26), "BA");
    EXPECT_EQ(FloatExtensions::RoundToK(1499), 1000);
    // A half goes to the even thousand, so 4.5 becomes 4.
    EXPECT_EQ(FloatExtensions::RoundToK(4500), 4000);
    EXPECT_EQ(FloatExtensions::ConvertSecAndMiliSec(9.75f), "09:75");
    EXPECT_EQ(StringUtil::FormatNumber(1999, true), "1k");
    EXPECT_EQ(StringUtil::FormatNumber(2.004f, 2), "2");
    EXPECT_EQ(StringUtil::FormatNumber(1.5f, 2), "1.50");
}

TEST(QUtil, writesTimesAsScreensShowThem) {
    constexpr std::int64_t kDay = Span::kPerDay;
    EXPECT_EQ(QUtil::TimeToString(3599, ""), "59 : 59");
    // 100 hours stay hours here; they aren't broken into days.
    EXPECT_EQ(QUtil::TimeToString(360'000, ""), "100 : 00 : 00");
    EXPECT_EQ(QUtil::TimeToString(0, "now"), "now");
    // 90,189 = 86,400 + 3,600 + 3 * 60 + 9.
    EXPECT_EQ(QUtil::TimeToStringFull(90'189), "1d 01:03:09");
    EXPECT_EQ(QUtil::TimeToStringFull(3789), "01 : 03 : 09");
    EXPECT_EQ(QUtil::TimeToStringFull(kDay), "1d");
    EXPECT_EQ(QUtil::TimeToStringFull(2 * kDay + 5 * Span::kPerHour), "2d 5h");
    // The minutes are zero and are left out.
    EXPECT_EQ(QUtil::TimeToStringDHM(5 * Span::kPerHour + 9 * Span::kPerSecond, 2), "5h9s");
    EXPECT_EQ(QUtil::TimeToStringDHM(kDay, 0), "");
    EXPECT_EQ(QUtil::SecondToShortString(3725), "62 : 05");
    EXPECT_EQ(QUtil::GetFormatClockFromSeconds(183'780), "2d 03h:03m");
}

TEST(QUtil, writesNumbersAndColours) {
    EXPECT_EQ(QUtil::GetRaidbossPointFormat(1'234'567), "1.23M");
    EXPECT_EQ(QUtil::GetRaidbossPointFormat(12.5), "12");
    EXPECT_EQ(QUtil::RoundNumber(12'345), 12'000);
    EXPECT_EQ(QUtil::RoundNumber(345), 300);
    // Rounded, not cut: 1,234.567 becomes 1,235.
    EXPECT_EQ(QUtil::GetStringDamage(1'234'567), "1,235k");
    EXPECT_EQ(QUtil::GetColorTextFromUGUI("[FF0000]red[-] [x]"), "<color=#FF0000>red</color> [x]");
    EXPECT_EQ(QUtil::ReplaceWithText('%', DamageType::Critical), "<sprite=61>");
    EXPECT_EQ(QUtil::HexToColor("#FF8000"), Color::fromBytes(255, 128, 0));
}

TEST(QUtil, keepsListsAndDates) {
    Session session;
    EXPECT_EQ(QUtil::List2String({"a", "b"}), "a;b;");
    // Empty pieces vanish, so the closing semicolon that List2String writes adds no element on the
    // way back.
    EXPECT_EQ(QUtil::String2List(";a;;b;"), (List<std::string>{"a", "b"}));
    EXPECT_EQ(QUtil::String2ListInt("3;;4"), (List<int>{3, 4}));
    // The result is an index. With a single weight above zero the draw is certain.
    EXPECT_EQ(QUtil::GetRandomWeight({0, 1, 0}), 1);
    EXPECT_EQ(QUtil::GetRandomWeight({}), -1);
    // Days of the month don't count: 12 * (2021 - 2020) + (1 - 3) = 10.
    EXPECT_EQ(QUtil::DiffMonth(Date(2021, 1, 31), Date(2020, 3, 1)), 10);
    EXPECT_TRUE(QUtil::CanShowAdsToday(0));
    EXPECT_FALSE(QUtil::CanShowAdsToday(QUtil::GetToday()));
    EXPECT_FALSE(QUtil::LoadDateTimeInTick_Nullable("nothing"));
}

class Amounts : public PlayerTest {};

TEST_F(Amounts, growWithThePlayersLastBattle) {
    Fill(ConfigManager::instance().ConfigShopBankCashProgression(), {{0, 1}, {10, 2.5f}, {50, 9}});
    // Without a battle the row from 0 applies: 1400 * 1, rounded to 1000. After battle 12 it is
    // the row from 10, with 2.5.
    EXPECT_EQ(FloatExtensions::ScaleByProgress(1400), 1000);
    User().battleCompleted.Add(12);
    EXPECT_EQ(IntExtensions::ScaleByProgress(1400), 4000);  // 3500, to the even thousand
    EXPECT_EQ(FloatExtensions::ConvertNumericOutBattle(INFINITY), "Infinity");
}

TEST_F(Amounts, comeStepByStep) {
    const Handle<Label> label = create("Cash")->add<Label>();
    TweenUtil::TweenNum(label, "x{0}", 0, 2'000'000, 0.5f);
    // Half a second is 30 frames, so 10 leave the count under way and 40 finish it.
    session.frames(10);
    EXPECT_NE(label->text(), "x2,000K");
    session.frames(30);
    EXPECT_EQ(label->text(), "x2,000K");

    TweenUtil::TweenText(label, "Run!", 8);
    // The label is emptied by the call itself, before a frame has passed.
    EXPECT_EQ(label->text(), "");
    session.frames(40);
    EXPECT_EQ(label->text(), "Run!");
}

}  // namespace
