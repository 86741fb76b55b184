#include "battle/hud/MainUIEvent.h"

#include "engine/base/Log.h"

namespace QProject {

void MainUIEvent::FireDoneLighting(Shot& /*shot*/) {
    UNBUILT("MainUIEvent.FireDoneLighting");
}

void MainUIEvent::FireDoneBrokenThor(Shot& /*shot*/, const Vector3& /*offset*/) {
    UNBUILT("MainUIEvent.FireDoneBrokenThor");
}

void MainUIEvent::FireDoneBrokenThorExe(Shot& /*shot*/) {
    UNBUILT("MainUIEvent.FireDoneBrokenThorExe");
}

void MainUIEvent::FireDoneArrow(Shot& /*shot*/) {
    UNBUILT("MainUIEvent.FireDoneArrow");
}

void MainUIEvent::DrawLightning(const Shot& /*shot*/, const Vector3& /*end*/) {
    UNBUILT("MainUIEvent.DrawLightning");
}

}  // namespace QProject
