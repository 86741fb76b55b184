/*
 * Builds quest objects from rows of the config tables, and for main quests also works out growth,
 * pay and skip price. Each factory copies one row; without a row it gives null, except for main
 * quests, which come back blank with only a skip price. Daily pay scales with the player's level
 * when the row asks for it, main quest pay with the record of the player's rank. A main quest
 * overwrites its objective as it grows, so each loop builds on the last, and its text form carries
 * the grown number.
 */
#include "data/quests/QuestRecords.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <limits>

#include "config/ConfigManager.h"
#include "config/quests/ConfigDailyQuest.h"
#include "config/quests/ConfigQuest.h"
#include "config/quests/ConfigQuestMission.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Error.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"

namespace QProject {

// --- Daily quests -----------------------------------------------------------------------------------------

Shared<DailyQuestData> DailyQuestData::createDailyQuestData(const UserData& user,
                                                            DailyQuestDifficulty difficulty,
                                                            const Shared<DailyQuestRecord>& row) {
    constexpr int kLastVersionWithFloor = 7, kBonusFloor = 5000;
    if (!row) return nullptr;
    // Only a positive bonus is lifted: up to version 7 a moneyBonus of 3000 becomes 5000 and 0
    // stays 0, while version 8 keeps the 3000.
    const bool hasFloor = user.newUserVersion <= kLastVersionWithFloor && row->moneyBonus > 0;
    const int bonus = hasFloor ? std::max(row->moneyBonus, kBonusFloor) : row->moneyBonus;
    // The level multiplies money and gold but not their bonuses: with useRank, level 4, a final
    // bonus of 100 and money 50, the pay is 100 + 4 * 50 = 300.
    const int times = row->useRank ? user.level : 1;
    return Shared<DailyQuestData>::make(DailyQuestData{.questType = row->questType,
                                                       .descriptionId = row->descId,
                                                       .objectId = row->objId,
                                                       .counterObjective = row->counter,
                                                       .rewardMoney = bonus + times * row->money,
                                                       .rewardGold = row->goldBonus + times * row->gold,
                                                       .difficulty = difficulty,
                                                       .questId = row->questId});
}

Shared<DailyQuestData> DailyQuestData::createDailyQuestData(const UserData& user,
                                                            DailyQuestDifficulty difficulty, int index) {
    return createDailyQuestData(user, difficulty, Tables().configDailyQuest()->GetQuest(index));
}

DailyQuestData* DailyQuestData::checkDailyQuestData(DailyQuestDifficulty, int index) {
    const Shared<DailyQuestRecord> row = Tables().configDailyQuest()->GetQuest(index);
    // Nothing has changed yet, so a missing row leaves the quest as it was. With a row, rewards
    // and progress still stay.
    if (!row) return nullptr;
    questType = row->questType;
    counterObjective = row->counter;
    questId = row->questId;
    return this;
}

Shared<NewQuestData> NewQuestData::createDailyQuestData(const Shared<NewQuestRecord>& row) {
    if (!row) return nullptr;
    return Shared<NewQuestData>::make(NewQuestData{.questType = DailyQuestType(row->questType),
                                                   .descriptionId = row->descId,
                                                   .objectId = row->objId,
                                                   .counterObjective = row->counter,
                                                   .rewardId = row->rewardId,
                                                   .rewardAmount = row->rewardAmount,
                                                   .questId = row->questId});
}

// --- Main quests ------------------------------------------------------------------------------------------

namespace {

constexpr int kQuestWithoutLoop = -1, kQuestWithoutLimit = -1;

/// The share of so many skulls in what the player's rank pays.
int CashForSkulls(int skulls) {
    const auto rank = Tables().configQuestMission()->GetMissionRecord(User().levelQuestMission);
    if (!rank || rank->numberOfSkull == 0) return 0;
    // Divides as float so that the share of one skull keeps its fraction: 100 for 8 skulls is 12.5
    // each, so 4 skulls pay 50, where whole numbers would give 48.
    return toInt(float(rank->totalReward) / float(rank->numberOfSkull) * float(skulls));
}

}  // namespace

MainQuestData MainQuestData::LoadQuestFromConfig(int questId) {
    MainQuestData quest;
    if (const Shared<QuestRecord> row = Tables().configQuest()->GetQuest(questId)) {
        quest = {.questId = row->questId,
                 .questType = QuestType(row->questType),
                 .questObjType = row->idObject,
                 .questSkull = row->skull,
                 .questCounterObjDefine = row->counter(),
                 .questMaxCounterDefine = row->maxObjCounter,
                 .questLoopDefine = row->loop};
        // Needs questSkull, so it has to follow the assignment, which also resets the fields that
        // it doesn't name.
        quest.ComputeCashRewardValue();
    }
    quest.UpdateGoldSkip();
    return quest;
}

MainQuestData MainQuestData::FromString(std::string_view text) {
    constexpr int kValues = 11;
    const List<std::string> pieces = split(text, ';');
    if (pieces.size() < kValues) throw FormatError(format("No main quest: {0}", text));
    int place = 0;
    const auto next = [&] { return parse<int>(pieces[place++]); };
    // A braced list is evaluated from left to right, so the ten calls fill the first ten members
    // in their declared order. ToString has to write them in the same one.
    MainQuestData quest{next(), QuestType(next()), next(), next(), next(), next(), next(), next(), next(),
                        next()};
    // Read apart from the list, because the member after the first ten is questSkipGold, which the
    // text doesn't hold; that is worked out from the present rank.
    quest.isReceiveReward = next() == 1;
    quest.UpdateGoldSkip();
    return quest;
}

std::string MainQuestData::ToString() const {
    return QUtil::ListInt2String({questId, int(questType), questObjType, questSkull, questCounterObjDefine,
                                  questMaxCounterDefine, questCounter, questLoopDefine, questLoopCounter,
                                  questRewardCashValue, int(isReceiveReward)});
}

float MainQuestData::GetDivCounter() const {
    // Testing for completion first caps the share at 1 and keeps a fresh quest with an objective
    // of 0 from dividing by zero.
    return IsCompleted() ? 1 : float(questCounter) / float(questCounterObjDefine);
}

bool MainQuestData::IsValidQuest() const {
    return questLoopDefine != kQuestWithoutLoop || questLoopCounter < 1;
}

void MainQuestData::SetQuestLoop(int loops) {
    // Set first, because the growth looks for loop 1. The objective grows once per call whatever
    // the number: going from 0 to 3 adds one step, not three.
    questLoopCounter = loops;
    ComputeNewObjCounter();
}

void MainQuestData::LevelUpQuest() {
    isReceiveReward = false;
    questCounter = 0;
    IncreaseQuestLoop();
}

void MainQuestData::ComputeNewObjCounter() {
    static constexpr std::array s_questIdMustBeDescreaseAtFirstLoop = {2, 6, 7, 8, 12};
    if (questLoopDefine == kQuestWithoutLoop) return;
    // 64 bits hold the product of two ints until the limit cuts it.
    std::int64_t objective = questCounterObjDefine;
    if (questLoopDefine < 0) {
        objective *= -std::int64_t(questLoopDefine);
    } else {
        objective += questLoopDefine;
        // The listed ids are distinct, so the count is 0 or 1: quest 6 with objective 10 and
        // growth 5 goes to 14 at loop 1 and to 19 at loop 2.
        if (questLoopCounter == 1)
            objective -= std::ranges::count(s_questIdMustBeDescreaseAtFirstLoop, questId);
    }
    const bool hasLimit = questMaxCounterDefine != kQuestWithoutLimit;
    const std::int64_t limit = hasLimit ? questMaxCounterDefine : std::numeric_limits<int>::max();
    // Without a limit the cap is the largest int, which keeps the cast from overflowing upwards. A
    // limit below the present objective lowers it.
    questCounterObjDefine = int(std::min(objective, limit));
}

void MainQuestData::ComputeCashRewardValue(int skulls) {
    questRewardCashValue = CashForSkulls(skulls == -1 ? questSkull : skulls);
}

int MainQuestData::ComputeGoldSkip() const {
    constexpr int kBase = 20, kPerSkull = 5, kRanksPerStep = 5, kPerStep = 10;
    // The division drops the unfinished step before it is multiplied: 3 skulls at rank 12 cost 15
    // + 2 * 10 + 20 = 55.
    return questSkull * kPerSkull + User().levelQuestMission / kRanksPerStep * kPerStep + kBase;
}

Shared<QuestData> QuestData::createQuestData(int questId) {
    const auto quest = Shared<QuestData>::make(QuestData{.questId = questId});
    if (!quest->checkQuestData()) return nullptr;
    // checkQuestData has just found this row, so it is used without another test for null.
    quest->rewardPaymentMoney = CashForSkulls(Tables().configQuest()->GetQuest(questId)->skull);
    return quest;
}

QuestData* QuestData::checkQuestData() {
    const Shared<QuestRecord> row = Tables().configQuest()->GetQuest(questId);
    if (!row) return nullptr;
    questType = QuestType(row->questType);
    counterObjective = row->counter();
    idObject = row->idObject;
    return this;
}

DESCRIBE_ENUM(DailyQuestStatus, NEW, DONE, CLAIMED, CLAIMED_X2);
DESCRIBE_ENUM(DailyQuestDifficulty, DEFAULT, EASY, NORMAL, HARD, TOTAL);

DESCRIBE(DailyQuestData) {
    FIELDS(questType, descriptionId, objectId, counterObjective, curCounter, oldCounter, rewardMoney,
           rewardGold, difficulty, status, questId);
}

}  // namespace QProject
