/*
 * Applies a panel's settings to the canvas walk and lets a scroll view move the panel itself.
 * Scrolling shifts the object one way and `clipOffset` the other, so the cut-off region stays in
 * place. Window and content are both given in the panel's axes, shifted by its local position;
 * that is the parent's space while the panel is neither turned nor scaled.
 */
#include "engine/ui/Panel.h"

#include <algorithm>

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(Panel, CanvasGroup) {
    FIELDS(depth, clips, region, clipOffset);
}
DESCRIBE(ScrollPanel, ScrollView) {
    OPERATIONS(resetPosition);
}
DESCRIBE(DragArea, Component) {
    FIELDS(view);
}

void Panel::apply(CanvasWalk& walk) const {
    CanvasGroup::apply(walk);
    // Adds to what the walk already says, so an enabled panel doesn't show what is hidden already.
    walk.isHidden |= !isEnabled();
    walk.panelDepth = depth;
    if (clips) {
        walk.clipTo(object(),
                    {region.x + clipOffset.x, region.y + clipOffset.y, region.width, region.height});
    }
}

// --- Scrolling --------------------------------------------------------------------------------------------

/// The region stands still in the parent's space while the panel moves.
Rect ScrollPanel::windowRect() const {
    const Panel* panel = object().component<Panel>().get();
    if (!panel) return {};
    const Vector2 at = contentPosition() + panel->region.min() + panel->clipOffset;
    return {at.x, at.y, panel->region.width, panel->region.height};
}

Rect ScrollPanel::contentRect() const {
    // Starts inside out, so that the first corner sets both ends.
    Vector2 min = {std::numeric_limits<float>::max(), std::numeric_limits<float>::max()}, max = min * -1;
    const auto add = [&](const auto& self, const SceneObject& place) -> void {
        for (const SceneObject* child : place.childPointers()) {
            // Leaves out everything below an inactive child, while one without a box is still
            // searched.
            if (!child->isActive()) continue;
            if (const Box* box = child->box()) {
                Vector3 corners[4];
                box->worldCorners(corners);
                for (const Vector3& corner : corners) {
                    const Vector3 point = object().toLocal(corner);
                    min = {std::min(min.x, point.x), std::min(min.y, point.y)};
                    max = {std::max(max.x, point.x), std::max(max.y, point.y)};
                }
            }
            self(self, *child);
        }
    };
    add(add, object());
    // No box was found. Content as large as the window leaves nothing to scroll.
    if (min.x > max.x) return windowRect();
    return Rect::fromCorners(min + contentPosition(), max + contentPosition());
}

Vector2 ScrollPanel::contentPosition() const {
    return {object().localPosition().x, object().localPosition().y};
}

void ScrollPanel::moveContent(Vector2 way) {
    object().setLocalPosition(object().localPosition() + Vector3{way.x, way.y, 0});
    // Moved by 30, a region starting at -100 stays there: 30 - 100 - 30.
    if (const Handle<Panel> panel = object().component<Panel>()) panel->clipOffset -= way;
}

// --- Drag areas -------------------------------------------------------------------------------------------

void DragArea::potentialDrag(const PointerEvent& event) {
    if (view) view->potentialDrag(event);
}
// Must be passed on as well, because the view ignores `drag` until this has come.
void DragArea::beginDrag(const PointerEvent& event) {
    if (view) view->beginDrag(event);
}
void DragArea::drag(const PointerEvent& event) {
    if (view) view->drag(event);
}
void DragArea::endDrag(const PointerEvent& event) {
    if (view) view->endDrag(event);
}

}  // namespace engine
