#pragma once

#include <string>
#include <string_view>

#include "core/Game.h"
#include "data/quests/QuestTypes.h"

namespace QProject {

class UserData;
struct DailyQuestRecord;
struct NewQuestRecord;

/// One of the player's daily quests.
struct DailyQuestData {
    DailyQuestType questType{};
    int descriptionId = 0;
    int objectId = 0;  ///< text of the object that the description names
    int counterObjective = 0;
    int curCounter = 0;
    int oldCounter = 0;
    int rewardMoney = 0;
    int rewardGold = 0;
    DailyQuestDifficulty difficulty = DailyQuestDifficulty::DEFAULT;
    DailyQuestStatus status = DailyQuestStatus::NEW;
    std::string questId;  ///< of the table row; not in the local save, which looks the row up again

    /// A fresh quest, paid by the player's level; none without a row.
    static Shared<DailyQuestData> createDailyQuestData(const UserData& user, DailyQuestDifficulty difficulty,
                                                       const Shared<DailyQuestRecord>& row);
    /// The same from the row at that place of the table.
    static Shared<DailyQuestData> createDailyQuestData(const UserData& user, DailyQuestDifficulty difficulty,
                                                       int index);
    /// Takes kind, objective and id from the row at that place again; null without one.
    DailyQuestData* checkDailyQuestData(DailyQuestDifficulty difficulty, int index);
    int CompareTo(const DailyQuestData& other) const { return rewardGold - other.rewardGold; }
};

/// A daily pass quest, with any item as its reward.
struct NewQuestData {
    DailyQuestType questType{};
    int descriptionId = 0;
    int objectId = 0;
    int counterObjective = 0;
    int curCounter = 0;
    int rewardId = 0;
    int rewardAmount = 0;
    DailyQuestStatus status = DailyQuestStatus::NEW;
    std::string questId;

    static Shared<NewQuestData> createDailyQuestData(
        const Shared<NewQuestRecord>& row);  ///< none without one
    int CompareTo(const NewQuestData& other) const { return int(questType) - int(other.questType); }
};

/// One main quest. After each completed loop it begins again with a larger objective.
struct MainQuestData {
    int questId = 0;
    QuestType questType{};
    int questObjType = 0;  ///< the kind of zombie, the gun ... that it is about
    int questSkull = 0;    ///< skulls that it is worth
    int questCounterObjDefine = 0;
    int questMaxCounterDefine = 0;  ///< the objective grows no further; -1: no limit
    int questCounter = 0;
    int questLoopDefine = 0;  ///< growth: n adds n, -n multiplies by n, -1 is for quests without a loop
    int questLoopCounter = 0;
    int questRewardCashValue = 0;
    int questSkipGold = 0;
    bool isReceiveReward = false;  ///< of the present loop

    /// At its first loop, paid by the player's rank. Without a row it only has a price for skipping.
    static MainQuestData LoadQuestFromConfig(int questId);
    /// "5;12;0;3;10;-1;0;2;0;1500;0;". Throws FormatError for what is no such text.
    static MainQuestData FromString(std::string_view text);
    std::string ToString() const;

    int GetQuestId() const { return questId; }
    QuestType GetQuestType() const { return questType; }
    int GetQuestObjType() const { return questObjType; }
    int GetQuestSkull() const { return questSkull; }
    int GetGoalCounter() const { return questCounterObjDefine; }
    int GetQuestMaxCounter() const { return questMaxCounterDefine; }
    int GetCounter() const { return questCounter; }
    int GetQuestLoop() const { return questLoopCounter; }
    int GetQuestLoopDefine() const { return questLoopDefine; }
    int GetRewardCash() const { return questRewardCashValue; }
    int GetGoldSkipQuest() const { return questSkipGold; }
    bool IsReceiveRewards() const { return isReceiveReward; }

    // Progress.
    bool IsCompleted() const { return questCounter >= questCounterObjDefine; }
    float GetDivCounter() const;  ///< 0 to 1
    void IncreaseObjCounter(int amount) { questCounter += amount; }
    void SetObjCounter(int value) { questCounter = value; }
    void MarkCompleted() { questCounter = questCounterObjDefine; }
    void MarkRewardsReceived(bool isReceived) { isReceiveReward = isReceived; }

    // Loops. Each change of them lets the objective grow by one step.
    bool IsValidQuest() const;  ///< not so a quest without loops that was done
    void SetQuestLoop(int loops);
    void IncreaseQuestLoop() { SetQuestLoop(questLoopCounter + 1); }
    void LevelUpQuest();  ///< begins the next one
    void ComputeNewObjCounter();

    // Pay and price, by the player's rank.
    void ComputeCashRewardValue(int skulls = -1);  ///< -1: its own
    int ComputeGoldSkip() const;
    void UpdateGoldSkip() { questSkipGold = ComputeGoldSkip(); }
};

/// A main quest as saves of earlier versions hold it.
struct QuestData {
    int questId = 0;
    QuestType questType{};
    int counterObjective = 0;
    int currCounter = 0;
    int oldCounter = 0;
    int idObject = 0;
    int rewardPaymentMoney = 0;
    bool rewarded = false;
    int oneTimeOffer = 0;

    static Shared<QuestData> createQuestData(int questId);  ///< none without a row
    QuestData* checkQuestData();  ///< takes what its row says again; null when that is gone
};

}  // namespace QProject
