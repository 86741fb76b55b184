#pragma once

#include "engine/object/Component.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Pointer.h"

namespace engine {

/// Shows a part of a larger content, which the finger drags. Switched off it leaves the content where it is;
/// code can still move it.
class ScrollView : public Component,
                   public PotentialDragHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler {
public:
    Handle<Box> content;
    /// The window onto the content, which cuts off what lies outside; none: the view's own box.
    Handle<Box> viewport;
    bool scrollsHorizontally = true;
    bool scrollsVertically = true;
    bool hasInertia = true;  ///< glides on when the finger lets go
    bool isElastic = true;   ///< can be pulled beyond its end, and returns

    /// In the late step of every frame in which the content has moved, whoever moved it.
    BoundEvent<Vector2> moved;

    /// 0 is left or bottom, 1 is right or top. Pending layout of the content is applied first. Content that
    /// fits in answers 0 across and 1 upright, and stays where it is. Moving the content itself works too.
    Vector2 position() const { return {horizontalPosition(), verticalPosition()}; }
    float horizontalPosition() const { return positionAlong(Axis::Width); }
    float verticalPosition() const { return positionAlong(Axis::Height); }
    void setPosition(Vector2 position);
    void setHorizontalPosition(float position) { setPositionAlong(Axis::Width, position); }
    void setVerticalPosition(float position) { setPositionAlong(Axis::Height, position); }

    void stopMovement() { velocity_ = {}; }
    bool isMoving() const { return isDragged_ || !(velocity_ == Vector2()); }
    bool isDragged() const { return isDragged_; }

    void potentialDrag(const PointerEvent& event) override;
    void beginDrag(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;

    void enabled() override;
    void disabled() override;
    void late() override;

protected:
    /// Window and content in the space of the content's parent.
    virtual Rect windowRect() const;
    virtual Rect contentRect() const;
    virtual Vector2 contentPosition() const;
    virtual void moveContent(Vector2 way);
    virtual void cutOff();  ///< lets nothing outside the window be seen

private:
    float positionAlong(Axis axis) const;
    void setPositionAlong(Axis axis, float position);
    Vector2 wayHome() const;
    void glide(float seconds);

    Vector2 velocity_;      ///< units per second
    Vector2 pulled_;        ///< where the finger alone would have put the content
    Vector2 lastPosition_;  ///< of the content, after the last late step
    bool isDragged_ = false;
    bool followedFinger_ = false;  ///< in this frame
};

}  // namespace engine
