#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Path;
}  // namespace engine

namespace QProject {

/// The ways of the ripper's two hands in one of its skills.
struct SkillRoute {
    int Index = 0;
    Handle<Path> Spline0, Spline1;  ///< left, right
};

/// Holds these ways in a scene, on the object "RipperRoot".
class Ripper2023RootBase : public Component {
public:
    List<SkillRoute> Route;
};

}  // namespace QProject
