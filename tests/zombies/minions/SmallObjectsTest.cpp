/*
 * Checks small helpers one by one: the blur of venom, the points and timing of a blow along the
 * ground, the blending and spacing of bones, and the cloning of action data. The fixture adds
 * nothing to KindTest, which supplies the simulated time. The tests make their objects by hand or
 * take the shared instance, and read the fields directly.
 */
#include "core/util/ScriptableObjectExtension.h"
#include "engine/object/World.h"
#include "tests/zombies/kinds/EveryKind.h"
#include "zombies/body/RagdollHelper.h"
#include "zombies/body/RovivuFixBone.h"
#include "zombies/bosses/phased/BossActionData.h"
#include "zombies/effects/RockyUltimate.h"
#include "zombies/effects/VenomPoisonController.h"

namespace QProject {

class SmallObjectsTest : public KindTest {};

TEST_F(SmallObjectsTest, venomThickensWithEachHitAndClears) {
    const Handle<VenomPoisonController> venom = VenomPoisonController::Instance();
    venom->Setup({});
    venom->Setup({});  // it hasn't risen yet
    EXPECT_FLOAT_EQ(venom->targetBlur, 0.2f);
    Run(0.1f);
    // Once the blur has begun to rise, hits count even without a pause between them. Each adds
    // 0.2, but the last stops at 0.75 and not at 0.8.
    for (const float target : {0.4f, 0.6f, 0.75f}) {
        venom->Setup({});
        EXPECT_FLOAT_EQ(venom->targetBlur, target);
    }
    ASSERT_TRUE(RunUntil([&] { return !venom->object().isActive(); }, 20));
    EXPECT_NEAR(venom->blurAmount, -2, 0.01);
}

TEST_F(SmallObjectsTest, aBlowOnTheGroundRunsPastItsTargetAndHurtsAtItsEnd) {
    // Nine tenths of the way are probed: 6.3 metres go on for 10, and 10.8 for 5.
    EXPECT_NEAR(RockyUltimate::GetImpactPoints({0, 1, 12}, {0, 0, 5}).last().z, 12 - 6.3 - 10, 0.01);
    EXPECT_NEAR(RockyUltimate::GetImpactPoints({0, 1, 17}, {0, 0, 5}).last().z, 17 - 10.8 - 5, 0.01);

    const auto blow = create("Blow")->add<RockyUltimate>();
    blow->_impact = create("Impact", blow->object());
    blow->Init(player(), nullptr, 50, {0, 100, 12}, {0, 100, 5});  // no ground
    Run(2);
    EXPECT_FALSE(blow->_impact->isActive());
    blow->Init(player(), nullptr, 50, {0, 1, 12}, {0, 0, 5});
    // The hurt comes between 0.9 and 1.1 seconds after the start, when the blow has run its
    // course.
    Run(0.9f);
    EXPECT_EQ(hitsTaken, 0);
    Run(0.2f);
    EXPECT_EQ(hitsTaken, 1);
}

TEST_F(SmallObjectsTest, bonesBlendOutOfTheirFallAndKeepTheirDistances) {
    const Handle<SceneObject> body = create("Body"), hips = create("Hips", body), head = create("Head", hips);
    head->setLocalPosition({0, 2, 0});
    RagdollHelper helper(*body);
    helper.Setup();
    // Setup remembers the head at height 2. The pose to blend into has it at 0, so a quarter of a
    // second gives 1, and half a second gives 0.
    for (const float height : {1.0f, 0.0f}) {
        Run(0.25f);
        head->setLocalPosition({});
        helper.Blend();
        EXPECT_NEAR(head->localPosition().y, height, 0.01);
    }

    const auto fix = body->add<RovivuFixBone>();
    fix->bone1 = {hips};
    fix->bone2 = {head};
    fix->distance = {0.5f};
    // The head is 5 metres from the hips, in the direction (0.6, 0, 0.8). Pulled in to 0.5 metres
    // along that line it ends at (0.3, 0, 0.4).
    head->setLocalPosition({3, 0, 4});
    Run(0.05f);
    EXPECT_LT(distance(head->position(), Vector3(0.3f, 0, 0.4f)), 0.001f);
}

TEST_F(SmallObjectsTest, aCloneOfActionDataIsItsOwn) {
    // Cloning an empty handle logs an error that names the type but still returns an object, which
    // is filled below.
    errors.expect("Sailor2022ActionData");
    const auto data = ScriptableObjectExtension::Clone(Handle<Sailor2022ActionData>());
    EXPECT_NE(Errors().find("Sailor2022ActionData"), std::string::npos);
    data->Actions.add({});
    data->Actions[0].AfterRageActions = {4, 2};

    const auto clone = ScriptableObjectExtension::Clone(data);
    // The source is emptied after cloning: a clone that shared its list would now be empty too.
    data->Actions.clear();
    EXPECT_EQ(clone->name(), data->name());
    ASSERT_EQ(clone->Actions.size(), 1);
    // PhaseHp wasn't set above, so this is its default, carried over with the rest.
    EXPECT_EQ(clone->Actions[0].PhaseHp, List<float>{1});
    EXPECT_EQ(clone->Actions[0].AfterRageActions, (List<int>{4, 2}));
}

}  // namespace QProject
