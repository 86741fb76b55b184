/*
 * Sways an object along three axes and rolls it, with four routines that run side by side while
 * the player walks. Play stores the speed and starts them; each repeats its swing until walking or
 * shaking ends, then returns to 0.
 */
#include "battle/player/camera/CameraWalkMotion.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"

namespace QProject {

void CameraWalkMotion::Play(float speed) {
    if (speed <= 0) return;
    moveSpeed = speed;
    DoSimpleShake();
}

void CameraWalkMotion::DoSimpleShake() {
    if (moveSpeed <= 0) return;
    shaking = true;
    for (float Vector3::*axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
        // The goal names one axis and leaves kSame in the other two, so that the three sways can
        // share one position.
        const auto along = [this, axis](float to, float time) {
            Vector3 goal = {kSame, kSame, kSame};
            goal.*axis = to;
            return tweenLocalPosition(object(), goal, time);
        };
        start(Sway(along, offset.*axis, delay.*axis, duration.*axis));
    }
    const auto roll = [this](float to, float time) { return tweenLocalRotation(object(), {0, 0, to}, time); };
    start(Sway(roll, offsetRotZ, delayRotZ, durationRotZ));
}

Routine CameraWalkMotion::Sway(Swing swing, float reach, float wait, float halfPeriod) {
    const auto isWalking = [this] {
        const Handle<PlayerController> player = QSystem::instance()->state.player;
        return shaking && player && player->isMoving;
    };
    co_await seconds(wait);
    while (isWalking()) {
        // A duration of 1 at speed 2 makes 0.5 seconds a swing and 1 second a round. Walking is
        // checked only between rounds, so a round that has begun is waited out.
        const float half = halfPeriod / moveSpeed;
        swing(-reach, half).ease(Easing::InOutSine);
        swing(reach, half).ease(Easing::InOutSine).delay(half);
        co_await seconds(2 * half);
    }
    swing(0, halfPeriod / moveSpeed).ease(Easing::InOutSine);
}

void CameraWalkMotion::Stop() {
    // The routines aren't ended here: each leaves its loop at its next check.
    shaking = false;
    tweensOf(object()).finishOrStop();
}

DESCRIBE(CameraWalkMotion, Component) {
    FIELDS(offset, delay, duration, offsetRotZ, delayRotZ, durationRotZ);
}

}  // namespace QProject
