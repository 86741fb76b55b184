#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// A straight ray, with the sparks and fire at its end. It stays on until it is stopped.
class LaserEffect : public Component {
public:
    // Authored; all but the line may be missing.
    Handle<LineRenderer> _laserMesh;
    Handle<ParticleSystem> _spaxParticles, _burnsFireFx;  ///< at its end
    Handle<ParticleSystem> _enviromentHit, _rovivuHit;    ///< one of them, if there are both
    Handle<SceneObject> _fireCyclone;                     ///< at its beginning
    Handle<SceneObject> _burningTrail;                    ///< follows its end

    Vector3 EndPos;
    List<Handle<RovivuBase>> _inTargetedRovivus;  ///< those that it is on

    void StartAction(const Vector3& begin, const Vector3& end, bool isHitZomebie);  ///< aims it anew
    void Play();
    void StopAction();

    void started() override;
    void enabled() override;

private:
    void PlayAtEnd(ParticleSystem& effect) const;

    Vector3 _beginPos;
    bool _isHitRovivu = false;
};

}  // namespace QProject
