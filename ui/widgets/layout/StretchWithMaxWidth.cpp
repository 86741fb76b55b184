/*
 * Decides once, at the start, between a fixed maximum width and spanning the parent with equal
 * room at both sides.
 */
#include "ui/widgets/layout/StretchWithMaxWidth.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"

namespace QProject {

void StretchWithMaxWidth::started() {
    Box* rectransform = object().box();
    if (!rectransform || rectransform->width() == maxWidth) return;
    const Vector2 screen = input().screenSize();
    // The width the panel would have at its height with the screen's proportions: height 900 on
    // 2400 by 1080 gives 2000, which is over 1600, so the width is fixed.
    const float widthOnScreen = rectransform->height() * screen.x / screen.y;
    if (rectransform->width() > maxWidth || widthOnScreen > maxWidth) {
        rectransform->setWidth(maxWidth);
    } else {
        rectransform->setLowerLeftOffset({float(stretch), 0});
        rectransform->setUpperRightOffset({-float(stretch), 0});
    }
}

DESCRIBE(StretchWithMaxWidth, Component) {
    FIELDS(maxWidth, stretch);
}

}  // namespace QProject
