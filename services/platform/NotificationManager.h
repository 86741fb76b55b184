#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Notices that reach the player while the game is closed.
class NotificationManager {
public:
    static bool UserAllowedPermission() {
        UNBUILT("NotificationManager.UserAllowedPermission");
        return true;
    }
    static void OpenSettings() { UNBUILT("NotificationManager.OpenSettings"); }
};

}  // namespace QProject
