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
    /// The player has another name or picture.
    static void UpdatePlayerProfile() { UNBUILT("ControlMapView.UpdatePlayerProfile"); }
    static void StopUpdateCheck() { UNBUILT("ControlMapView.StopUpdateCheck"); }
    /// No popup shall open by itself: a closing touch is still under way, or the map waits for an answer.
    static bool HoldsPopups() {
        UNBUILT("ControlMapView.HoldsPopups");
        return false;
    }
};

}  // namespace QProject
