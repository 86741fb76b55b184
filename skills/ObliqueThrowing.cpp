/*
 * Flies an object along a ballistic arc whose own axes point at the goal, so the level-ground
 * formulas hold for slopes too. CalculateJumpTo must place the arc before positions or velocities
 * are asked for; frame then advances the counter until landing disables the component.
 */
#include "skills/ObliqueThrowing.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/path/Path.h"
#include "engine/time/Clock.h"

namespace QProject {

// At 45 degrees over a distance of 10 the speed is sqrt(10 * 10 / 1) = 10, which lands after about
// 1.41 seconds.
Vector3 ObliqueThrowing::LaunchVelocity() const {
    const float tilt =
        std::clamp(angle, 1.0f, 89.0f) * kRadiansPerDegree;  // level or upright it never arrives
    const float speed = std::sqrt(distance(cachePosition, des) * kGravity / std::sin(2 * tilt));
    return {0, speed * std::sin(tilt), speed * std::cos(tilt)};
}

Vector3 ObliqueThrowing::PointAt(float time) const {
    return spline->object().toWorld(LaunchVelocity() * time - Vector3{0, kGravity / 2 * time * time, 0});
}

void ObliqueThrowing::CalculateJumpTo(const Vector3& from, const Vector3& to) {
    cachePosition = from;
    des = to;
    object().setPosition(cachePosition);
    SceneObject& arc = spline->object();
    // Detached, or the arc would move along with the object it guides.
    arc.setParent(nullptr);
    arc.setLocalScale(Vector3::one());
    arc.setPosition(cachePosition);
    arc.lookAt(des);
    timeJump = 2 * LaunchVelocity().y / kGravity;
    counter = 0;
    const int last = arc.childCount() - 1;
    for (int node = 0; node <= last; ++node)
        arc.child(node)->setPosition(PointAt(timeJump * float(node) / float(last)));
}

void ObliqueThrowing::Play(const Vector3& from, const Vector3& to) {
    CalculateJumpTo(from, to);
    setEnabled(true);
    Update(0);
}

void ObliqueThrowing::Update(float step) {
    // Clamped so that the last step lands exactly on the goal. With no distance timeJump is 0, and
    // Play finishes at once.
    counter = std::min(counter + step, timeJump);
    if (counter >= timeJump) setEnabled(false);
    object().place(PointAt(counter), spline->rotationAt(ShareOf(counter)));
}

void ObliqueThrowing::frame() {
    Update(clock().deltaTime());
}

Vector3 ObliqueThrowing::GetVelocityByTime(float time) const {
    const float speed = (LaunchVelocity() - Vector3{0, kGravity * time, 0}).length();
    return spline->rotationAt(ShareOf(time)) * Vector3::forward() * speed;
}

void ObliqueThrowing::Despawn() {
    if (spline) spline->object().setParent(object());
}

DESCRIBE(ObliqueThrowing, Component) {
    FIELDS(spline, angle);
}

}  // namespace QProject
