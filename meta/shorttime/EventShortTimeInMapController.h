#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Turns the world map into that of the event's special space, and back.
class EventShortTimeInMapController : public Component {
public:
    enum class MyState : std::int32_t {
        None = 0,
        FadingSpecialSpace = 1,
        InSpecialSpace = 2,
        FadingNormalSpace = 3,
        InNormalSpace = 4
    };

    static Handle<EventShortTimeInMapController> Instance() {  ///< none before the map was shown
        UNBUILT("EventShortTimeInMapController.Instance");
        return nullptr;
    }
    void SetMyState(MyState /*state*/) { UNBUILT("EventShortTimeInMapController.SetMyState"); }
    /// Asks whether the player wants to leave the special space.
    void ShowPopupExit(const std::function<void()>& /*actionExit*/) {
        UNBUILT("EventShortTimeInMapController.ShowPopupExit");
    }
    void OnBackBtnClick() { UNBUILT("EventShortTimeInMapController.OnBackBtnClick"); }
};

}  // namespace QProject
