#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class ParticleSystem;
class SoundClip;
class SoundSource;
class TrailRenderer;
}  // namespace engine

namespace QProject {

class ChildCollision;
class FastCollider;
class GunController;
class OBThrowByRovivu;
class RovivuBase;
class RovivuPartDetectOnHit;

/// What a bee shows while it sits on the gun.
enum class BeeState : std::int32_t { Idle = 0, Shoot = 1, Reload = 2, Tookdown = 3, RaiseUp = 4 };

/// The bee of the bee gun. Waits on the gun, then wobbles ever faster towards a zombie and explodes there.
/// Things that zombies throw come first: it turns to break them. Belongs to the gun controller's pool.
class BeeGunBeeBullet : public Component {
public:
    using HitHandler = std::function<void(const Vector3& position)>;
    using AimHandler = std::function<void(const Handle<RovivuBase>&, const Handle<FastCollider>&)>;
    static constexpr float MaxSoundFarDistance = 20;  ///< from where only the far loop is heard

    // Authored.
    Handle<Animator> anim;
    Handle<SceneObject> bullet, trail, mesh;  ///< the flying body, and what is seen of it
    List<Handle<SceneObject>> flares;         ///< in flight
    List<Handle<SceneObject>> eyeFlares;      ///< on the gun
    List<Handle<ParticleSystem>> trailFxs;
    Handle<ChildCollision> childCollider, childColliderRada;   ///< of its body, and far around it
    Handle<SoundSource> audioSrc1, audioSrc2, audioExplosion;  ///< the first two: its flight, near and far
    List<Handle<SoundClip>> epxlosionClips;
    float beeIdleSpeed = 0;  ///< metres a frame, at first and for each new target
    float beeAccelerationSpeed = 0;
    float aoeOfExplosion = 5;
    float delayDespawn = 3;           ///< seconds after the explosion
    float hitTargetDistance = 0.1f;   ///< from its goal, at which it explodes
    float firstPhaseDistance = 0.2f;  ///< forwards and upwards, at the launch
    // How the explosion shakes the view.
    Curve shakeAmplitudeCurve;
    Vector3 shakeAmplitudePosition, shakeAmplitudeRotation;
    float shakeFrequency = 1, shakeDuration = 1;
    bool loop = false;

    double damage = 0;            ///< to each zombie in range
    int pelletsMissed = 0;        ///< of its shot; they count as hits when the bee finds somebody
    Handle<RovivuBase> targetZb;  ///< that it seeks

    /// It has just been put on the gun. The handlers are told where it exploded and what it aims at.
    void Init(const Handle<GunController>& owner, bool firstBringUp, HitHandler onHitTarget,
              AimHandler onAimTarget, const std::string& mixerGroup);
    void SetBeeState(BeeState state);
    /// `onsight`: the zombies that it prefers, the best first.
    void Fire(const Vector3& aimDes, const Shared<List<Handle<RovivuBase>>>& onsight);
    bool IsFlying() const { return isFire && !hasDoDmg; }
    void DeSpawn();  ///< after its delay

    void frame() override;

private:
    void StartShot();
    void SelectTarget();
    Handle<RovivuBase> FindAhead() const;
    Handle<RovivuBase> FindAnywhere() const;
    void SetTargetDes(const Handle<RovivuBase>& zombie);
    void SetTargetDes(const Handle<SceneObject>& thrown);
    bool HasTarget() const { return targetZb || targetZbPart || bulletDesTrans; }
    void UpdateFindTarget();
    void Move();
    void UpdateSound();
    void FollowTimeScale();
    void ShowFlight(bool shown);

    void OnRadarContact(Collider& other);
    void OnBodyContact(Collider& other);
    void Break(OBThrowByRovivu& thrown, const Collider& touched);
    void DoDmg();
    void OnHit();
    void DoDamage();
    Routine ReturnToPool();

    Handle<GunController> gun;
    HitHandler OnHitTargetHandler;
    AimHandler OnAimTargetHandler;
    bool isFire = false, hasDoDmg = false;  ///< launched; exploded
    float startTime = 0;                    ///< scaled
    Shared<List<Handle<RovivuBase>>> onsightRovivu;
    Handle<RovivuBase> oldTarget;  ///< of the last frame
    Handle<RovivuPartDetectOnHit> targetZbPart;
    Handle<SceneObject> bulletDesTrans;  ///< the thrown thing that it intercepts
    Vector3 bulletDes, cacheDes;         ///< its goal; the last one that a target gave it
    Vector3 currentTargetPoint;          ///< runs ahead of it and wobbles
    float beeSpeed = 0, accelerate = 0;
    float nullTimer = 0;  ///< seconds without a zombie
    Vector3 playerPos;    ///< the explosion pushes away from here
    float lastTimeScale = 1;
};

/// The trail of a pellet.
class BeeGunShotgunBullet : public Component {
public:
    Handle<TrailRenderer> trail;

    void ClearTrail();
};

}  // namespace QProject
