#pragma once

namespace engine {
class Box;
}  // namespace engine

namespace Wrenkit::UI {

class UIUtilities {
public:
    /// Lays one widget exactly over another, wherever the two hang.
    static void CopyRectTransform(const engine::Box& from, engine::Box& to);
};

}  // namespace Wrenkit::UI
