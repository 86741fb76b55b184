#pragma once

#include "engine/drawing/Material.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {

enum class FogMode : std::uint8_t { Linear, ExponentialSquared };

enum class AmbientMode : std::uint8_t {
    Flat,      ///< the sky colour from everywhere
    ThreeWay,  ///< from above, from the sides and from below
};

/// Air and light of a scene. Stands on an object of the scene's file; a scene without one has these values.
class SceneSettings : public Component {
public:
    bool fog = false;
    FogMode fogMode = FogMode::Linear;
    Color fogColor = Color::gray();
    float fogDensity = 0.01f;  ///< for the exponential mode
    float fogStart = 0;        ///< for the linear one; may be negative
    float fogEnd = 300;

    AmbientMode ambientMode = AmbientMode::ThreeWay;
    Color ambientSky = {0.21f, 0.23f, 0.26f};
    Color ambientEquator = {0.11f, 0.13f, 0.13f};
    Color ambientGround = {0.05f, 0.04f, 0.04f};
    float ambientIntensity = 1;

    Handle<Material> sky;   ///< none: the camera's background colour
    float vignette = 0.4f;  ///< how dark the corners of the picture are, 0 to 1

    void enabled() override;
    void disabled() override;
};

/// Those of the active scene, to be read and written at any time.
SceneSettings& sceneSettings();

}  // namespace engine
