#pragma once

#include "core/Game.h"
#include "data/quests/QuestTypes.h"

namespace QProject {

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
};

}  // namespace QProject
