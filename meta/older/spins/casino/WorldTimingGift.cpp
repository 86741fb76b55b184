/*
 * Shows the casino's state on the world map through two texts and an icon, with endless pulses on
 * the number and the icon, of which only the number's can be paused.
 */
#include "meta/older/spins/casino/WorldTimingGift.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"

namespace QProject {

namespace {
Tween Beat(const Handle<SceneObject>& widget, float scale, float seconds) {
    // Begins each pulse from normal size; it then grows and shrinks without end, 0.4 seconds each
    // way for the number.
    widget->setLocalScale(Vector3::one());
    return tweenScale(widget, scale, seconds).ease(Easing::Linear).loops(-1, Loop::BackAndForth);
}
}  // namespace

void WorldTimingGift::started() {
    object().setLocalScale(Vector3::one());
    object().setLocalPosition({});
    tweenTxt = Beat(numberTxt->object(), 1.4f, 0.4f);
    tweenIcon = Beat(videoOb, 1.2f, 0.5f);
    isTweenTxt = true;
}

void WorldTimingGift::destroyed() {
    tweenTxt.stop();
    tweenIcon.stop();
}

void WorldTimingGift::SetText(const std::string& text, Color32 color) {
    timeTxt->setText(text);
    timeTxt->color = color;
}

void WorldTimingGift::Clean() {
    SetText("", {0, 0, 0, 0});
    numberTxt->setText("");
    StopTextTween();
}

void WorldTimingGift::StopTextTween() {
    // The flag mirrors the tween's state, so repeated calls don't pause it twice.
    if (std::exchange(isTweenTxt, false)) tweenTxt.pause();
}

void WorldTimingGift::PlayTextTween() {
    if (!std::exchange(isTweenTxt, true)) tweenTxt.resume();
}

DESCRIBE(WorldTimingGift, Component) {
    FIELDS(videoOb, numberTxt, timeTxt);
}

}  // namespace QProject
