/*
 * Works out textures from noise and sine waves. patternAt is the core: it turns one place into one
 * height and keeps nothing between calls. paintAll asks a function for the colour of each pixel:
 * makePattern gives it heights sent through a gradient, makePatternNormals the slopes between
 * neighbouring heights, and makeGrain four patterns packed into the channels. readPattern chooses
 * between the first two from a JSON description.
 */
#include "engine/drawing/Pattern.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/AssetLoader.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/drawing/SoftNoise.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE_ENUM(Pattern, Cloud, Weave, Scratches, Stone, Wood, Spot, Puff, Splash);

namespace {

/// How far a noise value lies from its middle: thin lines where it crosses it.
float crackAt(float noise) {
    // 0 at a noise of 0.5, rising to 1 within 1/12 on either side: 0.54 gives 0.48, 0.6 already
    // gives 1.
    return clamp01(std::abs(noise - 0.5f) * 12);
}

float weaveAt(Vector2 thread) {
    const Vector2 across{thread.x - std::floor(thread.x), thread.y - std::floor(thread.y)};
    // Cells alternate like a chessboard between the two directions of thread. patternAt passes
    // four cells per grid unit, so their number across the picture is even and the alternation
    // still fits where two copies meet.
    const bool isOver = (int(std::floor(thread.x)) + int(std::floor(thread.y))) % 2 == 0;
    const float round = std::sin((isOver ? across.x : across.y) * kPi);
    const float fade = std::sin((isOver ? across.y : across.x) * kPi);
    return 0.25f + 0.75f * round * (0.55f + 0.45f * fade);
}

}  // namespace

float patternAt(Pattern pattern, Vector2 place, int scale) {
    const Vector3 grid = Vector3{place.x, place.y, 0} * float(scale);
    // The noise comes round after `scale` units, the width of the picture, so opposite edges
    // match. Whoever multiplies the grid must multiply the period too, as `streaks` and the pores
    // do.
    const NoisePeriod whole{scale, scale};
    const Vector2 fromMiddle = (place - Vector2{0.5f, 0.5f}) * 2;
    const float distance = fromMiddle.length();
    // Noise that is drawn out along the height: `times` as many details lie side by side.
    const auto streaks = [&](int times, float slice) {
        return softNoise({grid.x * float(times), grid.y, slice}, {scale * times, scale});
    };
    switch (pattern) {
        case Pattern::Cloud:
            return cloudNoise(grid, 5, whole);
        case Pattern::Weave: {
            const float worn = cloudNoise(grid, 3, whole);
            return clamp01(weaveAt({grid.x * 4, grid.y * 4}) * (0.6f + 0.6f * worn));
        }
        case Pattern::Scratches: {
            const float few = streaks(12, 9);
            // Only the peaks of the noise cut a dent: 0.9 takes away 0.3, anything up to 0.8
            // nothing.
            const float scratch = few > 0.8f ? (few - 0.8f) * 3 : 0;
            return clamp01(0.45f + 0.3f * streaks(24, 3) + 0.25f * cloudNoise(grid, 4, whole) - scratch);
        }
        case Pattern::Stone: {
            const float body = cloudNoise(grid, 5, whole);
            const float pores = softNoise(grid * 8 + Vector3::forward() * 5, {scale * 8, scale * 8});
            const float crack = crackAt(cloudNoise(grid + Vector3::forward() * 11, 4, whole));
            // Pores are cut out of the body before the clamp; the cracks then darken what is left,
            // down to 0.55 of it at their middle.
            return clamp01(body * 1.1f - (pores > 0.72f ? (pores - 0.72f) * 2 : 0)) * (0.55f + 0.45f * crack);
        }
        case Pattern::Wood: {
            const float bend = cloudNoise(grid + Vector3::forward() * 2, 2, whole);
            // Three waves per grid unit make a whole number across the picture, so the rings join
            // at the edges; the noise only bends them.
            const float rings = std::sin((grid.x * 3 + bend * 2) * 2 * kPi) * 0.5f + 0.5f;
            return clamp01(0.25f + 0.4f * rings + 0.35f * streaks(24, 7));
        }
        case Pattern::Spot: {
            const float light = clamp01(1 - distance);
            // Smooth at both ends, so neither the middle nor the rim shows a crease: half way out
            // gives 0.5, three quarters out 0.156.
            return light * light * (3 - 2 * light);
        }
        case Pattern::Puff: {
            // Full up to a distance of 0.12 and gone from 0.92 on, before the picture ends. The
            // noise can therefore do without a period.
            const float body = clamp01(1.15f - distance * 1.25f);
            return clamp01(body * (0.35f + 1.3f * (cloudNoise(grid, 4) - 0.2f)));
        }
        case Pattern::Splash: {
            const float angle = std::atan2(fromMiddle.y, fromMiddle.x);
            // Walks a circle through the noise instead of using the angle itself, which jumps from
            // pi to -pi and would leave a notch in the outline.
            const Vector3 round{std::cos(angle) * 2.5f + 9, std::sin(angle) * 2.5f + 9, 0};
            const float reach = 0.25f + 0.75f * softNoise(round * 1.6f) * softNoise(round * 3);
            const float drops = softNoise(grid * 3) > 0.78f && distance < 0.9f ? 1.0f : 0.0f;
            return std::max(clamp01((reach - distance) * 14), drops * clamp01((0.95f - distance) * 8));
        }
    }
    return 0;
}

namespace {

template <class Paint>
std::unique_ptr<Texture> paintAll(int size, Paint&& paint) {
    std::vector<Color32> pixels(std::size_t(size) * std::size_t(size));
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            // Samples the middle of each pixel: with a size of 4, x is 0.125, 0.375, 0.625 and
            // 0.875.
            pixels[std::size_t(y * size + x)] =
                paint(Vector2{(float(x) + 0.5f) / float(size), (float(y) + 0.5f) / float(size)});
        }
    }
    return std::make_unique<Texture>(size, size, std::move(pixels));
}

}  // namespace

std::unique_ptr<Texture> makePattern(Pattern pattern, int size, int scale, const Gradient& colors) {
    std::unique_ptr<Texture> texture = paintAll(
        size, [&](Vector2 place) { return Color32(colors.evaluate(patternAt(pattern, place, scale))); });
    // Rests on the order of the enum: a new pattern that joins at its edges must stand before
    // Spot.
    texture->repeats = pattern < Pattern::Spot;
    return texture;
}

std::unique_ptr<Texture> makePatternNormals(Pattern pattern, int size, int scale, float strength) {
    const float step = 1 / float(size);
    return paintAll(size, [&](Vector2 place) {
        const float here = patternAt(pattern, place, scale);
        // In the last column and row this reaches past 1, where repeating patterns go on as at the
        // opposite edge. The step is one pixel, so a larger size finds smaller differences and
        // needs more strength for the same relief.
        const float right = patternAt(pattern, place + Vector2{step, 0}, scale);
        const float above = patternAt(pattern, place + Vector2{0, step}, scale);
        const Vector3 normal =
            Vector3{(here - right) * strength, (here - above) * strength, 0.1f}.normalized();
        // Moves -1 to 1 into 0 to 1: level ground becomes (0.5, 0.5, 1).
        return Color32(Color{normal.x * 0.5f + 0.5f, normal.y * 0.5f + 0.5f, normal.z * 0.5f + 0.5f});
    });
}

std::unique_ptr<Texture> makeGrain(int size) {
    return paintAll(size, [](Vector2 place) {
        return Color32(Color{patternAt(Pattern::Weave, place, 32), patternAt(Pattern::Scratches, place, 4),
                             patternAt(Pattern::Stone, place, 6), patternAt(Pattern::Wood, place, 4)});
    });
}

namespace {

/// {"pattern": "Stone", "size": 256, "scale": 8, "colors": [[0, "#202020"], [1, "#808080"]]}, or "bump" with
/// a strength in place of the colours for a normal map.
std::unique_ptr<Texture> readPattern(const AssetFile& file) {
    const Json json = file.json();
    std::int64_t pattern = 0;
    if (!enumOf<Pattern>().read(json["pattern"].asText(), pattern)) {
        throw FormatError("there is no pattern " + json["pattern"].asJson());
    }
    constexpr int kLargest = 2048;
    const int size = std::clamp(json["size"].isAbsent() ? 256 : int(json["size"].asInteger()), 1, kLargest);
    const int scale = std::clamp(json["scale"].isAbsent() ? 8 : int(json["scale"].asInteger()), 1, 256);
    // "bump" wins: with it, "colors" isn't read at all.
    if (!json["bump"].isAbsent()) {
        return makePatternNormals(Pattern(pattern), size, scale, float(json["bump"].asNumber()));
    }
    Gradient colors({{Color::black(), 0}, {Color::white(), 1}}, {});
    if (!json["colors"].isAbsent()) valueTypeOf<Gradient>().readJson(&colors, json["colors"], nullptr);
    return makePattern(Pattern(pattern), size, scale, colors);
}
const AssetLoader kPatternFiles({".texture.json"}, readPattern);

}  // namespace

}  // namespace engine
