/*
 * Holds the performance type of this run and passes it on to quality and resolution. At creation
 * the type is detected, but a stored choice goes before it unless it comes from an older way of
 * detecting. The resolution follows the battle: OnBattleLoaded brings in the one for battles, and
 * OnBattleEnded returns to the one for screens. The static methods look the controller up in the
 * world and cope with its absence. A developer's panel drives the same methods by hand.
 */
#include "core/device/OptimizeController.h"

#include "battle/scene/weather/WeatherManager.h"
#include "config/settings/ConfigParam.h"
#include "core/device/PerformanceController.h"
#include "core/device/QualityController.h"
#include "core/device/ResolutionController.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/TextField.h"
#include "ui/widgets/options/DropDown.h"

namespace QProject {

// Searched for on each call and null while the world has none, so callers check the result.
Handle<OptimizeController> OptimizeController::Instance() {
    return world().first<OptimizeController>();
}

void OptimizeController::created() {
    // Components placed on the object beforehand are used as they are; missing ones are added.
    // Both must exist before the steps below, which call them unchecked.
    performanceController = object().component<PerformanceController>();
    if (!performanceController) performanceController = object().add<PerformanceController>();
    resoulutionController = object().component<ResolutionController>();
    if (!resoulutionController) resoulutionController = object().add<ResolutionController>();

    AutoPerformanceType = performanceController->DetectPerformance();
    performanceController->ShowReport(AutoPerformanceType);
    // The first way to detect a type took fast devices for weak ones, and stored that.
    constexpr const char* kPrefDetection = "PerformanceDetection";
    constexpr int kDetection = 2;
    // Detection overwrites the stored type on the first run, and once more where the stored
    // detection number is below 2. This replaces a choice of the player too. Afterwards the number
    // is 2 and the stored type stays.
    if (!PlayerPrefs::HasKey(PrefResoulutionIndex) || PlayerPrefs::GetInt(kPrefDetection) < kDetection) {
        PlayerPrefs::SetInt(PrefResoulutionIndex, int(AutoPerformanceType));
        PlayerPrefs::SetInt(kPrefDetection, kDetection);
    }
    // The stored number is limited as well, so one outside the enum can't get through.
    performanceType = Limited(PlayerPrefs::GetInt(PrefResoulutionIndex));

    QualityController::OnQualityChange(int(performanceType));
    resoulutionController->Init({device().screenWidth(), device().screenHeight()});
    // From here on each loaded battle switches the resolution, with no call from the battle to the
    // resolution controller.
    OnBattleLoaded.add(resoulutionController.get(), &ResolutionController::UseForBattle);
    PreparePanel();
}

// --- The type ---------------------------------------------------------------------------------------------

PerformanceType OptimizeController::Limited(int type) {
    return PerformanceType(std::clamp(type, int(PerformanceType::LOW), int(PerformanceType::HIGH)));
}

PerformanceType OptimizeController::GetCurPerformance() {
    const Handle<OptimizeController> controller = Instance();
    // Without a controller the game counts as running on a strong device.
    return controller ? controller->performanceType : PerformanceType::HIGH;
}

// Takes the index of a performance type, limits it, stores it for later runs and applies the
// quality at once. The resolution changes now only if immediately is true; otherwise it waits for
// the next OnBattleLoaded.
void OptimizeController::SetCurIndexResoulution(int index, bool immediately) {
    performanceType = Limited(index);
    PlayerPrefs::SetInt(PrefResoulutionIndex, int(performanceType));
    if (ResolutionList) ResolutionList->Choose(int(performanceType));
    QualityController::OnQualityChange(int(performanceType));
    if (immediately) resoulutionController->UseForBattle();
}

// Reports the detected type beside the one in use; they differ once the player has chosen another.
std::string OptimizeController::GetStructTrackingPerformance() const {
    return Json::object()
        .set("defaultProfile", format("{0}", AutoPerformanceType))
        .set("currentProfile", format("{0}", performanceType))
        .write();
}

void OptimizeController::RaiseBattleLoaded() {
    // Reaches the resolution controller and the AdaptToDevicePerformance components that have
    // subscribed.
    if (const Handle<OptimizeController> controller = Instance()) controller->OnBattleLoaded.raise();
}

void OptimizeController::OnBattleEnded() {
    if (const Handle<OptimizeController> controller = Instance()) {
        controller->resoulutionController->UseForScreens();
    }
}

// --- The developer's panel --------------------------------------------------------------------------------

void OptimizeController::PreparePanel() {
    if (Root) Root->setActive(false);
    // Parts of the panel may be left unset; those are skipped.
    const auto connect = [this](const Handle<Toggle>& toggle, std::function<void(bool)> action) {
        if (toggle) toggle->changed.add(*this, std::move(action));
    };
    connect(Weather, WeatherManager::ShowAll);
    connect(UseLog, [](bool on) {  // errors always pass
        log::theLog().setLowestLevel(on ? Log::Level::Debug : Log::Level::Error);
    });
    connect(UseFog, [](bool on) { sceneSettings().fog = on; });
    connect(UseLight, [](bool on) {
        // Touches the lights that exist at this moment; those created later keep their own state.
        for (const Handle<Light>& light : world().all<Light>()) light->setEnabled(on);
    });
    if (MinimizeButton) MinimizeButton->clicked.add(*this, [this] { Minimize(); });
    // The place in the list is taken as the performance type, so the resolutions must stand in the
    // order of the types.
    if (ResolutionList) ResolutionList->picked.add(*this, [this](int type) { SetCurIndexResoulution(type); });
    if (Height) {
        Height->submitted.add(
            *this, [this](const std::string& text) { resoulutionController->UseHeight(parseOr(text, 0)); });
    }
}

void OptimizeController::ListResolutions() {
    if (!ResolutionList) return;
    List<std::string> texts;
    for (const Resolution& one : resoulutionController->resolutions) {
        texts.add(format("{0} x {1} @ {2}Hz", one.width, one.height, kFramesPerSecond));
    }
    ResolutionList->SetOptions(std::move(texts));
    // The new options need the current type marked again.
    ResolutionList->Choose(int(performanceType));
}

void OptimizeController::OnCheat() {
    if (!Root) return;
    ListResolutions();  // of the window as it is now
    Root->setActive(!Root->isActiveSelf());
}

void OptimizeController::Minimize() {
    isMinimize = !isMinimize;
    // Root isn't touched, so the panel can be opened and closed in either state.
    for (const Handle<SceneObject>& part : Minimizes) part->setActive(!isMinimize);
}

DESCRIBE(OptimizeController, Component) {
    FIELDS(Root, Minimizes, MinimizeButton, Weather, UseLog, UseFog, UseLight, ResolutionList, Height);
    OPERATIONS(OnCheat, Minimize);
}

}  // namespace QProject
