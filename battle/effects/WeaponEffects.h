#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Light;
class MeshRenderer;
class ParticleSystem;
class TrailRenderer;
}  // namespace engine

namespace QProject {

/// The colours of gun skins, written as "255:120:0:255". None for any other text.
std::optional<Color> ParseSkinColor(std::string_view colorData);

/// Sparks of a shot that fly around the player, in the colour of the gun.
class EnviromenSplashSetColor : public Component {
public:
    struct particleColor {
        Handle<ParticleSystem> SplashParticle;
        List<Color> Color1;  ///< by the number in the gun's row; without that one the sparks keep theirs
    };
    List<particleColor> ParticlesColor;

    void SetColor(int colorIndex) { SetColor("", colorIndex); }
    /// The skin's colour if it has one.
    void SetColor(std::string_view colorData, int colorIndex);
    void SetPosition();  ///< to the player
};

/// The light of a shot, in the same way.
class FlashLightColor : public Component {
public:
    Handle<Light> FlashLight;
    List<Color> FlashColor;

    void SetColor(int indexColor) { SetColor("", indexColor); }
    void SetColor(std::string_view colorData, int indexColor);
};

/// The barrels of a minigun, which glow and smoke after a long fire.
class MinigunOverHeat : public Component {
public:
    Handle<MeshRenderer> overheatMesh;
    Handle<ParticleSystem> smoke_overheat;
    float heatStatusCount = 0;  ///< 0 to 1

    void OverHeatAwake();  ///< one shot more
    void frame() override;
};

/// What a skin lets fly out of the muzzle with each shot.
class Eff_BulletBurst_Skin : public Component {
public:
    void Init(const Vector3& des);
    void frame() override;

private:
    float LiveTime = 0;  ///< seconds left
    bool Active = true;  ///< it isn't back in its pool yet
};

/// The arrow on a bow: it flies off with the shot and is back, unseen, a moment later.
class ArrowFly : public Component {
public:
    float speed = 100;
    Handle<TrailRenderer> trail;

    void SetFly();
    void created() override;
    void frame() override;

private:
    void Show(bool shown);
    float lifetime = 0;  ///< seconds left
    Handle<SceneObject> parent;
};

}  // namespace QProject
