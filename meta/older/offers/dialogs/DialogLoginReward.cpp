/*
 * Offers a login gift during the boss challenge event and pays it out once. ShowEventBossChallenge
 * fills the texts and shows the panel of the larger gift. Both claim methods go through Grant,
 * which checks the taken flags, pays, saves and disables the buttons.
 */
#include "meta/older/offers/dialogs/DialogLoginReward.h"

#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/events/EventStatics.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

namespace {

int CashOnTime() {
    // Label and payment both come from here: at 100 a level, a player of level 7 is shown and paid
    // 700.
    return EventStatics::loginRewardMoney * User().level;
}

}  // namespace

void DialogLoginReward::ShowEventBossChallenge() {
    title->setText(toUpper(QUtil::GetBossChallengeEventName()));
    moneyAmount->setText(std::to_string(CashOnTime()));
    moneyAmount_Daily->setText(std::to_string(EventStatics::loginRewardMoney));
    object().setLocalPosition({});
    object().setActive(true);
    Dialog_Reward->setActive(true);
    Reward_OnTime->setActive(true);
    Reward_Daily->setActive(false);
    Dialog_SkinPack->setActive(false);
    // A gift already taken can still be looked at, but its buttons are dead.
    if (IsTaken()) CloseButtons();
}

void DialogLoginReward::ClaimRewards() {
    constexpr int kGold = 10;
    Grant(CashOnTime(), kGold, TradeFeature::EventF1F2);
}

void DialogLoginReward::ClaimRewardsDaily() {
    Grant(EventStatics::loginRewardMoney, 0, TradeFeature::EventBPLogin);
}

bool DialogLoginReward::IsTaken() {
    // One flag lies in the user data, the other is stored under its own key; either one is enough
    // to refuse the gift.
    return User().hadGetLoginReward || kTaken;
}

/// It is marked as taken in the same save.
void DialogLoginReward::Grant(int cash, int gold, TradeFeature feature) {
    if (IsTaken()) return;
    const OneSave save;
    QSystem& system = *QSystem::instance();
    User().hadGetLoginReward = true;
    kTaken = true;
    system.money.AddGameMoney(cash, feature);
    if (gold > 0) system.money.AddPayMoney(gold, feature);
    // Raised before SaveGame, so the save finds it set.
    system.state.isGameResourceChanged = true;
    system.SaveGame();
    CloseButtons();
}

void DialogLoginReward::CloseButtons() {
    for (const Handle<SceneObject>& reward : {Reward_Daily, Reward_OnTime}) {
        // One of the panels is switched off, and a search of active objects alone would miss its
        // buttons. Both are closed because either claim uses up the gift.
        for (const Handle<Button>& take : reward->componentsBelow<Button>(Include::Inactive))
            take->interactable = false;
    }
}

void DialogLoginReward::HideMe() {
    constexpr float kPause = 0.5f;
    if (!object().isActiveSelf()) return;
    ControlMapHelper::SetIsOpenningEventRewards(false);
    object().setActive(false);
    PopupController::Instance()->Pop(kPause);
}

DESCRIBE(DialogLoginReward, Component) {
    FIELDS(title, moneyAmount, moneyAmount_Daily, Dialog_Reward, Dialog_SkinPack, Reward_Daily,
           Reward_OnTime);
    OPERATIONS(ClaimRewards, ClaimRewardsDaily, HideMe);
}
DESCRIBE(DialogLoginRewardController, GuiController) {}

}  // namespace QProject
