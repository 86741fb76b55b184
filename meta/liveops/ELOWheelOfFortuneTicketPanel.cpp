/*
 * Shows the number of tickets for the current wheel and opens the ticket shop, and hides or shows
 * an object by the state of the wheel's screen. Both components look at shared state in each frame
 * instead of being told of changes.
 */
#include "meta/liveops/ELOWheelOfFortuneTicketPanel.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/NumberExtensions.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

DESCRIBE(ELOWheelOfFortuneTicketPanel, Component) {
    FIELDS(txtRemainTicket);
    OPERATIONS(OnButtonBuy);
}
DESCRIBE(EventWheelOfFortuneOnly, Component) {
    FIELDS(Dummy);
}

void ELOWheelOfFortuneTicketPanel::enabled() {
    // If the current event has no wheel data, the panel keeps what it had from before.
    if (const auto wheel = EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>()) data = wheel;
    // No real count is expected to be -1, so the next frame writes the text anew.
    shownTickets = -1;
}

void ELOWheelOfFortuneTicketPanel::frame() {
    // The exchange remembers the new count and compares the old one, so the label is formatted
    // only when the number changes.
    if (data && std::exchange(shownTickets, data->RemainTicket) != data->RemainTicket)
        txtRemainTicket->setText(IntExtensions::ConvertNumericOutBattle(data->RemainTicket));
}

void ELOWheelOfFortuneTicketPanel::OnButtonBuy() {
    if (!ELOWheelOfFortuneController::EnterEvent()) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GUIManager::ShowView("Popup_ELO_WheelOfFortuneShopTicketView");
}

void EventWheelOfFortuneOnly::frame() {
    Dummy->setActive(ELOWheelOfFortuneController::EnterEvent() && !ELOWheelOfFortuneController::EndEvent());
}

}  // namespace QProject
