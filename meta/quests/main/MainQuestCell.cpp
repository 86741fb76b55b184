/*
 * Carries a main quest's cell from the payment of a completed quest to the showing of its
 * successor. CheckMyQuest2 pays and starts the skull's flight; the derived class ends that flight
 * with MoveOut, whose tween leads to OnCompletedMoveOut, where the quest is exchanged, and on to
 * OnCompletedMoveIn, which has the check made again. runningEffect is held over this whole chain,
 * so a check that comes meanwhile does nothing.
 */
#include "meta/quests/main/MainQuestCell.h"

#include <utility>

#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/Properties.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestManager.h"
#include "tutorial/QTutorialManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

// Both fields are overwritten even on failure, so after false at least one is null; the checks of
// both elsewhere count on that.
bool MainQuestCell::TakeQuest(int questId) {
    questRecord = Tables().configQuest()->GetQuest(questId);
    questData = QuestManager::GetQuestData(questId);
    return questRecord && questData;
}

// Reads questRecord unchecked, so TakeQuest must have succeeded before. The effects are turned off
// because MoveOut leaves skullEffect2 on.
void MainQuestCell::ShowValues() {
    ItemQuestUpdateReward();
    lbNumSkull->setText(toText(questRecord->skull));
    lbNumBoost->setText(toText(questRecord->numBoost));
    skullEffect1->setActive(false);
    skullEffect2->setActive(false);
}

void MainQuestCell::ItemQuestUpdateReward() {
    if (questRecord && questData) txtPayMoney->setText(toText(questData->questRewardCashValue));
}

// --- The completion ---------------------------------------------------------------------------------------

void MainQuestCell::CheckMyQuest2() {
    // The flag is set before anything is paid, so a call that comes back here from the payment
    // ends at this line.
    if (runningEffect || !questRecord || !questData || !questData->IsCompleted()) return;
    runningEffect = true;
    GrantReward();
    FlySkull();
    QSystem::instance()->properties.CallQuestComplete();
    iconCheck->setActive(true);
}

void MainQuestCell::GrantReward() {
    constexpr int kGrenade = 20, kAidKit = 21;
    if (questData->IsReceiveRewards()) return;
    // Marked before the payment, so a repeated call pays nothing. A quest already paid still gets
    // its flight and its successor.
    questData->MarkRewardsReceived(true);
    QSystem::instance()->money.AddGameMoneyInvi(questData->questRewardCashValue, TradeFeature::MainQuest);
    const int boost = questRecord->idBoost, count = questRecord->numBoost;
    // Id 0 means no boost. With id 21 and a count of 2, two aid kits are added; ids other than 20
    // and 21 go to the general boost items.
    if (boost == 0 || count <= 0) return;
    if (boost == kAidKit) return QSystem::UpdateAidKit(TradeFeature::MainQuest, count);
    if (boost == kGrenade) return QSystem::UpdateGrenades(TradeFeature::MainQuest, count);
    QSystem::AddBoostItems(TradeFeature::MainQuest, boost, count);
}

void MainQuestCell::MoveOut() {
    constexpr float kOutside = 1000;
    skullEffect2->setActive(true);
    // The delay is used once and put back: if it was set to 0.3, this slide waits 0.3 seconds and
    // the next one 1.5 again.
    tweenLocalPosition(groupOB1, {kOutside, kSame, kSame}, OutTime)
        .delay(std::exchange(useDelay, OutTimeDelay1))
        .ease(OutEasing())
        .onComplete([this] { OnCompletedMoveOut(); });
    // Has to happen before OnCompletedMoveOut, whose refresh replaces questRecord and with it the
    // number of skulls to add.
    QSystem::instance()->properties.SetCurrSkull(User().currSkull + questRecord->skull);
}

void MainQuestCell::OnCompletedMoveOut() {
    progressBar->setValue(0);
    // Takes the finished record, so it must come before RefreshInfo. A result of 0 means that no
    // quest follows, and the group is hidden.
    const int next = QuestManager::ReceiveQuest(*questRecord);
    RefreshInfo(next);
    groupOB1->setActive(next != 0);
    // Ends at x 0, which must therefore be the group's resting place.
    tweenLocalPosition(groupOB1, {0, kSame, kSame}, OutTime * QSystem::factorAnimationTutorialSpeed())
        .ease(Easing::InOutBounce)
        .onComplete([this] { OnCompletedMoveIn(); });
}

void MainQuestCell::OnCompletedMoveIn() {
    constexpr std::pair<int, int> kAssistOfStep[] = {{27, 27}, {24, 24}, {30, 34}};
    skullNumber->setActive(true);
    // Released before CheckAgainLater, since a check made under the flag would return at once.
    runningEffect = false;
    QSystem::instance()->properties.CallQuestComplete();
    DailyQuestManager::Counter(DailyQuestType::CompleteAnyMission);
    for (const auto& [step, assist] : kAssistOfStep) {
        if (User().tutorialStep == step) QTutorialManager::AddTutoAssistShow(assist);
    }
    PlayerAutoPlay::CheckNewAction();
    CheckAgainLater();  // the next quest may be complete already
}

// OfferSkip may use both records unchecked, as it is reached only when they are there.
void MainQuestCell::OnBtnSkipClick() {
    if (QTutorialManager::isTutorialPlay()) return;
    if (QSystem::instance()->state.isMaxRank) {
        QMessageBox::Show(QMessageType::Information, "information",
                          "You are at max rank. More rank coming soon.");
    } else if (questRecord && questData) {
        OfferSkip();
    }
}

DESCRIBE(MainQuestCell, Component) {
    FIELDS(progressBar, progressBarCur, txtDesc, txtPayMoney, lbNumSkull, lbNumBoost, iconCheck, finishGO,
           groupOB1, skullSource, skullTarget1, skullTarget2, skullEffect1, skullEffect2, skullNumber);
    OPERATIONS(CheckMyQuest2, OnBtnSkipClick, MoveOut);
}

}  // namespace QProject
