#pragma once

#include "core/Game.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/math/Color.h"

namespace QProject {

/// The trails of a gun's bullets, one particle for each. Stands under the muzzle.
class Eff_BulletTrail : public Component {
public:
    static constexpr Color DEFAULT_COLOR = Color::fromBytes(255, 224, 175);

    Handle<ParticleSystem> trail, minigunTrail, beeTrail;  ///< the last two only where a gun needs them
    float scale = 1;
    bool isColorOverride = false;  ///< every trail has the colour below
    Color colorOverride = DEFAULT_COLOR;
    float spdCustom = 0, sizeCustom = 0;  ///< not 0: in place of what the gun says

    void Emit(const Vector3& target, float routeLength, float bulletSpeed, float trailSize, bool isMinigun);
    /// The gun's own colour, as "255:120:0:255"; the usual one for any other text.
    void SetColor(std::string_view colorData);
    void SetDefaultColor() { SetColor(""); }
    void SetColor(const Color& color);  ///< until the gun's own one is restored
    void RestoreColor() { SetColor(curColor); }
    void SetUseBeeTrail(bool active) { usesBeeTrail = active; }
    void SetScale(float setScale) { scale = setScale; }
    void StopBulletTrail();

private:
    const Handle<ParticleSystem>& CurTrail() const { return usesBeeTrail ? beeTrail : trail; }

    bool usesBeeTrail = false;
    Color curColor = DEFAULT_COLOR;
};

}  // namespace QProject
