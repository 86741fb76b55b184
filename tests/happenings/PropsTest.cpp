/*
 * Tests the movable things of a scene without a battle: props that play clips or fall apart when
 * somebody touches them, debris, and recorded timelines. Each test builds its objects by hand in a
 * bare session, runs a number of frames and compares positions and playing clips with worked-out
 * values. A session runs 60 frames a second, which is how the frame counts turn into times. Clips
 * move a child called Part, which the helpers provide.
 */
#include <gtest/gtest.h>

#include "battle/scene/props/DynamicObject.h"
#include "battle/scene/props/ObjectFallDown.h"
#include "battle/scene/props/TimelineInfo.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipFile.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/SequencePlayer.h"
#include "engine/assets/Assets.h"
#include "engine/base/Json.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {

class SceneProps : public testing::Test {
protected:
    /// Four seconds, in which x goes from 0 to 4.
    static Handle<AnimationClip> Slide(const std::string& name) {
        // The curve addresses a child by its name, so it moves only objects that have a Part below
        // them. Child creates exactly that.
        const Json file = Json::parse(
            R"({"length": 4, "curves": {"Part": {"position": [[0, [0, 0, 0]], [4, [4, 0, 0]]]}}})");
        return static_cast<AnimationClip*>(&assets().keep(readClip(file, name), name));
    }
    static Handle<SceneObject> Child(const Handle<SceneObject>& parent, const Vector3& at = {}) {
        const Handle<SceneObject> child = create("Part");
        child->setParent(parent);
        child->setLocalPosition(at);
        return child;
    }
    // A trigger box notices others without pushing them; the layer decides whether it stands for a
    // prop, a zombie or the player.
    static Handle<SceneObject> Solid(int layer) {
        const Handle<SceneObject> solid = create("Solid");
        solid->setLayer(layer);
        solid->add<BoxCollider>()->setTrigger(true);
        return solid;
    }

    // Declared before the session, so it is built first and destroyed last and is still there
    // while the session shuts down.
    ErrorWatch errors;
    Session session;
};

TEST_F(SceneProps, playTheirClipsWhenAZombieIsWellInside) {
    const auto once = Solid(kLayerDefault)->add<ObjectPlayAnimOnce>();
    const auto often = Solid(kLayerDefault)->add<ObjectPlayAnimMoreThanOnce>();
    once->AnimationRef = once->object().add<ClipPlayer>();
    once->AnimationRef->defaultClip = Slide("Fall");
    often->AnimationRef = often->object().add<ClipPlayer>();
    for (const char* name : {"LidLoop", "LidFirst"}) often->AnimationRef->add(Slide(name));
    const Handle<SceneObject> zombie = Solid(kLayerRovivu);
    // At 0.8 the boxes may touch, but that is not far enough inside to count. At 0.7 it is.
    zombie->setPosition({0.8f, 0, 0});
    session.frames(20);
    EXPECT_EQ(once->count + often->count, 0);

    zombie->setPosition({0.7f, 0, 0});
    session.frames(20);
    EXPECT_TRUE(once->AnimationRef->isPlaying());
    EXPECT_TRUE(often->AnimationRef->isPlaying("LidFirst"));
    // 270 frames are 4.5 seconds, more than the 4 of a clip. The single clip is over by then,
    // while the other prop has gone on to its loop.
    session.frames(270);
    EXPECT_FALSE(once->AnimationRef->isPlaying());
    EXPECT_TRUE(often->AnimationRef->isPlaying("LidLoop"));
}

TEST_F(SceneProps, fallApartHardestInTheMiddle) {
    const auto stack = Solid(kLayerDefault)->add<ObjectPlayPhysicOnce>();
    stack->RadiusForce = 2;
    stack->Force = 100;
    List<Handle<Body>> pieces;
    for (const float x : {0.5f, 3.0f}) {
        const Handle<SceneObject> piece = Child(&stack->object(), {x, 0, 0});
        piece->add<BoxCollider>();
        pieces.add(piece->add<Body>());
        // Kinematic bodies stay where they are until the stack lets them go.
        pieces.last()->setKinematic(true);
    }
    Solid(kLayerHero);
    session.frames(20);
    // The force fades with distance: at 0.5 of a radius of 2, three quarters of 100 are left, and
    // 75 over one step of 0.02 seconds gives 1.5.
    EXPECT_NEAR(pieces[0]->velocity.z, 75 * 0.02, 0.01);  // once, for one step
    EXPECT_EQ(pieces[1]->velocity.z, 0);
    // The piece at 3 lies beyond the radius and gets no push, but it is set loose all the same.
    EXPECT_FALSE(pieces[1]->isKinematic());
}

TEST_F(SceneProps, debrisFallsAndThenSinks) {
    const Handle<SceneObject> hole = world().copy(load<SceneObject>("Prefab/EffectEnviroment/Hole"));
    const Handle<ObjectFallDown> debris = hole->componentBelow<ObjectFallDown>();
    debris->Distance = 4;
    // The frames add up: the heights are those after 0.25, 2.75, 4 and 5.5 seconds. It falls to
    // the set distance of 4, rests, and then sinks slowly. The first height is taken in mid-fall,
    // where one frame makes a big difference, hence the wider tolerance.
    for (const auto& [frames, height] : {std::pair{15, -2.0}, {150, -4.0}, {75, -4.293}, {90, -5.0}}) {
        session.frames(frames);
        EXPECT_NEAR(debris->object().localPosition().y, height, height > -4 ? 0.14 : 0.02);
    }
}

TEST_F(SceneProps, aRecordedTimelineShowsObjectsAndPlaysClips) {
    const Handle<SceneObject> box = create("Box"), lid = Child(box), glow = create("Glow");
    box->add<Animator>();
    const auto timeline = create("Timeline")->add<TimelineInfo>();
    timeline->director = timeline->object().add<SequencePlayer>();
    timeline->director->playsOnCreation = false;
    timeline->director->switches.add({glow, 1, 2.5f});
    timeline->director->switches.add({create("Late"), 5, 6});
    timeline->director->clips.add({box, Slide("Open"), 1, 2, 0.5f, 1});
    timeline->SaveTrackInfo();
    // The entry exists only after SaveTrackInfo has filled the list, so looping can't be set
    // earlier.
    timeline->trackInfos.last().animInfo.first().animLoop = true;
    // 1.5 seconds lie within the time of the glow, from 1 to 2.5, so it would be visible had the
    // timeline started by itself.
    session.frames(90);
    EXPECT_FALSE(glow->isActive());

    timeline->Play();
    session.frames(120);
    EXPECT_TRUE(glow->isActive());
    // Two seconds in, the clip has run for one, beginning at 0.5 of its own time: 0.5 + 1 = 1.5.
    EXPECT_NEAR(lid->localPosition().x, 1.5, 0.05);
    session.frames(90);
    EXPECT_FALSE(glow->isActive());
    EXPECT_NEAR(lid->localPosition().x, 1, 0.05);  // back to 0.5 at 2.5

    // 3.5 seconds have passed, before the last switch at 5, so this interrupts a timeline that
    // still has something to do.
    timeline->Restore();
    session.frames(90);
    EXPECT_EQ(timeline->currTime, TimelineInfo::kStopped);
    EXPECT_FALSE(timeline->trackInfos.last().playableGraph->isPlaying());
}

}  // namespace QProject
