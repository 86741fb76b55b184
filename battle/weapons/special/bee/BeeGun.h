#pragma once

#include "battle/weapons/special/GunBase.h"
#include "engine/math/Curve.h"

namespace engine {
class ParticleSystem;
}

namespace QProject {

class BeeGunBeeBullet;
class BeegunCrosshair;
class FastCollider;

/// Each shot is a spread of pellets and one bee, which finds a zombie by itself and explodes there. The next
/// bee then slides onto the gun.
class BeeGun : public GunBase {
public:
    // Authored.
    Handle<SceneObject> posFire;  ///< the muzzle
    Handle<ParticleSystem> muzzelFx;
    Handle<SceneObject> magazineObj;
    std::string baseBeeBullet;                              ///< path of the template
    Handle<SceneObject> beeBulletPos, beeBulletPosReserve;  ///< where the bee sits, and where it comes from
    std::string mixerGroup;
    List<Handle<SoundClip>> audioClips;  ///< "Shoot" and "Reload"
    float camTargetFov = 70;
    // How a shot shakes the view.
    Curve shakeAmplitudeCurve;
    Vector3 shakeAmplitudePosition, shakeAmplitudeRotation;
    float shakeFrequency = 1, shakeDuration = 1;
    bool loop = false;

    Handle<BeeGunBeeBullet> curBeeBullet;  ///< on the gun
    Handle<BeeGunBeeBullet> fireBullet;    ///< launched last

    QProject::GunType GunType() const override { return GunType::Bee; }
    void Init(const Handle<PlayerController>& player, float fireRate, int gunId) override;
    void InitDone() override;
    void Fire(Shot& shot) override;
    void StopFire() override { _isFiring = false; }
    void DoFxBehitOnRovivu(const Vector3& position) override;
    void MagazineDrop();  ///< called by the clip of the reload

    void enabled() override;
    void frame() override;
    void disabled() override;

private:
    void BulletHitEnvr(const Shot& shot, const BulletHit& hit, float trailSize, int order) override;
    void ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie,
                                 const Handle<IDealDamage>& lastDamageDealer) override;
    void OnRovivuDead(RovivuDeadEvent& event) override;
    void OnHandsChange(TwoHandStatus status) override;

    void FireDone(const Shot& shot);
    void FirePellet(Shot pellet);
    void ShowPlainShots(bool shown) const;
    void SpawnBullet(bool first);
    void HandleFireBeeBullet();
    static void OnBeeBulletHit(const Vector3& position);
    void OnAimTarget(const Handle<RovivuBase>& zombie, const Handle<FastCollider>& collider);

    Handle<BeegunCrosshair> crosshair;  ///< of the main player
    Handle<RovivuBase> aimedzb;         ///< that it follows
    Vector3 lastHitPosition;            ///< of the last pellet on a zombie, else the aim
    /// Those that the last shot has hit, the farthest first. The flying bees read it too.
    Shared<List<Handle<RovivuBase>>> onSightRovivus = Shared<List<Handle<RovivuBase>>>::make();
};

}  // namespace QProject
