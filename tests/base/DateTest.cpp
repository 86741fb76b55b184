/*
 * Checks the date and the time span types: calendar fields, arithmetic, conversion to other time
 * scales, and writing and reading text. Dates count ticks of 100 nanoseconds from the first day of
 * year 1, and carry a kind (UTC, local or none) which equality ignores, so the tests compare the
 * kind separately where it matters. Zone offsets are passed in as spans, which keeps the results
 * independent of the machine's own zone.
 */
#include "engine/base/Date.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Error.h"

namespace engine {
namespace {

// A fixed offset without summer time: 07:08:09 UTC in May becomes 08:08:09 here.
const Span kBerlin = Span::fromHours(1);
// Negative and not a whole number of hours (-03:30), so a mistake in the sign or the minutes shows
// up.
const Span kNewfoundland = Span::fromMinutes(-210);

TEST(Date, CalendarParts) {
    const Date date(2024, 2, 29, 13, 5, 9);
    EXPECT_EQ(date.ticks(), 638448087090000000);
    EXPECT_EQ(date.write("yyyy-MM-dd HH:mm:ss"), "2024-02-29 13:05:09");
    EXPECT_EQ(date.dayOfYear(), 60);
    EXPECT_EQ(date.weekday(), Weekday::Thursday);
    EXPECT_EQ(date.date(), Date(2024, 2, 29));
    EXPECT_EQ(Date::largest().write("yyyy-MM-dd HH:mm:ss.fffffff"), "9999-12-31 23:59:59.9999999");
    EXPECT_EQ(Date(1, 1, 1), Date());
    EXPECT_THROW(Date(2023, 2, 29), ArgumentError);
    EXPECT_THROW(Date(2023, 13, 1), ArgumentError);
    EXPECT_THROW(Date(2023, 1, 1, 24), ArgumentError);
}

TEST(Date, Arithmetic) {
    const Date date(2023, 12, 31, 23);
    // Two days lead to 2 January 23:00, and the half day adds 12 hours across midnight.
    EXPECT_EQ(date.addDays(2.5), Date(2024, 1, 3, 11));
    // Fractions are rounded to whole milliseconds: 0.6 ms becomes 1 ms, while -0.4 ms below
    // becomes nothing.
    EXPECT_EQ(date.addSeconds(0.0006).ticks() - date.ticks(), Span::kPerMillisecond);
    EXPECT_EQ(date.addSeconds(-0.0004), date);
    EXPECT_EQ((Date(2024, 1, 1) - date).wholeMinutes(), 60);
    EXPECT_THROW(Date().addTicks(-1), ArgumentError);
    EXPECT_THROW(Date::largest().addDays(1), ArgumentError);
    // The sum would overflow 64 bits, so the range has to be checked without first adding.
    EXPECT_THROW(Date(2024, 1, 1).addTicks(std::numeric_limits<std::int64_t>::max()), ArgumentError);
    EXPECT_THROW(date.addDays(std::numeric_limits<double>::quiet_NaN()), ArgumentError);
}

TEST(Span, PartsAndTotalsDiffer) {
    // The sum is 1 day, 2 hours, 1 minute and 1.5 seconds. Plain parts such as hours() leave out
    // the larger units, while the whole and total readings include them: 24 + 2 = 26 hours.
    const Span span = Span::fromDays(1) + Span::fromHours(2) + Span::fromSeconds(61.5);
    EXPECT_EQ(span.days(), 1);
    EXPECT_EQ(span.hours(), 2);
    EXPECT_EQ(span.seconds(), 1);
    EXPECT_EQ(span.wholeHours(), 26);
    EXPECT_DOUBLE_EQ(span.totalMinutes(), 26 * 60 + 1.025);
    // Whole readings cut towards zero, so the half second is dropped on the negative side too.
    EXPECT_EQ((-span).wholeSeconds(), -(26 * 3600 + 61));
    EXPECT_EQ(span.write(R"(hh\h\ mm\m\ ss\s)"), "02h 01m 01s");
    // A negative span is written as zeros by a pattern, not as its size without the sign.
    EXPECT_EQ((-span).write(R"(hh\:mm\:ss)"), "00:00:00");
}

TEST(Date, OtherScales) {
    const Date utc(2024, 5, 6, 7, 8, 9, DateKind::Utc);
    EXPECT_EQ(utc.toUnixSeconds(kBerlin), 1714979289);
    // toLocal moves the clock by an hour and marks the date as local, so the conversion takes the
    // hour off again and the moment stays the same.
    EXPECT_EQ(utc.toLocal(kBerlin).toUnixSeconds(kBerlin), 1714979289);
    EXPECT_EQ(utc.toFileTime(kBerlin), 133594528890000000);
    EXPECT_EQ(Date::fromFileTime(133594528890000000, kBerlin), Date(2024, 5, 6, 8, 8, 9));
    EXPECT_EQ(Date::fromUnixSeconds(1714979289), utc);
    // Half a second before 1970 gives 0, not -1.
    EXPECT_EQ(Date(1969, 12, 31, 23, 59, 59).addTicks(Span::kPerSecond / 2).toReadingSeconds(), 0);

    // A date of no kind counts as local; the way back is exact for all of them.
    for (const Date& date : {Date(), Date(2024, 1, 1).addTicks(7), Date::largest()}) {
        // The first date lies before 1601, where file times start, so its file time is negative.
        // The largest one, moved to UTC, would fall 3.5 hours after the end of year 9999, so the
        // value must not be clamped on the way.
        EXPECT_EQ(Date::fromFileTime(date.toFileTime(kNewfoundland), kNewfoundland), date);
    }
    EXPECT_EQ(Date::largest().toUnixSeconds(Span()), 253402300799);

    EXPECT_EQ(Date(2011, 1, 2).daysSince2011(), 1);
    EXPECT_EQ(Date(2011, 1, 1, 23, 59).daysSince2011(), 0);
    // An unset date gives -1 instead of a huge negative count of days.
    EXPECT_EQ(Date().daysSince2011(), -1);
    EXPECT_EQ(Date(2011, 1, 2).millisecondsSince2011(), 86'400'000);
}

TEST(Date, WritesPatterns) {
    const Date date(2024, 3, 4, 0, 5, 6);
    EXPECT_EQ(date.write("M/d/yyyy"), "3/4/2024");
    EXPECT_EQ(date.write("h:mm tt"), "12:05 AM");
    EXPECT_EQ(date.write("MMMM_d_yyyy_h_mm_tt"), "March_4_2024_12_05_AM");
    // The word GMT passes through unquoted, although a lone M elsewhere stands for the month.
    EXPECT_EQ(date.write("ddd, dd MMM yyyy HH:mm:ss GMT"), "Mon, 04 Mar 2024 00:05:06 GMT");
    EXPECT_EQ(date.write("yyyy-MM-dd-HHmmss"), "2024-03-04-000506");
}

TEST(Date, ReadsByPattern) {
    // Single letters such as d and M take one or two digits; doubled ones need exactly two, which
    // is why "2024/3/04" is among the bad texts below.
    const struct {
        const char* text;
        const char* pattern;
        Date date;
    } good[] = {
        {"2024/03/04 15:16:17", "yyyy/MM/dd HH:mm:ss", Date(2024, 3, 4, 15, 16, 17)},
        {"4/3/2024 05:06", "d/M/yyyy HH:mm", Date(2024, 3, 4, 5, 6)},
        {"14/03/2024 05:06", "d/M/yyyy HH:mm", Date(2024, 3, 14, 5, 6)},
        {"Sun, 06 Nov 1994 08:49:37 GMT", "ddd, dd MMM yyyy HH:mm:ss 'GMT'", Date(1994, 11, 6, 8, 49, 37)},
        {"March 4, 2024 12:30 PM", "MMMM d, yyyy h:mm tt", Date(2024, 3, 4, 12, 30)},
    };
    Date date;
    for (const auto& [text, pattern, expected] : good) {
        EXPECT_TRUE(Date::tryParseExact(text, pattern, date)) << text;
        EXPECT_EQ(date, expected) << text;
    }
    const char* const bad[] = {
        "2024/3/04 15:16:17",  "2024/03/04 15:16:17 ", "2024/02/30 15:16:17", "2024/03/04 24:00:00",
        "2024-03-04 15:16:17", "0000/03/04 15:16:17",  "2024/03/04 15:16",    "",
        "2024/03/04 15:16:1x"};
    for (const char* text : bad) {
        EXPECT_FALSE(Date::tryParseExact(text, "yyyy/MM/dd HH:mm:ss", date)) << text;
        // A refused text also clears the date: on the first pass it still holds the last good
        // value.
        EXPECT_FALSE(date.isSet()) << text;
        EXPECT_THROW(Date::parseExact(text, "yyyy/MM/dd HH:mm:ss"), FormatError) << text;
    }
    EXPECT_FALSE(Date::tryParseExact("Mon, 06 Nov 1994", "ddd, dd MMM yyyy", date));  // it was a Sunday
}

TEST(Date, ReadsTheUsualForms) {
    // A text with an offset, Z or GMT is converted to the given zone and becomes local; one
    // without gets the kind passed in. For example, 05:06:07 -0330 is 08:36:07 UTC and so 09:36:07
    // at +1 hour. Slashed dates with the year last put the month first.
    const struct {
        const char* text;
        Date date;
        DateKind kind;
    } good[] = {
        {"2024-03-04", Date(2024, 3, 4), DateKind::Utc},
        {"2024/3/4 05:06:07", Date(2024, 3, 4, 5, 6, 7), DateKind::Utc},
        {"2024-03-04T05:06:07.5", Date(2024, 3, 4, 5, 6, 7).addSeconds(0.5), DateKind::Utc},
        {"2024-03-04T05:06:07.1234567+00:00", Date(2024, 3, 4, 6, 6, 7).addTicks(1234567), DateKind::Local},
        {"2024-03-04T05:06:07Z", Date(2024, 3, 4, 6, 6, 7), DateKind::Local},
        {"2024-03-04 05:06:07 -0330", Date(2024, 3, 4, 9, 36, 7), DateKind::Local},
        {"3/4/2024 1:02:03 PM", Date(2024, 3, 4, 13, 2, 3), DateKind::Utc},
        {" 3/4/2024 ", Date(2024, 3, 4), DateKind::Utc},
        {"2024.03.04 05:06:07", Date(2024, 3, 4, 5, 6, 7), DateKind::Utc},
        {"Sun, 06 Nov 1994 08:49:37 GMT", Date(1994, 11, 6, 9, 49, 37), DateKind::Local},
    };
    Date date;
    for (const auto& [text, expected, kind] : good) {
        EXPECT_TRUE(Date::tryParse(text, date, kBerlin, DateKind::Utc)) << text;
        EXPECT_EQ(date, expected) << text;
        EXPECT_EQ(date.kind(), kind) << text;
    }
    for (const char* text :
         {"", "soon", "12", "2024-03", "2024-13-01", "2024-03-04T", "3/4/2024 25:00", "1/2/3/4"}) {
        EXPECT_FALSE(Date::tryParse(text, date, kBerlin)) << text;
        EXPECT_THROW(Date::parse(text, kBerlin), FormatError) << text;
    }
}

TEST(Date, IsoKeepsKindAndTicks) {
    // The suffix carries the kind: Z for UTC, the zone's offset for local, nothing for none.
    // Fractions lose their trailing zeros, so 1200000 ticks become .12. Unlike tryParse,
    // tryParseIso keeps a Z date as UTC.
    const struct {
        Date date;
        const char* text;
    } cases[] = {
        {Date(), "0001-01-01T00:00:00"},
        {Date().as(DateKind::Local), "0001-01-01T00:00:00-03:30"},
        {Date(2024, 5, 6, 7, 8, 9, DateKind::Utc).addTicks(1200000), "2024-05-06T07:08:09.12Z"},
        {Date(2024, 5, 6, 7, 8, 9, DateKind::Local).addTicks(1), "2024-05-06T07:08:09.0000001-03:30"},
        {Date::largest(), "9999-12-31T23:59:59.9999999"},
    };
    for (const auto& [date, text] : cases) {
        EXPECT_EQ(date.toIso(kNewfoundland), text);
        Date back;
        EXPECT_TRUE(Date::tryParseIso(text, back, kNewfoundland)) << text;
        EXPECT_EQ(back, date) << text;
        EXPECT_EQ(back.kind(), date.kind()) << text;
    }
    Date date;
    EXPECT_TRUE(Date::tryParseIso("2024-05-06T07:00:00+02:00", date, kBerlin));
    // 07:00 at +02:00 is 05:00 UTC, hence 06:00 in the reader's zone.
    EXPECT_EQ(date, Date(2024, 5, 6, 6));
}

}  // namespace
}  // namespace engine
