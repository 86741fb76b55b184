/*
 * This is the boss's share of a battle: waves and boss are prepared, the boss is sent out with any
 * escort, and his end is turned into a win. LoadWaveBoss() comes first, since StartWaveBoss()
 * takes the boss from the waves it fills. From then on isKilledBoss ends the escort's rounds.
 * Servants of older bosses are driven by a small state machine that UpdateRovivuServant() steps,
 * while zombies called by newer ones are tracked in zombiesSummoned. The lookups at the end find a
 * battle in which a given boss appears.
 */
#include <algorithm>
#include <array>

#include "battle/Gameplay.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/gameplay/Happening.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "services/analytics/FirebaseManager.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

using enum RovivuModel;

/// They keep zombies around them.
constexpr std::array kWithEscort = {Rocky,     Chief,     RipperBoss,    Sailor2022,
                                    Rocky2022, Chief2023, RipperBoss2023};

bool HasEscort(int boss) {
    return std::ranges::find(kWithEscort, RovivuModel(boss)) != kWithEscort.end();
}

float SpeedOf(RovivuModel boss) {
    if (boss == RipperBoss || boss == RipperBoss2023) return 15;
    return boss == Chief ? 0.4f : 1;
}

/// One that has been on the field belongs to the pool, which may have given it to somebody else.
bool IsUsedUp(const Handle<RovivuBase>& zombie) {
    return !zombie || zombie->isDespawned || zombie->isStartedAction || zombie->willStartAction;
}

// Prefers the latest battle up to the highest one completed. If 40 is reached and the boss appears
// in 12, 35 and 50, the result is 35. If he appears in none so early, the first record that names
// a place for him is taken, in table order. The result is empty when a table is missing or nothing
// fits.
Shared<BattleConfig> BattleAgainst(RovivuModel kind) {
    const auto isAgainst = [kind](const BattleConfig& battle, const Shared<ConfigRovivu>& zombies) {
        return battle.bossID != 0 && zombies && zombies->GetRovivuType(battle.bossID) == int(kind);
    };
    const Shared<ConfigBattle> battles = Tables().configBattle();
    const Shared<ConfigRovivu> usual = Tables().configRovivu();
    if (!battles || !usual) return {};

    const bool isUsual = bool(usual->GetConfigByRovivuModel(int(kind)));
    // The raid table is asked only for a kind that the usual one does not know.
    const Shared<ConfigRovivu> zombies = isUsual ? usual : Tables().configRovivuRaidBoss();
    const int reached = User().battleCompleted.Max();
    Shared<BattleConfig> latest;
    for (const Shared<BattleConfig>& battle : battles->records) {
        // Compares with the best so far, so the records need not be sorted.
        const bool isLater = battle->battleInfoID > (latest ? latest->battleInfoID : 0);
        if (isLater && battle->battleInfoID <= reached && isAgainst(*battle, zombies)) latest = battle;
    }
    if (latest) return latest;
    for (const Shared<BattleConfig>& battle : battles->records) {
        if (!battle->bossStr.empty() && isAgainst(*battle, usual)) return battle;
    }
    return {};
}

}  // namespace

// --- Getting ready ----------------------------------------------------------------------------------------

/// Every wave knows the boss, who stays through all of them.
void Gameplay::LoadWaveBoss() {
    totalRovivu = 0;
    ClearCurSpawnedRovivu();
    // A battle without waves gets an empty one, as the boss is reached through a wave.
    if (gamePlayWaves.empty()) {
        gamePlayWaves.add(Shared<GPWave>::make());
        numberWaveBattle = 1;
    }
    // The waves share one record: once hasCome is set through one of them, it holds for all.
    const Shared<RovivuSpawned> boss = InitBoss();
    for (const Shared<GPWave>& wave : gamePlayWaves) {
        wave->zombileBoss = boss;
        wave->otherBoss.clear();
        wave->zombiesOfBoss.clear();
        wave->rovivuList.clear();
        for (const WaveRovivu& zombie : wave->zombies) {
            const Shared<RovivuSpawned> spawned = PrepareRovivu(zombie, 1, 0);
            wave->rovivuList.add(spawned);
            if (spawned->rovivuBase && spawned->rovivuBase->IsBoss()) wave->otherBoss.add(spawned);
            // A summoned zombie is in both lists, and counts towards the total like the others.
            // The boss himself is not counted.
            if (zombie.Summoned) wave->zombiesOfBoss.add({zombie, spawned});
            totalRovivu += 1;
        }
    }
    FillExplorers();
}

// Returns a record even when the table has no row for the boss. Its rovivuBase is then empty,
// which StartBossZb() reports when the fight begins.
Shared<RovivuSpawned> Gameplay::InitBoss() {
    using Wrenkit::Vendors::FirebaseManager;
    FirebaseManager::CrashlyticsLog("tq9r: start init boss");
    auto boss = Shared<RovivuSpawned>::make();
    const Shared<RovivuRecord> row = system->GetConfigRovivu()->GetRovivuRecord(currBattle->bossID);
    if (row) {
        const RovivuModel kind = RovivuModel(row->rovivuType);
        boss->rovivuId = row->rovivuId;
        boss->rovivuType = row->rovivuType;
        boss->rovivuMoveSpeed = SpeedOf(kind);
        boss->spawnPointIndex = BossSpawnPoint(kind);
        TakeFromPool(*boss, 1, nullptr, 0);
        // Registered only if the system has no boss yet.
        if (boss->rovivuBase && !system->boss()) system->state.listBosses.add(boss->rovivuBase);
    }
    FirebaseManager::CrashlyticsLog(format("tq9r: finish init boss {0}", boss->rovivuType));
    return boss;
}

/// The first number of a list such as "3;7".
int Gameplay::BossSpawnPoint(RovivuModel boss) const {
    constexpr int kSnakesHole = 104;
    if (boss == GiantSnake) return kSnakesHole;
    const MissionType mode = system->missiontype();
    const bool isRaid = mode == MissionType::RaidBoss || mode == MissionType::RaidBoss_QV2;
    const bool isPlaced = mode == MissionType::Normal || mode == MissionType::EventShortTime ||
                          mode == MissionType::FarmMode || mode == MissionType::Extreme;
    // In other modes there is no list of places, and the boss gets point 0.
    if (!isRaid && !isPlaced) return 0;
    const Shared<RaidbossRecord>& raid = system->state.raidbossInfo;
    // A raid without its own record falls back on the battle's list. A first entry that is not a
    // number gives 0.
    const std::string& places = isRaid && raid ? raid->bossSpawnPosId : currBattle->bossStr;
    return parseOr(split(places, ';').first(), 0);
}

/// Only the battle's own boss: whatever has a number here is loaded for the battle.
void Gameplay::SetBossNumber(KindCounts& caps) {
    const auto row = system->GetConfigRovivu()->GetRovivuRecord(currBattle->bossID);
    if (row) caps.set(row->rovivuType, 1);
}

bool Gameplay::IsSpecialBoss(int wave) const {
    // The caller must pass a valid wave index; it is not checked here. A wave without a boss
    // counts as kind 0.
    const Shared<RovivuSpawned>& boss = gamePlayWaves[wave]->zombileBoss;
    const int kind = boss ? boss->rovivuType : 0;
    return kind == int(Troll) || kind == int(Queen) || kind == int(Queen2024);
}

// --- The fight --------------------------------------------------------------------------------------------

Routine Gameplay::StartWaveBoss(float time) {
    while (!system->state.isGameStarted) co_await nextFrame();
    // The wave number can still be below zero here, so the first wave stands in. Since all share
    // the boss, any would do.
    const Shared<RovivuSpawned> boss = gamePlayWaves[std::max(currWaveBattle, 0)]->zombileBoss;
    if (!StartBossZb(boss)) co_return;
    currRovivuAlive += 1;
    const MissionType mode = system->missiontype();
    const bool isBeacon = system->IsBeaconMode();
    const bool changesWave = isBeacon || mode == MissionType::RaidBoss || mode == MissionType::RaidBoss_QV2;
    const bool hasEscort = isBeacon || mode == MissionType::RaidBoss || mode == MissionType::FarmMode ||
                           HasEscort(boss->rovivuType);

    isKilledBoss = false;
    bool isComing = false;
    // Each round sends a wave, waits until its last zombie has spawned, then looks once a second
    // whether the escort is gone. A boss without an escort skips all of this.
    while (hasEscort && !isKilledBoss) {
        const bool followsWaves = isBeacon || mode == MissionType::RaidBoss;
        // In the other modes the last wave is sent again and again: with four waves, number 3.
        const int number = followsWaves ? std::max(currWaveBattle, 0) : gamePlayWaves.size() - 1;
        const Shared<GPWave> wave = gamePlayWaves[number];
        if (wave->remainRovivu >= 1 && !isComing) {
            CalculateSpawnRovivu(time, number);
            isComing = true;
        }
        while (isComing && !hasLastZbInWaveSpawned && !isKilledBoss) co_await nextFrame();
        co_await seconds(1);
        // The boss counts as one: with two escorts the number is 3, and the round ends when it
        // falls to 1. Going back to the loop's head also notices his death; isComing is still set,
        // so no second wave is sent meanwhile.
        if (currRovivuActive > 1 || forceStop_Spawn) continue;  // only the boss is left when it goes on

        // Filled up again, or the wave would fail the check above when its turn comes round.
        wave->remainRovivu = wave->totalAmountRovivu;
        // In version 2 the flag stays set, so this loop sends an escort only once.
        if (UseSpawnRovivuVersion != 2) isComing = false;
        // Stops at the last wave: with three waves it goes 0, 1, 2, 2.
        if (changesWave) currWaveBattle = std::min(currWaveBattle + 1, numberWaveBattle - 1);
        co_await seconds(2);
    }
    CountBossZb();
}

/// False when there is nobody to fight.
bool Gameplay::StartBossZb(const Shared<RovivuSpawned>& boss) {
    // In beacon mode no boss is started here, yet the rounds of waves still run.
    if (system->IsBeaconMode()) return true;
    if (!boss->rovivuBase) {
        log::error(format("Battle {0} lacks its boss {1}", currBattle->battleInfoID, currBattle->bossID));
        // Marks the missing boss as dealt with, since nobody will come whose death could do it.
        isKilledBoss = true;
        return false;
    }
    // Lets EndHeldUpBoss() tell a boss who has left from one who has not come yet.
    boss->hasCome = true;
    TakeSlot(boss->rovivuBase);
    StartRovivuType(*boss, boss->baseScore, nullptr);
    return true;
}

void Gameplay::CountBossZb() {
    // Counts go up by one for each record, so two bosses of the same type add two.
    const GPWave* wave = CurrentWave();
    if (!wave) return;
    const auto count = [this](const Shared<RovivuSpawned>& boss) {
        if (!boss) return;
        activeRovivuCounts.set(boss->rovivuType, activeRovivuCounts.get(boss->rovivuType) + 1);
        liveRovivuCounts.set(boss->rovivuType, liveRovivuCounts.get(boss->rovivuType) + 1);
    };
    count(wave->zombileBoss);
    for (const Shared<RovivuSpawned>& boss : wave->otherBoss) count(boss);
}

/// The last escort may be gone before it came, and not every boss tells of his own end.
void Gameplay::EndHeldUpBoss() {
    if (system->IsBeaconMode()) return;
    const Shared<RovivuSpawned>& boss = CurrentWave()->zombileBoss;
    const bool isGone = boss && (!boss->rovivuBase || boss->rovivuBase->isDespawned);
    // An empty rovivuBase alone is no proof, as it is also empty when no boss could be had from
    // the pool.
    if (isGone && boss->hasCome) isKilledBoss = true;
    // His death is not enough: the win waits until nobody is active.
    if (isKilledBoss && currRovivuActive < 1) WinMarked();
}

// --- Servants of the older bosses -------------------------------------------------------------------------

void Gameplay::TrollCallServant() {
    // Only sets the state; the killing happens at the next UpdateRovivuServant(), and the pause
    // and new servants follow.
    currentRovivuServantState = RovivuServant::KillAllRovivuServant;
}

void Gameplay::CallServant() {
    // Enters at the last step: servants on the field are not killed, and there is no pause.
    currentRovivuServantState = RovivuServant::SpawnRovivuServant;
}

bool Gameplay::IsAllServantDead() const {
    const GPWave* wave = CurrentWave();
    const auto isAlive = [](const Shared<RovivuSpawned>& servant) {
        const Handle<RovivuBase>& zombie = servant->rovivuBase;
        // One who has not started yet does not count as alive, so the answer can be true while
        // servants are still on their way. Without a wave it is true as well.
        return zombie && zombie->isStartedAction && !zombie->IsBoss() && !zombie->isDead();
    };
    return !wave || wave->rovivuList.findIndex(isAlive) < 0;
}

/// Old servants die, and new ones come two seconds later.
void Gameplay::UpdateRovivuServant() {
    constexpr float kPause = 2;
    switch (currentRovivuServantState) {
        case RovivuServant::None:
            return;
        case RovivuServant::KillAllRovivuServant:
            KillAllRovivuServant();
            // Starts the pause from zero; otherwise time left from an earlier round would shorten
            // it.
            timeDead = 0;
            currentRovivuServantState = RovivuServant::WaitingForRovivuServantDead;
            return;
        case RovivuServant::WaitingForRovivuServantDead:
            timeDead += TimeScaleManager::ScaleDeltaTime();
            if (timeDead >= kPause) currentRovivuServantState = RovivuServant::SpawnRovivuServant;
            return;
        case RovivuServant::SpawnRovivuServant:
            // Cleared before spawning, so that a new order given during the spawn is not wiped
            // out.
            currentRovivuServantState = RovivuServant::None;
            return SpawnRovivuServant();
    }
}

void Gameplay::KillAllRovivuServant() {
    // Comes first, or a spawn still under way could send servants after the others have died.
    StopAllSpawnRovivuCoroutine();
    const GPWave* wave = CurrentWave();
    if (!wave) return;
    // Walks over a copy, because a death may change the wave's own list.
    for (const Shared<RovivuSpawned>& servant : List(wave->rovivuList)) {
        const Handle<RovivuBase> zombie = servant->rovivuBase;
        if (!zombie || !zombie->isStartedAction || zombie->IsBoss()) continue;
        zombie->Dead(RovivuPart::BodyBelow, AnimSkill::None, AnimStrength::Normal);
        // Dying may have destroyed the object, so the handle is tested again before it is used.
        if (!zombie) continue;
        if (const auto effects = ParticleEffects::instance())
            effects->RovivuServantDead(zombie->object().position());
        zombie->Despawn(true);
    }
}

/// The waves take turns in sending them.
void Gameplay::SpawnRovivuServant() {
    // With three waves the order is 0, 1, 2, 0. The lower bound of 1 avoids a division by zero.
    IncreaseCurrentWave((currWaveBattle + 1) % std::max(numberWaveBattle, 1), true);
    const GPWave* wave = CurrentWave();
    if (!wave) return;
    // All stale handles are dropped before the pool is asked. In a single pass, the pool could
    // hand one servant a zombie that a later record still points to, and both would then claim it.
    for (const Shared<RovivuSpawned>& servant : wave->rovivuList) {
        if (IsUsedUp(servant->rovivuBase)) servant->rovivuBase = nullptr;
    }
    for (const Shared<RovivuSpawned>& servant : wave->rovivuList) {
        if (!servant->rovivuBase) TakeFromPool(*servant, 1, nullptr, 0);
        servant->hasCome = false;
    }
    CalculateSpawnRovivu(0, currWaveBattle);
}

// --- Zombies that newer bosses call -----------------------------------------------------------------------

void Gameplay::Summon(int groupIndex) {
    const GPWave* wave = CurrentWave();
    if (!wave || wave->zombiesOfBoss.empty()) return;
    for (const auto& [id, zombie] : zombiesSummoned) {
        // An empty entry is one whose delay is still running; an active one is still on the field.
        // Either of them blocks the whole call.
        if (!zombie || zombie->object().isActive()) return;  // the last ones are still here, or on their way
    }
    zombiesSummoned.clear();

    List<int> groups;
    for (const auto& [zombie, spawned] : wave->zombiesOfBoss) {
        if (!groups.contains(zombie.SummonGroup)) groups.add(zombie.SummonGroup);
    }
    // The index is a place among the distinct groups, not a group's number. With groups 5, 2, 5
    // the list is 5, 2: index 1 means group 2, while -1 or 7 falls back to group 5.
    const int group = groupIndex >= 0 && groupIndex < groups.size() ? groups[groupIndex] : groups.first();
    List<int> variants;
    for (const auto& [zombie, spawned] : wave->zombiesOfBoss) {
        // Each variant is listed once, so the draw does not favour one that has more zombies.
        const bool isNew = zombie.SummonGroup == group && !variants.contains(zombie.SummonVariant);
        if (isNew) variants.add(zombie.SummonVariant);
    }
    const int variant = sharedRandom().pick(variants);
    for (const auto& [zombie, spawned] : wave->zombiesOfBoss) {
        if (zombie.SummonGroup != group || zombie.SummonVariant != variant) continue;
        // Entered before the delay begins, so that another call in the meantime finds it and
        // returns.
        zombiesSummoned.set(zombie.idInMission, nullptr);
        SpawnRovivuCoroutine.add(
            start(DelaySummon(zombie.delayTime, spawned, zombie.idInMission, currWaveBattle)));
    }
}

// The record is held by value, because the routine goes on after the caller's loop has ended.
Routine Gameplay::DelaySummon(float time, Shared<RovivuSpawned> spawned, int id, int wave) {
    co_await seconds(time);
    // Checked after the wait, as the zombie may have been used in the meantime. One that is still
    // unused is kept.
    if (IsUsedUp(spawned->rovivuBase)) TakeFromPool(*spawned, spawned->baseScore, nullptr, wave);
    zombiesSummoned.set(id, spawned->rovivuBase);
    if (spawned->rovivuBase) {
        StartRovivuType(*spawned, spawned->baseScore, nullptr);
        Happening::Tell(HappeningKind::Summon);
    } else {
        zombiesSummoned.remove(id);  // else the boss would wait for it
    }
}

// --- Where else a boss is met -----------------------------------------------------------------------------

Gameplay::BossBattle Gameplay::GetBattleIdClosestWithZbType(RovivuModel kind) {
    const Shared<BattleConfig> battle = BattleAgainst(kind);
    // An empty result tells the caller that no battle has this boss.
    if (!battle) return {};
    return {battle->battleInfoID, battle->bossID, std::uint16_t(kind)};
}

std::optional<std::string> Gameplay::GetRaidBossStri(RovivuModel kind) {
    const Shared<BattleConfig> battle = BattleAgainst(kind);
    // Nothing means no battle was found. An empty text is different: there is a battle, but it
    // names no place.
    return battle ? std::optional(battle->bossStr) : std::nullopt;
}

}  // namespace QProject
