/*
 * Answers questions about abilities, battles, zombies and maps from the config tables and the
 * shared state, and converts a few values for display. The ability totals are computed once per
 * branch and kept in features, while the boss queries search the spawn table anew on each call.
 * Aiming sensitivity is stored in userData as a real value, and the slider position is derived
 * from it. Apart from the cached totals, the rebuilt mission map and the sensitivity, the methods
 * leave the shared state as it is.
 */
#include "data/Queries.h"

#include <algorithm>
#include <iterator>

#include "config/ConfigManager.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "config/missions/ConfigBattle.h"
#include "config/missions/ConfigLoadScene.h"
#include "config/missions/ConfigMission.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/RovivuModel.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"

namespace QProject {

// --- Special abilities ------------------------------------------------------------------------------------

Shared<SkillSpAbConfig> theme::Queries::GetTotalSkillByBranch(int branch) {
    // The cached total is handed out as a shared object, so a change made to it by one caller
    // shows up for all later callers.
    if (const auto* known = features.dicSkillConfig.find(branch)) return *known;
    const auto total = Shared<SkillSpAbConfig>::make();
    const Shared<ConfigSkillSpAb> skills = ConfigManager::instance().configSkillSpAb();
    for (const Shared<SkillSpAbConfig>& skill : *skills) {
        // Branch 0 takes in every row whatever its tree, while the other branches count rows of
        // tree 1 only.
        if (branch == 0 || (skill->tree == 1 && skill->branch == branch)) AddConfig(*total, *skill);
    }
    return features.dicSkillConfig.set(branch, total);
}

void theme::Queries::AddConfig(SkillSpAbConfig& configTotal, const SkillSpAbConfig& config) {
    configTotal.totalDam += config.totalDam;
    configTotal.areaOfEffect += config.areaOfEffect;
    configTotal.numChain += config.numChain;
    configTotal.timeAlive += config.timeAlive;
    configTotal.damPerSecond += config.damPerSecond;
    configTotal.HP += config.HP;
    configTotal.specialEff += config.specialEff;
    // An id can't be added up, so the total carries the id of the row added last.
    configTotal.skillId = config.skillId;
}

// Gives the same answer for each gun and progress: level 3, with percentDam set to 10.
int theme::Queries::GetOverHeatLevel(int /*gunID*/, int& percentDam, float /*percentProgress*/) {
    percentDam = 10;
    return 3;
}

// --- Missions on the map ----------------------------------------------------------------------------------

void theme::Queries::ReloadConfigMissions() {
    // Keys each mission by its idPosition instead of its present slot: a mission in slot 3 with
    // idPosition 7 ends up under 7.
    OrderedMap<int, MisssionInfo> missions;
    for (const auto& [slot, mission] : userData.DicMission()) missions.add(mission.idPosition, mission);
    userData.DicMission() = std::move(missions);  // only now: two of one place would have lost the rest
}

// --- Aiming -----------------------------------------------------------------------------------------------

void theme::Queries::SetSensitivity(float valueSlider) {
    // Maps the slider linearly onto the allowed span: with limits 2 and 10, a slider at 0.25 gives
    // 2 + 8 * 0.25 = 4.
    userData.sensitivity = state.minSensitivity + (state.maxSensitivity - state.minSensitivity) * valueSlider;
}
float theme::Queries::GetValueSliderSen() const {
    // The inverse of SetSensitivity: 4 between limits 2 and 10 gives 2 / 8 = 0.25. The limits have
    // to differ, as their span is the divisor.
    return (userData.sensitivity - state.minSensitivity) / (state.maxSensitivity - state.minSensitivity);
}
float theme::Queries::GetSensitivity() const {
    return userData.sensitivity;
}
// Takes the real value, not a slider position, and doesn't clamp it to the limits.
void theme::Queries::SetDataSensitivity(float value) {
    userData.sensitivity = value;
}

// --- Zombies and bosses -----------------------------------------------------------------------------------

float theme::Queries::TimePlayRovivuAppear(int type) {
    // Indexed by type, from 0 to 16, so the order of the entries matters: type 10 takes 5 seconds,
    // and type 9 takes none.
    static constexpr float kSeconds[] = {1, 4, 4, 3.5f, 3.5f, 3.5f, 3.5f, 3.5f, 3.5f,
                                         0, 5, 5, 3.5f, 0,    0,    3.5f, 3.5f};
    return type >= 0 && type < int(std::size(kSeconds)) ? kSeconds[type] : 0;
}

// Goes by this fixed list, whereas the search through the waves asks the zombie table with
// GetIsBoss. A new boss model has to be entered here as well.
bool theme::Queries::IsBossType(int zb) {
    using enum RovivuModel;
    static constexpr RovivuModel kBosses[] = {Rocky,      Troll,     Butcher,        Chief,      Queen,
                                              GiantSnake, Sailor,    BossSurgeon,    RipperBoss, Sailor2022,
                                              Rocky2022,  Chief2023, RipperBoss2023, Queen2024};
    return std::ranges::find(kBosses, RovivuModel(zb)) != std::end(kBosses);
}

bool theme::Queries::IsCentralBossMission(const Shared<BattleConfig>& battle) {
    return battle->bossID != 0;
}

bool theme::Queries::IsWaveBasedBossMission(const Shared<BattleConfig>& battle) const {
    // Comes ahead of the check of the mode, so a battle with a bossID counts in the modes listed
    // below too.
    if (IsCentralBossMission(battle)) return true;
    // Modes whose waves come from elsewhere.
    using enum MissionType;
    static constexpr MissionType kOtherModes[] = {
        Endless,
        Sniper,
        AR,
        MissionType{6},  // Frankenstein, which nothing starts any more
        CrossbowEventTrialTarget,
        CrossbowEventTrialRovivu,
        CrossbowEventTrialBullseye,
        TrialMissionEvent,
        RaidBoss,
        TrialSkin,
        MissionType{15},  // cash missions, the same
        P2P,
    };
    if (std::ranges::find(kOtherModes, system.missiontype()) != std::end(kOtherModes)) return false;
    return bool(GetFirstBossFromWaveBasedBossMission(battle));
}

Shared<RovivuRecord> theme::Queries::GetFirstBossFromWaveBasedBossMission(
    const Shared<BattleConfig>& battle) const {
    ConfigManager& tables = ConfigManager::instance();
    // SpawnV2 selects the spawn table, and the missionID selects the rows in it. A mission without
    // rows has no boss.
    const auto spawns = tables.GetConfigMission(battle->SpawnV2)->GetConfigByMission(battle->missionID);
    if (!spawns) return nullptr;
    const Shared<ConfigRovivu> rovivus = tables.configRovivu();
    // The order of the rows decides which boss is returned when a mission has several.
    for (const Shared<ConfigMissionRecord>& spawn : *spawns) {
        if (rovivus->GetIsBoss(spawn->IDRovivu)) return rovivus->GetRovivuRecord(spawn->IDRovivu);
    }
    return nullptr;
}

// --- Scenes -----------------------------------------------------------------------------------------------

bool theme::Queries::IsScene(std::string_view val) {
    return bool(
        ConfigManager::instance().ConfigLoadScene()->FirstWith(&ConfigLoadSceneRecord::BundleName, val));
}

bool theme::Queries::ComplexMap() const {
    return std::ranges::find(QDefine::ComplexMap, state.curSceneID) != QDefine::ComplexMap.end();
}
bool theme::Queries::IsPlayOnClinedMap() const {
    return state.curSceneID == SceneID::Mall;
}

// --- Small helpers ----------------------------------------------------------------------------------------

int theme::Queries::GetRewardIndex(int total, const List<int>& thresholds) {
    // With thresholds 10, 30 and 100, a draw of 10 gives index 0 and a draw of 25 gives index 1.
    // The thresholds have to ascend, because the first match wins, and a total above the last one
    // makes -1 possible.
    const int drawn = sharedRandom().range(0, total + 1);
    for (int i = 0; i < thresholds.size(); ++i) {
        if (thresholds[i] >= drawn) return i;
    }
    return -1;
}

namespace {
std::string TwoDigits(float number) {
    return (number < 10 ? "0" : "") + std::to_string(toInt(number));
}
}  // namespace

std::string theme::Queries::ParseMinute(float second) {
    // Minutes don't roll over into hours: 545 seconds give "09" here and "05" from ParseSecond,
    // and 3600 seconds give "60".
    return TwoDigits(second / 60);
}
std::string theme::Queries::ParseSecond(float second) {
    return TwoDigits(engine::remainder(second, 60.0f));
}

}  // namespace QProject
