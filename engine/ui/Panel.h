#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"

namespace engine {

/// Part of an older screen that is sorted, faded and cut off as a whole. Switched off, it hides everything
/// below it. `world().all<Panel>()` lists them.
class Panel : public CanvasGroup {
public:
    int depth = 0;  ///< panels are drawn by it; inside a panel the widgets' own depth counts
    bool clips = false;
    Rect region = {-100, -100, 200, 200};  ///< what is left uncut, in the panel's own space
    Vector2 clipOffset;  ///< moves the region; scrolling is a move of the panel and the opposite here

    void apply(CanvasWalk& walk) const override;
};

/// Scrolls a panel by moving it below its region. The content is everything that the panel holds.
class ScrollPanel : public ScrollView {
public:
    void resetPosition() { setPosition({0, 1}); }

protected:
    Rect windowRect() const override;
    Rect contentRect() const override;
    Vector2 contentPosition() const override;
    void moveContent(Vector2 way) override;
    void cutOff() override {}
};

/// Hands its drags to a scroll view, also one that it doesn't lie in.
class DragArea : public Component,
                 public PotentialDragHandler,
                 public BeginDragHandler,
                 public DragHandler,
                 public EndDragHandler {
public:
    Handle<ScrollView> view;

    void potentialDrag(const PointerEvent& event) override;
    void beginDrag(const PointerEvent& event) override;
    void drag(const PointerEvent& event) override;
    void endDrag(const PointerEvent& event) override;
    bool takesDrags() const override { return view && view->isActiveAndEnabled(); }
};

}  // namespace engine
