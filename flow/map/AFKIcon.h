#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The icon of the idle rewards on the world map.
class AFKIcon {
public:
    /// Something was collected, and the player was not told yet today.
    static bool IsHaveNoti() {
        UNBUILT("AFKIcon.IsHaveNoti");
        return false;
    }
};

}  // namespace QProject
