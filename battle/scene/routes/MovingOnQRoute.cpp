/*
 * Moves its object by raising RouteFactor each frame by speed over route length; on reaching 1 it
 * raises its event and disables itself. Route must be set, and its segments calculated, before the
 * first frame.
 */
#include "battle/scene/routes/MovingOnQRoute.h"

#include "engine/object/Describe.h"
#include "engine/time/Clock.h"

namespace QProject {

void MovingOnQRoute::frame() {
    constexpr float kBrakesFrom = 0.9f;
    const float seconds = clock().deltaTime();
    if (AutoBrake && RouteFactor < kBrakesFrom && curSpeed < Speed) curSpeed += Accelerate * seconds;
    if (AutoBrake && RouteFactor >= kBrakesFrom && curSpeed > MinSpeed) curSpeed -= Accelerate * seconds;

    const float length = Route->GetLength();
    // At 5 metres a second, 0.1 seconds on a 50 metre route add 0.01. A route without length is
    // finished at once.
    RouteFactor = length > 0 ? clamp01(RouteFactor + seconds * (AutoBrake ? curSpeed : Speed) / length) : 1;
    object().setPosition(Route->GetPositionOnRoute(RouteFactor));
    if (Rotate) object().setRotation(Route->GetOrientationOnRoute(RouteFactor));
    if (RouteFactor < 1) return;
    // A listener may destroy this component; the handle tells.
    const Handle<MovingOnQRoute> self = this;
    OnFinishedQRoute.raise();
    if (self) setEnabled(false);
}

DESCRIBE(MovingOnQRoute, Component) {
    FIELDS(Route, Speed, OnFinishedQRoute, Rotate, AutoBrake, MinSpeed, RouteFactor, Accelerate);
}

}  // namespace QProject
