#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The raid boss that several players fight.
class RaidBossController {
public:
    static int PlayerCount() {
        UNBUILT("RaidBossController.PlayerCount");
        return 1;
    }
    static void Surrender() { UNBUILT("RaidBossController.Surrender"); }
    static void Update() { UNBUILT("RaidBossController.Update"); }
};

}  // namespace QProject
