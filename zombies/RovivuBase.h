#pragma once

#include <functional>
#include <limits>
#include <memory>
#include <optional>

#include "battle/shots/BulletHit.h"
#include "core/definitions/RovivuModel.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedSet.h"
#include "engine/math/Color.h"
#include "ui/dialogs/IShowDmgTarget.h"
#include "zombies/HittableObject.h"
#include "zombies/RovivuDamage.h"
#include "zombies/animation/managers/RovivuStateManager.h"

namespace engine {
class Body;
class Collider;
class Material;
class Renderer;
class SkinnedRenderer;
class SoundClip;
class SoundSource;
class Texture;
}  // namespace engine

namespace QProject {

class FastCollider;
class GunController;
class IEnemyTarget;
class ObstacleBase;
class OBThrowByRovivu;
class Protector;
class RovivuEgg;
class RovivuEquipment;
class RovivuEquipmentNew;
class RovivuHarm;
class RovivuMaterials;
class RovivuPartDetectOnHit;
class RovivuRagdoll;
class RovivuSbApEffControl;
class RovivuSoundPalette;
class ShadowController;
class SpecialBullet;
class Victim;
class WeakPoints;
class WeakPointsV2;
enum class EquipmentTypeNew : std::int32_t;
enum class GunType : std::int32_t;
enum class ePopup : std::int32_t;
struct ConfigGiftRewardRecord;
struct ConfigRovivuBehaviorRecord;
struct RagdollEffect;
struct RovivuHurt;
struct RovivuRecord;
struct SoundStyle;
struct TechEffectData;

/// The hit points of a limb, and what they were before the last change; never less than 0.
struct LimbHP {
    double hp = 0;
    double old = 0;
    operator double() const { return hp; }
    LimbHP& operator=(double value) {
        if (hp >= 0) old = hp;
        hp = value;
        return *this;
    }
};

/// Base of every zombie and boss. Objects come from a pool and live many lives: `Init` begins one,
/// `DoDespawn` ends it.
///
/// A kind says what it is (`ROVIVU_TYPE`), installs its animation (`CacheStateManager`) and overrides what it
/// does differently. The sources in `base/` and `body/` follow the sections below.
class RovivuBase : public HittableObject, public IShowDmgTarget {
public:
    /// What all zombies share.
    struct Common {
        int curRovivuId = 0;              ///< number of the next life
        int rovivuFullHealthCounter = 0;  ///< zombies that count for the tech effect on full health
        bool highlightingForNewTutor = false;
        Handle<RovivuBase> zbHighlightForTutor;
    };
    static Common& common();

    RovivuBase();
    ~RovivuBase() override;

    RovivuHarm& harm;            ///< fire and poison: zombies/base/Harm.h
    RovivuMaterials& materials;  ///< how its body is painted: zombies/body/Materials.h

    static constexpr float IMMORTAL_TIME = 4;  ///< seconds after the spawn
    static constexpr float HeadShotModifer = 1.5f;
    static constexpr int NUM_ARISTOCRAT_EFF = 3;  ///< at once on one zombie
    static constexpr int NUM_ARISTOCRAT_EFF_LOW = 1;

    // --- Who it is ----------------------------------------------------------------------------------------

    int uuid = 0;      ///< of this life
    int rovivuID = 0;  ///< row in the table of zombies
    Shared<RovivuRecord> rovivuConfig;
    RovivuModel rovivuModel = RovivuModel::None;  ///< authored; for meshes and animations
    int IDInMission = 0;                          ///< index in its wave
    int rovivu_WaveInBattle = 0;                  ///< counted from 1
    int zbLevel = 1;
    double biashealth = 1;  ///< multiplies the hit points of this spawn
    float baseScore = 0;
    bool lighting = false;    ///< taken by the chain of lightning that is being worked out
    bool rushAttack = false;  ///< runs straight to its attack

    // --- Hit points ---------------------------------------------------------------------------------------

    double totalHP = 0;  ///< full, in this life
    double curHeadHP = 0, curBodyHP = 0;
    double oldCurHeadHp = 0, oldCurBodyHp = 0;  ///< as they were set up
    LimbHP curLArmHP, curRArmHP, curLLegHP, curRLegHP;
    double oldCurTotalHp = 0;                                      ///< before the last change
    double saveOldHPBulletHit = 0;                                 ///< total at the last reaction to a hit
    double totalReceiveDmg = 0, totalReceiveDmgToHp = 0;           ///< before and after armour
    double ReceivedDmg = 0;                                        ///< of the last hit, that got through
    bool canLogDamage = true;                                      ///< losses are told to the battle
    float BodyPartHP_Proportion = 0.4f, HeadHP_Proportion = 0.8f;  ///< of the total
    int numOfDeadPart = 0;  ///< limbs without hit points; with three it dies

    double curTotalHP() const { return _curTotalHP; }
    void SetCurTotalHP(double value);  ///< tells the battle of a loss

    // --- Strength and speed -------------------------------------------------------------------------------

    double damage = 0;    ///< of one strike
    int attackSpeed = 0;  ///< milliseconds between two attacks
    float attackSpdModifier = 1;
    double armor = 0, speedRegenArmor = 0, rightAimBoss = 0;
    float moveSpeed = 0;
    float originalSpeed = 0;  ///< without effects
    float speedBonusByEquipment = 0;
    float minAnimSpeed = 0, maxAnimSpeed = 0;  ///< every speed lies between them
    float animSpeed = 1;
    float attackTimer = 0;     ///< seconds until it may strike again
    float attackCooldown = 0;  ///< 1 after a strike, falling
    bool hasAttackPlayer = false;
    float slowRateEffect = 1;
    bool isNotLockSlowState = false;
    float LossyRadius = 0;

    // --- Body ---------------------------------------------------------------------------------------------

    Handle<RovivuPartDetectOnHit> headPart, bodyPart, pelvis, SpecialPart;  ///< authored
    OrderedMap<RovivuPart, Handle<RovivuPartDetectOnHit>> zbPart;           ///< parts looked up so far
    List<Handle<RovivuPartDetectOnHit>> listParts;
    List<Handle<FastCollider>> fastColliders;
    Handle<FastCollider> headCollider;
    Handle<Collider> colliderZb;
    Handle<Body> rigZb;
    Handle<SceneObject> headTop, bipTransform;
    List<Handle<SceneObject>> listDetectExplosion;  ///< bones that area attacks measure to
    RovivuPart misspart = RovivuPart::None;         ///< lost ones
    List<Handle<OBThrowByRovivu>> AimableThrowedObjects;

    Handle<RovivuEquipment> rovivuEquipment;
    Handle<RovivuEquipmentNew> rovivuEquipmentNew;
    Shared<Protector> protector;  ///< a boss's armour
    Shared<WeakPoints> weakpoints;
    Shared<WeakPointsV2> _weakpoint;
    OrderedMap<RovivuPart, Shared<WeakPointsV2>> _weakpoints;
    Handle<SceneObject> weak_indicator;
    Handle<SceneObject> eff_Trapper;  ///< the trap that holds it

    // --- This life ----------------------------------------------------------------------------------------

    RovivuLivingState livingState = RovivuLivingState::ROVIVU_DESPAWNED;
    InitState initRovivuState = InitState::INIT_NONE;
    bool willStartAction = false;  ///< asked to act before it was ready
    bool isStartedAction = false;
    bool isDespawned = false;
    float immortal_Timer = 0;
    AppearanceType rovivuAppType = AppearanceType::Normal;
    AnimAppearType curAppearType = AnimAppearType::None;
    Vector3 rovivuStartPos;
    int index = 0;  ///< spawn point
    float rovivuRotateY = 0;
    float timeappear = 0;            ///< scaled time
    bool attackAfterAppear = false;  ///< authored
    float AppearHeight = 0, AppearDistanceOfAnimationJumpAnyHeight = 0,
          AppearHeightOfAnimationJumpRunAnyHeight = 0;
    bool SkipFalldownStep0 = false;

    bool isDeadAlready = false;  ///< the battle has counted it
    bool ForceDead = false;
    float timeDead = 0;  ///< scaled time
    bool isDestroying = false;
    float timeDestroying = 0;
    bool isDeadImmediate = false;  ///< by an exploding part
    RovivuPart partDead = RovivuPart::None;
    Vector3 posEffexplore;
    bool deadbyexplosion = false, dead_force_ragdoll = false, skip_ragdoll = false,
         isDeadByIceExplosion = false, deadByToxic = false, _deadbyHead = false, _instantKill = false;
    bool _isBossDrop = false, _playedAnimDead = false;
    bool giftDropEnabled = true;

    // --- Effects on it ------------------------------------------------------------------------------------

    bool beingSlow = false, beingFrozen = false, cacheFrozen = false, freezebyvulcan = false;
    std::string freezeReason;  ///< what froze it
    bool beingRoot = false;
    bool beLocked = false, useStunFx = false;
    float lockTime = 0;                                       ///< scaled time
    std::function<void(const Handle<RovivuBase>&)> callback;  ///< when the lock ends
    Handle<SceneObject> stunEff, stune_eff;                   ///< of a lock, of a freeze
    bool isPushBack = false, _isThrowUp = false;
    float timePushBack = 0, _timeThrowUp = 0;  ///< until then
    Vector3 pushbackDir;
    bool isFallDownHole = false, isInRagdoll = false, isWaitingToLieDown = false, shouldUpdateFallPos = false,
         shouldUpdatePosStandUp = false, shouldUpdateMoveType = false;
    float timeWaitToStandUp = 0, randomTimeStandUp = 0;
    RoutineHandle IEStandUp, IEWaitLieDown, _slowRovivuNotChangeMoveTypeIE, autoResetSpeedCoroutine;
    List<BuffType> lstBuff;  ///< received from shouts

    // The last hit, for the reaction in the next frame.
    Vector3 _pointHit, _dir;
    ShowHPType _showHpType = ShowHPType::Total;
    List<RovivuPart> _beHitPart;
    float _nextBehitTime = 0;
    int countFrameCheckDead = 0;
    bool checkEffectOnZb = false;
    float skillRagdollForce = 0;

    // --- Target and script --------------------------------------------------------------------------------

    Handle<IEnemyTarget> targetPlayer, lastTargetPlayer;
    Handle<PlayerController> LastShotPlayer;
    Handle<IDealDamage> LastDamageDealer;
    float curDistanceToTarget = std::numeric_limits<float>::max();
    Handle<ObstacleBase> curObs;  ///< being broken
    bool stopbyobstacle = false, isAnimPause = false;
    float counterCheckStuck = 10;  ///< seconds to the next check
    bool isStuckCheckDone = false;
    Vector3 cacheCheckStuck;
    List<int> listActionId, curTriggerId;
    RovivuBehavior curBehavior = RovivuBehavior::None;
    Shared<ConfigRovivuBehaviorRecord> curBehaviorDetail;
    Vector3 CurTargetPos;
    float curTargetPosRadius = 0;
    Handle<Victim> curVictim;
    float timeStartBehavior = 0;
    int hearShotCount = 0, behitCount = 0;  ///< since the behaviour began
    bool hasEscape = false;
    List<std::string> loopPos;  ///< of a patrol, the next one first
    float timemovetonextpos = 0;
    bool isbehindwall = true;
    bool onceExposed = false;  ///< the player has seen it

    // A straight pull to a point.
    bool IsMoveToPosition = false, useCollideMoving = false, collideMovingLock = false;
    float moveToSpeed = 1;
    Vector3 targetPosition;
    Handle<RovivuBase> targetMoveToZb;
    Vector3 raycastOffset = {0, 1, 0};

    // --- Looks and sounds ---------------------------------------------------------------------------------

    Shared<AnimationManager> animManager;  ///< of the kinds with a state manager; they update it
    Shared<RovivuRagdoll> myRagdoll;
    Shared<RagdollEffect> myRagdollEff;  ///< the push that it will get
    RagdollState myRagdollState = RagdollState::All;
    Handle<RovivuSoundPalette> SoundCtrl;
    Handle<RovivuSbApEffControl> rovivuSbApEffControl;

    Handle<SkinnedRenderer> mainMesh;
    List<Handle<SceneObject>> lstMesh;  ///< variants; one is drawn
    int randomMeshIndex = 0, maxMeshRandom = 0;
    List<Handle<Texture>> customTextures, customNormalMap;
    List<Handle<SceneObject>> skinnedMesh;               ///< shown now, one for each level of detail
    List<Handle<SkinnedRenderer>> skinnedMeshRenderers;  ///< for boosts' effects
    Handle<SceneObject> shadow;
    Handle<Renderer> shadowRenderer;
    Handle<ShadowController> shadowController;
    Vector3 shadowPosition;
    bool hideShadow = false;

    List<PosShowHP> listHpShow;  ///< updates of the bar, in turn
    int indexShowHPBar = 0;
    bool isHeadshot = false;
    bool IsCounterByTechLowHealthRovivu = false, IsCounterByTechDecreaseHPWhenAppear = false;
    float lastTimeCheckTechReduceHPWhenAppear = 0;
    int countAristocratEff = 0;
    bool showCommerationBuff = false;
    Shared<ConfigGiftRewardRecord> bonusRewardBuff;

    // --- Events -------------------------------------------------------------------------------------------

    Event<> OnRovivuInit, OnRovivuDie, OnRovivuDestroyed, OnSpeedChanged, OnMissPartChange;
    Event<Handle<RovivuPartDetectOnHit>, double> OnRovivuPartHit;
    Event<RovivuPart, double> OnHpDecreased;
    std::function<void()> OnDead, OnDespawn;  ///< any holder may set them

    // --- Questions about it (base/RovivuBase.cpp) ---------------------------------------------------------

    virtual RovivuModel ROVIVU_TYPE() const = 0;  ///< its kind
    RovivuModel GetRovivuType() const { return ROVIVU_TYPE(); }
    RovivuLivingState GetLivingState() const { return livingState; }
    bool IsInitialized() const { return !isDespawned && initRovivuState == InitState::INIT_END; }
    virtual bool IsBoss();
    virtual bool IsBossType() const { return _isBossType; }
    virtual void SetIsBossType(bool value) { _isBossType = value; }
    /// False for every boss, also those that `IsBoss` doesn't count: their health has to be shot away.
    bool MayDieAtOnce();
    bool IsRaidBoss_QV2();
    bool IsFarmMode() const;
    bool IsRaidbossBossWalk() const;
    bool isDead();
    virtual bool IsDeadExtention() { return false; }
    virtual bool isImmune() const { return false; }  ///< no damage reaches it now
    bool IsRovivuActivatedParasite() const;
    virtual bool IsRovivuWearingUnActivatedParasite() const;
    virtual bool hasDeactivateParasite() const;
    virtual bool hasParasite() const;
    static int GetStringNameId(RovivuModel kind);  ///< text number of the kind's name
    Vector3 GetRandomPos(const Vector3& origin);   ///< around it, at a part of the attack range
    virtual double GetCurArmor();                  ///< left
    virtual float GetRadius() const;
    virtual float RaidbossRadius() const { return 3; }
    virtual bool CanAffect() const;  ///< on the field
    virtual bool CanBeShout() const { return true; }
    virtual bool CCImmune() { return IsBoss(); }  ///< can't be slowed, frozen or moved
    bool CanEffectByRoot() const;
    bool CanEffectByFlame() const;
    virtual float _delayShowBoss() const { return 4; }
    Shared<RovivuStateManager> stateManager() const { return _stateManager; }
    // What the numbers of damage and the large bars read.
    bool BigTarget() const override { return IsBossType(); }
    double TotalHP() const override { return totalHP; }
    double CurTotalHP() const override { return _curTotalHP; }
    double OldCurTotalHP() const override { return oldCurTotalHp; }
    Handle<SceneObject> ShowDmgTrans() const override { return RovivuStick(); }
    float ScaleRate() const override { return 1; }

    // --- What the battle asks and tells without knowing the kind -------------------------------------------

    virtual void SetWayPoint(const Handle<SceneObject>& /*waypoint*/) {}  ///< it goes there first
    virtual void SetFallDownHeight(float /*height*/) {}   ///< from which it drops as it enters
    virtual Vector3 BodyAimOffset() const { return {}; }  ///< from the middle of its trunk, for the bot
    virtual bool FollowsRoute() const { return false; }   ///< its place number is that of a route
    virtual bool MayJoinRouteFromSpawnPoint() const { return false; }
    virtual void SetRoute(int /*route*/) {}
    virtual void ChooseAttackArea(const std::string& /*script*/) {}  ///< a flyer, after its start
    /// That in which a blow to all zombies finds it.
    virtual RovivuLivingState StateOnField() const { return RovivuLivingState::ROVIVU_LIVING; }
    virtual std::optional<double> OwnHP() const { return {}; }  ///< in place of those of its row

    virtual bool IsHide() const { return false; }       ///< out of sight: not aimed at, and hits don't show
    virtual bool IsSheltered() const { return false; }  ///< to be seen, but boosts find no hold
    virtual bool IsImmuneAt(RovivuPart /*part*/, const Vector3& /*point*/) const { return false; }
    virtual float GetCurrentArmorByPercent() const { return 0; }  ///< 0 to 1, of armour that is no protector
    /// A boss's missiles, active in their flight, that the aim prefers to it; none: the aim keeps its own.
    virtual std::optional<List<Handle<SceneObject>>> MissilesToAimAt() const { return {}; }
    virtual void DestroyAllStones() {}  ///< the battle is lost

    virtual bool HasChangedShape() const { return false; }             ///< and sounds so
    virtual std::string_view PlayerBehitEffect() const { return {}; }  ///< on the screen of one whom it hit
    // How its present blow shows to the player.
    enum class BlowSide { Center, Left, Right };
    virtual BlowSide SideOfBlow() const { return BlowSide::Center; }
    virtual bool AttackBothHand() const { return false; }
    virtual bool IsCallingLightning() const { return false; }
    /// Where fire sits, from its trunk; none: at its feet.
    virtual std::optional<Vector3> FireOffsetOnBody() const { return {}; }
    virtual float FireScale() const { return 1; }
    virtual void BurnCover() {}  ///< a flame has reached what grows on it

    virtual bool IsWalker() const { return false; }        ///< of the first generation, on its feet
    virtual bool CanCancelAttack() const { return true; }  ///< else nothing interrupts it now
    virtual Handle<SceneObject> NavigationFollower() const { return nullptr; }  ///< walks its way for it
    virtual void WalkOn() {}                                                    ///< a gun has let go of it
    /// The part that it offers to a gun whose shot finds its own way; none: there is no special one.
    virtual Handle<RovivuPartDetectOnHit> GetGunHitInfo(const GunController& /*gun*/) { return nullptr; }

    virtual void CheckRushAttack() {}  ///< a freeze or a root has ended
    virtual void Angry();              ///< a singer has howled
    // What states of its animator tell it.
    virtual void OnHideBegun() {}
    virtual void OnHideEnded() {}
    virtual void OnAttackPrepared() {}

    // --- Its life (base/LifeCycle.cpp) --------------------------------------------------------------------

    void created() override;
    void frame() override;
    void late() override;
    void step() override;

    virtual void Init(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave);
    void BaseInit(int zombieid, double biasHealth, const Handle<RovivuEgg>& egg, int wave);
    virtual void UpdateInit();  ///< one step
    /// False when it isn't ready yet; it begins as soon as it is.
    virtual bool StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                             float rovivuRotate);
    virtual void CacheStateManager() = 0;  ///< installs what animates the kind
    /// Keeps a manager of the same class, else makes a new one.
    template <class Manager>
    void SetStateManager();
    template <class Manager>
    void ChangeStateManager() {
        SetStateManager<Manager>();
    }
    virtual void SetEnableAnimation(bool enabled);
    // What the walkers' state managers ask of their zombie and tell it.
    virtual bool IgnoresHits() const { return false; }  ///< shows no reaction now
    virtual void OnHitAnimation() {}                    ///< has begun
    virtual void OnDeathAnimation() {}                  ///< has begun
    virtual void JumpEndTransform() {}                  ///< the clip has carried it over an obstacle

    // --- Death and despawn (base/Death.cpp) ---------------------------------------------------------------

    virtual void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength);
    virtual void Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType);
    void BaseDead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType);
    void DeadImmediately();  ///< gone without an animation
    void DeadImmediate(const Vector3& position, RovivuPart part);
    virtual void DeadDone(float timeLength);  ///< the animation of that length has begun
    Routine DestroyedMe(float waitingTime);
    virtual void Despawn(bool force);
    virtual void DoDespawn();  ///< back to the pool
    void CreateBossVisualGift();
    virtual Routine CreateVisualGift();
    virtual Routine BossEffGold(float delay, Handle<SceneObject> trans);
    virtual void DoDead() {}
    virtual void ForcedDropItems() {}
    void ExploseAfterDead(float damAsPercent, float radius);
    void OnDoneGetGiftReward(const Handle<PlayerController>& player, bool result,
                             const Shared<ConfigGiftRewardRecord>& bonus);

    // --- Hit points (base/HitPoints.cpp) ------------------------------------------------------------------

    bool isDeadHeadShot() const;
    bool ShowBossHP() { return IsBoss(); }
    bool HasBossBar() const;  ///< the older bosses too, which `IsBoss` doesn't count
    virtual Handle<SceneObject> GetHpObject();
    void SetupRovivuHP();
    void ResetHP() { SetupRovivuHP(); }
    void UpdateListHpShow();
    void ThrowRovivuPartHitEvent(const Handle<RovivuPartDetectOnHit>& part, double hitDamage);

    // --- Does a shot hit it (base/HitTests.cpp) -----------------------------------------------------------

    /// Adds the parts that a shot meets, in order. `penetrateCount` counts the hits so far; `blockRaycast`
    /// says that the shot ends here. `counts`: as a hit of the battle, also for orders and cards.
    virtual bool IsBulletHit(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                             List<BulletHit>& bulletHits, int penetrateLimit, bool isArmorPiercing,
                             int& penetrateCount, bool& blockRaycast, bool counts = true);
    // Both add what is met. A part other than None: only that one.
    bool CheckHeadShot(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                       List<BulletHit>& bulletHits, bool counts);
    bool CheckBodyShot(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                       List<BulletHit>& bulletHits, bool& blockRaycast, RovivuPart part);
    void CountHeadshot();  ///< for quests and the result; cards answer it
    void RefreshFastColliders();
    Handle<RovivuPartDetectOnHit> GetPart(RovivuPart type) const;
    Handle<RovivuPartDetectOnHit> GetCachePart(RovivuPart part);
    virtual bool CheckAimableParts(List<Handle<FastCollider>>& colliders);
    virtual void CheckAimablePart(List<Handle<FastCollider>>& colliders);
    virtual bool CheckAimablePart(const Handle<RovivuPartDetectOnHit>& part);
    virtual Handle<RovivuPartDetectOnHit> GetRandomHitPart(List<int>& randomList,
                                                           float percentAutoAimHitHead);
    virtual List<Handle<FastCollider>> GetWeakPointColliers();  ///< kinds that throw add what they throw
    List<RovivuPart> GetWeakpointParts() const;

    // --- Bullets (base/BulletDamage.cpp) ------------------------------------------------------------------

    void BeHit() override {}
    virtual void BeHit(const BulletDamage& hit);
    virtual void BulletHitRovivu(const BulletDamage& hit);  ///< what a hit does to a living zombie
    bool SubHeadHP(double hitDamage, bool gunDmg, bool deadByHead, const Handle<PlayerController>& player);
    bool CheckDamOnEnergyShield(const Vector3& pointHit, double hitDamage,
                                const Handle<PlayerController>& player);
    double GetMortisHitDamage(const Handle<PlayerController>& player, double hitDamage);
    void CalculatePlayerDamOnRovivu(double hitDamage);
    void LogDamageGun(double hitDamage, bool gunDmg);
    void LogDamageGun(AnimSkill anim, Skill_Type skillType, double hitDamage, bool gunDmg);
    virtual void ShowDmgInfo(const SkillDamage& hit);
    virtual void CheckShowDamageInfo(SkillDamage& hit);
    virtual void HandleWeakpointV2Behit(bool isGungDmg, RovivuPart hitpart, double dmg);
    virtual void HandleProtectedPart(double inDmg, double& outDmg, RovivuPart /*hitpart*/,
                                     bool /*hitByAoe*/) {
        outDmg = inDmg;
    }
    virtual bool CanCauseDamageOn(RovivuPart /*part*/, const Vector3& /*hitPos*/, double /*dmg*/) {
        return true;
    }
    virtual void OnBeHit(RovivuPart /*part*/, const Vector3& /*hitPos*/, double /*damage*/) {}
    bool IsInPortal();  ///< nothing reaches it there
    /// The player's ammunition. That of a gun leaves its debuff on the zombie.
    const SpecialBullet& CheckSpecialBullet(const Handle<PlayerController>& player, bool gunDmg);
    void FreezeBySkin(const Handle<PlayerController>& player, const Vector3& pointHit);
    virtual void ReceiveDmg(double dmg) { totalReceiveDmg += dmg; }
    virtual void ReceiveDmgToHp(double dmg) { totalReceiveDmgToHp += dmg; }
    bool hitByArrow() const;
    bool CheckMainPlayer() const;

    // --- Skills and explosions (base/SkillDamage.cpp) -----------------------------------------------------

    virtual void BeHitSkill(const SkillDamage& hit);
    virtual void ReduceHPBySkill(AnimSkill skill, double hitDamage);
    virtual bool BeHitWithoutAnim(const Handle<PlayerController>& player, double dmg, float ragdollForce = 0);
    /// Tells everybody of a hit; skills of guns and drones start from it.
    virtual void CheckZbBehit(const SkillDamage& hit, bool isGrenade, bool fromGun,
                              const Handle<IDealDamage>& lastDamDealer);
    void FireEventZbBehit(const SkillDamage& hit, bool isGrenade, bool fromGun);
    virtual void HandleWeakpointV2BehitSkill(bool isGungDmg, RovivuPart hitpart, double dmg);
    double GetMortisSkillDamage(const Handle<PlayerController>& player, double hitDamage,
                                Skill_Type skillType);
    void AddFinalBehit();
    void LogTotalDamage(double hitDamage);
    void SetBaseScore(float score) { baseScore = score; }
    double HPOf(RovivuPart part) const;     ///< of the limb, head or trunk; unlimited for others
    bool isExplode(RovivuPart part) const;  ///< it is destroyed
    static RovivuPart RandomPart();         ///< any but the head
    virtual bool IsAffectedByHologram();
    bool CheckReward();
    virtual DamageType GetCustomDmgType(DamageType input) { return input; }
    virtual DamageType GetCustomDmgType(DamageType input, RovivuPart /*part*/) { return input; }

    // --- Techs, boosts and skins on it (base/BoostEffects.cpp) --------------------------------------------

    void CheckTechReduceHPWhenAppear();
    void IncreaseDamageTechEffectFullHealthRovivu(const Handle<PlayerController>& player,
                                                  const TechEffectData& effData);
    void DecreaseDamageTechEffectFullHealthRovivu(const Handle<PlayerController>& player,
                                                  const TechEffectData& effData);
    void ResetTechEffectFullHealthRovivu();
    // For kinds that count for a tech; told when the player changes guns.
    virtual void CheckTechOnFullHealthRovivu(const Handle<PlayerController>& /*player*/) {}
    virtual void CheckTechOnLowHealthRovivu(const Handle<PlayerController>& /*player*/) {}
    virtual void ExplosiveBoostEffect(const BulletHit& hit);
    virtual void PiercingBoostEffect(const BulletHit& hit);
    void WildLotusEffect(const Handle<PlayerController>& player, double hitDamage, float delay);
    void CheckDecimatorEffect(const Handle<PlayerController>& player, Skill_Type skillType);
    void DecimatorEffect();
    void CheckVirusEffect(Skill_Type skillType);
    void VirusEffect();
    void CheckTeslaElectricEffect();
    void CheckBrokenThorElectricEffect();
    virtual void CheckDroneSkills(const SkillDamage& hit, bool isGrenade,
                                  const Handle<IDealDamage>& lastDamDealer);
    bool CanAddAristocratEff() const;
    void AddAristocratEff();
    bool showAristocratDamage() const;
    void SetShowAristocratDamage(bool value);

    // --- Slow, frozen, burning (base/StatusEffects.cpp) ---------------------------------------------------

    bool BeingCC() const { return beingFrozen || beLocked || beingSlow || beingRoot; }
    bool IsRovivuLocked() const { return beLocked; }
    bool IsSafeToChangeState() const;
    float Pace() const;          ///< how fast its time passes: 0 while it is frozen or held
    float OwnDeltaTime() const;  ///< the seconds of this frame at that pace, for all that it counts itself
    void SlowRovivu(float slowRate, float duration);
    void UnSlowRovivu();
    void ForceSlowRovivu(float slowRate, float duration);
    void ForceUnSlowRovivu();
    void SlowNotChangeMoveType(float slowRate, float duration);
    virtual void SetSlowMotion(float animSp);
    virtual void ResumeSlowMotion();
    float SlowMotionLeft() const;  ///< seconds, for one who is slowed
    virtual void SlowDown(float rate = 0.3f);
    void SlowRovivuActionSpeed(float slowRate);
    void RestoreRovivuActionSpeed();
    virtual void SetAnimationSpeed(float animSp);
    virtual void ResetAnimationSpeed();
    virtual void FreezeRovivu(const std::string& from, const Handle<SceneObject>& stuneeff);
    virtual void UnfreezeRovivu(const std::string& reason);
    void ResetFreezeState();
    void DoFreezeSkill(const Handle<PlayerController>& player, float durTime);
    void AddStunEffect(const Handle<SceneObject>& effect);
    virtual void SetupStunAnchor(const Handle<SceneObject>& fx);
    void RemoveStunEffect();
    virtual void WarpOutRovivu(const Vector3& /*posWarpOut*/) {}
    virtual void LockRovivu(bool withStunFx, const Handle<SceneObject>& stunFX);
    virtual void LockRovivuInDuration(float timeSecond,
                                      std::function<void(const Handle<RovivuBase>&)> atTheEnd,
                                      bool withStunFx, const Handle<SceneObject>& stunFX);
    void CheckUnlock();
    virtual void UnlockRovivu();
    void DeactiveRootEffect();
    virtual void HandleFireDamage(double dmg, const List<RovivuPart>& parts);

    // --- Reactions (base/HitReactions.cpp) ----------------------------------------------------------------

    virtual void BeHitDelay(const Vector3& pointHit, const Vector3& dir, ShowHPType showHpType,
                            List<RovivuPart>& beHitPart);
    virtual void CheckStateManagerBehit(const List<RovivuPart>& beHitPart);
    virtual bool IsImmuBehit();
    virtual void PlayAnimBehit(RovivuPart beHitPart, AnimSkill beHitSkill);
    virtual void PlayAnimBehitNoneCutStateBehit(RovivuPart beHitPart, AnimSkill beHitSkill);
    void UnlockBeHit();
    virtual void BehitDone(double /*dmg*/) {}
    virtual void ResetAfterPushing();
    virtual bool isSpecicalState();
    virtual void PlayShieldAnimation(ShieldAnimation anim, float speed);
    virtual bool CanPushBack();
    virtual bool CanPushBackV2() { return false; }
    virtual void PushBack(const Vector3& dir, float metres);  ///< it slides that far over the ground
    // It is shoved with a speed in metres a second, the first time backwards.
    virtual void PushBackV2(float speed);
    virtual void PushBackV2(const Vector3& dir, float speed, bool isOnPlane);
    virtual void PushBackV3(const Vector3& dir, float speed, bool isOnPlane);
    void PushByHit(const BulletDamage& hit);  ///< as its extra effect says
    virtual void StopPushBack();
    virtual void ThrowUp(float force);
    virtual void StopThrowUp();
    bool IsOnAir() const;
    void RovivuWaitToLieDown(bool updateFallPos, AnimSkill skill);
    void WaitToLieDown(float timeWaitToLieDown);
    void StopStandUpAction();
    Routine StartMoveAgain();

    // --- Targets (base/Targets.cpp) -----------------------------------------------------------------------

    virtual bool FindTargetPlayer();
    void FindAndGoToTarget();
    virtual void ChooseDestination() {}
    List<Handle<PlayerController>> FindAlivePlayers();      ///< or decoys, while there are any
    Handle<PlayerController> FindNearestTarget(int order);  ///< in raids; 0 is the nearest
    virtual bool FindRandomTargetPlayer();
    virtual bool FindBeacon();  ///< the nearest one becomes its target; answers false all the same
    bool CheckRefreshTarget();  ///< true when it has picked a new one
    bool IsStandingOnSameHeightWithTarget();
    virtual Handle<SceneObject> GetTarget();
    Vector3 GetTargetPosition();
    Vector3 OriginalDestination() { return GetTargetPosition(); }
    virtual Vector3 ShuffledDestination();
    virtual float GetAttackRange();
    virtual void UpdateDistanceToTarget();
    virtual bool IsTargetReached(bool raycast);
    void CheckNearTarget();  ///< keeps it out of its target
    virtual void OnNearTargetOffset(const Vector3& offset);
    Vector3 GetHorizontalDir(const Vector3& target) const;
    void RefreshNavigationDest();
    bool isBehindWall(const Vector3& eye);
    bool isBehindWallAutoplay(float radius, const Vector3& eye);
    bool isExposed();
    void HearShot();
    virtual void Shouted(BuffType buffType, float buffRate);
    virtual void PlayerPositionChanged() {}
    virtual Vector3 GetExtimatePositionByTime(float seconds);

    // --- Attack (base/Attack.cpp) -------------------------------------------------------------------------

    virtual void Attack(const Handle<SceneObject>& obstacleObject, RovivuModel model);
    AnimAttackType AttackByArms() const;  ///< any that its arms can still strike
    bool CanAttackByStick() const;
    virtual void AttackDone();  ///< the strike lands
    virtual void OnTargetHit();
    virtual bool IsReadyForAttack() const { return attackTimer <= 0; }
    virtual void CheckAttackSpeed();
    virtual void SetAttackSpeed(float /*newSpped*/) {}
    float AttackSpeed() const { return attackSpdModifier * float(attackSpeed); }
    virtual AnimAttackType GetAttackType() { return AnimAttackType::None; }
    virtual void ThrowDone() {}
    virtual void PowHitDone() {}
    virtual void ChangeStateDone(float /*timeLength*/) {}
    virtual void OnAnimationChanged(const std::string& /*anim*/, const std::string& /*prev*/) {}
    void RovivuDisappear() { Despawn(true); }
    Handle<SceneObject> RovivuStick() const;  ///< the anchor above its head

    // --- Stuck behind something (base/Stuck.cpp) ----------------------------------------------------------

    void UpdateCheckStuck();
    virtual bool CheckStuck();
    virtual bool CheckStuckPosition();

    // --- Scripts (base/Behaviours.cpp) --------------------------------------------------------------------

    virtual void SetAction(const std::string& strAction);
    void ApplyNextBehavior();
    void UpdateChangeBehavior();
    bool HaveBehaviorTrigger(TriggerBehavior condition) const;
    float GetConditionParam(TriggerBehavior condition) const;
    void EndActionEffect();
    bool IsEscaping() const;  ///< it will be gone when it arrives
    void MoveNextPos();

    // --- Movement (base/Movement.cpp) ---------------------------------------------------------------------

    virtual void SetOriginalSpeed(float speed);
    float ClampSpeed(float speed) const;
    virtual void SetMoveSpeed(float newSpeed);
    virtual void SetMoveSpeedFactor(float factor);
    virtual void StopMove();
    virtual void ResumeMove();
    virtual void Idle();
    virtual void Move();
    void Jump();
    virtual bool IsJumping() const { return false; }
    virtual void StandUp() {}
    virtual void LieDown() {}
    void Appear(AnimAppearType appearType);
    void Throw();
    void Buff();
    virtual bool CanThrow();
    bool CanBuff() const;
    bool isCrawl() const;
    bool CanRovivuBeCutOff() const;
    static bool isJumpWindowAppear(AppearanceType appearance);
    virtual void SetAppearanceType(AppearanceType type);
    virtual void SetAgentPriority(int /*val*/) {}
    virtual void ChangeDestination() {}
    virtual void Teleport(const Vector3& /*pos*/) {}
    virtual void LookAtTarget();
    void RotateTowards(const Vector3& direction, float turnSpeed, float leastAngle);
    virtual void MoveRovivuDown(float height);
    virtual bool CanBeDragged() const { return true; }  ///< over the ground, by a skill
    virtual bool SafeToMoveToPosition() const { return true; }
    void SetMoveToPosition(const Vector3& point, float speed, bool useCollider);
    void SetMoveToRovivu(const Handle<RovivuBase>& zombie, float speed, bool useCollider);
    virtual void UpdateMoveToPosition();
    void UpdateMoveToPosition(const Vector3& point) { targetPosition = point; }
    void StopMoveToPosition();
    void StopMovePosition();
    void IfCanKeepMove();
    void TweenStartMoveSpeed();
    void TweenStopMoveSpeed();
    virtual void ObstacleDown() {}
    virtual void OnWeaponCancel() {}

    // --- Meshes (body/Meshes.cpp) -------------------------------------------------------------------------

    virtual void InitMeshes();  ///< once, when its template is loaded
    void RandomTexture();
    void PrepairMesh(const List<Handle<SceneObject>>& meshes);  ///< they are shown now
    void GetSkinnedMeshFromChild();
    virtual void FindSkinnedMeshRenderer();
    void InitShadow();
    virtual void ActiveShadow(bool isActive);
    virtual void ListDetectExplosion();
    Handle<SceneObject> GetBoneTransform(std::string_view boneName) const;
    virtual std::string GetLeftHandPath() const;
    virtual std::string GetRightHandPath() const;

    // --- Ragdoll (body/Ragdoll.cpp) -----------------------------------------------------------------------

    virtual bool CheckRagdoll() { return !isSpecicalState(); }
    virtual RagdollBoneType GetRagDollBoneType() const { return RagdollBoneType::HumanBone; }
    /// Throws the body with the push that was prepared. `despawn`: it lies for a while, then it is gone.
    void ApplyRagdoll(RagdollBoneType boneType, bool despawn);
    /// Prepares the push of a zombie that a skill has killed.
    virtual void ApplyRagdoll(const Handle<PlayerController>& player, const Vector3& pointHit,
                              const Vector3& dir, bool isRagdoll, const Handle<Blaster>& blaster);
    bool ApplyNormalRagdoll();
    virtual void MakeRagdoll(const Vector3& force, const Vector3& pointHit);
    virtual void ApplyRagdollByGunForceInSecond(const Vector3& direction, const Vector3& pointHit,
                                                float duration, float force, bool reuseRagdoll);
    virtual Routine ApplyRagdolWithDuration(RagdollBoneType boneType, float duration);
    virtual bool AlwaysFalls() const;  ///< whatever skill kills it
    // After so many seconds.
    void FreezeRagdoll(float delay);
    void RemoveRagdoll(float delay);
    void RemoveRagdollForce(float delay);
    void FreezeRagdoll();
    void RemoveRagdollForce();
    void RemoveRagdoll(bool EnableAnim);
    void RemoveRagdollWithEff(bool keepEff);
    void CreateNewRagdoll(RagdollBoneType boneType);
    static bool ApplyRagdollForGun(GunType guntype);

    // --- Lost parts and arrows (body/SeveredParts.cpp) ----------------------------------------------------

    virtual void DropPart(const Handle<PlayerController>& player, RovivuPart part, const Vector3& dir);
    void Saw_DropPart(const Handle<PlayerController>& player, ModelStatus status);
    virtual void Saw_DropPart(const Handle<PlayerController>& player, RovivuPart part, const Vector3& dir);
    virtual void ForcedLostBody() {}
    virtual void ForcedLostLegs() {}
    virtual void CallOnMissPartChange();
    static void RigibodyDropPart(const Handle<SceneObject>& piece, const Vector3& vel);
    void CreateArrow(const Handle<GunController>& gun, const Handle<RovivuPartDetectOnHit>& part,
                     const Handle<SceneObject>& arrow, const BulletHit& bulletHit);
    void RemoveAllArrow();
    void RemoveAllArrowOnPart(RovivuPart part);
    bool Equipped(EquipmentTypeNew type) const;
    void OnEquipDestroy(EquipType equipType);  ///< a piece has broken: its bar runs empty
    void OnEquipmentDestroy();                 ///< in a raid, that brings the shooter points

    // --- What hits and deaths look and sound like (base/HitEffects.cpp) -----------------------------------

    virtual void ApplySpecialEffect(const SkillDamage& hit, bool fromGun);
    void AddShotEffectForSniper(ePopup popup);
    Routine SoundHeadshotDelay();
    Routine HeadshotEffectDelay();
    Routine HeadshotEffectDelay(ePopup popup, Vector3 pos, int gold);  ///< words at a place of the scene
    Routine ShotEffectDelay(ePopup popup);
    virtual Routine PlayBoomEffect(float waitingTime);
    virtual void PlayHitFx(const Vector3& /*pos*/, RovivuPart /*part*/) {}
    virtual void BehitSound(const Handle<Blaster>& blaster);
    virtual Handle<SoundSource> PlaySound(std::string_view name, const SoundStyle& style);
    virtual void StopSound(std::string_view name, float fadeDuration = 0);

private:
    friend class RovivuHarm;

    struct Themes;
    explicit RovivuBase(std::unique_ptr<Themes> made);
    std::unique_ptr<Themes> themes;

    bool WearsImmortal() const;

    double PierceDamage(const Handle<PlayerController>& player, double hitDamage, bool& isPierced) const;
    ShowHPType TakeFromPart(const BulletDamage& hit, const SpecialBullet& ammo, double unscaled,
                            double& hitDamage);
    ShowHPType TakeFromEquipment(const BulletDamage& hit, double hitDamage);
    void HurtLimb(LimbHP& limb, double hitDamage);
    double WithHeadshotTech(const Handle<PlayerController>& player, double hitDamage) const;
    double ShowMortis(const Handle<PlayerController>& player, double hitDamage);
    void SetOnFireByHit(const BulletDamage& hit);
    void RollMiniGrenade(SkillDamage& hit);
    void LoseHP(double hitDamage);
    void KilledByBullet(const BulletDamage& hit);
    void DieFrozen(RovivuPart part);
    void CutInTwo(const BulletDamage& hit);

    bool IsProtectedFrom(const SkillDamage& hit, bool fromGun);
    bool IsKnockedBare(const SkillDamage& hit);
    double DamageBehindEquipment(const SkillDamage& hit, double hitDamage);
    void KilledBySkill(const SkillDamage& hit);
    void StartSkinSkills(const SkillDamage& hit, bool fromGun);

    void PushLyingBody(const Vector3& pointHit, const Vector3& dir);
    void ReactFrozen(List<RovivuPart>& beHitPart);
    void TellStateManager(const List<RovivuPart>& beHitPart, bool namesPart, AnimSkill skill);
    Vector3 ThrowDirection(const Vector3& dir) const;
    Vector3 DeadlyPush(const Vector3& dir);
    void StartPushBack();
    void Burn(const SkillDamage& hit);
    void StartSkinEffect(const SkillDamage& hit);
    static Routine AfterLastShot();
    void DropParts(const Handle<PlayerController>& player, const List<RovivuPart>& pieces,
                   const Vector3& dir);
    Routine After(float delay, std::function<void()> work);
    Routine LieDownInRagdoll(float timeWaitToLieDown);
    void EndAllEffects();
    void FallOver(float timeWaitToLieDown);

    void ReactToHits();
    void UpdateWeakPoints();
    void CheckMissedDeath();
    void MarkForFirstShot();
    void FillHP(double value);
    void BeginTeleport(std::string_view place);
    void BeginAttack(std::string_view victim);
    void BeginMove(std::string_view target);
    void GoToVictim(std::string_view name);
    void GoToNextPlace();
    std::optional<float> TriggerParam(TriggerBehavior condition) const;
    bool LiesDownInstead(AnimSkill skill);
    void DeactivateWeakPoints();
    void DropEquipment();
    void PlayDeathSound(RovivuPart part);
    void CountKill(RovivuPart part, Skill_Type skillType);
    void DropEventTokens(RovivuPart part, const Vector3& place);

protected:
    /// What the kinds that get ready step by step have in common in their own steps.
    void EndOwnInitStep(InitState step);
    void TellHurt(const RovivuHurt& hurt);

    double _curTotalHP = 0;
    bool _isBossType = false;
    Shared<RovivuStateManager> _stateManager;
    mutable Handle<SceneObject> _rovivuStick;  ///< looked up once
    int _hitsWaiting = 0;  ///< of _beHitPart, those that were counted and wait for a reaction
    float _resetAristocratDamageTime = 5;
    bool _showAristocratDamage = false;
};

template <class Manager>
void RovivuBase::SetStateManager() {
    RovivuStateManager* const present = _stateManager.get();
    if (present && typeid(*present) == typeid(Manager)) return present->ReuseHandler(this);
    if (present) present->Deactive();
    _stateManager = Shared<Manager>::make();
    _stateManager->SetHandler(this);
}

}  // namespace QProject
