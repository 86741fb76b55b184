/*
 * Turns a finger's drag into a bend of the beam and lays out the curved path. UpdateInput runs
 * every frame, picks the steering finger and passes its moves to Drag, which stores a share for
 * each axis in dragAmount. CalculateSlidePath reads those shares and changes no state of its own.
 */
#include "battle/weapons/special/beam/BeamSteering.h"

#include <algorithm>
#include <cmath>

#include "core/components/SteeringTouches.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"

namespace QProject {

BeamSteering::BeamSteering() : dpi(input().dotsPerInch()) {
    constexpr float kLeast = 100, kMost = 1000, kUsual = 300;
    // A density outside the two bounds, or equal to one, is taken as unusable and replaced.
    if (dpi <= kLeast || dpi >= kMost) dpi = kUsual;
}

void BeamSteering::UpdateInput() {
    const bool steersRight = QSystem::instance()->userData.isControlRightHand;
    const float middle = input().screenSize().x / 2;
    for (const Touch& touch : SteeringTouches()) {
        const bool isOnSide = steersRight ? touch.position.x > middle : touch.position.x < middle;
        const bool hasMoved = touch.phase == Touch::Phase::Moved;
        if (!isHold) {
            // Only a touch that begins on the aiming half can start to steer; one that slides in
            // from the other half can't.
            if (touch.phase != Touch::Phase::Began || !isOnSide) continue;
            isHold = true;
            dragAmount = {};
            firstTouchPos = touch.position;
            dragIdx = touch.finger;
        } else if (touch.finger == dragIdx && (hasMoved || touch.isOver())) {
            // Crossing the middle or lifting the finger ends the steering. A finger that rests
            // reaches neither call, so the bend holds.
            hasMoved&& isOnSide ? Drag(touch) : Reset();
        }
    }
    if (SteeringTouches().empty()) Reset();
}

void BeamSteering::Drag(const Touch& touch) {
    constexpr float kRangeAtOneDot = 200000;
    const Vector2 way = touch.position - firstTouchPos;
    const bool isFirst = !isModified;
    if (isFirst) firstTouchPos = touch.position;
    const auto drag = [&](float& amount, float moved) {
        if (moved == 0) return;
        // At 300 dots per inch, 100 pixels give 100 * 300 / 200000 = 0.15; at 400 dots, 500 pixels
        // reach the full 1.
        const float share = std::min(std::abs(moved) * dpi / kRangeAtOneDot, 1.0f);
        amount = isFirst || moved < 0 ? share : -share;
        isModified = true;
    };
    drag(dragAmount.x, way.x);
    drag(dragAmount.y, way.y);
}

void BeamSteering::Reset() {
    isHold = isModified = false;
    dragAmount = {};
}

void BeamSteering::CalculateSlidePath(const SceneObject& player, const Vector3& muzzle,
                                      List<Vector3>& path) const {
    constexpr int kSteps = 9;
    constexpr float kStep = 1.5f, kLastStep = 30, kMostDegrees = 20;
    // The same turn is applied at every step, which makes an arc. A full drag on one axis turns it
    // 20 degrees a step.
    const Quaternion bend = Quaternion::angleAxis(-kMostDegrees * dragAmount.x, player.up()) *
                            Quaternion::angleAxis(kMostDegrees * dragAmount.y, player.right());
    const Vector3 forward = player.forward();
    path.clear();
    path.add(muzzle);
    Vector3 direction = forward;
    for (int step = 1;; ++step) {
        const Vector3 next = bend * direction;
        // Once a step would swing past straight back, the path ends there with a long run
        // backwards, so the beam can't curl into a loop. Otherwise it has eight steps of 1.5 and
        // one of 30, 42 in all.
        const bool hasTurnedBack = dot(forward + direction, forward + next) < 0;
        const bool isLast = hasTurnedBack || step == kSteps;
        direction = hasTurnedBack ? -forward : next;
        const Vector3 point = path.last() + direction * (isLast ? kLastStep : kStep);
        path.add(point);
        if (isLast) return;
    }
}

}  // namespace QProject
