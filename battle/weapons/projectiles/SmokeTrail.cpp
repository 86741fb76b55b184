/*
 * Sends an object gliding along the line of a shot and, after a fixed time, hands it back to the
 * gun that owns its pool. Init restarts both the tween and the small state machine that frame
 * steps through, so one object can serve many shots.
 */
#include "battle/weapons/projectiles/SmokeTrail.h"

#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void SmokeTrail::Init(const Handle<GunController>& gun, const Vector3& des) {
    constexpr float kTimesAsFar = 5;
    currentState = eState::Start;
    gunController = gun;
    tweener.stop();
    // A goal 20 metres off makes a way of 100, which takes one second at speed 100.
    const Vector3 way = (des - object().position()) * kTimesAsFar;
    duration = way.length() / speed;
    tweener = tweenPosition(object(), object().position() + way, duration).ease(Easing::OutSine);
    if (!trail) trail = object().componentBelow<TrailRenderer>();
    if (trail) trail->clear();
}

void SmokeTrail::frame() {
    constexpr float kSeconds = 5;
    switch (currentState) {
        case eState::Start:
            lifeTime = 0;
            currentState = eState::Moving;
            break;
        case eState::Moving:
            lifeTime += TimeScaleManager::ScaleDeltaTime();
            if (lifeTime >= kSeconds) currentState = eState::TimeOut;
            break;
        case eState::TimeOut:
            // Leaving TimeOut first means that the object is handed back only once.
            currentState = eState::None;
            if (gunController) gunController->Despawn(object(), false);
            break;
        case eState::None:
            break;
    }
}

DESCRIBE(SmokeTrail, Component) {
    FIELDS(speed, trail);
}

}  // namespace QProject
