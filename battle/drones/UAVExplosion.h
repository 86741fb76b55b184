#pragma once

#include <array>
#include <functional>

#include "core/Game.h"
#include "engine/base/Random.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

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
class UAVFireScout;

/// The UAV of a gun's skin as a flying bomb: it homes in on a zombie, ever faster, and explodes there or at
/// whatever it touches. Without a zombie it hovers for a while, and then explodes too.
class UAVExplosion : public Component {
public:
    enum class BeeState : std::int32_t { Idle = 0, Shoot = 1, Reload = 2, Tookdown = 3, RaiseUp = 4 };

    // --- Authored -----------------------------------------------------------------------------------------

    Handle<Animator> anim;
    Handle<SceneObject> bullet;  ///< the flying body, with the trail's renderer
    Handle<SceneObject> trail;   ///< shown from the shot on
    Handle<SceneObject> mesh;
    List<Handle<SceneObject>> eyeFlares;       ///< shown until the shot
    Handle<ChildCollision> childCollider;      ///< of the body
    Handle<ChildCollision> childColliderRada;  ///< notices thrown things
    float aoeOfExplosion = 2.5f;
    float idleSpeed = 0;          ///< way in one frame, after each change of target
    float accelerationSpeed = 0;  ///< the way grows by its cube, as a share in each second
    float rangeRotation = 1;      ///< how far it strays while it hovers
    float firstPhaseDistance = 0.2f;
    float delayDespawn = 1;                    ///< seconds from the explosion until it is gone
    Handle<SoundSource> audioSrc1, audioSrc2;  ///< of its flight, near and far
    Handle<SoundSource> audioExplosion;
    List<Handle<SoundClip>> explosionClips;
    Handle<ParticleSystem> explFx;
    // How the explosion shakes the view.
    Curve shakeAmplitudeCurve = Curve::constant(1);
    Vector3 shakeAmplitudePosition, shakeAmplitudeRotation;
    float shakeFrequency = 1, shakeDuration = 1;
    bool loop = false;
    // Of planned paths.
    Curve curveOffsetY;
    float offsetYMul = 0;
    float startBulletSpeed = 5, targetDeadReduceSpeedRate = 0.5f;
    float attackDistance = 2;  ///< where the last approach begins

    // --- The strike (UAVExplosion.cpp) --------------------------------------------------------------------

    Handle<RovivuBase> targetZb;
    Vector3 bulletDes;  ///< it homes in on this point
    bool isFire = false, hasDoDmg = false;
    std::function<void(const Handle<RovivuBase>&, const Handle<FastCollider>&)> OnAimTargetHandler;

    void Init(const Handle<GunController>& owner);  ///< at each launch
    /// `zombies`: the first of them is its target; without any it looks for one.
    void Fire(const Vector3& aimPoint, double strikeDamage, List<Handle<RovivuBase>> zombies);
    void OnTimeScaleChange();
    static float GetPitchByTimeScale(float timeScale, float basePitch) { return timeScale * basePitch; }
    void SetBeeState(BeeState state);

    void frame() override;

    // --- Planned paths, for whoever moves it by a tween (UAVPaths.cpp) ------------------------------------

    static constexpr int NumMovePoint = 5;
    using MovePoints = std::array<Vector3, NumMovePoint + 1>;

    Tween moveTween;
    float moveDur = 0;   ///< seconds that the way should take
    float moveMaxY = 0;  ///< the highest that it has been

    MovePoints InterpolateMovePoint(bool useFirstPoint);  ///< an arc to the aim
    MovePoints InterpolateMovePointAppend(const Vector3& point1, const Vector3& point2) const;
    void AppendMoveToTarget();  ///< bends a running tween to the new aim
    Vector3 FirstPhasePos() const;
    float CalMulOffsetYClampByDistance() const;
    float CalMapHeight();
    void CalMulOffsetYClampByMapHeight();
    void ResetTarget(float speedRate) { ResetTarget2(speedRate); }
    void UpdateBulletMove();
    void OnChildStopzoneTriggerEnter();
    void DebugMaxy();

private:
    static constexpr float angleFindRovivu = 30;  ///< off the middle of the view

    // UAVExplosion.cpp
    void StartShot();
    void SelectTarget();
    Handle<RovivuBase> FindInView() const;
    Handle<RovivuBase> FindAnywhere() const;
    void SetTargetDes(const Handle<RovivuBase>& zombie);
    void SetTargetDes(const Handle<SceneObject>& thrown);
    void OnTargetDead();
    bool ChasesThrown() const;
    void UpdateFindTarget(float delta);
    void UpdateFlight();
    void Hover();
    void StepOn(float wobbleFrequency, float wobbleByDistance);
    void UpdateSound();
    void OnBodyContact(Collider& other);
    void OnRadarContact(Collider& other);
    void Strike(OBThrowByRovivu& thrown, const Collider& collider);
    void DoDmg();
    void OnHitTarget();
    void DoDamage();
    void Despawn();
    Routine HideLater();

    // UAVPaths.cpp
    void ResetTarget2(float speedRate);
    Vector3 RisingView() const;
    void UpdateBulletPosition();
    void UpdateRotation();

    Handle<GunController> gun;
    Handle<UAVFireScout> uavFireScout;
    Handle<TrailRenderer> trailComp;
    Vector3 playerPos;  ///< at the launch
    double damage = 0;
    float startTime = 0;  ///< of the shot
    bool isStarted = false;
    RoutineHandle hiding;
    Random strays{0};  ///< its own, so that no other draw depends on its flight

    List<Handle<RovivuBase>> onsightRovivu;
    Handle<RovivuBase> oldTarget;  ///< of the last frame
    Handle<RovivuPartDetectOnHit> targetZbPart;
    Handle<SceneObject> bulletDesTrans;  ///< a thrown thing, in place of a zombie
    Vector3 cacheDes;                    ///< the last aim
    float nullTimer = 0;                 ///< seconds without a zombie

    Vector3 originPos;           ///< where the present approach began
    Vector3 currentTargetPoint;  ///< wobbles ahead of it, and leads it
    float curSpeed = 0;          ///< way in one frame
    float accelerate = 0;
    bool stop = false;  ///< it hovers
    Vector3 stopPoint;
    float lastTimeScale = 1;

    float tmpSpeed = 0, tmpOffsetYMul = 0, maxHeight = 0;
    float bulletBackTime = 1, bulletBackTimeCount = 0;  ///< seconds in which the body slides to the middle
};

}  // namespace QProject
