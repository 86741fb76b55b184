#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>

#include "battle/BattleTypes.h"
#include "battle/IEnemyTarget.h"
#include "battle/player/AutoAimManager.h"
#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/base/OrderedSet.h"
#include "engine/drawing/Camera.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "engine/math/Vector4.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "zombies/RovivuTypes.h"

namespace engine {
class NavAgent;
class ParticleSystem;
enum class ScreenOrientation;
}  // namespace engine

namespace QProject {

class ArmorController;
class BaseDrone;
class CameraAnim;
class CardActivity;
class CardAwakenActivity;
class GrenadeCountEff;
class GunController;
class HologramSkill;
class IRovivuObjectBlocker;
class PlayerAutoPlay;
class PointStandOnScene;
class SkillManager;
class SpAb;
class WindWall;
enum class RovivuModel : std::int32_t;
struct ConfigPlayerPositionRecord;
struct PlayerMovingRecord;

enum class SmoothType : std::int32_t {
    SMOOTH_TYPE_NORMAL = 0,
    SMOOTH_TYPE_1 = 1,
    SMOOTH_TYPE_2 = 2,
    SMOOTH_TYPE_3 = 3
};

/// On which side of the screen a hit is shown.
enum class ePlayerBehit : std::int32_t { Bottom = 0, Left = 1, Right = 2, Top = 3, Center = 4 };

/// A player in a battle: the one on this device, team-mates, bots and holograms. Stands at fixed places,
/// turns to aim, holds a gun and takes the zombies' attacks. The source files beside this one follow the
/// sections below.
class PlayerController : public Component, public IEnemyTarget {
public:
    enum class ePlayerState : std::int32_t { Nomal = 0, BeginImmortal = 1, Immortal = 2, Dead = 3, Move = 4 };

    static constexpr float RADIUS_BEHIT = 3;          ///< in which attackers reach it
    static constexpr float PlayerStandHeight = 1.7f;  ///< of the eyes above the ground
    /// Setting that counts the battles won.
    static constexpr const char* PREF_FTUE_PREVENT_DEAD = "pref_ftuePreventDeadCount";

    struct Pose {
        Vector3 position;
        Quaternion rotation;
    };

    // --- Health -------------------------------------------------------------------------------------------

    std::string name;
    int level = 1;
    int curXP = 0;
    bool isChangeHP = false, isChangeMP = false;  ///< the bars have to be drawn anew
    double oldHp = 0;                             ///< before the last change
    double fRegHP = 0;
    double MaxShield = 10, OldShield = 0;
    float respawnCountdownTime = 0;
    Handle<CardActivity> CardActivityShieldUp;
    double curDecreaseHP = 0;

    double maxHP() const { return _maxHP; }
    void SetMaxHP(double value);
    double curHP() const { return _curHP; }
    void SetCurHP(double value);  ///< remembers the old value
    double regHP() const { return _regHP; }
    void SetRegHP(double value);
    double CurShield() const { return _curShield; }
    void SetCurShield(double value);
    double curMP() const { return _curMP; }
    void SetCurMP(double value);
    double maxMP = 0, regMP = 0;

    // --- What belongs to it -------------------------------------------------------------------------------

    Handle<GunController> gun;  ///< in the hands
    Handle<ArmorController> armor;
    std::shared_ptr<PlayerAutoPlay> autoPlay;
    Handle<CameraAnim> cameraAnim;
    Handle<Camera> mainCamera;  ///< what the player sees through
    Handle<SceneObject> hand, UpHandMesh;
    Handle<ParticleSystem> lightningShow;
    Shared<AutoAimManager> autoAimManager;
    FiringData firingData;
    Shared<SkillManager> skillMng;
    Handle<BaseDrone> drone;
    Handle<SceneObject> indicator;

    int playerId = 0;  ///< in battles with several players
    ePlayerState currentPlayerState = ePlayerState::Nomal;
    LastAction lastAct = LastAction::None;
    bool pow = false;       ///< in rage
    bool isPaused = false;  ///< of a hologram
    bool isHologram = false, HasHologram = false;
    Handle<QProject::HologramSkill> HologramSkill;
    Handle<WindWall> windWallSkill;
    float speedSkill = 10, radiusSkill = 0.1f;  ///< of an ability on its way
    float timeImmortal = 8;                     ///< seconds after a revive
    float timeImmortal2 = 0, currentTimeImmortal = 0;
    bool isUsingImmortalHitCount = false;
    int immortalHitCount = 0;
    float chiefLightingStunTime = 0;
    int NumOfRevive = 0;
    bool canRevive_RaidBoss = false;
    std::function<void()> OnMainBeHit;
    List<Handle<IRovivuObjectBlocker>> blockDamSkills;  ///< objects that stop attacks
    bool is_rising_phoenix = false;
    float time_end_rising_phoenix = 0;

    // --- Aim ----------------------------------------------------------------------------------------------

    bool canBeRotated = false;
    Quaternion destinationRot;  ///< the view turns towards it
    float PlayerRotationDefaltY = 0;
    float minimumX_ = -360, maximumX_ = 360;  ///< to the sides, in degrees; from 360 on it wraps around
    float minimumY = -80, maximumY = 80;      ///< down and up
    float rotationX = 0, rotationY = 0;
    Vector2 CurrentRotVelocity;  ///< degrees turned since the last frame
    bool LockMoveCam = false, LockRotation = false;

    // --- Moves between places -----------------------------------------------------------------------------

    bool EnablePlayerMove = false;    ///< walks between places in this battle
    std::uint16_t PlayerMovePos = 0;  ///< number of the present one
    bool UseMoving = false;           ///< the gun doesn't fire
    bool isMoving = false;
    Handle<SceneObject> explorer, playerContainer;
    Handle<NavAgent> navAgent;
    int lineStand = 0, columStand = 0;  ///< on the grid of places, where a scene has one
    Handle<PointStandOnScene> pointStandOnScene;
    float speedPlayerMove = 3;

    // --- Abilities ----------------------------------------------------------------------------------------

    std::shared_ptr<SpAb> spAbFire, spAbFireRaidboss, spAbFireSpecal, spAbFireEnvir, spAbFireRocketLauncher,
        spAbFireRocketLauncherMini, spAbWildLotusExplosion, spAbDecimatorExplosion, spAbFireworkExpl,
        spAbSunShine, spAbVirusExplosion, spAbDroneExplosion, spAbFireMiniGrenade, spAbTrapper, spAbBomb,
        spAbExplosiveBoost, spAbFragGrenade, spAbCryoCapsule, spAbIce, spAbLight;
    std::shared_ptr<SpAb> ownFire, ownIce, ownLightning;  ///< those of the buttons
    Handle<SceneObject> grenadesPos;                      ///< where thrown things leave the hand
    std::string grenadesPrefab = "BattleItem/FragGrenade";
    std::string strExplosionMiniGrenades = "Effects/FX Explosion MiniGrenades";
    Vector3 zeusBoltPos = {0, 10, 0};  ///< of a bolt, above its zombie

    // --- Life and frame (PlayerController.cpp) ------------------------------------------------------------

    void created() override;
    void started() override { StartStep(); }
    void frame() override { FrameStep(); }
    void triggerEntered(Collider& other) override;
    virtual void StartStep();
    virtual void FrameStep();

    virtual void Init();
    void UnLoad();
    void UnPause() {}
    void RefreshHpAndMp();
    bool IsMain() const override;   ///< the one on this device
    bool IsRelatingToMain() const;  ///< or its hologram
    void SetUpHandActive();
    static Vector3 GetPlayerPostion();
    void ApplyTheCursedBondEffect(double value);
    void PlayerPow();
    void PlayerUnPow();
    bool IsPow() const { return pow; }
    bool HasPow() const { return pow; }
    bool IsActiveSkillExplosiveTouch() const;
    void SetFogEffect(float fogDensity);
    void UnsetFogEffect();
    void PlayLightingShow();
    bool ReadyForSwitchImmediate() const;
    void SwitchGunImmediate();
    void Fire(bool isFirstTime);
    void SimulateFire();
    bool IsGunResting() const;  ///< it reloads or cools down; spells of the player's wait meanwhile
    /// After a change of guns no shot comes for a moment; `delta` of it has passed.
    bool SkipsShot(float delta) {
        if (skipshotintime <= 0) return false;
        skipshotintime -= delta;
        return true;
    }
    virtual void PlayerStateNormal();
    virtual void FindCamera();
    void CheckTechEffect();
    void InitDrone();
    void CheckHologramSkill();

    int Priority() const override { return 1; }
    float minimumX() const override { return minimumX_; }
    float maximumX() const override { return maximumX_; }
    Handle<SceneObject> gameObject() const override { return object(); }
    Handle<SceneObject> GetTransform() const override { return object(); }
    Handle<Camera> GetMainCamera() const override { return mainCamera; }
    float behitRadius() const override { return RADIUS_BEHIT; }
    bool isDead() const override { return _curHP <= 0; }

    // --- Moves (PlayerMovement.cpp) -----------------------------------------------------------------------

    void MoveToNewPosition(const List<Shared<PlayerMovingRecord>>& records);
    void MoveToNewPosition(const Shared<PlayerMovingRecord>& record);
    void UpdatePlayerPos();
    void InitNavigation();
    static Vector3 GetNereastPosOnNav(const Vector3& startPosition);
    Handle<PointStandOnScene> FindPointStandOnScene() const;
    void StepFoward();
    void StepBack();
    void StepRight();
    void StepLeft();
    void SetDefaultStandPos(int lineD, int columD);
    void UpdateMainPlayerStand(const Vector3& place);
    void Replay();
    Vector3 FindNewPos();
    Handle<SceneObject> GetViewMainPlayer() const { return object(); }
    // Take a thing from one pose to another in so many seconds.
    static Routine MoveObject(Handle<SceneObject> thing, Vector3 from, Vector3 to, float time);
    static Routine RotateObject(Handle<SceneObject> thing, Quaternion from, Quaternion to, float time);
    static Routine MoveAndRotateObject(Handle<SceneObject> thing, Pose from, Pose to, float time);

    // --- Aim (PlayerAiming.cpp) ---------------------------------------------------------------------------

    /// A drag by so many pixels.
    void NewUpdateCamera(const Vector2& touchDeltaPosition, SmoothType smType);
    /// The same along a curve: a slow drag turns the view less, a quick one more.
    void UpdateCamera(const Vector2& touchDeltaPosition, SmoothType smType);
    void LockRotateX();
    float ClampRotate(float angle) const;
    void LockRotationAutoMode();
    void SetPlayerRotation(const Quaternion& newRot) { destinationRot = newRot; }
    void StartRotate();
    Routine AlwaysRotateObject();
    void UpdateRotVelocity();
    void UpdateSafeAreaForCamera();  ///< the picture keeps clear of a cut-out at its side
    bool IsAimOnRovivu();

    // --- Hits and death (PlayerHits.cpp) ------------------------------------------------------------------

    void BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
               bool isIgnoreArmor) override;
    bool CheckDefenceSkills(const Handle<RovivuBase>& attacker);
    void PlayHitEffect();
    virtual void PlayerDead();
    void DoDead();
    bool AlreadyDead() const { return currentPlayerState == ePlayerState::Dead; }
    ePlayerState GetCurrentState() const { return currentPlayerState; }
    virtual void Respawn(bool shield);
    void Revive(bool isUseGrenades);
    void Immortal(float time = -1, int hitCount = -1);
    void CameraLose();
    void CameraBossDead();
    void HideModelHandAndGun(float delay);
    void ActiveCardShieldUpImmediate();
    void PlayEffectShieldUp(const Handle<RovivuBase>& attacker = nullptr);
    void PlusHeath(double value);
    void ShowGrayScaleEffect(bool isShow);  ///< the main player sees the scene without its colours
    void UsePainkiller();
    double CurrentHpRate() const { return _maxHP > 0 ? _curHP / _maxHP : 1; }  ///< full until it is set
    void CheckRisingPheonix();
    void StopPhoenixSkill();
    void BoostFireRateWhenHit(float firerate, float time);
    Routine HandleTechEffectBeHit(float firerate, float time);
    void IncreaseFtueGame();

    // --- Special abilities (abilities/PlayerAbilities.cpp) ------------------------------------------------

    void CreateAbilities();
    void UpdateAbilities(float delta);
    bool IsReady(const std::shared_ptr<SpAb>& ability) const;
    bool IsFireSpAbReady() const { return IsReady(ownFire); }
    bool IsFireEnvirSpAbReady() const { return IsReady(spAbFireEnvir); }
    bool IsNovaSpAbReady() const { return IsReady(ownIce); }
    bool IsLightningSpAbReady() const { return IsReady(ownLightning); }
    void UseSpAb(const std::shared_ptr<SpAb>& ability);  ///< by its button
    /// At once. Answers how many zombies it has reached.
    int UseSpAb(const std::shared_ptr<SpAb>& ability, const Vector3& position, bool powerFirstBullet);
    /// Whether the ability's projectile has hit something on the last part of its way; it takes hold there.
    bool UseSpAbCallBack(const std::shared_ptr<SpAb>& ability, const Vector3& start, const Vector3& end);
    void UseFireSpAb() { UseSpAb(ownFire); }
    void UseFireSpAb(const Vector3& position) { UseSpAb(spAbFire, position, false); }
    void UseFireEnvirSpAb() { UseSpAb(spAbFireEnvir); }
    void UseFireEnvirSpAb(const Vector3& position);
    void UseNovaSpAb() { UseSpAb(ownIce); }
    void UseNovaSpAb(const Vector3& position);
    void UseLightningSpAb() { UseSpAb(ownLightning); }

    // --- Grenades and explosions (abilities/PlayerExplosions.cpp) -----------------------------------------

    void ThrowGrenades();
    void ThrowGrenades(const Handle<GrenadeCountEff>& countEffect);
    void ThrowCapsule();
    // The gun says when the thing leaves the hand.
    void OnThrowingGrenades();
    void OnThrowingGrenades(float speed, float delay);
    void DoGrenadeExplode(const Handle<SceneObject>& point, float speed, float delay);
    void OnThrowingCapsule() { DoCapsuleFreeze(); }
    void DoCapsuleFreeze();
    void CameraGrenadesExplose();

    // Of grenades, capsules and boosts, which show their blasts themselves.
    void UseFireSpAbForGrenades(const Vector3& point);
    void UseFireSpAbForFragGrenade(const Vector3& point, double damage, float radius);
    void UseFireSpAbForExplosiveBoost(const Vector3& point, double damage, float radius);
    void UseFireSpAbForBombExplosion(const Vector3& point, double damage);
    void UseSpAbForCryoCapsule(const Vector3& point, double damage, float radius, float freezeRate,
                               float duration);
    void UseFireSpecial(const Vector3& point) { UseSpAb(spAbFireSpecal, point, false); }

    // Of guns, their bullets and their skins, with all that is seen and heard.
    void UseGrenades(const Vector3& point);
    void UseMiniGrenades(const Vector3& point, bool freezeBySkin, bool powerFirstBullet);
    void UseRocketLauncherExplosion(const Vector3& point, double damage, bool freezeBySkin,
                                    bool powerFirstBullet);
    void UseRocketLauncherExplosionMini(const Vector3& point, double damage, bool freezeBySkin,
                                        bool powerFirstBullet);
    void UseChainSawExplosionMini(const Vector3& point, double damage, bool freezeBySkin);
    void UseWildLotusExplosion(const Vector3& point, float size, float damageRate);
    void UseDecimatorExplosion(const Handle<RovivuBase>& zombie);
    void UseVirusExplosion(const Vector3& point);
    void UseTrapperExplosion(const Handle<RovivuBase>& zombie, const Vector3& point, double damage,
                             float stunTime);
    void UseFireworkExplosion(double damage, const Vector3& point);
    void UseDroneExplosion(const Vector3& point, double damage);

    // On the zombie that the player aims at.
    void UseSunShine(double damage, std::uint8_t stunTime);
    void SpawnDeer(double damage);
    void UseDeathTimer(double damagePerSecond, std::uint8_t lifetime, float slowRate);

    // Around a zombie that was hit.
    void UseLightning(const Vector3& effectPoint, float range, double damage, bool fromSkill, bool skipBoss);
    void UseHellFire(const Vector3& effectPoint, float range, double damage);
    void UseHadesSkill(const Handle<RovivuBase>& zombie);
    void UseZeusSkill(const Handle<RovivuBase>& zombie, const Vector3& effectPoint);

    // --- Skills of the gun's skin (abilities/PlayerSkinSkills.cpp) ----------------------------------------

    void HideGhost();
    void InitGhost();
    void InitTrapperEff(const Handle<RovivuBase>& zombie, double damage);
    /// Starts the skill of that kind on a zombie that was hit at that point.
    void StartSkinSkill(DamageType skill, const Handle<RovivuBase>& zombie, double damage,
                        const Vector3& pointHit = {});
    void BloodSeekerExplode(const Handle<RovivuBase>& zombie, double damage);
    void InitWindWallSkill();
    void RemoveWindWallSkill();
    void StartWindWallBuff();
    void SetupWindWallSkill();
    void InitExterminatus();
    void CheckInitSkill();
    void ActiveSkills();
    void DeactiveSkills();
    void ActivateHologramEffect();
    void SpawnEquipedDrone();
    void DroneAttack();
    void DeactiveEquipedDrone();
    void Clear();  ///< when a battle is left

private:
    // abilities/PlayerTechEffects.cpp
    void CheckTechFreezeRovivus();
    void CheckTechElectricRovivus();
    void CheckTechElectricBosses(const Handle<RovivuBase>& boss);

    // abilities/PlayerExplosions.cpp
    /// With that damage, which the ability keeps.
    int Blast(const std::shared_ptr<SpAb>& ability, const Vector3& point, double damage,
              bool powerFirstBullet = false);
    void FreezeAround(const Vector3& point, bool freezeBySkin);
    double RollDamage() const;  ///< of one bullet
    void ShakeCamera(float strength);
    void ShowPopup(DamageType kind);
    bool IsFadedHologram() const;

    void UsePlainHand();
    bool IsOverNurtured() const;  ///< too much health kills this player
    double HealedHP() const;      ///< as far as another life or a heal fills the health
    void StartOverNurtured();
    void Regenerate();
    void GrowOverNurtured();
    void HealWhileReloading();
    void StateStep(float delta);
    Routine SwitchGun();
    /// `onlyPlayer`: they come to the player itself. `yaw`: where this stand faces.
    void TellRovivus(bool onlyPlayer, std::optional<float> yaw = {});
    void StartNextMove();
    Routine NextMove();
    void StepTo(int line, int colum);
    void FinishMove();
    void FollowAgent(float delta);
    bool CanAim() const;
    bool FollowsDrags() const;
    void TurnAim(const Vector2& degrees, float drag);
    bool IsPitchFree() const;
    void TurnToAim(float delta);
    void CountImmortalHit();
    bool IsSavedByCard(const Handle<RovivuBase>& attacker);
    bool Dodges(const Handle<RovivuBase>& attacker);
    void TakeHit(double dame, const Handle<RovivuBase>& attacker, bool isIgnoreArmor);
    void BreakShield();
    bool SurvivesDeath();
    void ShowHit(RovivuModel myModel, const Handle<RovivuBase>& attacker);
    void Die();
    void ReviveHere();

protected:
    double _maxHP = 0, _curHP = 0, _regHP = 0, _curShield = 0, _curMP = 0;
    float lastTimePlaySoundBehit = 0, lastFirerate = 0, timeregenthp = 0;
    double regTimeCounter = 0;  ///< clock time of the last regeneration
    int _ftuePrevenDeadCount = 0;
    Shared<PlayerMovingRecord> _curMoveRecord;
    List<Shared<PlayerMovingRecord>> _listMoveRecord;
    float _moveSpeed = 0, rotateSpeed = 0, lastRotY = 0, timeupdatepos = 0;
    Shared<ConfigPlayerPositionRecord> _targetPos;
    Vector3 _onNavPosition, velocityDesPos;
    Vector4 velocityDesRot;
    bool isPlayCameraMove = false;
    Tween tweener;
    Vector3 lastPlayerEuler;
    ScreenOrientation lastOrientation{};  ///< for which the picture was last moved
    RoutineHandle switchgun;
    float lasttimeswitchgun = 0, skipshotintime = 0;
    float timechecktecheffect = 0;
    RoutineHandle _turning, _fireRateBoost;
    Handle<CardAwakenActivity> _dodgeCard;
    Handle<Component> grayScaleEffect;
};

}  // namespace QProject
