#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace engine {
class ParticleSystem;
class Path;
class SoundSource;
}  // namespace engine

namespace QProject {

struct ConfigWeaponUpgradeEffectRecord;

/// Hears when the upgrade effect has ended.
class IControlInfoItemShop {
public:
    virtual ~IControlInfoItemShop() = default;
    virtual void UpgradeThisItemOK() = 0;
};

/// Celebrates the upgrade of a gun in the older shop: sparks run along its outline, then a star flies to its
/// level.
class ControlItemShopUpgradeEffect : public Component {
public:
    enum class StepGunUpgradeEffect : std::int32_t {
        None = 0,
        PreProcessing = 1,
        Processing = 2,
        StarEffect = 3,
        PreFinish = 4,
        Finish = 5
    };

    // Set in the template.
    Handle<ParticleSystem> Smoke, UpgradeFinish, UpgradeProcess1, UpgradeProcess2;
    Handle<SceneObject> Splines;  ///< a child for each gun, with the two paths of the sparks
    Handle<SceneObject> Black, Star, AnchorLeft;
    float TimeProcessUpgrade = 2;  ///< seconds
    int TargetX = 28, TargetY = 102;
    float StarEffectTime = 0.175f;

    IControlInfoItemShop* controlInfoItemShop = nullptr;  ///< who shows it; outlives it
    StepGunUpgradeEffect upgradeEffectStep = StepGunUpgradeEffect::None;

    void StartEffectUpgradeGun(int gunId);
    void StartEffectUpgradeGun(const Shared<ConfigWeaponUpgradeEffectRecord>& row);

    void frame() override;

private:
    void PlaceSparks();
    void Process();
    void Finish();
    Routine FlyStar();

    float t = 0;  ///< how far the sparks have come
    Handle<Path> spline1, spline2;
    Handle<SoundSource> SoundUpgrade;  ///< none while sounds are off
};

}  // namespace QProject
