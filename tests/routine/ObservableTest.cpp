/*
 * Tests the ways to be told of a change: an Observable, a watched computation, a Broadcast, and
 * messages sorted by type. Listeners write words into the notes, whose order shows who was told
 * and when. As notes() also empties them, each check sees only what happened since the last one.
 */
#include "engine/routine/Observable.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/routine/Messages.h"
#include "tests/routine/Notes.h"

namespace {

using namespace engine;

class ObservableTest : public testing::Test {
protected:
    Session session;
    Handle<SceneObject> owner = create("Owner");

    static std::function<void(const int&)> noting(std::string name) {
        return [name](const int& value) { note(name + std::to_string(value)); };
    }
};

TEST_F(ObservableTest, tellsThePresentValueThenEachChange) {
    Observable<int> health(3);
    Subscription first = health.onChange(kNoOwner, noting("a"));
    health.onChange(owner, noting("b"));
    // Setting an equal value tells nobody, while tell() below repeats the value to all.
    health.set(3);
    health.set(4);
    health.tell();
    EXPECT_EQ(notes(), "a3 b3 a4 b4 a4 b4");

    first.dispose();
    health.set(5);
    destroy(owner);
    health.set(6);
    // A listener whose owner is gone isn't even told the present value.
    health.onChange(owner, noting("c"));
    EXPECT_EQ(notes(), "b5");
}

TEST_F(ObservableTest, watchesAComputedValue) {
    int ammunition = 7;
    watch(
        owner, [&] { return ammunition / 2; }, noting("half"));
    EXPECT_EQ(notes(), "");
    session.frames(2);
    // 7 / 2 and 6 / 2 are both 3 in integers, so this change goes unreported.
    ammunition = 6;
    session.frame();
    ammunition = 2;
    session.frame();
    EXPECT_EQ(notes(), "half3 half1");
}

TEST_F(ObservableTest, aBroadcastOutlivedByItsSubscriptionIsHarmless) {
    auto sender = std::make_unique<Broadcast<int>>();
    Subscription subscription = sender->listen(kNoOwner, [&](const int&) {
        note("last");
        // The broadcast is destroyed in the middle of its own send, yet the second listener still
        // has to get the value.
        sender.reset();
    });
    sender->listen(kNoOwner, noting("also"));
    sender->send(1);
    subscription.dispose();
    EXPECT_EQ(notes(), "last also1");
}

TEST_F(ObservableTest, messagesGoByTheirType) {
    struct Won {
        int battle;
    };
    struct Lost {};
    messages<Won>().listen(owner, [](const Won& won) { note("won" + std::to_string(won.battle)); });
    messages<Lost>().send({});
    messages<Won>().send({5});
    EXPECT_EQ(notes(), "won5");
}

}  // namespace
