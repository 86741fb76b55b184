/*
 * Changes the event counters in the user data, for gains and spends alike. Each method passes its
 * counter and the matching text field to Add, which does the shared bookkeeping, and then raises
 * the counter's own change event. That order matters: listeners find the new count and the pending
 * text already in place. The last two methods refuse a change that would go below zero.
 */
#include "data/economy/Tickets.h"

#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "ui/widgets/effects/TextChangeEff.h"

namespace QProject {

namespace {

/// What all counters have in common; the event follows.
void Add(QSystem& system, std::string_view name, int& counter, int value, bool invi,
         int TextChangeEff::PendingChanges::*text) {
    // The member pointer picks which pending amount to fill. With `invi` the field is left as it
    // was.
    if (!invi) TextChangeEff::Pending().*text = value;
    counter += value;
    system.changes.Counted.raise(name, value);
    system.state.isGameResourceChanged = true;
}

}  // namespace

void theme::Tickets::AddWheelTicket(int value, bool invi) {
    Add(system, "event wheel tickets", userData.EST_WheelTicket, value, invi,
        &TextChangeEff::PendingChanges::estWheelTicket);
    changes.ESTWheelTicketChange.raise();
}

void theme::Tickets::AddESTCoin(int value, bool invi) {
    Add(system, "event coins", userData.EST_coin, value, invi, &TextChangeEff::PendingChanges::estCoin);
    changes.ESTCoinChange.raise();
}

void theme::Tickets::AddESTToken(int value, bool invi) {
    // The total only grows. From 100 in total and 40 at hand, a gain of 10 makes 110 and 50, and a
    // spend of 20 then leaves 110 and 30.
    if (value > 0) userData.EST_totalToken += value;
    Add(system, "event tokens", userData.EST_currentToken, value, invi,
        &TextChangeEff::PendingChanges::estToken);
    changes.ESTTokenChange.raise();
}

void theme::Tickets::AddHijackTicket(int value, bool invi, float destroyTime) {
    Add(system, "farm tickets", userData.hijackTicket, value, invi,
        &TextChangeEff::PendingChanges::hijackTicket);
    // The event hands the display time on to its listeners, as Add doesn't deal with it.
    changes.HijackTicketChange.raise(destroyTime);
}

void theme::Tickets::AddRaidBossTicket(int value, bool invi, float destroyTime) {
    Add(system, "raid tickets", userData.raidBossTicket, value, invi,
        &TextChangeEff::PendingChanges::raidBossTicket);
    changes.RaidBossTicketChange.raise(destroyTime);
}

void theme::Tickets::AddLuckySpinnerTicket(int value, bool invi) {
    Add(system, "spinner tickets", userData.luckySpinnerTicket, value, invi,
        &TextChangeEff::PendingChanges::luckySpinnerTicket);
    changes.LuckySpinnerTicketChange.raise();
}

void theme::Tickets::AddLazyEventTokens(int value, bool invi) {
    // With 5 tokens, a spend of 5 leaves 0, while a spend of 6 changes nothing and raises no
    // event. The caller isn't told of the refusal.
    if (value == 0 || userData.lazyEventTokens + value < 0) return;
    const bool isGain = value > 0;
    if (isGain) {
        // Spending lazy event tokens later leaves these alone: from 5 and 5, a gain of 3 makes 8
        // and 8, and a spend of 8 leaves 0 and 8.
        userData.redempTokens += value;
        changes.Counted.raise("redemption tokens", value);
    }
    // A spend never shows a floating text here, whatever `invi` says.
    Add(system, "tokens", userData.lazyEventTokens, value, invi || !isGain,
        &TextChangeEff::PendingChanges::tokenamount);
    changes.LazyEventTokensChange.raise();
    // Quests count collected tokens, so a spend must not reach them.
    if (!isGain) return;
    DailyQuestManager::Counter(DailyQuestType::CollectEventItem, value);
    QuestManager::Counter(QuestType::GetDropItemFromRovivu, value);
}

void theme::Tickets::AddRedempTokens(int value, bool invi) {
    if (value == 0 || userData.redempTokens + value < 0) return;
    Add(system, "redemption tokens", userData.redempTokens, value, invi,
        &TextChangeEff::PendingChanges::tokenamount);
    // Both kinds of token share this event and the pending text field.
    changes.LazyEventTokensChange.raise();
}

}  // namespace QProject
