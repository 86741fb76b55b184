#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace QProject {

class RovivuPartDetectOnHit;

/// A rocket. It follows the body part that it was sent to, or the way that the gun points, and ends with a
/// blast.
class RocketLauncherBullet : public Component {
public:
    // Authored.
    Handle<SceneObject> bullet;  ///< what is seen; it reels around the rocket's way
    Handle<Renderer> bulletModel;
    Handle<ParticleSystem> trail;
    float startspeed = 2, maxspeed = 10, accelerate = 5;  ///< metres and seconds
    float destroyTime = 10, destroyAnyway = 10;           ///< seconds without a target, and with one
    float sizeOverDistance = 0.2f;                        ///< grows by that with each metre
    float bulletR = 20, bulletS = 50;                     ///< how far it reels, and how fast
    float distanceexplose = 10;                           ///< metres before its target

    /// No target part: straight on. `delay` in seconds, `index` within the salvo.
    void Init(const Payload& shot, const Handle<RovivuPartDetectOnHit>& part, float delay, int index);

    void frame() override;
    void triggerEntered(Collider& other) override;

private:
    void Start(const Handle<SceneObject>& muzzle);
    void Fly(const SceneObject& muzzle, float delta);
    void Turn(const SceneObject& muzzle, float delta);
    void Explode();
    void Blast();
    void HitDirectly();
    void DrawReeling();
    float WayToTarget() const;

    Payload payload;
    Handle<RovivuPartDetectOnHit> target;
    bool hasTarget = false;
    float explodesWithin = 0;  ///< metres of this target
    int indexBullet = 0;
    float wait = 0;  ///< seconds until it starts
    float time = 0;  ///< since then
    float speed = 0;
    bool started = false, isExplode = false;
    Vector3 bulletD;  ///< which way it reels
};

}  // namespace QProject
