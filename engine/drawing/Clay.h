#pragma once

#include <vector>

#include "engine/drawing/Solid.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"

namespace engine {

/// One lump of a figure that is kneaded from many.
struct ClayLump {
    enum class Kind : std::uint8_t {
        Ball,   ///< with half an axis length for each direction: `size`
        Limb,   ///< from `position` to `end`, `size.x` thick there and `size.y` here at the end
        Block,  ///< a box of half sizes `size` with round edges
    };
    Kind kind = Kind::Ball;
    Vector3 position;
    Vector3 end;
    Vector3 size;
    Quaternion rotation;
    float softness = 0.03f;  ///< how wide it runs into what was there before
    bool carves = false;     ///< takes away instead of adding
    BoneShare bone;
    Color color;
    int style = 0;  ///< for the caller: of which stuff it is
};

/// The skin around all lumps together.
struct ClayFigure {
    Solid solid;
    std::vector<Color> colors;  ///< one for each point; they run into each other as the lumps do
    std::vector<int> styles;    ///< of the lump that is nearest
};

/// `cell` is the size of the smallest detail, and with it of the triangles.
ClayFigure knead(const std::vector<ClayLump>& lumps, float cell);

}  // namespace engine
