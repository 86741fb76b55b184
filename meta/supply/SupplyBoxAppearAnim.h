#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lets the boosters rise into the supply box, one after the other.
class SupplyBoxAppearAnim : public Component {
public:
    Handle<SceneObject> boosterRoot;  ///< set in the template

    void enabled() override;
};

}  // namespace QProject
