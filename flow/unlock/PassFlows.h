#pragma once

#include "engine/base/Log.h"

namespace QProject {

// Passes are explained to the player the first time that they can be opened; until then nothing calls for
// them.

class RaidPassFlow {
public:
    static bool FirstShow() {  ///< it is still to come
        UNBUILT("RaidPassFlow.FirstShow");
        return true;
    }
};

}  // namespace QProject
