/*
 * Brings an item of a scroll view to a given place, either gliding or at once. The gliding way
 * runs a routine on the view that waits a frame, works out the end position and hands it to a
 * tween. The immediate way measures item and window in the window's own space and sets the scroll
 * position directly. Both run the layout before they measure, so that they don't work with an
 * older arrangement.
 */
#include "ui/widgets/scroll/ScrollRectExtensions.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/ScrollView.h"

namespace QProject {

namespace {

constexpr Easing kScrollEasing = Easing::OutQuad;

float Along(const Vector3& value, int axis) {
    if (axis < 0 || axis > 2) throw ArgumentError("a scroll view has the axes 0 to 2");
    return axis == 0 ? value.x : axis == 1 ? value.y : value.z;
}

const Box& WindowOf(const ScrollView& scrollRect) {
    return scrollRect.viewport ? *scrollRect.viewport : *scrollRect.object().box();
}

// The handles and the callback come by value because the routine outlives the call that starts it;
// references could dangle after the wait.
Routine Scroll(Handle<ScrollView> view, Handle<Box> item, Handle<Box> target, float time,
               std::function<void(Handle<SceneObject>)> centerComplete) {
    co_await nextFrame();
    // Item or target can be gone after the wait; then nothing scrolls and `centerComplete` is not
    // called.
    if (!item || !target) co_return;
    Tween scroll;
    if (view->scrollsHorizontally) {
        const float end =
            ScrollRectExtensions::CalculateHorizonTargetNormalizedPosition(*view, item, *target);
        scroll =
            tweenValue(view, &ScrollView::horizontalPosition, &ScrollView::setHorizontalPosition, end, time);
    } else if (view->scrollsVertically && view->content) {
        const float end =
            ScrollRectExtensions::CalculateVerticalTargetNormalizedPosition(*view, *item, *target);
        scroll = tweenPosition(view->content->object(), {kSame, end, kSame}, time);
    }
    scroll.ease(kScrollEasing);
    if (!centerComplete) co_return;
    // The item is tested again on arrival: if it was destroyed on the way, the callback still
    // runs, with null.
    scroll.onComplete([item, centerComplete = std::move(centerComplete)] {
        centerComplete(item ? Handle<SceneObject>(item->object()) : nullptr);
    });
}

}  // namespace

void ScrollRectExtensions::ScrollItemToTarget(const Handle<ScrollView>& scrollRect, const Handle<Box>& item,
                                              const Handle<Box>& target, float time,
                                              std::function<void(Handle<SceneObject>)> centerComplete) {
    if (!scrollRect || !scrollRect->object().isActive() || !item) return;
    scrollRect->start(Scroll(scrollRect, item, target, time, std::move(centerComplete)));
}

float ScrollRectExtensions::CalculateHorizonTargetNormalizedPosition(const ScrollView& scrollRect,
                                                                     const Handle<Box>& item,
                                                                     const Box& target) {
    canvases().layout().run();
    const Rect content = scrollRect.content->rect();
    const float hidden = content.width - scrollRect.object().box()->width();
    if (hidden == 0) return 0;
    const float itemX = item ? item->object().localPosition().x : 0;
    // Subtracting the content's left edge makes the result independent of its pivot. With 2000 of
    // content in a view of 1000, an item 700 from that edge and a target at 200 give (700 - 200) /
    // 1000 = 0.5.
    return std::clamp((itemX - content.x - target.anchoredPosition().x) / hidden, 0.0f, 1.0f);
}

float ScrollRectExtensions::CalculateVerticalTargetNormalizedPosition(const ScrollView& scrollRect,
                                                                      const Box& item, const Box& target) {
    canvases().layout().run();
    // The item moves with the content, so the content goes by the item's lead over the target:
    // item at 5, target at 3, content at 10 ends at 8.
    const float way = item.object().position().y - target.object().position().y;
    return scrollRect.content->object().position().y - way;
}

Bounds ScrollRectExtensions::TransformBoundsTo(const Handle<Box>& source, const SceneObject& target) {
    if (!source) return {};
    Vector3 corners[4];
    source->worldCorners(corners);
    Bounds bounds = Bounds::empty();
    for (const Vector3& corner : corners) bounds.include(target.toLocal(corner));
    return bounds;
}

float ScrollRectExtensions::NormalizeScrollDistance(const ScrollView& scrollRect, int axis, float distance) {
    const Box& window = WindowOf(scrollRect);
    const Vector3 content = TransformBoundsTo(scrollRect.content, window.object()).size();
    // Both sizes are in the window's space. A content of 3000 in a window of 1000 hides 2000, and
    // a distance of 500 is then 0.25.
    const float hidden = Along(content, axis) - Along({window.width(), window.height(), 0}, axis);
    return hidden == 0 ? 0 : distance / hidden;
}

void ScrollRectExtensions::ScrollToCenter(ScrollView& scrollRect, const Handle<Box>& target, int axis) {
    canvases().layout().run();
    const Box& window = WindowOf(scrollRect);
    const Vector2 middle = window.rect().center();
    const Vector3 found = TransformBoundsTo(target, window.object()).center();
    // A target right of the middle or above it gives a negative offset, and subtracting that later
    // raises the position: 300 too far with 1200 hidden turns 0.5 into 0.75.
    const float offset = Along(Vector3{middle.x, middle.y, 0} - found, axis);
    const float way = NormalizeScrollDistance(scrollRect, axis, offset);
    if (axis == 1) {
        scrollRect.setVerticalPosition(std::clamp(scrollRect.verticalPosition() - way, 0.0f, 1.0f));
    } else {
        scrollRect.setHorizontalPosition(std::clamp(scrollRect.horizontalPosition() - way, 0.0f, 1.0f));
    }
}

}  // namespace QProject
