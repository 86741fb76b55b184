/*
 * Waits for the controller's OnBattleLoaded event and then switches off, destroys or simplifies
 * something if the current performance type is the one set here. The subscription lasts from
 * created to destroyed, and the type is read anew at each event, so a change in the options counts
 * from the next battle.
 */
#include "core/device/AdaptToDevicePerformance.h"

#include "config/settings/ConfigParam.h"
#include "core/device/OptimizeController.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

// Without a controller at this moment nothing is subscribed, and Adapt won't run for this
// component.
void AdaptToDevicePerformance::created() {
    if (const auto controller = OptimizeController::Instance()) {
        controller->OnBattleLoaded.add(this, &AdaptToDevicePerformance::Adapt);
    }
}

// The controller may be gone before this component, hence the second check.
void AdaptToDevicePerformance::destroyed() {
    if (const auto controller = OptimizeController::Instance()) {
        controller->OnBattleLoaded.remove(this, &AdaptToDevicePerformance::Adapt);
    }
}

void AdaptToDevicePerformance::Adapt() {
    // The types must be equal: a component set for one type does nothing on a weaker one.
    if (OptimizeController::GetCurPerformance() != targetPerformanceType) return;
    switch (adaptType) {
        case PerformanceAdaptType::Disable:
            object().setActive(false);
            break;
        case PerformanceAdaptType::Destroy:
            destroy(Handle<SceneObject>(object()));
            break;
        case PerformanceAdaptType::SelfAction:
            // TargetObject must be set and hold a component with IPerformanceAdaptAction, as
            // neither is checked.
            TargetObject->component<IPerformanceAdaptAction>()->AdaptPerformance();
            break;
        case PerformanceAdaptType::ChangeMaterial:
        case PerformanceAdaptType::ReduceLOD:
            break;
    }
}

DESCRIBE_ENUM(PerformanceAdaptType, Disable, Destroy, ChangeMaterial, ReduceLOD, SelfAction);

DESCRIBE(AdaptToDevicePerformance, Component) {
    FIELDS(adaptType, targetPerformanceType, TargetObject);
}

}  // namespace QProject
