/*
 * Plays a sequence of one clip, one switch and two calls on a small tree of objects, and checks
 * positions, active states and called operations after a counted number of frames. A frame lasts
 * 1/60 second, from which the expected times and positions follow. The fixture builds all of it
 * while the box is inactive, so each test can change the player before activating the box starts
 * it. The Witness on the lid collects the calls of both the clip and the player.
 */
#include "engine/animation/SequencePlayer.h"

#include <gtest/gtest.h>

#include "engine/animation/ClipBuilder.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/animation/Witness.h"

namespace {

using namespace engine;

class SequencePlayerTest : public testing::Test {
protected:
    SequencePlayerTest() {
        box = create("Box");
        lid = create("Lid", box);
        lamp = create("Lamp", box);
        witness = lid->add<Witness>();

        ClipBuilder open("Open");
        open.position("", {{0, {0, 0, 0}}, {0.5f, {0, 1, 0}}}).event(0.25f, "OnStep", std::int64_t(1));
        clip = open.make();

        // Keeps the player from starting before its tracks are filled and a test has made its own
        // settings.
        box->setActive(false);
        player = box->add<SequencePlayer>();
        player->clips.add({lid, *clip, 0.5f});
        player->switches.add({lamp, 0.25f, 0.75f});
        player->calls.add({lid, "OnEnd", {}, 1});
        player->calls.add({lid, "OnHit", {}, 0});
        player->began.add([this](SequencePlayer&) { ++starts; });
        player->stopped.add([this](SequencePlayer&) { ++stops; });
        // A height that the clip never reaches, as its keys go from 0 to 1. A lid at 5 is thus one
        // that the clip doesn't hold.
        lid->setLocalPosition({0, 5, 0});
    }

    Session session;
    std::unique_ptr<AnimationClip> clip;
    Handle<SceneObject> box, lid, lamp;
    Handle<Witness> witness;
    Handle<SequencePlayer> player;
    int starts = 0, stops = 0;
};

TEST_F(SequencePlayerTest, playsItsTracksAndStaysAtTheEnd) {
    box->setActive(true);
    session.frame();
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(player->duration(), 1);
    EXPECT_FALSE(lamp->isActive());
    EXPECT_EQ(lid->localPosition().y, 5);
    session.frames(29);
    EXPECT_TRUE(lamp->isActive());
    session.frames(16);
    EXPECT_FALSE(lamp->isActive());
    // After 46 frames the time is 46/60, which is 16/60 into the clip. It rises 2 units per
    // second, so the height is 16/30.
    EXPECT_NEAR(lid->localPosition().y, 16 / 30.0f, 1e-3f);
    // OnStep comes from the clip's own event, at 0.5 + 0.25 = 0.75 seconds.
    EXPECT_EQ(witness->take(), "OnHit OnStep1");
    session.frames(30);
    EXPECT_EQ(witness->take(), "OnEnd");
    EXPECT_EQ(lid->localPosition().y, 1);
    EXPECT_EQ(player->time(), 1);
    EXPECT_FALSE(player->isPlaying());
    EXPECT_EQ(stops, 1);

    // Brings back the state from before playing, the lid's height and the lamp alike, without
    // counting as another stop.
    player->restore();
    EXPECT_EQ(lid->localPosition().y, 5);
    EXPECT_TRUE(lamp->isActive());
    EXPECT_EQ(stops, 1);
}

TEST_F(SequencePlayerTest, startsWhenToldAndAtTheSpeedSetAfterARebuild) {
    player->playsOnCreation = false;
    box->setActive(true);
    session.frames(3);
    EXPECT_FALSE(player->isPlaying());
    player->rebuild();
    player->speed = 4;
    player->play();
    session.frames(8);
    // Eight frames at speed 4 make 8 * 4 / 60 = 8/15 seconds.
    EXPECT_NEAR(player->time(), 8 / 15.0f, 1e-4f);
    player->stop();
    session.frames(5);
    EXPECT_NEAR(player->time(), 8 / 15.0f, 1e-4f);
    EXPECT_EQ(stops, 1);

    player->play();
    session.frame();
    // One OnHit for each start: playing after a stop begins at 0 again. The first run ended at
    // 8/15, before the OnStep at 0.75.
    EXPECT_EQ(witness->take(), "OnHit OnHit");
    session.frames(30);
    EXPECT_EQ(witness->take(), "OnStep1 OnEnd");
}

TEST_F(SequencePlayerTest, takesAClipThatIsAddedWhileItPlays) {
    box->setActive(true);
    session.frames(10);
    const Handle<SceneObject> flag = create("Flag", box);
    // Ten frames are 1/6 second, so the start of the new clip at 0.5 still lies ahead.
    player->clips.add({flag, *clip, 0.5f});
    session.frames(60);
    EXPECT_EQ(flag->localPosition().y, 1);
    EXPECT_EQ(lid->localPosition().y, 1);
}

TEST_F(SequencePlayerTest, movesTheNewObjectsAfterARebuild) {
    box->setActive(true);
    session.frames(10);
    const Handle<SceneObject> other = create("OtherLid", box);
    player->clips[0].object = other;
    player->rebuild();
    session.frames(70);
    EXPECT_EQ(other->localPosition().y, 1);
    // The clip had not begun when its object was exchanged, so the lid was never moved from its
    // own height.
    EXPECT_EQ(lid->localPosition().y, 5);
}

}  // namespace
