/*
 * Registers the tables for special missions and mode settings, and holds the two lookups that need
 * more than a key: the help after lost tries and a random scene name.
 */
#include "config/missions/ConfigSpecialMission.h"

#include "config/TableClass.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(SpecialMissionRecord) {
    FIELDS(id, nameid, desid, color, icon);
}
DESCRIBE(RetryBoostRecord) {
    FIELDS(frommission, tomission, retry, boostdamage, boosthp);
}
DESCRIBE(BossOnMapByLevelConfig) {
    FIELDS(level, levelPlayer, battleInfoID);
}
DESCRIBE(OBRandomSceneConfig) {
    FIELDS(tt, name);
    hasComments();
}
DESCRIBE(RateCompetency) {
    FIELDS(modeId, modeName, X, Y, Z, T);
}
DESCRIBE(RateGroupRovivu) {
    FIELDS(modeId, modeName, weakRovivu, normalRovivu, strongRovivu);
}
static const RegisterTable<ConfigSpecialMission> kConfigSpecialMission("ConfigSpecialMission");
static const RegisterTable<ConfigRetryBoost> kConfigRetryBoost("ConfigRetryBoost");
// The constructor names this table "ConfigMapIconByXP", so the two names differ.
static const RegisterTable<ConfigBossOnMapByLevel> kConfigBossOnMapByLevel("ConfigBossOnMapByLevel");
static const RegisterTable<ConfigOBRandomScene> kConfigOBRandomScene("ConfigOBRandomScene");
static const RegisterTable<ConfigRateCompetency> kConfigRateCompetency("ConfigRateCompetency");
static const RegisterTable<ConfigRateGroupRovivu> kConfigRateGroupRovivu("ConfigRateGroupRovivu");

Shared<RetryBoostRecord> ConfigRetryBoost::GetRecord(int mission, int retry) const {
    if (retry < 1) return nullptr;
    const auto holds = [&](const Row& row) { return row.frommission <= mission && mission <= row.tomission; };
    const Shared<Row> exact = FirstWhere([&](const Row& row) { return holds(row) && row.retry == retry; });
    // Any try without a row of its own gets the last row of the range: with tries 1 to 3 listed,
    // try 5 gets the row of 3. The list should therefore start at 1 and have no gaps.
    return exact ? exact : LastWhere(holds);
}

std::string ConfigOBRandomScene::GetRandomName() const {
    // Needs at least one row to draw from.
    return records[sharedRandom().below(count())]->name;
}

}  // namespace QProject
