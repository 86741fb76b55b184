#include "battle/hud/DetectHolding.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"

namespace QProject {

void DetectHolding::pointerDown(const PointerEvent& event) {
    if (icon) icon->color = clickColor;
    onPointerDown.raise(event);
}

void DetectHolding::pointerUp(const PointerEvent& event) {
    if (icon) icon->color = normalColor;
    onPointerUp.raise(event);
}

DESCRIBE(DetectHolding, Component) {
    FIELDS(icon, normalColor, clickColor, onPointerDown, onPointerUp);
}

}  // namespace QProject
