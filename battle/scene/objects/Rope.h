#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/physics/Body.h"

namespace QProject {

/// A chain of jointed bodies.
class Rope : public Component {
public:
    Handle<Body> Head;  ///< of the child of that name; what is tied to something

    void started() override;
};

}  // namespace QProject
