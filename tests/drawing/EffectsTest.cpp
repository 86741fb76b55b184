/*
 * Runs particle systems, trails and lines through simulated frames and checks what they hold
 * afterwards. The parameterised fixture repeats its cases with particle movement switched on and
 * off, so emitting, playing and being alive must follow from the clock and not from particles that
 * were really moved. The other fixture keeps movement on, because its cases read positions and
 * counts. Time passes only through the session's frames, so a test sets its values first, lets
 * frames run and then asks. The times below take a frame as a sixtieth of a second.
 */
#include <gtest/gtest.h>

#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/FlatShapes.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace {

using namespace engine;

/// Each test runs as with a window, where particles are moved, and without.
class ParticleTest : public testing::TestWithParam<bool> {
protected:
    ParticleTest() {
        drawing().setMovesParticles(GetParam());
        effect = create("Effect");
        // The object stays inactive while the values are set, so the test's own activation is what
        // starts the effect with them.
        effect->setActive(false);
        smoke = effect->add<ParticleSystem>();
        smoke->duration = 0.5f;
        smoke->loops = false;
        smoke->rate = 60;
        // Emission ends after 0.5 s and the last particle lives 0.25 s at most, so everything is
        // over by 0.75 s. 32 frames (0.53 s) lie between the two moments, and 48 frames (0.8 s)
        // lie beyond both.
        smoke->lifetime = {0.1f, 0.25f};
    }

    Session session;
    Handle<SceneObject> effect;
    Handle<ParticleSystem> smoke;
};
INSTANTIATE_TEST_SUITE_P(seenAndUnseen, ParticleTest, testing::Bool());

TEST_P(ParticleTest, lifeFollowsFromTheClock) {
    effect->setActive(true);
    EXPECT_TRUE(smoke->isEmitting());
    session.frames(32);
    EXPECT_FALSE(smoke->isEmitting());
    EXPECT_TRUE(smoke->isPlaying());  // the last ones still fly
    session.frames(16);
    EXPECT_FALSE(smoke->isPlaying());

    smoke->play();
    EXPECT_TRUE(smoke->isEmitting());
    session.frames(5);
    smoke->stop();
    EXPECT_FALSE(smoke->isEmitting());
    EXPECT_TRUE(smoke->isAlive());
    smoke->clear();
    EXPECT_FALSE(smoke->isAlive());
}

TEST_P(ParticleTest, playAndStopReachTheSystemsBelow) {
    const Handle<ParticleSystem> sparks = create("Sparks", effect)->add<ParticleSystem>();
    sparks->playsOnEnable = smoke->playsOnEnable = false;
    effect->setActive(true);
    EXPECT_FALSE(smoke->isPlaying());
    playParticles(effect);
    EXPECT_TRUE(smoke->isEmitting() && sparks->isEmitting());
    // With false the call stays with this one system, so the child goes on until stopParticles
    // reaches it from the parent.
    smoke->stop(false);
    EXPECT_TRUE(sparks->isEmitting());
    stopParticles(effect);
    EXPECT_FALSE(sparks->isEmitting());
    engine::clock().setTimeScale(0);
    smoke->emit(3);
    session.frames(100);
    EXPECT_TRUE(smoke->isAlive(false));  // stands still with the game
    // An empty handle must be accepted; the test passes if the call returns.
    playParticles(nullptr);
}

TEST_P(ParticleTest, everyActivationStartsAfresh) {
    effect->setActive(true);
    session.frames(10);
    effect->setActive(false);
    EXPECT_FALSE(smoke->isPlaying());
    EXPECT_TRUE(smoke->particles().empty());
    effect->setActive(true);
    EXPECT_TRUE(smoke->isEmitting());
    EXPECT_EQ(smoke->time(), 0);
}

TEST_P(ParticleTest, valuesOfZeroAndBelowAreLegal) {
    smoke->lifetime = {-1, 0};
    // A looping round without length must not keep a frame from ending.
    smoke->duration = 0;
    smoke->rate = -5;
    smoke->loops = true;
    effect->setActive(true);
    session.frames(3);
    smoke->emit(-2);
    smoke->emit(2);
    session.frames(3);
    EXPECT_TRUE(smoke->particles().empty());
}

class EffectsTest : public testing::Test {
protected:
    EffectsTest() { drawing().setMovesParticles(true); }

    Session session;
    std::vector<FlatVertex> corners;
};

TEST_F(EffectsTest, burstsOfAMovedEffectAllShow) {
    const Handle<ParticleSystem> hit = create("Hit")->add<ParticleSystem>();
    hit->playsOnEnable = false;
    // Particles in world space stay where they were emitted when the object moves on. With a point
    // shape and no speed, their x values must be exactly 1, 2 and 3.
    hit->inWorld = true;
    hit->shape = EmitterShape::Point;
    hit->speed = 0;
    hit->stop();
    for (const float x : {1.0f, 2.0f, 3.0f}) {
        hit->object().setPosition({x, 0, 0});
        hit->emit(1);
    }
    ASSERT_EQ(hit->particles().size(), 3u);
    for (int i = 0; i < 3; ++i) EXPECT_FLOAT_EQ(hit->particles()[std::size_t(i)].position.x, float(i + 1));
}

TEST_F(EffectsTest, ratesAndBurstsFillEachRound) {
    const Handle<ParticleSystem> system = create("System")->add<ParticleSystem>();
    // After 58 frames (0.97 s) the rate has given about 9.7 particles and the bursts 5 + 7,
    // together about 22; the second round doubles that to 44. A lifetime of 100 s keeps them all
    // until the limit of 50 is reached.
    system->duration = 1;
    system->rate = 10;
    system->bursts = {{0, 5}, {0.5f, 7}};
    system->lifetime = 100;
    session.frames(58);
    EXPECT_NEAR(int(system->particles().size()), 22, 1);
    session.frames(60);
    EXPECT_NEAR(int(system->particles().size()), 44, 1);
    system->maxCount = 50;
    session.frames(120);
    EXPECT_EQ(system->particles().size(), 50u);
}

TEST_F(EffectsTest, aTrailIsEmptyAfterClear) {
    const Handle<TrailRenderer> trail = create("Bullet")->add<TrailRenderer>();
    trail->time = 0.5f;
    // Ten frames take less than the trail's 0.5 s, so no point has aged away yet.
    for (int i = 0; i < 10; ++i) {
        trail->object().move({0, 0, 1});
        session.frame();
    }
    EXPECT_EQ(trail->points().size(), 10u);
    // The jump is followed by clear, so the next frame starts with a single point at the new place
    // instead of a band across the gap.
    trail->object().setPosition({100, 0, 0});
    trail->clear();
    session.frame();
    EXPECT_EQ(trail->points().size(), 1u);
    trail->emits = false;
    session.frames(40);
    EXPECT_TRUE(trail->points().empty());
}

TEST_F(EffectsTest, aLineKeepsPointsThatAreNotWritten) {
    const Handle<LineRenderer> line = create("Line")->add<LineRenderer>();
    line->setCount(3);
    line->setPoint(1, {0, 0, 5});
    line->setPoint(7, {1, 1, 1});  // beyond the count
    line->setCount(2);
    EXPECT_EQ(line->point(1), (Vector3{0, 0, 5}));
    line->setStartColor({1, 0, 0, 0.5f});
    EXPECT_FLOAT_EQ(line->startColor().a, 0.5f);
    EXPECT_EQ(line->endColor(), Color::white());

    const Handle<Camera> camera = create("Eye")->add<Camera>();
    camera->object().setPosition({0, 10, 0});
    line->width = 2;
    addFlatShapes(*line, FlatView(*camera), corners);
    ASSERT_EQ(corners.size(), 4u);
    // The edge is 0.2 long although width is 2, so width acts as a factor here and is not the
    // breadth itself.
    EXPECT_NEAR(distance(corners[0].position, corners[3].position), 0.2f, 1e-5f);
    EXPECT_NEAR(corners[0].position.y, 0, 1e-5f);  // its flat side looks up to the camera

    line->setCount(0);
    corners.clear();
    addFlatShapes(*line, FlatView(*camera), corners);
    EXPECT_TRUE(corners.empty());
}

}  // namespace
