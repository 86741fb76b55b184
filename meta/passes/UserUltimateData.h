#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// Wins in a row that a pass rewards.
class UserUltimateData {
public:
    static bool IsPlaying() {
        UNBUILT("UserUltimateData.IsPlaying");
        return false;
    }
    static int currentStreak() { return 0; }
    static int totalStreak() { return 0; }
};

}  // namespace QProject
