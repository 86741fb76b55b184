#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The scripted second battle.
class TutorialMission2 {
public:
    /// Between two of its steps; the game then halts by itself.
    static bool IsRunning() {
        UNBUILT("TutorialMission2.IsRunning");
        return false;
    }
    static bool IsFading() {
        UNBUILT("TutorialMission2.IsFading");
        return false;
    }
};

}  // namespace QProject
