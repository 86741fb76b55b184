#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/physics/Body.h"

namespace QProject {

/// A chain of jointed bodies.
class Rope : public Component {
public:
    float d = 1;        ///< authored; metres between two links
    Handle<Body> Head;  ///< of the child of that name; what is tied to something

    void started() override;
    void CreateJoint();  ///< lines its children up, and hangs each on the next
};

}  // namespace QProject
