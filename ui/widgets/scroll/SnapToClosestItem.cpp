/*
 * Picks the item to rest on and lets `ScrollRectExtensions` glide it to the nearest target. The
 * first drag event remembers which item is closest. When the drag ends, that item is compared with
 * the one closest by then, and only if they are the same can a quick flick choose a neighbour.
 * Calls from code take the same way through `SnapToItem`, which raises one event at the start and
 * has another raised on arrival.
 */
#include "ui/widgets/scroll/SnapToClosestItem.h"

#include <limits>
#include <utility>

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/ScrollView.h"
#include "ui/widgets/scroll/ScrollRectExtensions.h"

namespace QProject {

namespace {

float SquaredDistance(const Box& a, const Box& b) {
    const Vector3 way = a.object().position() - b.object().position();
    return dot(way, way);
}

}  // namespace

void SnapToClosestItem::created() {
    _scrollRect = object().component<ScrollView>();
}

// --- What lies where ---------------------------------------------------------------------------------------

Handle<Box> SnapToClosestItem::Item(int index) const {
    if (index < 0 || index >= ItemCount()) return nullptr;
    return _scrollViewContentRoot->child(index)->box();
}

Handle<Box> SnapToClosestItem::ClosestTarget(const Box& item) const {
    Handle<Box> closest = _snapTargets.first();
    for (const Handle<Box>& target : _snapTargets) {
        // Of two equally near targets the earlier in the list wins, since only a smaller distance
        // replaces it.
        if (SquaredDistance(*target, item) < SquaredDistance(*closest, item)) closest = target;
    }
    return closest;
}

Handle<Box> SnapToClosestItem::ClosestItem() const {
    // Stays null when there are no items, or none with a box; `SnapToItem` then does nothing.
    Handle<Box> closest;
    float least = std::numeric_limits<float>::max();
    for (int i = 0; i < ItemCount(); ++i) {
        const Handle<Box> item = Item(i);
        if (!item) continue;
        const float distance = SquaredDistance(*item, *ClosestTarget(*item));
        if (distance >= least) continue;
        least = distance;
        closest = item;
    }
    return closest;
}

// --- By code -----------------------------------------------------------------------------------------------

void SnapToClosestItem::SnapToItem(const Handle<Box>& item, bool instant) {
    if (!item) return;
    OnStartSnapToItem.raise(item->object());
    _closestSnapTarget = ClosestTarget(*item);
    // The component may be gone when the glide ends, so the callback holds a handle to it and
    // tests that first.
    ScrollRectExtensions::ScrollItemToTarget(
        _scrollRect, item, _closestSnapTarget, instant ? 0 : _snapDuration,
        [self = Handle<SnapToClosestItem>(this)](Handle<SceneObject> arrived) {
            if (self) self->OnSnapToItem.raise(arrived);
        });
}

void SnapToClosestItem::SnapToItemWithoutDrag(int direction) {
    const Handle<Box> closest = ClosestItem();
    // Cleared even if the method returns early, so that an old drag does not sway the next call.
    const Handle<Box> start = std::exchange(_dragStartClosestItem, nullptr);
    if (!closest) return;
    if (start && start != closest) return SnapToItem(closest, false);  // a drag has already chosen

    const int index = closest->object().siblingIndex(), last = ItemCount() - 1;
    // Of five items, 4 goes forwards to 3, and 0 goes backwards to 4. With one item, forwards asks
    // for `Item(-1)`, which is null.
    if (direction >= 1) {
        SnapToItem(Item(index < last ? index + 1 : index - 1), false);  // a single item stays
    } else {
        SnapToItem(Item(index > 0 ? index - 1 : last), false);
    }
}

void SnapToClosestItem::SnapToItemWithoutDragByIndex(int index) {
    SnapToItem(Item(index), false);
    _dragStartClosestItem = nullptr;
}

// --- By finger ---------------------------------------------------------------------------------------------

/// A single item has nowhere to go, so the view is held still.
bool SnapToClosestItem::MaySnapOnDrag() {
    if (!_isSnapOnDrag) return false;
    if (ItemCount() != 1) return true;
    _scrollRect->scrollsHorizontally = false;
    return false;
}

void SnapToClosestItem::drag(const PointerEvent& event) {
    // The movement is noted on each event, as the speed needs the latest one; the start item is
    // kept from the first.
    lastMovement = event.movement;
    lastMovedIn = clock().frameNumber();
    if (!MaySnapOnDrag() || _dragStartClosestItem) return;
    _dragStartClosestItem = ClosestItem();
    OnItemBeginDrag.raise(event);
}

/// Of the finger as it lets go, in pixels per second. It often lifts one frame after its last move.
float SnapToClosestItem::FlickSpeed() const {
    const float seconds = TimeScaleManager::ScaleDeltaTime();
    // A frame time of 0 must not become a divisor. A last move in frame 100 still counts in 101;
    // from 102 on the finger has rested and the speed is 0. 20 pixels in 1/60 s make 1200.
    if (seconds <= 0 || clock().frameNumber() - lastMovedIn > 1) return 0;
    return (_scrollRect->scrollsHorizontally ? lastMovement.x : lastMovement.y) / seconds;
}

void SnapToClosestItem::endDrag(const PointerEvent&) {
    if (!MaySnapOnDrag()) return;
    Handle<Box> item = ClosestItem();
    if (item && item == _dragStartClosestItem) {
        const int index = item->object().siblingIndex();
        const float speed = FlickSpeed();
        // Across, a finger moving left has a negative speed and calls up the next item. Where
        // there is no neighbour on that side, the closest item stays.
        if (speed < -_flickInertia && index + 1 < ItemCount()) {
            item = Item(index + 1);
        } else if (speed > _flickInertia && index > 0) {
            item = Item(index - 1);
        }
    }
    SnapToItem(item, false);
    _dragStartClosestItem = nullptr;
}

DESCRIBE(SnapToClosestItem, Component) {
    FIELDS(_snapTargets, _scrollViewContentRoot, _snapDuration, _flickInertia, _isSnapOnDrag);
    OPERATIONS(SnapToItemWithoutDrag, SnapToItemWithoutDragByIndex);
}

}  // namespace QProject
