#pragma once

#include "core/Game.h"
#include "engine/math/Rect.h"

namespace engine {
class Box;
}

namespace QProject {

/// Places in a parent, as screens store them.
enum class AnchorPresets : std::int32_t {
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    BottomLeft = 6,
    BottonCenter = 7,
    BottomRight = 8,
    BottomStretch = 9,  ///< has no place of its own: only the offset counts
    VertStretchLeft = 10,
    VertStretchRight = 11,
    VertStretchCenter = 12,
    HorStretchTop = 13,
    HorStretchMiddle = 14,
    HorStretchBottom = 15,
    StretchAll = 16
};

enum class PivotPresets : std::int32_t {
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    BottomLeft = 6,
    BottomCenter = 7,
    BottomRight = 8
};

/// Short ways to place widgets.
class RectTransformExtensions {
public:
    /// An unknown place leaves the anchors and only moves the widget.
    static void SetAnchor(Box& source, AnchorPresets allign, int offsetX = 0, int offsetY = 0);
    static void SetPivot(Box& source,
                         PivotPresets preset);  ///< an unknown one changes nothing

    // Room between the anchors and the widget's sides.
    static void SetLeft(Box& rt, float left);
    static void SetRight(Box& rt, float right);
    static void SetTop(Box& rt, float top);
    static void SetBottom(Box& rt, float bottom);

    static void SetRect(Box& rt, const Rect& rect);
};

}  // namespace QProject
