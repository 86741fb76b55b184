/*
 * Describes and registers the competition tables, and works out what a plain lookup can't give:
 * the missions that rivals come from, the bots that take part and the prizes of a survival cup
 * rank. Prizes depend on the player's cup data, and settling them changes the row in the table
 * itself. The rows' ParseData has to have filled the reward lists before that.
 */
#include "config/passes/CompetitionTables.h"

#include <algorithm>

#include "config/TableClass.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"

namespace QProject {

DESCRIBE(RaidPassReward) {
    FIELDS(reward, value, itemid, orginalreward);
}

// Pastes the slot's number into column and member names, so slot 1 covers reward1, value1 and
// itemid1. An empty amount cell counts as "0".
#define SLOT(N)                                        \
    field("reward" #N, &Self::reward##N);              \
    field("value" #N, &Self::value##N).emptyCell("0"); \
    field("itemid" #N, &Self::itemid##N);
DESCRIBE(BulletRushEventRecord) {
    FIELDS(id, fromMission, toMission, NumOfPlayer, RangeMissionFrom, RangeMissionTo, DefaultMaxScore,
           MaxScoreFrom, MaxScoreTo, RewardCashPercent, RewardCashMissionCount);
    EACH_REWARD_SLOT(SLOT)
}
DESCRIBE(SurvivalCupRewardRecord) {
    FIELDS(eventid, rank);
    EACH_REWARD_SLOT(SLOT)
}
#undef SLOT
DESCRIBE(BulletRushBotRecord) {
    FIELDS(id, name, avatarlink);
}
DESCRIBE(SurvivalCupEventRecord) {
    FIELDS(id, fromMission, toMission, NumOfPlayer, RangeMissionFrom, RangeMissionTo, DefaultMaxScore,
           MaxScoreFrom, MaxScoreTo);
}
DESCRIBE(UltimateStreakEventRecord) {
    FIELDS(id, fromMission, toMission, NumOfPlayer, NumOfStreak, GoldReward, RangeMissionFrom,
           RangeMissionTo);
}
static const RegisterTable<ConfigBulletRushEvent> kBulletRush("ConfigBulletRushEvent");
static const RegisterTable<ConfigBulletRushBot> kBulletRushBot("ConfigBulletRushBot");
static const RegisterTable<ConfigSurvivalCupEvent> kSurvivalCup("ConfigSurvivalCupEvent");
static const RegisterTable<ConfigSurvivalCupRewards> kSurvivalCupRewards("ConfigSurvivalCupRewards");
static const RegisterTable<ConfigUltimateStreakEvent> kUltimateStreak("ConfigUltimateStreakEvent");

// Shifts the player's mission by each percentage and keeps the lower end from falling below the
// unlock mission. At mission 40 with -50 and 50 the ends are 20 and 60; an unlock mission of 25
// makes that 25 and 60.
std::pair<int, int> CompetitionRow::GetRangeMission(int unlockmission, int playermission) const {
    const auto shifted = [=](int percent) {
        return playermission + toInt(float(percent) / 100 * float(playermission));
    };
    return {std::max(shifted(RangeMissionFrom), unlockmission), shifted(RangeMissionTo)};
}

ConfigBulletRushBot::RowList ConfigBulletRushBot::RandomBots(int amount) const {
    RowList left = records, drawn;
    // Each drawn bot leaves the local list, so none comes twice. The check for an empty list ends
    // the loop when too few are left: 5 wanted out of 3 gives 3.
    while (drawn.size() < amount && !left.empty()) {
        const int index = gameRandom().below(left.size());
        drawn.add(left[index]);
        left.removeAt(index);
    }
    return drawn;
}

const List<RaidPassReward>* ConfigSurvivalCupRewards::GetRewards(int eventid, int rank) const {
    const Shared<Row> row =
        FirstWhere([&](const Row& row) { return row.eventid == eventid && row.rank == rank; });
    if (!row) return nullptr;
    const UserSurvivalCupData& cup = PassSystem::survivalCupData();
    // Only the first skin in the list is settled. If skinRewardToGold is 0, it gets the id of the
    // cup's skin; if it is 300, the entry becomes 300 gold without an item, and "Skin" stays on
    // record as the original reward.
    if (RaidPassReward* skin =
            row->listRewards.find([](const auto& reward) { return reward.reward == "Skin"; })) {
        if (cup.skinRewardToGold < 1)
            skin->itemid = cup.skinReward;
        else
            *skin = {"Gold", cup.skinRewardToGold, "", "Skin"};
    }
    return &row->listRewards;
}

}  // namespace QProject
