/*
 * While the finger drags, takes the outermost item of a row from one end to the other and shifts
 * the scroll position by 1 / count, so that the row does not run out.
 */
#include "ui/widgets/scroll/ScrollRectLoop.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/ui/ScrollView.h"

namespace QProject {

void ScrollRectLoop::drag(const PointerEvent& event) {
    constexpr float kNearStart = 0.1f, kNearEnd = 0.9f;
    const auto items = _scrollViewContentRoot->childPointers();
    const int count = int(std::ranges::count_if(items, &SceneObject::isActive));
    // Zero is tested on its own because `MaxItemLoop` may be 0, while `1 / count` and `child(count
    // - 1)` need an item.
    if (count == 0 || count < MaxItemLoop) return;

    _scrollRect->hasInertia = true;
    const float position = _scrollRect->horizontalPosition();
    const float oneItem = 1 / float(count);
    if (position < kNearStart) {
        _scrollViewContentRoot->child(count - 1)->moveToFront();
        // With 8 items, 0.05 becomes 0.05 + 0.125 = 0.175, which is out of the start zone again.
        _scrollRect->setHorizontalPosition(position + oneItem);
    } else if (position > kNearEnd) {
        _scrollViewContentRoot->child(0)->moveToBack();
        _scrollRect->setHorizontalPosition(position - oneItem);
    } else {
        return;
    }
    _scrollRect->hasInertia = false;
    _scrollRect->beginDrag(event);  // the finger holds the content where it is now
}

DESCRIBE(ScrollRectLoop, Component) {
    FIELDS(MaxItemLoop, _scrollRect, _scrollViewContentRoot);
}

}  // namespace QProject
