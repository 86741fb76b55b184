/*
 * Fades a canvas group between half and full opacity without end and, on ShowInfo, shrinks each
 * cube from four times its size to normal in a staggered wave.
 */
#include "meta/weapons/GunInfoCtrl.h"

#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void GunInfoCtrl::created() {
    constexpr float kDim = 0.5f;
    group = object().getOrAdd<engine::CanvasGroup>();
    group->alpha = kDim;
    Pulse();
}

void GunInfoCtrl::Pulse() {
    pulse = tweenAlpha(group, 1, 1).ease(Easing::Linear).loops(-1, Loop::BackAndForth);
}

void GunInfoCtrl::ShowInfo() {
    constexpr float kLarge = 4, kSeconds = 0.8f, kBetween = 0.05f;
    if (!pulse.isPlaying()) Pulse();
    float delay = 0;
    for (const Handle<SceneObject>& cube : _cubes) {
        tweensOf(cube).stop();
        cube->setLocalScale(Vector3::one() * kLarge);
        // The delay grows before it is used, so the cubes start after 0.05, 0.10, 0.15 s.
        tweenScale(cube, 1, kSeconds).ease(Easing::OutBack).delay(delay += kBetween);
    }
}

DESCRIBE(GunInfoCtrl, Component) {
    FIELDS(_cubes);
}

}  // namespace QProject
