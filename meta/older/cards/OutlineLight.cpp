/*
 * Moves a light along two straight legs, from tweenpos1 over tweenpos2 to tweenpos3, in an endless
 * routine started by enabled(). After a first second of waiting, Run alternates one lit pass with
 * three dark seconds.
 */
#include "meta/older/cards/OutlineLight.h"

#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"

namespace QProject {

Routine OutlineLight::Run() {
    constexpr float kFirstDelay = 1, kDark = 3;
    SetLit(false);
    co_await seconds(kFirstDelay);
    for (;;) {
        SetLit(true);
        co_await MoveOutline(tweenpos1, tweenpos2);
        co_await MoveOutline(tweenpos2, tweenpos3);
        SetLit(false);
        co_await seconds(kDark);
    }
}

Tween OutlineLight::MoveOutline(const Vector3& from, const Vector3& to) {
    constexpr float kSpeed = 200;
    object().setLocalPosition(from);
    // Time is distance over speed, so both legs look equally fast: 400 units take 2 seconds.
    return tweenLocalPosition(object(), to, distance(from, to) / kSpeed).ease(Easing::Linear);
}

void OutlineLight::SetLit(bool isLit) {
    for (const auto& sparks : object().componentsBelow<ParticleSystem>())
        isLit ? sparks->play() : sparks->stop();
}

DESCRIBE(OutlineLight, Component) {
    FIELDS(tweenpos1, tweenpos2, tweenpos3);
}

}  // namespace QProject
