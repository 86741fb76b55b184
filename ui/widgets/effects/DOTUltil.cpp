/*
 * Starts repeating fades, a scale change and a spin as tweens on the given object, each only if
 * that object has no tween yet. The three fades go through Flash() and differ only in whose alpha
 * they move.
 */
#include "ui/widgets/effects/DOTUltil.h"

#include "engine/drawing/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

namespace {

constexpr float kFaintest = 0.25f;
constexpr int kEndless = -1;

/// `fade` starts the change, if none is under way.
template <class Kind, class Fade>
void Flash(const Handle<Kind>& target, Easing type, Fade fade) {
    // Comes before the test, so a hidden object is shown again even if no new tween starts.
    target->object().setActive(true);
    // `fade` builds the tween when called, so it must not run before the test.
    if (!tweensOf(target).any()) fade().ease(type).loops(kEndless);
}

}  // namespace

void DOTUltil::Flashing(const Handle<SpriteRenderer>& target, float speed, Easing type) {
    Flash(target, type, [&] {
        SpriteRenderer* sprite = target.get();
        return tweenValue(
            target, [sprite] { return sprite->color.a; }, [sprite](float alpha) { sprite->color.a = alpha; },
            kFaintest, speed);
    });
}

void DOTUltil::Flashing(const Handle<Label>& target, float speed, Easing type) {
    Flash(target, type, [&] { return tweenAlpha(Handle<Graphic>(target), kFaintest, speed); });
}

void DOTUltil::Flashing(const Handle<CanvasGroup>& target, float speed, Easing type) {
    Flash(target, type, [&] { return tweenAlpha(target, kFaintest, speed); });
}

void DOTUltil::SelectedCellAnim(const Handle<SceneObject>& t, float speed, Easing type) {
    constexpr float kPressed = 0.9f;
    if (!tweensOf(t).any()) tweenScale(t, kPressed, speed).ease(type).loops(2);
}

void DOTUltil::Spin360(const Handle<SceneObject>& t, float speed, int loop) {
    if (tweensOf(t).any()) return;
    // 360 degrees end where they began, hence FullTurns; Linear keeps the speed even where two
    // passes meet.
    tweenRotation(t, {0, 0, 360}, speed, Turning::FullTurns).ease(Easing::Linear).loops(loop, Loop::Add);
}

}  // namespace QProject
