/*
 * Looks up what a wave of the endless mode pays and picks its random bonuses.
 * GetRewardRandomByGunId first builds the list of options for a gun, and GetRandomRewardInList
 * then draws one of them by rate.
 */
#include "config/rewards/ConfigEndlessReward.h"

#include "config/TableClass.h"
#include "core/definitions/GUNID.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigEndlessRewardRecord) {
    FIELDS(Wave, FirstRewardGold, RewardCash);
}
DESCRIBE(ConfigEndlessRewardRandomRecord) {
    FIELDS(Id, Option, Rate, IdItem, ItemName, GunId, Number);
}
static const RegisterTable<ConfigEndlessReward> kConfigEndlessReward("ConfigEndlessReward");
static const RegisterTable<ConfigEndlessRewardRandom> kRandom("ConfigEndlessRewardRandom");

bool ConfigEndlessReward::GetRewardByWave(int wave, int& gold, int& cash) const {
    constexpr int kLastPaidWave = 45;
    // Wave 60 is looked up as 45, so without a row for 45 no later wave pays.
    const Shared<Row> reward = FirstWith(&Row::Wave, std::min(wave, kLastPaidWave));
    if (!reward) return false;
    gold = reward->FirstRewardGold;
    cash = reward->RewardCash;
    return true;
}

ConfigEndlessRewardRandom::RowList ConfigEndlessRewardRandom::GetRewardRandomByGunId(int gunid) const {
    const bool isFirst = gunid == GUNID::MP5 || gunid == GUNID::M1911 || gunid == GUNID::M3S90;
    if (isFirst) gunid = GUNID::P90;  // they share their bonuses
    RowList rewards;
    for (const Shared<Row>& reward : records) {
        // An option counts as next when it is one above the number already taken. That skips
        // further rows of a filled option, but needs the table sorted by option; one without a row
        // for this gun ends the list.
        const bool isNext = reward->Option == rewards.size() + 1;
        if (isNext && (reward->GunId == 0 || reward->GunId == gunid)) rewards.add(reward);
    }
    return rewards;
}

Shared<ConfigEndlessRewardRandomRecord> ConfigEndlessRewardRandom::GetRandomRewardInList(
    const RowList& rewardlist) {
    int left = 100;
    for (const Shared<Row>& reward : rewardlist) {
        // Each miss shrinks the range, which keeps the rates true percentages: with 20 and 30, the
        // second wins 30 of the remaining 80, or 30 of 100 overall.
        if (sharedRandom().range(0, left) < reward->Rate) return reward;
        left -= reward->Rate;
    }
    log::info("caculate random reward failed, return item 0");
    return rewardlist.first();
}

// Edits the table's own rows, so lists fetched earlier change too. Rates of 20, 20 and 10 for
// options 1, 2 and 9 become 5, 5 and 40 at 15 percent, with the same sum.
void ConfigEndlessRewardRandom::ShiftRates(int percent) {
    for (const Shared<Row>& reward : records) {
        if (reward->Option == 1 || reward->Option == 2) reward->Rate = toByte(reward->Rate - percent);
        if (reward->Option == 9) reward->Rate = toByte(reward->Rate + 2 * percent);
    }
}

}  // namespace QProject
