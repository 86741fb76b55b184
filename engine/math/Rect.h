#pragma once

#include "engine/math/Vector2.h"

namespace engine {

/// An upright rectangle: its lower left corner and its size.
struct Rect {
    float x = 0.0f;
    float y = 0.0f;
    float width = 0.0f;
    float height = 0.0f;

    static constexpr Rect fromCorners(Vector2 min, Vector2 max) {
        return {min.x, min.y, max.x - min.x, max.y - min.y};
    }

    constexpr Vector2 min() const { return {x, y}; }
    constexpr Vector2 max() const { return {x + width, y + height}; }
    constexpr Vector2 size() const { return {width, height}; }
    constexpr Vector2 center() const { return {x + width * 0.5f, y + height * 0.5f}; }

    /// The left and lower edges belong to the rectangle, the right and upper ones to its neighbours.
    constexpr bool contains(Vector2 point) const {
        return point.x >= x && point.x < x + width && point.y >= y && point.y < y + height;
    }

    constexpr bool overlaps(const Rect& other) const {
        return other.x < x + width && x < other.x + other.width && other.y < y + height &&
               y < other.y + other.height;
    }

    bool operator==(const Rect&) const = default;
};

}  // namespace engine
