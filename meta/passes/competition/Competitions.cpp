/*
 * Supplies what bullet rush and survival cup add to the shared course of a competition: their
 * tables, the scores of a rival's match and the season's rewards. BoardData reaches them through
 * the virtual Rules and InitRewards. The rules are constant tables of functions and numbers, whose
 * scoreOfMatch feeds the invented seasons of rivals. InitRewards runs on joining, after seasonId
 * is set, and writes the rewards into the record, so that they don't shift while the player moves
 * on to higher missions.
 */
#include "meta/passes/competition/Competitions.h"

#include <array>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigSeasonPassSkinReward.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/GameState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "meta/passes/competition/CompetitionRules.h"

namespace QProject {

namespace {

/// The first of these that divides the number, else 1. So an even number gives 2, and none gives 4.
int FirstDivisorOf(int number) {
    // The order decides: 15 gives 3 although 5 divides it too, 25 gives 5, 7 gives 1, and 0 gives
    // 2.
    for (const int divisor : {2, 3, 4, 5}) {
        if (number % divisor == 0) return divisor;
    }
    return 1;
}

/// What these battles pay together.
std::int64_t CashOfMissions(int first, int count) {
    std::int64_t cash = 0;
    // The end is exclusive, so first 10 and count 3 add up missions 10, 11 and 12. A mission
    // without a battle in the table adds nothing.
    for (int mission = first; mission < first + count; ++mission) {
        if (const auto battle = Tables().configBattle()->GetConfigByID(mission, false, MissionType::Normal))
            cash += battle->gamemoney;
    }
    return cash;
}

}  // namespace

// --- Bullet rush ------------------------------------------------------------------------------------------

int UserBulletRushData::RandomMultiple() {
    // Of the 100 possible rolls 50 give 2, 17 give 3, 7 give 5 and 26 give 1.
    return FirstDivisorOf(RollPercent());
}

const CompetitionRules& UserBulletRushData::Rules() const {
    // Being static, the rules outlive each record, so code may keep the reference, as the invented
    // seasons do.
    static constexpr CompetitionRules kRules{
        .event = EventID::BULLET_RUSH,
        .rowOf = [](int highestMission) -> Shared<ScoredCompetitionRow> {
            return Tables().configBulletRushEvent()->GetConfigByMaxMission(highestMission);
        },
        .scoreOfMatch =
            [] {
                constexpr int MIN_ROVIVU = 20, MAX_ROVIVU = 50;
                const int multiple = RandomMultiple();
                // A multiple of 3 and a draw of 40 make 120 points for one match.
                return multiple * gameRandom().range(MIN_ROVIVU, MAX_ROVIVU);
            },
        .percentOfPauses = 0,
        .idleRivals = 1,
        .addsMatchesAtTheEnd = false,
    };
    return kRules;
}

void UserBulletRushData::InitRewards() {
    const int highest = User().battleCompleted.Max();
    // Needs a row for the highest mission; CheckStartEvent doesn't invite without one.
    const auto row = Tables().configBulletRushEvent()->GetConfigByMaxMission(highest);
    listTop1Rewards = row->listTop1Rewards;
    RaidPassReward* cash = listTop1Rewards.find([](const auto& reward) { return reward.reward == "Cash"; });
    if (cash) {
        // The cash is a share of what the next battles pay, counted from the highest mission won:
        // if three of them pay 1000, 1200 and 1300 and the percentage is 50, the reward is 1750.
        // The sum is 64 bits wide and becomes an int only after the division.
        cash->value =
            toInt(CashOfMissions(highest, row->RewardCashMissionCount) * row->RewardCashPercent / 100);
    }
}

const List<RaidPassReward>* UserBulletRushData::GetRewards(int rank) const {
    // The pointer leads into this record, so it mustn't be kept beyond the next change of the
    // list.
    return rank == 1 ? &listTop1Rewards : nullptr;
}

// --- Survival cup -----------------------------------------------------------------------------------------

int UserSurvivalCupData::RandomScorePerMatch() {
    constexpr int kUsual = 70, kRare = 90, kRareScore = 8;
    // Rolls from 0 to 69 give 1 point and those from 91 to 99 give 8. The 21 between them go by
    // their divisor: 75 gives 3, 77 gives 1, 85 gives 5 and 90 gives 2.
    const int drawn = RollPercent();
    if (drawn < kUsual) return 1;
    return drawn > kRare ? kRareScore : FirstDivisorOf(drawn);
}

const CompetitionRules& UserSurvivalCupData::Rules() const {
    static constexpr CompetitionRules kRules{
        .event = EventID::SURVIVAL_CUP,
        .rowOf = [](int highestMission) -> Shared<ScoredCompetitionRow> {
            return Tables().configSurvivalCupEvent()->GetConfigByMaxMission(highestMission);
        },
        .scoreOfMatch = &RandomScorePerMatch,
        .percentOfPauses = 20,
        .idleRivals = 2,
        .addsMatchesAtTheEnd = true,
    };
    return kRules;
}

void UserSurvivalCupData::InitRewards() {
    InitSkinReward();
    Tables().Empty("_configSurvivalCupRewards");  // its rows still name the last season's skin
}

void UserSurvivalCupData::InitSkinReward() {
    // Looks up the reward by seasonId, which must already be the new season's; JoinEvent raises it
    // before the rewards are set.
    skinReward = Tables().configSurvivalCupEventSkinReward()->GetSkinReward(seasonId);
    if (!QSystem::instance()->skins.isOwnedGunSkin(skinReward)) return;
    // Reached only for a skin that the player owns at this moment. Its price in the sale table
    // becomes the gold.
    const SkinKeyParts key(skinReward);
    if (const auto sale = Tables().configSkinForSale()->GetRecordByPicName(key.gun, *key.skin))
        skinRewardToGold = sale->price;
}

// --- Records ----------------------------------------------------------------------------------------------

DESCRIBE(UserBulletRushData) {
    // No base is named here, so the fields from SeasonData and BoardData are listed too. A field
    // added to either of them has to be added to both competitions' lists.
    FIELDS(eventId, seasonId, durationTime, interValTime, startTime, endTime, startTimeInTick, endTimeInTick,
           nextStartInTick, hasOpenedPass, lastTimeOpenPass, doneLogEnd, durationInMinutes);
    FIELDS(lastSeasonScore, keybot, joinwaiting, lastSeasonId);
    FIELDS(boardData, boardChangeBotHistory, playerChangeHistory, listTop1Rewards, trackingPlayerData);
}
DESCRIBE(UserSurvivalCupData) {
    FIELDS(eventId, seasonId, durationTime, interValTime, startTime, endTime, startTimeInTick, endTimeInTick,
           nextStartInTick, hasOpenedPass, lastTimeOpenPass, doneLogEnd, durationInMinutes);
    FIELDS(lastSeasonScore, keybot, joinwaiting, lastSeasonId, skinReward, skinRewardToGold);
    FIELDS(boardData, boardChangeBotHistory, playerChangeHistory, trackingPlayerData);
}

}  // namespace QProject
