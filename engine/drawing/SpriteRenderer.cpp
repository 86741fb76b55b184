/*
 * Describes the renderer's own fields, with Renderer as its base.
 */
#include "engine/drawing/SpriteRenderer.h"

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(SpriteRenderer, Renderer) {
    FIELDS(sprite, color, isSliced, size, facesCamera);
}

}  // namespace engine
