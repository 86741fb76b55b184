/*
 * Unfolds the countdown label after a touch, leaves it up for a while and folds it again, and
 * keeps the energy texts current. A touch only sets the state and the counter; frame() then
 * carries the movement on through MoveTo(). The texts are written apart from that in late(), so
 * they change even while the label is folded. Both parts meet only in the countdown label, one
 * setting its scale and the other its words.
 */
#include "meta/shorttime/EventShortTimeEnergyView.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/QLabel.h"

namespace QProject {

void EventShortTimeEnergyView::enabled() {
    // No clock reading equals -1, so the next late() writes both texts at once instead of waiting
    // for the second to change.
    cacheSec = -1;
}

// --- The countdown ----------------------------------------------------------------------------------------

void EventShortTimeEnergyView::OnEnergyClick() {
    // While the label unfolds, the counter is the progress of that movement, and setting it to 0
    // would start it over.
    if (myState == MyState::BeginShow) return;
    counter = 0;
    // A touch during Show only restarts the wait. One during BeginHide turns the movement round,
    // without a jump, since MoveTo() goes on from the present height.
    if (myState != MyState::Show) myState = MyState::BeginShow;
}

void EventShortTimeEnergyView::frame() {
    constexpr float kSpeed = 4, kSecondsShown = 3;
    const float time = clock().deltaTime();
    switch (myState) {
        case MyState::Hide:
            return;
        case MyState::BeginShow:
            // At four a second the counter reaches 1 after a quarter of a second.
            counter += kSpeed * time;
            MoveTo(1);
            if (counter >= 1) myState = MyState::Show;
            return;
        case MyState::Show:
            counter += time;
            if (counter <= kSecondsShown) return;
            counter = 0;
            myState = MyState::BeginHide;
            return;
        case MyState::BeginHide:
            counter += kSpeed * time;
            MoveTo(0);
            if (counter >= 1) myState = MyState::Hide;
            return;
    }
}

// Covers the share `counter` of what is left, not of the whole way. Unfolding from 0, a counter of
// 0.25 gives 0.25, and 0.5 in the next frame gives 0.25 + 0.75 * 0.5 = 0.625. The clamp keeps a
// long frame from overshooting, and a counter of 1 or more lands exactly on the target.
void EventShortTimeEnergyView::MoveTo(float height) {
    SceneObject& text = Countdown->object();
    const float present = text.localScale().y;
    text.setLocalScale({1, present + (height - present) * std::clamp(counter, 0.0f, 1.0f), 1});
}

// --- Texts ------------------------------------------------------------------------------------------------

void EventShortTimeEnergyView::late() {
    const Handle<EventShortTimeEnergyController> energy = EventShortTimeEnergyController::Instance();
    const std::int64_t now = RealTimeController::Instance()->RealTimestampSec();
    if (now != cacheSec) {
        cacheSec = now;
        Energy->setText(energy->GetEnergyString());
        Countdown->setText(energy->GetCountdownString());
    }
    // Comes after the real text and in each frame, so it wins. Once FakeEnergy is negative again,
    // the real number returns with the next second.
    if (FakeEnergy >= 0) Energy->setText(energy->GetFakeEnergyString(FakeEnergy));
}

// --- Refills ----------------------------------------------------------------------------------------------

void EventShortTimeEnergyView::OnBuyEnergyClick() {
    SoundManager::PlayAudio2D(EffectID::N_Plus_Cash);
    OpenRefills();
}

void EventShortTimeEnergyView::OpenRefills() {
    // The view is opened by the action handed over here, when the PopupController runs it, not by
    // this call.
    PopupController::Instance()->Push(
        {[](const PopupController::Values&) { GUIManager::ShowView("Popup_EST_EnergyView"); },
         POPUP_NAME::GAMERATING,
         PopupController::POPUP_TYPE::CONTROLLER,
         PopupController::DISPLAY_TYPE::ANYWHERE,
         {}});
}

DESCRIBE(EventShortTimeEnergyView, Component) {
    FIELDS(Energy, Countdown);
    OPERATIONS(OnEnergyClick, OnBuyEnergyClick);
}

}  // namespace QProject
