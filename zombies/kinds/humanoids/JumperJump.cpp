/*
 * Plans a leap in Init, starts it in Play, and moves the body along it frame by frame until the
 * zombie is told of the landing. Init must come before Play, which only rewinds the arc it finds.
 */
#include "zombies/kinds/humanoids/JumperJump.h"

#include <cmath>
#include <numbers>

#include "engine/object/Describe.h"
#include "zombies/kinds/humanoids/RovivuJumperNew.h"

namespace QProject {

// From range = v * v * sin(2a) / g: 45 degrees over 10 metres give v = 10, upwards 7.07, height
// 2.5 and 1.41 seconds, or 0.71 at speed 2. Keep the angle strictly between 0 and 90, where the
// sine of its double is positive.
float JumperJump::Init(float angle, const Vector3& position, const Vector3& des) {
    constexpr float kGravity = 10;
    const float radians = angle * std::numbers::pi_v<float> / 180;
    const Vector3 way = des - position;
    const float upwards = std::sqrt(way.length() * kGravity / std::sin(2 * radians)) * std::sin(radians);
    const float height = upwards * upwards / (2 * kGravity);
    // The arc stands on the straight way, also where that climbs.
    const Vector3 lift =
        way == Vector3() ? Vector3() : Quaternion::lookRotation(way) * Vector3::up() * height;
    arc = {position, des, lift, 2 * upwards / kGravity / speed};
    return arc.seconds;
}

void JumperJump::Play(const Handle<RovivuJumperNew>& zombie) {
    rovivuJumperNew = zombie;
    arc.elapsed = 0;
    setEnabled(true);
}

void JumperJump::frame() {
    object().setPosition(arc.Advance(rovivuJumperNew->OwnDeltaTime()));
    if (!arc.IsOver()) return;
    // Switched off before the call, so that a leap started from within JumpEnd would stay on.
    setEnabled(false);
    rovivuJumperNew->JumpEnd();
}

DESCRIBE(JumperJump, Component) {
    FIELDS(speed);
}

}  // namespace QProject
