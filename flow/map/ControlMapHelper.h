#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// Short ways to command the world map from outside.
class ControlMapHelper {
public:
    static void Init() { UNBUILT("ControlMapHelper.Init"); }
    /// The mission that opens a part of the map, by its name in the table of icons.
    static int GetMissionUnlockByFunctionName(std::string_view /*name*/) {
        UNBUILT("ConfigIconOnMapUI.GetMissionUnlockByFunctionName");
        return 0;
    }
    static void ReloadPromoPackageBinary() { UNBUILT("ControlMapHelper.ReloadPromoPackageBinary"); }
    static void UpdateNotifySettings() { UNBUILT("ControlMapHelper.UpdateNotifySettings"); }
};

}  // namespace QProject
