#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/math/Color.h"

namespace engine {

/// Draws a sprite in the scene, upright in the plane of its object.
class SpriteRenderer : public Renderer {
public:
    Handle<Sprite> sprite;
    Color color = Color::white();  ///< channels may carry data above 1
    bool isSliced = false;         ///< drawn at `size` with borders kept, else at its own size
    Vector2 size = {1, 1};         ///< in units
    bool facesCamera = false;
};

}  // namespace engine
