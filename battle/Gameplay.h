#pragma once

#include <optional>

#include "battle/gameplay/WaveRecords.h"
#include "battle/shots/BulletHit.h"
#include "config/missions/ConfigBattle.h"
#include "engine/base/OrderedSet.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

class FlameMatOnRovivuManager;
class IEnemyTarget;
class ObjWindow;
class PlayerController;
class QSystem;
class RovivuEgg;
class RovivuPlacement;
class TargetObject;
class TeleportBlocker;
class Victim;
enum class eTypeGiftReward : std::uint8_t;
enum class eTypeLuckyGift : std::int32_t;
struct ConfigGiftRewardLimitRecord;
struct ConfigLuckyMissionGiftRecord;
struct ConfigMissionRecord;
struct MisssionInfo;
struct PlayerMovingRecord;
struct RovivuHurtEvent;
struct RovivuRecord;
struct SpecialMissionRecord;

/// How a zombie enters at a spawn point.
struct SpawnEntry {
    Vector3 position;
    AppearanceType appearance = AppearanceType::Normal;
    float rotate = 0;  ///< where it faces, in degrees
    Handle<SceneObject> wayPoint;
    bool longRangeAttack = false;  ///< attacks from where it enters
    float fallDownHeight = 0;
};

/// The battle that runs: its waves, what is alive, and how it ends. One stands in every battle scene, with
/// the scene's spawn points.
///
/// The loading sets it up: `InitBattleData`, `InitRovivuWaves`, `StartInitBattle`. The end of the opening
/// scene starts the first wave through `ShowGuiCooldown`. Zombies report hits and deaths; after the last
/// wave, or when the player is dead, `Win` or `Lose` ends it once. The source files in `gameplay/` follow the
/// sections below.
class Gameplay : public Component {
public:
    enum class eRovivusState : std::int32_t { None = 0, Nomal = 1, BeginSlow = 2, SlowMotion = 3 };
    enum class RovivuServant : std::int32_t {
        None = 0,
        KillAllRovivuServant = 1,
        WaitingForRovivuServantDead = 2,
        SpawnRovivuServant = 3
    };
    /// A zombie of the wave and when it comes.
    struct RovivuIndexTime {
        int index = 0;
        float time = 0;
    };
    using KindCounts = OrderedMap<int, int>;  ///< a number for each RovivuModel
    using GiftList = List<Shared<ConfigLuckyMissionGiftRecord>>;

    /// Where objects wait that aren't in play.
    static constexpr Vector3 ROVIVU_HIDDEN_PLACE = {1000, 1000, 1000};

    static Handle<Gameplay> instance();  ///< none outside of a battle

    // --- Which battle it is -------------------------------------------------------------------------------

    float MAX_GRENADE_DMG_BY_GUN = 12;  ///< seconds of the player's fire in one fire ability
    SpecialMissionType specialMissionType = SpecialMissionType::NONE;
    Shared<SpecialMissionRecord> specialMissionRecord;
    Shared<MisssionInfo> currMission;  ///< the selected mission
    Shared<BattleConfig> currBattle;
    List<Shared<PlayerMovingRecord>> playerMovingRecords;
    BattleDifficulty _battleDif = BattleDifficulty::Easy;
    int missionID = 0;
    Shared<ConfigGiftRewardLimitRecord> giftRewardLimit;
    int cashLimit = 0, tokenLimit = 0;  ///< that zombies drop

    // --- Where zombies come from --------------------------------------------------------------------------

    List<Handle<SceneObject>> rovivuSpawnPoints,
        rovivuWayPoints;  ///< authored, or made from the level design
    List<Handle<SceneObject>> rovivuSpawnPointsDefault, rovivuWayPointsDefault;  ///< the scene's own
    List<int> indexPositions;
    List<std::string> missingComponent;  ///< authored: templates to add to the scene
    OrderedSet<int> navmeshSet;          ///< loaded
    Handle<TeleportBlocker> baseTeleport;

    // --- Waves --------------------------------------------------------------------------------------------

    List<Shared<ConfigMissionRecord>> listConfigMissionRecord;
    int numberWaveBattle = 0;
    int currWaveBattle = -1;  ///< from 0; -1 before the first
    // One entry for each zombie of the battle.
    List<Shared<RovivuRecord>> listRovivuBattle;
    List<float> listRovivuMoveSpeed;
    List<std::string> listRovivuAction;
    List<std::uint8_t> listRovivuSpawnImmediatelyCheck;
    List<std::string> listRovivuHighligh;
    List<float> listRovivuBaseScore;
    List<bool> listRovivuIsBonus;
    List<Shared<GPWave>> gamePlayWaves;
    std::uint16_t UseSpawnRovivuVersion = 0;
    bool UsePhysicObjects = false;
    bool UseChallenge = false;
    ChallengeChecker challengeChecker;
    List<RoutineHandle> SpawnRovivuCoroutine;
    bool forceStop_Spawn = false;
    bool canSpawn_NextWave = true;  ///< the next one may start early
    KindCounts maxSpawnRovivu, curSpawnedRovivu, num_corpses;
    OrderedMap<int, List<RovivuIndexTime>> indexRovivuNewV2;  ///< by spawn point
    Shared<RovivuSpawned> lastSpawnedZb;                      ///< the last one of the wave
    bool hasLastZbInWaveSpawned = false;
    OrderedMap<int, Handle<RovivuBase>> zombiesSummoned;
    List<Shared<RovivuSpawned>> ARRovivuQueue;
    List<Shared<ConfigMissionRecord>> eggsRecords;
    List<Handle<RovivuEgg>> rovivuEggs;

    // --- Counts -------------------------------------------------------------------------------------------

    int currRovivuActive = 0;  ///< slots taken on the field
    int currRovivuAlive = 0;
    KindCounts activeRovivuCounts, liveRovivuCounts;
    int countZb = 0;                 ///< started
    int currentRovivuDestroyed = 0;  ///< killed, escaped or left out
    int totalRovivu = 0;
    bool isKilledBoss = false;
    double biashealth = 1;  ///< of the zombie last taken
    double _battlBiasHealth = 1;
    OrderedMap<int, double> _totalHpPerWave, _trackDmgPerWave;  ///< by wave, from 1
    OrderedMap<BattleDifficulty, float> _toStartNextWaveRatio;

    eRovivusState zombiesState = eRovivusState::None;  ///< the slow motion of the rage
    float interval = 0;
    float timeChangeTarget = 0.2f;
    float timePow = 5;
    float currentTimePow = 0;
    Shared<RovivuSpawned> target;
    Handle<SceneObject> stone;

    // --- Statistics ---------------------------------------------------------------------------------------

    bool IsFullAccuracy = true;
    bool IsShoted = false;
    int remainReviveTimeEndless = 1;
    int numberOfShootedAmmo = 0, numberOfShootedAmmoOnRovivu = 0;
    int CounterHeadShotPerBattle = 0;
    double HealthLostInBattle = 0;
    int reviveInBattle = 0;
    bool isAttacked = false;
    int deadByShotBody = 0, deadByHeadShot = 0;
    bool isPlayerLowHP = false;
    float missionPlayedTime = 0;  ///< real seconds
    float NewChallengeModeHealthRate = 0;
    int playingLastShotSniperStep = -1;  ///< -1: it doesn't play
    std::uint16_t CountZBDeadAtOneShot = 0, CountZBDeadAtOneSkill = 0, CountZBHeadShotAtOneShot = 0;
    int CountZBDeadAtOneReload = 0;
    int CountPlayerBehit = 0;
    List<int> listGunFireInBattle;
    GiftList totalReward, waveRewards, itemDrops;

    Handle<SceneObject> Smoke3;  ///< authored
    List<Handle<SceneObject>> environmentFx;
    std::shared_ptr<FlameMatOnRovivuManager> _flameMatOnRovivuManager;
    List<Handle<ObjWindow>> windows;
    List<Handle<Victim>> victims;
    List<Handle<TargetObject>> targetObjects;
    float timelogzombie = 0;

    bool showwingame = false;   ///< won
    bool Showlosegame = false;  ///< lost
    RovivuServant currentRovivuServantState = RovivuServant::None;
    float timeDead = 0;
    OrderedMap<int, List<Handle<RovivuBase>>> AttackingPlayerRovivu;  ///< by player
    List<Handle<IEnemyTarget>> listZbTarget;

    void OnRovivuHurt(const RovivuHurtEvent& event);  ///< gameplay/Deeds.cpp
    void NoteFight();                                 ///< somebody has come, or was hit

    // --- Set-up and frame (gameplay/Setup.cpp) ------------------------------------------------------------

    void created() override;
    void destroyed() override;
    void frame() override;

    void Init();
    void InitBattleData();
    void InitRovivuWaves();
    void InitListIndex();
    void StartInitBattle();
    void Replay();  ///< the same battle from its beginning
    void SetupChallengeChecker(std::uint16_t challengeId);
    void SetupEnvironmentFx();
    void SetupBlockerConfig();
    void DestroySomeObject();
    /// Zombies, their spawning and all players stand still.
    void FreezeBattle();
    Routine IECountDown_FarmMode();
    Routine IECountDown_RaidBoss_QV2();
    void UpdateRovivuAgentPriority();
    void LogRovivuByTime();
    Shared<BattleConfig> GetBattleConfig() const { return currBattle; }
    int CurrBattleInfoID() const;
    int GetCurrentWave() const { return currWaveBattle; }
    int GetCrtWaveAvoidNegative();
    bool IsCentralBossMission() const;
    bool IsBossMode() const;  ///< a boss or beacons end the battle, and not the last wave
    bool IsWaveBasedBossMission() const;
    bool IsLastWave() const;
    float MaxDmgFromGrenade() const;
    Handle<Victim> FindVictim(std::string_view name) const;

    // --- Waves (gameplay/Waves.cpp) -----------------------------------------------------------------------

    void CalculateAllRovivuBattle();
    static KindCounts GetNewMaxRovivu();
    void SetMaxRovivuType(RovivuModel kind);
    int MaxRovivuSpawnInBattle(int kind) const;
    static bool IsRovivuCanFly(RovivuModel kind);
    void LoadWaveNormal();
    Handle<SceneObject> SpawnInitRovivuType(int zombieId, RovivuModel kind, double biasHealth,
                                            const Handle<RovivuEgg>& egg, int wave);
    Routine StartWaveNormal(float delay);
    void IncreaseCurrentWave(int amount, bool force);
    void StopAllSpawnRovivuCoroutine();
    void SkipAllUnspawnedRovivusCurrentWave();
    void EndWaveNormal();
    void TellCompletedWave(const RovivuBase& killed) const;
    void CheatEndCurrentWave();
    void RemoveRovivu();
    void ClearCurSpawnedRovivu();

    // --- Spawn points (gameplay/SpawnPoints.cpp) ----------------------------------------------------------

    void InitSpawnPointV3();
    void InitRaidbossSpawnPoints();
    SpawnEntry getPositionComing(int spawnPoint, bool isBonus, const Handle<SceneObject>& plane);
    Vector3 GetSpawnPosition(int spawnPoint) const;
    void LoadNavMesh(int agentType);
    void HandleBlockerTeleport(const List<std::string>& fields);

    // --- Spawning (gameplay/Spawning.cpp) -----------------------------------------------------------------

    void CalculateSpawnRovivu(float delay, int wave);
    void CalculateSpawnRovivuV2(float delay, int wave);
    Routine SpawnRovivuAtSpawnPointV2(int spawnPoint, List<RovivuIndexTime> zombies, int wave);
    Routine SpawnRovivuAtSpawnPointV3(RovivuIndexTime zombie, int wave);
    Routine SpawnRovivuDelay(float delay, Shared<RovivuSpawned> zombie, Handle<SceneObject> plane);
    /// One that the pool can't give counts as killed.
    void SpawnRovivu(const Shared<RovivuSpawned>& zombie, int wave = -1,
                     const Handle<SceneObject>& plane = nullptr, const Handle<RovivuEgg>& egg = nullptr);
    void BringHatchlings(const Handle<RovivuEgg>& egg);  ///< they come one after the other
    /// For a zombie that comes by another way: it counts among those on the field until it is destroyed.
    void TakeSlot(const Handle<RovivuBase>& zombie);
    void StartRovivuType(const RovivuSpawned& zombie, double biasHealth, const Handle<SceneObject>& plane);
    void SpawnRovivuImmediately();
    static bool EntersAtSpawnPoint(RovivuModel kind);  ///< and so in the way that the point says
    void SpawnLivingRovivu_ImmediatelyCurrentWave(int wave);
    void CheckSmokeParticleV2(const OrderedMap<int, List<RovivuIndexTime>>& groups, int wave);

    // --- Deaths, ends of waves, win and lose (gameplay/Outcome.cpp) ---------------------------------------

    void RovivuBeHit(const Handle<RovivuBase>& zombie, double damage);
    void ReallyDead(const Handle<RovivuBase>& zombie);       ///< counts a kill, once
    void RovivuDead(const Handle<RovivuBase>& zombie);       ///< it attacks nobody any more
    void RovivuDestroyed(const Handle<RovivuBase>& zombie);  ///< it has left the field
    void ShowGuiCooldown();                                  ///< ends the wave
    void EndGuiCooldown(float restTime);                     ///< starts the next one after the rest
    OrderedMap<int, List<Shared<PlayerMovingRecord>>> GetPlayerMovingStep(int wave) const;
    bool HasBegun() const { return hasBegun; }
    bool HasOutcome() const { return showwingame || Showlosegame; }
    /// The first outcome stands: false when the battle is decided already. Whoever ends it asks here first.
    bool TakeOutcome(bool isWon);
    void Win();
    void WinMarked();  ///< and marks the battle as won, which Endless and AR leave out
    void DoWin();
    void Lose(const std::string& reason = {});
    void UpdateChallengeObjective();
    void RovivuEscape();
    bool CountsEscapes() const;  ///< too many of them lose the battle
    void UpdateSpawnTargetObject();
    void CallActiveObjectImmediately();  ///< the targets that have no time to wait
    void CheckSpawnNextObject();
    void DisableAllObject();
    bool ShouldActionLastShotSniper(int zombiedeadcount, const List<Handle<RovivuBase>>& listzombiedead,
                                    const Vector3& hitPoint);
    void StopZoomInRovivu() {}
    int GiftBoxes() const;  ///< that fly over the field in this battle

    // --- Bosses (gameplay/Bosses.cpp) ---------------------------------------------------------------------

    void LoadWaveBoss();
    void SetBossNumber(KindCounts& caps);
    bool IsSpecialBoss(int wave) const;
    Routine StartWaveBoss(float time);
    void TrollCallServant();
    void CallServant();
    bool IsAllServantDead() const;
    void UpdateRovivuServant();
    void Summon(int groupIndex);

    /// A battle with a boss; -1 and zeros for none.
    struct BossBattle {
        int battleInfoID = -1;
        std::uint16_t bossID = 0, rovivuType = 0;
    };
    /// The latest battle against that kind up to where the player has come, else the first of all.
    static BossBattle GetBattleIdClosestWithZbType(RovivuModel kind);
    static std::optional<std::string> GetRaidBossStri(RovivuModel kind);  ///< that battle's `bossStr`

    // --- Rewards (gameplay/Rewards.cpp) -------------------------------------------------------------------

    void AddTotalReward(const Shared<ConfigLuckyMissionGiftRecord>& reward);
    void AddWaveReward(const Shared<ConfigLuckyMissionGiftRecord>& reward);
    int GetRewardAmount(eTypeLuckyGift kind) const;
    bool CanAddItemDrop(eTypeGiftReward kind, int amount);
    std::uint16_t GetBiasReward() const;
    int GetHealthStone() const;

    // --- Questions about the field (gameplay/Queries.cpp) -------------------------------------------------

    Handle<RovivuBase> FindDroneTargetRovivu(const Handle<PlayerController>& beHitPlayer, float range);
    bool CheckIfValidTarget(const Handle<RovivuBase>& zombie, const Handle<SceneObject>& eye, float range);
    Handle<RovivuBase> FindRovivuRandom(const Handle<SceneObject>& eye);
    bool AutoFindTarget();
    void AutoTargetBoss(const Shared<RovivuSpawned>& boss, float& distance);
    void SlowMotionRovivu();
    void PauseAllRovivu();
    void ResumeAllRovivu();
    void AddAttackingPlayerRovivu(int playerId, const Handle<RovivuBase>& zombie);
    void AddZbTarget(const Handle<IEnemyTarget>& enemyTarget);
    void RemoveZbTarget(const Handle<IEnemyTarget>& enemyTarget);
    Handle<IEnemyTarget> GetTargetZb() const;
    List<Handle<ObjWindow>> GetWindowInRange(const Vector3& position, float range) const;
    bool OnlyRovivuLeftByType(RovivuModel kind) const;

private:
    class LevelDesign;
    class Slot;
    static constexpr float kSecondsBetweenLogs = 5;  ///< of the level-design panel

    void ResetBattle();
    void ChooseBattle();
    void ChooseGiftLimits();
    void ChooseSpecialMission();
    void ChooseSpawnVersion();
    void ReadMission();
    void AddRovivu(const Shared<RovivuRecord>& rovivu, const ConfigMissionRecord& row);
    void InitModeCountDown();
    void InitFireAbilities();
    void TurnSceneLights();
    void UpdatePower();
    bool IsTargetMission() const;

    float DelayFactor() const;
    Shared<GPWave> BuildWave(int number, float delayFactor) const;
    void ReadSummonGroup(WaveRovivu& zombie) const;
    void LayEggs();
    Routine ComeFromEgg(Handle<RovivuEgg> egg);
    void ReserveRovivus();
    Shared<RovivuSpawned> PrepareRovivu(const WaveRovivu& zombie, double health, int wave);
    void FillExplorers();
    void TakeFromPool(RovivuSpawned& zombie, double health, const Handle<RovivuEgg>& egg, int wave);
    GPWave* CurrentWave() const;  ///< null before the first and after the last
    void EndHeldUpWave();
    void EndStandstill();
    void CountAsGone(int zombies);
    void LoseByEscapes();

    Handle<RovivuPlacement> PlacementAt(int spawnPoint) const;
    void FindLastSpawned(const GPWave& wave);
    bool ComesByItself(const GPWave& wave, int index) const;
    float SecondsToEnter(int spawnPoint, float speed) const;
    bool IsFieldFull(const GPWave& wave) const;
    void Enter(const RovivuSpawned& spawned, const SpawnEntry& entry, bool hasScript);
    SpawnEntry HeavyEntry(const RovivuSpawned& spawned, const Handle<SceneObject>& plane);
    void StartOnItsOwnWay(const RovivuSpawned& spawned);

    bool IsNextWaveDue() const;
    void CountForChallenge(RovivuModel killed);
    void ReplaceEscort(const Handle<RovivuBase>& zombie);
    bool IsTimeUp() const;
    Routine MovePlayer(List<Shared<PlayerMovingRecord>> moves);
    void FinishBattle(bool isWon);

    // gameplay/Bosses.cpp
    Shared<RovivuSpawned> InitBoss();
    int BossSpawnPoint(RovivuModel boss) const;
    bool StartBossZb(const Shared<RovivuSpawned>& boss);
    void CountBossZb();
    void EndHeldUpBoss();
    void KillAllRovivuServant();
    void SpawnRovivuServant();
    Routine DelaySummon(float time, Shared<RovivuSpawned> spawned, int id, int wave);

    // gameplay/Queries.cpp
    bool CanBeRageTarget(const RovivuSpawned& entry) const;
    void ChooseRageTarget();
    void KeepRageTarget();
    Vector3 PointToFace(const Vector3& aimed) const;
    bool HasRageTargetLeft() const;

    Tween turning;  ///< of the player to the next target of the rage
    Handle<QSystem> system;
    List<Handle<RovivuBase>> onField;  ///< each takes one slot of currRovivuActive
    RoutineHandle waveStart;           ///< the rest before the next wave
    bool hasBegun = false;             ///< the first wave has been asked for
    float lastFight = 0;               ///< when somebody came or was hit
    Handle<SceneObject> levelDesign;   ///< holds the places that were made for this battle
    List<Handle<RovivuBase>> byDistance;
};

/// The special rule of the battle that runs; none outside of battles.
inline SpecialMissionType SpecialMission() {
    const Handle<Gameplay> battle = Gameplay::instance();
    return battle ? battle->specialMissionType : SpecialMissionType::NONE;
}

}  // namespace QProject
