#pragma once

#include "battle/shots/Shot.h"
#include "battle/weapons/special/GunBase.h"
#include "engine/math/Curve.h"

namespace engine {
class ParticleSystem;
class Texture;
}  // namespace engine

namespace QProject {

/// A rotary gun whose bullets pass through walls and turn zombies to stone for a moment. The last bullet of a
/// clip is a burst on the heads of all zombies ahead.
class VulcanGun : public GunBase {
public:
    static constexpr float FIRE_MUZZEL_RADIUS_RATE = 0.15f;  ///< how far the muzzle jitters at full spread
    static constexpr float DELAY_AFTER_FIRE_FX = 0.2f;       ///< seconds that its fire lingers

    // Authored.
    Handle<SceneObject> posFire;     ///< the muzzle
    Handle<SceneObject> muzzelRoot;  ///< where the fire of other players stands
    Handle<ParticleSystem> muzzelFx, burstMuzzelFx;
    std::string mixerGroup;
    List<Handle<SoundClip>> audioClips;
    float camAnimSpeed = 3, camTargetPosZ = 0.1f, camTargetFov = 70;  ///< the view while it fires
    Vector3 randomOffset;                                             ///< how far the hands shake
    int shotVibrato = 10;
    float shotRandomness = 90;
    float coneAngleBurstShot = 90;  ///< from side to side, in degrees
    float burstShotDmgModifier = 5;
    // Cartridges fall: the first after so many seconds, later ones at most so far apart, some with an echo.
    float cartridgeDelayStart = 0.5f, cartridgeDelayLoopMax = 0.2f;
    int cartridgeSubRandomRange = 2, cartridgeSubDelayFrameMin = 5, cartridgeSubDelayFrameMax = 30;
    float cartridgePitchMin = 0.9f, cartridgePitchMax = 1.1f;
    Handle<Texture> freezeHitZbTex;  ///< the stone
    Curve shakeCurveFrequency, shakeCurveAmplitude;

    QProject::GunType GunType() const override { return GunType::Vulcan; }
    void Init(const Handle<PlayerController>& player, float fireRate, int gunId) override;
    void Fire(Shot& request) override;
    void StopFire() override;
    void DoFxBehitOnRovivu(const Vector3& position) override;
    void SetRovivuState(const Handle<RovivuBase>& zombie);  ///< turns it to stone, if it can be

    void frame() override;
    void disabled() override;

private:
    void BulletHitEnvr(const Shot& bullet, const BulletHit& hit, float trailSize, int order) override;
    void ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie,
                                 const Handle<IDealDamage>& lastDamageDealer) override;
    void OnRovivuDead(RovivuDeadEvent& event) override;
    void OnHandsChange(TwoHandStatus status) override;

    void FireDone();
    void FireRay();
    void FireBurst();
    void UnlockZb();  ///< lets go of all that it has frozen
    static void OnZbBacktoNormal(const Handle<RovivuBase>& zombie);
    static void ShowStone(RovivuBase& zombie);
    static void Attach(EffectID effect, const Vector3& position, const Handle<SceneObject>& part);
    void PushBody(RovivuBase& zombie, float forceFactor, bool reuseRagdoll) const;

    void UpdateMuzzleFire();
    void PlaceMuzzleFire();
    void UpdateCartridges();
    void PlayCartridge();
    Routine EchoCartridge(int delayFrames);
    void CameraAnim(float dir);
    void ShakeView(float amplitude, float duration) const;
    void ShakeHands() const;

    Shot shot;                         ///< the last request; ticks fire it from the muzzle
    float maxRadius = 1;               ///< of the gun's spread
    bool playingSound = false;         ///< the loop of its fire
    float countDelayFireFx = -1;       ///< seconds until the muzzle fire stops; below 0: never
    float cartridgeFirstTimer = 0;     ///< seconds; runs above 0
    float cartridgeLoopTimer = -1;     ///< seconds; runs from 0 up
    float camFovShiftValue = 0;        ///< how far the view has widened, 0 to 1
    List<Handle<RovivuBase>> behitZb;  ///< that it holds frozen
    Handle<RovivuBase> toCollapseZb;   ///< the only walker under fire; its death frees them all
};

}  // namespace QProject
