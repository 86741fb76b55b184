/*
 * Checks how a sequence plays tweens, waits and calls as parts of one timeline. The tests build
 * sequences on a dial, advance the session by counted frames of 1/60 s and compare the dial with
 * the collected notes. The noting callbacks put the dial's value beside their word, so one string
 * proves both order and value. Reading notes() also empties them, so a check covers only what came
 * since the last reading.
 */
#include "engine/tween/Sequence.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/object/World.h"
#include "tests/routine/Notes.h"
#include "tests/tween/Dial.h"

namespace {

using namespace engine;

class SequenceTest : public testing::Test {
protected:
    Session session;
    Handle<SceneObject> object = create("Dials");
    Handle<Dial> dial = object->add<Dial>();
    Handle<Dial> other = create("Other")->add<Dial>();

    // Reads the dial when called, not when made, and rounds: 0.5 gives "pass=50". The inner
    // brackets build a std::string first, since two character pointers can't be added.
    std::function<void()> noting(const char* word) {
        return [this, word] { note(word + ("=" + std::to_string(int(std::lround(dial->value * 100))))); };
    }
    Tween notingAll(const Tween& tween) {
        return tween.onPass(noting("pass")).onComplete(noting("complete")).onEnd(noting("end"));
    }
};

// The call set at 0.04 s runs in frame 3 and sees that frame's value, 0.5 and not 0.4. The second
// turn starts at 0.15 + 0.05 = 0.2 s, so frame 17 gives 1 + 2 * 0.8333 = 2.6667.
TEST_F(SequenceTest, partsFollowEachOtherOnOneLineOfTime) {
    notingAll(Sequence(dial)
                  .append(turnDial(dial, 1, 0.1f))
                  .join(turnDial(other, 1, 0.05f))
                  .wait(0.05f)
                  .call(noting("call"))
                  .append(turnDial(dial, 3, 0.1f).delay(0.05f).onStart(noting("second")))
                  .callAt(0.04f, noting("early")));
    session.frames(2);
    EXPECT_EQ(notes(), "");
    session.frames(7);
    EXPECT_EQ(notes(), "early=50 call=100");
    EXPECT_EQ(other->value, 1);
    session.frames(8);
    EXPECT_NEAR(dial->value, 2.6667f, 1e-3);
    session.frame();
    EXPECT_EQ(notes(), "second=100 pass=300 complete=300 end=300");
}

// Of the 0.3 s, two parts use 0.2 s; the rest is a quarter of the last turn: 2 + 4 * 0.25 = 3.
TEST_F(SequenceTest, aLongFramePassesAllPartsInOrder) {
    notingAll(Sequence(dial)
                  .append(turnDial(dial, 1, 0.1f).onComplete(noting("first")))
                  .append(turnDial(dial, 1, 0.1f).relative().onComplete(noting("second")))
                  .call(noting("call"))
                  .append(turnDial(dial, 6, 0.4f)))
        .speed(18);  // 0.3 s in one frame
    session.frame();
    EXPECT_EQ(notes(), "first=100 second=200 call=200");
    EXPECT_NEAR(dial->value, 3, 1e-4);  // and no time is lost
}

TEST_F(SequenceTest, finishRunsWhatIsLeftAndStopDoesNot) {
    const auto make = [&] {
        dial->value = 0;
        return notingAll(Sequence(dial)
                             .append(turnDial(dial, 1, 0.1f))
                             .call(noting("a"))
                             .append(turnDial(dial, 2, 0.1f))
                             .call(noting("b")));
    };
    Tween tween = make();
    session.frames(3);
    tween.finish();
    EXPECT_EQ(notes(), "a=100 b=200 pass=200 complete=200 end=200");
    tween = make();
    session.frames(3);
    tween.stop();
    session.frames(30);
    EXPECT_EQ(notes(), "end=50");
}

// A pass takes 6 frames, so frame 8 is two thirds through the first part again, which restarts
// from 0 and not from 3.
TEST_F(SequenceTest, loopsAndRewinds) {
    const Tween restarting = notingAll(Sequence(dial)
                                           .append(turnDial(dial, 1, 0.05f))
                                           .append(turnDial(dial, 3, 0.05f))
                                           .call(noting("call")))
                                 .loops(-1);
    session.frames(8);
    EXPECT_EQ(notes(), "call=300 pass=300");
    EXPECT_NEAR(dial->value, 0.6667f, 1e-3);
    restarting.rewind();
    EXPECT_EQ(dial->value, 0);
    restarting.resume();
    session.frames(3);
    EXPECT_EQ(dial->value, 1);
    restarting.stop();
    // Drops the "end" note of the stop, or the next check would find it.
    notes();

    dial->value = 0;
    // On the way back the parts run in reverse, and the call runs again when its place is crossed,
    // with the dial at 1.
    notingAll(
        Sequence(dial).append(turnDial(dial, 1, 0.05f)).call(noting("call")).append(turnDial(dial, 3, 0.05f)))
        .loops(2, Loop::BackAndForth);
    session.frames(9);
    EXPECT_EQ(dial->value, 1);
    session.frames(3);
    EXPECT_EQ(notes(), "call=100 pass=300 call=100 pass=0 complete=0 end=0");
}

TEST_F(SequenceTest, partsAddedByTheCompletionStillPlay) {
    const Sequence sequence(dial);
    sequence.append(turnDial(dial, 1, 0.05f)).onComplete([=, this] {
        noting("complete")();
        sequence.append(turnDial(dial, 2, 0.05f)).call(noting("added"));
    });
    session.frames(5);
    EXPECT_TRUE(sequence.isActive());
    session.frame();
    EXPECT_EQ(notes(), "complete=100 added=200");
    EXPECT_FALSE(sequence.isActive());

    // A call that adds itself again runs once a frame; were it run in the same frame, that frame
    // would never end.
    int calls = 0;
    const Sequence endless(dial);
    std::function<void()> again = [&] {
        ++calls;
        endless.call(again);
    };
    endless.call(again);
    session.frames(5);
    EXPECT_EQ(calls, 5);

    sequence.append(turnDial(dial, 9, 0.05f));  // too late, and it must not run by itself
    session.frames(9);
    EXPECT_EQ(dial->value, 2);
}

TEST_F(SequenceTest, aPartWhoseTargetIsGoneTakesItsTime) {
    notingAll(Sequence(dial).append(turnDial(other, 1, 0.05f)).append(turnDial(dial, 2, 0.05f)));
    destroy(other->object());
    session.frames(5);
    EXPECT_NEAR(dial->value, 1.3333f, 1e-3);

    // Declared before it is assigned because the callback captures it by reference; the call waits
    // for a frame, so by then it is set. Stopping from inside drops the later call but lets the
    // running callback finish.
    Sequence own;
    own = Sequence(dial).call([&] {
        note("call");
        own.stop();
        note("stopped");
    });
    own.call(noting("never"));
    session.frames(9);
    EXPECT_EQ(notes(), "pass=200 complete=200 end=200 call stopped");
}

}  // namespace
