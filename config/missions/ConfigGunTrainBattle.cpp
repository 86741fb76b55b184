/*
 * Serves the gun training battles and makes up those that no row describes. A lookup tries the
 * written rows, then the battles computed earlier, and last copies a random template, shifting its
 * reward and zombie hit points by the distance past the written battles. The reward is capped by a
 * limit kept in the user data, which the computation itself may change.
 */
#include "config/missions/ConfigGunTrainBattle.h"

#include <limits>

#include "config/TableClass.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(GunTrainMissionConfig) {
    FIELDS(id, missionMin, missionMax, gunId);
    whenEmpty("0", {"id", "missionMin", "missionMax", "gunId"});
}
DESCRIBE(GunTrainMissionDetailConfig) {
    FIELDS(gunId, gunName, battleMin, battleMax);
    whenEmpty("0", {"gunId", "battleMin", "battleMax"});
}
static const RegisterTable<ConfigGunTrainBattle> kConfigGunTrainBattle("ConfigGunTrainBattle");
static const RegisterTable<ConfigGunTrainMission> kConfigGunTrainMission("ConfigGunTrainMission");
static const RegisterTable<ConfigGunTrainMissionDetail> kConfigGunTrainMissionDetail(
    "ConfigGunTrainMissionDetail");

void ConfigGunTrainBattle::OnDataLoaded() {
    ConfigBattle::OnDataLoaded();
    // Computed battles derive from the previous rows, so a load must drop them.
    dicBattleInfoIDConfigEx.clear();
}

Shared<BattleConfig> ConfigGunTrainBattle::GetAutoInitBattle() const {
    return gameRandom().pick(AllWhere([](const BattleConfig& battle) { return battle.battleInfoID < 0; }));
}

Shared<BattleConfig> ConfigGunTrainBattle::GetConfigByID(int battleInfoID) {
    if (const auto written = FindRecordByIndex("battleInfoID", battleInfoID)) return written;
    if (const auto* computed = dicBattleInfoIDConfigEx.find(battleInfoID)) return *computed;
    const Shared<BattleConfig> original = GetAutoInitBattle();
    if (!original) return nullptr;

    // Works on a copy, so the template row stays unchanged for later battles.
    const Shared<BattleConfig> battle = Shared<BattleConfig>::make(*original);
    battle->battleInfoID = battleInfoID;
    const int written = AllWhere([](const BattleConfig& row) { return row.battleInfoID >= 0; }).size();
    // With 100 written battles, number 103 gives 3: the hit point bias grows by 3 and the reward
    // by three times the loop gold.
    const int past = battleInfoID - written;

    battle->gamemoney += DataPlayerDefault::GOLD_BATTLE_LOOP * past;
    // A reference, so the changes below stay in the user data. If the limit is 0, the reward 500
    // and the constant 300, the limit becomes 500, and a later reward of 600 is cut to 500.
    int& limit = QSystem::instance()->userData.moneyGameRewardLimit;
    if (limit == 0) limit = battle->gamemoney;
    limit = std::max(limit, DataPlayerDefault::MAX_GOLD_REWARD_IN_BATTLE);
    battle->gamemoney = std::min(battle->gamemoney, limit);

    battle->biasHealthRovivu += past;
    if (battle->biasHealthRovivu <= 0) battle->biasHealthRovivu = std::numeric_limits<int>::max();
    return dicBattleInfoIDConfigEx.set(battleInfoID, battle);
}

int ConfigGunTrainMissionDetail::GetTrainMissionByGun(int gunid) const {
    const Shared<Row> gun = FindByKey(gunid);
    // The + 1 lets battleMax itself be drawn, as the upper end is exclusive.
    return gun ? sharedRandom().range(gun->battleMin, gun->battleMax + 1) : 0;
}

}  // namespace QProject
