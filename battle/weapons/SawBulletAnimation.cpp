/*
 * Shows and hides the blade on the gun, which starts sunk 0.05 below its place and is raised by a
 * short tween.
 */
#include "battle/weapons/SawBulletAnimation.h"

#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"

namespace QProject {

namespace {
constexpr Vector3 kSawInGun = {0, -0.05f, 0};
constexpr float kSawMoves = 0.1f;  // seconds
}  // namespace

void SawBulletAnimation::created() {
    object().setLocalPosition(kSawInGun);
}

void SawBulletAnimation::Appear() {
    // Ends a move still running, so that two tweens don't pull at the same blade.
    tweensOf(&object()).stop();
    object().setActive(true);
    // Just y moves, from -0.05 to 0; x and z stay.
    tweenLocalPosition(object(), {kSame, 0, kSame}, kSawMoves);
}

void SawBulletAnimation::Disappear() {
    tweensOf(&object()).stop();
    object().setActive(false);
    object().setLocalPosition(kSawInGun);
}

void SawBulletAnimation::Reload() {
    callAfter(this, kSawMoves, [this] { object().setActive(false); });
}

DESCRIBE(SawBulletAnimation, Component) {}

}  // namespace QProject
