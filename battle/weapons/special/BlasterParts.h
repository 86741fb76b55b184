#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class DestroyThisTimed;

/// Lights on the blaster and around the crosshair, one for each charge.
class BlasterSignalLight : public Component {
public:
    List<Handle<SceneObject>> Lights;  ///< on the gun

    void SetSignal(int count);
};

/// Glows while the strong shot is ready.
class BlasterXDamageConvergence : public Component {
public:
    Handle<SceneObject> Target;

    void SetActiveObj(bool on);
};

/// The trail of an ordinary bolt, which lives as long as its way is.
class BlasterNormalTrail : public Component {
public:
    float MultiTime = 5;  ///< seconds for five metres
    float Offset = 0.5f;  ///< that many of them less
    Handle<ParticleSystem> Particle;
    Handle<DestroyThisTimed> Autodestroy;

    void SetDestination(const Vector3& destination);
};

/// A line for whoever looks for a fault.
class BlasterDebug : public Component {
public:
    Handle<LineRenderer> Line;

    void DrawDebug(const Vector3& start, const Vector3& end);
};

}  // namespace QProject
