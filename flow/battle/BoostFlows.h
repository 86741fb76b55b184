#pragma once

#include "engine/base/Log.h"

namespace QProject {

// The boosts that the player unlocks one after the other. Asking can unlock a boost that is due.

class BoostToxicFlow {
public:
    static bool IsAvailable() {
        UNBUILT("BoostToxicFlow.IsAvailable");
        return false;
    }
};

class BoostExplosiveFlow {
public:
    static bool IsAvailable() {
        UNBUILT("BoostExplosiveFlow.IsAvailable");
        return false;
    }
};

class BoostPenetratingFlow {
public:
    static bool IsAvailable() {
        UNBUILT("BoostPenetratingFlow.IsAvailable");
        return false;
    }
};

}  // namespace QProject
