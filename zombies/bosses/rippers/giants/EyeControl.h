#pragma once

#include "zombies/bosses/rippers/RovivuRipperBase.h"

namespace QProject {

class GiantRipper;

/// An eye of a ripper boss: its share of the hit points, its laser, and its turn in a volley.
class EyeControl {
public:
    using HitType = RovivuRipperBase::HitType;

    /// What a hit did to it.
    struct Wound {
        double outDmg = 0;          ///< hit points lost
        Handle<SceneObject> hpObj;  ///< where its bar is shown; none when it has died
        bool stopsCharge = false;   ///< its laser is put out before it has fired
    };

    /// The parent of `gameObject` is what shots meet.
    EyeControl(GiantRipper& rovivu, HitType hitType, const Handle<SceneObject>& gameObject,
               const Shared<RipperLaser>& laser, const Handle<SceneObject>& deathFx,
               const Handle<ParticleSystem>& chargeFx);

    const HitType hitType;
    const Handle<SceneObject> gameObject;  ///< where its beam begins
    const Shared<RipperLaser> Laser;
    const Handle<RovivuPartDetectOnHit> Part;
    const Handle<QProject::FastCollider> FastCollider;
    double hp = 0, maxHp = 0;
    EyeControl *prev = nullptr, *next = nullptr;  ///< who fires before and after it

    float FiringDelay() const { return firingDelay; }
    bool IsDead() const { return hp <= 0; }
    bool IsDisabled() const { return IsDead() || Laser->isEyeHit; }
    bool IsActive() const { return firingDelay > 0 || firingTimer > 0; }
    bool IsBud() const { return hitType > HitType::LeftEyeAttack; }

    void Init(double fullHp);
    /// Seconds until it fires, for which it does, and until it begins to charge. `alone`: in its turn.
    void Setup(float delay, float duration, float untilCharge, bool alone);
    void Update(float deltaTime);
    void SetReady();  ///< the boss has taken the pose for its shot
    void StopCharging();
    void Cease();  ///< neither charges nor fires any more
    /// `behittable`: the damage also counts against its charge.
    Wound BeHit(double dmg, bool behittable);

    void Disappear();
    void UpdateDeathFx() { deathFx->place(gameObject->position(), gameObject->rotation()); }
    void HideDeathFx() { deathFx->setActive(false); }

private:
    void BeginCharging();
    bool MustWait() const;
    void Fire();
    void Track(float deltaTime);
    void Disable();
    void CloseWeakPoint();

    GiantRipper& rovivu;
    Handle<SceneObject> deathFx;
    Handle<ParticleSystem> chargeFx;
    Handle<SoundSource> audioChannel;  ///< of its charge
    double beHitHp = 0;                ///< damage that its charge still withstands
    float firingDelay = 0, firingTimer = 0, chargingTimer = 0;
    bool triggerAnim = true;  ///< it has a pose of its own, and waits for the eye before it
    bool isFiringAnimReady = false, hasDoneAction = false;
};

}  // namespace QProject
