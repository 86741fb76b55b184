/*
 * Classifies a screen size once at the start, by its ratio and by exact size.
 */
#include "ui/widgets/layout/ManualScale.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"

namespace QProject {

void ManualScale::started() {
    Measure(input().screenSize());
}

void ManualScale::Measure(Vector2 screen) {
    constexpr float kNarrowBelow = 128.0f / 81;
    screenRatio = screen.x / screen.y;
    isIphoneX = screen == Vector2{2436, 1125} || screen == Vector2{2688, 1242};
    isScale = screenRatio < kNarrowBelow;
    // A band, since a float ratio is rarely exact: 1280 by 800 gives about 1.6, which is not below
    // 128/81 (about 1.58) and so not narrow.
    is8x5 = screenRatio > 1.59f && screenRatio < 1.61f;
}

DESCRIBE(ManualScale, Component) {}

}  // namespace QProject
