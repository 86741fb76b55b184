#pragma once

#include "engine/math/Vector2.h"
#include "engine/object/SceneObject.h"

namespace engine {

/// What a finger did, as widgets get it. Positions are screen pixels from the lower left corner.
struct PointerEvent {
    int finger = 0;
    Vector2 position;
    Vector2 movement;  ///< since the last event of this finger
    Vector2 pressedAt;
    Handle<SceneObject> touched;  ///< the topmost widget under the finger; may be none
};

// A component takes part by deriving from the interfaces of the events it wants:
//
//     class AimArea : public Component, public DragHandler { void drag(const PointerEvent& event) override;
//     };
//
// Each event goes to the nearest object that handles its kind, from the touched one upwards; there every
// enabled component that handles it is told. The object that took the press or the drag gets what follows,
// also outside its rectangle. A handler may pass the event on to another component.

class PointerDownHandler {
public:
    virtual void pointerDown(const PointerEvent& event) = 0;

protected:
    ~PointerDownHandler() = default;
};

class PointerUpHandler {
public:
    virtual void pointerUp(const PointerEvent& event) = 0;

protected:
    ~PointerUpHandler() = default;
};

/// The finger has left the pressed object, or another object has taken the drag.
class PointerExitHandler {
public:
    virtual void pointerExit(const PointerEvent& event) = 0;

protected:
    ~PointerExitHandler() = default;
};

/// Pressed and released on the same object, which was still on top, and nobody took a drag.
class ClickHandler {
public:
    virtual void pointerClick(const PointerEvent& event) = 0;

protected:
    ~ClickHandler() = default;
};

/// A finger went down that may drag later: whoever is still moving stops.
class PotentialDragHandler {
public:
    virtual void potentialDrag(const PointerEvent& event) = 0;

protected:
    ~PotentialDragHandler() = default;
};

class BeginDragHandler {
public:
    virtual void beginDrag(const PointerEvent& event) = 0;

protected:
    ~BeginDragHandler() = default;
};

/// In each frame in which the finger moves, that of the release included.
class DragHandler {
public:
    virtual void drag(const PointerEvent& event) = 0;
    virtual bool takesDrags() const { return true; }  ///< false leaves them to the objects above

protected:
    ~DragHandler() = default;
};

class EndDragHandler {
public:
    virtual void endDrag(const PointerEvent& event) = 0;

protected:
    ~EndDragHandler() = default;
};

/// One object at most is selected: the last touched one that handles this. A tap elsewhere deselects it.
class SelectHandler {
public:
    virtual void selected() = 0;
    virtual void deselected(Handle<SceneObject> next) = 0;  ///< `next` is selected instead; may be none

protected:
    ~SelectHandler() = default;
};

}  // namespace engine
