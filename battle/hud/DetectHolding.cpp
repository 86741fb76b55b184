/*
 * Raises events when a widget is pressed and let go, and a press as well when the mouse has come
 * to rest over it. Where the mouse rests is worked out once per frame in session state shared by
 * all instances; each then checks whether the widget found is its own object or lies beneath it.
 */
#include "battle/hud/DetectHolding.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"

namespace QProject {

namespace {

/// Of the mouse, for all widgets together.
struct Rest {
    // Matches no real frame, so the first call does the work.
    int frame = -1;
    float since = 0;
    bool isOver = true;  ///< until the mouse moves
    Handle<SceneObject> widget;
};

/// On which the mouse has come to rest in this frame.
Handle<SceneObject> WidgetOfRest() {
    constexpr float kSeconds = 0.4f;
    Rest& rest = sessionState<Rest>();
    // Stores the current frame and compares the one before: the first caller in a frame goes on,
    // later ones get its answer.
    if (std::exchange(rest.frame, clock().frameNumber()) == clock().frameNumber()) return rest.widget;
    // Cleared each frame, so that a rest is reported during a single frame and not repeated while
    // the mouse stays.
    rest.widget = nullptr;
    if (input().mouseMovement() != Vector2() || input().wheelMovement() != Vector2() ||
        input().anythingWentDown() || input().pointerIsDown()) {
        rest.since = clock().realTime();
        // Only movement arms the next rest. A click or a turn of the wheel with a still mouse
        // disarms it until the mouse moves again.
        rest.isOver = input().mouseMovement() == Vector2();
    } else if (!rest.isOver && clock().realTime() - rest.since > kSeconds) {
        rest.isOver = true;
        if (!input().isCursorLocked()) rest.widget = canvases().widgetAt(input().pointerPosition());
    }
    return rest.widget;
}

}  // namespace

void DetectHolding::pointerDown(const PointerEvent& event) {
    if (icon) icon->color = clickColor;
    onPointerDown.raise(event);
}

void DetectHolding::pointerUp(const PointerEvent& event) {
    if (icon) icon->color = normalColor;
    onPointerUp.raise(event);
}

void DetectHolding::frame() {
    const Handle<SceneObject> widget = WidgetOfRest();
    if (!widget || !widget->isChildOf(object())) return;
    const Vector2 place = input().pointerPosition();
    // Goes straight to the event, so the icon keeps its colour, and no release follows from here
    // when the mouse moves on.
    onPointerDown.raise({0, place, {}, place, widget});
}

DESCRIBE(DetectHolding, Component) {
    FIELDS(icon, normalColor, clickColor, onPointerDown, onPointerUp);
}

}  // namespace QProject
