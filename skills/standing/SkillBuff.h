#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Vector3.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class GunController;

/// Switches a gain of the gun on and off in a fixed rhythm, for as long as its owner updates it, and keeps
/// its effects at the muzzle. It moves each effect's parent, and owns none of them.
class SkillBuff {
public:
    SkillBuff() = default;
    /// `offsetPos`: from the muzzle; to the right, up and backwards.
    SkillBuff(const Handle<GunController>& gunController, const List<Handle<ParticleSystem>>& buffParticles,
              const Vector3& offsetPos, float maxTime, float coolDownMaxTime, std::function<void()> onBuffCb,
              std::function<void()> onNormalCb);

    void Start();  ///< nothing while the rhythm runs
    void Update(float deltaTime);
    void Despawn();  ///< the gun is normal again; the effects are forgotten

    float Timer = 0, CooldownTimer = 0;  ///< seconds left of the phase, and of the pause

private:
    void StartPhase();

    float maxTime = 3, cooldownMaxTime = 5;
    Handle<GunController> gun;
    List<Handle<ParticleSystem>> buffFxs;
    Vector3 offset;
    std::function<void()> onBuff, onNormal;
};

}  // namespace QProject
