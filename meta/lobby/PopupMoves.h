#pragma once

#include <functional>
#include <optional>
#include <string_view>

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/SceneObject.h"

namespace QProject {

/// How the lobby's popups open and close. They are named by their shells.
class PopupMoves {
public:
    static constexpr float kSeconds = 0.25f;

    /// Only while it is the popup in front, so that a second touch closes no other screen.
    static void Close(std::string_view shell);
    /// The panel shrinks, to a place in the world if one is given; then `close` runs. Once at a time.
    static void Shrink(Handle<SceneObject> panel, std::function<void()> close,
                       std::optional<Vector3> to = {});
    static void ZoomIn(Handle<SceneObject> panel, bool zooms);
};

}  // namespace QProject
