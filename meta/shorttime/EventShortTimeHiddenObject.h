#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

/// Floats above a zombie's head for a while; who kills the zombie in that time gets more tokens.
class EventShortTimeHiddenObject : public Component {
public:
    /// Times are in seconds; it begins to fade after `warningTime`. `onDispose` is called when its time is
    /// up.
    void Init(const Handle<SceneObject>& /*target*/, float /*lifeTime*/, float /*warningTime*/,
              const std::function<void()>& /*onDispose*/) {
        UNBUILT("EventShortTimeHiddenObject.Init");
    }
    void Dispose() { UNBUILT("EventShortTimeHiddenObject.Dispose"); }  ///< unseen until the next Init
};

}  // namespace QProject
