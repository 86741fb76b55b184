#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The farm mode.
class FarmModeManager {
public:
    static void SetPlayerStarted() { UNBUILT("FarmModeManager.SetPlayerStarted"); }
};

}  // namespace QProject
