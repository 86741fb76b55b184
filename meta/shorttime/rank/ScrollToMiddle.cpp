/*
 * Centres a child by turning its place in the content into a scroll position, from 0 at the bottom
 * to 1 at the top.
 */
#include "meta/shorttime/rank/ScrollToMiddle.h"

#include <algorithm>

#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void ScrollToMiddle(const Handle<ScrollView>& list, const SceneObject& content, const SceneObject& child,
                    float seconds) {
    // Rows may just have been shown or moved, so the layout is brought up to date before it is
    // measured.
    content.box()->layOutNow();
    const Rect whole = content.box()->rect();
    const float window = list->object().box()->height(), way = whole.height - window;
    if (way <= 0) return;
    // With content 1000 high and a window of 400, a child 500 above the bottom gives 500 - 200 =
    // 300, and 300 / 600 scrolls to 0.5.
    const float fromBottom = content.toLocal(child.position()).y - whole.y - window / 2;
    tweenScroll(list, {kSame, std::clamp(fromBottom / way, 0.f, 1.f)}, seconds);
}

}  // namespace QProject
