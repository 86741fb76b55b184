#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math/Vector2.h"

namespace engine {

/// One thing that the window or a device reported. Positions are in pixels from the lower left corner.
struct RawInput {
    enum class Kind : std::uint8_t {
        MouseMoved,  ///< `position`, and `movement` also while the cursor is locked
        MouseDown,   ///< `number` is the button: 0 left, 1 right, 2 middle
        MouseUp,
        Wheel,    ///< `movement` in notches: y up, x right
        KeyDown,  ///< `text` is the key's name: "A", "Space", "Escape", "Left Shift"; repeats are left out
        KeyUp,
        TouchDown,  ///< `number` is the finger, the same until it is up
        TouchMoved,
        TouchUp,
        TouchCancelled,
        Text,  ///< `text` was typed
        FocusLost,
        FocusGained,
        Minimised,
        Restored,
        Resized,  ///< `position` is the new size
        Quit,
    };
    Kind kind;
    std::int64_t number = 0;
    Vector2 position = {};
    Vector2 movement = {};
    std::string text = {};
};

/// What came since the last frame, in the order in which it happened: `sessionState<RawInputs>()`. The window
/// adds, `Input::beginFrame` takes all that `Input::spreadReports` hasn't dealt out.
struct RawInputs {
    std::vector<RawInput> list;
};

}  // namespace engine
