/*
 * Runs the mystery spins for one screen: actions from the bus change _spinData, and the whole
 * state is then rendered back. A purchase goes through a question box to DoPurchase, which draws a
 * row and starts the board; once the board stops, the screen fires SpinDone and ReceiveReward
 * settles the win. RewardRecord holds the drawn row between these two steps and marks a win as
 * pending. Init has to build Config before anything else, since prices, draws and the best
 * remaining reward are all read from it.
 */
#include "meta/older/spins/mystery/SpinSubStore.h"

#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/definitions/QDefine.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/routine/Timers.h"
#include "flow/battle/SkinTrialManager.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/events/EventStatics.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/spins/mystery/KillTrak.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "meta/older/spins/mystery/MysteryPrize.h"
#include "meta/wheels/SpinActionEvent.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kMainSpin = 0;  ///< this screen shows its board

/// The big rewards stay closed until some others were won.
bool OpensToWinner(const ConfigMysteryRewardRecord& row, int wins) {
    // Rows of other rarities are open from 0 wins on. A big one opens as soon as the wins equal
    // MinSSRRewardAvailable, not one later.
    return row.rarity != QDefine::MYSTERY_SSR_RARITY || wins >= EventStatics::MinSSRRewardAvailable;
}

}  // namespace

SpinSubStore::SpinSubStore(SpinView& screen) : _spinView(screen) {
    // Only fills _spinData. Nothing may be rendered yet, because the screen gets its pointer to
    // this store after the constructor returns.
    Init();
    GameDirector::Events().AddEventHandler<&SpinSubStore::Dispatch>(this);
}

SpinSubStore::~SpinSubStore() {
    // Without the removal the bus would go on calling a destroyed store. The director can be gone
    // before the screen, hence the check.
    if (GameDirector::IsValid()) GameDirector::Events().RemoveEventHandler<&SpinSubStore::Dispatch>(this);
}

bool SpinSubStore::IsBigReward(const Shared<ConfigMysteryRewardRecord>& row) {
    return row && row->rarity == QDefine::MYSTERY_SSR_RARITY;
}

// --- The state --------------------------------------------------------------------------------------------

void SpinSubStore::Init() {
    const OlderServerOffers& offers = ServerConfigManager::Offers();
    // Drops everything of an earlier showing, a pending RewardRecord included. If the event isn't
    // valid, these defaults stay: no price, and CanPurchase is false.
    _spinData = {};
    _spinData.IsEventValid = offers.isMysteryEventValid && EventStatics::Current().ActiveMysteryEvent;
    if (!_spinData.IsEventValid) return;
    _spinData.Config = MysteryDraw(kMainSpin, OpensToWinner);
    _spinData.StartDate = offers.mysteryEvent.start;
    _spinData.EndMysteryEvent = offers.mysteryEvent.end;
    _spinData.IsHaveKillTrak = EventStatics::Current().currentMysteryEventHaveKillTrak;
    _spinData.EventName = EventStatics::currentMysteryEventLogName;
    InitPrices();
    SkinTrialManager::Instance().Init();
}

void SpinSubStore::InitPrices() {
    const std::optional<int> price = _spinData.Config.GetPrice();
    // No price becomes an empty text, which is not the same as "0": the screen shows that one as
    // FREE.
    _spinData.CurrentPrice = price ? toText(*price) : "";
    _spinData.CanPurchase = _spinData.Config.CanSpin();
    _spinData.AvailableRewardNum = _spinData.Config.GetAvailableListRewards().size();
    _spinData.HighestRewardNotReceive = FindHighestNotReceivedReward();
    _spinData.ReceivedRewards = MysteryEventController::Instance().DataOf(kMainSpin).ReceivedMysteryRewards;
}

/// The last row when no other one beats it, even if it was won already.
Shared<ConfigMysteryRewardRecord> SpinSubStore::FindHighestNotReceivedReward() const {
    const MysteryDraw& draw = _spinData.Config;
    if (draw.configs.empty()) return nullptr;
    Shared<ConfigMysteryRewardRecord> best = draw.configs.last();
    for (const auto& row : draw.configs) {
        // With prices 10, 50 and 30, the 50 is chosen while it is still open. Once it is won, the
        // 30 stays because it is the last row, and the 10 can't beat it.
        if (!draw.IsReceived(*row) && row->price > best->price) best = row;
    }
    return best;
}

void SpinSubStore::UpdateData() const {
    if (_spinView) _spinView->Render(_spinData);
}

// --- The actions ------------------------------------------------------------------------------------------

void SpinSubStore::Dispatch(const SpinActionEvent& event) {
    switch (event.UIActionType) {
        case SpinAction::Purchase:
            Purchase();
            break;
        case SpinAction::SpinDone:
            ReceiveReward();
            break;
        case SpinAction::ShowInfo:
            ShowInfo();
            break;
        case SpinAction::Hide:
            // Leaves without UpdateData, as the screen has just been closed.
            return HideView();
        case SpinAction::Reset:
            Reset();
            break;
        case SpinAction::Try:
            break;
    }
    UpdateData();
}

void SpinSubStore::Purchase() {
    constexpr int kTextConfirm = 3005, kTextSpend = 5745;
    if (!_spinData.Config.CanSpin()) return;
    // The answer comes later, when the screen may be gone and this store with it. So the lambda
    // tests its own copy of the handle before it touches this.
    const auto yes = [this, screen = _spinView] {
        QMessageBox::Hide();
        if (screen) DoPurchase();
    };
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextConfirm),
                      format(QUtil::GetString(kTextSpend), _spinData.CurrentPrice), yes, QMessageBox::Hide);
}

void SpinSubStore::DoPurchase() {
    const Shared<ConfigMysteryRewardRecord> won = _spinData.Config.Buy();
    if (!won) return;
    _spinData.RewardRecord = won;
    _spinData.RewardGeneratedIndex = won->id;
    // The screen needs the new RewardRecord before it spins, because SpinView::Spin passes its own
    // copy to the board. Dispatch can't do this: the call comes from the question box.
    UpdateData();
    _spinView->Spin();
}

void SpinSubStore::ReceiveReward() {
    constexpr float kUntilMessage = 1.5f;
    // A second SpinDone ends here, since the first one has emptied the record.
    if (!_spinData.RewardRecord) return;
    LiveReward::Settle();
    QSystem::instance()->SaveGame();
    InitPrices();
    // The exchange hands the record to the delayed message and clears the state at once. Settling
    // and saving don't wait for the 1.5 seconds.
    after(_spinView, seconds(kUntilMessage),
          [won = std::exchange(_spinData.RewardRecord, nullptr)] { MysteryPrize::Show(*won); });
}

void SpinSubStore::ShowInfo() {
    constexpr int kTextTitle = 5743, kTextRules = 5744;
    // The text holds line breaks as a backslash and an n, two characters that are turned into a
    // real break here.
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle),
                      replaceAll(QUtil::GetString(kTextRules), "\\n", "\n"), QMessageBox::Hide);
}

void SpinSubStore::HideView() {
    QSystem& system = *QSystem::instance();
    _spinView->killTrak->Store();
    system.SetSubMapState(SubMapState::MAP_STATE_NONE);
    ControlMapHelper::SetWaitingbackfromquest(false);
    // Reading the flag also clears it, so one request brings up the rating only once.
    if (std::exchange(system.features.isShowRate, false)) GUIManager::ShowPopupRating();
    _spinView->Close();
}

void SpinSubStore::Reset() {
    if (!QSystem::instance()->state.isUseCheat) return;
    // The wins are wiped and saved before Init reads them again. PreRender then rebuilds the
    // board, which the plain Render after Dispatch would not do.
    MysteryEventController::Instance().DataOf(kMainSpin).Reset();
    MysteryEventController::Instance().Save();
    Init();
    _spinView->PreRender();
}

}  // namespace QProject
