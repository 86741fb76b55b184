#pragma once

#include "data/BoosterManager.h"
#include "engine/session/Session.h"

namespace QProject {

/// Shows what a timed booster gives.
class BuffDependedUI {
public:
    /// Boosters whose last use went into the present battle: they are shown to its end.
    static OrderedMap<BoosterType, bool>& ShowIngame() { return sessionState<Shown>().boosters; }

private:
    struct Shown {
        OrderedMap<BoosterType, bool> boosters;
    };
};

}  // namespace QProject
