#pragma once

#include <optional>

#include "battle/weapons/special/GunBase.h"
#include "core/components/TouchHandler.h"
#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/routine/Routine.h"
#include "zombies/RovivuDamage.h"

namespace engine {
class ParticleSystem;
class Renderer;
}  // namespace engine

namespace QProject {

class LaserEffect;
class PieMeshRender;
class RotateIcon;
enum class DamageType : std::int32_t;
enum class SpecialMissionType : std::int32_t;

/// Sprays a fan of fire, whose ends go on burning for a while. A finger turns the barrel and with it the fan;
/// quick circles set it spinning, and three seconds of that bring the sonic mode, in which it hurts far more.
class SmokeHorizonGun : public GunBase {
public:
    static constexpr double BurningDmgRatio = 0.1;  ///< of the gun's damage, for each harm of the burning
    static constexpr float BurningRange = 1;        ///< around the end of a ray
    static constexpr float BurningLifeTime = 2;     ///< seconds after the last spray
    static constexpr double SonicDmgMultiplier = 5;
    static constexpr double SonicActiveBurstDmgMultiplier = 10;  ///< to all, when the mode starts and ends

    // Authored.
    Handle<PieMeshRender> _pieMesh;  ///< the fan, below the barrel
    Handle<SceneObject> _gunTube;    ///< the barrel, which turns about its left axis
    Handle<Renderer> _waterMesh;     ///< shows how full the clip is
    Handle<ParticleSystem> _muzzleFx, _soniBoomFx;
    std::string _centerCrosshair;  ///< in the atlas of sights
    Vector2 _crosshairSize;
    std::string _mixerGroup;
    List<Handle<SoundClip>> audioClips;  ///< unless its bundle brings others
    Handle<SoundClip> _rotateSound;      ///< its length paces the sound of turning
    Curve _shakeCurveFrequencyBoom, _shakeCurveAmplitudeBoom;
    float _baseSpd = 8;  ///< of turning

    // --- Spraying (SmokeHorizonGun.cpp) -------------------------------------------------------------------

    float ImmuBehitDuration(const Vector3& place, const Handle<RovivuBase>& zombie) override;
    void Init(const Handle<PlayerController>& player, float fireRate, int gunId) override;
    void Fire(Shot& shot) override;
    void StopFire() override;
    double GetModifiedBaseDmg() override { return _isSonicModeOn ? SonicDmgMultiplier : 1; }
    void DespawnUnUsedObject() { DeSpawnLaser(); }
    float CurrentWaterPercent() const;       ///< 0 to 1
    Routine StartRefillWaterWithNoReload();  ///< the tank rises to what the clip holds
    static List<int> ShuffleTheIndex(int length);

    void created() override;
    void enabled() override;
    void frame() override;
    void disabled() override;
    void destroyed() override;

    // --- Turning the barrel (BarrelSpin.cpp) --------------------------------------------------------------

    void AnalogHandler(const Vector2& drag, bool isCounterClockwise);
    void SwipeHandler(const Vector2& swipe);
    void RotateMesh(float degrees);  ///< barrel and crosshair turn towards that
    bool IsMomentumActive();         ///< it spins by itself; a spin that came too slowly is forgotten
    bool IsSonicModeOn() const { return _isSonicModeOn; }
    void RotateSound(float speed);  ///< 0 to 1; at full speed the sonic mode starts
    void TurnOffSonicMode();
    void ShowSmokingHorizonArrow(bool show);
    void ShowBrokenthorArrow(bool show);

    void late() override;

private:
    static constexpr const char* kBundle = "SmokingHorizon";
    static constexpr const char* kFireLoop = "Smoking Horizon - 02. Fire From Gun Loop";
    static constexpr const char* kBurnLoop = "Smoking Horizon - 03. Fire On Environment Loop";
    static constexpr const char* kSpinLoop = "Smoking Horizon - 08. Rotating Speed";
    static constexpr float kFade = 0.5f;  ///< seconds, of these loops
    static constexpr float MinPitch = 1, MaxPitch = 5;

    void ApplyEffectOnDeadRovivu(const Handle<RovivuBase>& zombie,
                                 const Handle<IDealDamage>& lastDamageDealer) override;
    void OnGunChangeInCombat(OnGunChangeInCombatEvent&) override;
    void OnTargetPanelSetupDone(OnTargetPanelSetupDoneEvent&) override { SetupCrosshair(); }
    void OnGunInitComplete(OnGunInitCompleteEvent&) override { ShowSmokingHorizonArrow(true); }
    void OnBattleEnd(OnBattleEndEvent&) override;
    void OnHandsChange(TwoHandStatus status) override;

    void MultilaserFire();
    List<BulletHit> CastRay(const Vector3& origin, int ray, int limit, bool counts) const;
    Routine StartMultilaserDamage(Vector3 origin, Vector3 begin, bool freezeBySkin);
    void HurtPart(const Handle<RovivuPartDetectOnHit>& part, const Vector3& pointHit, bool freezeBySkin);
    void HurtThing(const Handle<SceneObject>& thing, const Vector3& pointHit);
    /// Shows the ray as far as that point lies, and answers where it ends.
    Vector3 ShowRay(int ray, const Vector3& begin, const Vector3& point, bool isOnZombie);
    void SpawnLaserFx();
    void StopLaserFx();
    void DeSpawnLaser();

    bool CanBurn();  ///< true once in each interval of its fire rate
    void DealBurningDMG();
    void CauseBurningDamage(const Vector3& end);
    void BurnRovivu(const Handle<RovivuBase>& zombie);
    void Hurt(RovivuBase& zombie, double damage, RovivuPart part, DamageType kind, SpecialMissionType rule);

    void UpdateWater(float share);
    void UpdateWaterByCurBullets();
    Routine StartRefillWaterAfterSecond(float delay);
    void SetupCrosshair();
    void Play(std::string_view name, const Vector3& position,
              const SoundStyle& style = {});  ///< unless sonic
    void StopAnotherLoopSound();

    // BarrelSpin.cpp
    void CountStep(bool isCounterClockwise);
    void RotatePieMeshByAnalogAngle();
    void OnRotate();
    void RotateMeshByMomentum();
    bool CanPlayDragSound() const;
    void TurnOnSonicMode();
    void PlaySoniBoomFx();
    void SonicActiveBurnRovivus();
    void ShakeView(float amplitude, bool loop);
    void CameraAnim(float dir);
    void StartShootingCameraAnim();
    void StopShootingCameraAnim();
    void ExpandTargetUI() { ResizeArrows(1); }
    void CloseTargetUI() { ResizeArrows(-1); }
    void ResizeArrows(float dir);

    bool _isfreezebyskin = false, powerFirstBullet = false;  ///< of the last shot
    float _lastClick = 0;                                    ///< scaled time of that
    List<Handle<LaserEffect>> _laserEffects;                 ///< one for each ray, from the pool
    List<RoutineHandle> _fireCoroutines;                     ///< each goes through the rays once
    List<Handle<RovivuBase>> _zombiesIsBurning;              ///< in this tick
    float _currentBurningTimeLeft = 0, _nextBurnTime = 0;
    bool _isStartFillWater = false;  ///< the tank doesn't follow the clip meanwhile
    Handle<SceneObject> _crosshair;

    std::optional<TouchHandler> _touchHandler;         ///< of the main player
    Quaternion _angleAroundLeft, _angleAroundForward;  ///< what barrel and crosshair turn towards
    float _rotateCount = 0;                            ///< steps of the drag, clockwise
    float _lastAngleForMoment = 0, _lastAngle = 0;     ///< of the drag: at the last step, and last of all
    bool _isMomentumStarted = false;
    float _sonicTriggerTime = 0;        ///< a spin has to be made within a second after it
    float _tubeSpeed = 0;               ///< degrees a second, while it follows the finger
    float _dragAmount = 0;              ///< degrees a frame, while it spins
    float _sonicDragAmountTrigger = 0;  ///< as many bring the sonic mode
    float _pitch = 0;                   ///< of the last sound of turning
    float _nextDragSoundTime = 0;
    bool _isSonicModeOn = false;
    float _fovShiftValue = 0;                   ///< how far the view has changed, 0 to 1
    Handle<SceneObject> _targetUIShootingIcon;  ///< the arrows around the crosshair
    Handle<RotateIcon> _rotateGunUI;
    float expandAmp = 0.9f;  ///< their size
};

}  // namespace QProject
