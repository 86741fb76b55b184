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
    if (!invi) TextChangeEff::Pending().*text = value;
    counter += value;
    system.changes.Counted.raise(name, value);
    system.state.isGameResourceChanged = true;
}

}  // namespace

void QSystem::AddWheelTicket(int value, bool invi) {
    Add(*this, "event wheel tickets", userData.EST_WheelTicket, value, invi,
        &TextChangeEff::PendingChanges::estWheelTicket);
    changes.ESTWheelTicketChange.raise();
}

void QSystem::AddESTCoin(int value, bool invi) {
    Add(*this, "event coins", userData.EST_coin, value, invi, &TextChangeEff::PendingChanges::estCoin);
    changes.ESTCoinChange.raise();
}

void QSystem::AddESTToken(int value, bool invi) {
    if (value > 0) userData.EST_totalToken += value;
    Add(*this, "event tokens", userData.EST_currentToken, value, invi,
        &TextChangeEff::PendingChanges::estToken);
    changes.ESTTokenChange.raise();
}

void QSystem::AddHijackTicket(int value, bool invi, float destroyTime) {
    Add(*this, "farm tickets", userData.hijackTicket, value, invi,
        &TextChangeEff::PendingChanges::hijackTicket);
    changes.HijackTicketChange.raise(destroyTime);
}

void QSystem::AddRaidBossTicket(int value, bool invi, float destroyTime) {
    Add(*this, "raid tickets", userData.raidBossTicket, value, invi,
        &TextChangeEff::PendingChanges::raidBossTicket);
    changes.RaidBossTicketChange.raise(destroyTime);
}

void QSystem::AddLuckySpinnerTicket(int value, bool invi) {
    Add(*this, "spinner tickets", userData.luckySpinnerTicket, value, invi,
        &TextChangeEff::PendingChanges::luckySpinnerTicket);
    changes.LuckySpinnerTicketChange.raise();
}

void QSystem::AddLazyEventTokens(int value, bool invi) {
    if (value == 0 || userData.lazyEventTokens + value < 0) return;
    const bool isGain = value > 0;
    if (isGain) {
        userData.redempTokens += value;
        changes.Counted.raise("redemption tokens", value);
    }
    Add(*this, "tokens", userData.lazyEventTokens, value, invi || !isGain,
        &TextChangeEff::PendingChanges::tokenamount);
    changes.LazyEventTokensChange.raise();
    if (!isGain) return;
    DailyQuestManager::Counter(DailyQuestType::CollectEventItem, value);
    QuestManager::Counter(QuestType::GetDropItemFromRovivu, value);
}

void QSystem::AddRedempTokens(int value, bool invi) {
    if (value == 0 || userData.redempTokens + value < 0) return;
    Add(*this, "redemption tokens", userData.redempTokens, value, invi,
        &TextChangeEff::PendingChanges::tokenamount);
    changes.LazyEventTokensChange.raise();
}

}  // namespace QProject
