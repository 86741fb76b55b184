#include "meta/shorttime/EventShortTimeEnergyView.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

int EventShortTimeEnergyView::CurEnergy() {
    UNBUILT("EventShortTimeEnergyController.EnergyData");
    return 0;
}

DESCRIBE(EventShortTimeEnergyView, Component) {}

}  // namespace QProject
