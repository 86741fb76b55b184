#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The tutorial of the consumables.
class TutorialConsumable {
public:
    /// The game then halts by itself.
    static bool IsRunning() {
        UNBUILT("TutorialConsumable.IsRunning");
        return false;
    }
};

}  // namespace QProject
