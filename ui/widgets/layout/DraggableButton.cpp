/*
 * Each drag event moves the button's box by the pointer's movement, divided by the canvas factor
 * to get layout units: 10 pixels at factor 2 move it by 5.
 */
#include "ui/widgets/layout/DraggableButton.h"

#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"

namespace QProject {

void DraggableButton::created() {
    canvas = object().componentUpwards<Canvas>();
}

void DraggableButton::drag(const PointerEvent& event) {
    Box* rectTransform = object().box();
    if (!canvas || !rectTransform) return;
    isMoving = true;
    rectTransform->setAnchoredPosition(rectTransform->anchoredPosition() + event.movement / canvas->factor());
}

DESCRIBE(DraggableButton, Component) {}

}  // namespace QProject
