#pragma once

#include "zombies/normal/RovivuNormalNew.h"
#include "zombies/thrown/ThrownStock.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

/// Stays at a distance and spits poison.
class RovivuSpitterNew : public RovivuNormalNew, public ThrownStock {
public:
    // Authored.
    Handle<ParticleSystem> poisonEff;  ///< drips before it spits
    Handle<SceneObject> ball, ball2, mouth;
    float AttackRange = 6;

    Vector3 ballOriScale;

    void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave) override;
    float GetAttackRange() override { return AttackRange; }
    void OnNearTargetOffset(const Vector3&) override {}

    // For the state of its attack.
    void BeginAttack();
    void CreateObj();  ///< and spits it
    void ThrowObj();
};

}  // namespace QProject
