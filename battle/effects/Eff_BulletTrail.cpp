/*
 * Sends one particle per shot along the line to the target, writing speed, lifetime, size and
 * stretch into the particle system just before it emits.
 */
#include "battle/effects/Eff_BulletTrail.h"

#include "battle/effects/WeaponEffects.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

DESCRIBE(Eff_BulletTrail, Component) {
    FIELDS(trail, minigunTrail, beeTrail, scale, isColorOverride, colorOverride, spdCustom, sizeCustom);
}

void Eff_BulletTrail::Emit(const Vector3& target, float routeLength, float bulletSpeed, float trailSize,
                           bool isMinigun) {
    constexpr float kMinigunSize = 0.035f;
    const Handle<ParticleSystem>& current = CurTrail();
    // The lifetime below divides by bulletSpeed, so a speed of 0 has to end here.
    if (!current || bulletSpeed <= 0) return;
    object().lookAt(target);
    const float speed = spdCustom != 0 ? spdCustom : bulletSpeed;
    // A custom size wins over the fixed minigun size, which wins over scale * trailSize.
    const float size = sizeCustom != 0 ? sizeCustom : isMinigun ? kMinigunSize : scale * trailSize;
    current->speed = speed;
    // A route of 50 at speed 100 lives 0.5 seconds.
    current->lifetime = routeLength / bulletSpeed;
    current->size = size;
    current->stretch = size * (trailSize * 300 * scale + 1) / speed;
    if (isColorOverride) SetColor(colorOverride);
    current->emit(1);
    if (isMinigun && minigunTrail) minigunTrail->play();
}

void Eff_BulletTrail::SetColor(const Color& color) {
    for (const Handle<ParticleSystem>& system : {CurTrail(), minigunTrail}) {
        if (system) system->color = system->color2 = color;
    }
}

void Eff_BulletTrail::SetColor(std::string_view colorData) {
    // Kept in curColor so that RestoreColor can bring it back after a passing colour; text that
    // can't be parsed gives the default.
    curColor = ParseSkinColor(colorData).value_or(DEFAULT_COLOR);
    RestoreColor();
}

void Eff_BulletTrail::StopBulletTrail() {
    if (CurTrail()) CurTrail()->stop();
}

}  // namespace QProject
