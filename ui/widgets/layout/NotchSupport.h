#pragma once

#include "core/Game.h"
#include "engine/math/Rect.h"
#include "engine/object/Component.h"

namespace QProject {

/// The room that a screen leaves for a notch on the left.
struct NotchSizeHandleData {
    float safeAreaX = 0;  ///< pixels from which on a margin counts as a notch
    float additionalLeft = 0;
    int additionalLeftPadding = 0;
};

/// Tells whether the screen has cut-outs, and how far to keep from them.
class NotchSupport : public Component {
public:
    NotchSizeHandleData notchSizeHandleData;  ///< set in the template

    static Rect ScreenRect();  ///< all of it
    static bool IS_FULLY_RECTANGLE_DEVICE();

    // 0 without a notch.
    float additionalLeft() const { return HasNotch() ? notchSizeHandleData.additionalLeft : 0; }
    int additionalLeftPadding() const { return HasNotch() ? notchSizeHandleData.additionalLeftPadding : 0; }

private:
    bool HasNotch() const;
};

}  // namespace QProject
