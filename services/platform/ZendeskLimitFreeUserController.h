#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// On the support desk's screens: hides its object from players who have bought nothing and already have an
/// open ticket.
class ZendeskLimitFreeUserController : public Component {
public:
    Handle<SceneObject> _ticketholder;  ///< has a child for each ticket

    void started() override;
    void frame() override;
};

}  // namespace QProject
