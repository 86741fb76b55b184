#pragma once

#include "engine/math/Vector3.h"

namespace engine {

/// After how many units noise repeats, so that textures have no seams. Its depth never repeats.
struct NoisePeriod {
    int x = 256;
    int y = 256;
};

/// Soft random values for stains, dents and patterns: 0 to 1, the same for the same place.
float softNoise(const Vector3& place, NoisePeriod period = {});

/// The same in several sizes on top of each other; mostly near a half.
float cloudNoise(const Vector3& place, int octaves = 4, NoisePeriod period = {});

}  // namespace engine
