#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Notices that the device shows at set times while the game is closed.
class LocalNotificationManager {
public:
    /// Takes back all that wait and sets them anew, if the player wants any.
    static void InitAllNotifications() { UNBUILT("LocalNotificationManager.InitAllNotifications"); }
};

}  // namespace QProject
