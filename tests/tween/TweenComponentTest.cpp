/*
 * Checks the component that tweens one property of its object, here mostly the x position. With 6
 * units in 0.1 s it moves one unit a frame, so x counts the frames played. Its finished event
 * notes the frame number, which shows when a run ended.
 */
#include "engine/tween/TweenComponent.h"

#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "tests/routine/Notes.h"

namespace {

using namespace engine;

class TweenComponentTest : public testing::Test {
protected:
    Session session;
    Handle<SceneObject> object = create("Arrow");
    Handle<TweenComponent> tween = tweenComponent(*object, TweenedProperty::Position);
    void SetUp() override {
        tween->to = {6, 0, 0, 0};
        tween->duration = 0.1f;
        tween->finished.add([] { noteFrame("finished"); });
    }
    float x() const { return object->localPosition().x; }
};

// The first five frames outlast the delay, yet x stays 0: it plays only once told to. After that
// come 3 frames of delay, 2 of motion, 5 hidden ones that don't count, and the last 4, which makes
// 19.
TEST_F(TweenComponentTest, runsWhileEnabledAndActive) {
    EXPECT_EQ(tweenComponent(*object, TweenedProperty::Position), tween);
    tween->delay = 0.05f;
    session.frames(5);
    EXPECT_EQ(x(), 0);
    engine::clock().setTimeScale(0);  // it follows the real time unless told
    tween->playForward();
    session.frames(5);
    EXPECT_NEAR(x(), 2, 1e-3);
    object->setActive(false);
    session.frames(5);
    object->setActive(true);
    session.frames(4);
    EXPECT_EQ(x(), 6);
    EXPECT_FALSE(tween->isEnabled());
    EXPECT_EQ(notes(), "finished@19");
}

// After a backward run, reset() goes to where such a run begins, so x jumps from 0 to 6. Back and
// forth, 9 frames are 6 out and 3 back, which leaves 3.
TEST_F(TweenComponentTest, directionsAndReset) {
    tween->playForward();
    session.frames(2);
    tween->turnRound();
    session.frame();
    EXPECT_NEAR(x(), 1, 1e-3);
    session.frame();
    EXPECT_EQ(notes(), "finished@4");
    tween->playBackward();  // ends once more at once
    session.frame();
    EXPECT_EQ(notes(), "finished@5");
    tween->reset();
    EXPECT_EQ(x(), 6);
    tween->playBackward();
    session.frames(6);
    EXPECT_EQ(x(), 0);

    tween->style = TweenStyle::BackAndForth;
    tween->playForward();
    session.frames(9);
    EXPECT_NEAR(x(), 3, 1e-3);
    tween->style = TweenStyle::Loop;
    tween->reset();
    tween->playForward();
    notes();
    session.frames(9);
    EXPECT_EQ(notes(), "");
    EXPECT_TRUE(tween->isEnabled());
}

// The result is the delay plus the duration of what was started: 0.2 + 0.3 = 0.5 for group 2. The
// starting scale is applied at once, even on a hidden object and before the delay. stopAllTweens()
// doesn't reach the component, so x still arrives at 6.
TEST_F(TweenComponentTest, playedTogetherByGroup) {
    const Handle<SceneObject> hidden = create("Hidden", object);
    const Handle<TweenComponent> scale = tweenComponent(*hidden, TweenedProperty::Scale);
    scale->from = {5, 5, 5, 0};
    scale->duration = 0.3f;
    scale->delay = 0.2f;
    scale->group = 2;
    hidden->setActive(false);
    EXPECT_FLOAT_EQ(playTweens(*object), 0.1f);
    EXPECT_FLOAT_EQ(playTweens(*object, 2, Include::Inactive), 0.5f);
    EXPECT_EQ(hidden->localScale(), Vector3(5, 5, 5));
    stopAllTweens();
    session.frames(9);
    EXPECT_EQ(x(), 6);
}

}  // namespace
