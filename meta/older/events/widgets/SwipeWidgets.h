#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/BoundEvent.h"
#include "engine/ui/Pointer.h"

namespace engine {
class ScrollView;
}

namespace QProject {

/// Tells swipes to the side.
class DragItem : public Component, public PointerDownHandler, public PointerUpHandler {
public:
    BoundEvent<> OnDragLeft, OnDragRight;

    void pointerDown(const PointerEvent& event) override { downpos = event.position; }
    void pointerUp(const PointerEvent& event) override;

private:
    Vector2 downpos;  ///< in pixels
};

/// Moves its scroll view's content to and fro until the player takes hold of it.
class TweenScrollView : public Component {
public:
    Handle<ScrollView> scrollview;  ///< set in the template

    /// The first call says how far it goes, and how fast: in units per second, with the size of a page on
    /// top.
    void StartScroll(int size, int from, int to, float speed);
    void Stop();

    void frame() override;

private:
    struct Way {
        float from = 0, to = 0, seconds = 0;
    };
    std::optional<Way> way;
    Tween drift;
};

}  // namespace QProject
