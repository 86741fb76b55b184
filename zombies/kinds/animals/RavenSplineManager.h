#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}

namespace QProject {

/// The way on which a raven joins the circle that it flies.
class RavenAppearPath : public Component {
public:
    Handle<Path> appearSpline, moveSpline;
    int numEndNodes = 4;       ///< of the first, which lie on the second
    float val = 0, alpha = 0;  ///< where they begin, and how far apart they are

    void Calculate() { UNBUILT("RavenAppearPath.Calculate"); }
};

/// The ways of a battle's ravens.
class RavenSplineManager : public Component {
public:
    List<Handle<RavenAppearPath>> ravenAppearPaths;

    void InitRavenPath(const List<Handle<RavenAppearPath>>& paths) { ravenAppearPaths = paths; }
};

}  // namespace QProject
