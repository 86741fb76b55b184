#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Pointer.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace QProject {

/// Shows one of several pages, which lie side by side; the finger turns them. Switched off, it leaves them
/// where they are.
class Pager : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
public:
    float spacing = 1200;  ///< from the middle of a page to that of the next; set in the template

    Event<> OnBeginDrag;
    Event<> OnPanelSelected;                         ///< it goes to another page, or back to the same
    Event<Handle<SceneObject>, float> OnTransition;  ///< a page has moved; with its distance from the middle

    const List<Handle<SceneObject>>& Panels() const { return panels; }
    int CenteredPanel() const { return selected; }
    Handle<SceneObject> Add(Handle<SceneObject> original);  ///< a copy, as the last page
    void Remove(int index);                                 ///< destroys it
    void GoToPanel(int index);                              ///< beyond the ends: the nearest
    void LayOut();

    bool takesDrags() const override { return panels.size() > 1; }
    void beginDrag(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;
    void disabled() override { gliding.stop(); }

private:
    int Nearest(int index) const;

    List<Handle<SceneObject>> panels;
    int selected = 0;
    float position = 0;  ///< the page in the middle; between two while they move
    Tween gliding;
};

}  // namespace QProject
