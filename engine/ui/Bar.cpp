/*
 * Keeps a number within bounds, shows it by moving a fill and a knob, and lets a finger set it.
 * Changes made by code and by the finger both end in set(), which stores the value, updates the
 * look and only then raises the event. Bounds are applied on storing and again on reading, so a
 * preset value or a bound changed later still gives a value in range.
 */
#include "engine/ui/Bar.h"

#include <cmath>

#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"

namespace engine {

DESCRIBE_ENUM(BarDirection, Right, Left, Up, Down);

DESCRIBE(ProgressBar, Component) {
    FIELDS(minimum, maximum, wholeNumbers, direction, fill, knob, changed);
    // Reading a file stores the raw value without an event. The bounds are applied when it is read
    // back, so it doesn't matter whether they come before or after it.
    property("value", &Self::value, &Self::presetValue);
    operation("setValue", &Self::setValue);
}

DESCRIBE(Slider, ProgressBar) {
    FIELDS(interactable, released);
}

float ProgressBar::limited(float value) const {
    if (value != value) value = value_;  // what is no number keeps the old value
    // Rounding comes before the bounds, so a fractional bound can still be the result: with a
    // maximum of 2.5, 2.7 rounds to 3 and ends as 2.5.
    const float whole = wholeNumbers ? std::round(value) : value;
    return clamp(whole, minimum, maximum);
}

float ProgressBar::share() const {
    return inverseLerp(minimum, maximum, value());
}

void ProgressBar::set(float value, bool tell) {
    // The former value is taken within the bounds too, so pulling a preset 5 back to a maximum of
    // 1 is no change.
    const float former = this->value();
    value_ = limited(value);
    show();
    if (tell && value_ != former) changed.raise(value_);
}

void ProgressBar::setShare(float share) {
    setValue(mix(minimum, maximum, clamp01(share)));
}

void ProgressBar::show() {
    const float share = this->share();
    const bool isAcross = direction == BarDirection::Right || direction == BarDirection::Left;
    const bool isReversed = direction == BarDirection::Left || direction == BarDirection::Down;
    // For Left and a share of 0.25 the end is 0.75: the fill spans 0.75 to 1 and the knob stands
    // at 0.75. For Right the fill spans 0 to 0.25.
    const float end = isReversed ? 1 - share : share;
    if (Box* box = fill.get()) {
        Image* image = box->object().component<Image>().get();
        if (image && image->kind == ImageKind::Filled) {
            image->setFillAmount(share);
        } else {
            Vector2 min = box->anchorMin(), max = box->anchorMax();
            (isAcross ? min.x : min.y) = isReversed ? end : 0;
            (isAcross ? max.x : max.y) = isReversed ? 1 : end;
            box->setAnchorMin(min);
            box->setAnchorMax(max);
        }
    }
    if (Box* box = knob.get()) {
        // Both anchors meet at the end, so along the bar the knob keeps just its extra size.
        Vector2 min = box->anchorMin(), max = box->anchorMax();
        (isAcross ? min.x : min.y) = (isAcross ? max.x : max.y) = end;
        box->setAnchorMin(min);
        box->setAnchorMax(max);
    }
}

// --- Slider -----------------------------------------------------------------------------------------------

/// The value under the finger, along the way that the fill or the knob takes.
void Slider::follow(const PointerEvent& event) {
    if (!interactable || !isInteractable(object())) return;
    // Fill and knob are anchored as shares of their parent, so the finger is measured in that
    // parent's box; the bar's own box serves when there is none.
    const Box* moving = knob ? knob.get() : fill.get();
    const Box* track = moving && moving->parentBox() ? moving->parentBox() : object().box();
    if (!track) return;
    const Vector2 point = canvases().fromScreen(event.position);
    const Vector3 local = track->object().toLocal({point.x, point.y, track->object().position().z});
    const Rect rect = track->rect();
    const Vector2 share = {inverseLerp(rect.x, rect.max().x, local.x),
                           inverseLerp(rect.y, rect.max().y, local.y)};
    // Left and Down mirror the share, as show() does. A finger beyond the track is clamped by
    // setShare().
    switch (direction) {
        case BarDirection::Right:
            return setShare(share.x);
        case BarDirection::Left:
            return setShare(1 - share.x);
        case BarDirection::Up:
            return setShare(share.y);
        case BarDirection::Down:
            return setShare(1 - share.y);
    }
}

void Slider::pointerDown(const PointerEvent& event) {
    follow(event);
}
void Slider::drag(const PointerEvent& event) {
    follow(event);
}
void Slider::pointerUp(const PointerEvent&) {
    // The value stays as the last press or drag left it; the place of release isn't read.
    if (interactable && isInteractable(object())) released.raise(value());
}

}  // namespace engine
