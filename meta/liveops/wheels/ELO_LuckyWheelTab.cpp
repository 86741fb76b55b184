/*
 * Stands for one event in a row of tabs: a click makes that event the current one and opens the
 * wheel view if it isn't already open. The owner hands in the event and two callbacks through
 * Init, and hears through them of a click that went through and of the tab being disabled. Each
 * frame the tab checks the event's time and hides itself once the event is no longer active.
 */
#include "meta/liveops/wheels/ELO_LuckyWheelTab.h"

#include "config/events/LiveOpsTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsScreens.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "net/RealTimeController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ELO_LuckyWheelTab::Init(const Shared<ConfigEventLiveOpsRecord>& event, bool isSelected,
                             std::function<void()> onClick, std::function<void()> onDisable) {
    _configEventLuckyWheelRecord = event;
    _onClick = std::move(onClick);
    _onDisable = std::move(onDisable);
    _eventText->setText(QUtil::GetString(event->EventNameDes));
    _btn->interactable = true;
    // The tab of the event already shown can't be clicked again.
    _btn->setEnabled(!isSelected);
    _highlight->setActive(isSelected);
}

// Needs the record, so callers check first that Init has set it.
bool ELO_LuckyWheelTab::IsRunning() const {
    return _configEventLuckyWheelRecord->IsActivated(RealTimeController::Instance()->RealTimestampSec());
}

void ELO_LuckyWheelTab::frame() {
    if (_configEventLuckyWheelRecord && !IsRunning()) object().setActive(false);
}

void ELO_LuckyWheelTab::disabled() {
    // Empty until Init has run, and calling an empty std::function throws.
    if (_onDisable) _onDisable();
}

void ELO_LuckyWheelTab::OnClick() {
    if (!_configEventLuckyWheelRecord) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    const std::string& name = _configEventLuckyWheelRecord->EventName;
    if (const auto data = EventLiveOpsController::GetEventLiveOpsSingleData(name)) {
        // Has to be read before IsShowed is set on the next line, and before the view opens, as
        // its first Refresh uses up the flag.
        ELO_StepUpPurchaseView::IsFirstTime() = !data->IsShowed;
        data->IsShowed = true;
        EventLiveOpsController::Save();
    }
    // The event can end between the last frame and the click. Leaving here keeps the current event
    // as it was.
    if (!IsRunning()) return TellThatEventIsOver();
    // Set before ShowView, because the views look up their config and data through the current
    // event.
    EventLiveOpsController::CurEventName() = name;
    AppsflyerEventTracking::TrackEnterEventSpin();
    if (!GUIManager::IsCurrentView(ELO_LuckyWheelView::kShell))
        GUIManager::ShowView(ELO_LuckyWheelView::kShell);
    // Runs whether or not the view was already open, so the owner can react to a switch between
    // events.
    if (_onClick) _onClick();
}

DESCRIBE(ELO_LuckyWheelTab, Component) {
    FIELDS(_highlight, _btn, _eventText);
    OPERATIONS(OnClick);
}

}  // namespace QProject
