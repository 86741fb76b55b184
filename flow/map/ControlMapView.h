#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The world map.
class ControlMapView {
public:
    static bool IsActive() {
        UNBUILT("ControlMapView.IsActive");
        return false;
    }
    static void StopUpdateCheck() { UNBUILT("ControlMapView.StopUpdateCheck"); }
};

}  // namespace QProject
