/*
 * Checks single tweens: their timing, loops, callbacks, commands and lifetime, then the ready-made
 * ones for positions, rotations, paths, shakes and text. The tests make a tween, advance the
 * session by frames of 1/60 s and compare values and notes with numbers worked out by hand. A
 * Tween is a handle, so commands on a const copy still act on the running tween. Most turns of the
 * dial are linear and last 3 or 6 frames, which keeps a frame's change a simple number. notes()
 * empties what it returns, so some calls merely discard earlier notes.
 */
#include "engine/tween/Tween.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "tests/routine/Notes.h"
#include "tests/support/Allocations.h"
#include "tests/tween/Dial.h"

DESCRIBE(Dial, engine::Component) {}

namespace {

using namespace engine;

class TweenTest : public testing::Test {
protected:
    Session session;
    Handle<SceneObject> object = create("Dial");
    Handle<Dial> dial = object->add<Dial>();

    // Sets the callbacks on the tween that was passed in and returns a handle to it; setting one
    // of them again later would be a change to the same tween.
    Tween noting(const Tween& tween) {
        return tween.onStart([] { noteFrame("start"); })
            .onPass([] { noteFrame("pass"); })
            .onComplete([] { noteFrame("complete"); })
            .onEnd([] { noteFrame("end"); });
    }
    /// The dial's values over so many frames.
    std::vector<float> run(int frames) {
        // Rounded to thousandths, so that whole lists can be compared exactly.
        std::vector<float> values;
        for (int i = 0; i < frames; ++i) {
            session.frame();
            values.push_back(std::round(dial->value * 1000) / 1000);
        }
        return values;
    }
};
using Values = std::vector<float>;

// The delay ends in frame 3, where the start value 0.4 is read; frame 4 then adds 0.6 / 6 and
// gives 0.5. The end comes at 3 + 6 = 9 and is exactly 1, without a rounding error.
TEST_F(TweenTest, runsFromItsStartToItsExactEnd) {
    const Tween tween = noting(turnDial(dial, 1, 0.1f)).delay(0.05f);
    dial->value = 0.4f;  // read after the delay only
    EXPECT_EQ(run(4), (Values{0.4f, 0.4f, 0.4f, 0.5f}));
    EXPECT_TRUE(tween.isPlaying());
    session.frames(5);
    EXPECT_EQ(dial->value, 1.0f);
    EXPECT_FALSE(tween.isActive());
    EXPECT_EQ(notes(), "start@3 pass@9 complete@9 end@9");
}

/// A routine that waits as long, from the same frame, finds it ended.
TEST_F(TweenTest, countsTheSameTimeAsARoutine) {
    // The lengths take 1, 6, 21 and 1026 frames: even no time needs one frame, and the long one
    // shows whether small errors add up to a frame.
    for (const float time : {0.0f, 0.1f, 0.35f, 17.1f}) {
        Tween tween;
        after(dial, nextFrame(), [&] { tween = turnDial(dial, 1, time); });
        session.frame();
        // The values are passed as parameters because a coroutine copies those into its own frame.
        // Captures would live in this temporary lambda, which is gone by the time the routine
        // resumes.
        dial->start([](float time, Tween* tween) -> Routine {
            co_await seconds(time);
            note(tween->isActive() ? "too late" : "ended");
        }(time, &tween));
        const int frames = std::max(1, int(std::lround(time * 60)));
        session.frames(frames - 1);
        EXPECT_TRUE(tween.isActive()) << time;
        session.frame();
        EXPECT_EQ(notes(), "ended") << time;
    }
}

// Nothing happens when it is made; the next frame then runs all three passes, but only one start,
// complete and end.
TEST_F(TweenTest, withoutLengthItEndsInTheNextStep) {
    noting(turnDial(dial, 1, 0)).loops(3);
    EXPECT_EQ(notes(), "");
    session.frame();
    EXPECT_EQ(dial->value, 1);
    EXPECT_EQ(notes(), "start@1 pass@1 pass@1 pass@1 complete@1 end@1");

    // One that begins anew at its end must not hang the frame.
    int runs = 0;
    // A negative length counts as none. The first run is made here and each of the 5 frames
    // completes one and makes the next, hence 6.
    std::function<void()> again = [&] {
        ++runs;
        turnDial(dial, 2, -1).onComplete(again);
    };
    again();
    session.frames(5);
    EXPECT_EQ(runs, 6);
}

// The dial moves by 1 a frame and a pass takes 3. With Restart, the frame that ends a pass already
// shows the start of the next one, 0, and only the last pass shows 3. With Add, the second pass
// goes on from 3 to 6.
TEST_F(TweenTest, loopsRestartTurnBackOrAdd) {
    const struct {
        Loop type;
        int passes;
        Values values;
    } cases[] = {
        {Loop::Restart, 2, {1, 2, 0, 1, 2, 3, 3}},       {Loop::BackAndForth, 2, {1, 2, 3, 2, 1, 0, 0}},
        {Loop::BackAndForth, -1, {1, 2, 3, 2, 1, 0, 1}}, {Loop::Add, 2, {1, 2, 3, 4, 5, 6, 6}},
        {Loop::Restart, -1, {1, 2, 0, 1, 2, 0, 1}},
    };
    for (const auto& one : cases) {
        dial->value = 0;
        const Tween tween = turnDial(dial, 3, 0.05f).loops(one.passes, one.type);
        EXPECT_EQ(run(7), one.values) << int(one.type) << ", " << one.passes;
        EXPECT_EQ(tween.isActive(), one.passes < 0);
        // The endless cases would otherwise go on writing to the dial during the next case.
        tween.stop();
    }
}

// Stopping gives only the end note, while finishing also gives pass and complete.
TEST_F(TweenTest, stopLeavesTheValueAndFinishCompletes) {
    noting(turnDial(dial, 6, 0.1f));
    const Tween stopped = noting(callAfter(dial, 0.1f, {}));
    session.frames(3);
    notes();
    stopped.stop();
    EXPECT_EQ(notes(), "end@3");
    EXPECT_EQ(dial->value, 3);
    tweensOf(dial).finish();
    EXPECT_EQ(notes(), "pass@3 complete@3 end@3");
    EXPECT_EQ(dial->value, 6);

    // Both also work during the delay and on paused tweens.
    dial->value = 1;
    // Finished before its delay is over, it never notes a start, yet still reads the value 1 and
    // adds 2 to it.
    const Tween delayed = noting(turnDial(dial, 2, 1)).relative().delay(1).pause();
    session.frame();
    delayed.finish();
    EXPECT_EQ(dial->value, 3);
    EXPECT_EQ(notes(), "pass@4 complete@4 end@4");

    // Without a last pass there is no final value to jump to, so finish() changes nothing and
    // finishOrStop() has to stop it.
    const Tween endless = noting(turnDial(dial, 2, 1)).loops(-1);
    endless.finish();
    EXPECT_TRUE(endless.isActive());
    endless.finishOrStop();
    EXPECT_EQ(notes(), "end@4");
}

// Callbacks may command their own tween. The second finish() in the step adds no notes, and stop()
// and finish() during completion don't bring a second end.
TEST_F(TweenTest, callbacksMayDoAnythingOnce) {
    Tween tween = noting(turnDial(dial, 6, 0.1f));
    tween.onStep([&] {
        note("step");
        tween.finish();
        tween.finish();
    });
    session.frame();
    EXPECT_EQ(notes(), "start@1 step pass@1 complete@1 end@1");
    EXPECT_EQ(dial->value, 6);

    tween = turnDial(dial, 6, 0);
    // The tween still counts as active while its completion runs, but no longer in its end
    // callback.
    tween.onComplete([&] {
        note(tween.isActive() ? "active" : "over");
        tween.stop();
        tween.finish();
    });
    tween.onEnd([&] {
        note(tween.isActive() ? "active" : "over");
        tween.stop();
    });
    session.frame();
    EXPECT_EQ(notes(), "active over");

    // Two frames have passed, so the first run completes in frame 5. Restarted from its own
    // completion, it takes its 3 frames anew and completes in frame 8.
    int left = 2;
    tween = turnDial(dial, 7, 0.05f).from(1.0f).onComplete([&] {
        noteFrame("complete");
        if (--left > 0) tween.restart();
    });
    session.frames(9);
    EXPECT_EQ(notes(), "complete@5 complete@8");
    EXPECT_FALSE(tween.isActive());

    // An error thrown by a callback goes to the log and doesn't leave session.frame(). Destroying
    // the target during a step must be possible too, and no completion may follow.
    turnDial(dial, 9, 0.05f)
        .onStart([] { throw Error("stuck"); })
        .onStep([&] { destroy(object); })
        .onComplete([] { note("never"); });
    session.frames(9);
    EXPECT_EQ(notes(), "");
    EXPECT_TRUE(log::theLog().contains("stuck"));
}

// Frame 5 is 3 of delay and 2 of motion: 2 + 2 = 4. At half speed, two frames later on move the
// dial by just 1, from 3 to 4.
TEST_F(TweenTest, pauseRewindAndSpeed) {
    dial->value = 2;
    const Tween tween = turnDial(dial, 8, 0.1f).delay(0.05f);
    session.frames(5);
    tween.pause();
    session.frames(5);
    EXPECT_NEAR(dial->value, 4, 1e-4);
    EXPECT_TRUE(tween.isActive());
    EXPECT_FALSE(tween.isPlaying());

    tween.rewind();
    EXPECT_EQ(dial->value, 2);
    tween.resume();
    session.frames(4);  // the delay counts again
    EXPECT_NEAR(dial->value, 3, 1e-4);
    tween.speed(0.5f);
    session.frames(2);
    EXPECT_NEAR(dial->value, 4, 1e-4);

    // With the game's time halted, only the tween on real time moves; the other stays active but
    // doesn't write over the 0.
    engine::clock().setTimeScale(0);
    turnDial(dial, 0, 0.05f).realTime();
    session.frames(3);
    EXPECT_EQ(dial->value, 0);
    EXPECT_TRUE(tween.isActive());
}

// When the target or the object given to endsWith() is destroyed, not even the end note comes. The
// write count of 1 shows that nothing was written after the screen was gone.
TEST_F(TweenTest, endSilentlyWithTheirTargetOrOwner) {
    const Handle<SceneObject> screen = create("Screen");
    noting(turnDial(dial, 1, 1)).endsWith(screen);
    noting(callAfter(dial, 0.05f, {}));
    int released = 0;
    callAfter(kNoOwner, 0.05f, [&] { ++released; });

    object->setActive(false);  // hiding ends nothing
    session.frame();
    EXPECT_GT(dial->value, 0);
    EXPECT_TRUE(tweensOf(object).any());
    // The screen only limits the tween's life; it is not the target, so a search by it finds
    // nothing.
    EXPECT_FALSE(tweensOf(screen).any());
    notes();
    destroy(screen);
    session.frame();
    EXPECT_EQ(dial->writes, 1);
    destroy(object);
    session.frames(9);
    EXPECT_EQ(notes(), "");
    EXPECT_EQ(released, 1);

    // The dial is already destroyed, so this gives an inactive tween, on which commands must do
    // nothing.
    const Tween none = turnDial(dial, 1, 1);
    EXPECT_FALSE(none.isActive());
    none.delay(1).finish();
}

// A search by component finds only that component's tweens, while a search by object also finds
// those of its components. So pausing the second dial leaves a and c playing, and stopping by
// object ends all three.
TEST_F(TweenTest, commandsByTarget) {
    const Handle<Dial> second = object->add<Dial>();
    const Tween a = turnDial(dial, 1, 1), b = turnDial(second, 1, 1), c = tweenScale(object, 2, 1);
    const Tween free = callAfter(kNoOwner, 1, {});
    tweensOf(second).pause();
    EXPECT_TRUE(a.isPlaying() && c.isPlaying() && !b.isPlaying());
    a.onEnd([&] { turnDial(dial, 5, 1); });  // made meanwhile, so left alone
    tweensOf(object).stop();
    EXPECT_FALSE(a.isActive() || b.isActive() || c.isActive());
    EXPECT_TRUE(tweensOf(dial).any());
    stopAllTweens();
    EXPECT_FALSE(tweensOf(dial).any() || free.isActive());
}

// Parts given as kSame are never written back from the start: what is set halfway, green 0.75 and
// x 7, is still there at the end.
TEST_F(TweenTest, tweensAnyTypeAndLeavesPartsAlone) {
    Color color = Color::black();
    // This tween has no owner to end it and refers to a local variable, so it has to be over
    // before the test returns.
    tweenValue(
        kNoOwner, [&] { return color; }, [&](const Color& now) { color = now; }, {1, kSame, 0.5f, 0}, 0.1f);
    std::vector<int> numbers;
    tweenBetween(dial, 0, -5, 0.1f, [&](int number) { numbers.push_back(number); }).ease(Easing::Linear);
    object->setLocalPosition({1, 2, 3});
    tweenLocalPosition(object, {kSame, 8, kSame}, 0.1f);
    session.frames(3);
    object->setLocalPosition({7, object->localPosition().y, 3});
    color.g = 0.75f;
    session.frames(3);
    EXPECT_TRUE(sameBits(color, Color{1, 0.75f, 0.5f, 0}));
    EXPECT_TRUE(sameBits(object->localPosition(), Vector3(7, 8, 3)));
    EXPECT_EQ(numbers, (std::vector<int>{-1, -2, -3, -3, -4, -5}));  // 2.5 is rounded away from zero
}

TEST_F(TweenTest, easesAsAskedAndCanAddToOtherMotion) {
    tweenValue(dial, &Dial::read, &Dial::write, 1, 0.1f);
    EXPECT_EQ(run(3).back(), 0.75f);  // quadratic out
    session.frames(3);
    // The curve ends at 0.5, and the tween follows it rather than forcing the target: 1 + (3 - 1)
    // * 0.5 = 2.
    turnDial(dial, 3, 0.1f).ease(Curve({{0, 0, 0, 0}, {1, 0.5f, 0, 0}}));
    session.frames(6);
    EXPECT_EQ(dial->value, 2);

    tweenValue(dial, &Dial::value, 4, 0);
    session.frame();
    EXPECT_EQ(dial->value, 4);
    dial->value = 2;

    // Adding tweens apply only their change in each step, so the two on one dial sum up: 2 + 3 + 2
    // = 7. Otherwise each would write its own value over the other's.
    turnDial(dial, 3, 0.1f).relative().adding();
    turnDial(dial, 2, 0.1f).relative().adding();
    session.frames(6);
    EXPECT_NEAR(dial->value, 7, 1e-5);
}

// From 350 to 20 degrees the short way is 30, so halfway is 365, which reads as 5. With full turns
// the 720 degrees are kept: 120 a frame, so the first frame gives 140.
TEST_F(TweenTest, turnsTheShortWayOrAllTheWay) {
    object->setEulerAngles({0, 350, 0});
    tweenRotation(object, {0, 20, 0}, 0.1f).ease(Easing::Linear);
    session.frames(3);
    EXPECT_NEAR(object->eulerAngles().y, 5, 0.01);
    session.frames(3);
    EXPECT_NEAR(object->eulerAngles().y, 20, 0.01);

    tweenLocalRotation(object, {0, 20 + 720, 0}, 0.1f, Turning::FullTurns).ease(Easing::Linear);
    session.frame();
    EXPECT_NEAR(object->eulerAngles().y, 140, 0.01);
    session.frames(5);
    EXPECT_NEAR(object->eulerAngles().y, 20, 0.01);

    // The last argument keeps the object upright: the target's height of 5 is ignored, and it
    // faces right instead of slanting upwards.
    tweenLookAt(object, {5, 5, 0}, 0.1f, true);
    session.frames(6);
    EXPECT_NEAR(distance(object->forward(), Vector3::right()), 0, 1e-4);
}

// The jump reaches its full height of 2 halfway. The path starts at the object's own position and
// is 9 units long, so 9 frames move it by about one unit each.
TEST_F(TweenTest, jumpsAndFollowsPaths) {
    tweenPosition(object, {6, 0, 0}, 0.1f).jump(2).ease(Easing::Linear);
    session.frames(3);
    EXPECT_NEAR(distance(object->position(), {3, 2, 0}), 0, 1e-4);
    session.frames(3);
    EXPECT_TRUE(sameBits(object->position(), Vector3(6, 0, 0)));

    for (const bool smooth : {false, true}) {
        object->setPosition({0, 0, 0});
        tweenPath(object, {{3, 0, 0}, {3, 0, 3}, {6, 0, 3}}, 0.15f, smooth).ease(Easing::Linear);
        session.frames(3);
        // A third of the way: at the first point, or near it where the corners are rounded.
        EXPECT_NEAR(distance(object->position(), {3, 0, 0}), 0, smooth ? 0.2 : 1e-3);
        session.frames(6);
        EXPECT_TRUE(sameBits(object->position(), Vector3(6, 0, 3)));
    }
}

TEST_F(TweenTest, kicksAndShakesComeBackExactlyAndLeaveTheGamesNumbersAlone) {
    const Vector3 home(0.1f, 0.2f, 0.3f);
    const std::uint64_t before[] = {sharedRandom().state(), gameRandom().state()};
    const Tween tweens[] = {
        kickPosition(object, {1, 0, 0}, 0.5f, 4, 0.5f),
        kickPosition(object, {1, 0, 0}, 0.1f, 0),
        kickPosition(object, {0, 0, 0}, 0.1f),
        shakePosition(object, {1, 1, 1}, 0.5f),
    };
    // Paused before a frame passes, so that they can be played one at a time. Each reads its start
    // on resuming, which is why home is set just before.
    for (const Tween& tween : tweens) tween.pause();
    for (const Tween& tween : tweens) {
        object->setLocalPosition(home);
        tween.resume();
        float farthest = 0;
        while (tween.isActive()) {
            session.frame();
            farthest = std::max(farthest, distance(object->localPosition(), home));
        }
        EXPECT_TRUE(sameBits(object->localPosition(), home));
        // A shake of 1 on three axes reaches at most the length of {1, 1, 1}, about 1.73.
        EXPECT_LE(farthest, 1.8f);
        // The kick without strength, the third, must stay near home, and the others must visibly
        // leave it.
        EXPECT_EQ(farthest > 0.5f, tween.number() != tweens[2].number());
    }
    EXPECT_EQ(sharedRandom().state(), before[0]);
    EXPECT_EQ(gameRandom().state(), before[1]);
}

// Three letters count, at 30 a second 0.1 s; the é is one letter though it has two bytes. Marks
// come along with the letter before them, so one letter already shows the closing tag.
TEST_F(TweenTest, typesLettersButNotMarks) {
    std::string shown;
    const std::string text = "<b>a</b>é[-]c";
    EXPECT_FLOAT_EQ(typingTime(text, 30), 0.1f);
    const Tween tween = tweenText(dial, text, 0.1f, [&](const std::string& now) { shown = now; });
    session.frames(2);
    EXPECT_EQ(shown, "<b>a</b>");
    session.frames(2);
    EXPECT_EQ(shown, "<b>a</b>é[-]");
    tween.finish();
    EXPECT_EQ(shown, text);
}

TEST_F(TweenTest, warmFramesTakeNoMemory) {
    for (int i = 0; i < 50; ++i) {
        turnDial(dial, 1, 0.2f).loops(-1, Loop::BackAndForth).onStep([] {});
        tweenPosition(object, {1, 2, 3}, 10);
        shakePosition(object, {1, 2, 3}, 10);
    }
    // These frames let storage grow to what 150 tweens need. None of them ends within the 100
    // measured frames, but the dial's turn round many times, so loops are covered too.
    session.frames(10);
    const long before = allocations();
    session.frames(100);
    EXPECT_EQ(allocations(), before);
}

}  // namespace
