/*
 * Tallies the daily orders by quest id and judges at the end which of them were never done. Note
 * has to run once a day, because each call counts as one more day for every order in the player's
 * list; Tell then reads the tally. The static questions look at the live incomplete quests and
 * need no tally.
 */
#include "app/days/Orders.h"

#include <algorithm>
#include <functional>

#include "app/days/Say.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/quests/QuestRecords.h"
#include "meta/quests/DailyQuestManager.h"

namespace QProject {

namespace {

/// Others take skill, goods or luck.
bool TakesOnlyTheWish(DailyQuestType kind) {
    using enum DailyQuestType;
    constexpr DailyQuestType kKinds[] = {PlayMission, PlayGame,    UpgradeGun, Spin,
                                         PlayVideo,   OpenFreeBox, PlayHijack, PlayRaidboss};
    return std::ranges::find(kKinds, kind) != std::end(kKinds);
}

bool IsAnyOpen(const std::function<bool(const DailyQuestData& order)>& test) {
    return std::ranges::any_of(DailyQuestManager::GetIncompleteQuest(),
                               [&](const Shared<DailyQuestData>& order) { return test(*order); });
}

}  // namespace

bool Orders::Asks(DailyQuestType kind) {
    return IsAnyOpen([kind](const DailyQuestData& order) { return order.questType == kind; });
}

bool Orders::IsOneMissionShort() {
    return IsAnyOpen([](const DailyQuestData& order) {
        // With an objective of 5 this holds at a counter of 4, but not at 3.
        return order.questType == DailyQuestType::PlayMission &&
               order.curCounter + 1 == order.counterObjective;
    });
}

void Orders::Note() {
    for (const Shared<DailyQuestData>& order : User().dailyQuestData()) {
        Record& record = records[order->questId];
        record.kind = order->questType;
        record.objective = order->counterObjective;
        // A later day with a lower counter leaves the best one standing.
        record.most = std::max(record.most, order->curCounter);
        ++record.days;
        // Whatever status has replaced NEW counts as done; the comparison adds 0 or 1.
        record.done += order->status != DailyQuestStatus::NEW;
    }
}

bool Orders::Tell() const {
    constexpr int kAgainAndAgain = 3;  // days
    bool isAllDone = true;
    for (const auto& [id, order] : records) {
        if (order.days < kAgainAndAgain || order.done > 0) continue;
        Say("The daily order {0} ({1}) came up on {2} days and was never done; at best {3} of {4}.",
            order.kind, id, order.days, order.most, order.objective);
        // The line is printed for other kinds too, but they don't spoil the answer.
        isAllDone &= !TakesOnlyTheWish(order.kind);
    }
    return isAllDone;
}

}  // namespace QProject
