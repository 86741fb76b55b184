#pragma once

#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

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
    /// A touch counts as answered up to this frame: no other button shall answer it, and no popup opens by
    /// itself.
    static int& countFrameClick() { return engine::sessionState<Touch>().answeredUpTo; }
    static void UpdateCountFrameClick() { countFrameClick() = engine::clock().frameNumber() + 5; }

private:
    struct Touch {
        int answeredUpTo = 0;
    };
};

}  // namespace QProject
