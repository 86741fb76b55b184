/*
 * Turns boxes, lines, sprites and text into one list of triangles in screen pixels. A drawing call
 * picks a batch through `begin`, carries its corners through the present place and hands them to
 * `polygon`, which clips them and appends vertices and indices. The order matters: `polygon`
 * counts its indices on the last batch, so `begin` must have run since the last `clear`. Plain
 * shapes and pictures share one vertex layout and are told apart by the negative place in the
 * texture. `line` and `text` change the present place for a moment and put it back.
 */
#include "engine/drawing/DrawList.h"

#include <cmath>

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"

namespace engine {

namespace {

constexpr Vector2 kPlain = {-1, -1};  ///< stands for "no picture" in a corner's place in the texture

// `halfSize`, `radius`, `line` and `softness` come from `a` unmixed, which holds as long as all
// corners of one polygon share them, as those from `shape` do. `inBox` is mixed along with the
// position, so a new corner still knows its distance from the middle of the whole shape.
DrawVertex between(const DrawVertex& a, const DrawVertex& b, float t) {
    DrawVertex vertex = a;
    vertex.position = mix(a.position, b.position, t);
    vertex.picture = mix(a.picture, b.picture, t);
    vertex.color = Color32(mix(Color(a.color), Color(b.color), t));
    vertex.inBox = mix(a.inBox, b.inBox, t);
    return vertex;
}

/// Cuts off what lies beyond one edge of the clip rectangle; `inside` is the distance from it, negative
/// beyond.
template <class Inside>
int cut(const DrawVertex* from, int count, DrawVertex* to, Inside inside) {
    // Walks the closed ring of corners: a corner inside is kept, and where an edge changes sides
    // the crossing point follows. With `da` = 3 and `db` = -1 it lies at 3 / 4 of the way;
    // different sides also mean that `da - db` isn't zero. `to` must be another array than `from`,
    // since a step can write two corners while reading one.
    int kept = 0;
    for (int i = 0; i < count; ++i) {
        const DrawVertex& a = from[i];
        const DrawVertex& b = from[(i + 1) % count];
        const float da = inside(a.position), db = inside(b.position);
        if (da >= 0) to[kept++] = a;
        if ((da >= 0) != (db >= 0)) to[kept++] = between(a, b, da / (da - db));
    }
    return kept;
}

/// The part of its texture that a sprite covers, 0 to 1.
Rect partOf(const Sprite& sprite, const Rect& area) {
    // Divides by the size of the texture, so callers check `canDraw` first.
    const float width = float(sprite.texture->width()), height = float(sprite.texture->height());
    return {area.x / width, area.y / height, area.width / width, area.height / height};
}

bool canDraw(const Sprite& sprite) {
    return sprite.texture && sprite.texture->width() > 0 && sprite.texture->height() > 0;
}

/// Sizes for which characters are drawn anew: all small ones, then in steps, so that growing texts don't fill
/// the pages.
int glyphPixels(float size) {
    // A size of 31 has step 2 and becomes 32, 70 has step 4 and becomes 72. The result is at least
    // 1, because `text` divides by it.
    const int step = size < 24 ? 1 : size < 64 ? 2 : 4;
    return std::max(1, int(std::lround(size / float(step))) * step);
}

}  // namespace

// The old rectangle stays in `clip_`, but has no effect until `setClip` switches clipping on
// again.
void DrawList::clear() {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
    place_ = {};
    material_ = nullptr;
    isClipped_ = isAdditive_ = false;
}

void DrawList::setClip(const Rect& pixels) {
    clip_ = pixels;
    isClipped_ = true;
}

/// Shapes join the running batch wherever they can; plain ones fit any texture.
void DrawList::begin(Handle<Texture> texture) {
    if (!batches_.empty()) {
        DrawBatch& last = batches_.back();
        // Only the last batch is looked at, since joining an earlier one would change what lies on
        // top. Box, sprite, box with one texture make a single batch; a sprite with another
        // texture then starts the next.
        const bool fits = !texture || !last.texture || last.texture.id() == texture.id();
        if (fits && last.isAdditive == isAdditive_ && last.material.id() == material_.id()) {
            // A batch that began with plain shapes takes on the first texture that comes along.
            if (texture) last.texture = texture;
            return;
        }
    }
    batches_.push_back({texture, material_, isAdditive_, int(indices_.size()), 0});
}

void DrawList::polygon(const DrawVertex* corners, int count) {
    // Each edge of the clip rectangle can add one corner.
    DrawVertex cutOnce[12], cutTwice[12];
    if (isClipped_) {
        // The two arrays take turns as source and target, and after four cuts the result is in
        // `cutTwice`. Four corners grow to eight at most, which leaves room in the twelve places.
        const Vector2 low = clip_.min(), high = clip_.max();
        count = cut(corners, count, cutOnce, [&](Vector2 p) { return p.x - low.x; });
        count = cut(cutOnce, count, cutTwice, [&](Vector2 p) { return high.x - p.x; });
        count = cut(cutTwice, count, cutOnce, [&](Vector2 p) { return p.y - low.y; });
        count = cut(cutOnce, count, cutTwice, [&](Vector2 p) { return high.y - p.y; });
        corners = cutTwice;
    }
    // Clipped away altogether; a batch that `begin` has just opened may then stay empty.
    if (count < 3) return;
    const auto first = std::uint32_t(vertices_.size());
    vertices_.insert(vertices_.end(), corners, corners + count);
    // A fan around the first corner: four corners give the triangles 0, 1, 2 and 0, 2, 3.
    // `lastCover` relies on this order.
    for (int i = 2; i < count; ++i) {
        indices_.insert(indices_.end(), {first, first + std::uint32_t(i) - 1, first + std::uint32_t(i)});
    }
    batches_.back().indexCount += (count - 2) * 3;
}

std::optional<int> DrawList::lastCover(Vector2 screen) const {
    constexpr float kHair = 0.1f;  // of a pixel: boxes are placed by scaled units
    const auto isAtMost = [](Vector2 a, Vector2 b) { return a.x <= b.x + kHair && a.y <= b.y + kHair; };
    const auto isOpaque = [](const DrawVertex& corner) {
        return corner.color.a == 255 && corner.picture == kPlain && corner.radius == 0 && corner.line == 0 &&
               corner.softness <= 1;
    };
    std::optional<int> found;
    for (const DrawBatch& batch : batches_) {
        // Additive batches let the background through, and what a material does to the pixels
        // isn't known here.
        if (batch.isAdditive || batch.material) continue;
        for (int i = batch.firstIndex; i < batch.firstIndex + batch.indexCount; i += 3) {
            const DrawVertex& low = vertices_[indices_[std::size_t(i)]];
            const DrawVertex& high = vertices_[indices_[std::size_t(i) + 2]];  // opposite in half of a box
            // Pictures drop out here, as their `halfSize` is zero. Looking at two opposite corners
            // covers both colours of a paint, since `shape` gives one the bottom and the other the
            // top colour.
            if (!isAtMost(screen, low.halfSize * 2) || !isOpaque(low) || !isOpaque(high)) continue;
            // `shape` places a corner at the middle plus `inBox` turned along with the place. Only
            // in an upright box does taking `inBox` off again lead to the same middle from both
            // corners.
            const Vector2 middle = low.position - low.inBox, sameUnlessTurned = high.position - high.inBox;
            if (isAtMost(middle, sameUnlessTurned) && isAtMost(sameUnlessTurned, middle) &&
                isAtMost(middle - low.halfSize, {}) && isAtMost(screen, middle + low.halfSize) &&
                isAtMost(low.position, {}) && isAtMost(screen, high.position))  // unless it is clipped
                found = i;
        }
    }
    return found;
}

// --- Plain shapes -----------------------------------------------------------------------------------------

/// One rectangle, a little larger than the shape, so that the soft edge has room; the graphics card works out
/// from the distance to the shape how much of each pixel is covered.
void DrawList::shape(const Rect& box, const Paint& paint, float radius, float line, float blur) {
    const float widthScale = place_.right.length(), heightScale = place_.up.length();
    // Both lengths are divisors below.
    if (widthScale <= 0 || heightScale <= 0) return;
    const float scale = std::min(widthScale, heightScale);
    const Vector2 half = {std::abs(box.width) * widthScale * 0.5f, std::abs(box.height) * heightScale * 0.5f};
    const float softness = std::max(1.0f, blur * scale);
    // Half of the fade lies outside the edge, and half a pixel is added for safety: a sharp box
    // grows by 1 pixel on each side, one with a softness of 16 by 8.5.
    const Vector2 margin = Vector2::one() * (softness * 0.5f + 0.5f);
    const Vector2 middle = place_.at(box.center());
    const Vector2 right = place_.right / widthScale, up = place_.up / heightScale;

    DrawVertex corners[4];
    constexpr Vector2 kSides[4] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    for (int i = 0; i < 4; ++i) {
        DrawVertex& corner = corners[i];
        // Measured along the box's own axes, in pixels and not turned; only the position follows
        // the turned axes.
        corner.inBox = scaled(half + margin, kSides[i]);
        corner.position = middle + right * corner.inBox.x + up * corner.inBox.y;
        corner.picture = kPlain;
        corner.color = Color32(kSides[i].y > 0 ? paint.top : paint.bottom);
        corner.halfSize = half;
        // A radius beyond half the shorter side would make the corners overlap, so a huge one
        // gives fully round ends.
        corner.radius = std::min({radius * scale, half.x, half.y});
        corner.line = line * scale;
        corner.softness = softness;
    }
    begin(nullptr);
    polygon(corners, 4);
}

void DrawList::box(const Rect& box, const Paint& paint, float radius) {
    shape(box, paint, radius, 0, 0);
}

void DrawList::outline(const Rect& box, const Paint& paint, float thickness, float radius) {
    if (thickness > 0) shape(box, paint, radius, thickness, 0);
}

void DrawList::softBox(const Rect& box, const Paint& paint, float radius, float blur) {
    // Doubled because only half of the softness reaches beyond the edge.
    shape(box, paint, radius, 0, blur * 2);
}

void DrawList::line(Vector2 from, Vector2 to, Color color, float thickness) {
    const Vector2 way = to - from;
    const float length = way.length();
    if (length <= 0) return;
    // A line is a box in a place of its own, which begins at `from` and has its x along the way.
    // For a way straight up, the new right is the old up and the new up is the old left.
    const ScreenPlace place = place_;
    const Vector2 along = way / length;
    place_ = {place.at(from), place.right * along.x + place.up * along.y,
              place.up * along.x - place.right * along.y};
    shape({0, thickness * -0.5f, length, thickness}, color, 0, 0, 0);
    place_ = place;
}

// --- Pictures ---------------------------------------------------------------------------------------------

DrawVertex DrawList::corner(const Picture& picture, Vector2 share) const {
    DrawVertex vertex;
    vertex.position = place_.at(picture.box.min() + scaled(share, picture.box.size()));
    vertex.picture = picture.isPlain ? kPlain : picture.part.min() + scaled(share, picture.part.size());
    // The paint goes by the share of the whole box, so a partly revealed picture keeps the colours
    // it has when complete.
    vertex.color = Color32(picture.paint.at(share.y));
    return vertex;
}

/// The rectangle between two shares of the box.
void DrawList::picture(const Picture& picture, Vector2 from, Vector2 to) {
    const DrawVertex corners[4] = {corner(picture, from), corner(picture, {to.x, from.y}),
                                   corner(picture, to), corner(picture, {from.x, to.y})};
    polygon(corners, 4);
}

void DrawList::texture(const Rect& box, Handle<Texture> texture, const Paint& paint, const Rect& part) {
    if (!texture) return;
    begin(texture);
    picture({box, part, paint}, Vector2::zero(), Vector2::one());
}

void DrawList::sprite(const Rect& box, const Sprite& sprite, const Paint& paint) {
    if (!canDraw(sprite)) return;
    begin(sprite.texture);
    picture({box, partOf(sprite, sprite.area), paint}, Vector2::zero(), Vector2::one());
}

void DrawList::slicedSprite(const Rect& box, const Sprite& sprite, const Paint& paint, float borderScale) {
    if (sprite.borders.isZero()) return this->sprite(box, sprite, paint);
    if (!canDraw(sprite) || box.width <= 0 || box.height <= 0) return;
    begin(sprite.texture);

    // Borders that don't fit side by side shrink alike.
    const Borders& borders = sprite.borders;
    // With borders of 10 and 10 on a box 15 wide the scale is 0.75: each border gets 7.5 and the
    // middle column, now 0 wide, is skipped. The 1 keeps the divisor from being zero when only the
    // other direction has borders.
    const float fitX = std::min(borderScale, box.width / std::max(1.0f, borders.left + borders.right));
    const float fitY = std::min(borderScale, box.height / std::max(1.0f, borders.bottom + borders.top));
    const Rect& area = sprite.area;
    const float x[4] = {0, borders.left * fitX, box.width - borders.right * fitX, box.width};
    const float y[4] = {0, borders.bottom * fitY, box.height - borders.top * fitY, box.height};
    const float fromX[4] = {0, borders.left, area.width - borders.right, area.width};
    const float fromY[4] = {0, borders.bottom, area.height - borders.top, area.height};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            const Rect piece{box.x + x[column], box.y + y[row], x[column + 1] - x[column],
                             y[row + 1] - y[row]};
            if (piece.width <= 0 || piece.height <= 0) continue;
            const Rect part{area.x + fromX[column], area.y + fromY[row], fromX[column + 1] - fromX[column],
                            fromY[row + 1] - fromY[row]};
            // Each row gets its own slice of the paint, so that the colours run once over the
            // whole box instead of anew in each row.
            const Paint ownPaint(paint.at(y[row + 1] / box.height), paint.at(y[row] / box.height));
            picture({piece, partOf(sprite, part), ownPaint}, Vector2::zero(), Vector2::one());
        }
    }
}

void DrawList::partOfSprite(const Rect& box, const Sprite& sprite, const Paint& paint, Reveal way,
                            float amount) {
    if (!canDraw(sprite)) return;
    begin(sprite.texture);
    reveal({box, partOf(sprite, sprite.area), paint}, way, amount);
}

void DrawList::partOfBox(const Rect& box, const Paint& paint, Reveal way, float amount) {
    begin(nullptr);
    reveal({box, {}, paint, true}, way, amount);
}

void DrawList::reveal(const Picture& picture, Reveal way, float amount) {
    amount = clamp01(amount);
    // Callers have already run `begin`, so nothing shown can still mean an empty batch.
    if (amount <= 0) return;
    const float rest = 1 - amount;
    switch (way) {
        case Reveal::FromLeft:
            return this->picture(picture, {0, 0}, {amount, 1});
        case Reveal::FromRight:
            return this->picture(picture, {rest, 0}, {1, 1});
        case Reveal::FromBelow:
            return this->picture(picture, {0, 0}, {1, amount});
        case Reveal::FromAbove:
            return this->picture(picture, {0, rest}, {1, 1});
        default:
            break;
    }

    // A fan around the middle, from the top over the corners that the sweep has passed.
    const float side = way == Reveal::Clockwise ? 1 : -1;
    const auto onEdge = [&](float turn) {  // in whole turns
        const float angle = turn * 2 * kPi;
        const Vector2 direction{std::sin(angle) * side, std::cos(angle)};
        // Stretches the direction until its longer side is 0.5, which puts the point on the edge
        // of the box. An eighth of a turn clockwise gives 0.5, 0.5 from the middle: the upper
        // right corner.
        const float reach = 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
        return corner(picture, Vector2{0.5f, 0.5f} + direction * reach);
    };
    const DrawVertex middle = corner(picture, {0.5f, 0.5f});
    DrawVertex last = onEdge(0);
    // The corners lie at 1/8, 3/8, 5/8 and 7/8 of a turn, and each must end a triangle, or the fan
    // would cut it off. An amount of 0.5 gives triangles up to 0.125, 0.375 and 0.5.
    for (float next = 0.125f; last.position.isFinite(); next += 0.25f) {
        const float end = std::min(next, amount);
        const DrawVertex here = onEdge(end);
        const DrawVertex triangle[3] = {middle, last, here};
        polygon(triangle, 3);
        last = here;
        if (end >= amount) break;
    }
}

// --- Text -------------------------------------------------------------------------------------------------

float DrawList::text(Vector2 start, std::u32string_view line, Font& font, float size, const Paint& paint,
                     FontStyle style) {
    const float scale = place_.up.length();
    if (scale <= 0 || size <= 0) return start.x + font.width(line, style) * size;
    const int pixels = glyphPixels(size * scale);
    // Makes up for the rounding in `glyphPixels`: 31 pixels are drawn from a picture made for 32,
    // shrunk to fit.
    const float unitsPerPixel = size / float(pixels);
    // On upright texts each picture falls exactly on pixels, else it would blur.
    const bool isUpright = place_.right.y == 0 && place_.up.x == 0 && place_.right.x > 0 && place_.up.y > 0;

    Vector2 pen = start;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (i > 0) pen.x += font.kerning(line[i - 1], line[i], style) * size;
        const Glyph& glyph = font.glyph(line[i], pixels, style);
        // Characters without a picture still move the pen.
        if (glyph.page) {
            const Vector2 low = pen + glyph.offset * unitsPerPixel;
            const Rect box{low.x, low.y, glyph.size.x * unitsPerPixel, glyph.size.y * unitsPerPixel};
            const auto shade = [&](float y) {  // over the height of the line, not of the single character
                return paint.at(clamp01((y - start.y) / (font.ascent() * size)));
            };
            const Picture picture{box, Rect::fromCorners(glyph.pageMin, glyph.pageMax),
                                  Paint(shade(box.y + box.height), shade(box.y))};
            const ScreenPlace place = place_;
            if (isUpright) {
                const Vector2 exact = place_.at(low);
                // Only the place is shifted, not the pen, so the rounding doesn't add up along the
                // line. A corner at 10.3 moves by -0.3 to 10.
                place_.origin += Vector2{std::round(exact.x), std::round(exact.y)} - exact;
            }
            // Asked for each character, as they may lie on different pages; neighbours on the same
            // page share a batch.
            begin(*glyph.page);
            this->picture(picture, Vector2::zero(), Vector2::one());
            place_ = place;
        }
        pen.x += font.advance(line[i], style) * size;
    }
    return pen.x;
}

}  // namespace engine
