#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Bounds.h"

namespace engine {
class Box;
class SceneObject;
class ScrollView;
}  // namespace engine

namespace QProject {

/// Ways to bring an item of a scroll view to a place.
class ScrollRectExtensions {
public:
    /// Scrolls until the item lies on the target, from the next frame on, when the layout is done; then calls
    /// `centerComplete` with it. Upright the content may go past its end.
    static void ScrollItemToTarget(const Handle<ScrollView>& scrollRect, const Handle<Box>& item,
                                   const Handle<Box>& target, float time,
                                   std::function<void(Handle<SceneObject>)> centerComplete = {});

    /// Where that ends: across as a share of the way, upright as the world height of the content. Across the
    /// target must hang on the view's left side.
    static float CalculateHorizonTargetNormalizedPosition(const ScrollView& scrollRect,
                                                          const Handle<Box>& item, const Box& target);
    static float CalculateVerticalTargetNormalizedPosition(const ScrollView& scrollRect, const Box& item,
                                                           const Box& target);

    /// The box around a widget in another object's own space; empty for a missing one.
    static Bounds TransformBoundsTo(const Handle<Box>& source, const SceneObject& target);

    // Axes by number: 0 across, 1 upright, 2 into the depth.

    /// As a share of the content that lies outside the window; 0 when all of it fits exactly.
    static float NormalizeScrollDistance(const ScrollView& scrollRect, int axis, float distance);

    /// Puts the target into the middle at once, as far as the view can scroll.
    static void ScrollToCenter(ScrollView& scrollRect, const Handle<Box>& target, int axis = 1);
    static void ScrollToCeneter(ScrollView& scrollRect, const Handle<Box>& target) {
        ScrollToCenter(scrollRect, target);
    }
};

}  // namespace QProject
