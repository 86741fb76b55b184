/*
 * softNoise hashes the eight grid corners around a place into fixed values and mixes them with
 * eased weights, and cloudNoise adds up such layers, each twice as fine and half as strong.
 */
#include "engine/drawing/SoftNoise.h"

#include <cmath>
#include <cstdint>

namespace engine {

namespace {

// -1 % 256 is -1 in C++, which becomes 255 here, so the pattern goes on seamlessly below zero.
int wrapped(int value, int period) {
    const int rest = value % period;
    return rest < 0 ? rest + period : rest;
}

/// The value at a corner of the grid.
float valueAt(int x, int y, int z, NoisePeriod period) {
    std::uint32_t mixed = std::uint32_t(wrapped(x, period.x)) * 0x9e3779b1u ^
                          std::uint32_t(wrapped(y, period.y)) * 0x85ebca6bu ^ std::uint32_t(z) * 0xc2b2ae35u;
    mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
    mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
    return float((mixed ^ mixed >> 15) & 0xffff) / 65535.0f;
}

float eased(float t) {
    return t * t * (3 - 2 * t);
}

}  // namespace

float softNoise(const Vector3& place, NoisePeriod period) {
    // Rounds down even below zero: -0.25 lies in cell -1 at 0.75.
    const float x = std::floor(place.x), y = std::floor(place.y), z = std::floor(place.z);
    const int column = int(x), row = int(y), slice = int(z);
    const float right = eased(place.x - x), up = eased(place.y - y), deep = eased(place.z - z);
    const auto along = [&](int j, int k) {
        return mix(valueAt(column, row + j, slice + k, period),
                   valueAt(column + 1, row + j, slice + k, period), right);
    };
    return mix(mix(along(0, 0), along(1, 0), up), mix(along(0, 1), along(1, 1), up), deep);
}

float cloudNoise(const Vector3& place, int octaves, NoisePeriod period) {
    float sum = 0, total = 0, share = 1;
    Vector3 finer = place;
    for (int i = 0; i < octaves; ++i) {
        sum += softNoise(finer, period) * share;
        total += share;
        share *= 0.5f;
        finer = finer * 2;
        // Doubled along with the place, so each layer repeats after the same distance.
        period = {period.x * 2, period.y * 2};
    }
    // Four octaves total 1.875; dividing by it keeps the result between 0 and 1.
    return sum / total;
}

}  // namespace engine
