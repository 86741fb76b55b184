#pragma once

namespace engine {
class SceneObject;
}

namespace QProject {

/// Brings one tree of objects up to another: children and components that it lacks are copied over, by the
/// names of the objects. What it has already stays as it is.
class ToolCopyScript {
public:
    static void Run(engine::SceneObject& origin, engine::SceneObject& target);
};

}  // namespace QProject
