/*
 * Draws a city in the dark and lights it up around the places of won battles. ShowWins only stores
 * the places and the time and marks the map as changed; at the next draw LookAround works out the
 * light at the corners of a grid and the freshness of the traces on the streets. Later draws reuse
 * these lists and blend from the old light to the new by the time that has passed. LookAround has
 * to run before DrawLights and DrawTraces, which index what it filled.
 */
#include "flow/map/CityMap.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/drawing/DrawList.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Box.h"

namespace QProject {

namespace {

/// The light is worked out at the corners of such squares.
constexpr float kTile = 120;

// Rounds up, so that a rest gets a tile of its own: a length of 250 gives 3 tiles, the last only
// 10 long.
int TilesOn(float length) {
    return int(std::ceil(length / kTile));
}

// Gives null without an atlas, and the callers then leave their picture out. The pointer is
// borrowed, so the atlas has to be held while it is used.
const Sprite* OnlyPictureOf(const Handle<SpriteAtlas>& atlas) {
    return atlas ? atlas->sprite(atlas->names().first()).get() : nullptr;
}

}  // namespace

void CityMap::ShowWins(List<Vector2> places) {
    // The same list again must not start the slow light anew.
    if (places == wins) return;
    wins = std::move(places);
    isChanged = true;
    changedAt = clock().realTime();
}

/// Each win takes away a share of the dark around it.
float CityMap::LightAt(Vector2 place) const {
    // At the place of a win near is 1, so 0.4 of the dark stays and the light is 0.6. At a
    // distance of 200 way is 0.5, near 0.75 and the light 0.3375. From 400 on a win changes
    // nothing.
    constexpr float kReach = 400, kShare = 0.6f;
    float dark = 1;
    for (const Vector2 win : wins) {
        const float way = std::min((win - place).length() / kReach, 1.f), near = 1 - way * way;
        dark *= 1 - kShare * near * near;
    }
    // The shares of dark are multiplied, so wins close together add light but never reach 1: two
    // at the same place give 1 - 0.4 * 0.4 = 0.84.
    return 1 - dark;
}

List<float> CityMap::Traces() const {
    constexpr float kFading = 0.9f;  // with each further win
    constexpr int kSeen = 20;        // older ones can hardly be seen any more
    const StreetPlan plan(corners, streets);
    List<float> fresh = List<float>::filled(streets.size(), 0);
    // Starts at 1 because each step needs the win before it; with fewer than two wins all traces
    // stay 0.
    for (int i = std::max(1, wins.size() - kSeen); i < wins.size(); ++i) {
        // Fading comes before the new way is marked, so the latest way is exactly 1. A street last
        // used three wins earlier has 0.9 * 0.9 * 0.9 = 0.729, and one that is used again is fresh
        // again.
        for (float& trace : fresh) trace *= kFading;
        for (const int street : plan.WayBetween(wins[i - 1], wins[i])) fresh[street] = 1;
    }
    return fresh;
}

// --- Drawing ----------------------------------------------------------------------------------------------

void CityMap::draw(DrawList& list, const Color& tint) {
    constexpr float kSecondsToNewLight = 0.5f, kSecondsOfNewLight = 1;
    if (!cityAtlas) {
        cityAtlas = load<SpriteAtlas>(city);
        lightsAtlas = load<SpriteAtlas>(lights);
    }
    if (isChanged) LookAround();
    if (const Sprite* picture = OnlyPictureOf(cityAtlas)) list.sprite(box().rect(), *picture, tint);
    if (wins.empty()) return;
    // Stays 0 for the first half second after a change, is 0.5 after one second and 1 from one and
    // a half on.
    const float newShare =
        clamp01((clock().realTime() - changedAt - kSecondsToNewLight) / kSecondsOfNewLight);
    DrawLights(list, tint, newShare);
    DrawTraces(list, tint, newShare);
}

void CityMap::LookAround() {
    const Rect all = box().rect();
    // Has to be asked before the list is moved away.
    const bool isFirst = light.empty();
    lightBefore = std::move(light);
    light = {};
    // Both loops include the last index, as a row has one corner more than tiles. DrawLights
    // relies on this order when it reckons with columns + 1.
    for (int row = 0; row <= TilesOn(all.height); ++row) {
        for (int column = 0; column <= TilesOn(all.width); ++column)
            light.add(LightAt(all.min() + Vector2{float(column), float(row)} * kTile));
    }
    // Without an earlier light there is nothing to blend from, so the first one is there at once.
    if (isFirst) lightBefore = light;
    traces = Traces();
    isChanged = false;
}

/// Tile by tile, with each corner as bright as the light there.
void CityMap::DrawLights(DrawList& list, const Color& tint, float newShare) {
    const Sprite* picture = OnlyPictureOf(lightsAtlas);
    if (!picture) return;
    const Rect all = box().rect();
    const int columns = TilesOn(all.width), rows = TilesOn(all.height);
    const Texture& sheet = *picture->texture;
    // Turns units of the box into shares of the whole sheet, which may be larger than the picture.
    const Vector2 perUnit = {picture->size().x / all.width / float(sheet.width()),
                             picture->size().y / all.height / float(sheet.height())};
    const auto lightOf = [&](int column, int row) {
        // The clamping keeps the index inside the grid.
        const int corner = std::clamp(row, 0, rows) * (columns + 1) + std::clamp(column, 0, columns);
        return mix(lightBefore[corner], light[corner], newShare);
    };
    // Remembers where the vertices of the lights begin, so that the loop at the end changes no
    // others.
    const std::size_t first = list.vertices().size();
    list.setAdditive(true);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // Light is never negative, so a sum of 0 means four dark corners, and such a tile
            // would add nothing.
            if (lightOf(column, row) + lightOf(column + 1, row) + lightOf(column, row + 1) +
                    lightOf(column + 1, row + 1) <=
                0)
                continue;
            const Vector2 corner = Vector2{float(column), float(row)} * kTile;
            // The last tile of a row or column is cut at the edge of the box.
            const Vector2 size = {std::min(kTile, all.width - corner.x),
                                  std::min(kTile, all.height - corner.y)};
            list.texture(
                {all.x + corner.x, all.y + corner.y, size.x, size.y}, picture->texture, tint,
                {corner.x * perUnit.x, corner.y * perUnit.y, size.x * perUnit.x, size.y * perUnit.y});
        }
    }
    list.setAdditive(false);
    // The tiles were added with one tint each. Here each vertex finds its corner of the grid
    // through its place in the picture and takes the light there as its alpha.
    for (DrawVertex& corner : list.verticesFrom(first)) {
        const float column = corner.picture.x / perUnit.x / kTile, row = corner.picture.y / perUnit.y / kTile;
        corner.color.a =
            std::uint8_t(float(corner.color.a) * lightOf(int(std::lround(column)), int(std::lround(row))));
    }
}

/// Dashes from one won place to the next.
void CityMap::DrawTraces(DrawList& list, const Color& tint, float newShare) {
    constexpr float kWidth = 4, kDash = 18, kStep = 32, kPlace = 6;
    constexpr Color kTrace = {1, 0.72f, 0.25f, 0.5f};
    for (int i = 0; i < streets.size(); ++i) {
        Color color = kTrace * tint;
        // The exact comparison works because Traces writes a plain 1 for the latest way and has
        // faded the others. Only the latest way comes slowly, together with its light.
        color.a *= traces[i] == 1 ? newShare : traces[i];
        if (color.a < 0.05f) continue;
        const Vector2 from = corners[streets[i].from], way = corners[streets[i].to] - from;
        // A street of 100 gets 3 dashes with their middles 33.3 apart, the first at 16.7. A street
        // shorter than a step still gets one.
        const int dashes = std::max(1, int(way.length() / kStep));
        const Vector2 step = way / float(dashes), dash = way / way.length() * (kDash / 2);
        for (int j = 0; j < dashes; ++j) {
            const Vector2 middle = from + step * (float(j) + 0.5f);
            list.line(middle - dash, middle + dash, color, kWidth);
        }
    }
    for (int i = 0; i < wins.size(); ++i) {
        // A place that was won several times is drawn once; half transparent boxes on top of each
        // other would look stronger.
        if (wins.indexOf(wins[i]) != i) continue;
        list.box({wins[i].x - kPlace, wins[i].y - kPlace, 2 * kPlace, 2 * kPlace}, kTrace * tint, kPlace);
    }
}

DESCRIBE(Street) {
    FIELDS(from, to);
}

// Holds only what the template sets; the wins come through ShowWins.
DESCRIBE(CityMap, Graphic) {
    FIELDS(city, lights, corners, streets);
}

}  // namespace QProject
