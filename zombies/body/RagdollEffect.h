/*
 * Describes a push as a directed force, an explosion or both. Each setter writes the type and the
 * fields that belong to it, and leaves the others as they were.
 */
#pragma once

#include "engine/math/Vector3.h"

namespace QProject {

enum class RagdollEffectType : std::int32_t { None = 0, Force = 1, Explosion = 2, Mix = 3, FallDown = 4 };

/// The push that a body gets as it falls.
struct RagdollEffect {
    RagdollEffectType type = RagdollEffectType::None;
    engine::Vector3 force, forcePoint;
    engine::Vector3 explosionPoint;
    float explosionForce = 0, explosionRadius = 0;

    void SetForceEffect(const engine::Vector3& newForce, const engine::Vector3& point) {
        // Applies to a plain force only: 1000 is stored as 700, while SetMixEffect stores its
        // force in full.
        constexpr float kSoftened = 0.7f;
        type = RagdollEffectType::Force;
        force = newForce * kSoftened;
        forcePoint = point;
    }
    void SetExplosionEffect(float strength, const engine::Vector3& point, float radius) {
        type = RagdollEffectType::Explosion;
        explosionPoint = point;
        explosionForce = strength;
        explosionRadius = radius;
    }
    /// The explosion lies below the ground, so that it lifts the body.
    void SetMixEffect(const engine::Vector3& newForce, const engine::Vector3& point, float strength,
                      const engine::Vector3& center, float radius) {
        // Sets the type to Explosion, so Mix has to be written afterwards. The height is replaced,
        // not lowered: (3, 2, 5) becomes (3, -1, 5).
        SetExplosionEffect(strength, center.withY(-1), radius);
        type = RagdollEffectType::Mix;
        force = newForce;
        forcePoint = point;
    }
};

}  // namespace QProject
