/*
 * Reads the raid boss tables and picks battles, rewards and scales from them. ParseData has to run
 * once a row's raw fields are filled, since the scene, the player positions and the playable state
 * of a boss come from it. Rewards are looked up by rank and boss, with the rows of bossId 0 as the
 * fallback. Lookups of scenes, health records and reward scales answer a new default record
 * instead of null, and the health factor is computed where the table has no row.
 */
#include "config/raidboss/ConfigRaidboss.h"

#include "config/TableClass.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

DESCRIBE_ENUM(RaidBossGachaBox, None, Normal, High, Vip);
DESCRIBE(RaidbossRecord) {
    FIELDS(id, sceneId, battleId, positionConfigId, playerPosIdRaw, bossSpawnPosId, bossId, rewardScaleId,
           battleTime, limitPerDay);
}
DESCRIBE(RaidbossBossRecord) {
    FIELDS(id, requiredItemId, mainPicName, smallPicName, bossId, labelPicName);
}
DESCRIBE(RaidbossRewardRecord) {
    FIELDS(id, rank, gift, amount, rate, bossId);
}
DESCRIBE(ConfigRaidBossBoxGachaRecord) {
    FIELDS(id, mileStone, boxId);
}
DESCRIBE(ConfigRaidBossHPScaleRecord) {
    FIELDS(id, mileStone, biasHP);
}
DESCRIBE(ConfigRaidBossSceneRecord) {
    FIELDS(Id, SceneId, SceneNamePic);
}
DESCRIBE(ConfigRewardScaleRaidBossRecord) {
    FIELDS(id, cashRatio, cashStart, cashBase, commonRate, uncommonRate, rareRate, legendaryRate);
}
static const RegisterTable<ConfigRaidboss> kRaidboss("ConfigRaidboss");
static const RegisterTable<ConfigRaidbossBoss> kBoss("ConfigRaidbossBoss");
static const RegisterTable<ConfigRaidbossReward> kReward("ConfigRaidbossReward");
static const RegisterTable<ConfigRaidBossBoxGacha> kBoxGacha("ConfigRaidBossBoxGacha");
static const RegisterTable<ConfigRaidBossHPScale> kHPScale("ConfigRaidBossHPScale");
static const RegisterTable<ConfigRaidBossScene> kScene("ConfigRaidBossScene");
static const RegisterTable<ConfigRewardScaleRaidBoss> kRewardScale("ConfigRewardScaleRaidBoss");

namespace {

// Lets callers use the result without a null check. The new row isn't added to the table, and its
// zero fields are the one sign that nothing was found.
template <class Row>
Shared<Row> OrNew(const Shared<Row>& row) {
    return row ? row : Shared<Row>::make();
}

}  // namespace

void RaidbossRecord::ParseData() {
    scene = SceneID(sceneId);
    // Emptied first so that parsing a row again doesn't append its places twice. "3;7" gives 3 and
    // 7.
    playerPosIds.clear();
    for (const std::string& place : split(playerPosIdRaw, ';')) playerPosIds.add(parse<std::uint16_t>(place));
}

std::string& ConfigRaidboss::raidbossIdCheat() {
    struct Cheat {
        std::string place;
    };
    return sessionState<Cheat>().place;
}

Shared<RaidbossRecord> ConfigRaidboss::GetRandom(int bossId) const {
    const Handle<QSystem> system = QSystem::instance();
    // The system is tested before its state is read, as there may be none yet. Text that isn't a
    // number leaves the choice to chance.
    if (int place; system && system->state.isUseCheat && tryParse(raidbossIdCheat(), place))
        return GetBossByIndexConfig(place);
    const RowList battles = AllWith(&Row::bossId, bossId);
    return battles.empty() ? records.first() : sharedRandom().pick(battles);
}

Shared<RaidbossRecord> ConfigRaidboss::GetRandomBoss() const {
    return records[sharedRandom().below(count())];
}

void RaidbossBossRecord::ParseData() {
    // 0 is what IsCommingSoon tests, so making another boss playable takes a change here as well
    // as a row in the table.
    if (bossId != 9001 && bossId != 9004) bossId = 0;  // the others can't be played yet
}

ConfigRaidbossReward::RowList ConfigRaidbossReward::GetRewards(int rank, int bossId) const {
    const RowList rewards =
        AllWhere([&](const Row& row) { return row.bossId == bossId && row.rank == rank && row.rate > 0; });
    // The test for 0 ends the recursion: the shared rows have no further fallback.
    return rewards.empty() && bossId != 0 ? GetRewards(rank, 0) : rewards;
}

Shared<RaidbossRewardRecord> ConfigRaidbossReward::GetReward(int rank, int bossId) const {
    // Starting at 1 keeps a row with rate 0 from winning. With rates 30 and 50, a draw of 45
    // passes the first and meets the sum of 80 at the second; 90 finds none, and the shared rows
    // get a draw of their own.
    const int drawn = sharedRandom().range(1, 101);
    int sum = 0;
    const Shared<Row> reward = FirstWhere([&](const Row& row) {
        // The sum must stay last in the condition, so that rows of other bosses or ranks don't add
        // to it.
        return row.bossId == bossId && row.rank == rank && drawn <= (sum += row.rate);
    });
    return reward || bossId == 0 ? reward : GetReward(rank, 0);
}

Shared<ConfigRaidBossHPScaleRecord> ConfigRaidBossHPScale::GetRecordByMileStone(int currentMilestone) const {
    return OrNew(LastWith(&Row::mileStone, currentMilestone));
}

double ConfigRaidBossHPScale::GetBiasHP(int currentMilestone) const {
    constexpr double kGrowth = 1.09f;  // single precision, as the balance of the bosses was made
    if (const Shared<Row> row = FirstWith(&Row::mileStone, currentMilestone)) return row->biasHP;
    const Shared<Row>& last = records.last();
    // With a last row at milestone 20 and factor 5, milestone 22 gives about 5 * 1.09 * 1.09 =
    // 5.94. A gap inside the table is also reckoned from the last row, with a negative exponent.
    return last->biasHP * engine::power(kGrowth, double(currentMilestone - last->mileStone));
}

Shared<ConfigRaidBossSceneRecord> ConfigRaidBossScene::GetRaidBossSceneBy_SceneId(int sceneId) const {
    return OrNew(LastWith(&Row::SceneId, sceneId));
}

Shared<ConfigRewardScaleRaidBossRecord> ConfigRewardScaleRaidBoss::GetRaidBossRewardScaleRewardById(
    int id) const {
    return OrNew(LastWith(&Row::id, id));
}

}  // namespace QProject
