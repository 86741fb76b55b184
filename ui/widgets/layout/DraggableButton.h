#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Canvas;
}

namespace QProject {

/// A button that the player can put elsewhere on the screen.
class DraggableButton : public Component,
                        public PointerDownHandler,
                        public PointerUpHandler,
                        public DragHandler {
public:
    bool IsMoving() const { return isMoving; }  ///< from the first drag until it is pressed again

    void created() override;
    void pointerDown(const PointerEvent&) override { isMoving = false; }
    void pointerUp(const PointerEvent&) override {}  // it stays where it was dropped
    void drag(const PointerEvent& event) override;

private:
    Handle<Canvas> canvas;
    bool isMoving = false;
};

}  // namespace QProject
