/*
 * Turns a finger on the aiming half of the screen into a stick. GetTouchInput tracks the finger
 * and where it first pressed; HandleInput then reports the pull and its turning direction to the
 * handler. It is meant to run once per frame, since each run compares with the position kept from
 * the last reported one.
 */
#include "core/components/TouchHandler.h"

#include "core/components/SteeringTouches.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/input/Input.h"

namespace QProject {

namespace {
// In centimetres.
constexpr float kShortestPull = 0.2f;
constexpr float kLongestPull = 0.3f;  ///< beyond it the centre follows the finger
}  // namespace

TouchHandler::TouchHandler(AnalogPressHandler handler) : analogPress(std::move(handler)) {
    constexpr float kUsualDotsPerInch = 72;
    constexpr float kCentimetresPerInch = 2.54f;
    const float dots = input().dotsPerInch();
    // At 72 dots per inch this is about 28.3 dots per centimetre, so a pull counts from about 5.7
    // dots.
    _dpcm = (dots > 0 ? dots : kUsualDotsPerInch) / kCentimetresPerInch;
}

/// Whether the finger on the stick is still down.
bool TouchHandler::GetTouchInput() {
    const bool aimsRight = QSystem::instance()->userData.isControlRightHand;
    const float middle = input().screenSize().x / 2;
    if (SteeringTouches().empty()) _touchId = -1;
    for (const Touch& touch : SteeringTouches()) {
        const bool isOnStickSide = aimsRight ? touch.position.x > middle : touch.position.x < middle;
        if (!isOnStickSide) continue;
        if (touch.phase == Touch::Phase::Began) {
            // A new press only sets the centre; the stick counts as held from the finger's next
            // touch on.
            _firstPressPos = _secondPressPos = touch.position;
            _touchId = touch.finger;
        } else if (touch.finger == _touchId && !touch.isOver()) {
            _secondPressPos = touch.position;
            // A zero vector stands for no earlier position.
            if (_previousSecondPressPos == Vector2()) _previousSecondPressPos = touch.position;
            return true;
        }
    }
    _previousSecondPressPos = {};
    return false;
}

void TouchHandler::HandleInput() {
    if (!GetTouchInput()) return;
    const Vector2 offset = _secondPressPos - _firstPressPos;
    if (offset.length() < kShortestPull * _dpcm) return;

    const float longest = kLongestPull * _dpcm;
    // With a longest pull of 8.5 dots, a pull of 10 draws the centre 1.5 dots after the finger.
    if (offset.length() > longest) _firstPressPos = _secondPressPos - offset.normalized() * longest;

    const Vector2 before = _previousSecondPressPos - _firstPressPos;
    const Vector2 now = _secondPressPos - _firstPressPos;
    _previousSecondPressPos = _secondPressPos;
    // The sign of the cross product tells the turn: from (1, 0) to (0, 1) it is 1, so the flag is
    // true. The offset is the one from before the centre moved.
    if (analogPress) analogPress(offset, before.x * now.y - before.y * now.x > 0);
}

}  // namespace QProject
