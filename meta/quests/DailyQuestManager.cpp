/*
 * Draws the day's quests into the player's list, advances them as deeds are reported, and pays for
 * them one by one and with a big reward. Init fills the list through Draw; deeds are then reported
 * to Counter, which hands a quest that reaches its objective to Complete. A quest goes from NEW to
 * DONE to CLAIMED and, with a second payment, to CLAIMED_X2; one without a reward skips DONE. The
 * functions share the list from User(), so a redraw or a sort changes what an index means. Gold
 * goes through PayQuestGold, which picks the currency of the current space.
 */
#include "meta/quests/DailyQuestManager.h"

#include <algorithm>
#include <string>
#include <utility>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/missions/ConfigBattle.h"
#include "config/quests/ConfigDailyQuest.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/ESTForm.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/MissionsAtHome.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "data/economy/Tickets.h"
#include "data/weapons/Armour.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/quests/QNofitication.h"
#include "meta/quests/QuestManager.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/quests/screen/QuestInfoView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/TrackingManager.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {

namespace {

constexpr int kTextQuestFinished = 5700;

List<Shared<DailyQuestData>>& Quests() {
    return User().dailyQuestData();
}

template <class Test>
int CountQuests(Test test) {
    return int(std::ranges::count_if(
        Quests(), [&](const Shared<DailyQuestData>& quest) { return quest && test(quest->status); }));
}

bool PaysSomething(const DailyQuestData& quest) {
    return quest.rewardMoney != 0 || quest.rewardGold != 0;
}

/// One of the missions that the map will show is such a battle. The day's first quests are drawn before it.
bool IsAhead(bool (*isSuch)(const BattleConfig& battle)) {
    constexpr int kOnMap = 3;
    const List<int> next = User().BattleCompletedVal().GetBattlesUnCompleted(kOnMap);
    return std::ranges::any_of(next, [isSuch](int mission) {
        const auto battle = QSystem::instance()->missions.GetMainMissionBattleConfigById(mission);
        return battle && isSuch(*battle);
    });
}

/// Late gun levels cost the pay of many battles, and after the last one there are only ranks.
bool IsGunLevelInReach() {
    constexpr int kBattles = 5;  // that most players fight in a day
    const GunSystem& guns = *GunSystem::Instance();
    const int next = User().BattleCompletedVal().GetBattlesUnCompleted(1).first();
    const auto battle = QSystem::instance()->missions.GetMainMissionBattleConfigById(next);
    const std::int64_t pay = battle ? battle->gamemoney : 0;
    // The money at hand plus five times the pay of the next mission must cover the price: with
    // 1000 held and a pay of 200, a price of 2000 passes and 2001 doesn't. Without a battle config
    // the pay is 0, so only the money at hand counts.
    return !guns.IsAtTopLevel() && User().GameMoney() + kBattles * pay >= guns.GetGunUpgradePrice();
}

/// Whether the player has come to the place where it is done, and finds there what it asks for.
bool CanBeDoneToday(DailyQuestType kind) {
    const auto isOpen = [](std::string_view place) {
        // The number of missions won may equal the unlock number: a place at 10 is closed after 9
        // wins and open after 10.
        return MissionsWonAtHome() >= ControlMapHelper::GetMissionUnlockByFunctionName(place);
    };
    const bool isEvent = EventShortTimeController::IsInSpecialSpace();  // which has a wheel of its own
    switch (kind) {
        case DailyQuestType::Spin:
            return isOpen("TimingGift") && !isEvent;
        case DailyQuestType::UseBoost:
            return isOpen("BoostToxic");  // the first of them
        case DailyQuestType::OpenFreeBox:
            return CardSystemController::Unlocked();
        case DailyQuestType::FreezeRovivu:
            return isOpen("Frost");
        case DailyQuestType::PlayRaidboss:
            return isOpen("RaidBoss") && !isEvent;
        case DailyQuestType::PlayHijack:
            return isOpen("Battle_FarmMode") && !isEvent;
        case DailyQuestType::UpgradeGun:
            return IsGunLevelInReach();
        case DailyQuestType::KillBoss:
            return IsAhead([](const BattleConfig& battle) { return battle.bossID != 0; });
        case DailyQuestType::WinHard:
            return IsAhead([](const BattleConfig& battle) {
                return BattleDifficulty(battle.difficultInfo) == BattleDifficulty::Hard;
            });
        case DailyQuestType::BurstRovivu:
            return IsAhead([](const BattleConfig& battle) { return battle.numberEnvironment > 0; });
        default:
            // Kinds without a case pass unchecked, so a new kind that depends on an unlock needs a
            // case here, or it may be drawn before the player can do it.
            return true;
    }
}

/// Any row of the slot that the player can do.
Shared<DailyQuestRecord> DrawQuestRow(int slot) {
    List<Shared<DailyQuestRecord>> rows = Tables().configDailyQuest()->GeQuestBySlot(slot);
    rows.removeWhere([](const auto& row) { return !CanBeDoneToday(row->questType); });
    return rows.empty() ? nullptr : sharedRandom().pick(rows);
}

/// The event's missions count only in its own space, and not in its form with free spins.
bool DoDeedsCount() {
    // Outside event missions everything counts; the two further conditions apply to EventShortTime
    // alone. Counter drops the whole report when this is false.
    return QSystem::instance()->missiontype() != MissionType::EventShortTime ||
           (EventShortTimeController::IsInSpecialSpace() &&
            EventShortTimeController::Instance()->EventForm() != ESTForm::FreeSpins);
}

int ProgressAfter(const DailyQuestData& quest, int amount) {
    using enum DailyQuestType;
    switch (quest.questType) {
        case PlayGame:
        case ContinuousWin:
        case MultiHeadshot:
        case UpRank:
            // These kinds take the reported value as it is, even when it is lower: a streak of 4
            // followed by a report of 1 leaves the counter at 1.
            return amount;
        case MakeGoldFromCasino:
            // With an objective of 50, a prize of 50 gives 49 and leaves the quest open, while 51
            // gives 50 and completes it. Prizes don't add up, since the old counter isn't used.
            return amount - 1;  // one prize must exceed the objective
        default:
            // The sum is made in 64 bits so that a large amount can't overflow before the cap: 3
            // of 5 plus 4 makes 7, which is stored as 5.
            return int(
                std::min<std::int64_t>(std::int64_t(quest.curCounter) + amount, quest.counterObjective));
    }
}

/// In the event's space gold is its coins or its tickets.
void PayQuestGold(int amount, const std::string& itemId) {
    QSystem& system = *QSystem::instance();
    if (!EventShortTimeController::IsInSpecialSpace()) {
        system.money.AddPayMoney(amount, TradeFeature::DailyQuest, {.itemId = itemId});
    } else if (EventShortTimeController::Instance()->EventForm() == ESTForm::Tokens) {
        system.tickets.AddESTCoin(amount, false);
    } else {
        system.tickets.AddWheelTicket(amount, false);
    }
}

std::string IdInQuestTable(const DailyQuestData& quest) {
    for (const Shared<DailyQuestRecord>& row : Tables().configDailyQuest()->records) {
        // Objective and description together identify the row, and the first match wins; a quest
        // whose row isn't in the table gets the fixed id below.
        if (row->counter == quest.counterObjective && row->descId == quest.descriptionId) return row->questId;
    }
    return "EASY";
}

void QueueQuestNotice(std::string message) {
    // During a tutorial the notice is dropped, not kept for later.
    if (QTutorialManager::isTutorialPlay()) return;
    QNofitication::Instance()->ShowDailyQuest(QUtil::GetString(kTextQuestFinished), std::move(message));
}

}  // namespace

// --- Drawing ----------------------------------------------------------------------------------------------

void DailyQuestManager::Init(bool force) {
    if (force || Quests().empty()) Draw();
    for (const Shared<DailyQuestData>& quest : Quests()) {
        // A finished quest that pays nothing has nothing to claim; left at DONE it would still be
        // counted by CountFinishedQuestButNotClaimed.
        if (quest->status == DailyQuestStatus::DONE && !PaysSomething(*quest))
            quest->status = DailyQuestStatus::CLAIMED;
    }
    sessionState<Run>().startGameTime = clock().realTime();
}

void DailyQuestManager::Draw() {
    constexpr int kSlots = 8;
    UserData& user = User();
    Quests().clear();
    for (int slot = 0; slot < kSlots; ++slot) {
        const auto quest =
            DailyQuestData::createDailyQuestData(user, DailyQuestDifficulty::DEFAULT, DrawQuestRow(slot));
        // Slots without a quest are left out, so the list may end up shorter than 8;
        // NUM_QUEST_TO_CLAIM_GOLD lowers its demand for a list below 5.
        if (quest) Quests().add(quest);
    }
    Quests().sort([](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
    // A new set of quests opens the big reward again, both the plain and the doubled one; a forced
    // Init does so too.
    user.dailyQuestClaimedBigReward() = user.dailyQuestClaimedBigRewardX2() = false;
    QSystem::instance()->properties.CallResetDailyQuest();
}

float DailyQuestManager::StartGameTime() {
    return sessionState<Run>().startGameTime;
}

// --- Counting ---------------------------------------------------------------------------------------------

void DailyQuestManager::Counter(DailyQuestType type, int counter) {
    if (!QSystem::instance() || !DoDeedsCount()) return;
    bool isDoneByAd = false;
    for (int i = 0; i < Quests().size(); ++i) {
        // Holds its own reference while Complete notifies other systems, and the loop goes by
        // index, so neither depends on iterators that a change to the list would break.
        const Shared<DailyQuestData> quest = Quests()[i];
        if (quest->status == DailyQuestStatus::NEW && quest->questType == type) {
            quest->curCounter = ProgressAfter(*quest, counter);
            if (quest->curCounter < quest->counterObjective) continue;
        } else if (quest->status != DailyQuestStatus::DONE || quest->curCounter >= quest->counterObjective) {
            continue;
        }
        Complete(*quest);
        isDoneByAd |=
            quest->questType == DailyQuestType::PlayVideo || quest->questType == DailyQuestType::FreeGold;
    }
    // Not earlier: the panel sorts the list.
    const Handle<QuestInfoView> screen = isDoneByAd ? QuestInfoView::Instance() : nullptr;
    if (screen && screen->IsDailyQuestActive()) screen->dailytask->RefreshTaskItem();
}

void DailyQuestManager::Complete(DailyQuestData& quest) {
    QSystem& system = *QSystem::instance();
    // Kinds that are set to a record may overshoot: a streak of 7 for an objective of 5 is stored
    // as 5.
    quest.curCounter = quest.counterObjective;
    quest.status = PaysSomething(quest) ? DailyQuestStatus::DONE : DailyQuestStatus::CLAIMED;
    system.properties.CallQuestComplete();
    system.SaveDailyQuestLocal();
    ShowNotifySuccess(quest);
    QuestManager::Counter(QuestType::CompletedDailyQuest);
}

void DailyQuestManager::CountBattleEntry() {
    const int* first = User().EquipedItems().find(DataPlayerDefault::Default_SlotEqui1);
    const int* second = User().EquipedItems().find(DataPlayerDefault::Default_SlotEqui2);
    // With one of the two slots empty neither quest counts, even if the other gun would fit. Each
    // test counts once, even when both guns meet it.
    if (first && second) {
        const QSystem& system = *QSystem::instance();
        if (*first == SuggestGunID() || *second == SuggestGunID()) Counter(DailyQuestType::Recommend);
        if (system.armour.GetCurBulletGun(*first) == 1 || system.armour.GetCurBulletGun(*second) == 1)
            Counter(DailyQuestType::EnterBattleWithSomeBullets);
    }
    BattleShots().BoughtBullets = false;
}

void DailyQuestManager::ShowNotifySuccess(const DailyQuestData& quest) {
    QueueQuestNotice(QuestTexts::Of(quest));
}

void DailyQuestManager::ShowNotifySuccess(const NewQuestData& quest) {
    QueueQuestNotice(QuestTexts::Of(quest));
}

int DailyQuestManager::CountFinishedQuestButNotClaimed() {
    return CountQuests([](DailyQuestStatus status) { return status == DailyQuestStatus::DONE; });
}

int DailyQuestManager::CountFinishedQuest() {
    // Anything past NEW counts, so claiming a reward doesn't lower the number that the big reward
    // looks at.
    return CountQuests([](DailyQuestStatus status) { return status != DailyQuestStatus::NEW; });
}

List<Shared<DailyQuestData>> DailyQuestManager::GetIncompleteQuest() {
    List<Shared<DailyQuestData>> open(Quests().begin(), Quests().end());
    open.removeWhere([](const auto& quest) { return quest->status != DailyQuestStatus::NEW; });
    return open;
}

int DailyQuestManager::GetIndexQuestCompleteButNotClaimed() {
    // The index suits Claim(int), but holds only until the list is drawn or sorted again.
    return Quests().findIndex([](const auto& quest) { return quest->status == DailyQuestStatus::DONE; });
}

// --- The reward of one quest ------------------------------------------------------------------------------

void DailyQuestManager::Claim(int index) {
    // An index out of range, such as the -1 for no finished quest, is ignored. The copied
    // reference keeps the quest alive during the claim even if the list changes.
    if (index >= 0 && index < Quests().size()) Claim(Shared<DailyQuestData>(Quests()[index]));
}

void DailyQuestManager::Claim(const Shared<DailyQuestData>& quest) {
    using enum DailyQuestStatus;
    if (!quest || (quest->status != DONE && quest->status != CLAIMED)) return;
    QSystem& system = *QSystem::instance();
    if (quest->questId.empty()) quest->questId = IdInQuestTable(*quest);
    // Each call moves one step and pays the full reward: with 10 gold, the first call pays 10, the
    // second 10 more, and a third is turned away above because of CLAIMED_X2. The step comes
    // before the save, so the new status and the pay are stored together.
    quest->status = quest->status == DONE ? CLAIMED : CLAIMED_X2;
    PayQuestGold(quest->rewardGold, quest->questId);
    system.money.AddGameMoney(quest->rewardMoney, TradeFeature::DailyQuest, {.itemId = quest->questId});
    system.SaveGameLocal();
    system.properties.CallQuestComplete();
    TrackingManager::LogFBDailyQuestComplete(quest->questType, quest->rewardMoney, quest->rewardGold,
                                             CountFinishedQuest());
    TrackingManager::LogFBReceiveGold(TrackingManager::GoldReceivedSource::DAILY_QUEST, quest->rewardGold);
}

void DailyQuestManager::Claim(const Shared<NewQuestData>& quest) {
    if (!quest || quest->status != DailyQuestStatus::DONE) return;
    quest->status = DailyQuestStatus::CLAIMED;
    QSystem::instance()->properties.CallQuestComplete();
    TrackingManager::LogFBDailyQuestComplete(quest->questType, 0, 0, CountFinishedQuest());
}

// --- The big reward ---------------------------------------------------------------------------------------

int DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD() {
    constexpr int kMost = 5;
    // A list of 8 asks for 5, and one of 3 asks for 3. An empty list asks for 5 rather than 0;
    // with 0, CanClaimBigReward could pass before there was any quest.
    return Quests().empty() ? kMost : std::min(kMost, Quests().size());  // before any were drawn: all
}

int DailyQuestManager::GOLD_FINISH_ALL_QUEST() {
    constexpr int kInEvent = 2, kGold = 10;
    if (EventShortTimeController::IsInSpecialSpace()) return kInEvent;
    // Each card bonus is cut to a whole number before adding, so two bonuses of 1.6 add 2 and not
    // 3.
    const int byCard = int(CardSystemController::ActiveCard(CardStat::GoldInQuest, 1.0));
    const int byAwakenedCard = int(CardSystemController::ActiveCardAwaken(CardStat::GoldInQuest));
    return kGold + byCard + byAwakenedCard + int(User().goldBonusByGunSkin);
}

bool DailyQuestManager::CanClaimBigReward() {
    return CountFinishedQuest() >= NUM_QUEST_TO_CLAIM_GOLD() && !User().dailyQuestClaimedBigReward();
}

void DailyQuestManager::ClaimBigReward() {
    if (!CanClaimBigReward()) return;
    // The mark goes first because PayBigReward saves the game; set afterwards, it could be missing
    // from the save that holds the pay.
    User().dailyQuestClaimedBigReward() = true;
    PayBigReward(GOLD_FINISH_ALL_QUEST());
}

void DailyQuestManager::ClaimBigRewardX2() {
    if (CountFinishedQuest() < NUM_QUEST_TO_CLAIM_GOLD() || User().dailyQuestClaimedBigRewardX2()) return;
    // Pays the plain reward if it is still open and does nothing otherwise. With a reward of 10,
    // the player gets 20 here in the first case and 10 in the second, which makes 20 in all either
    // way.
    ClaimBigReward();
    User().dailyQuestClaimedBigRewardX2() = true;
    PayBigReward(GOLD_FINISH_ALL_QUEST());
}

void DailyQuestManager::PayBigReward(int amount) {
    PayQuestGold(amount, toText(amount));
    QSystem::instance()->SaveGameLocal();
    if (EventShortTimeController::IsInSpecialSpace()) return;
    TrackingManager::LogFBDailyQuestGetBigReward(amount);
    TrackingManager::LogFBReceiveGold(TrackingManager::GoldReceivedSource::DAILY_QUEST_BIGREWARDS, amount);
    const Handle<DailyQuestPanel> panel = DailyQuestPanel::Instance();
    RewardReceivedManager::AddGold(amount, panel ? panel->icGold->object().position() : Vector3(), true);
}

}  // namespace QProject
