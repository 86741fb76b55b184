/*
 * Checks how answers of slow work reach the game. begin() reserves a place, finish() may fill it
 * from another thread, and answer() queues a callback directly; the callbacks run inside
 * session.frame(), in the order of their places.
 */
#include "engine/device/Deliveries.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

TEST(Deliveries, AnswersComeInTheOrderOfAsking) {
    Session session;
    std::string order;
    const auto note = [&order](char mark) { return [&order, mark] { order += mark; }; };

    const Deliveries::Work slow = deliveries().begin();
    const Deliveries::Work quick = deliveries().begin();
    deliveries().answer(nullptr, note('c'));
    std::thread worker([&, &all = deliveries()] {
        all.finish(quick, note('b'));
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        all.finish(slow, note('a'));
    });
    // Nothing may run before the frame. The frame then waits for the slow work, which ends about
    // 50 ms later, because its place comes first.
    EXPECT_EQ(order, "");
    session.frame();
    EXPECT_EQ(order, "abc");
    worker.join();
}

TEST(Deliveries, AnAnswerNeverComesInTheFrameOfItsAsking) {
    Session session;
    int answers = 0;
    std::function<void()> again = [&] {
        ++answers;
        // An answer asked for here must wait for the next frame, and the error below must not stop
        // it.
        deliveries().answer(nullptr, again);
        throw Error("stays alone");
    };
    deliveries().answer(nullptr, again);
    session.frames(3);
    EXPECT_EQ(answers, 3);
}

TEST(Deliveries, DelaysCountFramesWhateverTheTimeScale) {
    Session session;
    session.frames(7);
    clock().setTimeScale(0);
    bool done = false;
    deliveries().answer(
        nullptr, [&] { done = true; }, 2);
    // A delay of 2 seconds is 120 frames at 60 a second, so 119 are still too few.
    session.frames(119);
    EXPECT_FALSE(done);
    session.frame();
    EXPECT_TRUE(done);
}

TEST(Deliveries, NobodyAnswersTheDead) {
    Session session;
    const Handle<SceneObject> hidden = create("hidden"), gone = create("gone");
    std::string order;
    deliveries().answer(hidden, [&] { order += "hidden "; });
    deliveries().answer(gone, [&] { order += "gone "; });
    const Deliveries::Work abandoned = deliveries().begin();
    // An inactive object still gets its answer; a destroyed one does not, and finish() after
    // abandon() is ignored.
    hidden->setActive(false);
    destroy(gone);
    deliveries().abandon(abandoned);
    deliveries().finish(abandoned, [&] { order += "abandoned"; });
    session.frame();
    EXPECT_EQ(order, "hidden ");
}

}  // namespace
}  // namespace engine
