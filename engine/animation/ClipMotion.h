#pragma once

#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace engine {

/// A moment between two keys. Kept from one look to the next, since time mostly goes on by a little.
struct KeyPlace {
    int key = 0;
    float part = 0;  ///< 0 at `key`, 1 at the one after
};

/// The curves of a clip: what moves below the player's object, and how. Never changed once made, so that
/// copies of a clip share it.
///
/// Most curves of a clip have their keys at the same times, so the times stand in few rows, and a moment is
/// looked up once for each row. A curve has two keys at least.
struct ClipMotion {
    /// Keys in a row `row` of times; their values lie in `values` one after another from `first` on.
    struct Curve {
        int row = -1;  ///< -1: there is no such curve
        int first = 0;

        explicit operator bool() const { return row >= 0; }
    };
    struct Bone {
        std::string path;  ///< from the player's object; empty for the object itself
        Curve position, rotation, scale;
    };
    /// "active", "Image.enabled", "Image.color", or one part of a value: "Image.color.a".
    struct Property {
        std::string path;
        std::string name;
        int width = 1;       ///< numbers in each value
        bool steps = false;  ///< a flag: holds until the next key
        Curve curve;
    };

    std::vector<std::vector<float>> times;
    std::vector<float> values;
    std::vector<Bone> bones;
    std::vector<Property> properties;
    Curve travel, turn;  ///< how the clip carries its object along

    void seek(float time, std::vector<KeyPlace>& places) const;

    const float* key(Curve curve, int width, const KeyPlace& place) const {
        return values.data() + curve.first + place.key * width;
    }
    Vector3 vector(Curve curve, const std::vector<KeyPlace>& places) const {
        const KeyPlace& place = places[std::size_t(curve.row)];
        const float* at = key(curve, 3, place);
        return mix(Vector3{at[0], at[1], at[2]}, Vector3{at[3], at[4], at[5]}, place.part);
    }
    /// Not normalised: poses are mixed first.
    Quaternion rotation(Curve curve, const std::vector<KeyPlace>& places) const {
        const KeyPlace& place = places[std::size_t(curve.row)];
        const float* at = key(curve, 4, place);
        return {mix(at[0], at[4], place.part), mix(at[1], at[5], place.part), mix(at[2], at[6], place.part),
                mix(at[3], at[7], place.part)};
    }
};

}  // namespace engine
