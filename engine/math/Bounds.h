#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// A box along the world axes that grows as things are put into it.
struct Bounds {
    Vector3 min;
    Vector3 max;

    static constexpr Bounds around(Vector3 center, Vector3 size) {
        return {center - size * 0.5f, center + size * 0.5f};
    }

    /// Holds nothing yet: the first point or box that is included becomes the whole box.
    static constexpr Bounds empty() {
        constexpr float kLargest = 3.40282347e38f;
        return {Vector3::one() * kLargest, Vector3::one() * -kLargest};
    }

    constexpr Vector3 center() const { return (min + max) * 0.5f; }
    constexpr Vector3 size() const { return max - min; }
    constexpr Vector3 halfSize() const { return size() * 0.5f; }
    constexpr void setCenter(Vector3 center) { *this = around(center, size()); }
    constexpr void setSize(Vector3 size) { *this = around(center(), size); }

    constexpr void include(Vector3 point) {
        min = engine::min(min, point);
        max = engine::max(max, point);
    }
    constexpr void include(const Bounds& other) {
        min = engine::min(min, other.min);
        max = engine::max(max, other.max);
    }

    /// Moves every side outwards by `margin`.
    constexpr void grow(float margin) {
        min -= Vector3::one() * margin;
        max += Vector3::one() * margin;
    }

    constexpr Vector3 closestPoint(Vector3 point) const { return engine::min(engine::max(point, min), max); }
    constexpr bool contains(Vector3 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y &&
               point.z >= min.z && point.z <= max.z;
    }
    constexpr bool overlaps(const Bounds& other) const {
        return min.x <= other.max.x && max.x >= other.min.x && min.y <= other.max.y && max.y >= other.min.y &&
               min.z <= other.max.z && max.z >= other.min.z;
    }

    bool operator==(const Bounds&) const = default;
};

}  // namespace engine
