/*
 * Translates simple placement values into the anchors, pivot and offsets of a box. Each side
 * setter changes one coordinate and writes the other back as it was, because two sides share one
 * offset pair.
 */
#include "ui/widgets/layout/RectTransformExtensions.h"

#include "engine/ui/Box.h"

namespace QProject {

void RectTransformExtensions::SetAnchor(Box& source, AnchorPresets allign, int offsetX, int offsetY) {
    source.setAnchor(Anchor(allign), {float(offsetX), float(offsetY)});  // the numbers are the same
}

/// The nine places run row by row from the upper left.
void RectTransformExtensions::SetPivot(Box& source, PivotPresets preset) {
    const int place = int(preset);
    if (place < 0 || place > int(PivotPresets::BottomRight)) return;
    // MiddleRight is 5: column 2 gives x = 1, and row 1 gives y = 0.5. Rows count downwards while
    // y grows upwards, hence the subtraction.
    source.setPivot({float(place % 3) * 0.5f, 1 - float(place / 3) * 0.5f});
}

void RectTransformExtensions::SetLeft(Box& rt, float left) {
    rt.setLowerLeftOffset({left, rt.lowerLeftOffset().y});
}

void RectTransformExtensions::SetRight(Box& rt, float right) {
    // Room on the right or at the top points inwards, against the axis, so 20 is stored as -20.
    rt.setUpperRightOffset({-right, rt.upperRightOffset().y});
}

void RectTransformExtensions::SetTop(Box& rt, float top) {
    rt.setUpperRightOffset({rt.upperRightOffset().x, -top});
}

void RectTransformExtensions::SetBottom(Box& rt, float bottom) {
    rt.setLowerLeftOffset({rt.lowerLeftOffset().x, bottom});
}

void RectTransformExtensions::SetRect(Box& rt, const Rect& rect) {
    rt.setAnchoredPosition({rect.x, rect.y});
    rt.setExtraSize({rect.width, rect.height});
}

}  // namespace QProject
