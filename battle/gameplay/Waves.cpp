/*
 * Turns the rows of a battle's mission into waves, gives their zombies bodies from the pool and
 * keeps the battle moving until a wave is over. CalculateAllRovivuBattle has to run first: it
 * fills gamePlayWaves and sets in maxSpawnRovivu how many of a kind may be made ready.
 * LoadWaveNormal then goes through those waves and takes bodies up to that limit, and
 * StartWaveNormal starts the spawning of the current one. Wave numbers in the mission rows begin
 * at 1, while currWaveBattle is an index from 0. Zombies that are skipped are counted as
 * destroyed, so that the number left in the battle still reaches zero.
 */
#include <algorithm>
#include <utility>

#include "battle/Gameplay.h"
#include "battle/hud/screens/GuiWaveCompletedEvent.h"
#include "battle/room/RoomMission.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/missions/ConfigMission.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "config/zombies/ConfigRovivu.h"
#include "config/zombies/ConfigRovivuEgg.h"
#include "core/TimeScaleManager.h"
#include "core/device/DeviceInfo.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/ClassInfo.h"
#include "engine/pool/Pool.h"
#include "services/analytics/FirebaseManager.h"
#include "tutorial/QTutorialManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/kinds/special/RovivuEgg.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

constexpr int kMostOnField = 20;
constexpr int kMostOnFieldOfWeakDevices = 8;
constexpr int kExplorers = 15;  // at least so many are free when the battle begins

/// So few waves' seconds are left for a player who is ten times stronger than the battle suggests.
constexpr float kShortestDelay = 0.25f;
constexpr double kStrongestRatio = 10;

}  // namespace

// --- The challenge ----------------------------------------------------------------------------------------

void ChallengeChecker::Init(const ConfigChallengeMissionRecord& row) {
    // The one count of the row fills both the seconds to survive and the target to reach; which of
    // them matters depends on the challenge type.
    KillRovivuByType = KillRovivu = 0;
    SurviveTime = CountTarget = float(row.count);
    challengeType = ChallengeType(row.challengetype);
    killRovivuType = RovivuModel(row.rovivu);
    victimNameId = row.victimenameid;
    failedCondition = ChallengeFailedCondtion(row.failedcondition);
    failedParam = row.failedconditionparam;
}

// Changes only the time and the type. Counters, target and failure condition stay as they were, so
// a call to Init after this one would replace both values again.
void ChallengeChecker::SetUpChallengeSurvival(int seconds) {
    SurviveTime = float(seconds);
    challengeType = ChallengeType::Survive;
}

// --- Building the waves -----------------------------------------------------------------------------------

void Gameplay::CalculateAllRovivuBattle() {
    // The old waves go first, so a second call builds the list anew instead of appending to it.
    // The reserve comes last because it counts the zombies of the finished waves.
    gamePlayWaves.clear();
    const float delayFactor = DelayFactor();
    for (int number = 1; number <= numberWaveBattle; ++number)
        gamePlayWaves.add(BuildWave(number, delayFactor));
    ReserveRovivus();
}

/// Strong players needn't wait as long, where the level design sets the pace.
float Gameplay::DelayFactor() const {
    const bool isDesigned = UseSpawnRovivuVersion == 2 && system->missiontype() == MissionType::Normal;
    const double suggested =
        currBattle->SuggestPower > 0 ? currBattle->SuggestPower : currBattle->suggestGunPower;
    const double power = isDesigned ? GunSystem::Instance()->GetFirePowerUI() : 0;
    // Without a known power on both sides there is no ratio to build, and the delays stay as
    // authored.
    if (power <= 0 || suggested <= 0) return 1;
    const double ratio = std::clamp(power / suggested, 1.0, kStrongestRatio);
    // Falls in a straight line from 1 at equal power to 0.25 at ten times the power. With 4000
    // against a suggested 1000 the ratio is 4, which gives 1 - 0.75 * 3 / 9 = 0.75. A weaker
    // player is clamped to ratio 1 and so never waits longer than authored.
    return float(1 - (1 - kShortestDelay) * (ratio - 1) / (kStrongestRatio - 1));
}

// Gathers the rows of one wave, whose number counts from 1. The zombies keep the order of the
// rows, and their index leads into the lists that hold all zombies of the battle.
Shared<GPWave> Gameplay::BuildWave(int number, float delayFactor) const {
    const int mostOnField = DeviceInfo::IsLowProfile() ? kMostOnFieldOfWeakDevices : kMostOnField;
    auto wave = Shared<GPWave>::make();
    int rowBegin = 0;  // in the lists of the battle's zombies
    for (const Shared<ConfigMissionRecord>& row : listConfigMissionRecord) {
        const int first = rowBegin;
        // Moves on for rows of other waves too, hence before the test below. With a row of 3
        // zombies for wave 1 and one of 2 for wave 2, the second wave gets the indexes 3 and 4;
        // counting only matching rows would give it 0 and 1.
        rowBegin += row->Number;
        if (row->Wave != number) continue;
        // If several rows belong to the wave, the last one decides. At least 1 is allowed, or
        // nobody could ever come.
        wave->maxRovivus = std::clamp(int(row->maxRovivus), 1, mostOnField);
        // Only the first wait of a row is shortened, not the gaps between its zombies. With a
        // factor of 0.75, a wait of 4 and gaps of 2 seconds they come at 3, 5 and 7. Each row
        // starts its own count from the wave's start.
        float delay = delayFactor * row->timeWaitingSpawn;
        for (int i = 0; i < row->Number; ++i) {
            WaveRovivu zombie;
            zombie.index = first + i;
            zombie.idInMission = row->ID;
            // Needs idInMission, which is set just above, to find the row of the level design.
            if (UseSpawnRovivuVersion == 2) ReadSummonGroup(zombie);
            const bool canFly = IsRovivuCanFly(RovivuModel(listRovivuBattle[zombie.index]->rovivuType));
            // For flying kinds the position names a route or area, so it isn't held against the
            // number of spawn points. Others with a position beyond the list fall back to point 0.
            zombie.spawnPoint = canFly || row->Position < rovivuSpawnPoints.size() ? row->Position : 0;
            zombie.delayTime = delay;
            delay += row->timeDelay;
            wave->zombies.add(zombie);
            wave->rovivuIndexList.add(zombie.index);
            wave->rovivuSpawnPointList.add(zombie.spawnPoint);
        }
    }
    wave->totalAmountRovivu = wave->remainRovivu = wave->zombies.size();
    return wave;
}

/// "...;Summon:2,1;...": group and variant.
void Gameplay::ReadSummonGroup(WaveRovivu& zombie) const {
    const auto row = ConfigManager::instance().configLevelDesignPosition()->FirstWhere(
        [&](const ConfigLevelDesignPositionRecord& each) {
            return each.Mission == missionID && each.ID == zombie.idInMission;
        });
    // A zombie without such a row keeps its defaults and comes with the wave.
    if (!row) return;
    for (const std::string& part : split(row->ExtentData, ';', EmptyPieces::Drop)) {
        if (!contains(part, "Summon")) continue;
        const List<std::string> fields = split(part, ':');
        if (fields.size() < 2) continue;
        const List<std::string> numbers = split(fields[1], ',');
        zombie.Summoned = true;
        zombie.SummonGroup = parseOr(numbers[0], 0);
        // "Summon:2" alone gives group 2 and variant 0. Text that is no number counts as 0 as
        // well.
        zombie.SummonVariant = numbers.size() > 1 ? parseOr(numbers[1], 0) : 0;
    }
}

// --- How many the pool gets ready -------------------------------------------------------------------------

/// For each kind what its largest wave needs, as far as the device can keep them.
void Gameplay::ReserveRovivus() {
    const bool hasBoss = currBattle->bossID != 0;
    const MissionType mode = system->missiontype();
    const bool hasOnlyBoss = mode == MissionType::RaidBoss_QV2 || mode == MissionType::FarmMode;
    // These modes can have a boss and no waves at all. The loop over the waves would then reserve
    // nothing, so the boss's needs are entered here, without the limit for each kind.
    if (gamePlayWaves.empty() && hasOnlyBoss && hasBoss) {
        KindCounts bosses;
        SetBossNumber(bosses);
        for (const auto& [kind, count] : bosses) maxSpawnRovivu.set(kind, count);
    }

    // What the eggs hatch is added to the needs of each wave, as hatched zombies can stand beside
    // any of them.
    KindCounts hatched;
    for (const Shared<ConfigMissionRecord>& egg : eggsRecords) {
        for (const auto& row : ConfigManager::instance().configRovivuEgg()->Get(egg->IDRovivu)) {
            const int kind = system->GetConfigRovivu()->GetRovivuType(row->rovivuId);
            hatched.set(kind, hatched.get(kind) + row->amount);
        }
    }
    for (const Shared<GPWave>& wave : gamePlayWaves) {
        KindCounts needed = hatched;
        if (hasBoss) SetBossNumber(needed);
        for (const WaveRovivu& zombie : wave->zombies) {
            const int kind = listRovivuBattle[zombie.index]->rovivuType;
            needed.set(kind, needed.get(kind) + 1);
        }
        for (const auto& [kind, count] : needed) {
            // The largest wave counts, not the sum. If eggs hatch 2 of a kind and two waves bring
            // 3 and 5, the needs are 5 and 7 and the reserve becomes 7, which the next line cuts
            // to 5 on a weak device.
            maxSpawnRovivu.set(kind, std::max(maxSpawnRovivu.get(kind), count));
            SetMaxRovivuType(RovivuModel(kind));
        }
    }
}

// Has a zero for each kind, up to and including Count, so that a kind which hasn't appeared yet
// has its entry too.
Gameplay::KindCounts Gameplay::GetNewMaxRovivu() {
    KindCounts counts;
    for (int kind = 0; kind <= int(RovivuModel::Count); ++kind) counts.add(kind, 0);
    return counts;
}

// Only lowers the reserve, never raises it. Zombies above it still belong to their wave; they
// merely get no body in advance.
void Gameplay::SetMaxRovivuType(RovivuModel kind) {
    constexpr int kMostOfAKind = 8;
    constexpr int kMostOfAKindOnWeakDevices = 5;
    int& count = maxSpawnRovivu.at(int(kind));
    count = std::min(count, DeviceInfo::IsLowProfile() ? kMostOfAKindOnWeakDevices : kMostOfAKind);
}

int Gameplay::MaxRovivuSpawnInBattle(int kind) const {
    return maxSpawnRovivu.get(kind);
}

bool Gameplay::IsRovivuCanFly(RovivuModel kind) {
    return kind == RovivuModel::Desmodus || kind == RovivuModel::Bat || kind == RovivuModel::Raven;
}

// --- Taking them from the pool ----------------------------------------------------------------------------

void Gameplay::LoadWaveNormal() {
    if (IsTargetMission()) return;
    totalRovivu = 0;
    // The bodies are counted over all waves together, so the count starts from zero once, before
    // the loop. Earlier waves are thus served first, and later ones may find the reserve used up.
    ClearCurSpawnedRovivu();
    for (int wave = 0; wave < gamePlayWaves.size(); ++wave) {
        gamePlayWaves[wave]->rovivuList.clear();
        gamePlayWaves[wave]->zombiesOfBoss.clear();
        for (const WaveRovivu& zombie : gamePlayWaves[wave]->zombies) {
            const double health = listRovivuBaseScore[zombie.index];
            const Shared<RovivuSpawned> spawned = PrepareRovivu(zombie, health, wave);
            gamePlayWaves[wave]->rovivuList.add(spawned);
            // A summoned zombie stands in both lists and shares one record, so a body given to it
            // later is seen through either. It stays in rovivuList to keep that list in step with
            // zombies.
            if (zombie.Summoned) gamePlayWaves[wave]->zombiesOfBoss.add({zombie, spawned});
            totalRovivu += 1;
        }
    }
    LayEggs();
    system->state.rovivuRemainInBattle = totalRovivu;
    FillExplorers();
}

void Gameplay::FillExplorers() {
    if (system->meshPool) system->meshPool->destroyCopies();
    if (system->explorerPool) system->explorerPool->prepare(system->state.explorerPrefab, kExplorers);
}

/// Those beyond the reserve get their body when they come.
Shared<RovivuSpawned> Gameplay::PrepareRovivu(const WaveRovivu& zombie, double health, int wave) {
    auto spawned = Shared<RovivuSpawned>::make();
    const RovivuRecord& row = *listRovivuBattle[zombie.index];
    spawned->rovivuId = row.rovivuId;
    spawned->rovivuType = row.rovivuType;
    spawned->spawnPointIndex = zombie.spawnPoint;
    spawned->rovivuMoveSpeed = listRovivuMoveSpeed[zombie.index];
    spawned->rovivuAction = listRovivuAction[zombie.index];
    spawned->spawnImmediately = listRovivuSpawnImmediatelyCheck[zombie.index] == 1;
    spawned->highlightColor = listRovivuHighligh[zombie.index];
    spawned->baseScore = listRovivuBaseScore[zombie.index];
    spawned->isBonus = listRovivuIsBonus[zombie.index];
    const int kind = row.rovivuType;
    // With a reserve of 5 and 3 corpses the first eight of a kind get a body here; the ninth keeps
    // an empty rovivuTrans.
    if (curSpawnedRovivu.get(kind) < maxSpawnRovivu.get(kind) + num_corpses.get(kind)) {
        TakeFromPool(*spawned, health, nullptr, wave);
        const int number = UseSpawnRovivuVersion == 0 ? 0 : zombie.idInMission;
        if (spawned->rovivuBase) spawned->rovivuBase->IDInMission = number;
    }
    return spawned;
}

// The kind's count rises even when the pool gave nothing. Callers have to test rovivuBase before
// they use it.
void Gameplay::TakeFromPool(RovivuSpawned& zombie, double health, const Handle<RovivuEgg>& egg, int wave) {
    zombie.rovivuTrans =
        SpawnInitRovivuType(zombie.rovivuId, RovivuModel(zombie.rovivuType), health, egg, wave);
    zombie.rovivuBase = zombie.rovivuTrans ? zombie.rovivuTrans->component<RovivuBase>() : nullptr;
    curSpawnedRovivu.set(zombie.rovivuType, curSpawnedRovivu.get(zombie.rovivuType) + 1);
}

Handle<SceneObject> Gameplay::SpawnInitRovivuType(int zombieId, RovivuModel kind, double biasHealth,
                                                  const Handle<RovivuEgg>& egg, int wave) {
    // Two names that differ by one capital: biashealth outlives the call and holds the product,
    // biasHealth is the zombie's own share. With 1.5 for the battle and 2 for the zombie it is 3;
    // a share of 0 or less counts as 1 and leaves 1.5.
    biashealth = currBattle->biasHealthRovivu * (biasHealth > 0 ? biasHealth : 1);
    const Handle<SceneObject> zombie = system->RovivuPool()->SpawnRovivuType(
        kind, zombieId, ROVIVU_HIDDEN_PLACE, true, biashealth, egg, wave);
    if (!zombie) {
        FirebaseManager::CrashlyticsLog("tq9r: SpawnInitRovivuType NULL");
        log::warning("Null zombie in pool " + enumName(kind));
    }
    return zombie;
}

void Gameplay::ClearCurSpawnedRovivu() {
    curSpawnedRovivu = GetNewMaxRovivu();
}

// --- From wave to wave ------------------------------------------------------------------------------------

Routine Gameplay::StartWaveNormal(float delay) {
    if (IsTargetMission()) co_return;  // its zombies have not been made
    while (!system->state.isGameStarted || RoomMission::IsLookingForFloor()) co_await nextFrame();
    // The delay begins only once the game has started and the floor is found. The wave index is
    // read after it, so a change made in the meantime takes effect.
    co_await seconds(delay);
    CalculateSpawnRovivu(delay, currWaveBattle);
}

void Gameplay::IncreaseCurrentWave(int amount, bool force) {
    // With force the amount is the new index itself: from wave 2, an amount of 1 leads to 3, but
    // forced to 1.
    currWaveBattle = force ? amount : currWaveBattle + amount;
    for (const Handle<RovivuEgg>& egg : rovivuEggs) {
        // Asks for the last wave after the index has changed, so the eggs hatch on entering that
        // wave and only grow before it.
        if (egg) IsLastWave() ? egg->SignalHatching(true) : egg->LevelUp();
    }
}

// Answers null before the first and after the last wave. The wave still belongs to gamePlayWaves,
// so the pointer must not be kept across a rebuild.
GPWave* Gameplay::CurrentWave() const {
    const bool exists = currWaveBattle >= 0 && currWaveBattle < gamePlayWaves.size();
    return exists ? gamePlayWaves[currWaveBattle].get() : nullptr;
}

void Gameplay::StopAllSpawnRovivuCoroutine() {
    for (const RoutineHandle& spawning : SpawnRovivuCoroutine) spawning.stop();
}

void Gameplay::SkipAllUnspawnedRovivusCurrentWave() {
    // Spawning stops before the rest is written off, or a routine could still bring zombies
    // already counted as gone. The exchange leaves 0 behind, so a second call adds nothing.
    StopAllSpawnRovivuCoroutine();
    if (GPWave* wave = CurrentWave()) {
        CountAsGone(std::exchange(wave->remainRovivu, 0));
    }
}

void Gameplay::CountAsGone(int zombies) {
    currentRovivuDestroyed += zombies;
    // Held at zero: with 30 in total and 28 destroyed, 4 more would otherwise leave -2.
    system->state.rovivuRemainInBattle = std::max(totalRovivu - currentRovivuDestroyed, 0);
}

void Gameplay::EndWaveNormal() {
    currRovivuAlive = 0;
    ShowGuiCooldown();
}

/// The next wave may have been called already: the player is told once nobody is left standing.
void Gameplay::TellCompletedWave(const RovivuBase& killed) const {
    if (system->missiontype() != MissionType::Normal || !hasBegun || HasOutcome()) return;
    const int number = killed.rovivu_WaveInBattle;
    // The last wave gets no message. The number counts from 1, hence the index one lower.
    if (number < 1 || number >= numberWaveBattle || gamePlayWaves[number - 1]->remainRovivu > 0) return;
    // The zombie just killed may still be in onField, so it must be marked dead before this is
    // called, or it holds back its own message.
    const auto isStanding = [](const Handle<RovivuBase>& each) { return each && !each->isDeadAlready; };
    if (std::none_of(onField.begin(), onField.end(), isStanding)) GuiWaveCompletedEvent::ShowBriefly(number);
}

/// Zombies that nobody brings any more don't hold up the battle: scripted ones without their boss, those
/// whose spawning was stopped or has failed.
void Gameplay::EndHeldUpWave() {
    // Handles whose zombie no longer exists leave the field and the active count together, since
    // the end of the wave below depends on that count.
    currRovivuActive -= onField.removeWhere([](const Handle<RovivuBase>& rovivu) { return !rovivu; });
    GPWave* wave = CurrentWave();
    if (!wave || !hasBegun) return;
    if (IsBossMode()) return EndHeldUpBoss();
    if (waveStart.isRunning() || RoomMission::IsLookingForFloor()) return;
    if (wave->remainRovivu > 0) {
        if (system->missiontype() == MissionType::AR && !ARRovivuQueue.empty()) return;  // they will rise
        if (IsLastWave() && !rovivuEggs.empty()) return;                                 // they will hatch
        for (const RoutineHandle& spawning : SpawnRovivuCoroutine) {
            // One running routine is enough to wait; it may still bring the rest.
            if (spawning.isRunning()) return;
        }
        SkipAllUnspawnedRovivusCurrentWave();
    }
    if (currRovivuActive < 1) EndWaveNormal();
}

void Gameplay::NoteFight() {
    lastFight = TimeScaleManager::ScaledTime();
}

/// Battles that go on until all have fallen end even if somebody can neither reach the player nor be hit.
void Gameplay::EndStandstill() {
    constexpr float kLongest = 120;  // seconds
    if (TimeScaleManager::ScaledTime() < lastFight + kLongest) return;
    // Restarts the clock before the mode is checked, so in modes that are left alone the check
    // also comes up only once in 120 seconds.
    NoteFight();
    if (!system->MissionTypeChallangeMode() || system->IsBeaconMode() || QTutorialManager::isSlowMotion()) {
        return;
    }
    // Goes through a copy, as a death may change onField during the loop.
    for (const Handle<RovivuBase>& zombie : List(onField)) {
        if (!zombie) continue;
        log::warning(format("{0} has held up the battle", zombie->object().name()));
        zombie->DeadImmediately();
    }
}

// --- The developer's buttons ------------------------------------------------------------------------------

void Gameplay::CheatEndCurrentWave() {
    const Handle<RovivuPoolManager> pool = system->RovivuPool();
    if (pool->NumOfActiveRovivu() < 1) return;
    // Those still to come are written off first, so that none follow the ones killed next.
    SkipAllUnspawnedRovivusCurrentWave();
    pool->KillAllActiveRovivus(system->state.player);
}

void Gameplay::RemoveRovivu() {
    const List<Handle<RovivuBase>>& spawned = system->RovivuPool()->zombiesSpawned;
    if (!spawned.empty() && spawned.first()) spawned.first()->Despawn(true);
}

}  // namespace QProject
