/*
 * Tries the debugging helpers one by one, in small scenes built by hand or, for the last test, in
 * the card review scene. Where a helper is a component, the test adds it to an object and, if it
 * works over time, runs frames before looking at the result. The frame rate colour and the object
 * copy are static calls and need no frames.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/ui/Label.h"
#include "tests/support/ErrorWatch.h"
#include "tools/HUDFPS.h"
#include "tools/debug/DebugObject.h"
#include "tools/debug/DestroyCheat.h"
#include "tools/debug/DummyTarget.h"
#include "tools/debug/ToolCopyScript.h"
#include "tools/review/CardReview.h"
#include "tools/review/CardReviewCreative.h"

namespace QProject {
namespace {

class DebugObjects : public testing::Test {
protected:
    static Handle<SceneObject> At(const char* name, const Vector3& place,
                                  Handle<SceneObject> parent = nullptr) {
        const Handle<SceneObject> object = create(name, parent);
        object->setPosition(place);
        return object;
    }
    ErrorWatch errors;
    Session session;
};

TEST_F(DebugObjects, areGoneWherePlayersAre) {
    const Handle<SceneObject> tool = create("Tool");
    tool->add<DestroyCheat>();
    // Adding the component is enough to destroy its object: the handle is empty with no frame run
    // in between.
    EXPECT_FALSE(tool);
}

TEST_F(DebugObjects, tellWhereTheyGo) {
    log::theLog().clear();
    const Handle<SceneObject> crate = At("Crate", {1, 2, 3});
    crate->add<DebugObject>()->debugType = DebugObject::DebugType::Position;
    session.frames(3);
    crate->setPosition({4, 2, 3});
    crate->setEulerAngles({0, 90, 0});
    session.frames(3);
    // The count takes in warnings from any source since the log was cleared, over both runs of
    // three frames.
    EXPECT_EQ(log::theLog().count(engine::Log::Level::Warning), 2);
    EXPECT_TRUE(log::theLog().contains("Position of object Crate has been changed to (4.00, 2.00, 3.00)"));
}

TEST_F(DebugObjects, markTwoPathsInTurn) {
    const auto manager = create("Paths")->add<DummyTargetManager>();
    for (const float x : {1.0f, 5.0f, 9.0f})
        manager->listDummyPath2.add(At("Mark", {x, 0, 0})->add<DummyTarget>());
    const Handle<SceneObject> walker = At("Walker", {5, 0, 0}), player = At("Player", {0, 0, 0});
    // From the player at 0 the marks are 1, 5 and 9 away and the walker 5. Without the equal one a
    // single mark is left on either side, so the size alone doesn't tell which side is kept.
    EXPECT_EQ(manager->getListTarget(*walker, *player).size(), 1)
        << "one as far away as the walker is left out";
    // Calls alternate between two lists. Only listDummyPath2 was filled, so the second call finds
    // nothing and the third repeats the first result.
    EXPECT_EQ(manager->getListTarget(*walker, *player).size(), 0) << "the other path";
    EXPECT_EQ(manager->getListTarget(*walker, *player).size(), 1);
}

TEST_F(DebugObjects, getWhatTheyLack) {
    // The missing Arm is reported as an error, which has to be expected before the copy runs.
    errors.expect("Arm");
    const Handle<SceneObject> origin = create("Body"), target = create("Body");
    create("Arm", origin);
    origin->add<DummyTarget>()->radius = 3;
    ToolCopyScript::Run(*origin, *target);
    ASSERT_TRUE(target->find("Arm"));
    EXPECT_EQ(target->component<DummyTarget>()->radius, 3);
}

TEST_F(DebugObjects, colourTheFrameRate) {
    EXPECT_EQ(HUDFPS::ColorOf(30), Color::green());
    // Just above 10 is yellow already, while 10 itself is still red.
    EXPECT_EQ(HUDFPS::ColorOf(10.5f), Color::yellow());
    EXPECT_EQ(HUDFPS::ColorOf(10), Color::red());
}

TEST_F(DebugObjects, playTheEffectsOfCardsOnAStage) {
    scenes().load("CardReview");
    session.frame();
    const Handle<CardReviewCreative> stage = world().first<CardReviewCreative>();
    ASSERT_TRUE(stage);
    const auto wall = stage->cardReviews[int(CardReviewType::FireWall)].as<CardReviewFireWall>();
    stage->Review(int(CardReviewType::FireWall));
    session.frame();
    EXPECT_TRUE(stage->players[2]->isActive());
    EXPECT_FALSE(stage->players[0]->isActive());
    EXPECT_EQ(wall->myState, CardReviewThrown::MyState::MoveObject);
    session.frames(300);
    EXPECT_EQ(wall->myState, CardReviewThrown::MyState::Explode);
    EXPECT_TRUE(wall->firewall->isActive());
    // The wall must burst at the first zombie, give or take 0.1.
    EXPECT_LT((wall->firewall->position() - stage->zombies.first()->position()).length(), 0.1f);

    const auto spike = stage->cardReviews[int(CardReviewType::Spike)];
    List<Vector3> places;
    for (int i = 0; i < 3; ++i) {
        stage->Review(int(CardReviewType::Spike));
        session.frames(2);
        places.add(spike->object().position());
    }
    // Two places take turns, so the third review is back at the first one's place while the second
    // differs.
    EXPECT_EQ(places[0], places[2]);
    EXPECT_FALSE(places[0] == places[1]);
}

}  // namespace
}  // namespace QProject
