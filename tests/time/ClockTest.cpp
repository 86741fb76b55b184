/*
 * Runs a session frame by frame and compares the global clock with what a component recorded in
 * its own step and frame callbacks.
 */
#include "engine/time/Clock.h"

#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

class Metronome : public Component {
public:
    void step() override {
        ++steps;
        stepTime = engine::clock().deltaTime();
    }
    void frame() override { frameTime = engine::clock().deltaTime(); }
    int steps = 0;
    // The start value -1 can't be mistaken for the 0 that a stopped clock reports.
    float stepTime = -1, frameTime = -1;
};
DESCRIBE(Metronome, Component) {}

TEST(Clock, theTimeScaleHoldsFromTheNextFrameOn) {
    Session session;
    const Handle<Metronome> metronome = create("M")->add<Metronome>();
    session.frames(60);
    EXPECT_EQ(engine::clock().time(), 1);
    // Sixty frames make one second, and 50 steps of 0.02 s fill it.
    EXPECT_EQ(metronome->steps, 50);
    EXPECT_EQ(metronome->stepTime, 0.02f);

    const float before = engine::clock().deltaTime();
    engine::clock().setTimeScale(0);
    // The running frame keeps its delta; scale 0 takes hold with the next one, while real time
    // goes on.
    EXPECT_EQ(engine::clock().deltaTime(), before);
    session.frames(60);
    EXPECT_EQ(engine::clock().time(), 1);
    EXPECT_EQ(engine::clock().realTime(), 2);
    EXPECT_EQ(metronome->frameTime, 0);
    EXPECT_EQ(metronome->steps, 50);
}

TEST(Clock, stepsWithoutLengthNeverCome) {
    Session session;
    const Handle<Metronome> metronome = create("M")->add<Metronome>();
    engine::clock().setStepLength(0);
    session.frames(3);
    EXPECT_EQ(metronome->steps, 0);
}

}  // namespace
