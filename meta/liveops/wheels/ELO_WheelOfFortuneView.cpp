/*
 * Runs the ticket wheel: a spin is decided and booked first, and the turning merely shows the
 * result. OnButtonSpin draws a slot, takes the ticket and owes the prize, Turn moves the wheel to
 * that slot, and OnSpinCompleted redraws the screen and settles the prize. Init rebuilds sectors,
 * button and rates from the saved data, and SetFinished closes the wheel when no prizes remain. A
 * slot's ID serves as its index in slots and in SpinHistory, so the config's rows must stand in
 * the order of their IDs, counted from 0.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"

#include <numeric>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneSlot.h"
#include "net/RealTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/BubbleMessage.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

using Live = EventLiveOpsController;
using Wheel = ELOWheelOfFortuneController;

// Config and data are fetched afresh on each call and may be missing, so callers test them or rely
// on a caller that has.
Shared<ELOConfigWheelOfFortune> ELO_WheelOfFortuneView::Config() {
    return Live::CurConfig<ELOConfigWheelOfFortune>();
}
Shared<EventLiveOpsWheelOfFortuneData> ELO_WheelOfFortuneView::Data() {
    return Live::CurData<EventLiveOpsWheelOfFortuneData>();
}

// --- Showing ----------------------------------------------------------------------------------------------

void ELO_WheelOfFortuneView::created() {
    View::created();
    sessionState<Run>().instance = this;
    // Tickets also come from quests and purchases while this screen is open, so the spin button
    // follows the change event as well as Init.
    QSystem::instance()->changes.ELOWheelOfFortuneTicketChange.add(this,
                                                                   &ELO_WheelOfFortuneView::ShowSpinButton);
}

void ELO_WheelOfFortuneView::Show() {
    constexpr int kTextTitle = 102395;
    View::Show();
    // Init uses config and data unchecked, so the screen is not filled without both.
    if (!Config() || !Data()) return;
    configEventLiveOpsRecord = Live::GetCurConfigEventLiveOpsRecord();
    txtTittle->setText(QUtil::GetString(kTextTitle));
    btnReset->setActive(QSystem::instance()->state.isUseCheat);
    questNoti->SetNotiContext<ELOWheelOfFortuneQuestNotifier>().SetContext(Data(), Config()->ConfigELOQuest);
    Init();
    UpdateRemainTime();
    Wheel::EnterEvent() = true;
}

void ELO_WheelOfFortuneView::Hide() {
    Wheel::EnterEvent() = false;
    View::Hide();
}

void ELO_WheelOfFortuneView::destroyed() {
    // A screen that goes away in the middle of a turn must free the top bar and stop the looping
    // sound, as OnSpinCompleted can't be relied on for that.
    if (isSpinning) SetSpinning(false);  // the map gives the prize
    Wheel::EnterEvent() = false;
}

void ELO_WheelOfFortuneView::frame() {
    constexpr int kTextNoWayBack = 10714;
    if (isSpinning && input().wentUp(Key::Escape)) BubbleMessage::Show(QUtil::GetString(kTextNoWayBack));
    // The clock text is rebuilt when the second changes, not in every frame.
    if (CacheTimeSec != RealTimeController::Instance()->RealTimestampSec()) UpdateRemainTime();
    // The rates rest while the wheel turns, as the win is already in the data and the result
    // should not show early.
    if (!isSpinning) rates.Frame(*this, kShell, txtRate);
}

void ELO_WheelOfFortuneView::UpdateRemainTime() {
    CacheTimeSec = RealTimeController::Instance()->RealTimestampSec();
    if (configEventLiveOpsRecord)
        txtTime->setText(
            QUtil::GetFormatClockFromSeconds(configEventLiveOpsRecord->EventEndTimeStamp - CacheTimeSec));
}

void ELO_WheelOfFortuneView::Init() {
    const auto& rows = Config()->ConfigELOWheelOfFortuneDetail->records;
    const auto data = Data();
    for (int i = 0; i < slots.size(); ++i) {
        slots[i]->ShowBorder(false);
        // A slot without a row merely loses its border; Draw refuses to spin when the two counts
        // differ.
        if (i < rows.size()) slots[i]->SetReward(rows[i], *data);
    }
    ShowSpinButton();
    // The wheel is finished when no reward is left for the present SpinHistory. This also sets
    // interactable on the buttons, so it must follow SetSpinning(false).
    SetFinished(Config()->ConfigELOWheelOfFortuneDetail->GetConfigRemainRewards(data->SpinHistory).empty());
}

void ELO_WheelOfFortuneView::ShowSpinButton() {
    const auto data = Data();
    const bool canSpin = data && data->RemainTicket > 0;
    btnSpin->setEnabled(canSpin);
    btnSpin->object().component<Image>()->setSprite(
        GUIManager::GetSpriteBase(canSpin ? "btn_green" : "btn_gray"));
}

void ELO_WheelOfFortuneView::SetFinished(bool isFinished) {
    Wheel::EndEvent() = isFinished;
    // This is apart from the enabled state that ShowSpinButton sets: a player with tickets left
    // still can't press the buttons of a finished wheel.
    for (const Handle<Button>& button : {btnSpin, btnShopTicket, btnQuest})
        button->interactable = !isFinished;
    groupFinish->alpha = isFinished ? 1 : 0;
    groupFinish->interactable = groupFinish->blocksTouches = isFinished;
    groupRate->setActive(!isFinished);
    if (isFinished) return;
    // The rates are worked out again before they are shown. A finished wheel has returned by now,
    // as it has nothing left to give chances for.
    Wheel::UpdateRewardRate();
    rates.Show(txtRate, Wheel::RewardRate());
}

// --- A spin -----------------------------------------------------------------------------------------------

ELO_WheelOfFortuneView::Slot ELO_WheelOfFortuneView::Draw() const {
    const auto table = Config()->ConfigELOWheelOfFortuneDetail;
    // The sectors are of a fixed size, so a table with more or fewer rows than slots would make
    // the wheel stop at the wrong prize or at none. The caller takes the empty result as no spin.
    if (table->count() != slots.size()) {
        log::error("Check config ConfigELOWheelOfFortuneDetail");
        return nullptr;
    }
    return table->GetConfigByID(Wheel::GetIDNextReward());
}

/// What is won is the player's from here on, whatever becomes of the screen.
void ELO_WheelOfFortuneView::OnButtonSpin() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const auto data = Data();
    if (isSpinning || !data || data->RemainTicket <= 0) return;
    const Slot slot = Draw();
    // Tested before the ticket is taken, so a failed draw or a prize that can't be given costs
    // nothing.
    if (!slot || !Wheel::RewardOf(*slot).CanBeGiven()) return;
    // The rates as they stood before this spin are kept here, before SetFinished works out new
    // ones after the turn.
    rates.Remember(Wheel::RewardRate());
    {
        // The ticket, the debt and the win count change within one scope, so the spin is booked as
        // a whole before the wheel moves.
        const OneSave oneSave;
        Wheel::AddTicket(data, -1);
        Wheel::RewardOf(*slot).Owe();
        ++data->SpinHistory[slot->ID];
        Live::Save();
    }
    // The reference sees the win just counted: if the slots had 4 wins and this one had 1, the
    // totals tracked are 5 and 2.
    const List<int>& wins = data->SpinHistory;
    AppsflyerEventTracking::TrackGetSpinF2Reward(std::accumulate(wins.begin(), wins.end(), 0),
                                                 enumName(slot->Type), enumName(slot->Rarity), wins[slot->ID],
                                                 slot->RewardAmount);
    Turn(slot->ID);
}

// Ten sectors of 36 degrees make the circle, and the margin keeps the pointer off the lines
// between them. Slot 3 covers 108 to 144, so the angle is drawn from 111.5 to 140.5. With
// minRotation 5 another 1800 degrees are added, which lengthen the turn but not change where it
// ends.
void ELO_WheelOfFortuneView::Turn(int slot) {
    constexpr float kSector = 36, kMargin = 3.5f, kFullTurn = 360, kQuiet = 0.1f;
    Random& random = sharedRandom();
    const float angle = random.range(kSector * float(slot) + kMargin, kSector * float(slot + 1) - kMargin) +
                        kFullTurn * float(minRotation);
    currentSpinnerSlot = slots[slot];
    for (const auto& other : slots) other->ShowBorder(false);
    // Without the animation the wheel is put in place and completed in the same call, so
    // isSpinning does not become true.
    if (toggleSkipAnim->isOn()) {
        wheel->setLocalEulerAngles({0, 0, -angle});
        return OnSpinCompleted(slot);
    }
    const float seconds = random.range(rotateTime.x, rotateTime.y);
    SetSpinning(true);
    audioSpin = SoundManager::PlayAudio2DHaveControl("Sounds/Spinning", true);
    // The sound may be missing, and the spin goes on without it. The tween holds its own copy of
    // the handle and fades from full volume to 0.1 over the time of the turn.
    if (audioSpin)
        tweenBetween(audioSpin, 1, kQuiet, seconds, [source = audioSpin](float volume) {
            source->setVolume(volume);
        }).ease(Easing::OutSine);
    tweenLocalRotation(wheel, {0, 0, -angle}, seconds, Turning::FullTurns)
        .ease(random.pick(List<Curve>{curve1, curve2, curve3}))
        .onComplete([this, slot] { OnSpinCompleted(slot); });
}

// Starting and ending go through here, so the buttons, the top bar and the sound follow isSpinning
// together. The bar may not exist and is tested.
void ELO_WheelOfFortuneView::SetSpinning(bool isRunning) {
    isSpinning = isRunning;
    for (const Handle<Button>& button : {btnSpin, btnShopTicket, btnQuest}) button->interactable = !isRunning;
    if (const auto bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(!isRunning);
    if (!isRunning && audioSpin) audioSpin->stop();
}

// The order matters: SetSpinning(false) makes the buttons usable again, and Init then locks them
// if this was the last prize. Init also clears the borders, so the winner's border is shown after
// it.
void ELO_WheelOfFortuneView::OnSpinCompleted(int slot) {
    SetSpinning(false);
    Init();
    slots[slot]->ShowBorder(true);
    slots[slot]->object().moveToBack();
    // The prize was owed since the click; settling it starts from the picture of the sector where
    // the wheel stopped.
    LiveReward::Settle(slots[slot]->imgReward->object().position());
}

// --- The other buttons ------------------------------------------------------------------------------------

void ELO_WheelOfFortuneView::OnButtonTicketPack() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ELO_WheelOfFortuneShopTicketView");
}

void ELO_WheelOfFortuneView::OnButtonQuest() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ELO_WheelOfFortuneQuestView");
}

void ELO_WheelOfFortuneView::OnButtonRule() {
    constexpr int kTextTitle = 102522, kTextRules = 102394, kMiddleLeft = 3;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), QUtil::GetString(kTextRules),
                      QMessageBox::Hide, {}, {}, kMiddleLeft, false, false);
}

void ELO_WheelOfFortuneView::OnButtonClose() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void ELO_WheelOfFortuneView::ResetWheel() {
    if (!QSystem::instance()->state.isUseCheat) return;
    // The list is replaced by one with an entry per slot instead of being emptied, because Init
    // and the spin read it by slot index.
    Data()->SpinHistory = List<int>::filled(slots.size());
    Init();
}

// Turn takes its feel from the values described here: rotateTime is the range its seconds are
// drawn from, minRotation the number of whole turns before the wheel stops.
DESCRIBE(ELO_WheelOfFortuneView, View) {
    FIELDS(txtTittle, txtTime, Content, groupRate, txtRate, wheel, slots, toggleSkipAnim, btnSpin,
           btnShopTicket, btnQuest, questNoti, groupFinish, curve1, curve2, curve3, rotateTime, minRotation,
           btnReset);
    OPERATIONS(OnButtonSpin, OnButtonTicketPack, OnButtonQuest, OnButtonRule, OnButtonClose, ResetWheel);
}

}  // namespace QProject
