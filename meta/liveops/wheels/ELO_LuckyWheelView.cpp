/*
 * Runs a wheel whose prizes can be won once, at a gold price looked up by how many are already
 * won. Refresh rebuilds the screen from the current event's config and saved data and fills
 * AvailableRewards, the pool GetIDNextReward draws from. OnSpinClick asks for the gold; Spin then
 * checks everything again, draws, pays and owes the prize before Begin starts the show, and
 * GiveReward chooses how the prize is handed over. Spin takes nothing out of the pool itself, so
 * Refresh has to run between a win and the next draw.
 */
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "meta/liveops/wheels/ELO_LuckyWheelContent.h"
#include "meta/liveops/wheels/ELO_LuckyWheelFrame.h"
#include "meta/liveops/wheels/ELO_LuckyWheelTab.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

using Live = EventLiveOpsController;

void ELO_LuckyWheelView::created() {
    PrizeBoard::created();
    sessionState<Run>().instance = this;
}

void ELO_LuckyWheelView::frame() {
    PrizeBoard::frame();
    // The tabs' callback merely raises a flag, so several tabs changing in one frame lead to a
    // single recount here. The exchange reads and clears it in one step.
    if (std::exchange(tabCountChange, false)) CheckActiveTabGroup();
}

// --- The wheel as it stands -------------------------------------------------------------------------------

void ELO_LuckyWheelView::Refresh() {
    // An event that has just ended is still shown, until the player was told.
    if (const auto event = Live::GetCurConfigEventLiveOpsRecord()) configEventLiveOpsRecord = event;
    const auto config = Live::CurConfig<ELOConfigLuckyWheel>();
    const auto wheel = Live::CurData<EventLiveOpsLuckyWheelData>();
    if (!configEventLiveOpsRecord || !config || !wheel) return;
    TxtEventName->setText(QUtil::GetString(configEventLiveOpsRecord->EventNameDes));
    ShowPrice(wheel->ListIDCollected.size());

    // Refresh runs again and again on the same screen, so the pool is emptied first; otherwise a
    // won prize would stay in it and the others would be entered twice.
    AvailableRewards.clear();
    const auto& slots = config->ConfigELOLuckyWheelDetail->records;
    for (int i = 0; i < ListContent.size(); ++i) {
        ListContent[i]->object().setActive(i < slots.size());
        // The index is tested before Init, which keeps slots beyond the config's rows from reading
        // past its end. A true result from Init puts the prize into the pool.
        if (i < slots.size() && ListContent[i]->Init(slots[i], *wheel))
            AvailableRewards.add({slots[i]->ID, slots[i]->Rarity, ListContent[i]->object().box()});
    }
    // Selecting the same slot again moves the frame and redoes the explanation. It comes after the
    // loop because OnContainClick reads the prize stored in the slot.
    if (Selected) OnContainClick(Selected);
    ShowTimeLeft();
    ELO_LuckyWheelFrame->Refresh();
    ShowTabs();
    UpdateRewardRate();
}

void ELO_LuckyWheelView::ShowPrice(int won) {
    // The price row's ID is the number of prizes won: with none won it is row 0, after three wins
    // row 3. A count without a row means that there is no further spin, and the empty record also
    // stops OnSpinClick and Spin. The config is used unchecked, so the caller must have tested it,
    // as Refresh does.
    configELOLuckyWheelPriceRecord =
        Live::CurConfig<ELOConfigLuckyWheel>()->ConfigELOLuckyWheelPrice->GetConfigById(won);
    const bool canSpin = bool(configELOLuckyWheelPriceRecord);
    Price->setText(canSpin ? format("{0:N0}", configELOLuckyWheelPriceRecord->Price) : "");
    AllRewardObtained->setActive(!canSpin);
    groupRate->setActive(canSpin);
}

void ELO_LuckyWheelView::ShowTimeLeft() {
    if (!configEventLiveOpsRecord) return;
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    TxtTime->setText(QUtil::GetFormatClockFromSeconds(configEventLiveOpsRecord->EventEndTimeStamp - now));
}

float ELO_LuckyWheelView::InitRate(Rarity rarity) const {
    return Live::CurConfig<ELOConfigLuckyWheel>()->ConfigELOLuckyWheelRate->GetInitRate(rarity);
}

// An event past its time still counts as running while the reward popup is the latest view or owed
// boxes are coming up, so the player can finish with the prize. Without a record the answer is
// false.
bool ELO_LuckyWheelView::IsOver() const {
    return configEventLiveOpsRecord &&
           !configEventLiveOpsRecord->IsActivated(RealTimeController::Instance()->RealTimestampSec()) &&
           !GUIManager::IsLastestView("Popup_ELO_LuckyWheelRewardView") && !OwedBoxes::AreComingUp();
}

List<Handle<Button>> ELO_LuckyWheelView::RestingButtons() const {
    List<Handle<Button>> buttons = {BtnWatchVideo};
    // Hidden tabs are included too, since the list is built from Tabs without asking which are
    // shown.
    for (const Handle<ELO_LuckyWheelTab>& tab : Tabs) buttons.add(tab->SelectBtn());
    return buttons;
}

// --- Tabs -------------------------------------------------------------------------------------------------

void ELO_LuckyWheelView::ShowTabs() {
    const Live::Events& events = Live::ListEventLuckyWheelActivated();
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    // There must be a tab for each event before the loop indexes Tabs.
    ShowCopies(Tabs, events.size());
    for (int i = 0; i < events.size(); ++i) {
        // The list can hold events that are not active at this moment; their tabs are filled in
        // but hidden, and CheckActiveTabGroup leaves them out of its count.
        Tabs[i]->object().setActive(events[i]->IsActivated(now));
        Tabs[i]->Init(
            events[i], events[i]->EventName == configEventLiveOpsRecord->EventName, [this] { Refresh(); },
            [this] { tabCountChange = true; });
    }
    CheckActiveTabGroup();
}

void ELO_LuckyWheelView::CheckActiveTabGroup() {
    const auto shown =
        std::ranges::count_if(Tabs, [](const auto& tab) { return tab->object().isActiveSelf(); });
    // A single tab leads nowhere else, so the group appears from two visible tabs on.
    SwitchTabGroup->setActive(shown >= 2);
}

// --- A spin -----------------------------------------------------------------------------------------------

void ELO_LuckyWheelView::OnSpinClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!configELOLuckyWheelPriceRecord || myState != MyState::None) return;
    // The answer may come when the screen is gone, so the callback holds a handle and tests it
    // instead of relying on this.
    AskToSpendGold(configELOLuckyWheelPriceRecord->Price, [view = Handle<ELO_LuckyWheelView>(this)] {
        if (view) view->Spin();
    });
}

/// What is won is the player's from here on, whatever becomes of the screen. A question that was asked before
/// the event's end may be answered after it.
void ELO_LuckyWheelView::Spin() {
    const auto wheel = Live::CurData<EventLiveOpsLuckyWheelData>();
    const int price = configELOLuckyWheelPriceRecord ? configELOLuckyWheelPriceRecord->Price : 0;
    // The state may have changed while the question was open, so the spin state, the gold and the
    // event's end are tested at the moment of paying. A missing price record becomes 0 and is
    // refused with the same test.
    if (!wheel || price <= 0 || myState != MyState::None || User().payMoney < price || IsOver()) return;
    const int drawn = GetIDNextReward();
    const auto slot = Live::CurConfig<ELOConfigLuckyWheel>()->ConfigELOLuckyWheelDetail->FirstWith(
        &ConfigELOLuckyWheelDetailRecord::ID, drawn);
    if (!slot) return;
    const LiveReward reward = LiveReward::Of(*wheel, slot->Type, slot->Val, slot->Amount);
    // Tested before the payment, so a prize that can't be given costs nothing.
    if (!reward.CanBeGiven()) return;
    {
        // The payment, the debt and the record of the win belong together and share this scope. It
        // closes before Begin, so the show starts with the win already settled in the data.
        const OneSave oneSave;
        QSystem::instance()->money.AddPayMoney(-price, TradeFeature::ELO_LuckyWheel);
        reward.Owe();
        Live::GetLuckyWheelReward(*slot);
    }
    Begin(slot->ID);
}

int ELO_LuckyWheelView::GetIDNextReward() const {
    if (AvailableRewards.empty()) return 0;
    // Each prize is weighted by its rarity's initial rate, or by 0 if that rarity's current rate
    // is 0. Two prizes at 10, one at 30 and one whose rarity stands at 0 give weights 10, 10, 30
    // and 0, so the third comes up 30 times in 50. A negative index means that no prize had a
    // weight, and then one is picked evenly.
    const int drawn = gameRandom().weighted(AvailableRewards, [this](const Prize& prize) {
        return rewardRate.get(prize.Rarity, 0) > 0 ? InitRate(prize.Rarity) : 0;
    });
    // At the end there may be only prizes without a chance of their own.
    return (drawn >= 0 ? AvailableRewards[drawn] : gameRandom().pick(AvailableRewards)).ID;
}

Shared<ConfigELOLuckyWheelDetailRecord> ELO_LuckyWheelView::GetCurConfigELOLuckyWheelDetailRecord() const {
    const auto config = Live::CurConfig<ELOConfigLuckyWheel>();
    return config
               ? config->ConfigELOLuckyWheelDetail->FirstWith(&ConfigELOLuckyWheelDetailRecord::ID, IDReward)
               : nullptr;
}

// Weapon skins are settled at once, starting from the border's place on the wheel, while other
// prizes go through the reward popup. The slot is found by IDReward, so this belongs to a spin
// that has begun.
void ELO_LuckyWheelView::GiveReward() {
    if (GetCurConfigELOLuckyWheelDetailRecord()->Type != ItemType::WEAPON_SKIN)
        return GUIManager::ShowView("Popup_ELO_LuckyWheelRewardView");
    LiveReward::Settle(Border->object().position());
}

// --- Explaining -------------------------------------------------------------------------------------------

void ELO_LuckyWheelView::OnContainClick(const Handle<ELO_LuckyWheelContent>& slot) {
    Selected = slot;
    MoveFrameTo(slot->object().box());
    infoPanels->Show(slot->prize.Type, slot->prize.Val, slot->prize.Amount);
}

void ELO_LuckyWheelView::OnQuestionClick() {
    constexpr int kTextTitle = 102522, kTextRules = 102484, kMiddleLeft = 3;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, {}, {}, kMiddleLeft);
}

// These are the handles that the template fills. Selected stays out because OnContainClick sets it
// at run time.
DESCRIBE(ELO_LuckyWheelView, PrizeBoard) {
    FIELDS(ListContent, BtnWatchVideo, TxtEventName, TxtTime, Price, ELO_LuckyWheelFrame, infoPanels,
           AllRewardObtained, Tabs, SwitchTabGroup);
    OPERATIONS(OnSpinClick, OnQuestionClick);
}

}  // namespace QProject
