#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// A way that zombies, cameras and gifts travel along.
class QRoute : public Component {
public:
    Handle<Path> spline;
    int numSegments = 32;  ///< by which it is measured
};

}  // namespace QProject
