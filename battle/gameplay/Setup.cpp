/*
 * Prepares a battle, starts it and drives it frame by frame. Init runs once per scene and stores
 * the spawn and way points as defaults. Each battle then passes through InitBattleData,
 * InitRovivuWaves and StartInitBattle, in the order seen in Replay: the first sets currBattle,
 * missionID and the spawn version, the second reads the zombie rows by them, and the third loads
 * the waves and starts the clocks. From then on frame() moves the rage, the challenge and the
 * zombies' priorities, while the count-down routines can end a farm or raid battle by time.
 */
#include <algorithm>

#include "battle/BattleEvent.h"
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/player/camera/DirectionLine.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/scene/markers/HoleGeneratedManager.h"
#include "battle/scene/markers/NavMeshLinkManager.h"
#include "battle/scene/objects/BeaconManager.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/scene/objects/Tanks.h"
#include "battle/scene/objects/TargetObject.h"
#include "battle/scene/objects/Victim.h"
#include "battle/scene/weather/WeatherManager.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/FlameMatOnRovivuManager.h"
#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigSpecialMission.h"
#include "config/positions/ConfigPlayerPosition.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QDefine.h"
#include "core/device/DeviceInfo.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Queries.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/weapons/DamageLog.h"
#include "data/weapons/GunOrder.h"
#include "data/weapons/GunSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/drawing/Light.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/RetryBoostController.h"
#include "flow/battle/TowerInfoView.h"
#include "meta/quests/QuestManager.h"
#include "tools/TestLevelDesignUGUI.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr int kSpawnsOfSecondTable = 1;  // values of BattleConfig::SpawnV2
constexpr int kSpawnsByLevelDesign = 2;
constexpr std::string_view kBeaconBattle = "C";  // BattleConfig::type

/// The caps of gifts vary a little from battle to battle.
int VariedLimit(int limit, int percent) {
    // With a limit of 200 and 10 percent, a draw of 95 gives 190. The division is done last and in
    // integers, so a fraction is dropped.
    return limit * gameRandom().range(100 - percent, 100 + percent) / 100;
}

void SetTotalDamage(const std::shared_ptr<SpAb>& ability, double damage) {
    if (ability && ability->fireSpABConfig) ability->fireSpABConfig->totalDam = damage;
}

}  // namespace

Handle<Gameplay> Gameplay::instance() {
    return world().first<Gameplay>();
}

// --- Creation ---------------------------------------------------------------------------------------------

void Gameplay::created() {
    // Registered before the test for the system, so that destroyed() can remove the handler
    // without asking whether Init ran.
    QSystem::Events().AddEventHandler<&Gameplay::OnRovivuHurt>(this);
    if (QSystem::instance()) Init();  // a scene that is opened by itself, to save its ground, has no battle
}

void Gameplay::destroyed() {
    // The handler is bound to this object and must not outlive it.
    QSystem::Events().RemoveEventHandler<&Gameplay::OnRovivuHurt>(this);
}

void Gameplay::Init() {
    system = QSystem::instance();
    maxSpawnRovivu = curSpawnedRovivu = num_corpses = GetNewMaxRovivu();
    _toStartNextWaveRatio = {{BattleDifficulty::Easy, 0.7f}, {BattleDifficulty::Normal, 0.7f},
                             {BattleDifficulty::Hard, 0.7f}, {BattleDifficulty::Hell, 0.65f},
                             {BattleDifficulty::RIP, 0.6f},  {BattleDifficulty::Boss, 1.0f},
                             {BattleDifficulty::Bonus, 0.7f}};
    _flameMatOnRovivuManager = std::make_shared<FlameMatOnRovivuManager>();
    InitRaidbossSpawnPoints();
    // Copied after InitRaidbossSpawnPoints, so that its changes to the points belong to the
    // defaults. ResetBattle puts these copies back before each battle.
    rovivuSpawnPointsDefault = rovivuSpawnPoints;
    rovivuWayPointsDefault = rovivuWayPoints;
    for (const std::string& path : missingComponent) {
        if (!path.empty()) world().copy(load<SceneObject>(path));
    }
    system->Init();
    // Gathered after the missing components were copied into the world, so that windows among them
    // are found too. GetWindowInRange searches this list.
    windows = world().all<ObjWindow>();
}

// --- Which battle is played -------------------------------------------------------------------------------

/// What an earlier run of the same battle has left.
void Gameplay::ResetBattle() {
    // Routines stop before anything is reset, otherwise a count-down or a spawn of the earlier run
    // would go on working with the new values.
    stopRoutines();  // spawning, count-downs and the rest between two waves
    onField.clear();
    hasBegun = showwingame = Showlosegame = isKilledBoss = forceStop_Spawn = false;
    canSpawn_NextWave = true;
    currRovivuActive = currRovivuAlive = currentRovivuDestroyed = 0;
    // These totals must be empty, because ReadMission adds each row to what it finds for the wave.
    _totalHpPerWave.clear();
    _trackDmgPerWave.clear();
    maxSpawnRovivu = GetNewMaxRovivu();
    rovivuSpawnPoints = rovivuSpawnPointsDefault;
    rovivuWayPoints = rovivuWayPointsDefault;
    rovivuEggs.clear();
    if (levelDesign) destroy(levelDesign);
    if (const auto holes = HoleGeneratedManager::Instance()) holes->Clear();
    currentRovivuServantState = RovivuServant::None;
    zombiesState = eRovivusState::None;
}

void Gameplay::InitBattleData() {
    ResetBattle();
    missionPlayedTime = 0;
    QuestManager::ResetQuestBattle();
    SystemState& state = system->state;
    state.endBattle = false;
    if (state.player && state.player->gun) state.player->gun->inBattleChangeGunCounter = 0;
    state.listBosses.clear();
    // This list and the six after it run in parallel, one index for each zombie. They have to be
    // emptied together, as AddRovivu appends to all seven.
    listRovivuBattle.clear();
    listRovivuMoveSpeed.clear();
    listRovivuAction.clear();
    listRovivuSpawnImmediatelyCheck.clear();
    listRovivuHighligh.clear();
    listRovivuBaseScore.clear();
    listRovivuIsBonus.clear();

    // Comes before the other choices, since they all read currBattle.
    ChooseBattle();
    ChooseGiftLimits();
    ChooseSpecialMission();
    if (system->missiontype() == MissionType::Normal) {
        playerMovingRecords =
            ConfigManager::instance().configPlayerMoving()->GetConfigsById(currBattle->missionID);
    }
    missionID = currBattle->missionID;
    if (missionID == 0) {
        // Mission 0 stands for a random one from the daily bonus range. The draw goes to the
        // member missionID alone; currBattle keeps its 0.
        missionID =
            gameRandom().range(QDefine::MIN_IDMISSION_DAILY_BONUS, QDefine::MAX_IDMISSION_DAILY_BONUS);
    }
    ChooseSpawnVersion();

    // Sent once the battle, its caps, its special rule and its spawn version are settled, so that
    // handlers can read them.
    QSystem::Events().HandleEvent(BattleInitEvent());
    if (system->segments.ChallengeModeActivated() && system->MissionTypeChallangeMode()) {
        NewChallengeModeHealthRate = 1;
    } else {
        system->segments.SetBattleUseChallengeMode(currBattle->battleInfoID, false);
    }
    system->damageLog.BeginDamageLog();
    // The attackers noted in the earlier run would otherwise still be preferred as drone targets.
    AttackingPlayerRovivu.clear();
    RetryBoostController::UpdateBoost();
    const bool hasBeacons = currBattle->type == kBeaconBattle;
    state.SubMissionType = hasBeacons ? SubMissionType::Pylon : SubMissionType::None;
    if (hasBeacons) BeaconManager::Init(currBattle);
}

void Gameplay::ChooseBattle() {
    switch (const MissionType mode = system->missiontype()) {
        case MissionType::FarmMode:
            // A farm has a single row under id 0, the tower uses its current floor as id, and the
            // other modes use the mission the player has selected.
            currBattle = system->GetConfigByID(0, mode);
            break;
        case MissionType::Extreme:
            currBattle = system->GetConfigByID(TowerInfoView::CurTower(), mode);
            break;
        default:
            currBattle = system->GetConfigByID(system->GetCurMissionSelect().battleInfoID, mode);
            break;
    }
    // The raid decides who is fought in its battle.
    const bool isRaid =
        system->missiontype() == MissionType::RaidBoss || system->missiontype() == MissionType::RaidBoss_QV2;
    // Written into the battle's row itself. Without raidbossInfo the boss named in the row stays.
    if (isRaid && system->state.raidbossInfo) currBattle->bossID = system->state.raidbossInfo->bossId;
    currMission = Shared<MisssionInfo>::make(system->GetCurMissionSelect());
}

void Gameplay::ChooseGiftLimits() {
    // The order decides: a central boss outranks a raised reward, which outranks the row's own
    // difficulty. A hard battle with biasReward 2 therefore counts as Bonus.
    if (IsCentralBossMission()) {
        _battleDif = BattleDifficulty::Boss;
    } else if (currBattle->biasReward > 1) {
        _battleDif = BattleDifficulty::Bonus;
    } else {
        _battleDif = BattleDifficulty(currBattle->difficultInfo);
    }
    // The row is found by the name of the enum value, so the table and the enum have to use the
    // same spelling.
    giftRewardLimit = ConfigManager::instance().ConfigGiftRewardLimit()->GetConfig(enumName(_battleDif));
    // Without a row both caps are 0, and CanAddItemDrop then refuses each positive amount of money
    // or tokens.
    cashLimit = giftRewardLimit ? VariedLimit(giftRewardLimit->Cash, giftRewardLimit->RdPercent) : 0;
    tokenLimit = giftRewardLimit ? VariedLimit(giftRewardLimit->Token, giftRewardLimit->RdPercent) : 0;
}

void Gameplay::ChooseSpecialMission() {
    constexpr int kBattlesWithNotice = 3;
    specialMissionType = SpecialMissionType::NONE;
    system->userData.countBattleInit = kBattlesWithNotice;
    for (const SpecialMissionType type : enumValues<SpecialMissionType>()) {
        const bool isRule = type != SpecialMissionType::NONE && type != SpecialMissionType::COUNT;
        // The rule is recognised by comparing the battle's type with the enum names. NONE and
        // COUNT are left out, so that a row with one of those words does not turn into a rule.
        if (isRule && enumName(type) == currBattle->type) specialMissionType = type;
    }
    specialMissionRecord = ConfigManager::instance().configSpecialMission()->GetConfigById(currBattle->type);
}

void Gameplay::ChooseSpawnVersion() {
    UseSpawnRovivuVersion = 0;
    UsePhysicObjects = false;
    UseChallenge = false;
    // Other missions keep version 0, with physics objects and the challenge switched off.
    if (!system->MissionTypeChallangeMode()) return;

    const auto links = NavMeshLinkManager::Instance();
    // Level design brings its own spawn points. Every other value of SpawnV2 uses the default
    // links, and a value that is neither 1 nor 2 leaves the version at 0.
    if (currBattle->SpawnV2 == kSpawnsByLevelDesign) {
        UseSpawnRovivuVersion = kSpawnsByLevelDesign;
        InitSpawnPointV3();
    } else {
        if (currBattle->SpawnV2 == kSpawnsOfSecondTable) UseSpawnRovivuVersion = kSpawnsOfSecondTable;
        if (links) links->ActiveNavMeshLinksDefault(true);
    }
    UseChallenge = true;
    UsePhysicObjects = currBattle->PhysicObjects == 1;
    SetupChallengeChecker(currBattle->ChallengeId);
}

void Gameplay::SetupChallengeChecker(std::uint16_t challengeId) {
    // A fresh checker drops the progress of the battle before. It stays in that state if the id
    // has no row.
    challengeChecker = {};
    // The trial of a special gun ignores the challenge id and takes its survival goal from the
    // battle's base hit points.
    if (system->missiontype() == MissionType::TrialSpecialGun) {
        challengeChecker.SetUpChallengeSurvival(int(currBattle->baseHP));
        return;
    }
    if (const auto row = ConfigManager::instance().configChallengeMission()->GetConfigByID(challengeId)) {
        challengeChecker.Init(*row);
    }
}

// --- Its zombies ------------------------------------------------------------------------------------------

void Gameplay::InitRovivuWaves() {
    listConfigMissionRecord.clear();
    eggsRecords.clear();
    numberWaveBattle = 0;
    if (system->missiontype() != MissionType::FarmMode) ReadMission();  // a farm has nothing but its boss
    // When no rows were read, the counts and the wave index keep their values, but the total below
    // is still calculated.
    if (!listConfigMissionRecord.empty()) {
        currRovivuActive = currRovivuAlive = 0;
        activeRovivuCounts.clear();
        liveRovivuCounts.clear();
        InitListIndex();
        // No wave has begun yet. frame() and GetCrtWaveAvoidNegative() raise the index to 0.
        currWaveBattle = -1;
    }
    CalculateAllRovivuBattle();
}

namespace {

/// In the player's own room it is one of the mode's own missions, of five waves.
Shared<ConfigMission::RowList> RowsOf(int& mission, MissionType mode, int spawnVersion) {
    constexpr int kFirstWave = 1, kLastWave = 5;
    ConfigManager& tables = ConfigManager::instance();
    if (mode == MissionType::AR)
        return tables.configARMission()->GetConfigARMission(kFirstWave, kLastWave, mission);
    if (mode == MissionType::RaidBoss_QV2) return tables.configMissionRaidboss()->GetConfigByMission(mission);
    // The remaining modes share tables that differ by spawn version, so ChooseSpawnVersion must
    // have run before.
    return tables.GetConfigMission(spawnVersion)->GetConfigByMission(mission);
}

}  // namespace

void Gameplay::ReadMission() {
    const auto rows = RowsOf(missionID, system->missiontype(), UseSpawnRovivuVersion);
    if (!rows) {
        log::error(format("Mission {0} has no zombies", missionID));
        return;
    }
    if (UseSpawnRovivuVersion == kSpawnsByLevelDesign) {
        const auto eggs = ConfigManager::instance().configMissionV3()->GetEggConfigByMission(missionID);
        if (eggs) eggsRecords = *eggs;
    }
    // The last row gives the number of waves, which requires the rows to be ordered with the
    // highest wave at the end.
    numberWaveBattle = rows->last()->Wave;
    // The factor can raise hit points but not lower them: 0.5 becomes 1, while 1.5 stays.
    _battlBiasHealth = std::max(currBattle->biasHealthRovivu, 1.0);
    const Shared<ConfigRovivu> rovivus = system->GetConfigRovivu();
    for (const Shared<ConfigMissionRecord>& row : *rows) {
        const Shared<RovivuRecord> rovivu = rovivus->GetRovivuRecord(row->IDRovivu);
        if (!rovivu) {
            log::error(format("Mission {0} has the unknown zombie {1}", missionID, row->IDRovivu));
            // The whole row is skipped, so an unknown zombie adds neither to the list of records
            // nor to the wave's hit points.
            continue;
        }
        listConfigMissionRecord.add(row);
        // A factor of 1.5, 200 hit points and 4 zombies add 1200 to the wave. Several rows of one
        // wave add up.
        _totalHpPerWave.set(row->Wave, _totalHpPerWave.get(row->Wave) +
                                           _battlBiasHealth * double(rovivu->totalHP) * row->Number);
        _trackDmgPerWave.set(row->Wave, 0);
        // A row with Number 3 gives three equal entries, one for each zombie to be spawned.
        for (int i = 0; i < row->Number; ++i) AddRovivu(rovivu, *row);
    }
}

void Gameplay::AddRovivu(const Shared<RovivuRecord>& rovivu, const ConfigMissionRecord& row) {
    // Every list gets exactly one entry here. Leaving one out would shift its index against the
    // others for all later zombies.
    listRovivuBattle.add(rovivu);
    listRovivuMoveSpeed.add(row.Speed);
    listRovivuAction.add(row.strAction);
    listRovivuSpawnImmediatelyCheck.add(row.spawnImmediately);
    listRovivuHighligh.add(row.highlightColor);
    listRovivuBaseScore.add(row.baseScore);
    listRovivuIsBonus.add(row.bonusForAR == 1);
}

void Gameplay::InitListIndex() {
    // Without spawn points the indices of before are kept.
    if (rovivuSpawnPoints.empty()) return;
    indexPositions.clear();
    // Three spawn points give 0, 1 and 2.
    for (int i = 0; i < rovivuSpawnPoints.size(); ++i) indexPositions.add(i);
}

// --- It begins --------------------------------------------------------------------------------------------

void Gameplay::StartInitBattle() {
    QuestManager::ProcessOneTimeOffer();
    system->SetIsWin(false);
    timelogzombie = 0;
    countZb = 0;
    if (TestLevelDesignUGUI::IsRunning()) TestLevelDesignUGUI::PrepareBattle(currBattle->difficultInfo);
    // The count-downs started here wait for their start flag, so it does no harm that the waves
    // are not loaded yet.
    InitModeCountDown();

    // The HUD is shown before the waves are loaded. It is looked up again further down, because
    // showing it need not have created it at once.
    if (!MainUIEvent::instance()) GuiManager::Show(GuiManager::Instance()->mainUIController);
    if (IsBossMode()) {
        LoadWaveBoss();
    } else {
        LoadWaveNormal();
    }
    if (const auto hud = MainUIEvent::instance()) hud->SetProgressVisible(!IsCentralBossMission());

    InitFireAbilities();
    // The three gift lists start empty, so that sums and caps count this run alone.
    totalReward.clear();
    itemDrops.clear();
    waveRewards.clear();
    system->state.battleStart = TimeScaleManager::ScaledTime();
    system->state.battleDuration = 0;
    system->StartRecordFps();
    SetupEnvironmentFx();
    SetupBlockerConfig();
    if (system->missiontype() == MissionType::Normal) Tanks::Place(*currBattle);
}

void Gameplay::Replay() {
    // Zombies of the earlier run leave the pool before the lists and counts are built anew.
    system->RovivuPool()->DeSpawnAll();
    InitBattleData();
    InitRovivuWaves();
    StartInitBattle();
    // Cleared when the new battle stands. While it is set, frame() treats the game as ended and a
    // count-down leaves its loop.
    system->state.isGameEnded = false;
    if (system->state.player) system->state.player->Replay();
    SpawnRovivuImmediately();
    ShowGuiCooldown();
}

void Gameplay::InitModeCountDown() {
    const MissionType mode = system->missiontype();
    if (mode == MissionType::FarmMode) {
        // The flag is lowered before the routine starts, which makes the routine wait until it is
        // raised again.
        FarmModeManager::startCountDown() = false;
        start(IECountDown_FarmMode());
        return;
    }
    if (mode != MissionType::RaidBoss && mode != MissionType::RaidBoss_QV2) return;
    if (mode == MissionType::RaidBoss_QV2) {
        start(IECountDown_RaidBoss_QV2());
    } else {
        RaidBossController::Reset();
        // The plain raid has no clock here. Its boss gets hit points by missionID, which
        // InitBattleData must have set.
        RaidBossController::InitRovivuHP(missionID);
    }
}

namespace {

/// Who lives to the end of a count-down has won.
void EndByClock(Gameplay& battle) {
    QSystem& system = *QSystem::instance();
    system.state.isGameEnded = system.state.endBattle = true;
    const bool survives = system.state.player && system.state.player->curHP() > 0;
    // A result that already stands is kept. Otherwise hit points above 0 decide, and this is
    // stored before Win() runs. A missing player counts as not surviving.
    if (!battle.HasOutcome()) system.SetIsWin(survives);
    battle.Win();
}

/// The truck gets away from who has done nothing to it.
void EndHijack(Gameplay& battle) {
    // Some damage, or a result that already stands, leads to the usual end by the clock. Only a
    // truck that was not hurt at all means a loss.
    if (battle.HasOutcome() || FarmModeManager::DamageDealt() > 0) return EndByClock(battle);
    QSystem::instance()->SetIsWin(false);
    battle.Lose();
}

}  // namespace

Routine Gameplay::IECountDown_FarmMode() {
    while (!FarmModeManager::startCountDown()) co_await nextFrame();
    // A reference to the shared counter, so each second taken off is seen by whoever else reads
    // it.
    float& secondsLeft = FarmModeManager::farmMode_CountDownTime();
    // The loop also ends when the game is over before the time is; EndHijack then finds the
    // outcome and does not replace it.
    while (!system->state.isGameEnded && secondsLeft > 0) {
        // Counted down before the wait, so a start at 3 gives three waits and ends when the third
        // second has passed.
        secondsLeft -= 1;
        co_await seconds(1);
    }
    EndHijack(*this);
}

Routine Gameplay::IECountDown_RaidBoss_QV2() {
    while (!RaidBossManager_QV2::startCountDown()) co_await nextFrame();
    float& secondsLeft = RaidBossManager_QV2::raidBoss_TimeCountDown();
    while (!system->state.isGameEnded && secondsLeft > 0) {
        // The clock stands still while the boss is immune. This is looked at once per round, so
        // immunity that begins within a second takes effect at the next one. Without a boss the
        // clock runs.
        const auto isImmune = [this] { return system->boss() && system->boss()->isImmune(); };
        while (isImmune()) co_await nextFrame();
        secondsLeft -= 1;
        co_await seconds(1);
    }
    EndByClock(*this);
}

/// Fire burns as strongly as the player shoots. The abilities' rows outlive the battle, so each one sets
/// them.
void Gameplay::InitFireAbilities() {
    const Handle<PlayerController> player = system->state.player;
    if (!player) return;
    SetTotalDamage(player->spAbFireEnvir, currBattle->FuelDamage);
    if (system->gunOrder.GetStrongerGunCMv2())
        SetTotalDamage(player->spAbFire, GunSystem::Instance()->GetFirePower() * MAX_GRENADE_DMG_BY_GUN);
}

// --- The scene --------------------------------------------------------------------------------------------

void Gameplay::SetupEnvironmentFx() {
    const int level = int(DeviceInfo::instance().performanceLevel);
    // At level 1 with three effects, the first two are switched on and the third off. A level
    // beyond the list leaves the effects as the scene has them.
    if (level < environmentFx.size()) {
        for (int i = 0; i < environmentFx.size(); ++i) {
            if (environmentFx[i]) environmentFx[i]->setActive(i <= level);
        }
    }
    TurnSceneLights();
}

/// The light falls as it suits the place where the player stands.
void Gameplay::TurnSceneLights() {
    List<Handle<SceneObject>> suns;
    for (const Handle<Light>& light : world().all<Light>()) {
        // Lamps and other lights with a place of their own are not turned.
        if (light->kind == LightKind::Directional) suns.add(&light->object());
    }
    const auto turnTo = [&](float yaw) {
        for (const Handle<SceneObject>& sun : suns) {
            const Vector3 angles = sun->eulerAngles();
            // Only the yaw changes; pitch and roll stay as the scene set them.
            sun->setEulerAngles({angles.x, yaw, angles.z});
        }
    };
    ConfigManager& tables = ConfigManager::instance();
    // The level's angle is applied first, and a record for the player's place, if there is one,
    // overrides it below.
    if (UseSpawnRovivuVersion == kSpawnsByLevelDesign) {
        const auto level =
            tables.ConfigLevelInfo()->FirstWith(&ConfigLevelInfoRecord::Mission, currBattle->missionID);
        const List<std::string> angles =
            level ? split(level->PlayerEulerAngle, ';', EmptyPieces::Drop) : List<std::string>();
        // The second piece is the yaw: "10;90;0" turns the lights to 90. With fewer than two
        // pieces nothing turns, and an unreadable number counts as 0.
        if (angles.size() > 1) turnTo(parseOr(angles[1], 0.0f));
    }
    const auto place = tables.configPlayerPos()->GetConfigBySceneId(int(system->state.curSceneID),
                                                                    system->GetPlayerPosIndex());
    // Without a record the lights keep the direction they have by now.
    if (!place) return;
    // A rotation given for the light replaces all three angles, otherwise the lights take the
    // player's yaw.
    if (const std::optional<Vector3> rotation = place->GetModifiedLightRot()) {
        for (const Handle<SceneObject>& sun : suns) sun->setEulerAngles(*rotation);
    } else {
        turnTo(place->PlayerY);
    }
}

/// "teleport:Name:...|..."
void Gameplay::SetupBlockerConfig() {
    for (const std::string& part : split(currBattle->gift, '|')) {
        const List<std::string> fields = split(part, ':');
        // Parts that begin with another word are passed over.
        if (fields.first() == "teleport") HandleBlockerTeleport(fields);
    }
}

void Gameplay::DestroySomeObject() {
    WeatherManager::DestroyWeather();
    SystemState& state = system->state;
    // Unloading needs the player object, so it happens before the objects are destroyed.
    if (state.player) state.player->UnLoad();
    for (const Handle<PlayerController>& player : state.players) {
        if (player) destroy(&player->object());
    }
    if (state.player) destroy(&state.player->object());
    state.players.clear();
    if (const auto links = NavMeshLinkManager::Instance()) links->DestroyNavMeshLinks();
    if (const auto holes = HoleGeneratedManager::Instance()) holes->Clear();
    // Comes last, because this is the object that carries the battle itself and the lines above
    // still use its members.
    destroy(&object());
}

// --- Every frame ------------------------------------------------------------------------------------------

void Gameplay::frame() {
    // The system is null in a scene that was opened by itself, where Init did not run.
    if (!system || !system->state.isGameStarted || CutSceneManager::isPlayingCutScene()) return;
    // Unscaled time is used so that slow motion does not shorten the mission's time. Cut scenes do
    // not count, as they return above.
    if (!system->IsGameEnd()) missionPlayedTime += TimeScaleManager::UnScaleDeltaTime();
    // Target missions have no zombies, so they leave before the work on waves, rage and
    // priorities.
    if (IsTargetMission()) return UpdateSpawnTargetObject();
    if (system->IsGameEnd()) return _flameMatOnRovivuManager->OnBattleEnd();

    constexpr float kPriorityInterval = 0.1f;  // at normal speed this is every frame
    // The time scale is subtracted, not seconds. At scale 1 the interval is used up in each frame;
    // at 0.02 it lasts about five frames, which saves sorting during slow motion.
    interval -= TimeScaleManager::TimeScale();
    if (interval <= 0) {
        interval = kPriorityInterval;
        UpdateRovivuAgentPriority();
    }
    // The index may still be -1 before the first wave, so it is raised before the updates below.
    currWaveBattle = std::max(currWaveBattle, 0);
    UpdatePower();
    UpdateRovivuServant();
    if (UseChallenge) UpdateChallengeObjective();
    EndStandstill();
    EndHeldUpWave();

    if (TestLevelDesignUGUI::IsRunning() && TimeScaleManager::ScaledTime() > timelogzombie) {
        timelogzombie = TimeScaleManager::ScaledTime() + kSecondsBetweenLogs;
        LogRovivuByTime();
    }
    _flameMatOnRovivuManager->Update();
}

/// Who is nearer to its target goes first.
void Gameplay::UpdateRovivuAgentPriority() {
    constexpr int kFirstPriority = 51;
    byDistance.clear();
    byDistance.addRange(system->RovivuPool()->zombiesSpawned);
    // Emptied handles must go first, since the comparison reads through both sides.
    byDistance.removeWhere([](const Handle<RovivuBase>& rovivu) { return !rovivu; });
    std::sort(
        byDistance.begin(), byDistance.end(), [](const Handle<RovivuBase>& a, const Handle<RovivuBase>& b) {
            // The uuid settles equal distances, so that zombies at the same distance do not swap
            // priorities from frame to frame.
            return std::pair(a->curDistanceToTarget, a->uuid) < std::pair(b->curDistanceToTarget, b->uuid);
        });
    int priority = kFirstPriority;
    // Distances of 3, 7 and 9 get the priorities 51, 52 and 53.
    for (const Handle<RovivuBase>& rovivu : byDistance) rovivu->SetAgentPriority(priority++);
}

void Gameplay::LogRovivuByTime() {
    TestLevelDesignUGUI::LogRovivuByTime(system->RovivuPool()->GetRovivuOnScreen());
}

/// The rage: everything but the player slows down, until its time is up or nobody is left to aim at.
void Gameplay::UpdatePower() {
    constexpr float kSlowCamera = 0.02f;
    constexpr float kImmortalSeconds = 6.5f;
    if (zombiesState == eRovivusState::None) return;
    const Handle<PlayerController> player = system->state.player;
    if (!player) return;
    // The rage passes from BeginSlow through SlowMotion to Nomal and back to None, with at most
    // one change per frame.
    switch (zombiesState) {
        case eRovivusState::BeginSlow:
            // The old turn, target and stone are dropped, so that AutoFindTarget begins with a
            // fresh choice.
            turning.stop();
            target = nullptr;
            stone = nullptr;
            player->Immortal(kImmortalSeconds);
            player->PlayerPow();
            currentTimePow = 0;
            zombiesState = eRovivusState::SlowMotion;
            SlowMotionRovivu();
            player->cameraAnim->UpdateSpeed(kSlowCamera);
            break;
        case eRovivusState::SlowMotion:
            // The clock of the rage stands still while the gun rests, so that pause costs no rage
            // time.
            if (!player->IsGunResting()) currentTimePow += TimeScaleManager::ScaleDeltaTime();
            if (currentTimePow >= timePow) {
                currentTimePow = 0;
                zombiesState = eRovivusState::Nomal;
                DirectionLine::VelocityEffectMod() = 1;
            }
            // With nobody left to aim at, the time is filled up and the next frame ends the rage.
            if (!AutoFindTarget()) currentTimePow = timePow;
            break;
        default:
            // All zombies on the field are released, whichever wave they belong to, before the
            // state returns to None.
            for (const Handle<RovivuBase>& rovivu : onField) {
                if (rovivu) rovivu->ResumeSlowMotion();
            }
            player->PlayerUnPow();
            player->cameraAnim->UpdateSpeed(1);
            currentTimePow = 0;
            zombiesState = eRovivusState::None;
            break;
    }
}

void Gameplay::FreezeBattle() {
    // Spawning stops first, because PauseAllRovivu reaches only the zombies already in the pool's
    // list.
    StopAllSpawnRovivuCoroutine();
    PauseAllRovivu();
    for (const Handle<PlayerController>& player : system->state.players) {
        if (player) player->isPaused = true;
    }
}

// --- Questions --------------------------------------------------------------------------------------------

int Gameplay::CurrBattleInfoID() const {
    return currMission->battleInfoID;
}

int Gameplay::GetCrtWaveAvoidNegative() {
    currWaveBattle = std::max(currWaveBattle, 0);
    return currWaveBattle;
}

bool Gameplay::IsCentralBossMission() const {
    return theme::Queries::IsCentralBossMission(currBattle);
}

bool Gameplay::IsWaveBasedBossMission() const {
    return system->queries.IsWaveBasedBossMission(currBattle);
}

bool Gameplay::IsBossMode() const {
    return IsCentralBossMission() || system->IsBeaconMode();
}

/// Shooting at targets; no zombies.
bool Gameplay::IsTargetMission() const {
    const MissionType mode = system->missiontype();
    return mode == MissionType::CrossbowEventTrialTarget || mode == MissionType::CrossbowEventTrialBullseye;
}

bool Gameplay::IsLastWave() const {
    // With five waves, index 4 is the last. A central boss mission counts as its last wave at
    // every index, and without waves the answer is otherwise false.
    return IsCentralBossMission() || (!gamePlayWaves.empty() && currWaveBattle + 1 == gamePlayWaves.size());
}

float Gameplay::MaxDmgFromGrenade() const {
    constexpr int kLastEasyMission = 99;
    // Mission 99 still gives a third, mission 100 gives 0.2. Without a battle the answer is a
    // third as well.
    return currBattle && currBattle->missionID > kLastEasyMission ? 0.2f : 1 / 3.0f;
}

Handle<Victim> Gameplay::FindVictim(std::string_view name) const {
    // Victims that are gone leave empty handles in the list, so each one is tested before its name
    // is read.
    const Handle<Victim>* found =
        victims.find([&](const Handle<Victim>& victim) { return victim && victim->Name == name; });
    return found ? *found : nullptr;
}

// ChooseSpecialMission compares these names with the type in the battle's row, so renaming a value
// here cuts it off from its rows.
DESCRIBE_ENUM(SpecialMissionType, NONE, TELEPATHY_OF_PAIN, PLEASURE_FROM_PAIN, TIT_FOR_TAT, THE_CURSED_BOND,
              OVER_NURTURED, ACCELERATED_BULLETS, INTOXICATED, WHY_WE_CARRY_2_GUNS, COUNT);
DESCRIBE_ENUM(ChallengeType, ClearTheMap, Survive, KillRovivuByType, KillAnyRovivu, FindAndKill, Protect,
              KillRovivuAsMostAsPossible);

DESCRIBE(Gameplay, Component) {
    FIELDS(rovivuSpawnPoints, rovivuWayPoints, missingComponent, environmentFx, Smoke3, targetObjects,
           MAX_GRENADE_DMG_BY_GUN, timePow);
}

}  // namespace QProject
