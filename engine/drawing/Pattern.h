#pragma once

#include <memory>

#include "engine/drawing/Texture.h"
#include "engine/math/Gradient.h"
#include "engine/math/Vector2.h"

namespace engine {

/// Pictures that are worked out instead of painted. The first ones join at their edges without a seam.
enum class Pattern : std::uint8_t {
    Cloud,
    Weave,      ///< threads over and under each other
    Scratches,  ///< fine lines along the height, with dents
    Stone,      ///< pores and cracks
    Wood,       ///< grain along the height

    // With an empty edge, for particles and marks.
    Spot,   ///< a soft round light
    Puff,   ///< smoke or dust
    Splash  ///< drops around a blot
};

/// Height of a pattern at a place of the picture, both 0 to 1. `scale` is how many details lie side by side.
float patternAt(Pattern pattern, Vector2 place, int scale);

/// Coloured by height; `size` is that of each side in pixels.
std::unique_ptr<Texture> makePattern(Pattern pattern, int size, int scale, const Gradient& colors);
/// The same as a normal map.
std::unique_ptr<Texture> makePatternNormals(Pattern pattern, int size, int scale, float strength);

/// The four fine patterns of mesh surfaces in one texture: weave, scratches, stone and wood as red, green,
/// blue and alpha.
std::unique_ptr<Texture> makeGrain(int size);

}  // namespace engine
