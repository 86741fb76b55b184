/*
 * Two touch helpers: one turns a press and release into a left or right swipe, the other drifts a
 * scroll view until it is dragged.
 */
#include "meta/older/events/widgets/SwipeWidgets.h"

#include <cstdlib>

#include "engine/object/Describe.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

// Only the horizontal distance counts, and it must exceed 25 pixels: from 100 to 130 is a swipe
// right, from 100 to 120 is none.
void DragItem::pointerUp(const PointerEvent& event) {
    constexpr float kLeast = 25;
    const float way = event.position.x - downpos.x;
    if (way > kLeast) OnDragRight.raise();
    if (way < -kLeast) OnDragLeft.raise();
}

void TweenScrollView::StartScroll(int size, int from, int to, float speed) {
    // Later calls reuse this way and ignore their arguments. Size 500, from 0 to -1000 at speed
    // 100 gives 1500 / 100 = 15 seconds each way. The speed must not be zero.
    if (!way) way = Way{float(from), float(to), float(size + std::abs(from - to)) / speed};
    Stop();
    scrollview->stopMovement();
    scrollview->content->setAnchoredX(way->from);
    drift = tweenAnchored(scrollview->content, {way->to, kSame}, way->seconds)
                .ease(Easing::Linear)
                .loops(-1, Loop::BackAndForth);
}

void TweenScrollView::Stop() {
    drift.stop();
}

void TweenScrollView::frame() {
    if (scrollview->isDragged()) Stop();
}

DESCRIBE(DragItem, Component) {
    FIELDS(OnDragLeft, OnDragRight);
}
DESCRIBE(TweenScrollView, Component) {
    FIELDS(scrollview);
}

}  // namespace QProject
