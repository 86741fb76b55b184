#include "ui/framework/PinToSafeArea.h"

#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"

namespace Wrenkit::UI {

void PinToSafeArea::CheckSafeArea() {
    const engine::Rect area = engine::device().safeArea();
    if (!Enable || area == lastArea) return;
    const auto screenWidth = float(engine::device().screenWidth());
    const bool isInset = area.x > 0 || area.width < screenWidth;
    engine::Box* box = object().box();
    if (!isInset || !box) return;
    lastArea = area;
    box->setLowerLeftOffset({area.x * box->width() / screenWidth, 0});
    box->setUpperRightOffset({0, 0});
}

DESCRIBE(PinToSafeArea, engine::Component) {
    FIELDS(Enable);
}

}  // namespace Wrenkit::UI
