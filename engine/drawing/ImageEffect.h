#pragma once

#include "engine/drawing/Material.h"
#include "engine/object/Component.h"

namespace engine {

/// Stands beside a camera. While it is enabled, the picture of the scene is drawn through its material, as
/// that one's "_MainTex". What lies flat on the screen stays as it is.
class ImageEffect : public Component {
public:
    Handle<Material> material;  ///< none: no effect
};

}  // namespace engine
