#pragma once

#include <bitset>
#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/List.h"
#include "engine/input/Key.h"
#include "engine/input/RawInput.h"
#include "engine/math/Vector2.h"

namespace engine {

/// A finger on the screen, or the left mouse button.
struct Touch {
    enum class Phase : std::uint8_t { Began, Moved, Stationary, Ended, Cancelled };

    int finger = 0;  ///< the same while it is down; the lowest free number from 0
    Phase phase = Phase::Began;
    Vector2 position;  ///< pixels from the lower left corner
    Vector2 movement;  ///< since the last frame
    int tapCount = 1;  ///< 2 for the second of two quick taps at one place, and so on

    bool isOver() const { return phase == Phase::Ended || phase == Phase::Cancelled; }
};

/// Touches, pointer and keys, sampled once per frame: whoever asks within a frame gets the same answer. What
/// goes down and up between two frames is reported up one frame later, so both are seen.
///
/// UI comes first: code that picks things in the scene asks `canvases().isOnUi(finger)` too.
class Input {
public:
    Input();
    ~Input();

    /// Fingers of this frame, those included that went up in it; empty without touches.
    const List<Touch>& touches() const { return touches_; }

    // --- Primary pointer: the first finger or the left button, whatever lies below it ----------------------
    bool pointerWentDown() const;
    bool pointerIsDown() const;
    bool pointerWentUp() const;
    Vector2 pointerPosition() const { return pointer_; }  ///< the last one known

    // --- Keys ---------------------------------------------------------------------------------------------
    bool wentDown(Key key) const { return wentDown_[std::size_t(key)]; }
    bool isDown(Key key) const { return down_[std::size_t(key)]; }
    bool wentUp(Key key) const { return wentUp_[std::size_t(key)]; }
    bool anythingWentDown() const { return anythingWentDown_; }  ///< a plain key, a button or a finger
    /// Neither one that is held with others nor an F key, which belongs to the window.
    bool plainKeyWentDown() const;
    const std::string& typedText() const { return typed_; }  ///< in this frame
    /// Whether somebody writes. At other times input methods leave the keys alone, and nothing is typed.
    void expectText(bool expected) { expectsText_ = expected; }
    bool expectsText() const { return expectsText_; }

    // --- Mouse --------------------------------------------------------------------------------------------
    Vector2 mouseMovement() const { return mouseMovement_; }  ///< in this frame, in pixels
    Vector2 wheelMovement() const { return wheel_; }          ///< in notches: y up, x right
    bool isMouseButtonDown(int button) const { return mouseButtons_[std::size_t(button)]; }
    void lockCursor(bool locked) { cursorLocked_ = locked; }  ///< hidden, and free to move without end
    bool isCursorLocked() const { return cursorLocked_; }

    // --- Screen -------------------------------------------------------------------------------------------
    Vector2 screenSize() const { return screenSize_; }  ///< in pixels, never 0
    float dotsPerInch() const { return dotsPerInch_; }  ///< 0 if unknown

    /// From the next frame on all keys count as released and all touches as cancelled.
    void clear();

    // --- For tests and bots: these take the same way as what devices report --------------------------------
    /// 0 frames ahead means the next frame to begin.
    void inject(RawInput event, int framesAhead = 0);
    void injectTouch(Vector2 position, int finger = 0, int framesAhead = 0);  ///< puts it down, or moves it
    void injectLift(int finger = 0, int framesAhead = 0);
    void injectKey(Key key, bool down, int framesAhead = 0);

    /// Deals out what was reported so far, in its order and evenly, to that many frames to come: all that a
    /// slow machine counts for one picture. Otherwise the next frame would take it all, and those after it
    /// would see a hand that rests. With 0 frames it waits.
    void spreadReports(int frames);

    /// Takes the frame's sample; called by the session.
    void beginFrame();

private:
    /// A finger, mouse button or key: what can go down and up.
    struct Control {
        enum class Kind : std::uint8_t { None, Finger, Button, Key } kind = Kind::None;
        std::int64_t number = 0;  ///< of a finger the device's own
        bool operator==(const Control&) const = default;
    };
    struct Injected {
        int frame;
        RawInput event;
    };

    static Control controlOf(const RawInput& event);
    /// What follows a change in the same frame waits for the next one, so that a press stays where it was.
    bool mustWait(const RawInput& event);
    void take(const RawInput& event);
    void fingerDown(std::int64_t device, Vector2 position);
    void fingerMoved(std::int64_t device, Vector2 position);
    void fingerUp(std::int64_t device, Vector2 position, Touch::Phase phase);
    int touchOf(std::int64_t device) const;
    void keyChanged(Key key, bool down);
    void releaseAll();

    List<Touch> touches_;
    std::vector<std::int64_t> devices_;  ///< the device's own number of each touch
    std::vector<Control> changed_;       ///< in this frame
    std::vector<RawInput> waiting_;      ///< reports put off to the next frame
    std::vector<RawInput> batch_;        ///< work list, kept for its memory
    std::vector<Injected> injected_;
    bool mustClear_ = false;

    using Keys = std::bitset<std::size_t(Key::Count)>;
    Keys down_, wentDown_, wentUp_;
    std::bitset<8> mouseButtons_;
    bool anythingWentDown_ = false;
    std::string typed_;
    bool expectsText_ = false;

    Vector2 pointer_;
    Vector2 mouseMovement_, wheel_;
    bool cursorLocked_ = false;

    Vector2 screenSize_;
    float dotsPerInch_;

    Vector2 lastTap_;  ///< place and time of the last touch that began, for the tap count
    float lastTapTime_ = -1;
    int tapCount_ = 0;
    int frame_ = 0;
};

Input& input();

}  // namespace engine
