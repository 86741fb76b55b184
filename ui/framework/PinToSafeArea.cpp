/*
 * Moves the edges of its widget inwards, so that it ends where the safe area does. HasTurned notes
 * a new orientation or area and reports each change once; Apply then works from the noted area, so
 * it must not run before it. At the start this happens at once, later at the end of the frame that
 * saw the change.
 */
#include "ui/framework/PinToSafeArea.h"

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"

namespace Wrenkit::UI {

using engine::ScreenOrientation;
using engine::Vector2;

void PinToSafeArea::started() {
    if (HasTurned()) Apply();
}

void PinToSafeArea::frame() {
    if (HasTurned()) start(ApplyAtEndOfFrame());
}

engine::Routine PinToSafeArea::ApplyAtEndOfFrame() {
    co_await engine::endOfFrame();
    Apply();
}

/// Only cut-outs on the left and right count.
bool PinToSafeArea::HasTurned() {
    const engine::Device& device = engine::device();
    const engine::Rect area = device.safeArea();
    const bool isInset = area.x > 0 || area.width < float(device.screenWidth());
    if (!Enable || !isInset || (lastOrientation == device.orientation() && area == lastArea)) return false;
    lastOrientation = device.orientation();
    lastArea = area;
    return true;
}

void PinToSafeArea::Apply() {
    engine::Box* box = object().box();
    if (!box) return;
    const engine::Box& around = box->parentBox() ? *box->parentBox() : *box;
    const Vector2 screen = engine::input().screenSize();
    // Turns screen pixels into units of the surrounding box: 1280 units on 2560 pixels give 0.5,
    // so an inset of 100 pixels becomes 50 units.
    const Vector2 unit = {around.width() / screen.x, around.height() / screen.y};
    const ScreenOrientation orientation = engine::device().orientation();

    Vector2 lowerLeft, upperRight;
    if (screen.x >= screen.y) {
        if (orientation == ScreenOrientation::LandscapeRight) {
            // Negative, which pulls the right edge inwards: (2460 - 2560) * 0.5 = -50.
            upperRight.x = (lastArea.max().x - screen.x) * unit.x;
        } else {
            lowerLeft.x = lastArea.x * unit.x;
        }
    }
    // A square screen passes both tests and gets a horizontal and a vertical offset.
    if (screen.y >= screen.x) {
        if (orientation == ScreenOrientation::PortraitUpsideDown) {
            lowerLeft.y = lastArea.y * unit.y;
        } else {
            upperRight.y = (lastArea.max().y - screen.y) * unit.y;
        }
    }
    box->setLowerLeftOffset(lowerLeft);
    box->setUpperRightOffset(upperRight);
}

DESCRIBE(PinToSafeArea, engine::Component) {
    FIELDS(Enable);
}

}  // namespace Wrenkit::UI
