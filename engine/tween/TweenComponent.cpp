/*
 * Moves one property of a scene object from one value to another, frame by frame. While the
 * component is enabled, frame() first counts off the delay, then moves progress_ by the frame's
 * share of the duration, and write() turns progress_ through the curve into a value on the object.
 * Progress and direction are kept apart, so a run can be turned round or taken up again where it
 * stands. A fresh start needs the direction first and reset() after it.
 */
#include "engine/tween/TweenComponent.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace engine {

DESCRIBE_ENUM(TweenedProperty, Position, Rotation, Scale, Alpha, Color, Width);
DESCRIBE_ENUM(TweenStyle, Once, Loop, BackAndForth);

DESCRIBE(TweenComponent, Component) {
    FIELDS(property, from, to, duration, delay, curve, style, group, isScaled, finished);
    OPERATIONS(reset, playForward, playBackward, turnRound);
}

void TweenComponent::reset() {
    progress_ = isForward_ ? 0 : 1;
    waited_ = 0;
    write();
}

void TweenComponent::play(bool forward) {
    isForward_ = forward;
    setEnabled(true);
}

void TweenComponent::enabled() {
    enabledIn_ = clock().frameNumber();
}

void TweenComponent::frame() {
    if (enabledIn_ == clock().frameNumber()) return;  // its time began with this frame
    float time = isScaled ? clock().deltaTime() : clock().realDeltaTime();
    waited_ += time;
    if (waited_ < delay) return;
    // Only the time past the delay counts: with a delay of 0.5 and waited_ going from 0.49 to
    // 0.52, the run gets 0.02.
    time = std::min(time, waited_ - delay);

    progress_ += (isForward_ ? 1 : -1) * (duration > 0 ? time / duration : 1);
    constexpr float kRounding = 1e-5f;  // of many small steps
    const bool isAtEnd = isForward_ ? progress_ > 1 - kRounding : progress_ < kRounding;
    if (!isAtEnd) return write();

    const float end = isForward_ ? 1 : 0;
    switch (style) {
        case TweenStyle::Once:
            progress_ = end;
            write();
            // Comes before the handlers, so that one which plays this component again is not
            // undone.
            setEnabled(false);
            finished.raise();
            return;
        case TweenStyle::Loop:
            // What went past the end carries over into the next run: 1.03 becomes 0.03 forward,
            // -0.03 becomes 0.97 backward.
            progress_ = clamp01(progress_ - end + (1 - end));
            break;
        case TweenStyle::BackAndForth:
            // Reflected at the end: 1.03 becomes 0.97 on the way back.
            progress_ = clamp01(2 * end - progress_);
            isForward_ = !isForward_;
            break;
    }
    write();
}

void TweenComponent::write() {
    const float share = curve.empty() ? progress_ : curve.evaluate(progress_);
    // The sum could round to something beside `to`. A curve that leaves 0 to 1 takes the value
    // past either end.
    const Vector4 value = share == 1 ? to : from + (to - from) * share;
    const Vector3 vector{value.x, value.y, value.z};
    const Handle<Graphic> graphic = object().component<Graphic>();
    const Handle<SpriteRenderer> sprite = object().component<SpriteRenderer>();
    switch (property) {
        case TweenedProperty::Position:
            object().setLocalPosition(vector);
            break;
        case TweenedProperty::Rotation:
            object().setLocalEulerAngles(vector);
            break;
        case TweenedProperty::Scale:
            object().setLocalScale(vector);
            break;
        case TweenedProperty::Alpha:
            if (const Handle<CanvasGroup> group = object().component<CanvasGroup>()) {
                group->alpha = value.x;
            } else if (graphic) {
                graphic->setAlpha(value.x);
            } else if (sprite) {
                sprite->color.a = value.x;
            }
            break;
        case TweenedProperty::Color:
            if (graphic) graphic->color = {value.x, value.y, value.z, value.w};
            if (sprite) sprite->color = {value.x, value.y, value.z, value.w};
            break;
        case TweenedProperty::Width:
            if (Box* box = object().box()) box->setWidth(value.x);
            break;
    }
}

Handle<TweenComponent> tweenComponent(SceneObject& object, TweenedProperty property) {
    for (const Handle<TweenComponent>& present : object.components<TweenComponent>()) {
        if (present->property == property) return present;
    }
    const Handle<TweenComponent> added = object.add<TweenComponent>();
    added->property = property;
    // A new one waits until it is played; one already present is answered as it is, running or
    // not.
    added->setEnabled(false);
    return added;
}

float playTweens(const SceneObject& root, std::optional<int> group, Include include) {
    float longest = 0;
    for (const Handle<TweenComponent>& tween : root.componentsBelow<TweenComponent>(include)) {
        if (group && tween->group != *group) continue;
        // The direction has to be set first, as reset() picks the start value by it.
        tween->playForward();
        tween->reset();
        // Counts a single run, also for the styles that repeat.
        longest = std::max(longest, tween->delay + tween->duration);
    }
    return longest;
}

}  // namespace engine
