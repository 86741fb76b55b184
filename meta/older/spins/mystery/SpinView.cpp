/*
 * Shows the state of the mystery spins and sends button presses to the bus as actions, without
 * deciding on prices or wins itself. The store answers through Render, which replaces _data as a
 * whole, so a change made to _data here would not last. Spin starts the board, and its end arrives
 * in OnReceiveReward, which fires SpinDone and keeps buying and hiding blocked for a short pause.
 * The store is made in created, which therefore has to run before Show.
 */
#include "meta/older/spins/mystery/SpinView.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/older/spins/mystery/KillTrak.h"
#include "meta/older/spins/mystery/MysteryBoard.h"
#include "meta/older/spins/mystery/SpinSubStore.h"
#include "meta/wheels/SpinActionEvent.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void SpinView::created() {
    View::created();
    store = std::make_shared<SpinSubStore>(*this);
}

// --- Showing ----------------------------------------------------------------------------------------------

void SpinView::Show() {
    // Filled afresh at each showing, so an event that began or ended since created is noticed.
    store->Init();
    View::Show();
    GuiManager::TrackShowPopup(*this);
}

void SpinView::PreRender() {
    // Comes first because the lines below read the _data that it sets.
    Render(store->State());
    board->CreateReward(_data.Config);
    InitKillTrakUI();
    cheatBtn->setActive(QSystem::instance()->state.isUseCheat);
    lbEventName->setText(_data.EventName);
    trialBtn->setActive(_data.CanTry);
}

void SpinView::Render(const Data& state) {
    _data = state;
    UpdatePrice();
}

void SpinView::UpdatePrice() {
    // Nothing watches these conditions. Whoever changes one has to call UpdatePrice again, as Spin
    // and OnReceiveReward do.
    purchaseBtn->interactable = _data.CanPurchase && !board->IsSpinning() && !isShowRewardInfo;
    lbprice->setText(_data.CurrentPrice == "0" ? "FREE" : _data.CurrentPrice);
    const auto& best = _data.HighestRewardNotReceive;
    rewardDetails->setText(best ? "Still to be won: " + best->name : "");
}

void SpinView::InitKillTrakUI() {
    _data.IsHaveKillTrak ? killTrak->InitKillTrakData(_data.StartDate) : killTrak->DisableKillTrak();
}

void SpinView::frame() {
    if (_data.IsEventValid) MysteryBoard::ShowTimeLeft(lbEventInfo, "{0}");
}

void SpinView::disabled() {
    // A screen that is disabled during the pause must not come back with buying and hiding still
    // blocked.
    isShowRewardInfo = false;
}

void SpinView::Close() {
    View::Hide();
}

// --- Spinning ---------------------------------------------------------------------------------------------

void SpinView::Spin() {
    board->Spin(_data.RewardRecord, [this] { OnReceiveReward(); });
    UpdatePrice();
}

void SpinView::OnReceiveReward() {
    constexpr float kUntilMessage = 1.5f;
    // Set before SpinDone, because the store's answer runs through UpdatePrice and could open the
    // purchase button too early.
    isShowRewardInfo = true;
    FireEvent(SpinAction::SpinDone);
    // The same 1.5 seconds as in SpinSubStore::ReceiveReward. Keep both equal, so that the button
    // opens when the message is due.
    after(this, seconds(kUntilMessage), [this] {
        isShowRewardInfo = false;
        UpdatePrice();
    });
}

// --- The buttons ------------------------------------------------------------------------------------------

void SpinView::FireEvent(SpinAction action) {
    GameDirector::Events().HandleEvent(SpinActionEvent(Query::Create(enumName(action)), _data));
}

void SpinView::OnClickPurchase() {
    FireEvent(SpinAction::Purchase);
}
void SpinView::OnClickShowInfo() {
    FireEvent(SpinAction::ShowInfo);
}
void SpinView::EnterTrialSkinMap() {
    FireEvent(SpinAction::Try);
}
void SpinView::OnClickResetCheat() {
    FireEvent(SpinAction::Reset);
}
void SpinView::OnClickHide() {
    if (!board->IsSpinning() && !isShowRewardInfo) FireEvent(SpinAction::Hide);
}

DESCRIBE(SpinView, View) {
    FIELDS(board, killTrak, lbEventName, lbEventInfo, lbprice, rewardDetails, trialBtn, cheatBtn, purchaseBtn,
           infoBtn);
    OPERATIONS(OnClickPurchase, OnClickShowInfo, EnterTrialSkinMap, OnClickResetCheat, OnClickHide);
}
DESCRIBE(SpinViewController, GuiController) {}

}  // namespace QProject
