/*
 * Checks how colours are read from text, made from hue, saturation and value, turned into bytes
 * and blended along a gradient.
 */
#include "engine/math/Color.h"

#include <gtest/gtest.h>

#include "engine/math/Gradient.h"
#include "tests/math/Printing.h"

using namespace engine;

TEST(Color, ReadsHexadecimalAndNames) {
    // The # may be missing, and two further digits give the alpha: 80 in hexadecimal is 128 of
    // 255.
    const struct {
        std::string_view text;
        Color color;
    } cases[] = {
        {"#FF0000", Color::red()},        {"00ff00", Color::green()}, {"#00000080", {0, 0, 0, 128 / 255.0f}},
        {"Orange", {1, 165 / 255.0f, 0}}, {"FFFFFF00", {1, 1, 1, 0}},
    };
    for (const auto& [text, color] : cases) {
        Color read = Color::gray();
        EXPECT_TRUE(Color::read(text, read)) << text;
        EXPECT_EQ(read, color) << text;
    }
    // A sign or an 0x would pass many number parsers, so both are tried. A failed read must leave
    // the given colour as it was.
    for (const std::string_view wrong : {"", "#", "#12345", "12345G", "-12345", "0x1234", "nocolour"}) {
        Color read = Color::red();
        EXPECT_FALSE(Color::read(wrong, read)) << wrong;
        EXPECT_EQ(read, Color::red()) << wrong;
    }
}

TEST(Color, ComesFromHueSaturationAndValue) {
    EXPECT_EQ(Color::fromHsv(0, 1, 1), Color::red());
    EXPECT_EQ(Color::fromHsv(1, 1, 1), Color::red());
    EXPECT_EQ(Color::fromHsv(1 / 6.0f, 1, 1), (Color{1, 1, 0}));
    // The channels span 0.4 to 0.8, and green lies halfway between them at this hue.
    EXPECT_EQ(Color::fromHsv(210 / 360.0f, 0.5f, 0.8f), (Color{0.4f, 0.6f, 0.8f}));
    EXPECT_EQ(Color::fromHsv(0.3f, 0, 2), (Color{2, 2, 2}));
}

TEST(Color, IsOnlyCutInBytes) {
    const Color bright = Color::white() * 3.0f;
    EXPECT_EQ(bright.r, 3.0f);
    EXPECT_EQ(Color32(bright), (Color32{255, 255, 255, 255}));
    // Half of 255 is 127.5 and rounds up to 128; a negative channel becomes 0.
    EXPECT_EQ(Color32(Color{0.5f, -1, 0.2f, 1}), (Color32{128, 0, 51, 255}));
    for (int byte = 0; byte < 256; ++byte) {
        EXPECT_EQ(Color32(Color::fromBytes(byte, 0, 0)).r, byte);
    }
}

TEST(Gradient, HoldsItsEndsAndAllowsLateKeys) {
    // The keys are given out of order and reach beyond time 1. At 1.25 the colour is midway
    // between 0.5 and 2, while the alpha has stayed 0 since time 1.
    const Gradient gradient({{Color::blue(), 2.0f}, {Color::red(), 0.5f}}, {{1.0f, 0.0f}, {0.0f, 1.0f}});
    EXPECT_EQ(gradient.evaluate(0.0f), Color::red());
    EXPECT_EQ(gradient.evaluate(1.25f), (Color{0.5f, 0, 0.5f, 0}));
    EXPECT_EQ(gradient.evaluate(9.0f), Color::blue().withAlpha(0));
    EXPECT_EQ(Gradient().evaluate(0.5f), Color::white());
}
