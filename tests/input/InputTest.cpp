/*
 * Feeds made-up window reports into a session and checks what input() tells the game, frame by
 * frame. Most events are built by report and queued by send; the next session.frame() turns them
 * into touches, keys and mouse movement. Changes such as wentDown or Ended are there for a single
 * frame, so the number of frames between two steps is part of what is tested.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include "engine/session/Session.h"

namespace {

using namespace engine;
using Phase = Touch::Phase;

RawInput report(RawInput::Kind kind, std::int64_t number, Vector2 position = {}, std::string text = {}) {
    RawInput event;
    event.kind = kind;
    event.number = number;
    event.position = position;
    event.text = std::move(text);
    return event;
}

void send(RawInput event) {
    // The queue is part of the session's state, so a test makes its Session before it sends
    // anything.
    sessionState<RawInputs>().list.push_back(std::move(event));
}

// Down and up that arrive together are split over two frames, so code that looks once a frame
// misses neither. A touch shows as Began, then as Ended, and is gone in the third frame; a key
// goes the same way.
TEST(Input, aTapBetweenTwoFramesIsSeenGoingDownAndUp) {
    Session session;
    send(report(RawInput::Kind::TouchDown, 77, {10, 20}));
    send(report(RawInput::Kind::TouchMoved, 77, {13, 20}));
    send(report(RawInput::Kind::TouchUp, 77, {15, 20}));
    send(report(RawInput::Kind::KeyDown, 0, {}, "Escape"));
    send(report(RawInput::Kind::KeyUp, 0, {}, "Escape"));

    session.frame();
    ASSERT_EQ(input().touches().size(), 1);
    EXPECT_EQ(input().touches()[0].phase, Phase::Began);
    EXPECT_TRUE(input().pointerWentDown() && input().pointerIsDown() && !input().pointerWentUp());
    EXPECT_TRUE(input().wentDown(Key::Escape) && !input().wentUp(Key::Escape));
    EXPECT_TRUE(input().anythingWentDown());

    session.frame();
    ASSERT_EQ(input().touches().size(), 1);
    EXPECT_EQ(input().touches()[0].phase, Phase::Ended);
    // The lift brings the last place along: x went from 10 over 13 to 15 in one batch, and the
    // second frame shows 15.
    EXPECT_EQ(input().touches()[0].position, (Vector2{15, 20}));
    EXPECT_TRUE(input().pointerWentUp() && !input().pointerIsDown());
    EXPECT_TRUE(input().wentUp(Key::Escape) && !input().isDown(Key::Escape));

    session.frame();
    EXPECT_TRUE(input().touches().empty());
    EXPECT_FALSE(input().wentUp(Key::Escape));
}

TEST(Input, fingersKeepTheirNumberAndFreeOnesAreGivenAgain) {
    Session session;
    send(report(RawInput::Kind::TouchDown, 500, {1, 1}));
    send(report(RawInput::Kind::MouseDown, 0, {2, 2}));
    session.frame();
    EXPECT_EQ(input().touches()[0].finger, 0);
    EXPECT_EQ(input().touches()[1].finger, 1);

    send(report(RawInput::Kind::TouchUp, 500, {1, 1}));
    session.frame();
    // The first frame after the lift still lists the touch as it ends; the second has dropped it,
    // which leaves the mouse alone.
    session.frame();
    ASSERT_EQ(input().touches().size(), 1);
    EXPECT_EQ(input().touches()[0].finger, 1);
    EXPECT_EQ(input().touches()[0].phase, Phase::Stationary);

    send(report(RawInput::Kind::TouchDown, 501, {1, 1}));
    send(report(RawInput::Kind::MouseMoved, 0, {5, 2}));
    session.frame();
    EXPECT_EQ(input().touches()[0].movement, (Vector2{3, 0}));
    EXPECT_EQ(input().touches()[0].phase, Phase::Moved);
    // Touch 501 gets the freed finger 0 but stands behind the mouse in the list, so an index into
    // touches() is no finger number.
    EXPECT_EQ(input().touches()[1].finger, 0);
}

TEST(Input, quickTapsAtOnePlaceAreCounted) {
    Session session;
    // Taps once and returns the count read in the frame in which the touch begins; framesBefore
    // sets the pause since the previous tap.
    const auto tapCountAt = [&](Vector2 place, int framesBefore) {
        session.frames(framesBefore);
        input().injectTouch(place);
        input().injectLift(0, 1);
        session.frame();
        const int count = input().touches()[0].tapCount;
        // Lets the lift through, so that the next call begins with a new press.
        session.frame();
        return count;
    };
    EXPECT_EQ(tapCountAt({100, 100}, 1), 1);
    // Five units away and a few frames later, the tap still adds to the count. A tap 395 units
    // away, or one at the same place after 60 frames, starts again at 1.
    EXPECT_EQ(tapCountAt({105, 100}, 3), 2);
    EXPECT_EQ(tapCountAt({500, 100}, 3), 1);
    EXPECT_EQ(tapCountAt({500, 100}, 60), 1);
}

TEST(Input, losingTheFocusReleasesEverything) {
    Session session;
    input().injectTouch({100, 100});
    input().injectKey(Key::Space, true);
    session.frame();
    EXPECT_TRUE(input().isDown(Key::Space));
    // Nobody lifts the finger or the key: the loss of focus alone has to end both, and each shows
    // its end for one frame before it is gone.
    send(report(RawInput::Kind::FocusLost, 0));
    session.frame();
    EXPECT_EQ(input().touches()[0].phase, Phase::Cancelled);
    EXPECT_TRUE(input().wentUp(Key::Space));
    session.frame();
    EXPECT_TRUE(input().touches().empty());
    EXPECT_FALSE(input().isDown(Key::Space));
}

TEST(Input, aLockedCursorTouchesNothing) {
    Session session;
    input().lockCursor(true);
    // The helper takes no movement, so this event is written out by its fields.
    send({.kind = RawInput::Kind::MouseMoved, .position = {50, 50}, .movement = {3, 0}});
    send(report(RawInput::Kind::MouseDown, 0));
    session.frame();
    EXPECT_TRUE(input().touches().empty());
    EXPECT_TRUE(input().isMouseButtonDown(0));
    EXPECT_EQ(input().mouseMovement(), Vector2(3, 0));
    // Release and movement share a frame here. Without a touch to keep in place, the movement
    // mustn't wait for the next frame.
    send(report(RawInput::Kind::MouseUp, 0));
    send({.kind = RawInput::Kind::MouseMoved, .movement = {4, 0}});
    session.frame();
    EXPECT_EQ(input().mouseMovement(), Vector2(4, 0)) << "no shot holds up the aim";
}

// A move that arrives together with the press waits for a frame, so the touch begins where the
// button went down. The next frame then brings the whole way, 60 - 10 = 50.
TEST(Input, aPressStaysWhereItWas) {
    Session session;
    send(report(RawInput::Kind::MouseDown, 0, {10, 20}));
    send(report(RawInput::Kind::MouseMoved, 0, {60, 20}));
    session.frame();
    EXPECT_EQ(input().touches()[0].position, (Vector2{10, 20}));
    session.frame();
    EXPECT_EQ(input().touches()[0].movement, (Vector2{50, 0}));
}

TEST(Input, reportsAreSpreadOverTheFramesOfAPicture) {
    Session session;
    const auto key = [](RawInput::Kind kind, const char* name) { send(report(kind, 0, {}, name)); };
    for (int i = 0; i < 4; ++i) send({.kind = RawInput::Kind::MouseMoved, .movement = {1, 0}});
    key(RawInput::Kind::KeyDown, "A");
    key(RawInput::Kind::Text, "a");
    key(RawInput::Kind::KeyUp, "A");
    send(report(RawInput::Kind::FocusLost, 0));
    // Eight reports wait: four moves, key down, text, key up and the loss of focus. With zero
    // frames to spread them over, they have to stay queued.
    input().spreadReports(0);
    EXPECT_EQ(sessionState<RawInputs>().list.size(), 8U) << "no frame is due yet";
    // Eight reports over four frames make two for each: two moves, two moves, key down with its
    // text, key up with the loss of focus. The fifth frame finds nothing left.
    input().spreadReports(4);
    std::string told;
    for (int frame = 0; frame < 5; ++frame) {
        session.frame();
        // Each frame adds its movement, the typed text, "v" if A went down, "^" if it went up, and
        // a space. The third frame therefore reads "0av ".
        told += std::to_string(int(input().mouseMovement().x)) + input().typedText() +
                (input().wentDown(Key::A) ? "v" : "") + (input().wentUp(Key::A) ? "^ " : " ");
    }
    EXPECT_EQ(told, "2 2 0av 0^ 0 ");
}

// "F" alone is the letter, while "F1" and "F12" are function keys; "F13" is past the known ones
// and gives Unknown. The back key reads as Escape.
TEST(Input, namesOfKeysReadAsTheWindowReportsThem) {
    const struct {
        std::string_view name;
        Key key;
    } cases[] = {
        {"A", Key::A},         {"Z", Key::Z},   {"7", Key::Digit7},      {"F12", Key::F12},
        {"F13", Key::Unknown}, {"F", Key::F},   {"-", Key::Minus},       {"Keypad Enter", Key::KeypadEnter},
        {"", Key::Unknown},    {"F1", Key::F1}, {"AC Back", Key::Escape}};
    for (const auto& [name, key] : cases) EXPECT_EQ(keyNamed(name), key) << name;
}

}  // namespace
