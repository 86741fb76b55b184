/*
 * Passes each pointer call on to the event of its kind, with the finger's data unchanged. Deriving
 * from the handler interfaces is enough to take part, so presses and clicks stop at this widget
 * even when nothing is bound to them.
 */
#pragma once

#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Pointer.h"

namespace engine {

/// Lets a template bind what fingers do on a widget to named operations:
/// `"PointerTrigger": {"down": [{"object": "/", "call": "ShowTip", "argument": 2}]}`.
class PointerTrigger : public Component,
                       public PointerDownHandler,
                       public PointerUpHandler,
                       public PointerExitHandler,
                       public ClickHandler,
                       public BeginDragHandler,
                       public DragHandler,
                       public EndDragHandler {
public:
    BoundEvent<const PointerEvent&> down, up, exit, click, dragBegan, dragged, dragEnded;

    void pointerDown(const PointerEvent& event) override { down.raise(event); }
    void pointerUp(const PointerEvent& event) override { up.raise(event); }
    void pointerExit(const PointerEvent& event) override { exit.raise(event); }
    void pointerClick(const PointerEvent& event) override { click.raise(event); }
    void beginDrag(const PointerEvent& event) override { dragBegan.raise(event); }
    void drag(const PointerEvent& event) override { dragged.raise(event); }
    void endDrag(const PointerEvent& event) override { dragEnded.raise(event); }
    // Drags are taken or left as a whole: with only `dragEnded` bound, the objects above get none
    // of the drag.
    bool takesDrags() const override;
};

}  // namespace engine
