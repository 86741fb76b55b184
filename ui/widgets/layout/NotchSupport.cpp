/*
 * Compares the device's safe area with the whole screen, and its left margin with a threshold from
 * the template.
 */
#include "ui/widgets/layout/NotchSupport.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/math/Rect.h"
#include "engine/object/Describe.h"

namespace QProject {

Rect NotchSupport::ScreenRect() {
    return Rect::fromCorners({}, input().screenSize());
}

bool NotchSupport::IS_FULLY_RECTANGLE_DEVICE() {
    return device().safeArea() == ScreenRect();
}

bool NotchSupport::HasNotch() const {
    // The bound is inclusive and looks at the left margin only. With a threshold of 0, a margin of
    // 0 counts as well.
    return device().safeArea().x >= notchSizeHandleData.safeAreaX;
}

DESCRIBE(NotchSizeHandleData) {
    FIELDS(safeAreaX, additionalLeft, additionalLeftPadding);
}
DESCRIBE(NotchSupport, Component) {
    FIELDS(notchSizeHandleData);
}

}  // namespace QProject
