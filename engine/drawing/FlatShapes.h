#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/math/Vector3.h"

namespace engine {

class Camera;
class Renderer;

/// A corner of a flat shape that stands in the world.
struct FlatVertex {
    Vector3 position;
    Vector2 picture;  ///< place in the texture, 0 to 1
    Color color;
};

/// From where flat shapes are seen; most of them turn towards it.
struct FlatView {
    Vector3 eye;
    Vector3 right, up, forward;
    FlatView() = default;
    explicit FlatView(const Camera& camera);
};

/// Adds the four corners of each piece of a sprite, line, trail or particle system. Other renderers add
/// nothing.
void addFlatShapes(const Renderer& renderer, const FlatView& view, std::vector<FlatVertex>& corners);

}  // namespace engine
