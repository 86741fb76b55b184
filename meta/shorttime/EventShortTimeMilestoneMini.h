#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace QProject {

/// The small panel on the event's map that shows how far the player is.
class EventShortTimeMilestoneMini : public Component {
public:
    /// It led from the question whether to leave to another screen: coming back asks again.
    static bool& NeedBackToExitPopup() { return sessionState<Run>().needBackToExitPopup; }

private:
    struct Run {
        bool needBackToExitPopup = false;
    };
};

}  // namespace QProject
