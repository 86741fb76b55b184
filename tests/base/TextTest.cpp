/*
 * Checks the text helpers on UTF-8 strings: repair, counting, letter case, ordering, splitting,
 * trimming and the reading of values. Positions and lengths are in characters, not bytes, so many
 * samples mix letters of one, two and four bytes. The readers come as pairs, one returning false
 * and one throwing FormatError for the same bad text.
 */
#include "engine/base/Text.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/math/Color.h"

namespace engine {
namespace {

TEST(Text, RepairsInvalidBytes) {
    // A valid beginning that is cut short becomes one replacement mark, while bytes that can start
    // no valid character get one mark each.
    const struct {
        const char* broken;
        const char* whole;
    } cases[] = {
        {"plain é 🏃", "plain é 🏃"},
        {"\x80"
         "a",
         "\uFFFDa"},  // a following byte alone
        {"\xE2\x82"
         "a",
         "\uFFFDa"},                                       // cut short
        {"\xC0\xAF", "\uFFFD\uFFFD"},                      // a slash in two bytes
        {"\xED\xA0\x80", "\uFFFD\uFFFD\uFFFD"},            // half of a pair
        {"\xF4\x90\x80\x80", "\uFFFD\uFFFD\uFFFD\uFFFD"},  // beyond the last character
        {"\xF0\x9F\x8F", "\uFFFD"},
        {"\uFFFD", "\uFFFD"},
    };
    for (const auto& [broken, whole] : cases) EXPECT_EQ(repaired(broken), whole);
    EXPECT_EQ(fromUtf16(u"a\xD83C\xDFC3\xD83C"), "a🏃\uFFFD");
}

TEST(Text, CountsCharacters) {
    const std::string text = "é🏃x🏃";
    EXPECT_EQ(characterCount(text), 4);
    // Each runner takes two UTF-16 units: 1 + 2 + 1 + 2 = 6.
    EXPECT_EQ(utf16Length(text), 6);
    EXPECT_EQ(positionOf(text, "🏃", 2), 3);
    EXPECT_EQ(lastPositionOf(text, "x"), 2);
    EXPECT_EQ(positionOf(text, "y"), -1);
    EXPECT_EQ(subText(text, 1, 2), "🏃x");
    EXPECT_EQ(subText(text, 2, 9), "x🏃");
    // Starting right at the end is allowed and gives an empty text; one further throws.
    EXPECT_EQ(subText(text, 4), "");
    EXPECT_THROW(subText(text, 5), IndexError);
}

TEST(Text, LetterCaseLeavesMarksAlone) {
    EXPECT_EQ(toUpper("straße éàü привет ğ"), "STRAßE ÉÀÜ ПРИВЕТ Ğ");
    EXPECT_EQ(toLower("ÉÀÜ ПРИВЕТ I"), "éàü привет i");
    // Escapes, color tags and numbered places keep their case, as changing it would break them.
    // Other text in brackets, and a place that is not closed, is converted like any letters.
    EXPECT_EQ(toUpper(R"(a\nb <color=#ffaa00>c</color> {0:d2} {x} <y> d\)"),
              R"(A\nB <color=#ffaa00>C</color> {0:d2} {X} <Y> D\)");
    EXPECT_EQ(toUpper("{0 <b"), "{0 <B");
    EXPECT_TRUE(equalsIgnoringCase("ПриВЕТ", "привет"));
    EXPECT_FALSE(equalsIgnoringCase("ab", "abc"));
}

TEST(Text, OrderForPeople) {
    List<std::string> names = {"b", "B", "Ab", "aC", "a", "ab", "A"};
    // Letters are compared without case first; case decides only between equal words, lower before
    // upper. So "Ab" comes before "aC".
    names.sort([](const std::string& a, const std::string& b) { return compareForPeople(a, b) < 0; });
    EXPECT_EQ(names, (List<std::string>{"a", "A", "ab", "Ab", "aC", "b", "B"}));
    EXPECT_EQ(compareForPeople("é", "é"), 0);
}

TEST(Text, Splits) {
    using Pieces = List<std::string>;
    EXPECT_EQ(split("a|b||", '|'), (Pieces{"a", "b", "", ""}));
    EXPECT_EQ(split("a|b||", '|', EmptyPieces::Drop), (Pieces{"a", "b"}));
    // An empty text is one empty piece, or none if empty pieces are dropped.
    EXPECT_EQ(split("", '|'), (Pieces{""}));
    EXPECT_EQ(split("", '|', EmptyPieces::Drop), Pieces());
    EXPECT_EQ(split("a||b|c", "||"), (Pieces{"a", "b|c"}));
    EXPECT_EQ(splitAny("<a>b", "<>"), (Pieces{"", "a", "b"}));
    // A carriage return followed by a line feed is one break, not two.
    EXPECT_EQ(splitLines("a\r\nb\rc\n\nd"), (Pieces{"a", "b", "c", "", "d"}));
    EXPECT_EQ(join({"a", "", "b"}, ", "), "a, , b");
}

TEST(Text, CutsAndReplaces) {
    EXPECT_EQ(trimmed(" \t\u00A0\u3000a b\u2003\n"), "a b");
    EXPECT_EQ(trimmed(" \n"), "");
    EXPECT_TRUE(isBlank("\u3000"));
    // All quotes at both ends go, however many; the inner one stays.
    EXPECT_EQ(stripped("\"\"a\"b\"", "\""), "a\"b");
    EXPECT_EQ(stripped("\"\"", "\""), "");
    EXPECT_EQ(withoutWhiteSpace(" a\u2003b c\n"), "abc");
    EXPECT_EQ(replaceAll("$1$2$", "$", ""), "12");
    // Inserted text is not searched again, otherwise this would not end.
    EXPECT_EQ(replaceAll("aaa", "a", "aa"), "aaaaaa");
    EXPECT_EQ(replaceFirst("$1$2", "$", "USD "), "USD 1$2");
}

TEST(Text, ReadsWholeNumbers) {
    int value = 5;
    EXPECT_TRUE(tryParse(" +42\t", value) && value == 42);
    EXPECT_TRUE(tryParse("-2147483648", value) && value == -2147483647 - 1);
    for (const char* text :
         {"", " ", "-", "+-5", "++5", "1,000", "1.0", "0x10", "12a", "2147483648", "1 2"}) {
        value = 5;
        EXPECT_FALSE(tryParse(text, value)) << text;
        // A failed reading sets the number to 0 instead of leaving the 5.
        EXPECT_EQ(value, 0) << text;
        EXPECT_THROW(parse<int>(text), FormatError) << text;
    }
    // 300 does not fit a byte, so the fallback is taken instead of a wrapped 44.
    EXPECT_EQ(parseOr("300", std::uint8_t(7)), 7);
    EXPECT_EQ(parse<std::uint64_t>("18446744073709551615"), ~std::uint64_t(0));
}

TEST(Text, ReadsRealNumbers) {
    EXPECT_EQ(parse<float>("4.99"), 4.99f);
    EXPECT_EQ(parse<double>(" -1.5e+3 "), -1500);
    EXPECT_EQ(parse<double>("1.7976931348623157E+308"), std::numeric_limits<double>::max());
    EXPECT_TRUE(std::isinf(parse<float>("-Infinity")) && std::isnan(parse<float>("NaN")));
    // The last but one is beyond the range of a float, though a double could hold it. "inf" and
    // "nan" are refused because only the spellings "Infinity" and "NaN" count.
    for (const char* text : {"", ".", "1,5", "inf", "nan", "0x1p3", "1e", "1e39", "1.2.3"}) {
        float value = 5;
        EXPECT_FALSE(tryParse(text, value)) << text;
        EXPECT_EQ(value, 0) << text;
    }
}

TEST(Text, ReadsFlags) {
    EXPECT_TRUE(parse<bool>(" TRUE "));
    EXPECT_FALSE(parse<bool>("False"));
    // parse takes just the words, in any letter case; tryParseFlag also takes digits.
    EXPECT_THROW(parse<bool>("1"), FormatError);
    bool flag = true;
    EXPECT_TRUE(tryParseFlag("0", flag) && !flag);
    EXPECT_FALSE(tryParseFlag("yes", flag));
    EXPECT_TRUE(isTrue("1") && isTrue("true") && !isTrue("") && !isTrue("2"));
}

TEST(Text, ReadsColors) {
    Color color;
    EXPECT_TRUE(tryParseColor(" FFEA80 ", color));
    // EA is 234 of 255. Eight digits add the alpha value, as in the next sample.
    EXPECT_FLOAT_EQ(color.g, 234 / 255.0f);
    EXPECT_TRUE(tryParseColor("#00ff0080", color));
    EXPECT_FLOAT_EQ(color.a, 128 / 255.0f);
    EXPECT_TRUE(tryParseColor("yellow", color));
    const Color before = color;
    for (const char* text : {"", "#", "12345", "#gg0000", "nocolor"})
        EXPECT_FALSE(tryParseColor(text, color)) << text;
    // Unlike the number readers, a failed color reading leaves the old value.
    EXPECT_EQ(color, before);
}

}  // namespace
}  // namespace engine
