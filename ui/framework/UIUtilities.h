#pragma once

namespace engine {
class Box;
class SceneObject;
}  // namespace engine

namespace Wrenkit::UI {

class UIUtilities {
public:
    /// Unscaled and upright; a widget fills its parent.
    static void StretchRectTransform(engine::SceneObject& object);
    /// Lays one widget exactly over another, wherever the two hang.
    static void CopyRectTransform(const engine::Box& from, engine::Box& to);
};

}  // namespace Wrenkit::UI
