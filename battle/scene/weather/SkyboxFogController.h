#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class Material;
}

namespace QProject {

/// Lets the sky sink into the fog as far as the fog is near.
class SkyboxFogController : public Component {
public:
    Curve distanceVsIntensityMapping = Curve::easeInOut(0, 1, 1000, 0);  ///< by the distance of the fog's end

    void started() override;
    void frame() override;

private:
    Handle<Material> material;
    float lastFogEndDistance = -1;
};

}  // namespace QProject
