/*
 * Checks how values become text, alone, by a number pattern, or filled into the numbered places of
 * a format. Every value goes through FormatArg, which keeps its type, so a float and a double of
 * the same value can give different texts. Faulty formats do not throw: they stay readable in the
 * result and leave a warning in the shared log, which the tests clear before counting.
 */
#include "engine/base/Format.h"

#include <gtest/gtest.h>

#include <limits>
#include <optional>

#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace engine {
namespace {

enum class Unnamed { Zero, One };

TEST(Format, DefaultTexts) {
    // Numbers take the fewest digits that read back to the same value at their own width, so 0.4f
    // widened to double shows its long tail. Exponents start at 1E+15 and below 0.00001.
    const struct {
        FormatArg value;
        const char* text;
    } cases[] = {
        {4.99f, "4.99"},
        {380.0f, "380"},
        {0.25, "0.25"},
        {double(0.4f), "0.4000000059604645"},
        {-0.0, "0"},
        {-2.5, "-2.5"},
        {999999999999999.0, "999999999999999"},
        {1e15, "1E+15"},
        {0.00001, "0.00001"},
        {0.0000099, "9.9E-06"},
        {std::numeric_limits<float>::max(), "3.4028235E+38"},
        {std::numeric_limits<double>::min(), "2.2250738585072014E-308"},
        {-std::numeric_limits<float>::infinity(), "-Infinity"},
        {std::numeric_limits<double>::quiet_NaN(), "NaN"},
        {true, "True"},
        {std::uint8_t(200), "200"},
        {std::numeric_limits<std::int64_t>::min(), "-9223372036854775808"},
        {~std::uint64_t(0), "18446744073709551615"},
        {'x', "x"},
        {nullptr, ""},
        {std::optional<int>(), ""},
        {std::optional<int>(3), "3"},
        {Unnamed::One, "1"},
    };
    for (const auto& [value, text] : cases) EXPECT_EQ(toText(value), text);
}

TEST(Format, NumberPatterns) {
    // Halves are rounded away from zero on the decimal digits: 0.125 gives 0.13 and -0.125 gives
    // -0.13. A # leaves out a digit that is not needed, so 0 by "#,#" is empty, and a negative
    // value that rounds to zero loses its sign.
    const struct {
        FormatArg value;
        const char* pattern;
        const char* text;
    } cases[] = {
        {1200, "N0", "1,200"},
        {-1234567.891, "n2", "-1,234,567.89"},
        {999.995, "N2", "1,000.00"},
        {1234.5, "F2", "1234.50"},
        {5, "D2", "05"},
        {-42, "D5", "-00042"},
        {5, "0,0", "05"},
        {1234.5, "##,0.###", "1,234.5"},
        {0, "##,0.###", "0"},
        {0, "#,#", ""},
        {1234567, "#,#", "1,234,567"},
        {0.5, "#.##", ".5"},
        {12.0, "#.##", "12"},
        {0.125, "0.00", "0.13"},
        {-0.125, "0.00", "-0.13"},
        {1.005, "0.00", "1.01"},  // though its binary value lies below
        {2.5f, "0", "3"},
        {0.04, "0.0", "0.0"},
        {-0.04, "0.0", "0.0"},
        {0.95, "0.0", "1.0"},
        {1e20, "N0", "100,000,000,000,000,000,000"},
        {1e-9, "F10", "0.0000000010"},
        {7, "0000", "0007"},
        {std::numeric_limits<double>::infinity(), "N0", "Infinity"},
        {"text", "00", "text"},
    };
    for (const auto& [value, pattern, text] : cases) EXPECT_EQ(toText(value, pattern), text) << pattern;
}

TEST(Format, FillsPlaces) {
    EXPECT_EQ(format("{1} and {0}, {1}", 1, "two"), "two and 1, two");
    EXPECT_EQ(format("{0:00}:{1:00}", 2, 5), "02:05");
    EXPECT_EQ(format("{1, 0:D4}", 0, 42), "0042");
    // Positive widths align right and negative ones left. Padding counts characters, so the
    // two-byte é gets three spaces.
    EXPECT_EQ(format("[{0,6:D4}] [{1,-4}]", 42, "é"), "[  0042] [é   ]");
    EXPECT_EQ(format("{{{0}}}", 1), "{1}");
    EXPECT_EQ(format("no places, 100% {{", 1), "no places, 100% {");
    // The doubled braces survive the first pass as "{0} of 9", which the second pass fills.
    EXPECT_EQ(format(format("{{0}} of {0}", 9), 3), "3 of 9");
    EXPECT_EQ(format("{0:yyyy/MM/dd}", Date(2024, 2, 29)), "2024/02/29");
    EXPECT_EQ(format("{0:hh\\:mm}", Span::fromHours(1.5)), "01:30");
    EXPECT_EQ(format("{0} {1}", Date(2024, 2, 29, 13), Span::fromHours(25.5)),
              "2/29/2024 1:00:00 PM 1.01:30:00");
}

TEST(Format, FaultsStayVisibleAndAreLogged) {
    const char* const texts[] = {
        "{2} {0}",          "{",     "a } b", "{x}", "{0:Q7}", "{0", "{-1}", "{0,99999}", "{0,-2147483648}",
        "{0:N99999999999}", "{0 1}", "{}"};
    for (const char* text : texts) {
        log::theLog().clear();
        std::string filled = text;
        // Valid places are still filled beside a faulty one: "{2} {0}" becomes "{2} 5".
        if (const std::size_t place = filled.find(" {0}"); place != filled.npos)
            filled.replace(place, 4, " 5");
        EXPECT_EQ(format(text, 5), filled);
        EXPECT_EQ(log::theLog().count(Log::Level::Warning), 1) << text;
    }
}

TEST(Format, AFaultIsLoggedOnceInARun) {
    for (int run = 0; run < 2; ++run) {
        Session session;
        log::theLog().clear();
        for (int i = 0; i < 3; ++i) format("{7}", 5);
        format("{8}", 5);
        // Three faults of "{7}" count once and "{8}" once. The second round has to report both
        // again.
        EXPECT_EQ(log::theLog().count(Log::Level::Warning), 2);
    }
}

}  // namespace
}  // namespace engine
