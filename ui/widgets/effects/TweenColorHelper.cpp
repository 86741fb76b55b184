/*
 * Each time the object is enabled, its graphic jumps to `from` and tweens to `to`, looping if
 * asked. Without a graphic nothing happens. Disabling stops the graphic's tweens, including those
 * started elsewhere.
 */
#include "ui/widgets/effects/TweenColorHelper.h"

#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void TweenColorHelper::created() {
    graphic = object().component<Graphic>();
}

void TweenColorHelper::enabled() {
    if (!graphic) return;
    graphic->color = from;
    const Tween change = tweenColor(graphic, to, time).ease(ease);
    if (hasLoop) change.loops(loop, loopType);
}

void TweenColorHelper::disabled() {
    if (graphic) tweensOf(graphic).stop();
}

DESCRIBE(TweenColorHelper, Component) {
    FIELDS(from, to, ease, time, hasLoop, loop, loopType);
}

}  // namespace QProject
