#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The scripted first battle.
class TutorialMission1 {
public:
    /// Between two of its steps; the game then halts by itself.
    static bool IsFading() {
        UNBUILT("TutorialMission1.IsFading");
        return false;
    }
};

}  // namespace QProject
