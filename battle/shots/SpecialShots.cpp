/*
 * Takes the broken Thor shots of MainUIEvent; both handlers only pass their own name to UNBUILT.
 */
#include "battle/hud/MainUIEvent.h"

#include "engine/base/Log.h"

namespace QProject {

void MainUIEvent::FireDoneBrokenThor(Shot& /*shot*/, const Vector3& /*offset*/) {
    UNBUILT("MainUIEvent.FireDoneBrokenThor");
}

void MainUIEvent::FireDoneBrokenThorExe(Shot& /*shot*/) {
    UNBUILT("MainUIEvent.FireDoneBrokenThorExe");
}

}  // namespace QProject
