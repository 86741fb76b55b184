/*
 * Checks the controls of the map with hand-built objects instead of shipped screens. A point is
 * filled from a MapPoint record, and its click must reach a method of the ClickedMap, which
 * records what it was told. The remaining tests inject touches and run frames to see a pinch
 * turned into zoom and a hint arrow placed and dismissed.
 */
#include <gtest/gtest.h>

#include "core/definitions/GameState.h"
#include "core/system/ChangeEvents.h"
#include "data/UserData.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapDragCtrl.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/HintArrow.h"
#include "tests/core/GameSystem.h"

namespace QProject {

/// Takes the clicks of points as the map does.
class ClickedMap : public Component {
public:
    int mission = 0;
    int visits = 0;
    void Battle(int id) { mission = id; }
    void Shop(int) { ++visits; }
};
// The point knows its target method just by the text in funcName, so both methods are registered
// here under their names.
DESCRIBE(ClickedMap, Component) {
    OPERATIONS(Battle, Shop);
}

namespace {

class MapPointTest : public testing::Test {
protected:
    MapPointTest() {
        map = create("Map")->add<ClickedMap>();
        point = create("Point")->add<ControlPointMap2DCtrl>();
        point->txtMission = create("Number", point->object())->add<Label>();
        point->numR = create("News", point->object())->add<Label>();
    }
    // Calling this again refills the same point, as happens when it is reused. An empty mission is
    // valid and must leave the number label empty.
    void Become(const std::string& function, const std::string& mission = "") {
        MapPoint data;
        data.funcName = function;
        data.strMission = mission;
        data.scriptToInvoke = map;
        data.type = MissionType::Normal;
        point->SetUp(data);
    }

    // Members are built in this order and destroyed in reverse, so the session exists before the
    // game system and outlives it and the handles.
    Session session;
    Handle<QSystem> game = MakeGameSystem();
    Handle<ClickedMap> map;
    Handle<ControlPointMap2DCtrl> point;
};

TEST_F(MapPointTest, aClickReachesTheMap) {
    Become("Battle", "37");
    EXPECT_NE(point->txtMission->text().find("37"), std::string::npos);
    // A different type is set first, so that Normal afterwards can only come from the click.
    game->SetMissiontype(MissionType::FarmMode);
    point->OnClick();
    EXPECT_EQ(map->mission, 37);
    EXPECT_EQ(game->missiontype(), MissionType::Normal);

    Become("Shop");  // the same point from the pool
    EXPECT_EQ(point->txtMission->text(), "");
    point->OnClick();
    EXPECT_EQ(map->visits, 1);
    // Still 37, so the second click did not run Battle again with the old data.
    EXPECT_EQ(map->mission, 37);
}

TEST_F(MapPointTest, aSaleIsShownUntilTheGunIsBought) {
    constexpr int kGun = 12;
    game->userData.idGunSale = kGun;
    // Set up twice on purpose: a reused point must not leave a second handler behind, which the
    // last check would find after the point is destroyed.
    Become("Shop");
    Become("Shop");
    EXPECT_EQ(point->numR->text(), "Sale");
    game->userData.idGunSale = 0;
    // The label is cleared in answer to this event, so it is raised after the field has changed.
    game->changes.idGunSaleChange.raise();
    EXPECT_EQ(point->numR->text(), "");
    destroy(Handle<SceneObject>(point->object()));
    EXPECT_FALSE(game->changes.idGunSaleChange.hasHandlers());
}

TEST_F(MapPointTest, twoFingersZoom) {
    const Handle<ControlMapDragCtrl> drag = map->object().add<ControlMapDragCtrl>();
    float zoom = 0;
    drag->OnScaleAction.add([&](float change) { zoom += change; });
    input().injectTouch({100, 100}, 0);
    input().injectTouch({300, 100}, 1);
    session.frames(2);
    EXPECT_TRUE(drag->IsScale);
    // Two fingers coming down merely give the starting distance, 200 here, and must not zoom yet.
    EXPECT_EQ(zoom, 0);
    input().injectTouch({350, 100}, 1);
    session.frames(2);
    // The distance grows from 200 to 250, and those 50 units give -0.05. Spreading the fingers is
    // therefore negative, at 0.001 for each unit.
    EXPECT_NEAR(zoom, -0.05f, 1e-5f);
    input().injectLift(0);
    input().injectLift(1);
    session.frames(3);
    EXPECT_FALSE(drag->IsScale);
}

TEST_F(MapPointTest, theHintArrowPointsUntilATouch) {
    const Handle<SceneObject> canvas = create("Canvas");
    canvas->add<Canvas>();
    const auto box = [&](const Handle<SceneObject>& parent, float size) {
        const Handle<Box> made = create("Box", parent)->add<Box>();
        made->setSize({size, size});
        return made;
    };
    const Handle<Box> target = box(canvas, 100);
    const Handle<HintArrow> hint = box(canvas, 0)->object().add<HintArrow>();
    hint->_arrow = box(hint->object(), 80);
    ASSERT_TRUE(hint->ShowHint(*target, HintArrow::Side::Left, 50));
    // A hint is already showing, so a second request is refused and the first one keeps its place.
    EXPECT_FALSE(hint->ShowHint2(*target, 45));
    session.frames(4);
    const float away = target->object().position().x - hint->_arrow->object().position().x;
    // That is 80 / 2 + 100 / 2 + 50 = 140. The distance is positive because the arrow stands to
    // the left, and the upper limit leaves 20 units of play.
    EXPECT_GE(away, 140);  // half of the arrow and of the target, and the gap
    EXPECT_LE(away, 160);
    input().injectTouch({1, 1});
    session.frames(2);
    EXPECT_FALSE(hint->object().isActive());
}

}  // namespace
}  // namespace QProject
