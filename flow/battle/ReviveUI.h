#pragma once

#include "engine/session/Session.h"

namespace QProject {

/// The older offer of another life. Popup_ReviveView has taken its place.
class ReviveUI {
public:
    /// While it is set, zombies enter the field frozen.
    static bool& isNeedPauseZB() { return engine::sessionState<Pause>().isNeeded; }

private:
    struct Pause {
        bool isNeeded = false;
    };
};

}  // namespace QProject
