/*
 * Checks the JSON type: parsing, writing, building, lenient lookups and strict typed readings.
 * Most tests parse a short text and then look at the resulting value or write it back. Lookups
 * with brackets yield an absent value where nothing is found, while at() and parse() throw.
 */
#include "engine/base/Json.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

namespace engine {
namespace {

TEST(Json, WritesWhatItRead) {
    // The integers at the 64-bit limits would lose digits if they passed through a double.
    const char* const texts[] = {
        R"({"b":1,"a":[true,false,null,"x"],"c":{}})",
        R"([9223372036854775807,-9223372036854775808,18446744073709551615])",
        R"([0.1,380,4.99,1E+20,1.5E-07,37.9])",
        R"({"inner":"{\"a\":\"1\\\\2\"}","lines":"a\nb\tc\u0001","emoji":"🏃‍♂️ é"})",
        R"([])",
    };
    for (const char* text : texts) EXPECT_EQ(Json::parse(text).write(), text);
}

TEST(Json, KeepsTheOrderOfMembers) {
    // A repeated name keeps its first place but takes the last value; set() on an existing name
    // keeps the place too.
    Json json = Json::parse(R"({"z":1,"a":2,"z":3})");
    json.set("m", 4).set("a", 5);
    EXPECT_EQ(json.write(), R"({"z":3,"a":5,"m":4})");
}

TEST(Json, WritesNumbersAtTheirOwnWidth) {
    Json json;
    // Adding to an empty value makes it an array.
    json.add(0.1f).add(0.1).add(4.0f).add(double(0.4f)).add(std::uint64_t(1) << 63).add(std::int8_t(-3));
    EXPECT_EQ(json.write(), "[0.1,0.1,4,0.4000000059604645,9223372036854775808,-3]");
}

TEST(Json, NumbersThatJsonCannotHoldStayReadable) {
    Json json;
    json.add(std::numeric_limits<double>::infinity())
        .add(-std::numeric_limits<float>::infinity())
        .add(std::nan(""));
    const Json back = Json::parse(json.write());
    EXPECT_EQ(back[0].asNumber(), std::numeric_limits<double>::max());
    // The text holds the short digits of a float, so it has to be narrowed again before an exact
    // comparison.
    EXPECT_EQ(static_cast<float>(back[1].asNumber()), std::numeric_limits<float>::lowest());
    EXPECT_EQ(back[2].write(), "0");
}

TEST(Json, ChainsNeverFail) {
    const Json json = Json::parse(R"({"list":[{"name":"a"},"12.5",7],"null":null})");
    // asText gives a string without quotes, asJson with them; for a list asText gives its JSON.
    EXPECT_EQ(json["list"][0]["name"].asText(), "a");
    EXPECT_EQ(json["list"][0]["name"].asJson(), "\"a\"");
    EXPECT_EQ(json["list"].asText(), R"([{"name":"a"},"12.5",7])");
    EXPECT_EQ(json["list"][1].asNumber(), 12.5);
    EXPECT_EQ(json["list"][1].asInteger(), 12);
    EXPECT_EQ(json["list"][2]["x"]["y"][4].asText(), "");
    EXPECT_EQ(json["list"][-1].asNumber(), 0);
    EXPECT_TRUE(json["nothing"].isAbsent());
    EXPECT_FALSE(json["null"].isAbsent());
    EXPECT_THROW(json.at("list").at(3), MissingElement);
    EXPECT_THROW(json.at("nothing"), MissingElement);
}

TEST(Json, ErrorsNameTheirPlace) {
    try {
        Json::parse("{\"ä\": 1,\n \"é\" 2}");
        FAIL();
    } catch (const FormatError& error) {
        // Columns count characters, not bytes: the two-byte é before the digit would otherwise
        // make it column 7.
        EXPECT_NE(std::string(error.what()).find("line 2, column 6"), std::string::npos) << error.what();
    }
    for (const char* text : {"", "{", "[1,]", "{'a':1}", "1 2", "nan", "1e999", "\"a", "[1]]"}) {
        EXPECT_THROW(Json::parse(text), FormatError) << text;
        EXPECT_TRUE(Json::tryParse(text).isAbsent()) << text;
    }
    // Deep nesting must end in an error, not in an exhausted call stack.
    EXPECT_THROW(Json::parse(std::string(100'000, '[')), FormatError);
}

TEST(Json, BrokenCharactersAreReplaced) {
    // Broken bytes are replaced both when reading and when writing.
    EXPECT_EQ(Json::parse("\"a\xFF\"").asText(), "a\uFFFD");
    EXPECT_EQ(Json("\xC3").write(), "\"\uFFFD\"");
    // Half a pair, a whole pair, and an escaped backslash before the same letters.
    EXPECT_EQ(Json::parse(R"("\ud83dx\ud83c\udfc3\\ud83d\udfc3")").asText(),
              "\uFFFDx\U0001F3C3\\ud83d\uFFFD");
}

TEST(Json, StrictReadingsTakeOnlyWhatFits) {
    const Json json = Json::parse(R"([3.0,3.5,"42","x",1e300,true,-1,9223372036854775808])");
    std::int64_t whole = 0;
    EXPECT_TRUE(json[0].read(whole) && whole == 3);
    EXPECT_FALSE(json[1].read(whole));
    EXPECT_TRUE(json[2].read(whole) && whole == 42);
    EXPECT_FALSE(json[3].read(whole));
    EXPECT_FALSE(json[4].read(whole));
    EXPECT_FALSE(json[5].read(whole));
    EXPECT_FALSE(json[7].read(whole));
    // A failed reading leaves the variable alone, so it still holds the 42 read from the text
    // element.
    EXPECT_EQ(whole, 42);
    std::uint64_t natural = 0;
    EXPECT_FALSE(json[6].read(natural));
    // 2^63 is one too large for the signed type but fits the unsigned one.
    EXPECT_TRUE(json[7].read(natural) && natural == std::uint64_t(1) << 63);
    float real = 0;
    EXPECT_FALSE(json[4].read(real));
    EXPECT_TRUE(json[6].read(real) && real == -1);
}

}  // namespace
}  // namespace engine
