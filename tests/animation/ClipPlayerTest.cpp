/*
 * Drives a ClipPlayer, which plays single clips without a controller, and reads the result from
 * the x of a hand, from a witness component that notes events, and from the player's own state.
 * addClip registers a clip with both the content and the player, and play then finds it by name.
 * Play shows the first pose at once, while time, fades and events advance with session frames of
 * 1/60 s. Settings such as speed, layer and wrap mode belong to the player's state of a clip, not
 * to the clip itself.
 */
#include "engine/animation/ClipPlayer.h"

#include <gtest/gtest.h>

#include "engine/animation/ClipBuilder.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "tests/animation/Witness.h"

namespace {

using namespace engine;

/// A body with a hand that clips move along x.
class ClipPlayerTest : public testing::Test {
protected:
    ClipPlayerTest() {
        body = create("Body");
        hand = create("Hand", body);
        witness = body->add<Witness>();
        player = body->add<ClipPlayer>();
    }

    /// Moves the hand from one place to the other in the given time.
    AnimationClip& addClip(std::string name, float seconds, float from, float to,
                           WrapMode wrap = WrapMode::Default) {
        ClipBuilder clip(name);
        // Two keys make a straight line, so x tells the time: from 2 to 3 in 0.5 s, 15 frames give
        // 2.5.
        clip.wrap(wrap).position("Hand", {{0, {from, 0, 0}}, {seconds, {to, 0, 0}}});
        AnimationClip& made = content.add(clip.make());
        player->add(made);
        return made;
    }
    float handX() const { return hand->localPosition().x; }

    Session session;
    TestContent content;
    Handle<SceneObject> body, hand;
    Handle<Witness> witness;
    Handle<ClipPlayer> player;
};

TEST_F(ClipPlayerTest, playsOnceAndKeepsTheLastPose) {
    addClip("Reach", 0.5f, 2, 3);
    EXPECT_FALSE(player->isPlaying("Reach"));
    EXPECT_FALSE(player->play("Nothing"));

    EXPECT_TRUE(player->play("Reach"));
    EXPECT_EQ(handX(), 2);  // at once
    session.frames(15);
    EXPECT_NEAR(handX(), 2.5f, 1e-4f);
    EXPECT_TRUE(player->isPlaying());
    // 31 frames in all, one more than the clip of 0.5 s needs.
    session.frames(16);
    EXPECT_EQ(handX(), 3);
    EXPECT_FALSE(player->isPlaying());

    // It is back at its start, and what is written there before the next play holds.
    player->state("Reach")->setTime(0.25f);
    player->play("Reach");
    EXPECT_EQ(handX(), 2.5f);
}

TEST_F(ClipPlayerTest, wrapModesOfStatePlayerAndClip) {
    addClip("Idle", 0.1f, 0, 1, WrapMode::Loop);
    addClip("Shot", 0.1f, 0, 1);
    const auto runsOn = [&](const char* name) {
        player->play(name);
        // 20 frames are more than three lengths of these clips, so whatever still plays is
        // looping.
        session.frames(20);
        return player->isPlaying(name);
    };
    EXPECT_TRUE(runsOn("Idle"));
    EXPECT_FALSE(runsOn("Shot"));
    // Shot was built with the default mode, which leaves the choice to the player; a mode set on
    // the state overrides both.
    player->wrap = WrapMode::Loop;
    EXPECT_TRUE(runsOn("Shot"));
    player->state("Shot")->setWrap(WrapMode::Once);
    EXPECT_FALSE(runsOn("Shot"));
    EXPECT_EQ(player->state("Idle")->wrap(), WrapMode::Loop);  // nothing set: reads as the clip's own
}

TEST_F(ClipPlayerTest, crossFadesAndLayers) {
    addClip("Low", 1, 0, 0, WrapMode::Loop);
    addClip("High", 1, 4, 4, WrapMode::Loop);
    player->play("Low");
    player->crossFade("High", 0.5f);
    // 15 of the fade's 30 frames, so the hand is halfway between 0 and 4.
    session.frames(15);
    EXPECT_NEAR(handX(), 2, 0.01f);
    session.frames(16);
    EXPECT_EQ(handX(), 4);
    EXPECT_FALSE(player->isPlaying("Low"));

    // A higher layer covers the lower one, which plays on beneath.
    addClip("Aim", 0.2f, 9, 9);
    player->state("Aim")->layer = 1;
    player->play("Aim");
    session.frame();
    EXPECT_EQ(handX(), 9);
    EXPECT_TRUE(player->isPlaying("High"));
    // Aim lasts 12 frames and uncovers the layer below when it ends.
    session.frames(15);
    EXPECT_EQ(handX(), 4);
}

TEST_F(ClipPlayerTest, queuedRunsStartAnewOrWait) {
    addClip("Shot", 0.5f, 0, 1);
    player->play("Shot");
    session.frames(15);
    // Queue::Now begins a second run at once, beside the state of the first, with a handle and a
    // speed of its own.
    const Handle<ClipState> second = player->crossFadeQueued("Shot", 0, ClipPlayer::Queue::Now);
    second->speed = 2;
    session.frame();
    // At double speed one frame covers 2/60 s of a clip of 0.5 s, which is 2/30 of the way.
    EXPECT_NEAR(handX(), 2 / 30.0f, 1e-4f);
    EXPECT_TRUE(player->isPlaying("Shot"));

    addClip("Idle", 0.1f, 5, 5);
    // Without Queue::Now it waits until the run before it is over: 15 frames at double speed, of
    // which 1 + 5 have passed at the next check.
    player->crossFadeQueued("Idle", 0);
    session.frames(5);
    EXPECT_FALSE(player->isPlaying("Idle"));
    session.frames(12);
    // The state of a queued run is gone once it has played, and the handle reads as empty.
    EXPECT_FALSE(second);
    EXPECT_EQ(handX(), 5);
    session.frames(10);
    EXPECT_FALSE(player->isPlaying());
}

TEST_F(ClipPlayerTest, eventsFireOncePerPassAndInOrder) {
    // 0.095 s is 5.7 frames, so a pass ends between two frames and a frame may hold the end of one
    // and the start of the next.
    AnimationClip& clip = addClip("Walk", 0.095f, 0, 1, WrapMode::Loop);
    clip.addEvent(0.095f, "OnEnd");
    clip.addEvent(0.05f, "OnStep", std::int64_t(2));
    // A time before the clip counts as its start. The events are also added out of order, and an
    // event without a receiver is passed over.
    clip.addEvent(-1, "OnHit");
    clip.addEvent(0.05f, "NobodyHasThis");
    player->play("Walk");
    session.frame();
    EXPECT_EQ(witness->take(), "OnHit");
    session.frames(5);
    EXPECT_EQ(witness->take(), "OnStep2 OnEnd OnHit");

    // 11.4 / 60 = 0.19 s, exactly twice the clip's length.
    player->state("Walk")->speed = 11.4f;  // two passes in a frame
    session.frame();
    EXPECT_EQ(witness->take(), "OnStep2 OnEnd OnHit OnStep2 OnEnd OnHit");

    player->state("Walk")->speed = 0;
    session.frames(10);
    EXPECT_EQ(witness->take(), "");
}

TEST_F(ClipPlayerTest, anEventMayRestartItsOwnClip) {
    AnimationClip& clip = addClip("Reload", 0.095f, 0, 1);
    clip.addEvent(0.095f, "OnEnd");
    witness->then = [&] {
        // The clip still counts as playing while its last event is delivered, and the restart
        // asked for here must not be undone when the old run is closed.
        EXPECT_TRUE(player->isPlaying("Reload"));
        player->play("Reload");
    };
    player->play("Reload");
    // A run takes 6 frames, so five of them fit into 32.
    session.frames(32);
    EXPECT_EQ(witness->take(), "OnEnd OnEnd OnEnd OnEnd OnEnd");
}

TEST_F(ClipPlayerTest, anActionAlwaysEnds) {
    log::theLog().clear();
    // The clip promises OnEnd but has no such event; the player then raises it at the end of the
    // clip and logs an error.
    addClip("Throw", 0.2f, 0, 1).setEnding("OnEnd");
    player->play("Throw");
    session.frames(20);
    EXPECT_EQ(witness->take(), "OnEnd");
    EXPECT_EQ(log::theLog().count(Log::Level::Error), 1);

    player->play("Throw");
    session.frames(5);
    player->stop();  // interrupted: whoever did it knows
    session.frames(20);
    EXPECT_EQ(witness->take(), "");
}

TEST_F(ClipPlayerTest, deactivationStopsAndActivationPlaysTheDefault) {
    addClip("Show", 0.5f, 1, 2);
    player->defaultClip = content.clip("Show");
    body->setActive(false);
    // Accepted while the object is inactive.
    EXPECT_EQ(player->play("Show"), true);
    body->setActive(true);
    session.frames(10);
    // Disabling holds the clip at its time, whereas deactivating the object stops it.
    player->setEnabled(false);
    session.frames(40);
    EXPECT_NEAR(player->state("Show")->time(), 10 / 60.0f, 1e-4f);  // frozen

    body->setActive(false);  // also while it is off itself
    EXPECT_FALSE(player->isPlaying());
    player->setEnabled(true);
    body->setActive(true);
    // The default clip starts from its beginning, and its first pose shows without a frame.
    EXPECT_EQ(handX(), 1);
    EXPECT_TRUE(player->isPlaying("Show"));
}

TEST_F(ClipPlayerTest, animatesFlagsAndDeclaredFields) {
    ClipBuilder clip("Glow");
    clip.flag("Hand", "active", {{0, true}, {0.1f, false}})
        .flag("", "Witness.isLit", {{0, false}, {0.04f, true}})
        .value("", "Witness.glow", {{0, 0}, {0.1f, 1}})
        .value("", "Witness.level", {{0, 0}, {0.1f, 10}})
        .value("", "Witness.color.a", {{0, 1}, {0.1f, 0}})
        .value("", "Witness.power", {{0, 0}, {0.06f, 0}, {0.1f, 3}})
        .position("Missing/Path", {{0, {}}});
    player->add(content.add(clip.make()));
    player->play("Glow");
    EXPECT_TRUE(hand->isActive());
    session.frames(3);
    // Three frames are 0.05 s, half of most of these curves: 0.5 for glow, 5 for level and 0.5 for
    // the alpha, with the red untouched.
    EXPECT_NEAR(witness->glow, 0.5f, 1e-4f);
    EXPECT_EQ(witness->level, 5);
    EXPECT_TRUE(witness->isLit);
    EXPECT_EQ(witness->color, Color::red().withAlpha(0.5f));
    // Power stays 0 up to 0.06 s, and a value equal to the present one is not written.
    EXPECT_EQ(witness->powerWrites, 0);  // setting it may cost something, and nothing has changed
    session.frames(4);
    EXPECT_EQ(witness->power(), 3);
    EXPECT_FALSE(hand->isActive());
}

TEST_F(ClipPlayerTest, screensAnimateWhileTheGameIsPaused) {
    addClip("Open", 0.5f, 0, 1);
    player->play("Open");
    engine::clock().setTimeScale(0);
    session.frames(10);
    // With the time scale at 0 frames still run, but they bring no game time to the clip. On
    // unscaled time the next 15 frames count as 0.25 s.
    EXPECT_EQ(handX(), 0);
    player->unscaledTime = true;
    session.frames(15);
    EXPECT_NEAR(handX(), 0.5f, 1e-4f);
}

}  // namespace
