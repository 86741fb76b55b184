/*
 * Keeps the reward of a sweep in the stored settings until it is claimed, and shows it in a popup.
 * Owe writes it as a query string, ShowOwed opens the view with that string, and Render parses it
 * into the cash and the box that the claim pays out. The claim clears the stored text and saves
 * before the rewards are presented.
 */
#include "flow/farm/PopUpSweep.h"

#include "core/Query.h"
#include "core/definitions/GameState.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/settings/Settings.h"
#include "engine/ui/Label.h"
#include "flow/farm/SweepRewardItem.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/BoxItemData.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemReward.h"

namespace QProject {

Handle<PopUpSweep> PopUpSweep::instance() {
    return world().first<PopUpSweep>();
}

void PopUpSweep::Owe(int cash, bool hasBox, int titleText) {
    // Render looks for these same two keys, so a change of a name or of the spelling of the flag
    // has to be made in both places.
    owedReward = format("totalCash={0}&rewardBox={1}", cash, hasBox ? "True" : "False");
    owedTitle = titleText;
}

void PopUpSweep::ShowOwed() {
    const std::string reward = owedReward;
    if (reward.empty()) return;
    GUIManager::ShowView("Popup_SweepView", Wrenkit::UI::With(reward));
    // The title can be set only after ShowView, since the popup may not exist before.
    if (const Handle<PopUpSweep> popup = instance())
        popup->txtTittle->setText(QUtil::GetString(owedTitle.Get()));
}

void PopUpSweep::Render() {
    View::Render();
    // Both items start hidden; each setter shows its own if the reward holds something for it.
    sweepRewardItem_1->object().setActive(false);
    sweepRewardItem_2->object().setActive(false);
    const std::string* reward = Wrenkit::UI::ParameterAs<std::string>(GetData(), 0);
    if (!reward) return;
    SetRewardCash(Query::GetInt("totalCash", *reward));
    SetRewardBox(Query::GetBool("rewardBox", *reward));
}

void PopUpSweep::SetRewardCash(int amount) {
    if (amount <= 0) return;
    rewardCash = amount;
    sweepRewardItem_1->object().setActive(true);
    sweepRewardItem_1->Setup({"", "Icon_Money0", amount, {}, RewardType::Cash});
}

void PopUpSweep::SetRewardBox(bool hasBox) {
    if (!hasBox) return;
    boxItemData = BoxGachaManager::GenerateNewRaidBoss_BoxData(true);
    // Without a box the second item stays hidden, and the claim takes the path for cash alone.
    if (!boxItemData) return;
    sweepRewardItem_2->object().setActive(true);
    sweepRewardItem_2->Setup({"", boxItemData->boxImage, 0, {}, RewardType::Box});
}

std::string PopUpSweep::GetBackWarning() const {
    return rewardCash > 0 || boxItemData ? std::string(CAN_NOT_BACK) : std::string();
}

void PopUpSweep::OnClaimRewardClick() {
    QSystem& system = *QSystem::instance();
    // Both values are taken out of the popup, so a second click finds 0 and null and pays nothing
    // again.
    const int cash = std::exchange(rewardCash, 0);
    const Shared<BoxItemData> box = std::exchange(boxItemData, nullptr);
    const bool isRaid = box || system.missiontype() == MissionType::RaidBoss_QV2;
    SetData({});  // or it would be drawn, and claimed, again

    // The cleared debt, the cash and the save go into one batch, so that the reward can't be
    // stored as paid and still owed.
    SettingsBatch batch;
    owedReward = std::string();
    if (cash > 0)
        system.money.AddGameMoney(cash, isRaid ? TradeFeature::EndBattle_RaidBoss : TradeFeature::EndBattle);
    system.SaveGameLocal();
    batch.commit();

    RewardReceivedManager::AddCash(cash, sweepRewardItem_1->object().position());
    // Both fields are empty by now, so GetBackWarning no longer holds the popup back.
    GUIManager::BackHandle(ViewLayerType::Topmost);
    if (!box) return RewardReceivedManager::ShowReward();
    BoxGachaManager::OnShowBoxGachaPopUp(box, PopUpGachaBoxUIAction::OpenGachaImmediately);
    // The box popup comes first and the rewards follow a frame later. The call has no owner, so it
    // doesn't depend on this popup, which was just sent back.
    after(kNoOwner, nextFrame(), [] {
        RewardReceivedManager::ShowReward();
        if (const auto screen = RaidBoss_QV2_View::Instance()) screen->WaitingShowEffectEXPIncrease = true;
    });
}

DESCRIBE(PopUpSweep, View) {
    FIELDS(txtTittle, sweepRewardItem_1, sweepRewardItem_2);
    OPERATIONS(OnClaimRewardClick);
}

}  // namespace QProject
