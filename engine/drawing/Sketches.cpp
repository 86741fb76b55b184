/*
 * Turns shapes written in JSON into the sprites and pixels of an atlas. drawAtlas checks the
 * sizes, lays the drawings out on a grid and hands the texture a function that paints them. In it,
 * one Artist walks the shapes and follows parts recursively, while place and tint pile up. A Shape
 * gathers each circle, box or path as a FreeType outline already in pixels. Filling and stroking
 * both end in Artist::fill, which makes 8-bit coverage, softens it and blends the paint into the
 * drawing's cell. The limits on shapes and pixels count over the whole atlas.
 */
#include "engine/drawing/Sketches.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <type_traits>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"

namespace engine {

namespace {

constexpr int kSketchGap = 2;      ///< pixels between pictures, so that smoothing never mixes them
constexpr float kFarthest = 4000;  ///< pixels from a picture's corner; the painter counts no further
constexpr int kLargestPicture = 3000;
constexpr int kLargestSheet = 4096;
constexpr float kLongestBlur = 400;    ///< pixels
// Shape::outline() stores the number of points in a short, which this limit keeps far from
// overflowing.
constexpr int kLongestOutline = 8000;  ///< points of one shape; its line needs some times as many
constexpr int kDeepestPart = 8;
constexpr int kMostShapes = 20000;  ///< in one atlas; parts in parts are quickly more than anyone meant
constexpr std::int64_t kMostPixels = 1'000'000'000;  ///< the same for all that its shapes cover

float numberOf(const Json& json, float otherwise) {
    return json.isAbsent() ? otherwise : float(json.asNumber());
}

/// Where the points of a shape fall on the picture.
struct Place {
    // x and y are where one unit to the right and one unit down end up: with origin (10, 0), x (2,
    // 0) and y (0, 2), the point (3, 4) falls on (16, 8).
    Vector2 origin;
    Vector2 x = {1, 0};
    Vector2 y = {0, 1};

    Vector2 operator()(Vector2 point) const { return origin + x * point.x + y * point.y; }
    // Blur and line width are single numbers, so they grow by the square root of the area's
    // growth: a scale of [4, 1] makes them twice as large. The fabs keeps the root real for
    // mirrored places.
    float size() const { return std::sqrt(std::fabs(x.x * y.y - x.y * y.x)); }

    /// The same for shapes that are placed on their own.
    Place then(const Json& shape) const {
        // A point is scaled first, then turned, then moved, so "at" is counted in the units of the
        // place around it and is not touched by the shape's own scale or turn.
        const Json& at = shape["at"];
        const Json& scale = shape["scale"];
        const float wide = scale.isArray() ? numberOf(scale[0], 1) : numberOf(scale, 1);
        const float high = scale.isArray() ? numberOf(scale[1], 1) : wide;
        const float turn = numberOf(shape["turn"], 0) * kRadiansPerDegree;
        const float sine = std::sin(turn), cosine = std::cos(turn);
        // The shape's two axes as the outer place sees them. Since y runs down, a turn of 90 sends
        // the right axis (1, 0) to (0, 1), which is clockwise on the screen.
        const Vector2 right = Vector2{cosine, sine} * wide, down = Vector2{-sine, cosine} * high;
        // "at" goes through the whole outer place, the axes only through its x and y, for
        // directions have no origin. That is how nested parts add up.
        return {(*this)({numberOf(at[0], 0), numberOf(at[1], 0)}), x * right.x + y * right.y,
                x * down.x + y * down.y};
    }
};

/// The outline of a shape, in the form of the library that fills it.
class Shape {
public:
    explicit Shape(const Place& place) : place_(place) {}

    // Ends the contour before it, so that shapes can follow each other without closing anything
    // themselves.
    void moveTo(Vector2 point) {
        endContour();
        add(point, FT_CURVE_TAG_ON);
    }
    void lineTo(Vector2 point) { add(point, FT_CURVE_TAG_ON); }
    void bendTo(Vector2 control, Vector2 point) {
        add(control, FT_CURVE_TAG_CONIC);
        add(point, FT_CURVE_TAG_ON);
    }
    void bendTo(Vector2 first, Vector2 second, Vector2 point) {
        add(first, FT_CURVE_TAG_CUBIC);
        add(second, FT_CURVE_TAG_CUBIC);
        add(point, FT_CURVE_TAG_ON);
    }

    void circle(Vector2 middle, Vector2 radius);
    void box(Vector2 corner, Vector2 size, float radius);
    /// Answers whether the last line is closed.
    bool path(std::string_view text);

    // The result only points into the vectors of this Shape: it is good as long as the Shape lives
    // and gets no more points. Whoever shifts the outline shifts these points too.
    FT_Outline outline() {
        endContour();
        FT_Outline outline{};
        outline.n_points = short(points_.size());
        outline.n_contours = short(ends_.size());
        outline.points = points_.data();
        outline.tags = tags_.data();
        outline.contours = ends_.data();
        return outline;
    }

private:
    void add(Vector2 point, int tag) {
        const Vector2 pixel = place_(point);
        // Written as a negated "less than" so that NaN, which from_chars accepts in a path, is
        // refused as well. The test is made in pixels, after the place has been applied.
        if (!(std::fabs(pixel.x) < kFarthest && std::fabs(pixel.y) < kFarthest)) {
            throw FormatError("a point of a drawing lies far outside of it");
        }
        if (points_.size() >= kLongestOutline) throw FormatError("a drawing has a shape of too many points");
        constexpr float kFixedPoint = 64;
        // FreeType counts in 64ths of a pixel: 1.5 becomes 96.
        points_.push_back({std::lround(pixel.x * kFixedPoint), std::lround(pixel.y * kFixedPoint)});
        tags_.push_back(Tag(tag));
    }
    void endContour() {
        // FreeType marks a contour by the index of its last point. Without new points since the
        // last mark nothing is added, so a call after "z" and another one by moveTo or outline()
        // do no harm.
        const std::size_t before = ends_.empty() ? 0 : std::size_t(ends_.back()) + 1;
        if (points_.size() > before) ends_.push_back(End(points_.size() - 1));
    }

    // Signed or not by the library's version.
    using Tag = std::remove_pointer_t<decltype(FT_Outline::tags)>;
    using End = std::remove_pointer_t<decltype(FT_Outline::contours)>;

    const Place& place_;
    std::vector<FT_Vector> points_;
    std::vector<Tag> tags_;
    std::vector<End> ends_;
};

/// How far the handles of a curve reach that stands for a quarter of a circle with radius 1.
constexpr float kQuarter = 0.5523f;

// Four cubic curves, from the rightmost point by way of the largest y and back to the start. Two
// different radii give an ellipse.
void Shape::circle(Vector2 middle, Vector2 radius) {
    const auto at = [&](float x, float y) { return middle + scaled({x, y}, radius); };
    moveTo(at(1, 0));
    bendTo(at(1, kQuarter), at(kQuarter, 1), at(0, 1));
    bendTo(at(-kQuarter, 1), at(-1, kQuarter), at(-1, 0));
    bendTo(at(-1, -kQuarter), at(-kQuarter, -1), at(0, -1));
    bendTo(at(kQuarter, -1), at(1, -kQuarter), at(1, 0));
}

void Shape::box(Vector2 corner, Vector2 size, float radius) {
    // Corners can't be rounder than half the shorter side: a box of 40 by 20 with a radius of 15
    // gets 10.
    const float r = std::clamp(radius, 0.0f, std::min(size.x, size.y) / 2);
    // Counted from the sharp corner, not from where the curve starts: a radius of 10 puts the
    // handles 4.477 from the corner, which is 5.523 along from the curve's end.
    const float handle = r * (1 - kQuarter);
    const float left = corner.x, top = corner.y, right = corner.x + size.x, bottom = corner.y + size.y;
    moveTo({left + r, top});
    lineTo({right - r, top});
    if (r > 0) bendTo({right - handle, top}, {right, top + handle}, {right, top + r});
    lineTo({right, bottom - r});
    if (r > 0) bendTo({right, bottom - handle}, {right - handle, bottom}, {right - r, bottom});
    lineTo({left + r, bottom});
    if (r > 0) bendTo({left + handle, bottom}, {left, bottom - handle}, {left, bottom - r});
    lineTo({left, top + r});
    if (r > 0) bendTo({left, top + handle}, {left + handle, top}, {left + r, top});
}

bool Shape::path(std::string_view text) {
    const char* next = text.data();
    const char* const end = next + text.size();
    const auto skip = [&] {
        while (next != end && (*next == ' ' || *next == ',' || *next == '\n')) ++next;
    };
    // A number ends where it can't go on, so "10-5" reads as 10 and -5 without anything between
    // them. The end is passed along because a string_view need not end in a zero.
    const auto number = [&] {
        skip();
        float value = 0;
        const auto [after, error] = std::from_chars(next, end, value);
        if (error != std::errc()) throw FormatError("a number is missing in the path " + std::string(text));
        next = after;
        return value;
    };
    // The pen is where the last command ended; start is the beginning of the contour, to which "z"
    // brings the pen back.
    Vector2 start, pen;
    char letter = 0;
    // Each round takes one command with its numbers. A number where a letter could stand repeats
    // the last letter, so "L 1 2 3 4" draws two lines. A path that begins with a number still has
    // letter 0 and ends in the default case.
    for (skip(); next != end; skip()) {
        const bool isLetter = (*next >= 'a' && *next <= 'z') || (*next >= 'A' && *next <= 'Z');
        if (isLetter) {
            letter = *next++;
        } else if (letter == 'm' || letter == 'M') {
            --letter;  // further points of a beginning are lines: l follows m
        }
        // Small letters have higher codes than capitals. Their points count from where the pen
        // stood before the command, and the handles of a curve share that base with its end.
        const bool isRelative = letter >= 'a';
        const Vector2 base = isRelative ? pen : Vector2();
        const auto point = [&] {
            const float x = number();
            return base + Vector2{x, number()};
        };
        switch (isRelative ? letter : letter + 'a' - 'A') {
            case 'm':
                moveTo(start = pen = point());
                break;
            case 'l':
                lineTo(pen = point());
                break;
            case 'h':
                // base.x is the pen's x for "h" and 0 for "H"; the height stays that of the pen in
                // both cases. "v" does the same the other way round.
                lineTo(pen = {base.x + number(), pen.y});
                break;
            case 'v':
                lineTo(pen = {pen.x, base.y + number()});
                break;
            case 'q': {
                const Vector2 control = point();
                bendTo(control, pen = point());
                break;
            }
            case 'c': {
                const Vector2 first = point(), second = point();
                bendTo(first, second, pen = point());
                break;
            }
            case 'z':
                // "z" reads no numbers, so a number after it would otherwise repeat "z" for ever
                // without moving on.
                if (!isLetter) throw FormatError("a letter is missing in the path " + std::string(text));
                endContour();
                pen = start;
                break;
            default:
                throw FormatError("a path has no letter \"" + std::string(1, letter) + "\"");
        }
    }
    // Just the last command counts, even if the path has several contours; line() takes the answer
    // for all of them. An empty path is open.
    return letter == 'z' || letter == 'Z';
}

/// Colours at the top and at the bottom of a shape.
struct Paint {
    Color top, bottom;
};

/// Part of a picture that takes the drawing.
struct Cell {
    // Rows follow each other upwards in memory. rowLength is the width of the whole sheet, not of
    // the cell, so adding it leads to the pixel right above.
    Color32* corner;  ///< the lower left one
    int rowLength;
    int width, height;
};

class Artist {
public:
    explicit Artist(const Json& file) : file_(file) {
        if (FT_Init_FreeType(&library_)) throw Error("the drawing library does not start");
        // The destructor doesn't run for a constructor that throws, so the library has to be
        // released here by hand.
        if (FT_Stroker_New(library_, &stroker_)) {
            FT_Done_FreeType(library_);
            throw Error("the drawing library does not start");
        }
    }
    ~Artist() {
        // The stroker was made from the library and has to go before it.
        FT_Stroker_Done(stroker_);
        FT_Done_FreeType(library_);
    }
    // Two copies would release the same handles twice.
    Artist(const Artist&) = delete;

    void draw(const Json& shapes, const Place& place, const Color& tint, const Cell& cell, int depth = 0);

private:
    void drawShape(const Json& json, const Place& place, const Color& tint, const Cell& cell);
    void line(FT_Outline& outline, bool isClosed, float width, float blur, const Paint& paint,
              const Cell& cell);
    void fill(FT_Outline& outline, float blur, const Paint& paint, const Cell& cell);
    void soften(int width, int height, int reach);
    Paint paint(const Json& json, const Color& tint) const;
    Color color(const Json& json) const;

    // Only a reference: the file has to outlive the Artist.
    const Json& file_;
    FT_Library library_ = nullptr;
    FT_Stroker stroker_ = nullptr;
    int shapes_ = 0;                       ///< drawn so far
    std::int64_t pixels_ = 0;              ///< that they covered
    std::vector<unsigned char> coverage_;  ///< of one shape, row by row from above
    std::vector<unsigned char> before_;    ///< the same, before it is softened
    std::vector<int> sums_;                ///< of the pixels in a column
};

void Artist::draw(const Json& shapes, const Place& place, const Color& tint, const Cell& cell, int depth) {
    // A part that holds itself would never end; the drawing itself has depth 0, and parts may go
    // down to depth 8.
    if (depth > kDeepestPart) throw FormatError("the parts of a drawing hold each other");
    for (const Json& json : shapes.elements()) {
        // Entries that name a part count too, so a part of three shapes costs four. Depth alone
        // would not be enough of a limit: ten entries on each of eight levels are already a
        // hundred million.
        if (++shapes_ > kMostShapes) throw FormatError("an atlas has too many shapes");
        const Place own = place.then(json);
        const Color ownTint = json["tint"].isAbsent() ? tint : tint * color(json["tint"]);
        if (json["part"].isAbsent()) {
            drawShape(json, own, ownTint, cell);
            continue;
        }
        const std::string part = json["part"].asText();
        // A drawing can serve as a part of another one; where both have the name, the part wins.
        const Json& inner = file_["parts"][part].isAbsent() ? file_["drawings"][part] : file_["parts"][part];
        if (inner.isAbsent()) throw FormatError("there is no part \"" + part + "\"");
        draw(inner, own, ownTint, cell, depth + 1);
    }
}

void Artist::drawShape(const Json& json, const Place& place, const Color& tint, const Cell& cell) {
    Shape shape(place);
    bool isClosed = true;
    const auto number = [](const Json& list, int index) { return float(list[index].asNumber()); };
    if (const Json& circle = json["circle"]; circle.isArray()) {
        const float radius = number(circle, 2);
        // A fourth number is the radius downwards; without it the circle is round.
        shape.circle({number(circle, 0), number(circle, 1)}, {radius, numberOf(circle[3], radius)});
    } else if (const Json& box = json["box"]; box.isArray()) {
        shape.box({number(box, 0), number(box, 1)}, {number(box, 2), number(box, 3)}, number(box, 4));
    } else if (json["path"].isText()) {
        isClosed = shape.path(json["path"].asText());
    } else {
        throw FormatError("a shape needs a circle, a box, a path or a part: " + json.asJson());
    }
    FT_Outline outline = shape.outline();
    // Blur and width are written in the shape's units and become pixels here: a width of 5 at a
    // scale of 1.28 is 6.4 pixels.
    const float blur = numberOf(json["blur"], 0) * place.size();
    // The fill comes first, so that the line lies over its edge. Both use the same outline, which
    // fill() therefore has to leave as it was.
    if (!json["fill"].isAbsent()) fill(outline, blur, paint(json["fill"], tint), cell);
    if (!json["line"].isAbsent()) {
        line(outline, isClosed, numberOf(json["width"], 4) * place.size(), blur, paint(json["line"], tint),
             cell);
    }
}

void Artist::line(FT_Outline& outline, bool isClosed, float width, float blur, const Paint& paint,
                  const Cell& cell) {
    constexpr float kHalfInFixedPoint = 32;
    // The stroker wants half the width in 64ths of a pixel, hence 32 for each pixel: a width of 6
    // gives a radius of 192.
    const float radius = std::clamp(width, 0.0f, float(kLargestPicture)) * kHalfInFixedPoint;
    // Also true for NaN, which the clamp lets through.
    if (!(radius > 0)) return;
    FT_Stroker_Set(stroker_, FT_Fixed(radius), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    // An open outline gets one border that runs around both round ends; a closed one gets an inner
    // and an outer border.
    if (FT_Stroker_ParseOutline(stroker_, &outline, !isClosed)) throw FormatError("a line can't be drawn");
    FT_UInt points = 0, contours = 0;
    FT_Stroker_GetCounts(stroker_, &points, &contours);
    FT_Outline edge{};
    if (FT_Outline_New(library_, points, FT_Int(contours), &edge)) throw FormatError("a line is too long");
    // FT_Outline_New sets both counts to the full size, but the export appends behind what is
    // counted already. Without this reset it would find no room.
    edge.n_points = edge.n_contours = 0;
    FT_Stroker_Export(stroker_, &edge);
    fill(edge, blur, paint, cell);
    FT_Outline_Done(library_, &edge);
}

/// Each pixel of the coverage becomes the average of those up to `reach` beside it, then of those above and
/// below. What lies outside counts as blank.
void Artist::soften(int width, int height, int reach) {
    // A running sum does the averaging: one pixel enters and one leaves at each step, so the cost
    // doesn't grow with the reach.
    const int count = 2 * reach + 1;
    const auto rowOf = [&](std::vector<unsigned char>& picture, int y) {
        return picture.data() + std::ptrdiff_t(y) * width;
    };
    // The sum must give back the very values it took, and those in coverage_ are overwritten by
    // then.
    before_ = coverage_;
    for (int y = 0; y < height; ++y) {
        const unsigned char* from = rowOf(before_, y);
        unsigned char* to = rowOf(coverage_, y);
        int sum = 0;
        // Starts before the row to load the sum; nothing is written until x is 0. With a reach of
        // 1 the row 0 255 0 becomes 85 85 85.
        for (int x = -reach; x < width; ++x) {
            if (x + reach < width) sum += from[x + reach];
            if (x > reach) sum -= from[x - reach - 1];
            if (x >= 0) to[x] = static_cast<unsigned char>(sum / count);
        }
    }
    // The second pass averages the result of the first, so it needs a fresh copy.
    before_ = coverage_;
    sums_.assign(std::size_t(width), 0);
    for (int y = -reach; y < height; ++y) {  // all columns at once, for rows lie together in memory
        const unsigned char* enters = y + reach < height ? rowOf(before_, y + reach) : nullptr;
        const unsigned char* leaves = y > reach ? rowOf(before_, y - reach - 1) : nullptr;
        for (int x = 0; x < width && enters; ++x) sums_[std::size_t(x)] += enters[x];
        for (int x = 0; x < width && leaves; ++x) sums_[std::size_t(x)] -= leaves[x];
        // These rows only load the sums.
        if (y < 0) continue;
        unsigned char* to = rowOf(coverage_, y);
        for (int x = 0; x < width; ++x) to[x] = static_cast<unsigned char>(sums_[std::size_t(x)] / count);
    }
}

/// Whether the next eight pixels are not covered.
bool isBlank(const unsigned char* covered) {
    // Copied because the pixels may start at any address, where a direct 64-bit read is not
    // allowed. The caller makes sure that eight are left.
    std::uint64_t all = 0;
    std::memcpy(&all, covered, sizeof(all));
    return all == 0;
}

/// Puts a colour over one that hides all below; `share` of 255 hides that as well.
Color32 overSolid(const Color32& below, const Color32& above, int share) {
    const auto blend = [&](int a, int b) {
        // The 127 rounds to the nearest value, and a share of 255 gives exactly a, one of 0
        // exactly b.
        return std::uint8_t((a * share + b * (255 - share) + 127) / 255);
    };
    return {blend(above.r, below.r), blend(above.g, below.g), blend(above.b, below.b)};
}

/// Puts a colour over another one.
Color32 over(const Color32& below, const Color& above, float share) {
    const Color under = below;
    const float alpha = above.a * share;
    // What still shows of the colour below. Over a blank pixel this is 0, so the result has the
    // pure new colour and the blank one doesn't tint soft edges.
    const float rest = under.a * (1 - alpha);
    const float sum = alpha + rest;
    // Both are blank, and the division below would be by zero.
    if (sum <= 0) return below;
    const auto blend = [&](float a, float b) { return (a * alpha + b * rest) / sum; };
    return Color32(Color{blend(above.r, under.r), blend(above.g, under.g), blend(above.b, under.b), sum});
}

void Artist::fill(FT_Outline& outline, float blur, const Paint& paint, const Cell& cell) {
    constexpr int kPixel = 64;
    constexpr int kSoftenings = 2;  // one alone leaves corners in the slope
    // Each softening spreads an edge by the reach to both sides, so two of them make a slope of
    // four times the reach: a blur of 8 gives a reach of 2 and 4 pixels around. Below 2 pixels the
    // reach rounds to 0 and the edge stays sharp.
    const int reach = int(std::lround(std::clamp(blur, 0.0f, kLongestBlur) / (2 * kSoftenings)));
    const int around = reach * kSoftenings;
    FT_BBox box;
    // This box holds the handles of the curves too, so it can be larger than the shape, but never
    // smaller.
    FT_Outline_Get_CBox(&outline, &box);
    // Rows count from the top in the drawing and from below in the picture.
    const int left = std::max(0, int(box.xMin / kPixel) - around);
    const int top = std::max(0, int(box.yMin / kPixel) - around);
    // One more, since the right end is exclusive: from 100 to 300 in 64ths, without blur, the
    // pixels 1 to 4 are painted, left being 1 and right 5. Cutting at the cell keeps a drawing out
    // of its neighbours.
    const int right = std::min(cell.width, int(box.xMax / kPixel) + 1 + around);
    const int bottom = std::min(cell.height, int(box.yMax / kPixel) + 1 + around);
    if (left >= right || top >= bottom) return;

    const std::size_t size = std::size_t(right - left) * std::size_t(bottom - top);
    // Counts the whole box, covered or not, because softening and blending go over all of it.
    pixels_ += std::int64_t(size);
    if (pixels_ > kMostPixels) throw FormatError("an atlas has too much to paint");
    coverage_.assign(size, 0);
    FT_Bitmap bitmap{};
    bitmap.width = unsigned(right - left);
    bitmap.rows = unsigned(bottom - top);
    bitmap.pitch = -(right - left);  // the first row is the one with the smallest y
    bitmap.buffer = coverage_.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    // The bitmap begins at 0, so the outline moves there and back again afterwards, for drawShape
    // may still need it for the line.
    FT_Outline_Translate(&outline, -left * kPixel, -top * kPixel);
    FT_Outline_Get_Bitmap(library_, &outline, &bitmap);
    FT_Outline_Translate(&outline, left * kPixel, top * kPixel);
    for (int i = 0; i < kSoftenings && reach > 0; ++i) soften(right - left, bottom - top, reach);

    // At least a 64th of a pixel, or a flat outline would divide by zero below.
    const float height = float(std::max(box.yMax - box.yMin, FT_Pos(1))) / kPixel;
    const unsigned char* covered = coverage_.data();
    for (int y = top; y < bottom; ++y) {
        // Measured at the middle of the row: in a shape from 10 to 30, row 19 is at 9.5 / 20 =
        // 0.475. Rows that only the blur reaches are clamped to the colour at that end.
        const float down = (float(y) + 0.5f - float(box.yMin) / kPixel) / height;
        const Color color = lerp(paint.top, paint.bottom, std::clamp(down, 0.0f, 1.0f));
        const Color32 solid(color);
        const bool isSolid = solid.a == 255;
        // Row 0 is the upper one but the cell's corner is the lower left, so in a cell 128 high it
        // goes to the row 127 above the corner.
        Color32* pixel = cell.corner + std::ptrdiff_t(cell.height - 1 - y) * cell.rowLength + left;
        for (int x = left; x < right; ++x, ++pixel, ++covered) {
            if (*covered == 255 && isSolid) {
                *pixel = solid;
            } else if (*covered && pixel->a == 255) {
                *pixel = overSolid(*pixel, solid, *covered * solid.a / 255);
            } else if (*covered) {
                *pixel = over(*pixel, color, float(*covered) / 255);
            } else if (x + 8 <= right && isBlank(covered)) {  // most of a shape of many pieces is
                // Only seven, as the loop adds the eighth itself.
                x += 7, pixel += 7, covered += 7;
            }
        }
    }
}

Paint Artist::paint(const Json& json, const Color& tint) const {
    // A name may stand for one colour or for a pair; a pair can also be written right in the
    // shape, and its two entries may be names again.
    const Json& named = json.isText() ? file_["colors"][json.asText()] : json;
    if (named.isArray()) return {color(named[0]) * tint, color(named[1]) * tint};
    const Color one = color(json) * tint;
    return {one, one};
}

Color Artist::color(const Json& json) const {
    // The text is looked up as a name first and read as a colour itself if that gives no text.
    const Json& named = file_["colors"][json.asText()];
    Color color;
    if (!tryParseColor((named.isText() ? named : json).asText(), color)) {
        throw FormatError("there is no colour " + json.asJson());
    }
    return color;
}

}  // namespace

std::unique_ptr<SpriteAtlas> drawAtlas(Json file) {
    // At least one, so that the clamp and the division by the columns below also work for a file
    // without drawings.
    const int count = std::max(1, file["drawings"].members().size());
    const float scale = numberOf(file["scale"], 1.28f);
    const auto side = [&](int axis) {
        const float size = std::ceil(numberOf(file["canvas"][axis], 100) * scale);
        if (!(size >= 1 && size <= kLargestPicture)) throw FormatError("drawings can't have this size");
        return int(size);
    };
    const int width = side(0), height = side(1);
    const int stepX = width + kSketchGap, stepY = height + kSketchGap;
    // Chosen to make the sheet about square: ten pictures of 128 by 128 have steps of 130, the
    // root of 10 rounds up to 4 columns, and with 3 rows the sheet is 520 by 390.
    const int columns =
        std::clamp(int(std::ceil(std::sqrt(float(count) * float(stepY) / float(stepX)))), 1, count);
    const int rows = (count + columns - 1) / columns;
    const int sheetWidth = columns * stepX, sheetHeight = rows * stepY;
    if (sheetWidth > kLargestSheet || sheetHeight > kLargestSheet) {
        throw FormatError("these are too many drawings for one atlas");
    }

    auto atlas = std::make_unique<SpriteAtlas>();
    auto sheet = std::make_unique<Texture>();
    int place = 0;
    // Sprites get their places in the order of the keys. The painting below counts through the
    // members on its own, so both have to go in the same order.
    for (const std::string& name : file["drawings"].members().keys()) {
        auto sprite = std::make_unique<Sprite>();
        sprite->setName(name);
        sprite->texture = *sheet;
        sprite->area = {float(place % columns * stepX), float(place / columns * stepY), float(width),
                        float(height)};
        const Json& borders = file["borders"][name];
        const auto border = [&](int edge) { return numberOf(borders[edge], 0) * scale; };
        sprite->borders = {border(0), border(1), border(2), border(3)};
        atlas->add(std::move(sprite));
        ++place;
    }
    // The function takes the file with it, since it may run after drawAtlas has returned. From
    // here on the local file is empty and must not be read.
    sheet->setPixels(sheetWidth, sheetHeight, [=, file = std::move(file)](std::vector<Color32>& pixels) {
        Artist artist(file);
        Color32* corner = pixels.data();
        int column = 0;
        for (const auto& drawing : file["drawings"].members()) {
            // The outermost place does nothing but turn units into pixels.
            artist.draw(drawing.value, {{}, {scale, 0}, {0, scale}}, Color::white(),
                        {corner + column * stepX, sheetWidth, width, height});
            if (++column < columns) continue;
            column = 0;
            // One row of pictures up, gap included.
            corner += std::ptrdiff_t(stepY) * sheetWidth;
        }
    });
    sheet->repeats = false;
    atlas->own(std::move(sheet));
    return atlas;
}

}  // namespace engine
