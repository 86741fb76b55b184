/*
 * Serves battles both as written in the table and as computed for the endless map, and picks
 * battles by several filters. After a load the index and the level cap are rebuilt; OverlayBalance
 * and RouteLevelDesign then change the loaded rows in place, on separate fields, so their order
 * does not matter. GetConfigByID returns a written row below the first checkpoint of the loop
 * table, and from there on a fresh copy scaled for its number. The picks go through written rows
 * alone.
 */
#include "config/missions/ConfigBattle.h"

#include <cmath>

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigLoopMission.h"
#include "config/missions/ConfigMission.h"
#include "config/missions/ConfigPosition.h"
#include "config/progression/ConfigPowerCalculate.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/util/NumberExtensions.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(BattleDifficulty, Easy, Normal, Hard, Hell, RIP, Bonus, Boss);
DESCRIBE(BattleConfig) {
    FIELDS(battleInfoID, difficultInfo, difficultByLevel, suggestGun, suggestGunLevel, idPosition, gamemoney,
           paymoney, type, suggestGunPower, id_NameIconMap, baseHP, averageHP, bossID, strSetWeather,
           missionID, timeRelaxPerWave, bossStr, gift, powDamageReceived, numberEnvironment, biasReward,
           biasHealthRovivu, lightmap, minbattleonmap, HealthStone, FuelDamage, IDRovivuPreview, PlayerPos,
           SpawnV2, PhysicObjects, ChallengeId, ChallengeGoldRate, ChallengeCashRate, SuggestGunChallenge,
           SuggestGunLevelChallenge);
    // An empty biasReward becomes 0, which puts the battle among the bonus picks, since the
    // ordinary ones ask for exactly 1.
    whenEmpty("0", {"difficultInfo",
                    "difficultByLevel",
                    "suggestGun",
                    "idPosition",
                    "gamemoney",
                    "paymoney",
                    "suggestGunPower",
                    "id_NameIconMap",
                    "baseHP",
                    "bossID",
                    "missionID",
                    "timeRelaxPerWave",
                    "powDamageReceived",
                    "numberEnvironment",
                    "biasReward",
                    "biasHealthRovivu",
                    "lightmap",
                    "minbattleonmap",
                    "FuelDamage",
                    "IDRovivuPreview",
                    "PlayerPos",
                    "SpawnV2",
                    "PhysicObjects",
                    "SuggestGunChallenge"});
    whenEmpty("1", {"HealthStone", "ChallengeId", "ChallengeGoldRate", "ChallengeCashRate"});
    whenEmpty("3", {"suggestGunLevel", "SuggestGunLevelChallenge"});
}
DESCRIBE(BattleBalanceRecord) {
    FIELDS(battleInfoID, difficultInfo, gamemoney, suggestGunPower, biasHealthRovivu);
    whenEmpty("0", {"difficultInfo", "gamemoney", "suggestGunPower", "biasHealthRovivu"});
}
DESCRIBE(ConfigLoopMissionRecord) {
    FIELDS(ID, CheckpointMission, IncreaseRate, LoopStart, LoopEnd, Easy, Normal, Hard, Hell, RIP, CashEasy,
           CashNormal, CashHard, CashHell, CashRIP, PowerRequirement);
}
static const RegisterTable<ConfigBattle> kConfigBattle("ConfigBattle");
static const RegisterTable<ConfigBattleBalance> kConfigBattleBalance("ConfigBattleBalance");
static const RegisterTable<ConfigLoopMission> kConfigLoopMission("ConfigLoopMission");

// A battle whose position has no row counts as not being on a CDN map.
bool BattleConfig::IsCDNBattle() const {
    const Shared<PositionConfig> place =
        ConfigManager::instance().configPosition()->GetConfigByID(idPosition);
    return place && QDefine::IsCDNMap(place->idScene);
}

// --- After the load ---------------------------------------------------------------------------------------

void ConfigBattle::OnDataLoaded() {
    // FindRecordByIndex finds battles through this index, so it has to be rebuilt with the rows.
    RebuildIndexField<int>("battleInfoID");
    // GetAutoInitBattle refills this list on demand; without the clearing it would go on handing
    // out rows of the earlier load.
    listRanBattleInfinity.clear();
    // Restarted at 0 so that a reload can also lower the cap used by the picks by level.
    maxDifficuleByLevel = 0;
    for (const auto& row : records)
        maxDifficuleByLevel = std::max<int>(maxDifficuleByLevel, row->difficultByLevel);
}

// Rows are paired by place, and the ID only confirms the pair. If one table has an extra row in
// the middle, the pairs after it no longer match and keep their written numbers. A new health
// value for the first checkpoint's battle also carries into the computed battles, because BiasFrom
// starts from it.
void ConfigBattle::OverlayBalance(const ConfigBattleBalance& balance) {
    for (int i = 0; i < std::min(count(), balance.count()); ++i) {
        BattleConfig& battle = *records[i];
        const BattleBalanceRecord& change = *balance.records[i];
        if (battle.battleInfoID != change.battleInfoID) continue;
        battle.difficultInfo = change.difficultInfo;
        battle.gamemoney = change.gamemoney;
        battle.suggestGunPower = change.suggestGunPower;
        battle.biasHealthRovivu = change.biasHealthRovivu;
    }
}

// Battles whose missionID has no level keep their spawn mode and place. For the others the new
// idPosition is also what IsCDNBattle and the picks by position see afterwards.
void ConfigBattle::RouteLevelDesign(const ConfigLevelInfo& levels) {
    constexpr int kLevelDesignWaves = 2;
    for (const auto& battle : records) {
        const auto* level =
            levels.records.find([&](const auto& row) { return row->Mission == battle->missionID; });
        if (!level) continue;
        battle->SpawnV2 = kLevelDesignWaves;
        battle->idPosition = (*level)->SceneId;
    }
}

// --- Written and computed battles -------------------------------------------------------------------------

namespace {

// Extreme has a loop table of its own; all other types share one.
Shared<ConfigLoopMission> LoopsOf(MissionType type) {
    ConfigManager& tables = ConfigManager::instance();
    return type == MissionType::Extreme ? tables.ConfigLoopTowerMode() : tables.ConfigLoopMission();
}

/// The stretch of the endless map that a battle lies in.
const ConfigLoopMissionRecord& SegmentOf(const ConfigLoopMission& loops, int battleInfoID) {
    // A stretch includes its own checkpoint but not the next: with checkpoints 100 and 200, battle
    // 199 is in the first and 200 in the second. Rows must ascend. Whatever fits no pair gets the
    // last row, even a number below the first checkpoint, so callers must rule that out.
    for (int i = 0; i + 1 < loops.count(); ++i) {
        const auto& row = loops.records[i];
        if (row->CheckpointMission <= battleInfoID && battleInfoID < loops.records[i + 1]->CheckpointMission)
            return *row;
    }
    return *loops.records.last();
}

struct Rates {
    float health, cash;
};

/// Bonus and boss battles keep their own numbers.
std::optional<Rates> RatesOf(const ConfigLoopMissionRecord& segment, int difficulty) {
    switch (BattleDifficulty(difficulty)) {
        case BattleDifficulty::Easy:
            return Rates{segment.Easy, segment.CashEasy};
        case BattleDifficulty::Normal:
            return Rates{segment.Normal, segment.CashNormal};
        case BattleDifficulty::Hard:
            return Rates{segment.Hard, segment.CashHard};
        case BattleDifficulty::Hell:
            return Rates{segment.Hell, segment.CashHell};
        case BattleDifficulty::RIP:
            return Rates{segment.RIP, segment.CashRIP};
        default:
            return std::nullopt;
    }
}

}  // namespace

// Forcing returns the written row even for a number that lies in the loops. Otherwise every type
// but Extreme is treated as Normal.
Shared<BattleConfig> ConfigBattle::GetConfigByID(int battleInfoID, bool forceGetFormConfig,
                                                 MissionType missionType) {
    if (forceGetFormConfig) return FindRecordByIndex("battleInfoID", battleInfoID);
    return GetConfigByID(battleInfoID,
                         missionType == MissionType::Extreme ? missionType : MissionType::Normal);
}

Shared<BattleConfig> ConfigBattle::GetConfigByID(int battleInfoID, MissionType missionType) {
    const Shared<ConfigLoopMission> loops = LoopsOf(missionType);
    // Without loop rows there is nothing to compute from, so the table alone answers. This test
    // also guards CalcularBattleConfig, which uses the loops unchecked.
    if (!loops || loops->isEmpty() || battleInfoID < loops->records.first()->CheckpointMission) {
        return FindRecordByIndex("battleInfoID", battleInfoID);
    }
    return CalcularBattleConfig(battleInfoID, missionType);
}

Shared<BattleConfig> ConfigBattle::CalcularBattleConfig(int battleInfoID, MissionType missionType) {
    const bool isTower = missionType == MissionType::Extreme;
    // An exponent below 1 makes cash grow more slowly than the battle number: doubling the number
    // multiplies it by about 1.27 in the tower and 1.33 elsewhere.
    const float exponent = isTower ? 0.35f : 0.415f;
    const float cashBase = isTower ? 20696 : 2785;

    const Shared<ConfigLoopMission> loops = LoopsOf(missionType);
    const ConfigLoopMissionRecord& segment = SegmentOf(*loops, battleInfoID);
    const int period = segment.LoopEnd - segment.LoopStart + 1;
    // The remainder below needs a positive period; zero would divide by zero.
    if (period <= 0)
        throw ArgumentError("The loop of battle " + std::to_string(battleInfoID) + " ends before it starts");
    // Battles past the checkpoint repeat the written ones from LoopStart to LoopEnd. With
    // checkpoint 201 and a loop from 101 to 150, battle 253 is 52 further on, 52 % 50 is 2, and
    // battle 103 is taken.
    const int original = segment.LoopStart + (battleInfoID - segment.CheckpointMission) % period;
    const Shared<BattleConfig> written = FindRecordByIndex("battleInfoID", original);
    if (!written) return nullptr;

    // A copy, because the written row serves many battle numbers and must keep its own values.
    const Shared<BattleConfig> battle = Shared<BattleConfig>::make(*written);
    battle->battleInfoID = battleInfoID;
    const double health = CalcularBiasHP(battleInfoID, *loops);
    // The difficulty is that of the written battle. For bonus and boss battles the computed health
    // goes unused, and their written health and cash remain.
    if (const std::optional<Rates> rates = RatesOf(segment, battle->difficultInfo)) {
        battle->biasHealthRovivu = health * rates->health;
        const float cash = cashBase * std::pow(float(battleInfoID), exponent) * rates->cash;
        battle->gamemoney = toInt(FloatExtensions::RoundTo00(cash));
    }
    // Comes after the scaling, so that the suggested power follows the final health.
    battle->SuggestPower = battle->biasHealthRovivu / segment.PowerRequirement;
    return battle;
}

// Entry to the recursion: it refreshes the pool step that BiasFrom reads from the member, so
// BiasFrom must not be called on its own before this. The search starts at the last stretch and
// moves down.
double ConfigBattle::CalcularBiasHP(int battleInfoID, const ConfigLoopMission& loops) {
    const Shared<ConfigPowerCalculate> powers = ConfigManager::instance().ConfigPowerCalculate();
    missionLoopPoolValPerOne = powers->GetConfigById("Mission")->ValPerOne;
    return BiasFrom(loops.count() - 1, battleInfoID, loops);
}

/// Each stretch grows from where the one before it ended. Every full pool step multiplies the hit points;
/// what is left of the increase counts in proportion.
double ConfigBattle::BiasFrom(int segment, int battleInfoID, const ConfigLoopMission& loops) const {
    while (segment > 0 && loops.records[segment]->CheckpointMission > battleInfoID) --segment;
    const ConfigLoopMissionRecord& row = *loops.records[segment];
    double base;
    int steps = battleInfoID - row.CheckpointMission;
    if (segment == 0) {
        // The growth starts from the written health of the first checkpoint's battle, so the table
        // must have that row.
        base = FindRecordByIndex("battleInfoID", row.CheckpointMission)->biasHealthRovivu;
    } else {
        // The number just below the checkpoint makes the loop above step down at least one
        // stretch, which is why the recursion ends.
        base = BiasFrom(segment, row.CheckpointMission - 1, loops);
        // The base belongs to the battle before the checkpoint, so the checkpoint itself is
        // already one step: checkpoint 200 builds on 199 with steps at 1.
        ++steps;
    }
    const float pool = missionLoopPoolValPerOne;
    // Without a pool step, each battle compounds the rate, and the division below is avoided.
    if (pool <= 0) return base * std::pow(1.0 + row.IncreaseRate, steps);
    const float increase = row.IncreaseRate * float(steps);
    // With a rate of 0.125, 5 steps and a pool of 0.5, the increase is 0.625: one full step and a
    // rest of 0.125, so the base is multiplied by 1.5 * 1.125 = 1.6875.
    const int fullSteps = toInt(increase / pool);
    const float rest = std::fmod(increase, pool);
    return base * std::pow(double(1 + pool), fullSteps) * (1.0 + rest);
}

// --- Picks ------------------------------------------------------------------------------------------------

auto ConfigBattle::GetListDifficultByLevel(int difficultByLevel, int difficultInfo,
                                           const List<int>& listCurPos) const -> RowList {
    RowList rows;
    for (const auto& row : records) {
        // A level above the highest in the table counts as the highest: with a cap of 12, level 20
        // takes the rows of 12. Positions in listCurPos are left out.
        if (row->difficultByLevel == std::min(difficultByLevel, maxDifficuleByLevel) &&
            row->difficultInfo == difficultInfo && row->biasReward == 1 &&
            !listCurPos.contains(row->idPosition)) {
            rows.add(row);
        }
    }
    return rows;
}

// The difficulty is ignored, so bonus battles of every difficulty at that level are candidates.
auto ConfigBattle::GetListDifficultByLevelBonus(int difficultByLevel, int, const List<int>& listCurPos) const
    -> RowList {
    RowList rows;
    for (const auto& row : records) {
        if (row->difficultByLevel == std::min(difficultByLevel, maxDifficuleByLevel) &&
            row->biasReward != 1 && !listCurPos.contains(row->idPosition)) {
            rows.add(row);
        }
    }
    return rows;
}

// The level and difficulty serve only the log message. Without candidates both the result and
// idPos are 0, so idPos never keeps a value from the caller.
int ConfigBattle::Draw(const RowList& candidates, int level, int difficult, int& idPos) const {
    idPos = 0;
    if (candidates.empty()) {
        log::error("Thieu config : level " + std::to_string(level) + " difficult " +
                   std::to_string(difficult));
        return 0;
    }
    const Shared<BattleConfig> row = candidates[gameRandom().below(candidates.size())];
    idPos = row->idPosition;
    return row->battleInfoID;
}

int ConfigBattle::GetRandomID(int level, int difficult, int& idPos, const List<int>& listCurPos) const {
    return Draw(GetListDifficultByLevel(level, difficult, listCurPos), level, difficult, idPos);
}
int ConfigBattle::GetRandomIDBonus(int level, int difficult, int& idPos, const List<int>& listCurPos) const {
    return Draw(GetListDifficultByLevelBonus(level, 0, listCurPos), level, difficult, idPos);
}

// Draws from the whole table, negative numbers included, and needs at least one row.
int ConfigBattle::GetRandBattle() const {
    return records[sharedRandom().below(count())]->battleInfoID;
}

// Filters before drawing, so one draw is enough; null means that every battle is on a CDN map.
Shared<BattleConfig> ConfigBattle::GetRandBattleCheckCDN() const {
    RowList there;
    for (const auto& row : records) {
        if (!row->IsCDNBattle()) there.add(row);
    }
    return there.empty() ? nullptr : there[sharedRandom().below(there.size())];
}

auto ConfigBattle::GetConfigByDiff(int diff, bool greaterThanZero) const -> RowList {
    RowList rows;
    for (const auto& row : records) {
        // With greaterThanZero set, battle 0 and the negative ones that GetAutoInitBattle uses are
        // left out.
        if (row->difficultInfo == diff && (!greaterThanZero || row->battleInfoID >= 1)) rows.add(row);
    }
    return rows;
}

auto ConfigBattle::GetBattleConfigsBySpecialMissionType(std::string_view specialmission) const -> RowList {
    RowList rows;
    for (const auto& row : records) {
        if (row->type == specialmission) rows.add(row);
    }
    return rows;
}

// Goes round the battles with negative numbers, in table order, for battles beyond total_battle.
// The list is gathered at the first call and reused until the next load; null means that the table
// has none.
Shared<BattleConfig> ConfigBattle::GetAutoInitBattle(int total_battle, int battle_id) {
    if (listRanBattleInfinity.empty()) {
        for (const auto& row : records) {
            if (row->battleInfoID < 0) listRanBattleInfinity.add(row);
        }
    }
    if (listRanBattleInfinity.empty()) return nullptr;
    // Counting starts at 1, so remainder 0 means the last. With 5 rows and a total of 100, battle
    // 112 leaves 2 and gets the second row, while 110 leaves 0 and gets the fifth.
    const int k = (battle_id - total_battle) % listRanBattleInfinity.size();
    return k >= 1 ? listRanBattleInfinity[k - 1] : listRanBattleInfinity.last();
}

}  // namespace QProject
