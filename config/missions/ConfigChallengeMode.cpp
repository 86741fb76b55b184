/*
 * Describes the columns of the challenge tables, registers the tables and answers questions about
 * a gun's challenges and its cash. Stepping to the next or previous challenge walks the list of
 * the gun's challenges, so the order of that list decides the order of the steps. For cash, the
 * overload that takes only a battle finds the gun through QSystem and passes it with the battle's
 * difficulty to the other overload, which picks a column of the gun's row.
 */
#include "config/missions/ConfigChallengeMode.h"

#include "config/TableClass.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "core/system/QSystem.h"
#include "data/weapons/GunOrder.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigChallengeMissionRecord) {
    FIELDS(ID, challengetype, count, rovivu, victimenameid, failedcondition, failedconditionparam);
}
DESCRIBE(ConfigChallengeModeRecord) {
    FIELDS(ID, gunid, battleid, challengeid, star_easy, star_normal, star_hard, star_nightmare, reward_easy,
           reward_normal, reward_hard, reward_nightmare, healthbias_easy, healthbias_normal, healthbias_hard,
           healthbias_nightmare);
}
DESCRIBE(ConfigCashRewardV2Record) {
    FIELDS(ID, PicName, EzReward, MediumReward, HardReward, HellReward, RipReward, BossReward, GracePeriod);
    // An empty cell in these columns reads as 0; ID and PicName get no such default.
    whenEmpty("0", {"EzReward", "MediumReward", "HardReward", "HellReward", "RipReward", "BossReward",
                    "GracePeriod"});
}
DESCRIBE(ConfigChallengeModeV2GracePeriodRecord) {
    FIELDS(ID, PeriodName, PeriodOrder, ReducePercentage);
}
DESCRIBE(ChallengeRewardRecord) {
    FIELDS(id, numMissionRequest, cash, redDiamond, gold, grenade, aidkit, noReload, infiBullet, damageBoost,
           firerateBoost, critBoost);
}
static const RegisterTable<ConfigChallengeMission> kConfigChallengeMission("ConfigChallengeMission");
static const RegisterTable<ConfigChallengeMode> kConfigChallengeMode("ConfigChallengeMode");
// Registered as ConfigChallengeModeV2, though the constructor names the table ConfigCashRewardV2;
// a search for one misses the other.
static const RegisterTable<ConfigChallengeModeV2> kConfigChallengeModeV2("ConfigChallengeModeV2");
static const RegisterTable<ConfigChallengeModeV2GracePeriod> kConfigChallengeModeV2GracePeriod(
    "ConfigChallengeModeV2GracePeriod");
static const RegisterTable<ConfigChallengeReward> kConfigChallengeReward("ConfigChallengeReward");

List<int> ConfigChallengeMode::GetListChallengeByGunId(int gunid) const {
    List<int> challenges;
    for (const auto& row : AllWith(&Row::gunid, gunid)) challenges.add(row->ID);
    return challenges;
}

Shared<ConfigChallengeModeRecord> ConfigChallengeMode::RandomChallengeMission(int gunid, int notuse) const {
    // A gun whose sole challenge is notuse leaves no candidates.
    return sharedRandom().pick(
        AllWhere([&](const Row& row) { return row.gunid == gunid && row.ID != notuse; }));
}

int ConfigChallengeMode::Neighbour(int gunid, int challengeid, int step) const {
    const List<int> challenges = GetListChallengeByGunId(gunid);
    if (challenges.size() < 2) return challenges.empty() ? -1 : 0;
    // A challengeid that is not in the list counts as the first place.
    int place = 0;
    for (int i = 0; i < challenges.size(); ++i) {
        if (challenges[i] == challengeid) place = i;  // of several the last
    }
    // Adding the size keeps the left side of % from going negative: of three challenges, place 0
    // and step -1 give (0 - 1 + 3) % 3 = 2, the last one.
    return challenges[(place + step + challenges.size()) % challenges.size()];
}

std::int64_t ConfigChallengeModeV2::GetRewardByGun(const Shared<BattleConfig>& battleConfig) const {
    if (!battleConfig) return 0;
    const Shared<UpgradeWeaponRecord> gun = QSystem::instance()->gunOrder.GetStrongerGunCMv2();
    return gun ? GetRewardByGun(*battleConfig, gun->idItem, battleConfig->difficultInfo) : 0;
}

std::int64_t ConfigChallengeModeV2::GetRewardByGun(const BattleConfig& battleConfig, int id, int dif) const {
    const Shared<Row> gun = FindByKey(id);
    if (!gun) return 0;
    // The boss check comes first, so a boss battle with a biasReward of 2 still pays BossReward,
    // whatever dif says.
    if (battleConfig.bossID != 0) return gun->BossReward;
    if (battleConfig.biasReward >= 2) return gun->BonusReward();
    // Bonus and Boss have no case here and end in the default with 0; such battles earn cash only
    // through the two checks above.
    switch (BattleDifficulty(dif)) {
        case BattleDifficulty::Easy:
            return gun->EzReward;
        case BattleDifficulty::Normal:
            return gun->MediumReward;
        case BattleDifficulty::Hard:
            return gun->HardReward;
        case BattleDifficulty::Hell:
            return gun->HellReward;
        case BattleDifficulty::RIP:
            return gun->RipReward;
        default:
            return 0;
    }
}

}  // namespace QProject
