/*
 * Shows the daily quests with their big reward, and lets the player claim both. Init() makes a
 * fixed set of rows, and Show() then fills them from the player's quests and draws the big reward.
 * A row claims through TaskCell and DailyQuestManager, then has the older panel refresh if there
 * is one. The panel keeps no copy of the progress, so ShowBigReward() has to be called again after
 * a change.
 */
#include "meta/quests/tasks/DailyTaskEventPanel.h"

#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "services/ads/AdsController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- A row ------------------------------------------------------------------------------------------------

void DailyTaskItem::Show(const Shared<DailyQuestData>& quest) {
    constexpr int kCash = 0, kGold = 1;
    data = quest;
    // TaskCell tells the kinds apart by which pointer is set, so a reused row must drop the other
    // one.
    data_battlepass = nullptr;
    lbDesc->setText(QuestTexts::WithProgress(*quest));
    ShowRewards(*lbReward01Number, *lbReward02Number,
                GUIManager::GetSpriteBase(QDefine::COMMON_SPRITES[kGold]),
                GUIManager::GetSpriteBase(QDefine::COMMON_SPRITES[kCash]));
    ShowState();
}

void DailyTaskItem::Show(const Shared<NewQuestData>& quest) {
    data = nullptr;
    data_battlepass = quest;
    lbDesc->setText(QuestTexts::WithProgress(*quest));
    ShowPassReward(*lbReward01Number, *lbReward02Number);
    ShowState();
}

void DailyTaskItem::ShowState() {
    goBGNormal->setActive(bool(data));
    goBGSpecial->setActive(!data);
    token->setActive(false);
    progress->setValue(ShowButtons());
    lbClaim->setText("CLAIM");
    // Comes last, because ShowButtons() has just unlocked the claim button and the line above has
    // reset its text.
    if (Status() >= DailyQuestStatus::CLAIMED) SetToClaimed();
}

void DailyTaskItem::SetToClaimed() {
    btnClaim->interactable = false;
    lbClaim->setText("CLAIMED");
}

void DailyTaskItem::ClaimRewardClick() {
    if (Status() != DailyQuestStatus::DONE) return;  // a second claim would pay again
    // The button is locked before the claim is made and before the ad is asked for.
    SetToClaimed();
    ClaimShown();
    if (const Handle<DailyQuestPanel> older = DailyQuestPanel::Instance()) older->RefreshTaskItem();
    AdsController::ShowInterstitialAds_RewardClaimed();
}

void DailyTaskItem::GoClick() {
    DailyQuestManager::ExecuteQuest(Kind());
}

// --- The panel --------------------------------------------------------------------------------------------

void DailyTaskEventPanel::Init() {
    // Call it once, before Show(): until then there are no rows to fill, and a second call would
    // add another set of copies to the container.
    listDailyTaskItem = TaskCell::MakeRows<DailyTaskItem>(baseItem, container, "DailyTask", NumDailyQuest);
}

void DailyTaskEventPanel::enabled() {
    dailyQuestReward->setActive(true);
    dailyQuestTemp->setActive(true);
    lockDailyQuest->setActive(false);
}

void DailyTaskEventPanel::Show() {
    // An empty list is filled before the rows are drawn from it.
    if (User().dailyQuestData().empty()) DailyQuestManager::Init(true);
    infoPanel->setActive(true);
    RefreshTaskItem();
    QSystem::instance()->properties.CallQuestComplete();
    ShowBigReward();
    // The button that starts the quests anew is there only while cheats are on.
    btnRefresh->object().setActive(QSystem::instance()->state.isUseCheat);
}

void DailyTaskEventPanel::RefreshTaskItem() {
    List<Shared<DailyQuestData>>& quests = User().dailyQuestData();
    // Sorts the player's own list and not a copy, so the new order holds for other users of
    // dailyQuestData() too.
    quests.sort([](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
    for (int i = 0; i < listDailyTaskItem.size(); ++i) {
        // Rows without a quest are hidden, and quests beyond the last row get none.
        listDailyTaskItem[i]->object().setActive(i < quests.size());
        if (i < quests.size()) listDailyTaskItem[i]->Show(quests[i]);
    }
    // The height follows the number of quests, so that the list scrolls to its end: 5 quests make
    // 585.
    container->box()->setHeight(TaskCell::kHeight * float(quests.size()));
}

void DailyTaskEventPanel::ShowBigReward() {
    const int needed = DailyQuestManager::NUM_QUEST_TO_CLAIM_GOLD();
    const int finished = DailyQuestManager::CountFinishedQuest();
    const bool isClaimed = User().dailyQuestClaimedBigReward();
    lbAllReward->setText(QUtil::GetColorTextFromUGUI(
        QUtil::ParseString(DailyQuestPanel::kTextCondition, format("[E87117]{0}[-]", needed))));
    lblRewardNum->setText(toText(DailyQuestManager::GOLD_FINISH_ALL_QUEST()));
    btnClaimAll->interactable = DailyQuestManager::CanClaimBigReward();
    lbbtnClaimText->setText(isClaimed ? "CLAIMED" : "CLAIM");
    lbProgress->setText(format("{0}/{1}", finished, needed));
    // With 3 of 5 finished the slider stands at 0.6. The number needed must not be 0.
    sliderProgress->setValue(float(finished) / float(needed));
    // The progress and the closing text exclude each other: the first shows until the big reward
    // is claimed, the second from then on.
    InProcess->setActive(!isClaimed);
    lbComplete->object().setActive(isClaimed);
    lbComplete->setText(QUtil::GetString(QSystem::instance()->isNetworkAvailable()
                                             ? DailyQuestPanel::kTextBackTomorrow
                                             : DailyQuestPanel::kTextConnect));
}

void DailyTaskEventPanel::ClaimAllClick() {
    // Tested again on the tap, so that neither the tracked total nor the reward moves without a
    // right to it.
    if (!DailyQuestManager::CanClaimBigReward()) return;
    QSystem::instance()->segments.IncreaseTrackingTotalCompletedDailyQuest(1);
    DailyQuestManager::ClaimBigReward();
    ShowBigReward();
}

void DailyTaskEventPanel::RefreshClick() {
    DailyQuestManager::Init(true);
    // The rows still hold the former quests until Show() fills them again.
    Show();
}

DESCRIBE(DailyTaskItem, TaskCell) {
    FIELDS(lbDesc, lbReward01Number, lbReward02Number, lbClaim, progress, token, goBGNormal, goBGSpecial);
    OPERATIONS(ClaimRewardClick, GoClick);
}

DESCRIBE(DailyTaskEventPanel, Component) {
    FIELDS(baseItem, container, lockDailyQuest, dailyQuestReward, dailyQuestTemp, infoPanel, InProcess,
           lbAllReward, lbbtnClaimText, lblRewardNum, lbComplete, lbProgress, btnClaimAll, btnRefresh,
           sliderProgress);
    OPERATIONS(ClaimAllClick, RefreshClick);
}

}  // namespace QProject
