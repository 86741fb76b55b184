/*
 * Collects what devices report and what code injects, and turns it once a frame into touches,
 * keys, buttons and typed text. beginFrame ages the old state, gathers the events into one batch
 * and passes each to mustWait, which holds back a second change of the same control until the next
 * frame, and otherwise to take, which applies it. The left mouse button is treated as one more
 * finger, so the pointer queries serve mouse and touch alike. touches_ and devices_ run in
 * parallel: index i in both is the same finger, and they must grow and shrink together.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <limits>

#include "engine/object/World.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"

namespace engine {

namespace {

constexpr std::int64_t kMouse = -1;  ///< the left button's number among the fingers

/// Two taps count as one double tap when the second begins within this time and reach of the first.
constexpr float kTapSeconds = 0.3f;
constexpr float kTapPixels = 40;

/// An injected lift knows no position.
constexpr Vector2 kWhereItIs = {std::numeric_limits<float>::infinity(), 0};

}  // namespace

Input::Input() {
    const RunProfile& profile = Session::current().profile();
    // At least one pixel each way, so a profile without a screen size leaves no zero to divide by.
    screenSize_ = {float(std::max(profile.screenWidth, 1)), float(std::max(profile.screenHeight, 1))};
    dotsPerInch_ = profile.dotsPerInch;
}

Input::~Input() = default;

// --- Queries ----------------------------------------------------------------------------------------------

namespace {

/// The first finger has number 0, and so has the left button while nothing else is down.
const Touch* primary(const List<Touch>& touches) {
    return touches.find([](const Touch& touch) { return touch.finger == 0; });
}

}  // namespace

bool Input::pointerWentDown() const {
    const Touch* touch = primary(touches_);
    // beginFrame turns Began into Stationary, so this holds for one frame.
    return touch && touch->phase == Touch::Phase::Began;
}
bool Input::pointerIsDown() const {
    const Touch* touch = primary(touches_);
    return touch && !touch->isOver();
}
bool Input::pointerWentUp() const {
    const Touch* touch = primary(touches_);
    return touch && touch->isOver();
}

// --- Injected input ---------------------------------------------------------------------------------------

void Input::clear() {
    // Carried out by the next beginFrame after it has reset the frame's changes, so that the
    // releases can be seen for that whole frame.
    mustClear_ = true;
}

void Input::inject(RawInput event, int framesAhead) {
    // The earliest is the next frame: in frame 10, 0 ahead means 11 and 2 ahead means 13. Negative
    // numbers count as 0.
    injected_.push_back({frame_ + 1 + std::max(framesAhead, 0), std::move(event)});
}

void Input::injectTouch(Vector2 position, int finger, int framesAhead) {
    // A finger that is down already only moves; see fingerDown.
    inject({RawInput::Kind::TouchDown, finger, position, {}, {}}, framesAhead);
}

void Input::injectLift(int finger, int framesAhead) {
    // The endless x fails the test in fingerUp, so the touch ends where it last was.
    inject({RawInput::Kind::TouchUp, finger, kWhereItIs, {}, {}}, framesAhead);
}

void Input::injectKey(Key key, bool down, int framesAhead) {
    inject({down ? RawInput::Kind::KeyDown : RawInput::Kind::KeyUp, std::int64_t(key), {}, {}, {}},
           framesAhead);
}

// --- Sampling ---------------------------------------------------------------------------------------------

void Input::spreadReports(int frames) {
    // Shares the waiting reports out over the coming frames in their order. Six reports over 3
    // frames go 0, 0, 1, 1, 2, 2 ahead; two reports over 5 frames use just the first 2.
    if (frames <= 0) return;
    std::vector<RawInput>& reported = sessionState<RawInputs>().list;
    const int count = int(reported.size());
    // A hand that moves reports it in every frame. Two reports farther apart would make a flick a slow pull.
    frames = std::min(frames, count);
    int ahead = 0;
    for (int i = 0; i < count; ++i) {
        RawInput& event = reported[std::size_t(i)];
        // What a key types comes with the key, or one that opens a text field would also write into it.
        if (event.kind != RawInput::Kind::Text) ahead = i * frames / count;
        inject(std::move(event), ahead);
    }
    reported.clear();
}

void Input::beginFrame() {
    ++frame_;
    // Backwards, so that a removal doesn't shift the entries still to be visited. A finished touch
    // thus stays visible for the frame in which it ended.
    for (int i = touches_.size() - 1; i >= 0; --i) {
        Touch& touch = touches_[i];
        if (touch.isOver()) {
            touches_.removeAt(i);
            devices_.erase(devices_.begin() + i);
        } else {
            touch.phase = Touch::Phase::Stationary;
            touch.movement = {};
        }
    }
    changed_.clear();
    wentDown_.reset();
    wentUp_.reset();
    anythingWentDown_ = false;
    typed_.clear();
    mouseMovement_ = wheel_ = {};
    // Has to follow the resets, which would wipe the releases, and precede the swap, so that
    // events held back from before are dropped too.
    if (std::exchange(mustClear_, false)) releaseAll();

    batch_.clear();
    // Held back events go first, as they are older than the new reports of the same control.
    batch_.swap(waiting_);
    std::vector<RawInput>& reported = sessionState<RawInputs>().list;
    std::ranges::move(reported, std::back_inserter(batch_));
    reported.clear();
    for (Injected& injected : injected_) {
        if (injected.frame <= frame_) batch_.push_back(std::move(injected.event));
    }
    // The loop above moved out the events but not their frame numbers, which still tell what is
    // done.
    std::erase_if(injected_, [this](const Injected& injected) { return injected.frame <= frame_; });

    for (RawInput& event : batch_) {
        if (mustWait(event)) {
            waiting_.push_back(std::move(event));
        } else {
            take(event);
        }
    }
}

// Names what an event changes, so that mustWait can tell two changes of one thing. Moves of the
// mouse share a control with its left button, which keeps a drag behind the press that starts it.
// Events such as text, wheel or focus have no control and are not held back.
Input::Control Input::controlOf(const RawInput& event) {
    using Kind = RawInput::Kind;
    switch (event.kind) {
        case Kind::MouseMoved:
            return {Control::Kind::Finger, kMouse};
        case Kind::MouseDown:
        case Kind::MouseUp:
            if (event.number == 0) return {Control::Kind::Finger, kMouse};
            return {Control::Kind::Button, event.number};
        case Kind::TouchDown:
        case Kind::TouchMoved:
        case Kind::TouchUp:
        case Kind::TouchCancelled:
            return {Control::Kind::Finger, event.number};
        case Kind::KeyDown:
        case Kind::KeyUp:
            // A key given by name goes by that name; otherwise its number counts.
            return {Control::Kind::Key,
                    std::int64_t(event.text.empty() ? Key(event.number) : keyNamed(event.text))};
        default:
            return {};
    }
}

// Lets one change of a control through in each frame. When a key goes down and up within one
// batch, the release waits, so the game sees the key held for a frame.
bool Input::mustWait(const RawInput& event) {
    const Control control = controlOf(event);
    if (control.kind == Control::Kind::None) return false;
    // A hidden cursor only aims, and no shot may hold that up.
    if (event.kind == RawInput::Kind::MouseMoved && cursorLocked_) return false;
    // Moves wait here as well, or a finger could move before its postponed press or lift.
    if (std::ranges::find(changed_, control) != changed_.end()) return true;
    const bool isMove = event.kind == RawInput::Kind::MouseMoved || event.kind == RawInput::Kind::TouchMoved;
    // Moves don't claim the control, so any number of them can merge in one frame and a press may
    // still follow them.
    if (!isMove) changed_.push_back(control);
    return false;
}

void Input::take(const RawInput& event) {
    using Kind = RawInput::Kind;
    const Control control = controlOf(event);
    switch (event.kind) {
        case Kind::MouseMoved:
            // Added up even while the cursor is hidden, since aiming needs the movement and not
            // the place.
            mouseMovement_ += event.movement;
            if (cursorLocked_) break;  // a hidden cursor points at nothing
            pointer_ = event.position;
            fingerMoved(kMouse, event.position);
            break;
        case Kind::MouseDown:
        case Kind::MouseUp: {
            const bool down = event.kind == Kind::MouseDown;
            if (event.number >= 0 && event.number < int(mouseButtons_.size())) {
                mouseButtons_[std::size_t(event.number)] = down;
            }
            anythingWentDown_ |= down;
            // With a hidden cursor a press starts no touch, but a release still goes through, so a
            // touch begun before the cursor was locked can end.
            if (event.number != 0 || (down && cursorLocked_)) break;
            if (down) {
                fingerDown(kMouse, event.position);
            } else {
                fingerUp(kMouse, event.position, Touch::Phase::Ended);
            }
            break;
        }
        case Kind::Wheel:
            wheel_ += event.movement;
            break;
        case Kind::KeyDown:
        case Kind::KeyUp:
            // Takes the number from the control, where a key's name is already resolved.
            keyChanged(Key(control.number), event.kind == Kind::KeyDown);
            break;
        case Kind::TouchDown:
            anythingWentDown_ = true;
            fingerDown(event.number, event.position);
            break;
        case Kind::TouchMoved:
            fingerMoved(event.number, event.position);
            break;
        case Kind::TouchUp:
            fingerUp(event.number, event.position, Touch::Phase::Ended);
            break;
        case Kind::TouchCancelled:
            fingerUp(event.number, event.position, Touch::Phase::Cancelled);
            break;
        case Kind::Text:
            typed_ += event.text;
            break;
        case Kind::FocusLost:
            releaseAll();
            world().tellFocused(false);
            break;
        case Kind::FocusGained:
            world().tellFocused(true);
            break;
        case Kind::Minimised:
            world().tellPaused(true);
            settings().synchronise();  // the system may end the game while it rests
            services().applicationPaused(true);
            break;
        case Kind::Restored:
            world().tellPaused(false);
            services().applicationPaused(false);
            break;
        case Kind::Resized:
            screenSize_ = {std::max(event.position.x, 1.0f), std::max(event.position.y, 1.0f)};
            break;
        case Kind::Quit:
            Session::current().askToQuit();
            break;
    }
}

// Skips finished touches, which stay listed until the next frame, so a device that comes down
// again gets a new touch.
int Input::touchOf(std::int64_t device) const {
    for (int i = 0; i < touches_.size(); ++i) {
        if (devices_[std::size_t(i)] == device && !touches_[i].isOver()) return i;
    }
    return -1;
}

void Input::fingerDown(std::int64_t device, Vector2 position) {
    if (touchOf(device) >= 0) return fingerMoved(device, position);

    const float now = clock().realTime();
    // Time and place are compared with the latest tap, not the first of a row: taps on one spot at
    // 1.0, 1.25 and 1.5 seconds count 1, 2 and 3, while one at 2.0 starts again at 1.
    const bool again =
        lastTapTime_ >= 0 && now - lastTapTime_ <= kTapSeconds && distance(position, lastTap_) <= kTapPixels;
    tapCount_ = again ? tapCount_ + 1 : 1;
    lastTap_ = position;
    lastTapTime_ = now;

    Touch touch;
    // Finds the lowest free number: with 0 and 2 in use the new touch gets 1. The lambda sees each
    // step because it holds touch by reference.
    const auto isTaken = [&](const Touch& other) { return other.finger == touch.finger; };
    while (touches_.find(isTaken)) ++touch.finger;
    touch.position = position;
    touch.tapCount = tapCount_;
    touches_.add(touch);
    devices_.push_back(device);
    if (touch.finger == 0) pointer_ = position;
}

void Input::fingerMoved(std::int64_t device, Vector2 position) {
    const int index = touchOf(device);
    if (index < 0) return;
    Touch& touch = touches_[index];
    // Summed over the events of a frame and taken before the position is overwritten: x going from
    // 10 to 14 to 20 gives 10.
    touch.movement += position - touch.position;
    touch.position = position;
    // A touch that began in this frame stays Began, or a press that moves at once would go
    // unnoticed.
    if (touch.phase == Touch::Phase::Stationary) touch.phase = Touch::Phase::Moved;
    if (touch.finger == 0) pointer_ = position;
}

void Input::fingerUp(std::int64_t device, Vector2 position, Touch::Phase phase) {
    const int index = touchOf(device);
    if (index < 0) return;
    // Must come before the phase is set, as fingerMoved finds no touch that is over.
    if (position.isFinite()) fingerMoved(device, position);
    touches_[index].phase = phase;
}

void Input::keyChanged(Key key, bool down) {
    // A key that already has the asked state is left alone, so repeated reports while it is held
    // don't count as new presses.
    if (key == Key::Unknown || key >= Key::Count || isDown(key) == down) return;
    down_[std::size_t(key)] = down;
    (down ? wentDown_ : wentUp_)[std::size_t(key)] = true;
    anythingWentDown_ |= plainKeyWentDown();
}

// Looks at the keys before F1 and leaves out those from Shift to Alt, so neither these nor the
// keys from F1 on count as "anything" pressed.
bool Input::plainKeyWentDown() const {
    for (int key = 0; key < int(Key::F1); ++key) {
        const bool isHeldWithOthers = key >= int(Key::Shift) && key <= int(Key::Alt);
        if (!isHeldWithOthers && wentDown_[std::size_t(key)]) return true;
    }
    return false;
}

void Input::releaseAll() {
    // Must precede the reset, which would lose which keys were held.
    wentUp_ |= down_;
    down_.reset();
    mouseButtons_.reset();
    // Held back events belong to controls that are let go here; a postponed press would otherwise
    // come through a frame later.
    waiting_.clear();
    for (Touch& touch : touches_) {
        // The touches stay listed as cancelled until the next beginFrame removes them, so their
        // users can see the end.
        if (!touch.isOver()) touch.phase = Touch::Phase::Cancelled;
    }
}

}  // namespace engine
