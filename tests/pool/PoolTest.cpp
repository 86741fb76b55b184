/*
 * Follows copies of one template through a Pool: taken, given back, used again, reset and
 * destroyed. The component Spark notes its callbacks, and notes() returns that log and empties it,
 * so each comparison covers what happened since the last reading. A bare call of notes() drops
 * entries that do not matter to the test. Delays of 0.05 run out on the third frame of the
 * session, which is why the frame counts are 2, 3 and 5.
 */
#include "engine/pool/Pool.h"

#include <gtest/gtest.h>

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/TimedReturn.h"
#include "engine/routine/Timers.h"
#include "engine/tween/Tween.h"
#include "tests/routine/Notes.h"

namespace {

using namespace engine;

// Notes the x position while being enabled, which shows that a copy is already placed when its
// callback runs. The hook whenDisabled lets a test call the pool from inside the callback.
class Spark : public Component {
public:
    int power = 1;
    std::function<void()> whenDisabled;
    void created() override { note("created"); }
    void enabled() override { note("enabled" + std::to_string(int(object().position().x))); }
    void disabled() override {
        note("disabled");
        if (whenDisabled) whenDisabled();
    }
};
DESCRIBE(Spark, Component) {
    FIELDS(power);
}

// Members are built in order, so session has to come first: the pool and the template are created
// in its world. Spark on the template itself notes nothing.
class PoolTest : public testing::Test {
protected:
    Session session;
    Handle<Pool> pool = create("Effects")->add<Pool>();
    Handle<SceneObject> spark = world().createTemplate("Spark");
    void SetUp() override {
        spark->add<Spark>();
        spark->setLocalScale({2, 2, 2});
        spark->setLocalPosition({4, 0, 0});
    }
    Handle<SceneObject> node() { return pool->object(); }
};

TEST_F(PoolTest, usesTheCopyThatWasFreeLongestAgain) {
    const Handle<SceneObject> a = pool->take(spark, {1, 0, 0}), b = pool->take(spark);
    EXPECT_EQ(notes(), "created enabled1 created enabled4");
    EXPECT_EQ(a->name(), "Spark(Clone)");
    a->component<Spark>()->power = 9;
    a->setLocalScale({7, 7, 7});
    // b goes back first and has been free longest, so it comes out first below although a was made
    // earlier.
    pool->giveBack(b);
    pool->giveBack(a);
    EXPECT_EQ(notes(), "disabled disabled");
    EXPECT_EQ(a->parent(), node());

    const Handle<SceneObject> hand = create("Hand");
    hand->setPosition({10, 0, 0});
    EXPECT_EQ(pool->take(spark, hand), b);
    EXPECT_EQ(pool->takeInactive(spark), a);
    // The hand is at 10 and the template's local offset is 4, hence 14. Taking a inactive notes
    // nothing.
    EXPECT_EQ(notes(), "enabled14");
    // The pool restores the transform from the template but not the fields of components. Whoever
    // changes such a field has to reset it.
    EXPECT_EQ(a->component<Spark>()->power, 9);
    EXPECT_EQ(a->localScale(), Vector3(2, 2, 2));
    EXPECT_EQ(a->position(), Vector3(4, 0, 0));
    EXPECT_FALSE(pool->take(Handle<SceneObject>()));
}

TEST_F(PoolTest, takesBackOnlyItsOwnAndOnlyOnce) {
    const Handle<SceneObject> copy = pool->take(spark), stranger = create("Stranger");
    EXPECT_FALSE(pool->giveBack(stranger));
    EXPECT_TRUE(stranger->isActive());
    // Gives the copy back again while the first return is still disabling it. Both calls succeed,
    // but the copy may enter the free list once; otherwise the two takes below would hand out the
    // same object.
    copy->component<Spark>()->whenDisabled = [&] { EXPECT_TRUE(pool->giveBack(copy)); };
    EXPECT_TRUE(pool->giveBack(copy));
    EXPECT_TRUE(pool->giveBack(copy));
    copy->component<Spark>()->whenDisabled = nullptr;
    EXPECT_FALSE(pool->isOut(copy));
    EXPECT_EQ(pool->take(spark), copy);
    EXPECT_FALSE(pool->take(spark) == copy);
}

TEST_F(PoolTest, forgetsCopiesThatOthersDestroy) {
    const Handle<SceneObject> zombie = create("Zombie");
    const Handle<SceneObject> lost = pool->take(spark, zombie), out = pool->take(spark),
                              left = pool->take(spark);
    // Stays under the zombie instead of moving to the pool, so destroying the zombie takes this
    // free copy along.
    EXPECT_TRUE(pool->giveBackInPlace(lost));
    EXPECT_EQ(lost->parent(), zombie);
    destroy(zombie);
    destroy(out);
    // A destroyed copy still counts as the pool's own and gives true, though it is no longer
    // listed as out.
    EXPECT_TRUE(pool->giveBack(out));
    EXPECT_EQ(pool->copiesOut(), (List<Handle<SceneObject>>{left}));
    session.frame();  // releases their memory
    const Handle<SceneObject> fresh = pool->take(spark);
    EXPECT_TRUE(fresh);
    EXPECT_EQ(pool->copiesOut(), (List<Handle<SceneObject>>{left, fresh}));
    pool->giveBackAll();
    // All copies go back in the order they were taken, so left is free longest.
    EXPECT_EQ(pool->take(spark), left);
}

TEST_F(PoolTest, nothingOfOneLifeReachesTheNext) {
    const Handle<SceneObject> copy = pool->take(spark);
    const Handle<SceneObject> free = copy;
    // Starts five things that outlast the return: a timed return, a timer, a frame callback, a
    // tween and a timed destruction.
    pool->giveBackAfter(copy, 0.05f);
    after(copy, seconds(0.05f), [] { note("late timer"); });
    each(copy->component<Spark>(), Moment::Frame, [] { note("stream"); });
    tweenLocalPosition(copy, {9, 9, 9}, 0.05f).onEnd([] { note("tween ended"); });
    destroyAfter(copy, 0.05f);
    pool->giveBack(copy);
    notes();
    EXPECT_EQ(pool->take(spark), free);
    // The tween ends during the take, before the copy is enabled, so its last callback cannot
    // disturb the new life.
    EXPECT_EQ(notes(), "tween ended enabled4");
    session.frames(5);
    EXPECT_TRUE(pool->isOut(copy));
    EXPECT_EQ(copy->localPosition(), Vector3(4, 0, 0));
    // The timer, the return and the destruction are gone after five frames, but the frame callback
    // on the component carries on, once a frame.
    EXPECT_EQ(notes(), "stream stream stream stream stream");

    engine::clock().setTimeScale(0);
    // The last argument makes the delay run in real time; with the time scale at 0 it would
    // otherwise never end.
    pool->giveBackAfter(copy, 0.05f, true);
    session.frames(2);
    EXPECT_TRUE(copy->isActive());
    session.frame();
    EXPECT_FALSE(copy->isActive());
}

TEST_F(PoolTest, preparesAndDestroysCopies) {
    pool->numbersCopies = true;
    pool->prepare(spark, 3);
    EXPECT_EQ(node()->childCount(), 3);
    EXPECT_FALSE(node()->child(0)->isActive());
    notes();
    const Handle<SceneObject> first = pool->take(spark);
    EXPECT_EQ(first->name(), "Spark(Clone)1");
    // Without a created entry this shows that a prepared copy was used.
    EXPECT_EQ(notes(), "enabled4");
    pool->destroyCopies();
    EXPECT_EQ(node()->childCount(), 0);
    // Copies that are out are destroyed as well, and their handles become empty.
    EXPECT_FALSE(first);
    EXPECT_TRUE(pool->take(spark));
}

TEST_F(PoolTest, copiesGoWithTheirTemplate) {
    const Handle<SceneObject> out = pool->take(spark), free = pool->take(spark);
    pool->giveBack(free);
    // Free copies go by the next frame. One that is out lives on until it is given back, and then
    // is destroyed instead of kept.
    world().release(*spark);
    session.frame();
    EXPECT_FALSE(free);
    EXPECT_TRUE(out);
    pool->giveBack(out);
    EXPECT_FALSE(out);
    EXPECT_FALSE(pool->take(spark));
}

TEST_F(PoolTest, isFoundByName) {
    EXPECT_EQ(Pool::named("Effects"), pool);
    // Until poolName is set, the name of the object serves; afterwards the old name finds nothing.
    pool->poolName = "TrailEffect";
    EXPECT_EQ(Pool::named("TrailEffect"), pool);
    EXPECT_FALSE(Pool::named("Effects"));
    destroy(node());
    EXPECT_FALSE(Pool::named("TrailEffect"));
}

TEST_F(PoolTest, aCopyCanReturnByItself) {
    spark->add<TimedReturn>()->lifetime = 0.05f;
    const Handle<SceneObject> copy = pool->take(spark);
    session.frames(3);
    EXPECT_FALSE(pool->isOut(copy));
    EXPECT_TRUE(copy);
    EXPECT_EQ(pool->take(spark), copy);
    // Two frames are fewer than the lifetime, so the time must have started anew with this take.
    session.frames(2);
    EXPECT_TRUE(pool->isOut(copy));
    // Made by the world and not by the pool, so there is nowhere to return to: after three frames
    // it is destroyed.
    const Handle<SceneObject> free = world().copy(spark);
    session.frame();
    EXPECT_FALSE(pool->isOut(copy));
    session.frames(2);
    EXPECT_FALSE(free);
}

}  // namespace
