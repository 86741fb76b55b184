#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Presents the event before the player enters its special space.
class EventShortTimeUIIntroduceController : public Component {
public:
    Handle<SceneObject> Panel;  ///< zooms out of the event's icon

    void Init() { UNBUILT("EventShortTimeUIIntroduceController.Init"); }
    void OnBackUGUI() { UNBUILT("EventShortTimeUIIntroduceController.OnBackUGUI"); }
};

}  // namespace QProject
