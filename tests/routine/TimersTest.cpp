/*
 * Checks timers, streams and delayed calls in a session whose frames the tests step themselves.
 * Callbacks write words into a shared record, some with the frame number behind them, and the
 * expected texts give both the order and the frame. Reading the record empties it, so a comparison
 * covers just what happened since the last one. The numbers rest on frames of 1/60 s and fixed
 * steps of 1/50 s.
 */
#include "engine/routine/Timers.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "tests/routine/Notes.h"
#include "tests/support/Allocations.h"

namespace {

using namespace engine;

class Lamp : public Component {
public:
    void Blink() { noteFrame("blink"); }
    void Glow() { noteFrame("glow"); }
    void late() override {
        // Written on request only: the other tests compare the whole record and would find this
        // word in it once per frame.
        if (notesLate) note("late");
    }
    bool notesLate = false;
};
DESCRIBE(Lamp, Component) {
    OPERATIONS(Blink, Glow);
}

std::function<void()> noting(const char* word) {
    return [word] { noteFrame(word); };
}

class TimersTest : public testing::Test {
protected:
    Session session;
    Handle<Lamp> lamp = create("Lamp")->add<Lamp>();
};

TEST_F(TimersTest, runOnceWhenTheirWaitIsOver) {
    // At 1/60 s a frame, 0.1 s is over in frame 6 and 0.05 s in frame 3. The first fixed step
    // needs 0.02 s, so it falls into frame 2, ahead of that frame's timers.
    after(kNoOwner, seconds(0.1f), noting("seconds"));
    after(kNoOwner, realSeconds(0.05f), noting("real"));
    after(kNoOwner, frames(2), noting("frames"));
    after(kNoOwner, until([] { return engine::clock().frameNumber() >= 5; }), noting("until"));
    after(kNoOwner, nextStep(), noting("step"));
    after(kNoOwner, endOfFrame(), noting("end"));
    session.frames(20);
    EXPECT_EQ(notes(), "end@1 step@2 frames@2 real@3 until@5 seconds@6");
}

TEST_F(TimersTest, keepTheirOrderWithinAFrame) {
    each(kNoOwner, Moment::EndOfFrame, [] { note("end"); });
    each(kNoOwner, Moment::Late, [] { note("lateStream"); });
    each(kNoOwner, Moment::Frame, [] { note("stream"); });
    // All three waits end within the first frame. They run by due time, not by order of starting;
    // equal times keep the order in which they were started.
    after(kNoOwner, seconds(0.016f), [] { note("due2"); });
    after(kNoOwner, seconds(0.015f), [] { note("due1"); });
    after(kNoOwner, seconds(0.015f), [] { note("due1b"); });
    lamp->callLater("Blink", 0.0166f);
    lamp->start([]() -> Routine {
        co_await nextFrame();
        note("routine");
    }());
    lamp->notesLate = true;
    session.frame();
    EXPECT_EQ(notes(), "routine blink@1 due1 due1b due2 stream late lateStream end");
}

TEST_F(TimersTest, repeatInTime) {
    int often = 0, tenth = 0, steps = 0;
    every(kNoOwner, seconds(0.001f), [&] { ++often; });
    // 660 frames are 11 s, and 11 / 0.11 = 100. Were each wait counted from the frame that ran the
    // last one, it would take 7 frames a time and give 94.
    every(kNoOwner, seconds(0.11f), [&] { ++tenth; });
    each(kNoOwner, Moment::Step, [&] { ++steps; });
    session.frames(660);
    EXPECT_EQ(often, 660);  // at most once per frame
    EXPECT_EQ(tenth, 100);  // though no frame ends at 0.11 s
    EXPECT_EQ(steps, 550);
}

TEST_F(TimersTest, liveAsLongAsTheirOwner) {
    each(lamp, Moment::Frame, [] { note("stream"); });
    every(lamp, nextFrame(), [] { note("timer"); });
    lamp->object().setActive(false);
    session.frame();
    EXPECT_EQ(notes(), "timer stream");  // hiding ends nothing

    // Ends the timer but not the stream, which goes on until the object is destroyed.
    timers().endLifeOf(lamp->object());  // as when it returns to a pool
    session.frame();
    EXPECT_EQ(notes(), "stream");

    destroy(lamp->object());
    // An owner that is gone is not the same as kNoOwner: the call is dropped instead of running
    // without an owner.
    after(lamp, nextFrame(), noting("never"));
    session.frame();
    EXPECT_EQ(notes(), "");
}

TEST_F(TimersTest, canBeEndedFromAnywhere) {
    Subscription own, other;
    // The callback ends itself while it runs and ends other before its turn in the same frame. The
    // second dispose of own must do nothing.
    own = each(kNoOwner, Moment::Frame, [&] {
        note("own");
        own.dispose();
        other.dispose();
        own.dispose();
    });
    other = each(kNoOwner, Moment::Frame, [] { note("other"); });
    once(
        kNoOwner, Moment::Late, [] { return engine::clock().frameNumber() == 2; }, noting("once"));
    session.frames(4);
    EXPECT_EQ(notes(), "own once@2");

    SubscriptionGroup group;
    group.add(after(kNoOwner, nextFrame(), noting("first")));
    group.dispose();
    group.add(after(kNoOwner, nextFrame(), noting("second")));
    session.frame();
    EXPECT_EQ(notes(), "second@5");
}

TEST_F(TimersTest, oneThatFailsLeavesTheOthersAlone) {
    every(kNoOwner, nextFrame(), [] { throw Error("burnt out"); });
    every(kNoOwner, nextFrame(), [] { note("on"); });
    session.frames(2);
    EXPECT_EQ(notes(), "on on");
    EXPECT_TRUE(log::theLog().contains("burnt out"));
}

TEST_F(TimersTest, delayedCallsEndLikeRoutines) {
    lamp->callLater("Blink", 0.05f);
    lamp->callLater("Blink", 0.05f);
    lamp->callLater("Glow", 0.05f, 0.1f);
    session.frames(10);
    EXPECT_EQ(notes(), "blink@3 blink@3 glow@3 glow@9");

    lamp->callLater("Blink", 0.05f);
    // At frame 10, Glow is due again at 15 and Blink at 13. Glow is cancelled by name, Blink is
    // lost when the object is switched off, and switching it on again does not bring it back.
    lamp->cancelCalls("Glow");
    EXPECT_FALSE(lamp->hasCallsWaiting("Glow"));
    EXPECT_TRUE(lamp->hasCallsWaiting("Blink"));
    lamp->object().setActive(false);
    lamp->object().setActive(true);
    session.frames(20);
    EXPECT_EQ(notes(), "");

    lamp->callLater("Explode", 1);
    EXPECT_TRUE(log::theLog().contains("Lamp has no operation Explode"));
}

TEST_F(TimersTest, destroyLater) {
    const Handle<SceneObject> now = create("Now"), later = create("Later"), real = create("Real");
    // A frame now counts 1/120 s of game time, so 0.05 s takes 6 frames for later, but still 3 for
    // real, which waits in real time.
    engine::clock().setTimeScale(0.5f);
    destroyAfter(now, 0);
    destroyAfter(later, 0.05f);
    destroyAfter(real, 0.05f, true);
    after(kNoOwner, nextFrame(), [&] { EXPECT_TRUE(now); });
    session.frame();
    EXPECT_FALSE(now);
    session.frames(2);
    EXPECT_FALSE(real);
    EXPECT_TRUE(later);
    session.frames(3);
    EXPECT_FALSE(later);
}

TEST_F(TimersTest, warmFramesTakeNoMemory) {
    int calls = 0;
    for (int i = 0; i < 100; ++i) {
        each(lamp, Moment::Frame, [&] { ++calls; });
        every(lamp, seconds(0.03f), [&] { ++calls; });
        // 100 s lie far beyond the 110 frames run here, so these calls stay waiting throughout.
        lamp->callLater("Blink", 100);
    }
    session.frames(10);
    const long before = allocations();
    session.frames(100);
    EXPECT_EQ(allocations(), before);
}

}  // namespace
