/*
 * Selects the spawn rows of a mission and puts together waves for the modes that never end. The
 * row lists of a mission come from RowsOf and hold the table's own records, so clone them before
 * changing any. The endless and the AR pick both use PickBlock, which chooses a mission from a
 * block of five waves and returns clones whose waves can be moved. The AR pick also keeps its move
 * in waveARoffset, which IsBonusWave takes off again, so that answer depends on the latest AR
 * pick.
 */
#include "config/missions/ConfigMission.h"

#include "config/TableClass.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

DESCRIBE(ConfigMissionRecord) {
    FIELDS(ID, Mission, Wave, Alert, IDRovivu, Number, Position, Speed, timeWaitingSpawn, maxRovivus,
           timeDelay, strAction, spawnImmediately, highlightColor, baseScore, bonusForAR);
    // An empty cell in these columns reads as 0, so a row without IDRovivu counts as a zombie, and
    // one without timeWaitingSpawn is due when its wave starts.
    whenEmpty("0", {"Mission", "Wave", "Alert", "IDRovivu", "Number", "Position", "Speed", "timeWaitingSpawn",
                    "maxRovivus", "timeDelay", "spawnImmediately", "baseScore", "bonusForAR"});
}
DESCRIBE(BiasHealthRecord) {
    FIELDS(ID, Mission, FromWave, ToWave, BiasHealth);
    // An empty BiasHealth reads as 0, whereas a missing row makes the getters below return 1.
    whenEmpty("0", {"Mission", "FromWave", "ToWave", "BiasHealth"});
}
DESCRIBE(ConfigLevelInfoRecord) {
    FIELDS(Mission, PlayerPosition, PlayerEulerAngle, RotateMinMaxX, RotateMinMaxY, SceneId, ExtentData);
}
DESCRIBE(WaveBattle) {
    FIELDS(level, wave, competency);
}

static const RegisterTable<ConfigMission> kConfigMission("ConfigMission");
static const RegisterTable<ConfigMissionARBiasHealth> kConfigMissionARBiasHealth("ConfigMissionARBiasHealth");
static const RegisterTable<ConfigMissionEndlessBiasHealth> kConfigMissionEndlessBiasHealth(
    "ConfigMissionEndlessBiasHealth");
// Registered under another name than the one its constructor passes on, "ConfigMissionExtent";
// keep the two apart when renaming.
static const RegisterTable<ConfigLevelInfo> kConfigLevelInfo("ConfigLevelInfo");
static const RegisterTable<ConfigWaveBattle> kConfigWaveBattle("ConfigWaveBattle");

// --- Rows -------------------------------------------------------------------------------------------------

bool ConfigMissionRecord::CheckSpawn(int wave, float currentWaveTime) const {
    // Rows of earlier waves are due at once, whatever their delay. In the current wave, a start at
    // 100 and a delay of 2.5 make the row due from 102.5 on.
    return Wave < wave || (Wave == wave && clock().time() >= currentWaveTime + timeWaitingSpawn);
}

bool ConfigMissionRecord::IsCrate() const {
    return IDRovivu >= 65000 && IDRovivu <= 65299;
}
bool ConfigMissionRecord::IsEgg() const {
    // Starts right after the crates' last number. Whatever lies outside both ranges, such as 64999
    // or 100000, is a zombie to IsRovivu.
    return IDRovivu >= 65300 && IDRovivu <= 99999;
}

// --- Rows of a mission ------------------------------------------------------------------------------------

template <class Test>
auto ConfigMission::RowsOf(int missionID, Test test) const -> Shared<RowList> {
    RowList rows;
    for (const Shared<ConfigMissionRecord>& row : records) {
        if (row->Mission == missionID && test(*row)) rows.add(row);
    }
    // No match gives null instead of an empty list, so callers test the pointer.
    return rows.empty() ? Shared<RowList>() : Shared<RowList>::make(std::move(rows));
}

auto ConfigMission::GetConfigByMission(int missionID) const -> Shared<RowList> {
    const Shared<RowList> rows = RowsOf(missionID, [](const auto& row) { return row.IsRovivu(); });
    if (!rows) return nullptr;
    // Sorts only the list that RowsOf has just built; the order of the table stays, which
    // GetAllRovivuId relies on.
    rows->sort([](const auto& a, const auto& b) {
        return a->Wave != b->Wave ? a->Wave < b->Wave : a->timeWaitingSpawn < b->timeWaitingSpawn;
    });
    return rows;
}
auto ConfigMission::GetAllConfigByMission(int missionID) const -> Shared<RowList> {
    return RowsOf(missionID, [](const auto&) { return true; });
}
auto ConfigMission::GetEggConfigByMission(int missionID) const -> Shared<RowList> {
    return RowsOf(missionID, [](const auto& row) { return row.IsEgg(); });
}
auto ConfigMission::GetCrateConfigByMission(int missionID) const -> Shared<RowList> {
    return RowsOf(missionID, [](const auto& row) { return row.IsCrate(); });
}

int ConfigMission::GetNumberWaveByMission(int missionID) const {
    // The list is sorted by wave, so its last row has the highest one. The mission must have a
    // zombie row, as there is no list otherwise.
    return GetConfigByMission(missionID)->last()->Wave;
}

List<int> ConfigMission::GetMissionId(int fromwave, int towave) const {
    List<int> missions;
    for (const Shared<ConfigMissionRecord>& row : records) {
        // One zombie row within the range, both ends included, is enough: a mission may also have
        // waves outside it.
        const bool inBlock = row->IsRovivu() && row->Wave >= fromwave && row->Wave <= towave;
        if (inBlock && !missions.contains(row->Mission)) missions.add(row->Mission);
    }
    return missions;
}

List<int> ConfigMission::GetAllRovivuId(int missionId) const {
    List<int> ids;
    for (const Shared<ConfigMissionRecord>& row : records) {
        if (row->Mission == missionId) {
            // Crates and eggs are not filtered out here, so their numbers are in the result too.
            if (!ids.contains(row->IDRovivu)) ids.add(row->IDRovivu);
        } else if (!ids.empty()) {
            break;  // rows of a mission stand together
        }
    }
    return ids;
}

bool ConfigMission::IsBonusWave(int wave) const {
    // The table knows AR waves only as they are written. If a pick for wave 26 took rows that
    // begin at 6, the offset is 20, and wave 27 is looked up as 7. The mission isn't compared, so
    // a bonus row of any mission counts.
    if (wave > 20) wave -= waveARoffset;
    return records.findIndex([&](const auto& row) {
        return row->IsRovivu() && row->Wave == wave && row->bonusForAR == 1;
    }) >= 0;
}

auto ConfigMission::CloneMission(const RowList& list) -> RowList {
    RowList copies;
    for (const Shared<ConfigMissionRecord>& row : list) copies.add(Shared<ConfigMissionRecord>::make(*row));
    return copies;
}

// --- Blocks of waves --------------------------------------------------------------------------------------

/// Modes that never end take up blocks of five waves again.
struct ConfigMission::BlockRule {
    int firstUnknownWave;  ///< from here on a block is drawn at once
    // Both ends can be drawn; block n holds the waves from 5n - 4 to 5n.
    int lowestBlock, highestBlock;
};

auto ConfigMission::PickBlock(const BlockRule& rule, int fromwave, int towave, int& mission, int& shift) const
    -> Shared<RowList> {
    constexpr int kWavesPerBlock = 5;
    const int asked = fromwave;
    bool isDrawn = false;
    const auto draw = [&] {
        // A draw of 8 gives the waves 36 to 40.
        towave = kWavesPerBlock * sharedRandom().range(rule.lowestBlock, rule.highestBlock + 1);
        fromwave = towave - kWavesPerBlock + 1;
        isDrawn = true;
    };
    if (fromwave >= rule.firstUnknownWave) draw();
    List<int> missions = GetMissionId(fromwave, towave);
    if (missions.empty()) {
        // Looks through all blocks that can be drawn, for instance waves 31 to 45 for blocks 7 to
        // 9. Only when one of them has a zombie can the loop below come to an end.
        const int first = kWavesPerBlock * (rule.lowestBlock - 1) + 1;
        if (GetMissionId(first, kWavesPerBlock * rule.highestBlock).empty())
            return nullptr;  // no draw could help
        while (missions.empty()) {
            draw();
            missions = GetMissionId(fromwave, towave);
        }
    }
    mission = sharedRandom().pick(missions);
    // Not null, since GetMissionId lists only missions with a zombie row. It brings all the
    // mission's zombie waves, not just those of the block.
    const Shared<RowList> original = GetConfigByMission(mission);
    const Shared<RowList> rows = Shared<RowList>::make(CloneMission(*original));
    // Moves the first row to the wave asked for: 51 asked and 36 found give 15. The shift is
    // negative if a later block had to stand in for an empty early one. Rows found without a draw
    // keep their waves.
    shift = isDrawn ? asked - rows->first()->Wave : 0;
    return rows;
}

auto ConfigMission::GetConfigEndlessMission(int fromwave, int towave, int& mission) const -> Shared<RowList> {
    int shift = 0;
    // Waves up to 45 are first looked up as written; from 46 on, one of the blocks 7 to 9 is
    // drawn.
    const Shared<RowList> rows = PickBlock({46, 7, 9}, fromwave, towave, mission, shift);
    if (!rows) return nullptr;
    for (const Shared<ConfigMissionRecord>& row : *rows) row->Wave += shift;
    return rows;
}

auto ConfigMission::GetConfigARMission(int fromwave, int towave, int& mission) -> Shared<RowList> {
    // Cleared first, so that a pick without a result leaves no offset of an earlier one behind.
    waveARoffset = 0;
    int shift = 0;
    const Shared<RowList> rows = PickBlock({21, 1, 4}, fromwave, towave, mission, shift);
    if (!rows) return nullptr;
    // The offset is unsigned, so a negative shift becomes 0 and the rows keep their waves. The
    // rows move by the stored offset, not by the shift, to match what IsBonusWave takes off.
    waveARoffset = static_cast<std::uint8_t>(std::max(shift, 0));
    for (const Shared<ConfigMissionRecord>& row : *rows) row->Wave += waveARoffset;
    return rows;
}

// --- Stronger zombies -------------------------------------------------------------------------------------

double ConfigMissionARBiasHealth::GetBiasHealhByMissionId(int missionid) const {
    const auto* row = records.find([&](const auto& row) { return row->Mission == missionid; });
    return row ? (*row)->BiasHealth : 1;
}

double ConfigMissionEndlessBiasHealth::GetBiasHealhByFromWave(int waveId) const {
    // Only the first wave of a block matches: with a FromWave of 31, wave 31 finds the row, but 33
    // gets 1.
    const auto* row = records.find([&](const auto& row) { return row->FromWave == waveId; });
    return row ? (*row)->BiasHealth : 1;
}

}  // namespace QProject
