#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/ui/Pointer.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace QProject {

/// Makes the items of a scroll view come to rest on fixed places. A quick flick goes on to the neighbour.
/// Stands on the view's own object.
class SnapToClosestItem : public Component, public DragHandler, public EndDragHandler {
public:
    // Set in the template.
    List<Handle<Box>> _snapTargets;              ///< at least one; hung on the view's left side
    Handle<SceneObject> _scrollViewContentRoot;  ///< its children are the items, in order
    float _snapDuration = 0.25f;
    float _flickInertia = 600;  ///< pixels per second from which on a drag is a flick
    bool _isSnapOnDrag = true;  ///< else only code snaps

    Handle<ScrollView> _scrollRect;

    Event<Handle<SceneObject>> OnSnapToItem;  ///< the item has arrived
    Event<const PointerEvent&> OnItemBeginDrag;
    Event<Handle<SceneObject>> OnStartSnapToItem;

    void SnapToItem(const Handle<Box>& item, bool instant);
    /// To the next item (1), or the previous one (0), as buttons do. Forwards it turns back at the last one,
    /// backwards it goes round.
    void SnapToItemWithoutDrag(int direction = 1);
    void SnapToItemWithoutDragByIndex(int index);
    void UpdateSnapDuration(float speed) { _snapDuration = speed; }  ///< in seconds

    void created() override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;

private:
    int ItemCount() const { return _scrollViewContentRoot->childCount(); }
    Handle<Box> Item(int index) const;
    Handle<Box> ClosestTarget(const Box& item) const;
    Handle<Box> ClosestItem() const;
    bool MaySnapOnDrag();
    float FlickSpeed() const;

    Handle<Box> _closestSnapTarget;
    Handle<Box> _dragStartClosestItem;  ///< none while nothing is dragged
    Vector2 lastMovement;               ///< of the finger, in pixels
    int lastMovedIn = 0;                ///< number of the frame
};

}  // namespace QProject
