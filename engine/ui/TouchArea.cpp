/*
 * Turns pointer and selection callbacks into named messages to its own object. They all pass
 * through send(), which names the object as the touched widget while the message runs.
 */
#include "engine/ui/TouchArea.h"

#include "engine/object/Describe.h"
#include "engine/ui/Canvases.h"

namespace engine {

DESCRIBE(TouchArea, Graphic) {
    FIELDS(followsBox, center, size);
}

bool TouchArea::isTouchedAt(Vector2 point) const {
    if (followsBox) return Graphic::isTouchedAt(point);
    // `center` is the middle, not a corner: at 0 with a size of 100 the area reaches from -50 to
    // 50.
    return Rect{center.x - size.x / 2, center.y - size.y / 2, size.x, size.y}.contains(point);
}

void TouchArea::send(std::string_view message, const Value& argument) {
    // The former widget is put back rather than cleared, because an operation may make another
    // area send a message in the middle of this one.
    const Handle<SceneObject> former = std::exchange(canvases().touchedWidget, &object());
    object().send(message, argument);
    canvases().touchedWidget = former;
}

void TouchArea::pointerDown(const PointerEvent&) {
    send("OnPress", true);
}
void TouchArea::pointerUp(const PointerEvent&) {
    send("OnPress", false);
}
void TouchArea::pointerClick(const PointerEvent&) {
    send("OnClick");
}
void TouchArea::drag(const PointerEvent& event) {
    send("OnDrag", event.movement);
}
void TouchArea::endDrag(const PointerEvent&) {
    send("OnDragEnd");
}
void TouchArea::selected() {
    send("OnSelect", true);
}
void TouchArea::deselected(Handle<SceneObject>) {
    send("OnSelect", false);
}

bool TouchArea::takesDrags() const {
    // Asked afresh with each call, so components that come or go later count too.
    for (const Component* component : object().componentPointers()) {
        if (component->info().operation("OnDrag") || component->info().operation("OnDragEnd")) return true;
    }
    return false;
}

}  // namespace engine
