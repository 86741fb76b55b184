/*
 * Tests tasks, which carry a result or an error to whoever waits, and Steps, which play actions in
 * sequence. answer() stands for any slow question: it waits, then returns its text or throws for
 * "wrong". A result can be received by a callback through then() or by a routine that awaits the
 * task, and both are tied to the life of asker. Notes carry the frame number, so most checks cover
 * the order and the time at once.
 */
#include "engine/routine/Task.h"

#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/routine/Steps.h"
#include "tests/routine/Notes.h"

namespace {

using namespace engine;

class Asker : public Component {
public:
    Routine ask(Task<std::string> question) {
        note(co_await question);
        noteFrame("asked");
    }
};
DESCRIBE(Asker, Component) {}

Task<std::string> answer(std::string text, Wait wait) {
    // Writes "~" and the text when the task releases its objects, which comes before the result is
    // handed on, and also when it is stopped.
    const NotesEnd end{text};
    co_await wait;
    if (text == "wrong") throw Error("wrong answer");
    co_return text;
}

class TaskTest : public testing::Test {
protected:
    Session session;
    Handle<Asker> asker = create("Asker")->add<Asker>();

    void listen(const Task<std::string>& task) {
        task.then(
            asker, [](const std::string& text) { noteFrame("got:" + text); },
            [](const std::exception& error) { noteFrame(error.what()); });
    }
};

TEST_F(TaskTest, isOverWithinTheCallWhenItNeverWaits) {
    // frames(0) doesn't wait, so the task is over before anyone can listen; then() has to deliver
    // at once, still in frame 0.
    const Task<std::string> task = answer("now", frames(0));
    EXPECT_TRUE(task.isOver());
    EXPECT_EQ(task.result(), "now");
    listen(task);
    EXPECT_EQ(notes(), "~now got:now@0");
}

TEST_F(TaskTest, handsItsResultToWhoeverWaits) {
    const Task<std::string> task = answer("yes", seconds(0.05f));
    listen(task);
    asker->start(asker->ask(task));
    session.frames(3);
    EXPECT_EQ(notes(), "~yes got:yes@3 yes asked@3");
}

TEST_F(TaskTest, anErrorGoesToWhoeverWaitsElseToTheLog) {
    // Emptied first so that the count of errors below speaks of this task alone.
    log::theLog().clear();
    listen(answer("wrong", nextFrame()));
    session.frame();
    EXPECT_EQ(notes(), "~wrong wrong answer@1");
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 0);

    answer("wrong", nextFrame());
    session.frame();
    EXPECT_TRUE(log::theLog().contains("wrong answer"));

    // What the receiver does wrong is no error of the task.
    answer("right", nextFrame())
        .then(
            asker, [](const std::string&) { throw Error("dropped it"); },
            [](const std::exception&) { note("never"); });
    session.frame();
    EXPECT_EQ(notes(), "~wrong ~right");
    EXPECT_TRUE(log::theLog().contains("dropped it"));
}

TEST_F(TaskTest, stopsWithItsReceiverAndDeliversNothing) {
    Subscription subscription =
        answer("a", seconds(9)).then(kNoOwner, [](const std::string&) { note("never"); });
    // Ends the task itself, not only the delivery: "~a" is written long before the 9 s are over.
    // The second call has no effect.
    subscription.dispose();
    subscription.dispose();
    EXPECT_EQ(notes(), "~a");

    listen(answer("b", seconds(0.05f)));
    const Task<std::string> bound = answer("c", seconds(0.05f)).boundTo(asker);
    destroy(asker->object());
    EXPECT_TRUE(bound.isOver());
    // A stopped task has no result, and asking for it throws.
    EXPECT_THROW(bound.result(), TaskStopped);
    session.frames(9);
    EXPECT_EQ(notes(), "~b ~c");
}

TEST_F(TaskTest, timeOutIsAnErrorAndALateResultIsDropped) {
    // At half speed 0.05 s take 6 frames and the limit of 0.1 s takes 12, so the limit follows the
    // game's time too. The late task is stopped before the error is reported.
    engine::clock().setTimeScale(0.5f);
    listen(withTimeOut(answer("soon", seconds(0.05f)), 1));
    listen(withTimeOut(answer("late", seconds(9)), 0.1f));
    session.frames(20);
    EXPECT_EQ(notes(), "~soon got:soon@6 ~late there was no answer in time@12");
}

TEST_F(TaskTest, stepsFollowEachOther) {
    const Signal tapped;
    Steps steps;
    steps.call([] { noteFrame("begin"); })
        .wait(seconds(0.05f))
        .run([=] {
            // The step captures the signal by copy, yet completing the original below ends this
            // wait, so copies share their state.
            return all({waitFor(seconds(0.05f)), waitFor(tapped)});
        })
        .run(asker,
             []() -> Routine {
                 noteFrame("routine");
                 co_await nextFrame();
             })
        .add(Steps().call([] { noteFrame("end"); }));
    session.frame();
    // Building the steps runs none of them; only play() does.
    EXPECT_EQ(notes(), "");

    steps.play().then(asker, [] { noteFrame("done"); });
    session.frames(9);
    EXPECT_EQ(notes(), "begin@1");
    // Frame 10 is over by now. The time had run out by frame 7, and the signal was all that was
    // missing.
    tapped.complete();
    session.frames(9);
    EXPECT_EQ(notes(), "routine@11 end@12 done@12");

    steps.play();  // the signal is seen as completed
    session.frames(9);
    // From frame 19 the two waits of 3 frames each lead to 25, and the routine's own frame to 26.
    EXPECT_EQ(notes(), "begin@19 routine@25 end@26");
}

TEST_F(TaskTest, stepsCanEndEarlyOrFail) {
    bool isOpen = true;
    Steps steps;
    steps.run([] { return waitFor(seconds(9)); }).call([] { note("never"); }).endWhen([&] {
        return !isOpen;
    });
    steps.play().then(asker, [] { noteFrame("done"); });
    session.frame();
    isOpen = false;
    session.frame();
    EXPECT_EQ(notes(), "done@2");
    steps.play().then(asker, [] { noteFrame("done"); });
    // The condition holds from the start this time, so the steps are over within play().
    EXPECT_EQ(notes(), "done@2");

    const Handle<SceneObject> screen = create("Screen");
    Steps failing;
    failing.run(screen, []() -> Routine { co_await seconds(9); }).call([] { note("never"); });
    failing.play().then(
        asker, [] { note("never"); }, [](const std::exception&) { noteFrame("failed"); });
    // Without its owner the routine can't finish, which counts as a failure of the steps and not
    // as their end.
    destroy(screen);
    session.frame();
    EXPECT_EQ(notes(), "failed@3");
}

}  // namespace
