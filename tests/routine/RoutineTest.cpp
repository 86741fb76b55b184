/*
 * Tests when routines go on, what ends them and in which order their objects are released. Worker
 * supplies the routines. They write a word with its frame on going on, and many also hold a
 * NotesEnd that writes "~name" on release, so a routine stopped while waiting leaves only the
 * second mark. Frames are run by hand at 60 a second, which makes the expected frame numbers
 * exact. Routines belong to a component, and most tests are about what happens to them when it or
 * its object is stopped, hidden or destroyed.
 */
#include "engine/routine/Routine.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Routines.h"
#include "tests/routine/Notes.h"

namespace {

using namespace engine;

class Worker : public Component {
public:
    Routine waitOnce(Wait wait, std::string name) {
        const NotesEnd end{name};
        co_await wait;
        noteFrame(name);
    }
    Routine fail() {
        co_await nextFrame();
        throw Error("broken tool");
    }
    Routine around(Routine inner) {
        const NotesEnd end{"outer"};
        // Moving the routine in makes it part of this one: stopping the outer one releases the
        // inner one first.
        co_await std::move(inner);
        noteFrame("outer");
    }
    Routine after(RoutineHandle other, std::string name) {
        // Waits through a handle, so the other routine keeps its own owner and may end in any way;
        // this one then goes on.
        co_await other;
        noteFrame(name);
    }
    Routine stopEverything() {
        co_await nextFrame();
        // This also stops the running routine, but only at its next wait. What is started after
        // the call isn't affected.
        stopRoutines();
        start(waitOnce(nextFrame(), "successor"));
        note("still here");
        co_await nextFrame();
        note("never");
    }
    Routine hide() {
        co_await nextFrame();
        object().setActive(false);
        note("hidden");
        co_await nextFrame();
        note("never");
    }

    std::function<void()> inStep;
    void step() override {
        // The function is cleared before it is called, so it runs in one step only, and may itself
        // set another.
        if (inStep) std::exchange(inStep, nullptr)();
    }
};
DESCRIBE(Worker, Component) {}

TEST(Routine, everyWaitEndsInItsFrame) {
    const struct {
        Wait wait;
        float timeScale;
        int frame;
    } cases[] = {
        {frames(0), 1, 0},
        {nextFrame(), 1, 1},
        {frames(3), 1, 3},
        {seconds(0), 1, 1},
        {seconds(0.1f), 1, 6},
        {seconds(17.1f), 1, 1026},  // its float lies above 17.1
        {seconds(1), 0.25f, 240},
        {realSeconds(0.5f), 0, 30},
        {milliseconds(250), 0.25f, 15},
        {until([] { return true; }), 1, 1},
        {whileHolds([] { return engine::clock().frameNumber() < 4; }), 1, 4},
        {endOfFrame(), 1, 1},
        {nextStep(), 1, 2},  // 0.02 s are over in the second frame
    };
    for (const auto& one : cases) {
        // A new session for each case sets the frame number back to 0.
        Session session;
        engine::clock().setTimeScale(one.timeScale);
        const Handle<Worker> worker = create("Worker")->add<Worker>();
        const RoutineHandle handle = worker->start(worker->waitOnce(one.wait, "done"));
        while (handle.isRunning() && engine::clock().frameNumber() < 2000) session.frame();
        EXPECT_EQ(engine::clock().frameNumber(), one.frame) << int(one.wait.what) << ", " << one.wait.amount;
    }
}

class RoutineTest : public testing::Test {
protected:
    Session session;
    Handle<Worker> worker = create("Worker")->add<Worker>();

    /// Lets the worker wait for something that never comes.
    RoutineHandle waitForEver(const char* name) {
        // The name serves twice: as the word in the notes and as the name for stopRoutine.
        return worker->start(worker->waitOnce(until([] { return false; }), name), name);
    }
};

TEST_F(RoutineTest, endsForGoodWithItsOwnerAndReleasesItsObjects) {
    waitForEver("a");
    worker->setEnabled(false);
    session.frame();
    EXPECT_EQ(notes(), "");  // a disabled component's routines run on

    worker->object().setActive(false);
    EXPECT_EQ(notes(), "~a");
    // Nothing starts on an inactive object. The body doesn't run at all, so not even "~b" is
    // written.
    EXPECT_FALSE(worker->start(worker->waitOnce(frames(0), "b")).isRunning());
    EXPECT_EQ(notes(), "");

    worker->object().setActive(true);
    const RoutineHandle last = waitForEver("c");
    EXPECT_TRUE(last.isRunning());
    destroy(worker);
    EXPECT_FALSE(last.isRunning());
    EXPECT_EQ(notes(), "~c");
}

TEST_F(RoutineTest, thoseDueTogetherGoOnByDueTimeThenByAge) {
    // Three frames make 0.050 s and two only 0.033 s, so all three fall due in frame 3. "late" was
    // started first but is due last.
    worker->start(worker->waitOnce(seconds(0.050f), "late"));
    worker->start(worker->waitOnce(seconds(0.040f), "early1"));
    worker->start(worker->waitOnce(seconds(0.040f), "early2"));
    session.frames(3);
    EXPECT_EQ(notes(), "early1@3 ~early1 early2@3 ~early2 late@3 ~late");
}

TEST_F(RoutineTest, oneAwaitedDirectlyBelongsToTheOuterOne) {
    worker->start(worker->around(worker->waitOnce(nextFrame(), "inner")));
    session.frame();
    // The outer routine goes on in the frame in which the inner one ends, without losing one.
    EXPECT_EQ(notes(), "inner@1 ~inner outer@1 ~outer");

    const RoutineHandle outer = worker->start(worker->around(worker->waitOnce(seconds(9), "inner")));
    outer.stop();
    // Stopping a routine that is already over does nothing.
    outer.stop();
    session.frames(2);
    EXPECT_EQ(notes(), "~inner ~outer");

    worker->start(worker->around(worker->fail()));  // an error ends the inner one only
    session.frame();
    EXPECT_EQ(notes(), "outer@4 ~outer");
    EXPECT_TRUE(log::theLog().contains("broken tool"));
}

TEST_F(RoutineTest, whoWaitsForAnotherGoesOnInTheFrameOfItsEnd) {
    const Handle<Worker> other = create("Other")->add<Worker>();
    const RoutineHandle done = other->start(other->waitOnce(nextFrame(), "done"));
    worker->start(worker->after(worker->start(worker->after(done, "second")), "third"));
    session.frame();
    // A chain of waits is worked off within one frame. The finished routine has released its
    // objects before those waiting for it go on.
    EXPECT_EQ(notes(), "done@1 ~done second@1 third@1");

    worker->start(worker->after(other->start(other->waitOnce(seconds(9), "lost")), "afterLost"));
    worker->start(worker->after(other->start(other->fail()), "afterFailed"));
    // Both routines of this object end here, before the next frame, so fail() doesn't get as far
    // as its throw. Those waiting for them go on in frame 2.
    destroy(other->object());
    session.frame();
    EXPECT_EQ(notes(), "~lost afterLost@2 afterFailed@2");
}

TEST_F(RoutineTest, oneThatStopsItselfRunsToItsNextWait) {
    worker->start(worker->stopEverything());
    waitForEver("other");
    session.frames(2);
    EXPECT_EQ(notes(), "~other still here successor@2 ~successor");

    worker->start(worker->hide());
    session.frames(2);
    EXPECT_EQ(notes(), "hidden");
}

TEST_F(RoutineTest, stopsByNameAndLeavesTheOthers) {
    waitForEver("a");
    waitForEver("a");
    const RoutineHandle b = waitForEver("b");
    // Ends every routine of that name, not just the first.
    worker->stopRoutine("a");
    EXPECT_EQ(notes(), "~a ~a");
    EXPECT_TRUE(b.isRunning());
    stopRoutines(worker->object());
    EXPECT_EQ(notes(), "~b");
}

/// What a routine releases may start another one, which then has to end with the owner like any other.
TEST_F(RoutineTest, releasingMayStartAnother) {
    struct Restart {
        Handle<Worker> worker;
        ~Restart() { worker->start(worker->waitOnce(seconds(9), "restarted")); }
    };
    // The worker is a parameter because a coroutine keeps its parameters for as long as it lives;
    // what a lambda captures stays in the lambda instead.
    const auto hold = [](Handle<Worker> worker) -> Routine {
        const Restart restart{worker};
        co_await seconds(9);
    };
    worker->start(hold(worker));
    // start() has run hold to its wait, so Restart exists and starts its successor while being
    // released. That one outlives this call and ends with the object below.
    worker->stopRoutines();
    EXPECT_EQ(notes(), "");
    worker->object().setActive(false);
    EXPECT_EQ(notes(), "~restarted");

    worker->object().setActive(true);
    worker->start(hold(worker));
    destroy(Handle<Component>(worker));  // here it must not start any more
    session.frames(2);
    EXPECT_EQ(notes(), "");
}

TEST_F(RoutineTest, aConditionMayEndOrFailItsOwnRoutine) {
    const auto hide = [this] {
        worker->object().setActive(false);
        return true;
    };
    worker->start(worker->waitOnce(until(hide), "hidden"));
    session.frame();
    // Although the condition returned true, the routine doesn't go on: its object was hidden in
    // the meantime.
    EXPECT_EQ(notes(), "~hidden");

    worker->object().setActive(true);
    worker->start(worker->waitOnce(until([]() -> bool { throw Error("no answer"); }), "failed"));
    session.frame();
    EXPECT_EQ(notes(), "~failed");
    EXPECT_TRUE(log::theLog().contains("no answer"));
}

TEST_F(RoutineTest, theNextStepIsAWholeOne) {
    // One frame is 0.017 s, less than a step of 0.02 s, so the first step comes in the second
    // frame.
    session.frame();
    worker->inStep = [this] { worker->start(worker->waitOnce(nextStep(), "step")); };
    session.frame();
    EXPECT_EQ(notes(), "step@2 ~step");  // begun before the movement of the same step
}

}  // namespace
