#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Asks whether the player wants to leave the short-time event's own map.
class EventShortTimePopupExit : public Component {
public:
    void ShowPopupExit(const std::function<void()>& /*exit*/, Handle<SceneObject> /*milestoneMini*/,
                       Handle<SceneObject> /*milestonePanel*/) {
        UNBUILT("EventShortTimePopupExit.ShowPopupExit");
    }
    void HidePopupExit() { UNBUILT("EventShortTimePopupExit.HidePopupExit"); }
};

}  // namespace QProject
