#pragma once

#include <algorithm>

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace QProject {

/// How much of a time has passed, 0 to 1. No time at all has passed at once.
inline float ShareOf(float elapsed, float seconds) {
    return seconds > 0 ? std::clamp(elapsed / seconds, 0.0f, 1.0f) : 1;
}

/// A flight from one place to another at an even pace, with a parabola on top. One without length or time
/// lands at once.
///
///     leap = {object().position(), landing, Vector3::up() * height, seconds};
///     object().setPosition(leap.Advance(delta));  // every frame, until leap.IsOver()
struct Leap {
    Vector3 from = {}, to = {};
    Vector3 lift = {};  ///< of its middle, from the straight way
    float seconds = 0;
    float elapsed = 0;

    Vector3 PlaceAt(float share) const { return lerp(from, to, share) + lift * (4 * share * (1 - share)); }
    float Share() const { return ShareOf(elapsed, seconds); }
    bool IsOver() const { return elapsed >= seconds; }
    /// Where it is afterwards.
    Vector3 Advance(float delta) {
        elapsed = std::min(elapsed + delta, seconds);
        return PlaceAt(Share());
    }
};

}  // namespace QProject
