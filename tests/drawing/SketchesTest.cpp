/*
 * Draws small atlases from JSON text and checks single pixels of the result. Places in the text
 * are canvas units, which the scale turns into pixels, and the helper reads pixels from the upper
 * left corner so that tests can count as the text does. The last case feeds in drawings that
 * cannot be done and counts the errors in the log.
 */
#include "engine/drawing/Sketches.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// A colour in a drawing; its places count from the upper left corner, as in the file.
Color32 at(const Sprite& sprite, int x, int y) {
    const Texture& sheet = *sprite.texture;
    // Texture rows count from below. In a sprite of height 20 at the bottom of the sheet, y = 0 is
    // row 19 and y = 19 is row 0.
    const int row = int(sprite.area.y + sprite.area.height) - 1 - y;
    return sheet.pixels()[std::size_t(row * sheet.width() + int(sprite.area.x) + x)];
}

TEST(Sketches, shapesLieWhereTheyAreWritten) {
    Session session;
    const auto atlas = drawAtlas(Json::parse(R"({
        "canvas": [20, 10], "scale": 2, "colors": {"fire": ["#FF0000", "#0000FF"]},
        "parts": {"Dot": [{"box": [0, 0, 2, 2], "fill": "#FFFFFF"}]},
        "borders": {"Box": [1, 2, 3, 4]},
        "drawings": {
            "Box": [{"box": [1, 1, 8, 8], "fill": "fire"}, {"box": [1, 1, 8, 8], "fill": "#00000080"}],
            "Dots": [{"part": "Dot"}, {"part": "Dot", "at": [10, 4], "scale": 2, "tint": "#00FF00"}],
            "Line": [{"path": "M2 5 h16", "line": "#FFFF00", "width": 2}]
        }})"));
    const Handle<Sprite> box = atlas->sprite("Box"), dots = atlas->sprite("Dots"),
                         line = atlas->sprite("Line");
    EXPECT_EQ(box->size(), Vector2(40, 20));
    // The fourth border is the top one, and it grows with the scale: 4 · 2 = 8.
    EXPECT_EQ(box->borders.top, 8);
    EXPECT_EQ(at(*box, 0, 0).a, 0);
    // The box covers pixel rows 2 to 17. The middle of its top row is 1/32 down the gradient,
    // which leaves about 247 of the red, and black at half strength over it leaves about 123.
    EXPECT_NEAR(at(*box, 4, 2).r, 123, 6);  // half of the red at the top
    EXPECT_NEAR(at(*box, 4, 17).b, 123, 6);
    EXPECT_EQ(at(*dots, 1, 1), Color32(255, 255, 255));
    // At canvas place (10, 4) and scale 2 the dot covers pixels 20 to 27 across and 8 to 15 down,
    // so 21 is inside and 29 is outside. The tint multiplies its white into green.
    EXPECT_EQ(at(*dots, 21, 9), Color32(0, 255, 0));
    EXPECT_EQ(at(*dots, 29, 9).a, 0);
    // The stroke runs along y = 5 with width 2, which is rows 8 to 11 in pixels.
    EXPECT_EQ(at(*line, 20, 10), Color32(255, 255, 0));
    EXPECT_EQ(at(*line, 20, 3).a, 0);
}

TEST(Sketches, aBlurredEdgeFadesOut) {
    Session session;
    const auto atlas = drawAtlas(Json::parse(R"({"canvas": [80, 40], "scale": 1, "drawings": {
        "Half": [{"box": [-80, -80, 120, 200], "fill": "#FFFFFF", "blur": 20}]}})"));
    const Handle<Sprite> half = atlas->sprite("Half");
    EXPECT_EQ(at(*half, 25, 20).a, 255);
    // The right edge lies at -80 + 120 = 40, where half the strength is left. The other edges are
    // far outside the canvas, so their blur does not reach the places tested.
    EXPECT_NEAR(at(*half, 40, 20).a, 128, 16);
    EXPECT_GT(at(*half, 35, 20).a, at(*half, 45, 20).a);
    EXPECT_EQ(at(*half, 55, 20).a, 0);
}

TEST(Sketches, whatCannotBeDrawnIsRefused) {
    Session session;
    for (const char* drawing : {
             R"([{"box": [0, 0, 5, 5], "fill": "purplish"}])",
             R"([{"part": "Missing"}])",
             R"([{"part": "A"}])",  // which is itself
             R"([{"path": "M 1"}])",
             R"([{"path": "M 1 1 X 2 2"}])",
             R"([{"path": "M 1 1 Z 2 2"}])",
             R"([{"circle": [1e30, 0, 5], "fill": "#FFFFFF"}])",
             R"([{"fill": "#FFFFFF"}])",
         }) {
        const std::string file = std::string(R"({"drawings": {"A": )") + drawing + "}}";
        // The count is taken before loading and compared after the pixels were asked for, so an
        // error is noticed in either step. Exactly one is expected, and the atlas must still hand
        // out a sprite with a texture.
        const int before = log::theLog().count(Log::Level::Error);
        drawAtlas(Json::parse(file))->sprite("A")->texture->pixels();
        EXPECT_EQ(log::theLog().count(Log::Level::Error), before + 1) << drawing;
    }
    // A canvas this wide refuses the whole file with an exception instead of a log entry.
    EXPECT_THROW(drawAtlas(Json::parse(R"({"canvas": [5000, 10], "drawings": {"A": []}})")), FormatError);
}

}  // namespace
