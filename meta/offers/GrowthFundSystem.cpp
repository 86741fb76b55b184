/*
 * Runs an offer that is bought once and then pays gold for missions reached. The purchase, the
 * claimed ids, the popup flag and the expiry are stored values that these static methods share.
 * CheckShowPopUp_GrowthFund queues the popup and starts the expiry; a purchase ends the expiry and
 * opens the claims; OnClaimReward pays, saves and then plans the reminder anew. Console marks pass
 * through HasReachedThisMission, so they act on claims and reminders alike.
 */
#include "meta/offers/GrowthFundSystem.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Date.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/map/MapGreetings.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/platform/LocalNotificationManager.h"
#include "services/platform/NotificationManager.h"
#include "tools/FastPlay.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {
/// Missions that the developer console has marked as reached.
struct ForcedFundClaims {
    // Held in session state and not in a stored value, so it isn't part of what SaveDataGrowthFund
    // writes.
    OrderedSet<int> _lst_force_claim;
};
}  // namespace

bool GrowthFundSystem::UnlockedGrowthFund() {
    return User().battleCompleted.Max() >= missionUnlock;
}

std::int64_t GrowthFundSystem::TicksLeft() {
    return growthFund_ExpireTime - ServerConfigManager::Now().ticks();
}

bool GrowthFundSystem::IsExpired() {
    // The test for more than 0 is needed because an expiry of 0 means no limit, yet makes
    // TicksLeft far below zero.
    return !purchased_growthfund && growthFund_ExpireTime > 0 && TicksLeft() < 0;
}

bool GrowthFundSystem::HasReachedThisMission(int mission) {
    return QSystem::instance()->missions.GetHighestMissionID() >= mission ||
           sessionState<ForcedFundClaims>()._lst_force_claim.contains(mission);
}

bool GrowthFundSystem::HasClaimThisId(int id) {
    return lst_claim_id_growthfund->contains(id);
}

bool GrowthFundSystem::HasClaimAllReward() {
    return std::ranges::all_of(Tables().configGrowthFunds()->records, [](const auto& reward) {
        // Rewards not yet reached don't stand in the way. With rewards at missions 12 and 20, a
        // player at 15 who took the first gets true; on reaching 20 it turns false until the
        // second is claimed.
        return HasClaimThisId(reward->id) || !HasReachedThisMission(reward->mission);
    });
}

void GrowthFundSystem::CheckShowPopUp_GrowthFund() {
    if (!UnlockedGrowthFund() || purchased_growthfund || EventShortTimeController::IsInSpecialSpace()) return;
    const auto expiry = Tables().configGrowthFundExpire()->GetConfig();
    // True until the expiry is set below; from then on the stored time is no longer 0, so the
    // limit is not extended by later visits.
    const bool beginsToRunOut =
        growthFund_ExpireTime == 0 && User().battleCompleted.Max() >= expiry->expireMission;
    // An earlier showing blocks the popup unless the time begins to run out now.
    // MapGreetings::Take comes last, so it is asked just when this popup is really due.
    if ((isShowPopUp_GrowthFund && !beginsToRunOut) || !MapGreetings::Take()) return;
    isShowPopUp_GrowthFund = true;
    if (beginsToRunOut)
        growthFund_ExpireTime =
            ServerConfigManager::Now().ticks() + expiry->expireTimeInMinute * Span::kPerMinute;
    ShowPopUpGrowthFund();
    SaveDataGrowthFund();
}

void GrowthFundSystem::ShowPopUpGrowthFund() {
    const Handle<PopupController> popups = PopupController::Instance();
    if (popups->HavePopup(POPUP_NAME::GROWTH_FUND)) return;
    PopupController::PopupObject request;
    request.PopupName = POPUP_NAME::GROWTH_FUND;
    request.CallPopup = [](const auto&) { GUIManager::ShowView("Popup_GrowthFundView"); };
    // An expiry that has already begun is kept; clearing the flag is what lets
    // CheckShowPopUp_GrowthFund queue the popup again.
    request.Dropped = [] { isShowPopUp_GrowthFund = false; };  // another visit brings it
    popups->Push(std::move(request));
}

void GrowthFundSystem::OnPurchaseGrowthFundComplete() {
    // Sets the same state as the console command, which doesn't save; hence the save below.
    ForceBuy();
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    SaveDataGrowthFund();
}

bool GrowthFundSystem::OnClaimReward(int id) {
    const auto reward = Tables().configGrowthFunds()->GetRecordById(id);
    // A repeated call for a claimed id stops here, so the gold is paid once per reward.
    if (!purchased_growthfund || HasClaimThisId(id) || !HasReachedThisMission(reward->mission)) return false;
    QSystem& system = *QSystem::instance();
    // The id and the gold are both in place before the save, so that one save covers them
    // together.
    lst_claim_id_growthfund->add(id);
    system.money.AddPayMoney(reward->rewardAmount, TradeFeature::GrowthFund);
    SaveDataGrowthFund();
    // Must follow the new id: the claimed reward may have been the one that the reminder was for.
    CheckNotification();
    system.CheckAskPermissionNotificationV2();
    return true;
}

void GrowthFundSystem::CheckNotification() {
    constexpr int kNearMissions = 5, kNoon = 12, kOnce = -1;
    // Cancelling comes first, so that no old reminder stays when the method returns early and none
    // is doubled when it goes on.
    LocalNotificationManager::CancelNotify(NotificationID::NOTIFICATION_GROW_FUND);
    const auto isNear = [](const Shared<ConfigGrowthFundRecord>& reward) {
        // Near means at most five missions ahead: with 15 as the highest mission, a reward at 20
        // counts (15 + 5 >= 20) and one at 21 doesn't.
        return !HasClaimThisId(reward->id) &&
               (HasReachedThisMission(reward->mission) ||
                QSystem::instance()->missions.GetHighestMissionID() + kNearMissions >= reward->mission);
    };
    if (!purchased_growthfund || !Tables().configGrowthFunds()->records.find(isNear)) return;
    // Noon of the next day by the device's clock: at 15:00 on a Monday the date gives Monday 0:00,
    // and a day and 12 hours later is Tuesday 12:00.
    LocalNotificationManager::PushNotification(NotificationID::NOTIFICATION_GROW_FUND,
                                               LocalNotificationManager::txt_growth_fund,
                                               clock().now().date().addDays(1).addHours(kNoon), kOnce,
                                               LocalNotificationManager::txt_growth_fund_title);
}

void GrowthFundSystem::SaveDataGrowthFund() {
    // The list is changed in place by OnClaimReward, so it has to be written explicitly.
    lst_claim_id_growthfund.Save();
    QSystem::instance()->SaveGame();
}

// --- For the developer console ---

void GrowthFundSystem::ResetData() {
    purchased_growthfund = false;
    lst_claim_id_growthfund.Set({});
    isShowPopUp_GrowthFund = false;
    growthFund_ExpireTime = 0;
}

void GrowthFundSystem::ForcePopUp() {
    if (const Handle<FastPlay> console = world().first<FastPlay>()) console->ShowHide();
    // Skips the unlock, purchase and map checks; a popup already queued still blocks a second one.
    ShowPopUpGrowthFund();
}

void GrowthFundSystem::ForceBuy() {
    purchased_growthfund = true;
    // Clears the limit. CheckShowPopUp_GrowthFund returns early for a buyer, so it doesn't start a
    // new one.
    growthFund_ExpireTime = 0;
}

void GrowthFundSystem::ForceCanClaimReward(int mission) {
    // Makes the mission count as reached, but a claim still needs the purchase.
    sessionState<ForcedFundClaims>()._lst_force_claim.add(mission);
}

}  // namespace QProject
