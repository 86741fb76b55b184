#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Shows the button for the scope while the player holds a gun that has one.
class ZoomButton : public Component {
public:
    Handle<SceneObject> button;  ///< below its object; authored

    void Click();
    void frame() override;
};

}  // namespace QProject
