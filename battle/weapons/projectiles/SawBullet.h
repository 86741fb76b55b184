#pragma once

#include "battle/weapons/projectiles/Payload.h"
#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class ParticleSystem;
class TrailRenderer;
class TweenComponent;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// A blade of the saw gun in its flight. It cuts a zombie, bounces on to the next, and bursts at last.
class SawBullet : public Component {
public:
    static constexpr int MaxBounceTime = 6;

    // Authored.
    float Duration = 5;  ///< seconds
    float PushbackForce = 5;
    float Speed = 20;              ///< metres in a second
    float ForceMulOnGround = 50;   ///< first push of its body; nothing to a kinematic one
    float ReduceForceMul = 0.05f;  ///< share by which each push is weaker
    float RandomVecOffset = 20;    ///< degrees by which a bounce may miss
    Handle<TweenComponent> tween;  ///< spins it
    Handle<TrailRenderer> Trail;
    Handle<SceneObject> sawObject;   ///< what is seen of it
    Handle<SceneObject> cachParent;  ///< takes it at a bounce; none: it stays in its pool
    Handle<ParticleSystem> fxHitSpark;

    int bounceTime = 0;

    void Init(const Payload& shot, const Vector3& shotVec);
    void DeSpawn();

    void frame() override;
    void triggerEntered(Collider& other) override;
    void disabled() override { Explode(); }

private:
    bool Cut(float pitch);
    void HitThings(const SceneObject& thing, const Vector3& contact);
    void PlaySlash(float pitch) const;
    void Bounce();
    Vector3 WayToNext() const;
    void PushBody(const Vector3& direction);
    void Explode();

    Payload payload;
    Handle<RovivuBase> zb;          ///< that it has met last
    Handle<Collider> lastestColli;  ///< the same
    Vector3 beginMove;
    float countExistTime = 0;  ///< seconds left
    float forceMul = 0;        ///< of the last push
    bool isExplose = false, isDespawn = false;
};

}  // namespace QProject
