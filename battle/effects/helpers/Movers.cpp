/*
 * Moves, animates or ends an object by scaled time or by an authored index. The components are
 * independent, and each keeps its own small state between frames.
 */
#include "battle/effects/helpers/Movers.h"

#include "core/TimeScaleManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/math/Noise.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void CameraShake::started() {
    // Each frame is placed from this first pose and not from the last one, so the shaking can't
    // add up to a drift. It also overrides whatever else moves the camera.
    cameraPosition = object().position();
    cameraRotation = object().rotation();
}

void CameraShake::frame() {
    const float passed = TimeScaleManager::ScaledTime() * frequency;
    // Stretches noise between 0 and 1 to the range from -1 to 1. The axis number gives each
    // direction its own course.
    const auto swing = [passed](int axis) { return 2 * smoothNoise(axis, passed) - 1; };
    const Vector3 noise = {swing(0), swing(1), swing(2)};
    object().place(cameraPosition + noise * amplitudePosition,
                   cameraRotation * Quaternion::euler(noise * (amplitudeRotation * kDegreesPerRadian)));
}

void RotationController::frame() {
    object().turn(Vector3{speedX, speedY, speedZ} * TimeScaleManager::ScaleDeltaTime());
}

void IntroPlayAnimations::started() {
    for (const Handle<AnimationClip>& clip : anims) animation->add(clip);
}

void IntroPlayAnimations::frame() {
    // Forgets the last clip, so that a list filled again plays even if the index is the same.
    if (anims.empty()) cachePlayIndex = -1;
    // The index is set from outside, so it is checked against the list. An unchanged index doesn't
    // start its clip again.
    if (playingIndex < 0 || playingIndex >= anims.size() || playingIndex == cachePlayIndex) return;
    animation->play(anims[playingIndex]->name());
    cachePlayIndex = playingIndex;
}

void AutoDestroyObj::frame() {
    elapsedTime += TimeScaleManager::ScaleDeltaTime();
    // With a time of 0 the object goes in its first frame.
    if (elapsedTime >= time) destroy(Handle<SceneObject>(object()));
}

DESCRIBE(CameraShake, Component) {
    FIELDS(frequency, amplitudePosition, amplitudeRotation);
}
DESCRIBE(RotationController, Component) {
    FIELDS(speedX, speedY, speedZ);
}
DESCRIBE(IntroPlayAnimations, Component) {
    FIELDS(animation, anims, playingIndex);
}
DESCRIBE(AutoDestroyObj, Component) {
    FIELDS(time);
}

}  // namespace QProject
