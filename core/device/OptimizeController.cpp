#include "core/device/OptimizeController.h"

#include "battle/scene/weather/WeatherManager.h"
#include "config/settings/ConfigParam.h"
#include "core/device/PerformanceController.h"
#include "core/device/ResolutionController.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"

namespace QProject {

Handle<OptimizeController> OptimizeController::Instance() {
    return world().first<OptimizeController>();
}

void OptimizeController::created() {
    performanceController = object().component<PerformanceController>();
    if (!performanceController) performanceController = object().add<PerformanceController>();
    resoulutionController = object().component<ResolutionController>();
    if (!resoulutionController) resoulutionController = object().add<ResolutionController>();

    AutoPerformanceType = performanceController->DetectPerformance();
    performanceController->ShowReport(AutoPerformanceType);
    if (!PlayerPrefs::HasKey(PrefResoulutionIndex)) {
        PlayerPrefs::SetInt(PrefResoulutionIndex, int(AutoPerformanceType));
    }
    performanceType = Limited(PlayerPrefs::GetInt(PrefResoulutionIndex));

    resoulutionController->Init({device().screenWidth(), device().screenHeight()});
    OnBattleLoaded.add(resoulutionController.get(), &ResolutionController::UseForBattle);
    PreparePanel();
}

// --- The type ---------------------------------------------------------------------------------------------

PerformanceType OptimizeController::Limited(int type) {
    return PerformanceType(std::clamp(type, int(PerformanceType::LOW), int(PerformanceType::HIGH)));
}

PerformanceType OptimizeController::GetCurPerformance() {
    const Handle<OptimizeController> controller = Instance();
    return controller ? controller->performanceType : PerformanceType::HIGH;
}

void OptimizeController::SetCurIndexResoulution(int index, bool immediately) {
    performanceType = Limited(index);
    PlayerPrefs::SetInt(PrefResoulutionIndex, int(performanceType));
    if (immediately) resoulutionController->UseForBattle();
}

std::string OptimizeController::GetStructTrackingPerformance() const {
    return Json::object()
        .set("defaultProfile", format("{0}", AutoPerformanceType))
        .set("currentProfile", format("{0}", performanceType))
        .write();
}

void OptimizeController::RaiseBattleLoaded() {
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
    const auto connect = [this](const Handle<Toggle>& toggle, std::function<void(bool)> action) {
        if (toggle) toggle->changed.add(*this, std::move(action));
    };
    connect(Weather, WeatherManager::ShowAll);
    connect(UseLog, [](bool on) {  // errors always pass
        log::theLog().setLowestLevel(on ? Log::Level::Debug : Log::Level::Error);
    });
    connect(UseFog, [](bool on) { sceneSettings().fog = on; });
    connect(UseLight, [](bool on) {
        for (const Handle<Light>& light : world().all<Light>()) light->setEnabled(on);
    });
}

void OptimizeController::OnCheat() {
    if (Root) Root->setActive(!Root->isActiveSelf());
}

void OptimizeController::Minimize() {
    isMinimize = !isMinimize;
    for (const Handle<SceneObject>& part : Minimizes) part->setActive(!isMinimize);
}

DESCRIBE(OptimizeController, Component) {
    FIELDS(Root, Minimizes, Weather, UseLog, UseFog, UseLight);
    OPERATIONS(OnCheat, Minimize);
}

}  // namespace QProject
