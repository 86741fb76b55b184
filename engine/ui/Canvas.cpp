/*
 * Fits the boxes of root canvases to the screen and tells a tree walk what canvases and groups
 * impose on the widgets below. A new mode, scale or parent, or being enabled, leads to
 * followScreen(), which compares screen, scales and place version with those last placed and
 * rewrites the box only on a difference. World canvases and those below another canvas are left
 * alone there. The two apply() methods only write into a CanvasWalk; gathering and drawing happen
 * in Canvases.
 */
#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"

namespace engine {

DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World);
DESCRIBE_ENUM(ScreenMatch, Blend, Smaller, Larger);

DESCRIBE(CanvasScale) {
    FIELDS(reference, match, blend, fixedFactor);
}

DESCRIBE(Canvas, Component) {
    // Mode and scale go through their setters, so writing them also refits the box.
    property("mode", &Self::mode, &Self::setMode);
    property("scale", &Self::scale, &Self::setScale);
    FIELDS(drawLayer, order, overridesOrder, takesTouches, touchAreasOnly, camera);
}

DESCRIBE(CanvasGroup, Component) {
    FIELDS(alpha, interactable, blocksTouches);
}

// A reference side of 0 or less counts as ratio 1. For 1920 x 1080 on a 960 x 1080 screen the
// ratios are 0.5 and 1: Smaller gives 0.5, Larger 1, and Blend at 0.5 gives 0.5^0.5 * 1^0.5, about
// 0.71.
float CanvasScale::factorFor(Vector2 screen) const {
    if (fixedFactor > 0) return fixedFactor;
    const float width = reference.x > 0 ? screen.x / reference.x : 1;
    const float height = reference.y > 0 ? screen.y / reference.y : 1;
    switch (match) {
        case ScreenMatch::Smaller:
            return std::min(width, height);
        case ScreenMatch::Larger:
            return std::max(width, height);
        default:
            return std::pow(width, 1 - clamp01(blend)) * std::pow(height, clamp01(blend));
    }
}

// --- Canvas -----------------------------------------------------------------------------------------------

void Canvas::attached() {
    if (!object().box()) object().add<Box>();
    // A copy: a later main scale changes only the ratio in followScreen(), not this scale.
    scale_ = canvases().mainScale();
}

void Canvas::created() {
    followScreen();
}

void Canvas::enabled() {
    canvases().add(*this);
    followScreen();
}

void Canvas::disabled() {
    canvases().remove(*this);
}

/// Below another canvas it is a widget like all others.
void Canvas::parentChanged() {
    if (isNested()) object().box()->leaveScreen();
    placedVersion_ = 0;
    if (object().isActive()) followScreen();
}

Canvas* Canvas::outer() const {
    const SceneObject* parent = object().parentPointer();
    return parent ? parent->componentUpwards<Canvas>().get() : nullptr;
}

bool Canvas::isNested() const {
    return outer() != nullptr;
}

void Canvas::setMode(CanvasMode mode) {
    mode_ = mode;
    if (mode == CanvasMode::World) object().box()->leaveScreen();
    followScreen();
}

void Canvas::setScale(const CanvasScale& scale) {
    scale_ = scale;
    followScreen();
    if (object().isActive()) canvases().layout().run();
}

float Canvas::factor() const {
    const Canvas* around = outer();
    return around ? around->factor() : scale_.factorFor(input().screenSize());
}

Vector2 Canvas::size() const {
    return object().box()->size();
}

void Canvas::followScreen() {
    if (object().isTemplate() || mode_ == CanvasMode::World) return;
    const Vector2 screen = input().screenSize();
    const float mainFactor = canvases().mainScale().factorFor(screen);
    Box& box = *object().box();
    const bool isInPlace = box.followsScreen() && object().placeVersion() == placedVersion_ &&
                           sameBits(screen, placedScreen_) && scale_ == placedScale_ &&
                           mainFactor == placedMainFactor_;
    if (isInPlace || isNested()) return;

    // The root lies over the whole screen, its middle on the origin of the UI space.
    const float factor = scale_.factorFor(screen);
    // With factor 0.5 and main factor 1, a screen 1000 pixels wide makes a box of 2000 units, and
    // the ratio 0.5 brings it back to 1000 units of UI space.
    const float ratio = factor / mainFactor;
    box.setScreenSize(screen / factor);
    // Needs the size just set. The pivot lies off the middle by its share: pivot x 0 and width
    // 2000 at ratio 0.5 give -500, the left edge.
    const Vector2 pivot = scaled(box.pivot() - Vector2{0.5f, 0.5f}, box.size()) * ratio;
    object().place({pivot.x, pivot.y, 0}, Quaternion::identity());
    const SceneObject* parent = object().parentPointer();
    const Vector3 around = parent ? parent->worldScale() : Vector3::one();
    if (around.x != 0 && around.y != 0 && around.z != 0) {
        object().setLocalScale({ratio / around.x, ratio / around.y, ratio / around.z});
    }
    // Read after the writes above, so that they don't count as a move by someone else next time.
    placedVersion_ = object().placeVersion();
    placedScreen_ = screen;
    placedScale_ = scale_;
    placedMainFactor_ = mainFactor;
}

void Canvas::apply(CanvasWalk& walk) const {
    if (!isEnabled() || (camera && !camera->isActiveAndEnabled())) walk.isHidden = true;
    // In its own walk the canvas goes on; in the walk of another canvas this ends the branch.
    if (overridesOrder && walk.canvas != this) walk.isElsewhere = true;
    walk.canvasTakesTouches = takesTouches;
    walk.touchAreasOnly = touchAreasOnly;
}

// --- Groups -----------------------------------------------------------------------------------------------

void CanvasGroup::apply(CanvasWalk& walk) const {
    if (!isEnabled()) return;
    // Clamped before multiplying, so an alpha of 2 can't make up for a faint group above.
    walk.alpha *= clamp01(alpha);
    walk.groupsTakeTouches &= blocksTouches;
}

bool isOnScreen(const SceneObject& object) {
    const Handle<Canvas> canvas = object.componentUpwards<Canvas>();
    return canvas && canvas->mode() != CanvasMode::World;
}

bool isInteractable(const SceneObject& object) {
    for (const SceneObject* place = &object; place; place = place->parentPointer()) {
        for (Component* component : place->componentPointers()) {
            const void* found = component->info().cast(component, castKey<CanvasGroup>());
            const auto* group = static_cast<const CanvasGroup*>(found);
            if (group && group->isEnabled() && !group->interactable) return false;
        }
    }
    return true;
}

}  // namespace engine
