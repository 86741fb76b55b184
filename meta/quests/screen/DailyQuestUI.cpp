/*
 * Shows one quest as a row and claims its reward. A row holds either a daily quest or one of the
 * battle pass: each Show() sets the one and clears the other, and ShowState then draws buttons and
 * bar by the quest's status. A plain claim goes from the click through Celebrate, the payment and
 * AfterClaim. A doubled one stops for the ad: the quest waits in CurrentProcess, and
 * ClaimRewardDouble pays it later, with or without a row to show it.
 */
#include "meta/quests/screen/DailyQuestUI.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/passes/ConfigQuestPassEXP.h"
#include "config/quests/ConfigDailyQuest.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/quests/QuestTexts.h"
#include "meta/quests/screen/DailyQuestPanel.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdsController.h"
#include "services/analytics/TrackingManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using QuestStep = TrackingManager::FirstPlayType;

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void DailyQuestUI::Show(const Shared<DailyQuestData>& quest, int index) {
    txt_Reward->setText(format("{0}: ", QUtil::GetString(DailyQuestPanel::kTextReward)));
    _index = index;
    const auto row =
        Tables().configDailyQuest()->GetQuestByTypeAndCounter(int(quest->questType), quest->counterObjective);
    // Writes into the quest itself, and only lowers: with 100 in the table, a stored 120 becomes
    // 100 and 80 stays 80. With no matching record the stored gold is kept.
    if (row) quest->rewardGold = std::min<int>(quest->rewardGold, row->gold);
    data = quest;
    data_battlepass = nullptr;
    txtDesc->setText(QuestTexts::WithProgress(*quest));
    const Handle<Sprite> gold = EventShortTimeController::IsInSpecialSpace()
                                    ? DailyQuestPanel::EventCurrency()
                                    : GUIManager::GetSpriteBase(sprGold);
    ShowRewards(*txtReward01Number, *txtReward02Number, gold, GUIManager::GetSpriteBase(sprMoney));
    ShowState();
}

void DailyQuestUI::Show(const Shared<NewQuestData>& quest) {
    data = nullptr;
    data_battlepass = quest;
    txtDesc->setText(QuestTexts::WithProgress(*quest));
    ShowPassReward(*txtReward01Number, *txtReward02Number);
    ShowState();
}

void DailyQuestUI::ShowState() {
    imgBGNormal->object().setActive(bool(data));
    imgBGHighlight->object().setActive(!data);
    const float share = ShowButtons();
    imgProgress->setFillAmount(share);
    // A quest of the pass loses its bar once it is full; a daily one keeps it.
    groupProcess->setActive(data || share < 1);
    switch (Status()) {
        case DailyQuestStatus::NEW:
            SetLook(false, Capitals(DailyQuestPanel::kTextClaim), "");
            // SetLook has just switched this button on, but an unfinished quest has nothing to
            // double.
            return btnClaimX2->object().setActive(false);
        case DailyQuestStatus::DONE:
            return SetToUnclaim();
        case DailyQuestStatus::CLAIMED:
            return SetToClaimed();
        case DailyQuestStatus::CLAIMED_X2:
            return SetToClaimedX2();
    }
}

void DailyQuestUI::SetLook(bool isOver, std::string claim, std::string claimX2) {
    imgTick->object().setActive(isOver);
    btnClaim->interactable = !isOver;
    btnClaim->object().component<Image>()->setEnabled(!isOver);
    btnClaimX2->object().setActive(!isOver);
    txtClaim->setText(std::move(claim));
    txtClaimX2->setText(std::move(claimX2));
}

void DailyQuestUI::SetToUnclaim() {
    SetLook(false, Capitals(DailyQuestPanel::kTextClaim), DailyQuestPanel::DoubleCaption());
}

void DailyQuestUI::SetToClaimed() {
    constexpr int kTextClaimAgain = 101866;
    SetLook(false, Capitals(DailyQuestPanel::kTextClaimed), Capitals(kTextClaimAgain));
    // SetLook leaves the active state of this button's object alone, so it is switched off here.
    // btnClaimX2 stays, for the second half.
    btnClaim->object().setActive(false);
}

void DailyQuestUI::SetToClaimedX2() {
    SetLook(true, "", "");
}

void DailyQuestUI::PlayAppearAnim(float delay) {
    constexpr float kOutside = 1500, kSeconds = 0.25f;
    // An earlier slide still running would fight the new one over the position. The content jumps
    // to x = 1500 at once, waits there for its delay, then slides to 0; kSame leaves y and z as
    // they are.
    appearing.stop();
    content->setLocalPosition({kOutside, content->localPosition().y, 0});
    appearing = tweenLocalPosition(content, {0, kSame, kSame}, kSeconds).delay(delay);
}

void DailyQuestUI::ShowInfoQuestPass() {
    go_PassEXP->setActive(true);
    const auto table = Tables().configQuestPassEXP();
    // A quest without an id, or one of the pass, gets the usual experience instead of that of a
    // record of its own.
    const bool hasId = data && !data->questId.empty();
    if (hasId) {
        trans_EXPEffect->setParent(go_PassEXP, Keep::Local);
        trans_EXPEffect->setActive(false);
    }
    const auto row = hasId ? table->GetRecordByQuestId(data->questId)
                           : table->GetRecordByQuestEXP(ConfigQuestPassEXP::kUsualEXP);
    txt_PassEXP->setText(toText(row->dailyQuest_EXP));
}

// --- Claiming ---------------------------------------------------------------------------------------------

void DailyQuestUI::OnButtonClaimRewardClick() {
    if (Status() != DailyQuestStatus::DONE) return;  // a second claim would pay again
    SetToClaimed();
    // Comes before ClaimShown, because Celebrate gives experience just while the status is DONE,
    // and the claim ends that.
    Celebrate(1);
    ClaimShown();
    AfterClaim();
    SoundManager::PlayAudio2D(EffectID::N_Claim_Quest);
}

void DailyQuestUI::OnButtonClaimDoubleRewardClick() {
    if (!data || (data->status != DailyQuestStatus::DONE && data->status != DailyQuestStatus::CLAIMED))
        return;
    // The quest is kept, not the row: rows may be sorted and refilled while the ad plays, and this
    // one may show another quest by then.
    DailyQuestPanel::AskForAd([this] { CurrentProcess() = data; });
}

void DailyQuestUI::ClaimRewardDouble(const Shared<DailyQuestData>& quest) {
    if (quest->status == DailyQuestStatus::CLAIMED_X2) return;
    const Handle<DailyQuestPanel> panel = DailyQuestPanel::Instance();
    const Handle<DailyQuestUI> row = panel ? panel->RowOf(quest) : nullptr;
    // Read before the loop, whose claims change the status. With 40 gold, a DONE quest is claimed
    // twice, for 80; a CLAIMED one has had its 40 and is claimed once more.
    const int times = quest->status == DailyQuestStatus::CLAIMED ? 1 : 2;
    if (row) {
        row->SetToClaimedX2();
        row->Celebrate(times);
    }
    for (int i = 0; i < times; ++i) DailyQuestManager::Claim(quest);
    if (row) row->AfterClaim();
}

/// The gold flies to the top bar, and with the first claim the experience to the pass.
void DailyQuestUI::Celebrate(int times) {
    if (!data) return;
    if (!EventShortTimeController::IsInSpecialSpace() && data->rewardGold > 0)
        RewardReceivedManager::AddGold(times * data->rewardGold, reward01Icon->object().position(), true);
    // Claiming again finds the status at CLAIMED, so the experience isn't given twice.
    if (go_PassEXP->isActiveSelf() && data->status == DailyQuestStatus::DONE && !data->questId.empty()) {
        const int exp = Tables().configQuestPassEXP()->GetRecordByQuestId(data->questId)->dailyQuest_EXP;
        DailyQuestPanel::Instance()->GivePassExp(*icExp, exp);
    }
}

void DailyQuestUI::AfterClaim() {
    TrackingManager::SetFirstPlayData(QuestStep::quest_claim, 0, _index);
    DailyQuestPanel::Instance()->UpdateRemainTask();
    // Sorts the list anew, so this row may hold another quest afterwards; what follows must not
    // count on data.
    DailyQuestPanel::Instance()->RefreshTaskItem();
    DailyQuestPanel::Instance()->claimedAt = clock().time();
    AdsController::ShowInterstitialAds_RewardClaimed();
}

void DailyQuestUI::OnButtonGoClick() {
    constexpr float kSecondsOfDoubleClick = 0.7f;
    // After a claim at 10.0, clicks are ignored until 10.7, since the second click of a double one
    // could land on a row that has just moved up. claimedAt starts at -1, so nothing is held back
    // before the first claim.
    if (clock().time() < DailyQuestPanel::Instance()->claimedAt + kSecondsOfDoubleClick) return;
    const DailyQuestManager::Shortcut shortcut = DailyQuestManager::GetQuestAction(Kind());
    DailyQuestManager::ExecuteQuest(Kind());
    // The player picks the mission, on the map.
    if (shortcut.IsMission() && !shortcut.skipsAccept) GUIManager::BackHandle(ViewLayerType::Main);
    TrackingManager::SetFirstPlayData(QuestStep::quest_go, 0, _index);
    SoundManager::PlayAudio2D(EffectID::N_Go_Quest);
}

DESCRIBE(DailyQuestUI, TaskCell) {
    FIELDS(content, imgBGNormal, imgBGHighlight, imgProgress, imgTick, txtDesc, txt_Reward, txtReward01Number,
           txtReward02Number, txtClaim, txtClaimX2, groupProcess, btnClaimX2, icAds, go_PassEXP,
           trans_EXPEffect, txt_PassEXP, icExp, sprGold, sprMoney);
    OPERATIONS(OnButtonClaimRewardClick, OnButtonClaimDoubleRewardClick, OnButtonGoClick);
}

}  // namespace QProject
