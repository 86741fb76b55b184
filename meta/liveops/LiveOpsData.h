#pragma once

#include <array>

#include "core/Game.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/passes/EventID.h"

namespace QProject {

/// How the player stands in one live event. It outlives the event: who meets the name again goes on there.
struct EventLiveOpsSingleData {
    std::string EventName;
    bool IsShowed = false;  ///< its screen was opened
    bool IsRemind = false;  ///< spend gold without asking
    EventID EventLiveOpsType{};
    int LastDayPlayed = 0;
    int MaxBattleCompleted = 0;  ///< when the player met the event; rewards of cash go by it

    virtual ~EventLiveOpsSingleData() = default;
};

struct EventLiveOpsLuckyWheelData : EventLiveOpsSingleData {
    static constexpr EventID kKind = EventID::EVENT_LUCKY_WHEEL;
    List<int> ListIDCollected;        ///< slots, in the order won
    std::int64_t NextPopupTimer = 0;  ///< Unix seconds; the event shows its introduction again after that
};

struct EventLiveOpsStepUpPurchaseData : EventLiveOpsSingleData {
    static constexpr EventID kKind = EventID::EVENT_STEP_UP_PURCHASE;
    List<int> ListIDCollected;  ///< steps
    int IDRewardAds = -1;       ///< the step whose ad is being watched; -1: none
};

struct EventLiveOpsWheelOfFortuneData : EventLiveOpsSingleData {
    static constexpr EventID kKind = EventID::EVENT_WHEEL_OF_FORTUNE;
    List<int> SpinHistory = List<int>::filled(10);  ///< how often each slot was won
    int RemainTicket = 0;
    // By the number of a DailyQuestType.
    OrderedMap<int, int> QuestProgress;
    OrderedMap<int, int> QuestMilestone;  ///< rewards taken; each makes the next objective larger
};

struct EventLiveOpsGachaBoxData : EventLiveOpsSingleData {
    static constexpr EventID kKind = EventID::EVENT_GACHA_BOX;
    int Level = 1;
    int LevelProgress = 0;
    int CountOpenBox = 0;
};

struct EventLiveOpsExchangeSpinData : EventLiveOpsSingleData {
    static constexpr EventID kKind = EventID::EVENT_EXCHANGE_SPIN;
    int Crystal = 0;
    int SpinCount = 0;
    OrderedMap<int, int> LastSpinRewards;      ///< row won, by its place in the request
    OrderedMap<int, LiveReward> LastSpinOwed;  ///< what is still to be granted; outlives the event's tables
    List<int> LastSpinClaimedRewards;          ///< places
    List<int> ClaimedMilestones;
    OrderedMap<int, int> RewardReceivedCount;
    OrderedMap<int, int> RewardExchangeCount;
};

}  // namespace QProject
