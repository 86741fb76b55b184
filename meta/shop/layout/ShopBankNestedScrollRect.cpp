/*
 * Decides at the beginning of a drag whether this view or the outer one scrolls, and sends the
 * rest of the drag the same way. beginDrag sets m_routeToParent, drag follows it and endDrag
 * clears it.
 */
#include "meta/shop/layout/ShopBankNestedScrollRect.h"

#include <cmath>
#include <utility>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

ScrollView& ShopBankNestedScrollRect::Parent() const {
    // The search starts one object higher, so that it can't find this view itself.
    const Handle<ScrollView> parent = object().parent()->componentUpwards<ScrollView>();
    if (!parent) throw Error("Parent Scroll Rect is null");
    return *parent;
}

void ShopBankNestedScrollRect::potentialDrag(const PointerEvent& event) {
    // Both views are told, as the direction isn't known before beginDrag.
    Parent().potentialDrag(event);
    ScrollView::potentialDrag(event);
}

/// An outer view that a tutorial has switched off takes no drag.
void ShopBankNestedScrollRect::beginDrag(const PointerEvent& event) {
    const float across = std::abs(event.movement.x), upright = std::abs(event.movement.y);
    // If only sideways scrolling is on, a movement of (3, 8) goes to the parent and (8, 3) stays
    // here. Equal parts stay too.
    m_routeToParent = (!scrollsHorizontally && across > upright) || (!scrollsVertically && across < upright);
    if (!m_routeToParent) return ScrollView::beginDrag(event);
    if (Parent().isEnabled()) Parent().beginDrag(event);
}

void ShopBankNestedScrollRect::drag(const PointerEvent& event) {
    m_routeToParent ? Parent().drag(event) : ScrollView::drag(event);
}

void ShopBankNestedScrollRect::endDrag(const PointerEvent& event) {
    std::exchange(m_routeToParent, false) ? Parent().endDrag(event) : ScrollView::endDrag(event);
}

DESCRIBE(ShopBankNestedScrollRect, ScrollView) {}

}  // namespace QProject
