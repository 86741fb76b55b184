/*
 * Checks three scene helpers in a running battle: victims set up from a mission's data, places
 * picked on a circle around an area, and a rope joined from loose bodies.
 */
#include "battle/scene/markers/BossArea.h"
#include "battle/scene/objects/Rope.h"
#include "battle/scene/objects/Victim.h"
#include "engine/object/World.h"
#include "engine/physics/Joint.h"
#include "tests/zombies/second/SecondField.h"

namespace QProject {

TEST_F(SecondField, aMissionsVictimsComeFromTheTables) {
    InitVictimData(9001);
    InitVictimData(-5);  // has none, and changes nothing
    const Handle<Victim> nurse = field.battle().FindVictim("Nurse");
    ASSERT_TRUE(nurse);
    EXPECT_EQ(nurse->object().position(), Vector3(0, 0, 6));
    nurse->DecreaseHP(125);
    // 125 taken leaves three quarters, so the table gave her 500.
    EXPECT_EQ(nurse->GetPercentHPRemain(), 0.75f);
}

TEST_F(SecondField, aBossAreaFindsPlacesOnItsCircle) {
    const Handle<BossArea> area = create("Area")->add<BossArea>();
    area->object().setPosition({5, 1, 0});
    area->radius = 3;
    area->target = create("Mark");
    // Kept as a plain vector, so that the second call can move the mark without changing it.
    const Vector3 first = area->getTarget()->position();
    EXPECT_NEAR(distance(first, {5, 1, 0}), 3, 0.01f);
    EXPECT_EQ(first.y, 1);
    EXPECT_NE(area->getTarget()->position(), first);
}

TEST_F(SecondField, aRopeHangsFromItsHead) {
    const Handle<Rope> rope = create("Rope")->add<Rope>();
    rope->object().setPosition({0, 5, 8});
    rope->d = 0.5f;
    for (const char* name : {"End", "Link"}) {
        const Handle<SceneObject> link = create(name, rope->object());
        link->add<Body>();
        link->add<Joint>();
    }
    create("Head", rope->object())->add<Body>()->setKinematic(true);
    rope->CreateJoint();
    field.Run(1);
    // Two links of 0.5 put the head 1 above the rope's own height of 5, and End hangs back at 5.
    EXPECT_NEAR(rope->Head->object().position().y, 6, 0.01f);
    EXPECT_NEAR(rope->object().find("End")->position().y, 5, 0.1f);
}

}  // namespace QProject
