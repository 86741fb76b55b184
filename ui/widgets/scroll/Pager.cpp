/*
 * Lays pages out in a row and moves the row by drag or glide. position is where the view stands,
 * counted in pages and often between two, while selected is the whole page aimed at. LayOut places
 * the panels from position, so whatever changes position calls it. A drag moves position alone,
 * and endDrag settles it through GoToPanel.
 */
#include "ui/widgets/scroll/Pager.h"

#include <algorithm>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"

namespace QProject {

Handle<SceneObject> Pager::Add(Handle<SceneObject> original) {
    const Handle<SceneObject> page = panels.add(world().copy(original, object()));
    LayOut();
    return page;
}

void Pager::Remove(int index) {
    panels[index]->setActive(false);
    destroy(panels[index]);
    panels.removeAt(index);
    gliding.stop();
    // With page 3 selected, removing page 1 makes it page 2, still the same one. Removing the
    // selected page passes the choice to the next, or to the new last page; with no pages left it
    // is 0.
    selected = Nearest(index < selected ? selected - 1 : selected);
    position = float(selected);
    LayOut();
}

int Pager::Nearest(int index) const {
    return std::max(0, std::min(index, panels.size() - 1));
}

void Pager::GoToPanel(int index) {
    constexpr float kSeconds = 0.25f;
    if (!isEnabled()) return;
    selected = Nearest(index);
    gliding.stop();
    gliding = tweenBetween(this, position, float(selected), kSeconds, [this](float now) {
        position = now;
        LayOut();
    });
    OnPanelSelected.raise();
}

void Pager::LayOut() {
    for (int i = 0; i < panels.size(); ++i) {
        const float distance = (float(i) - position) * spacing;
        panels[i]->setLocalPosition({distance, 0, 0});
        OnTransition.raise(panels[i], distance);
    }
}

void Pager::beginDrag(const PointerEvent& /*event*/) {
    gliding.stop();
    OnBeginDrag.raise();
}

void Pager::drag(const PointerEvent& event) {
    constexpr float kBeyondEnds = 0.15f;  // pages
    // At a canvas factor of 2 and a spacing of 400, a move of 80 to the right is 40 canvas units,
    // and position falls by 0.1.
    const float way = event.movement.x / object().componentUpwards<Canvas>()->factor();
    position = std::clamp(position - way / spacing, -kBeyondEnds, float(panels.size() - 1) + kBeyondEnds);
    LayOut();
}

void Pager::endDrag(const PointerEvent& /*event*/) {
    constexpr float kEnoughToTurn = 0.1f;  // pages
    const float moved = position - float(selected);
    // Dragging leaves selected alone, so from a resting page 0.12 pages turn to the next and 0.08
    // glide back. GoToPanel keeps the result within the row.
    GoToPanel(selected + int(moved > kEnoughToTurn) - int(moved < -kEnoughToTurn));
}

DESCRIBE(Pager, Component) {
    FIELDS(spacing);
}

}  // namespace QProject
