/*
 * Fills the growth fund popup once it is shown, then watches each frame for a reason to close it.
 * A running tutorial or an offer that has run out closes it by the same path as the player's own
 * click. The isOpen flag ties these together, so that one showing is taken off the popup queue
 * once.
 */
#include "meta/offers/PopupGrowthFund.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "config/shop/ShopBankCategoryType.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/shop/ShopBankView.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void PopupGrowthFund::OnShowComplete() {
    constexpr int kTextOffer = 101776, kTextLastChance = 5000037, kTextGoNow = 101779;
    View::OnShowComplete();
    isOpen = true;
    // An expiry time of 0 stands for an offer without an end: it gets the plain text and no
    // countdown.
    const bool runsOut = GrowthFundSystem::growthFund_ExpireTime > 0;
    const auto rewards = Tables().configGrowthFunds();
    txt_Desc->setText(QUtil::GetString(runsOut ? kTextLastChance : kTextOffer));
    txt_FirstRewardAmount->setText(QUtil::FormatNumberWithComma(rewards->records.first()->rewardAmount));
    txt_TotalRewardAmount->setText(QUtil::FormatNumberWithComma(rewards->GetTotalReward()));
    txt_GoNow->setText(format("{0}!", QUtil::GetString(kTextGoNow)));
    obj_ExpireTime->setActive(runsOut);
}

void PopupGrowthFund::frame() {
    if (!isOpen) return;
    if (QuickTutorial::HoldsBackKey()) return OnClickClosePopUp();
    // OnShowComplete left this object active only for an offer that ends, so it tells here whether
    // there is time to count.
    if (!obj_ExpireTime->isActiveSelf()) return;
    const std::int64_t left = GrowthFundSystem::TicksLeft();
    left < 1 ? OnClickClosePopUp() : txt_Time->setText(QUtil::TimeToString(left));
}

void PopupGrowthFund::OnClickClosePopUp() {
    constexpr std::string_view kShell = "Popup_GrowthFundView";
    // The view is checked before the flag is cleared. If another view lies on top, isOpen stays
    // true and frame() can try again later.
    if (!GUIManager::IsLastestView(kShell) || !std::exchange(isOpen, false)) return;
    PopupController::Instance()->Pop(0);
    PopupMoves::Close(kShell);
}

void PopupGrowthFund::OnClickGoNow() {
    OnClickClosePopUp();
    GUIManager::ShowView("Screen_ShopBankView");
    ShopBankView::select_ShopBankType() = ShopBankCategoryType::GROWTH;
}

DESCRIBE(PopupGrowthFund, View) {
    FIELDS(txt_Desc, txt_FirstRewardAmount, txt_TotalRewardAmount, txt_GoNow, obj_ExpireTime, txt_Time);
    OPERATIONS(OnClickClosePopUp, OnClickGoNow);
}

}  // namespace QProject
