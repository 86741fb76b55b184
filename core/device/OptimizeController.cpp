#include "core/device/OptimizeController.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

void OptimizeController::OnBattleLoaded() {
    UNBUILT("OptimizeController.OnBattleLoaded");
}

DESCRIBE(OptimizeController, Component) {}

}  // namespace QProject
