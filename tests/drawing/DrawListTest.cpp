/*
 * Checks the triangles that a DrawList builds from boxes, sprites and text, and the measures of
 * the fonts. A test sets place, clip or blending, adds a shape, and reads the vertices, indices or
 * batches, often through areaFrom(). Place and clip are applied while a shape is added, so they
 * must be set before it. The y axis points up.
 */
#include "engine/drawing/DrawList.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

#include "engine/drawing/Texture.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

class DrawListTest : public testing::Test {
protected:
    DrawListTest() {
        // The sprite is a 30 by 30 part of a 100 by 100 picture, so its picture coordinates run
        // from 0.1 to 0.4 across and from 0.2 to 0.5 up.
        sprite.texture = picture;
        sprite.area = {10, 20, 30, 30};
    }

    /// The area that the triangles from one index on cover, and the box around them.
    float areaFrom(int firstIndex = 0) {
        // Half the cross product of two edges is a triangle's area, and abs lets either winding
        // count. Overlapping triangles count twice, so overlap shows in the sum. Without triangles
        // the box gets a negative size and means nothing.
        float area = 0;
        box = {1e9f, 1e9f, 0, 0};
        Vector2 high{-1e9f, -1e9f};
        for (std::size_t i = std::size_t(firstIndex); i + 2 < list.indices().size(); i += 3) {
            const auto at = [&](std::size_t k) { return list.vertices()[list.indices()[i + k]].position; };
            const Vector2 a = at(1) - at(0), b = at(2) - at(0);
            area += std::abs(a.x * b.y - a.y * b.x) * 0.5f;
            for (std::size_t k = 0; k < 3; ++k) {
                box.x = std::min(box.x, at(k).x);
                box.y = std::min(box.y, at(k).y);
                high = {std::max(high.x, at(k).x), std::max(high.y, at(k).y)};
            }
        }
        box.width = high.x - box.x;
        box.height = high.y - box.y;
        return area;
    }

    Session session;
    Texture picture{100, 100, std::vector<Color32>(10000)};
    Sprite sprite;
    DrawList list;
    Rect box;
};

TEST_F(DrawListTest, onlyAnOpaqueBoxOverTheWholeScreenHidesWhatLiesBehind) {
    const Vector2 screen = {1280, 720};
    const Rect whole = {0, 0, 1280, 720};
    const Color clear = Color::white().withAlpha(0.99f);
    const struct {
        const char* what;
        bool hides;
        std::function<void()> draw;
    } cases[] = {
        {"a box", true,
         [&] {
             list.box(whole, {Color::white(), Color::black()});
         }},
        {"half of it is clear", false,
         [&] {
             list.box(whole, {Color::white(), clear});
         }},
        {"too narrow", false,
         [&] {
             list.box({0, 0, 1279, 720}, Color::white());
         }},
        {"round corners", false, [&] { list.box(whole, Color::white(), 8); }},
        {"an outline", false, [&] { list.outline(whole, Color::white(), 3); }},
        {"a picture", false, [&] { list.sprite(whole, sprite, Color::white()); }},
        {"turned", false,
         [&] {
             // The axes turn the box by 45 degrees about the middle of the screen, which leaves
             // the corners uncovered.
             list.setPlace({{640, 360}, {0.7f, 0.7f}, {-0.7f, 0.7f}});
             list.box({-640, -360, 1280, 720}, Color::white());
         }},
        {"clipped", false,
         [&] {
             list.setClip({0, 0, 1280, 700});
             list.box(whole, Color::white());
         }},
        {"light", false,
         [&] {
             // Additive drawing lets what lies behind shine through, however opaque the colour.
             list.setAdditive(true);
             list.box(whole, Color::white());
         }},
    };
    for (const auto& [what, hides, draw] : cases) {
        list.clear();
        // The small box makes the expected index greater than 0, so the start of the cover is told
        // apart from the start of the list.
        list.box({0, 0, 9, 9}, Color::white());
        const int before = int(list.indices().size());
        draw();
        EXPECT_EQ(list.lastCover(screen), hides ? std::optional(before) : std::nullopt) << what;
    }
}

TEST_F(DrawListTest, shapesFollowPlaceAndClip) {
    // The place is an origin and two axes: with axes of length 2, 20 by 10 becomes 40 by 20 at
    // (100, 50), an area of 800.
    list.setPlace({{100, 50}, {2, 0}, {0, 2}});
    list.sprite({0, 0, 20, 10}, sprite, Color::white());
    EXPECT_FLOAT_EQ(areaFrom(), 800);
    EXPECT_EQ(box, (Rect{100, 50, 40, 20}));
    EXPECT_FLOAT_EQ(list.vertices()[0].picture.x, 0.1f);
    EXPECT_FLOAT_EQ(list.vertices()[0].picture.y, 0.2f);

    list.clear();
    list.setPlace({{0, 0}, {0, 1}, {-1, 0}});  // a quarter turn against the clock
    // Turned, the sprite covers x from -10 to 0 and y from 0 to 20. The clip keeps x from -5 and y
    // from 5 on, which is 5 by 15, or 75.
    list.setClip({-5, 5, 20, 100});
    list.sprite({0, 0, 20, 10}, sprite, Color::white());
    EXPECT_FLOAT_EQ(areaFrom(), 75);
    EXPECT_EQ(box, (Rect{-5, 5, 5, 15}));
    for (const DrawVertex& vertex : list.vertices()) {  // the picture is cut too, not squeezed
        // The sprite's own x now runs along y, so the cut at y = 5 must read 0.1 + 0.25 * 0.3 =
        // 0.175.
        EXPECT_NEAR(vertex.picture.x, 0.1f + vertex.position.y / 20 * 0.3f, 1e-5f);
        EXPECT_NEAR(vertex.picture.y, 0.2f - vertex.position.x / 10 * 0.3f, 1e-5f);
    }

    list.setClip({500, 500, 10, 10});
    const std::size_t before = list.indices().size();
    list.box({0, 0, 20, 10}, Color::red(), 3);
    EXPECT_EQ(list.indices().size(), before);
}

TEST_F(DrawListTest, partsAreRevealedByTheirShare) {
    for (const Reveal way : {Reveal::FromLeft, Reveal::FromRight, Reveal::FromBelow, Reveal::FromAbove,
                             Reveal::Clockwise, Reveal::CounterClockwise}) {
        for (const float amount : {-1.0f, 0.0f, 0.25f, 0.5f, 0.75f, 1.0f, 3.0f}) {
            list.clear();
            // Shares outside 0 to 1 are clamped: -1 draws nothing and 3 draws the whole 100.
            list.partOfSprite({0, 0, 10, 10}, sprite, Color::white(), way, amount);
            EXPECT_NEAR(areaFrom(), 100 * clamp01(amount), 1e-3f) << int(way) << " " << amount;
        }
    }
    list.clear();
    list.partOfBox({0, 0, 10, 10}, Color::white(), Reveal::Clockwise, 0.25f);
    // Called for the bounds it leaves in box.
    areaFrom();
    EXPECT_NEAR(box.x, 5, 1e-4f);  // the upper right quarter comes first
    EXPECT_NEAR(box.y, 5, 1e-4f);
}

TEST_F(DrawListTest, bordersOfASlicedSpriteKeepTheirSize) {
    sprite.borders = {5, 5, 5, 5};
    list.slicedSprite({0, 0, 100, 50}, sprite, Color::white());
    // The pieces must add up to the full 100 * 50. The first border ends at 5 on the screen and at
    // (10 + 5) / 100 = 0.15 in the picture.
    EXPECT_FLOAT_EQ(areaFrom(), 5000);
    EXPECT_FLOAT_EQ(list.vertices()[1].position.x, 5);
    EXPECT_FLOAT_EQ(list.vertices()[1].picture.x, 0.15f);

    list.clear();
    list.slicedSprite({0, 0, 6, 50}, sprite, Color::white());  // too narrow for both: they share the room
    EXPECT_FLOAT_EQ(areaFrom(), 300);
    // Borders of 5 and 5 do not fit into 6, so each gets 3.
    EXPECT_FLOAT_EQ(list.vertices()[1].position.x, 3);
}

TEST_F(DrawListTest, shapesOfOneLookAreDrawnInOneGo) {
    Texture other(1, 1, {Color32()});
    list.box({0, 0, 10, 10}, Color::white());
    list.sprite({0, 0, 20, 10}, sprite, Color::white());
    list.box({0, 0, 10, 10}, Color::white());
    // A plain box does not break the batch of a sprite; another texture or additive drawing starts
    // a new one.
    EXPECT_EQ(list.batches().size(), 1u);
    list.texture({0, 0, 5, 5}, other, Color::white());
    list.setAdditive(true);
    list.box({0, 0, 10, 10}, Color::white());
    ASSERT_EQ(list.batches().size(), 3u);
    int next = 0;
    for (const DrawBatch& batch : list.batches()) {
        // Batches must follow one another without a gap, or some indices would be drawn twice or
        // not at all.
        EXPECT_EQ(batch.firstIndex, next);
        next += batch.indexCount;
    }
    EXPECT_EQ(std::size_t(next), list.indices().size());
}

TEST_F(DrawListTest, aSpriteWithoutItsTextureIsBlank) {
    sprite.texture = nullptr;
    list.sprite({0, 0, 10, 10}, sprite, Color::white());
    list.slicedSprite({0, 0, 10, 10}, sprite, Color::white());
    list.partOfSprite({0, 0, 10, 10}, sprite, Color::white(), Reveal::Clockwise, 0.5f);
    list.texture({0, 0, 10, 10}, nullptr, Color::white());
    EXPECT_TRUE(list.indices().empty());
}

TEST_F(DrawListTest, textStandsOnItsLineAndOnWholePixels) {
    Font& font = defaultFont();
    list.setPlace({{10.3f, 20.7f}});
    // The returned end is measured from the text's own origin and is not rounded, while the
    // corners are: the line at 20.7 moves to 21.
    const float end = list.text({0, 0}, U"Hi g", font, 20, Color::white());
    EXPECT_NEAR(end, font.width(U"Hi g") * 20, 1e-3f);
    EXPECT_EQ(list.vertices().size(), 12u);  // the blank between needs no picture
    for (const DrawVertex& vertex : list.vertices()) {
        EXPECT_EQ(vertex.position.x, std::round(vertex.position.x));
        EXPECT_EQ(vertex.position.y, std::round(vertex.position.y));
    }
    EXPECT_EQ(list.vertices()[0].position.y, 21);  // "H" stands on the line
    EXPECT_LT(list.vertices()[8].position.y, 18);  // "g" reaches below
}

// --- Fonts ------------------------------------------------------------------------------------------------

TEST_F(DrawListTest, measuresComeFromTheFontFiles) {
    Font& font = defaultFont();
    EXPECT_NEAR(font.advance(U'M'), 0.863f, 0.001f);
    EXPECT_NEAR(font.advance(U'i'), 0.278f, 0.001f);
    EXPECT_GT(font.advance(U'i', FontStyle::Bold), font.advance(U'i'));
    EXPECT_LT(font.kerning(U'A', U'V'), 0);
    EXPECT_FLOAT_EQ(font.width(U"AV"), font.advance(U'A') + font.advance(U'V') + font.kerning(U'A', U'V'));
    EXPECT_GT(font.lineHeight(), 1);
    EXPECT_EQ(font.width(U""), 0);
}

TEST_F(DrawListTest, aCharacterThatNoFontHasIsAnEmptyBox) {
    Font& font = defaultFont();
    const char32_t nobodys = 0x10FFF0;
    // This code point is for private use, so a box stands in, with a width and a page. A blank has
    // no page, since there is nothing to draw.
    EXPECT_GT(font.advance(nobodys), 0.3f);
    EXPECT_NE(font.glyph(nobodys, 20).page, nullptr);
    EXPECT_EQ(font.glyph(U' ', 20).page, nullptr);

    const std::vector<Font::Face> faces{{"NoSuchFile.ttf", ""}};
    // A font file that cannot be found does not throw: the text keeps a width for the layout, and
    // the glyph has no page.
    Font broken(faces);
    EXPECT_GT(broken.width(U"abc"), 0);
    EXPECT_EQ(broken.glyph(U'a', 20).page, nullptr);
}

}  // namespace
