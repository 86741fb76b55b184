/*
 * Runs the board of the exchange spin: fills its slots, asks for the gold, plays the draw and
 * hands the rewards over. A touch goes through AskToSpin to Spin, where the controller settles the
 * result first; the routines afterwards only read it from LastSpinRewards. Hold wraps whatever is
 * played, keeps the screen locked meanwhile and ends with Refresh. Refresh also looks for rewards
 * still unclaimed, so a spin that was broken off goes on at Collect instead of being drawn again.
 * Refresh and Spin both consult `playing` to keep out of a running routine's way.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Random.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestones.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardItem.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardPanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardRatePanel.h"
#include "meta/liveops/exchange/ExchangeReward.h"
#include "meta/offers/PackGun.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/tooltips/ToolTip.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

using Spins = ELOExchangeSpinController;

// --- What it shows ----------------------------------------------------------------------------------------

void ELO_ExchangeSpinView::Show() {
    View::Show();
    // Refresh and its helpers read both of these unchecked, so they must not be reached from here
    // while either is missing.
    if (!Spins::Data() || !Spins::Config()) return;
    _cheatGroup->setActive(QSystem::instance()->state.isUseCheat);
    _spinCostLabel->setText(std::to_string(_spinCost));
    _spin10TimesCostLabel->setText(std::to_string(_spin10TimesCost));
    Refresh();
}

void ELO_ExchangeSpinView::Refresh() {
    _spinCount->setText(std::to_string(Spins::Data()->SpinCount));
    RefreshMilestones();
    RefreshCurrentCrystal();
    // While a spin plays, only the numbers above are brought up to date. PlaySpin closes the slots
    // one by one, and RefreshRewards would show the end result too early.
    if (playing.isRunning()) return;
    RefreshRewards();
    // A request that was cut short: by the end of the game, or by a screen that shows one of its rewards.
    const Handle<SceneObject> panel = _rewardPanel->object();
    // An inactive panel opens only if something is still unclaimed. One that is already active
    // belongs to a request that has begun, so BeginRequest is left out; both cases then collect
    // from the first reward again.
    if (!panel->isActiveSelf()) {
        if (!Spins::HasUnclaimedRewards()) return;
        _rewardPanel->BeginRequest();
    }
    _rewardPanel->ResetReward();
    panel->setActive(true);
    playing = start(Hold(Collect(0)));
}

void ELO_ExchangeSpinView::RefreshRewards() {
    const auto& counts = Spins::Data()->RewardReceivedCount;
    const auto rows = Spins::Config()->ConfigELOExchangeSpinRewards;
    // A slot's place in the list is also the ID of its row, which PlaySpin relies on when it looks
    // up a slot by a won ID. Slots without a row are hidden.
    for (int i = 0; i < _rewards.size(); ++i) {
        const Spins::SpinRow row = rows->GetConfigById(i);
        _rewards[i]->object().setActive(bool(row));
        if (!row) continue;
        _rewards[i]->Init(
            ExchangeReward(*row),
            {.isReceived = Spins::IsRewardReceived(counts, i), .hasBackground = true, .mayHaveVideo = true});
    }
    _spinBtn->interactable = Spins::CanSpin(1);
    _spin10TimesBtn->interactable = Spins::CanSpin(10);
}

void ELO_ExchangeSpinView::RefreshMilestones() {
    // Milestones give crystals, so the callback renews that one number without a full Refresh.
    _milestones->Refresh(Spins::Config()->ConfigELOExchangeSpinMilestones,
                         [this] { RefreshCurrentCrystal(); });
}

void ELO_ExchangeSpinView::RefreshCurrentCrystal() {
    _currentCrystal->setText(QUtil::GetStringFormatNum(Spins::Data()->Crystal));
}

void ELO_ExchangeSpinView::frame() {
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();
    if (!event) return;
    // Worked out from the end time in every frame, so there is no countdown of its own to keep in
    // step.
    _remainingTime->setText(QUtil::GetFormatClockFromSeconds(
        event->EventEndTimeStamp - RealTimeController::Instance()->RealTimestampSec()));
}

// The canvas group covers this screen only; the back button and the top bar lie outside it and are
// locked separately. Every lock needs its unlock, or going back stays blocked on other screens
// too.
void ELO_ExchangeSpinView::SetViewInteractable(bool isInteractable) {
    _groupInteractable->interactable = isInteractable;
    GUIManager::BlockBack() = !isInteractable;
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(isInteractable);
}

/// A reward's own screen hides this one; the next showing goes on.
void ELO_ExchangeSpinView::disabled() {
    // Hold unlocks only when its routine gets to the end. If the screen goes away before that, the
    // lock is lifted here.
    if (!_groupInteractable->interactable) SetViewInteractable(true);
}

// --- Spinning ---------------------------------------------------------------------------------------------

void ELO_ExchangeSpinView::AskToSpin(int times, int cost) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (IsEventOver()) return TellThatEventIsOver();
    // The answer comes later, when the screen may be gone. The lambda therefore keeps a handle
    // that it can test, not a bare `this`.
    AskToSpendGold(cost, [screen = Handle<ELO_ExchangeSpinView>(this), times, cost] {
        if (screen) screen->Spin(times, cost);
    });
}

/// A question that was asked before the event's end may be answered after it, when crystals buy nothing.
void ELO_ExchangeSpinView::Spin(int times, int cost) {
    if (IsEventOver()) return TellThatEventIsOver();
    const bool isBusy = playing.isRunning() || Spins::HasUnclaimedRewards();  // a second touch
    // Gold and limits are checked again, as both may have changed while the question was open.
    if (isBusy || User().payMoney < cost || !Spins::CanSpin(times)) return;
    // Copied before the controller's Spin, so that PlaySpin can start from the board as the player
    // last saw it.
    const Counts before = Spins::Data()->RewardReceivedCount;
    Spins::Spin(times, cost);
    _rewardPanel->BeginRequest();
    _rewardPanel->ResetReward();
    _rewardPanel->object().setActive(true);
    _spinCount->setText(std::to_string(Spins::Data()->SpinCount));
    RefreshMilestones();
    // The result is settled by now, so skipping the animation changes only what is seen.
    playing = start(Hold(_toggleSkipAnimation->isOn() ? Collect(0) : PlaySpin(before)));
}

// Takes the routine over by value and runs it to its end between locking and unlocking.
Routine ELO_ExchangeSpinView::Hold(Routine play) {
    SetViewInteractable(false);
    co_await std::move(play);
    SetViewInteractable(true);
    // Has to precede Refresh, which would otherwise find this very routine running and return
    // before it renews the slots and buttons.
    playing = {};
    Refresh();
}

// The counts come by value because the routine outlives Spin's local copy, and because they are
// raised here as the rewards light up. Ten rewards take 10 x 0.5 s = 5 s on the board, then 10 x
// 0.1 s = 1 s in Collect.
Routine ELO_ExchangeSpinView::PlaySpin(Counts counts) {
    constexpr float kFlash = 0.15f, kHold = 0.5f, kBetweenRewards = 0.1f;
    constexpr int kFlashes = 6;
    const List<int> won = Spins::Data()->LastSpinRewards.values();
    List<int> open;
    for (const Spins::SpinRow& row : Spins::OpenRewards(counts)) open.add(row->ID);
    co_await LightUpSlots(open);
    for (int i = 0; i < won.size(); ++i) {
        const Handle<ELO_ExchangeSpinRewardItem> slot = _rewards[won[i]];
        SoundManager::PlayAudio2D(EffectID::Spinning);
        slot->DoAnimActive(kFlash, kFlashes);
        co_await seconds(kHold);
        SoundManager::PlayAudio2D(EffectID::SpinEnd);
        const Spins::SpinRow row = Spins::Config()->ConfigELOExchangeSpinRewards->GetConfigById(won[i]);
        // Only a spin with several rewards puts each on the panel as it is won; a single one first
        // gets there in Collect.
        if (won.size() > 1) _rewardPanel->AddReward(i, slot->object().position(), ExchangeReward(*row));
        // Raised one win at a time, so a slot is marked as claimed at the very win that uses it
        // up, not at the start.
        counts.set(won[i], counts.get(won[i]) + 1);
        slot->SetClaimed(Spins::IsRewardReceived(counts, won[i]));
    }
    co_await Collect(kBetweenRewards);
}

/// One after the other, never the same twice in a row.
Routine ELO_ExchangeSpinView::LightUpSlots(List<int> open) {
    constexpr float kPause = 0.15f, kSeconds = 0.3f;
    int last = -1;
    // With one open slot or none there is nothing to hop between, and the loop is skipped.
    for (int hop = 0; hop < _maxRandomTime && open.size() > 1; ++hop) {
        co_await seconds(kPause);
        // After the first hop the draw leaves out one place, and places from `last` on move up by
        // one. With 4 open and last = 1, a draw of 0, 1 or 2 becomes 0, 2 or 3, each equally
        // likely. `last` is a place in `open`, not a slot number.
        const int other = sharedRandom().below(last < 0 ? open.size() : open.size() - 1);
        last = other + (last >= 0 && other >= last ? 1 : 0);
        SoundManager::PlayAudio2D(EffectID::Spinning);
        _rewards[open[last]]->DoAnimActive(kSeconds, 1);
    }
    co_await seconds(kPause);
}

// Serves a spin just played, one whose animation is skipped, and one resumed by Refresh. All the
// rewards go to the panel before claiming starts.
Routine ELO_ExchangeSpinView::Collect(float delay) {
    const List<int> won = Spins::Data()->LastSpinRewards.values();
    for (int i = 0; i < won.size(); ++i) {
        co_await seconds(delay);
        const Spins::SpinRow row = Spins::Config()->ConfigELOExchangeSpinRewards->GetConfigById(won[i]);
        // Claimed rewards are noted by their place in the spin, not by row ID, since a row can
        // come up twice. For wins 4, 4, 7 with place 0 claimed, the second 4 is still owed.
        _rewardPanel->CollectReward(i, won.size(), ExchangeReward(*row),
                                    Spins::Data()->LastSpinClaimedRewards.contains(i));
    }
    co_await _rewardPanel->StartClaimReward();
}

// --- The other buttons ------------------------------------------------------------------------------------

void ELO_ExchangeSpinView::OnClickExchange() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Screen_ELO_ExchangeSpinExchangeView");
}

void ELO_ExchangeSpinView::OnClickQuestion() {
    constexpr int kTextTitle = 102649, kTextRules = 102650, kMiddleLeft = 3;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, {}, {}, kMiddleLeft);
}

void ELO_ExchangeSpinView::OnClickRewardRateBtn() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Filled anew at each opening, as earlier spins may have changed which rewards can still be
    // won.
    _rewardRatePanel->Init();
    _rewardRatePanel->object().setActive(true);
}

// The slot number is again the row ID. Only boxes and weapon skins have a tooltip; a touch on
// other kinds does nothing. A skin row's RewardID must name a skin, as the optional `skin` is read
// directly.
void ELO_ExchangeSpinView::OnToolTipTouchAreaPointerDown(int slot) {
    const Spins::SpinRow row = Spins::Config()->ConfigELOExchangeSpinRewards->GetConfigById(slot);
    const Handle<SceneObject> target = _rewards[slot]->object();
    if (row->Type == ItemType::GACHABOX) {
        const auto box =
            Tables().ConfigBoxDetail()->GetRecordByBoxType(readEnum(row->RewardID, BoxType::NONE));
        ToolTip::Instance()->ShowBoxToolTip(object(), target, ToolTip::BOX_REWARD_OFFSET, box->id);
    } else if (row->Type == ItemType::WEAPON_SKIN) {
        const PackGun skin(row->RewardID);
        ToolTip::Instance()->ShowGunSkinToolTip(object(), target, ToolTip::GUN_SKIN_REWARD_OFFSET,
                                                skin.GunRow()->idItem, *skin.skin);
    }
}

// --- Of developers ----------------------------------------------------------------------------------------

void ELO_ExchangeSpinView::CheatResetAll() {
    // Each part refreshes and saves by itself. The crystals are left as they are.
    CheatResetSpin();
    CheatResetExchange();
    CheatResetMilestones();
}

void ELO_ExchangeSpinView::CheatResetSpin() {
    const auto data = Spins::Data();
    // These go together: the claimed places mean nothing without the list they point into. They
    // are emptied before Refresh, which would otherwise look for rewards to resume.
    data->LastSpinRewards.clear();
    data->LastSpinOwed.clear();
    data->LastSpinClaimedRewards.clear();
    data->RewardReceivedCount.clear();
    Refresh();
    EventLiveOpsController::Save();
}

void ELO_ExchangeSpinView::CheatResetExchange() {
    Spins::Data()->RewardExchangeCount.clear();
    Refresh();
    EventLiveOpsController::Save();
}

void ELO_ExchangeSpinView::CheatResetMilestones() {
    Spins::Data()->SpinCount = 0;
    Spins::Data()->ClaimedMilestones.clear();
    Refresh();
    EventLiveOpsController::Save();
}

void ELO_ExchangeSpinView::CheatAddCrystal(int count) {
    Spins::AddCrystal(count);
    Refresh();
}

// Names the template's fields and the operations that can be called by name. `playing` is left
// out, being state of the moment.
DESCRIBE(ELO_ExchangeSpinView, View) {
    FIELDS(_spinCost, _spin10TimesCost, _maxRandomTime, _cheatGroup, _groupInteractable, _currentCrystal,
           _spinCostLabel, _spin10TimesCostLabel, _spinCount, _remainingTime, _spinBtn, _spin10TimesBtn,
           _milestones, _rewardPanel, _rewardRatePanel, _rewards, _toggleSkipAnimation);
    OPERATIONS(OnClickSpin, OnClickSpin10Times, OnClickExchange, OnClickQuestion, OnClickRewardRateBtn,
               OnToolTipTouchAreaPointerDown, CheatResetAll, CheatResetSpin, CheatResetExchange,
               CheatResetMilestones, CheatAddCrystal);
}

}  // namespace QProject
