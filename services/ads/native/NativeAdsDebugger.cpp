/*
 * A panel for developers that follows one placement of native ads and lists the latest events.
 * Placements send news through the static Tell methods, which find the panel through the manager
 * and pass it to HandleEvent. Each frame copies the chosen controller's timers and status into the
 * labels. News and figures are both shown only while cheats are on.
 */
#include "services/ads/native/NativeAdsDebugger.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "services/ServiceSettings.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/ads/native/NativeAdsPlacementController.h"
#include "ui/widgets/options/DropDown.h"

namespace QProject {

namespace {

// Init puts this first in the dropdown, so ChangePlacement(0) means that no placement is watched.
constexpr const char* kNoPlacement = "None";

Handle<NativeAdsDebugger> PresentDebugger() {
    const Handle<NativeAdsManager> manager = NativeAdsManager::Instance();
    // Null without a manager; both Tell methods then drop the message.
    return manager ? manager->_debugger : nullptr;
}

}  // namespace

void NativeAdsDebugger::Tell(const std::string& message, const Color& color) {
    if (const auto debugger = PresentDebugger()) debugger->HandleEvent(message, color);
}

void NativeAdsDebugger::Tell(NativeAdsEvent event, const std::string& placement) {
    if (const auto debugger = PresentDebugger()) debugger->HandleEvent(event, {placement});
}

bool NativeAdsDebugger::IsAllowed() {
    return QSystem::instance()->state.isUseCheat;
}

// --- What it watches --------------------------------------------------------------------------------------

void NativeAdsDebugger::Init(const List<std::string>& placements) {
    List<std::string> options{kNoPlacement};
    options.addRange(placements);
    _dropdown->SetOptions(options);
    // Init may run again with a new list. Without the removal each run would add another listener
    // and one pick would be handled several times.
    _dropdown->picked.removeAll();
    _dropdown->picked.add(this, &NativeAdsDebugger::ChangePlacement);
    _dropdownAdsType->SetOptions({"Live"});
    _dropdownAdsType->picked.removeAll();
    _dropdownAdsType->picked.add(this, &NativeAdsDebugger::ChangeAdUnitType);
    ChangePlacement(0);
}

void NativeAdsDebugger::ChangePlacement(int index) {
    _dropdown->Choose(index);
    // The name is read back from the dropdown, so it always matches the chosen row and serves as
    // the key to the manager's controllers.
    _currentPlacement = _dropdown->Text();
    _currentPlacementName->setText(_currentPlacement);
}

void NativeAdsDebugger::ChangeAdUnitType(int index) {
    // The row number itself becomes the enum value, so the order of the dropdown's options decides
    // which type is meant.
    _currentAdUnitType = NativeAdsAdUnitType(index);
    _dropdownAdsType->Choose(index);
}

std::string NativeAdsDebugger::GetAdUnit(const std::string& realAdUnit) const {
    const ServiceSettings& settings = ServiceSettings::Get();
    if (_currentAdUnitType == NativeAdsAdUnitType::Test) return settings.nativeAdTestUnit;
    if (_currentAdUnitType == NativeAdsAdUnitType::Demo) return settings.nativeAdDemoUnit;
    // Live, and whatever else is neither Test nor Demo, leaves the caller's unit as it is.
    return realAdUnit;
}

void NativeAdsDebugger::frame() {
    if (!IsAllowed()) return;
    const Handle<NativeAdsManager> manager = NativeAdsManager::Instance();
    const bool isChosen = !_currentPlacement.empty() && _currentPlacement != kNoPlacement;
    // Set before the controller is looked up, so choosing "None" hides the figures even though the
    // method then returns early.
    _infoGroup->setActive(isChosen);
    const auto controller = isChosen && manager ? manager->Controllers.get(_currentPlacement) : nullptr;
    // Without a controller the labels keep their last text.
    if (!controller) return;
    _refreshTimer->setText(format("Refresh timer: {0:0.00}", controller->RefreshTimer));
    _retryTimer->setText(format("Retry timer: {0:0.00}", controller->RetryTimer));
    _retryCount->setText(format("Retry count: {0}", controller->RetryCount));
    _adStatus->setText(format("Ad status: {0}", controller->Status));
}

// --- News -------------------------------------------------------------------------------------------------

void NativeAdsDebugger::HandleEvent(NativeAdsEvent event, const List<std::string>& data) {
    if (!IsAllowed()) return;
    // The other overload writes the line, in green; the rest of this method only decides whether
    // the panel follows.
    HandleEvent(format("{0}: {1}", event, toJsonText(data)), {0, 1, 0});
    if (!_autoChangeToggle->isOn() || data.empty()) return;
    // The first entry is the placement's name, as Tell sends it. With A chosen, hiding B changes
    // nothing, showing B switches to B, and hiding A goes back to "None".
    const bool isShown = data.first() == _currentPlacement;
    if (event == NativeAdsEvent::PlacementHide && isShown) ChangePlacement(0);
    if (event == NativeAdsEvent::PlacementShow && !isShown) {
        const int place = _dropdown->Options().indexOf(data.first());
        // A placement that isn't among the options has no row, and the choice stays.
        if (place >= 0) ChangePlacement(place);
    }
}

void NativeAdsDebugger::HandleEvent(const std::string& message, const Color& color) {
    constexpr int kKept = 10;
    if (!IsAllowed()) return;
    const Handle<SceneObject> line = world().copy(_eventTextPrefab->object(), _eventContainer);
    // The copied template may be switched off, so the copy is switched on explicitly.
    line->setActive(true);
    const Handle<Label> text = line->component<Label>();
    text->setText(format("{0:0.00}    {1}", clock().realTime(), message));
    text->color = color;
    _eventLines.add(line);
    // The queue gives up its oldest line first: the eleventh message removes the first, and ten
    // stay on screen.
    if (_eventLines.size() > kKept) destroy(_eventLines.take());
    log::info("Native ads debug: " + message);
}

Routine NativeAdsDebugger::AutoDestroy(Handle<SceneObject> line, float time) {
    co_await realSeconds(time);
    destroy(line);
}

// The fields filled in the template; the chosen placement, the unit type and the queue of lines
// are left out, being state of the run.
DESCRIBE(NativeAdsDebugger, Component) {
    FIELDS(_autoChangeToggle, _currentPlacementName, _refreshTimer, _retryTimer, _retryCount, _adStatus,
           _infoGroup, _dropdown, _dropdownAdsType, _eventContainer, _eventTextPrefab);
}

}  // namespace QProject
