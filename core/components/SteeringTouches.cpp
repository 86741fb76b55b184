/*
 * Picks the source of steering touches: the real ones if there are any or the cursor is free, else
 * one finger played by the mouse. That finger is kept in the session between frames.
 */
#include "core/components/SteeringTouches.h"

#include <algorithm>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

struct MouseFinger {
    List<Touch> touches;  ///< one, or none
    std::int64_t frame = -1;
};

/// It begins in the middle of the aiming half, and never leaves that.
void FollowMouse(List<Touch>& touches) {
    constexpr int kRightButton = 1;
    if (!input().isMouseButtonDown(kRightButton) && !input().isDown(Key::Z)) return touches.clear();
    const Vector2 half = {input().screenSize().x / 2, input().screenSize().y};
    const float left = User().isControlRightHand ? half.x : 0;
    if (touches.empty()) {
        // On a screen 1920 wide with aiming on the right, it starts at x 1440 and later stays
        // between 961 and 1919.
        touches.add({}).position = Vector2{left, 0} + half / 2;
        return;
    }
    Touch& finger = touches.first();
    finger.movement = input().mouseMovement();
    finger.phase = finger.movement == Vector2() ? Touch::Phase::Stationary : Touch::Phase::Moved;
    finger.position += finger.movement;
    finger.position.x = std::clamp(finger.position.x, left + 1, left + half.x - 1);
}

}  // namespace

const List<Touch>& SteeringTouches() {
    if (!input().isCursorLocked() || !input().touches().empty()) return input().touches();
    MouseFinger& mouse = sessionState<MouseFinger>();
    // Several callers may ask in one frame; moving the finger again would count the same mouse
    // movement twice.
    if (mouse.frame != clock().frameNumber()) FollowMouse(mouse.touches);
    mouse.frame = clock().frameNumber();
    return mouse.touches;
}

}  // namespace QProject
