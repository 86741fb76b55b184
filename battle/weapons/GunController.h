#pragma once

#include <memory>

#include "battle/IDealDamage.h"
#include "battle/shots/BulletHit.h"
#include "battle/weapons/SetStatusEvent.h"
#include "battle/weapons/ammunition/SpecialBullet.h"
#include "config/skins/SkinSkills.h"
#include "core/definitions/GUNID.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Animator;
class AnimatorController;
class ClipPlayer;
class Light;
class ParticleSystem;
class Pool;
class SoundSource;
}  // namespace engine

namespace QProject {

class Arrow;
class ArrowFX;
class Blaster;
class BlasterSignalLight;
class BlasterXDamageConvergence;
class BrokenThorController;
class CameraAnim;
class CameraController;
class CardActivity;
class CardActivity_IceBullet;
class CardActivity_PowerFirstBullet;
class CrystalItem;
class DoubleGunBase;
class EF_GunSoundRing_01;
class Eff_BulletTrail;
class GrenadeCountEff;
class GunAnimEvent;
class GunBase;
class GunLoader;
class HandAnimEvent;
class HittableObject;
class MyTrail;
class PlayerController;
class RovivuPartDetectOnHit;
class SmokeTrail;
enum class CardStat : std::int32_t;
enum class eBlasterDmgState : std::int32_t;
enum class TechEffectType : std::int32_t;
struct GunConfigRecord;
struct GunReworkNewStatRecord;
struct GunRotationDelay;
struct MissionGunLight;
struct Payload;
struct Shot;
struct TechEffectData;
struct UpgradeWeaponRecord;

/// The gun in a player's hands: what it does, how it moves, its bullets and its damage. A shot takes two
/// frames: `Fire` spends the bullet and plays flash, sound and recoil; the next frame hands the shot to
/// `MainUIEvent::FireDoneEvent`, which finds what it hits.
///
/// What the skin of the gun adds stands in `skin`, as its table has it. The source files in `gun/` follow the
/// sections below.
class GunController : public Component, public IDealDamage {
public:
    /// The folder of a gun's assets under "Guns/", by its picture name; empty when unknown.
    static std::string_view PicNameToFolderName(std::string_view picName);
    static constexpr float DEFAULT_CAM_FOV = 45;

    // --- Which gun it is ----------------------------------------------------------------------------------

    Handle<PlayerController> playerController;  ///< who holds it
    int gunID = 0;
    int skinIndex = 0;                      ///< 0: no skin
    int curGunIndex = -1;                   ///< place among the equipped ones
    Shared<UpgradeWeaponRecord> gunConfig;  ///< none while no gun is loaded
    Shared<GunConfigRecord> gunRecord;
    Shared<GunReworkNewStatRecord> newGunStat;
    Shared<GunRotationDelay> newGunRotationDelay;
    Shared<MissionGunLight> gunLightByMission;
    Shared<GunLoader> gunLoader;
    OrderedMap<int, Shared<GunLoader>> gunLoaderdic;  ///< by gun
    SkinSkills skin;
    OrderedMap<TechEffectType, Shared<TechEffectData>> techEffects;
    Handle<GunBase> CurrentGun;                        ///< guns with a way of their own
    std::shared_ptr<DoubleGunBase> doubleGun;          ///< two guns
    std::shared_ptr<BrokenThorController> brokenThor;  ///< the beam

    // --- Its numbers --------------------------------------------------------------------------------------

    int level = 0;
    double damage = 0, originalDamage = 0;   ///< of one bullet; as it was set up
    int fireRate = 0, originalFirerate = 0;  ///< milliseconds between shots
    /// What skills, rules and techs make of rate, damage and critical chance for a while. It outlasts a
    /// reload, but no change of guns.
    double lastFirerate = 1;
    float lastFireDamage = 1, lastCriticalRate = 1;
    float fatalPercent = 0, baseFatalPercent = 0, originalFatalPercent = 0;  ///< chance of a critical hit
    float iceBulletPercent = 0;
    float DamageRate = 1, DamageModifier = 1;
    bool HaveDamageModifier = false;
    int penetrateLimit = 0;
    int clipSize = 0;
    float curAccuracy = 0;  ///< spread, from 0 to maxAccuracy
    int minAccuracy = 0, maxAccuracy = 100, maxChangeAccuracy = 3;
    float alphaUpRadius = 0, alphaDownRadius = 0;
    float curRadius = 0, maxRadius = 0;
    bool canHoldFire = false;
    float ExtHeadshotRate = 0;
    float sawChainDelayBullet = 0.1f;  ///< seconds between the saw's bullets, authored
    float sawChainWait = 0.1f;         ///< the same at the present fire rate
    DamageType lastDamageType = DamageType::Normal;
    List<DamageType> damageTypeRecords, shotRecordDamageType;  ///< kinds of the rolls; of this shot
    bool critDamageByCard = false;
    bool hasHitRovivu = false;                  ///< a pellet of this shot hit
    bool buffDamage = false, buffAmmo = false;  ///< boosters of the player's that work in this battle
    enum class SNSkill : std::int32_t { None = -1, Toxic, Ice, Flame, WildLotus };
    SNSkill SNSkillActive = SNSkill::None;  ///< the element of this shot

    // --- What it is doing ---------------------------------------------------------------------------------

    TwoHandStatus handStatus = TwoHandStatus::Idle;
    TwoHandStatus curHandStatus = TwoHandStatus::Idle;  ///< as `IsChangeHandStatus` found it last
    bool isShoot3Steps = false;  ///< start, loop and end of firing have clips of their own
    bool isShootStartDone = false, isStartShooting = false;
    bool IsStopShoting = false;
    bool isRightGunShooting = false, isTweenShooting = false, isUltimateShooting = false;
    bool fireEventStarted = false;  ///< the shot comes with the next frame
    bool isEndBattle = false;
    bool enableHoldingFireTime = false;
    float holdingFireTime = 0;
    int recordBulletShot = 0;
    float tt = 0;                                  ///< scaled time of the last trigger
    bool spawnSawbullet = false;                   ///< the saw blade lies ready
    float cooldownBoat = 0, cooldownBeerRush = 0;  ///< seconds since the skin's skill was used last
    List<DamageType> armedSkills;                  ///< of the skin: their last roll came true
    OrderedMap<DamageType, float> skillTimers;     ///< scaled time from which each may come again
    bool activeCyberDamage = false;
    int cyberNonCritHitCount = 0;
    float cyberActiveTimeCount = 0;  ///< seconds left
    int brutalBeastKilledCount = 0;
    bool needUpdateAccuracy = false, needLoadGun = false;
    double timeUpdateAccuracy = 0, timeDelayLoadGun = 0;  ///< real time
    bool firstChangeGun = true;
    Vector3 lastTargetPoint;         ///< of the last shot
    bool UseOptSound = false;        ///< plays sounds of its own
    bool isChangeBulletNum = false;  ///< the number on the screen has to be drawn anew
    bool offCrosshair = true;        ///< hidden while reloading
    int inBattleChangeGunCounter = 0;
    bool isZoomIn = false, isZoomCam = false, isZoomShot = false, isZoomReload = false,
         isZoomInSlider = false, isZoomOutSlider = false, isLastHit = false;
    bool isHologramThrowGrenade = false;
    // The pair is ready for its best shot, and one or both guns have shown it.
    bool playedVFX = false, playedMagnumUltVFX = false;

    // --- Bullets, by gun ----------------------------------------------------------------------------------

    OrderedMap<int, int> dicCurBullet, dicCurBulletLeftGun;
    OrderedMap<int, Handle<CardActivity>> dicIsAddClipSize, dicIsAddDamage, dicIsAddCritChange,
        dicIsAddCritDamage;
    double multiplyClipSize = 0, multiplyDamage = 0, multiplyCritChange = 0, addCritDamage = 0;
    OrderedMap<int, Handle<CardActivity_PowerFirstBullet>> DicIsPowerFirstBullet, DicIsPowerFirstBulletLeft;
    OrderedMap<int, Handle<CardActivity_IceBullet>> DicIsIceBullet;
    double decreaseHPByBullet() const;  ///< health that a bullet costs under the cursed bond
    bool normalReload = false, doLastShotAnim = false;
    int curSpecialBullet = 0;                               ///< special ones left in the clip
    float specialBulletTime = 0, specialBulletMaxTime = 0;  ///< seconds left, of so many
    SpecialBullet specialBullet;

    // --- On the screen ------------------------------------------------------------------------------------

    Handle<SceneObject> handModel, gunModel, gunModelL, gunModelChild, gunModelChildL;
    Handle<SceneObject> grenadeModel, capsuleModel, painkillerModel;
    Handle<ClipPlayer> handAnimation, gunAnimation, gunAnimationL, grenadeAnimation, capsuleAnimation,
        painkillerAnimation, camAnimation, CameraAnimationShake;
    Handle<Animator> mcAnimator;  ///< of players with a whole body
    bool CorrectGunPosForFullModelPlayer = false;
    Handle<HandAnimEvent> handAnimEvent;
    Handle<GunAnimEvent> gunAnim, gunAnimL;
    Handle<CameraAnim> gunCamAnim;
    Shared<QProject::CameraController> CameraController;
    float gunAnimSpeed = 1;
    GunAnimIdx lastHandAnim = GunAnimIdx::HandIdle;
    Handle<SceneObject> obFire, obFireL;  ///< muzzles
    Handle<Eff_BulletTrail> bulletTrail, bulletTrailL, cacheBulletTrail, cacheBulletTrailL;
    List<Handle<MyTrail>> myTrail;
    List<std::string> bulletColors;  ///< of the skin; each trail gets any of them
    Handle<Pool> spawnPool;          ///< "TrailEffect"
    std::string strEffectLighting = "Effects/EF_LightingEffect_0003", strEffectShockWave,
                strEffectFlame = "Effects/EF_Flame", strEffectArrow, strEffectArrowInEnv, strEffectBlaster;
    Handle<SoundSource> gunSound, soundReload, soundLoad;
    List<Handle<ParticleSystem>> effectFire;  ///< variants of the flash
    Handle<Light> lightEffect;
    Handle<ParticleSystem> EnviromentFlashEffect;
    Handle<SceneObject> directionLineForCrossbow;
    List<Handle<SceneObject>> DirectionOrbitLineForCrossbow;  ///< four around it, for mystic arrows
    Handle<ArrowFX> BaseArrow;                                ///< template of their light
    Handle<SmokeTrail> smokeTrail;                            ///< template
    Handle<EF_GunSoundRing_01> rings;                         ///< on the model of the sound gun
    Handle<SceneObject> scope;                                ///< before the camera while it zooms
    std::string strBulletSniper;
    Handle<SceneObject> effectBlood;  ///< of the bullet that ended the battle
    float fieldOfView = 0, curFieldOfView = 0, sensitivity = 0;

    // --- Frame and shot (gun/Shot.cpp) --------------------------------------------------------------------

    void created() override;
    void started() override;
    void frame() override;
    void late() override;

    /// One trigger. `isFirstTime` is true for guns that fire on while it is held, false for those with clips
    /// of their own for the start, the loop and the end of firing.
    void Fire(bool isFirstTime);
    void FireSide(bool isRight);  ///< one shot of a pair's burst
    bool GunCanFire();
    void DescreaseBullet();
    void StopShotting();
    void DisableShoting();
    void EnableShoting();
    bool Is(GunType type) const;
    GunType CurrentGunType() const;
    bool IsBlasterGun() const { return Is(GunType::Blaster); }
    bool IsShooting() const;
    bool InGrenadeState() const;
    bool IsChangeHandStatus();  ///< the hands have begun something else since the last call
    void SetTT();
    Handle<SceneObject> GetOBFire(bool isRight) const { return isRight ? obFire : obFireL; }
    Handle<SceneObject> OBFire() const { return GetOBFire(isRightGunShooting); }  ///< of the firing side
    Handle<Eff_BulletTrail> GetBulletTrail(bool isRight) const {
        return isRight ? bulletTrail : bulletTrailL;
    }
    Handle<Eff_BulletTrail> BulletTrail() const { return GetBulletTrail(isRightGunShooting); }
    void ActiveDamageModifier(bool active) { HaveDamageModifier = active; }
    void SetDmgModifier(float value);
    void SetDefaultDmgModifier() { DamageModifier = 1; }
    void SetDamageRate(float value) { DamageRate = value; }
    void IncreaseDamageRate(float value) { DamageRate += value; }
    void SetGunSoundOpt(bool value) { UseOptSound = value; }
    bool isToxicEffect() const;
    bool HasBoostDamageOnFreezedRovivu() const;
    double CritHeadshotDmg() const { return damage * 3; }

    // --- Hands (gun/Hands.cpp) ----------------------------------------------------------------------------

    void SetStatusAndPlayAni(const SetStatusEvent& request);
    void DoIdle();
    bool ChangeGun();
    void ThrowGrenades(const Handle<GrenadeCountEff>& countEffect, bool isForced, float immortalInSecond);
    void ThrowCapsule(bool isForced);
    void UsePainkiller(bool isForced);
    void SummonSkill();
    void HologramThrowGrenate();
    void Respawn();
    void StartHandAnimationEvt(int animIdx, float timeLength);
    void EndHandAnimationEvt(int animIdx);
    void EndGunAnimationEvt(int /*animIdx*/) {}
    void BlasterUpdateSpecialFxOnGun(bool isBlaster);  // gun/BlasterMode.cpp
    void OnGunUp();
    void PlayHandAnimation(GunAnimIdx clip);
    void PlayGunAnimation(GunAnimIdx clip);
    void PlayCamAnimation(GunAnimIdx clip);
    void PlayCamAnimationLoop(GunAnimIdx clip);  ///< unless it runs already
    // Go round once everything before them has played.
    void PlayHandSetLastHit(GunAnimIdx clip);
    void PlayGunSetLastHit(GunAnimIdx clip);
    void PlayCamSetLastHit(GunAnimIdx clip);
    void ResetHandPosition();
    void SetLastHit();
    float GetReloadSpeed() const;

    // --- Bullets (gun/Clip.cpp) ---------------------------------------------------------------------------

    int curBullet() const { return dicCurBullet.get(gunID); }
    void SetCurBullet(int count);
    int curBulletLeft() const { return dicCurBulletLeftGun.get(gunID); }
    void SetCurBulletLeft(int count);
    bool IsEmptyBullets() const { return curBullet() < 1 && curBulletLeft() < 1; }
    bool IsFullBullets() const;
    bool isDoubleGun() const { return gunID == GUNID::Magnum; }
    bool HasNoBulletLeft() const;
    void ResetBullets();
    void SetBullets(int count);
    void DoReload();
    void CheckAndReload();
    /// As soon as the hands are free; the first look comes after so many seconds.
    Routine AutoReloadStart(float time);
    void ReloadDone();
    void ReAddBullet();  ///< back to the stock
    void ApplyTheCursedBondEffect(double rate);
    float GetReloadTime() const;
    void SetupNormalReload() { normalReload = true; }

    // --- Loading (gun/Loading.cpp) ------------------------------------------------------------------------

    void destroyed() override;
    void LoadGun(int idGun, int skinindex);
    void LoadGunEffect(const UpgradeWeaponRecord& gun, int skinindex);  ///< makes its bullets ready
    Routine LoadAllGun();
    void LoadGunNow();
    void LoadAndInitGunFirstSlot();
    void UnLoadGun(bool needloadgun);
    void UnLoad();
    void Clear();
    void CheckHologramGun();
    int FindGloveAndSkin(int gunId);
    void InitDoubleGun();
    void SetupFirePos(const Handle<SceneObject>& parent, bool right);
    void SetupCrossHair();
    void SetOffCrosshair(bool value) { offCrosshair = value; }

    // --- Set-up (gun/SetUp.cpp) ---------------------------------------------------------------------------

    /// Makes the equipped gun of that place ready. `first` also fills an empty clip.
    void Init(int indexEquip, bool first);

    // --- Damage and spread (gun/Damage.cpp) ---------------------------------------------------------------

    double GetDamage(DamageType& damageType) override;
    bool IsForcedDead(RovivuPart part) override;
    void GetGunDamageDone(double rolled, DamageType kind);  ///< starts the skill of that kind
    void UpdateFireRate(double factor);
    /// For the next shot alone, beside all other factors.
    void SetShotInterval(double factor);
    /// The bare numbers of gun, skin and tech again, without cards and boosters.
    void CalculateGunData();
    int GetTotalDPS() const;  ///< of all guns that the player carries
    void ReCalculateGunFireRate();
    void ReCalculateGunPower();
    void ReCalculateClipSize();
    void ReCalculateFatal();
    void UpdateFireDamage(float factor);
    void UpdateCriticalRate(float factor);
    void UpdatetBrutalBeastKill();
    bool IsAddClipSize() const;
    bool IsAddDamage() const;
    bool IsAddCritChange() const;
    bool IsAddCritDamage() const;
    bool IsIceBullet() const;
    bool BeginPowerFirstBullet();
    void TriggerPowerFirstBullet(const Handle<RovivuBase>& zombie);
    double TriggerPowerFirstBullet(double hitDamage, const Handle<HittableObject>& thing);
    void TriggerIceBullet(const Handle<RovivuBase>& zombie);
    void DescreaseAccuracy();
    void DescreaseAccuracyMoving(float distance);
    void IncreaseAccuracy();
    void UpdateAccuracy();

    // --- Skills of the skin (gun/SkinSkillRolls.cpp) ------------------------------------------------------

    void CheckSpecialSkill(const Handle<RovivuBase>& zom, double hitDamage) override;
    void CheckIfSpecialSkill(const Handle<RovivuBase>& zom, double hitDamage);
    void CheckIfLightOrFlameDamage(const Handle<RovivuBase>& zom, double hitDamage);
    /// Rolls whether that skill of the skin starts now.
    bool HasSkinSkill(DamageType skill);
    bool ActiveSNSkill();  ///< picks the element of a shot
    enum class GodSkill : std::int32_t { None = -1, Zues, Hades, Poseidon, Rain };
    GodSkill GodSkillActive = GodSkill::None;  ///< the last one that came
    List<int> SNSkillThreshole = {25, 50, 75, 100}, GodSkillThreshole = {25, 50, 75, 100};
    bool ActiveGodSkill(GodSkill checkSkill);
    bool ActiveHadesSkill();
    bool ActiveZeusSkill();
    float VirusDmg() const;                          ///< any factor of the skin's range
    double GetAristocratDamageV1(double gunDamage);  ///< what holding the trigger adds
    bool bloodSeekerEnable = false;                  ///< one is on its way
    float windWallTimerCount = 0;  ///< scaled time before which none is raised, by gun or drone
    void CheckAvailableSkills();   ///< after a shot: rolls whether the next one carries a trap
    void ForceRemoveTrapperSkill();
    // Hits that aren't critical arm the cybernetic skill: each by itself, or a volley as one.
    void BulletHitRovivu();
    void FireDoneEnd();
    void UpdateCyberTime();
    void UpdateGunHowlEffect();
    bool _isHowl = false;
    Handle<SceneObject> gunHowlEff;  ///< follows the muzzle
    bool IsHowl() const { return _isHowl; }
    void GunHowl();
    void GunUnHowl();
    void PlayGunHowlEffect();
    void SetBulletTrailColor(const Color& color, bool isDefault);
    void RestoreBulletTrailColor(bool isDefault);
    void DoFxOnRovivu(const Vector3& position);
    void CreateElectricEffect_Tesla(const Handle<RovivuBase>& zombie);  ///< an arc to it

    // --- Flash, light, sound and recoil (gun/Feedback.cpp) ------------------------------------------------

    void PlayFireEffect(const std::string& flash);
    void SetLightFx(bool active);                                    ///< at the muzzle
    void UpdateEnvLightToPlayer(const Handle<SceneObject>& lights);  ///< puts all below it out
    float LightFXDuration() const;
    float LightFXDelay() const;
    void SetEFShootColor(const std::string& color);
    void CameraShakeOverride(float strength, float time, int vibrato);
    void PlaySoundShoot();
    void PlaySoundShootStart();
    void PlaySoundShootEnd();
    void PlayReloadSound();
    void PlayLoadSound();
    void PlayMinigunOverheat();
    void SimulateFire();
    Routine SetVisibleDirection(float delay, bool visible);

    // --- The gun's own motion (gun/Motion.cpp) ------------------------------------------------------------

    void DoShakeLocalPosition();
    void DoRotateDelay();
    void IdleAnimOverride();
    void DoOverridePunchShotAnim();
    void DoOverridePunchShotgunShotAnim();

    // --- Projectiles (gun/Launchers.cpp) ------------------------------------------------------------------

    // Each sends a projectile of its own on its way; what that meets comes back to the battle's screen.
    void AutoAimEffectMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part, const Vector3& des);
    void RocketLauncherBulletMove(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                  const Vector3& des, float delay, int index);
    void LaserBulletMove(const Shot& shot, float angle);  ///< beside the aim, in degrees
    void SawMove(const Shot& shot);
    void InitChainsawMuzzle();  ///< sparks at the muzzle
    void ShockWaveEffectMove(const Shot& shot);
    void FlameEffectMove(const Shot& shot);
    void BlasterFireDone(const Shot& shot);
    // By the skin (skills/shots/BubbleBullet.cpp).
    void BubbleBulletActive(const Vector3& des);
    void BubbleSplitActive(const Quaternion& parent, const Vector3& pos, int index);
    static void BubbleExplode(const Vector3& pos);
    void SmokeTrailEffectMove(const Vector3& des);
    void BulletBurstEffect(const Vector3& des);
    void Despawn(const Handle<SceneObject>& projectile, bool assignParent);

    // Arrows are only seen: the caller finds what they hit. None where there is no such effect.
    Handle<Arrow> ArrowEffectMove(const Shot& shot);
    /// A mystic one, and with the skill four more around it.
    List<Handle<Arrow>> ArrowEffectMoveSkill(const Shot& shot, bool activeSkill);
    bool HasMysticSkill() const { return skin.mysticRate > 0; }
    void CreateMysticEff();  ///< at the muzzle
    Handle<ArrowFX> InitMysticEf(const Vector3& position);
    Handle<SceneObject> GetOrbitCrossBow(int index);  ///< that aiming line; -1 is the main one

    // --- The sniper (gun/Sniper.cpp) ----------------------------------------------------------------------

    static constexpr float minFieldOfView = 3;          ///< through the scope
    static constexpr float ZOOMSHOOT_WAIT_TIME = 0.6f;  ///< seconds from a shot until the scope goes down
    bool IsSniperGun() const { return gunID == GUNID::Sniper_AWM; }
    void SniperZoom();  ///< in, or out again
    void SniperZoomIn();
    void SniperZoomOut();
    void ZoomCamera();  ///< one step further in
    /// By how much less the view turns for a move of the hand.
    float AimSlowdown() const;
    /// The camera follows the bullet that ends the battle.
    void SpawnSniperBullet(const Vector3& des, const Handle<RovivuBase>& zombie);
    Handle<SceneObject> lastHitRovivuPart;                      ///< by that bullet
    Handle<SceneObject> SpawnBloodSniper(const Vector3& pos);   ///< of that hit
    void PlayEffectBloodPool(const Vector3& pos, float delay);  ///< below that part, else there

    // --- Special bullets and things of the skin (gun/SpecialBullets.cpp) ----------------------------------

    // Crystals and fruit stand in skills/placed/ItemSlots.cpp.
    enum class CrystalSkillType : std::int32_t { Red, Orange, Yellow, Green, Blue, Violet, Rainbow };
    enum class FruitSkillType : std::int32_t {
        Grape_Fear_Red,
        Watermelon_Orange,
        Coconu_Blue,
        PipeApple_Violet
    };
    bool haveCrystal = false, haveFruit = false;  ///< the skin puts them into the battle
    void InitCrystal();
    void InitFruit();
    void ActiveFruit();
    void DeActiveFruit() { haveFruit = false; }
    void UpdateCrystalObject();
    List<Handle<CrystalItem>> crystalItems() const;  ///< those that float in the battle now
    void UpdateFruitObject();
    /// For the crate's time. Its debuff waits for `specialBullet.SetActive`.
    void SetupSepecialAmmo(const AmmoCrateRecord& crateConfig, const SpecialBullet::Effects& fxList,
                           const Handle<Material>& zbSkinMat);
    void UpdateSpecialBulletTime();
    void RemoveSpecialBullet();  ///< those that are left leave the stock

    // --- The beam (gun/Beam.cpp) --------------------------------------------------------------------------

    bool IsBrokenThorActive() const;  ///< it is the beam gun, and ready
    void CheckShowBrokenThor();       ///< shows it, unless it belongs to a hologram that is switched off
    /// The beam's arrows in the place of the reload button.
    static void ToggleMainUIElementForBrokenThor(bool show);
    // Where the focused beam ends in this frame: in the open or on a body part, or on a wall.
    void UpdateBrokenThorStraight(const Vector3& des, const Handle<RovivuPartDetectOnHit>& part,
                                  bool freezeBySkin, bool powerFirstBullet);
    void UpdateBrokenThorReflect(const Vector3& des, const Vector3& normal);
    void RenewFirstShotCards();  // gun/Clip.cpp; for a new clip, or a beam that has cooled down

    // --- The blaster (gun/BlasterMode.cpp) ----------------------------------------------------------------

    // Every third shot that hits a zombie, and every kill, charges it. With three charges or more the next
    // shot does extra damage and takes all of them.
    int blasterCountKill = 0;    ///< charges
    int countBlasterBullet = 0;  ///< hits since the last one
    bool BlasterXdmgStatus() const { return blasterCountKill > 2; }
    void InitForSpecialGun();
    void UpdateFovShiftTime();  ///< every frame, as the next one
    void UpdateBlaster();
    void BlasterPlaySoundIdle(bool play);
    void BlasterKillZb(const Handle<Blaster>& ball);
    void CountBlasterHit();    ///< a bolt has met its first zombie
    void CheckNonHitTarget();  ///< a charge, once there are hits enough
    void IncreaseCountKill() { ++blasterCountKill; }
    void ResetBulletCount() { countBlasterBullet = 0; }
    /// Of a shot; the strong one takes all charges.
    eBlasterDmgState BlasterCalculateDmg(double& shotDamage);
    void SpawnXBlaster(const Vector3& position);  ///< a burst of a strong bolt
    void LoadGameObjBlasterNeeded();
    void enabled() override;
    void disabled() override;
    /// A copy from the gun's own pool of effects.
    Handle<SceneObject> PoolSpawn(const Handle<SceneObject>& effect, const Vector3& position);

protected:
    float lastTimeLightFX = 0;
    bool hasLightFx = false, setPosPlashFire = false;
    Tween accuracyTweener;
    RoutineHandle _setStatusRoutine, _endHandAnimationEvtRoutine;

private:
    bool IsMains() const;     ///< in the hands of the main player
    int Stock() const;        ///< bullets left besides those in the clip
    bool HasNextGun() const;  ///< the player carries another one
    /// Of the player's copy, while that fights; none otherwise.
    Handle<GunController> HologramGun() const;

    // gun/Shot.cpp
    Routine Begin();
    void MakeBulletTrails();
    void UseBoosters();
    void UpdateSawBlade();
    void UpdateIntoxicated();
    void ResolveShot();
    void UpdateAutoReload();
    void UpdateGunChange();
    void PutBack();
    void SpendShot();

    // gun/Loading.cpp
    Shared<GunLoader> NewLoader(int idGun);
    void ShowModels();
    void LoadClips();
    void ExchangeBodyClips();
    void LoadTrails(const std::string& picName, int skinindex);
    Routine InitFirstSlot();
    void EndAllClips();
    void HideHands();
    List<CardStat> CardsOfClip() const;  ///< cards that work in this gun's clip
    Handle<AnimatorController> bodyController_;

    // gun/SetUp.cpp
    Shared<UpgradeWeaponRecord> ChooseGun(int indexEquip) const;
    void SetUpNumbers();
    void SetUpSkinSkills();
    void SetUpClip(bool first);
    void SetUpModels();
    void SetUpColors();
    void ActivatePowerFirstBullet();  ///< the card, anew for this clip

    // gun/Damage.cpp
    double BareDamage() const;  ///< of gun, skin and tech
    double RollKind(double bullet, DamageType& kind);
    double HeldTriggerBonus(double bullet, DamageType& kind);
    void NoteKind(DamageType kind);
    void ForgetFactors();
    void RefreshFireSpeed();  ///< of clips and saw, after the fire rate has changed
    Routine EndBrutalBeastBuff();
    RoutineHandle brutalBeastRoutine_;
    void MoveSpread(float to, float seconds);

    // gun/Hands.cpp
    void Request(TwoHandStatus status);
    Routine SetStatus(SetStatusEvent request);
    void FindModelEvents();
    void Play(TwoHandStatus status);
    void PlayShootStart();
    void PlayShootIdle();
    void PlayReloading();
    void PlayThrowing(GunAnimIdx hand, const Vector3& position, const Vector3& angles);
    void ShowPairIsReady();
    void OpenView(float seconds, Easing ease);
    void ShakeCameraForShot(GunAnimIdx clip);
    bool ShakeCameraByRow();
    void HideCrosshair(float time = 0);
    void ShowGunModels(bool shown);
    void GunIsDown();
    void TakeGunUp();
    void EndWithoutClip(GunAnimIdx clip);
    void UpdateActionWithoutClip();
    void PlayOnBody(GunAnimIdx clip);
    bool PrepareCamAnimation(GunAnimIdx clip);
    void PlayHandAnimationLoop(GunAnimIdx clip);
    void PlayGunAnimationLoop(GunAnimIdx clip);
    void EndHandAnimationAfter(GunAnimIdx clip, Wait wait);
    Routine WaitForEndAnimation(GunAnimIdx clip, Wait wait);

    // gun/Feedback.cpp
    void FlashMuzzleLight();
    void FlashSurroundings();
    void PlayModelEffects();
    List<std::pair<Color, Color>> flashColors_;  ///< as authored

    // gun/Motion.cpp
    struct ShotShake {
        bool isAtRest = true;
        float share = 1;  ///< of the way there
    };
    ShotShake shotShake_;

    // gun/Launchers.cpp
    Payload LoadShot(const Shot& shot);
    Handle<SceneObject> Launch(std::string_view effect);
    Handle<Arrow> CreateArrow(const Shot& shot, int orbitIndex, bool hasMystic,
                              const Handle<Material>& mythMat);
    Handle<SceneObject> sawBase;  ///< template of the blades

    // gun/Sniper.cpp
    void UpdateScope();
    void WidenView();
    void DropScope();
    void ShotThroughScope();
    Routine WaitShootSniper(float wait);
    void HangCameraOn(const Handle<SceneObject>& bullet);
    Routine ComeBackIfBattleGoesOn();
    Routine ShowBloodPool(Vector3 pos, float delay);
    Handle<SceneObject> lastShotRig;  ///< holds the camera on the bullet

    // gun/Beam.cpp
    void SetUpBeam();
    bool CanFocusBeam() const;

    // gun/BlasterMode.cpp
    void SetUpBlaster();
    void PrepareBlasterEffects();
    void UpdateGunStatus();
    void SetSignalLight();
    void ActiveConvergenceFx(bool on);
    void UpdateFovShift(float share);
    void OnShowUI(bool pauseScreenShown);
    float fovShiftValue = 0;  ///< how far the view has drawn back for the strong shot, 0 to 1
    Handle<BlasterSignalLight> signalLight;
    Handle<BlasterXDamageConvergence> xdamageConvergence;
    Handle<SoundSource> gunAudioSource;  ///< hums
    bool isReadySoundOn = false;
    bool Pooled = false;  ///< copies of its effects are ready

    // gun/Clip.cpp
    void StartReload(bool isHeard);
    void DoReloadAnim();
    void BuyBullets();
    void FillClip();
    void FinishReload();
    void RenewCards();

    bool isEmptyReloadHeard = false;  ///< since the last trigger
    bool isBuyingBullets = false;
    RoutineHandle autoReload;
};

}  // namespace QProject
