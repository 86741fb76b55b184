/*
 * Checks thin shots, thick shots and spheres against capsules that hang on a bone, then the
 * building of capsules over a skeleton and the binding of a skin to bones by name. In the shooting
 * tests Part makes a bone with capsules and shows it, and Shoot turns a hit into one number, the
 * distance reached. Thick shots remember where the capsules were in this frame, so it matters when
 * session.frame() is called after a move.
 */
#include <gtest/gtest.h>

#include "battle/shots/FastCollider.h"
#include "engine/base/Text.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "tests/battle/BattleTest.h"
#include "zombies/body/RovivuBone.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/SkinnedMeshPart.h"

namespace QProject {
namespace {

class FastColliderTest : public testing::Test {
protected:
    /// A part with upright capsules of radius 0.5 at these places along the shot.
    Handle<FastCollider> Part(std::initializer_list<float> places) {
        // The bone stays inactive until its capsules are listed. Up to then even a sphere of
        // radius 99 overlaps nothing.
        const Handle<SceneObject> bone = create("Bone");
        bone->setActive(false);
        const Handle<FastCollider> part = bone->add<FastCollider>();
        for (const float z : places) {
            FastColliderNode node;
            node.firstPt = {0, -1, z};
            node.lastPt = {0, 1, z};
            part->colliderNodes.add(node);
        }
        EXPECT_FALSE(part->IsSphereOverlapped({0, 0, 10}, 99)) << "never shown yet";
        bone->setActive(true);
        return part;
    }

    /// A shot forwards, that far to the right of the part; answers how far it got, or -1.
    static float Shoot(const Handle<FastCollider>& part, float beside, float radius) {
        // Radius 0 picks the line test, a larger one the cylinder test. Shots run from z = 0 to
        // 50, so -1 can't be mistaken for a place on the shot.
        Vector3 onShot, onPart;
        const Vector3 start = {beside, 0, 0}, end = {beside, 0, 50};
        const bool isHit = radius > 0 ? part->IsCylindricalIntersect(start, end, radius, onShot, onPart)
                                      : part->IsLineSegmentIntersect(start, end, onShot);
        return isHit ? onShot.z : -1;
    }

    Session session;
};

TEST_F(FastColliderTest, shotsMeetWhatIsNearerThanTheRadii) {
    const Handle<FastCollider> part = Part({10});
    EXPECT_EQ(Shoot(part, 0.49f, 0), 10);
    EXPECT_EQ(Shoot(part, 0.5f, 0), -1) << "touching is no hit";
    // 0.5 and 0.25 make 0.75, so 0.6 to the side is a hit and exactly 0.75 is none. The thick shot
    // stops at 10 - 2 * 0.5 = 9, while the thin one answers 10, level with the axis.
    EXPECT_EQ(Shoot(part, 0.6f, 0.25f), 9) << "moved back by the capsule's thickness";
    EXPECT_EQ(Shoot(part, 0.75f, 0.25f), -1);
    EXPECT_TRUE(part->IsSphereOverlapped({0, 3, 10}, 1.6f));
    EXPECT_FALSE(part->IsSphereOverlapped({0, 3, 10}, 1.5f));

    part->isWall = true;
    EXPECT_EQ(Shoot(part, 0.6f, 0.25f), -1) << "thick shots are thin for a wall";
    EXPECT_EQ(Shoot(part, 0.4f, 0.25f), 9);
    part->isActive = false;
    EXPECT_EQ(Shoot(part, 0, 0), -1);
    EXPECT_FALSE(part->IsSphereOverlapped({0, 0, 10}, 1));
}

TEST_F(FastColliderTest, theFirstCapsuleCounts) {
    const Handle<FastCollider> part = Part({20, 10});
    // The order of the list decides, not the distance: the capsule at 20 was added first and wins
    // over the nearer one at 10. The centre is the mean of both.
    EXPECT_EQ(Shoot(part, 0, 0), 20);
    EXPECT_EQ(part->GetWorldCenter(), (Vector3{0, 0, 15}));
}

TEST_F(FastColliderTest, followsItsBone) {
    const Handle<FastCollider> part = Part({0});
    part->object().setPosition({0, 0, 10});
    part->object().setLocalScale({2, 1, 1});
    EXPECT_EQ(Shoot(part, 0.9f, 0), 10) << "the scale along x makes it thick";
    part->object().setLocalScale({1, 2, 2});
    EXPECT_EQ(Shoot(part, 0.9f, 0), -1);

    EXPECT_EQ(Shoot(part, 0, 0.1f), 9);
    part->object().setPosition({0, 0, 30});
    EXPECT_EQ(Shoot(part, 0, 0.1f), 9) << "thick shots place it once for each frame";
    Vector3 onShot, onPart;
    // Within the same frame this call finds the new place, 30 - 1 = 29. It returns false here but
    // fills in the point all the same.
    EXPECT_FALSE(part->SimulateIsCylindricalIntersect({}, {0, 0, 50}, 0.1f, onShot, onPart));
    EXPECT_FLOAT_EQ(onShot.z, 29) << "unless they look anew";
    part->object().setPosition({0, 0, 30});
    session.frame();
    EXPECT_FLOAT_EQ(Shoot(part, 0, 0.1f), 29);
}

/// Each bone 0.2 above the one that carries it.
TEST_F(FastColliderTest, aSkeletonIsCoveredWithCapsules) {
    const Handle<SceneObject> zombie = create("Zombie");
    zombie->setActive(false);
    zombie->add<Dummy>();
    const Handle<FastCollider> builder = zombie->add<FastCollider>();
    const auto bone = [&](BonePartName name) {
        Handle<SceneObject> place = zombie;
        // Walks the path down from the zombie and creates what is missing, so asking for one bone
        // also makes its ancestors, and asking again returns the same object.
        for (const std::string& piece : split(RovivuBone::GetNameByBonePartName(name), '/')) {
            const Handle<SceneObject> known = place->find(piece);
            place = known ? known : create(piece, place);
            if (!known) place->setLocalPosition({0, 0.2f, 0});
        }
        return place;
    };
    using enum BonePartName;
    const auto ankle = bone(AnkleLeft), back = bone(BackCenter);
    builder->AddColliderFast();
    EXPECT_TRUE(zombie->componentsBelow<RovivuPartDetectOnHit>(Include::Inactive).empty())
        << "most bones are missing";
    for (const BonePartName name : {AnkleRight, LeftHand, RightHand, HeadTop}) bone(name);
    back->add<BoxCollider>();

    for (const bool isPart : {true, false}) {
        builder->isPart = isPart;
        builder->AddColliderFast();  // again in place of the first
        int capsules = 0;
        for (const auto& part : bone(Root)->componentsBelow<FastCollider>(Include::Inactive))
            capsules += part->colliderNodes.size();
        // A second build that added to the first would count 28.
        EXPECT_EQ(capsules, 14);
        EXPECT_EQ(bone(KneeLeft)->component<RovivuPartDetectOnHit>()->part,
                  isPart ? RovivuPart::LeftLegBelow : RovivuPart::BodyBelow);
    }
    EXPECT_FALSE(back->component<BoxCollider>());
    const auto trunk = back->component<FastCollider>()->colliderNodes;
    ASSERT_EQ(trunk.size(), 2);
    EXPECT_EQ(trunk[1].name, "Node 5");
    EXPECT_EQ(trunk[1].firstPt, (Vector3{-0.1f, 0, 0.12f}));
    // Bones are 0.2 apart, so half a vertebra is 0.1. The other 0.02 has gathered over the builds,
    // so the number depends on how often they ran.
    EXPECT_FLOAT_EQ(trunk[1].radius, 0.12f) << "half a vertebra, and a margin with each build";
    EXPECT_EQ(bone(KneeLeft)->component<FastCollider>()->colliderNodes[0].lastPt, ankle->localPosition());
    EXPECT_FLOAT_EQ(bone(Head)->component<FastCollider>()->colliderNodes[0].firstPt.x, -0.1f);
}

TEST_F(FastColliderTest, aSkinMadeApartHangsOnTheWearersBones) {
    const Handle<SceneObject> zombie = create("Zombie");
    const Handle<SceneObject> hand = create("Hand", create("Arm", zombie));
    const Handle<SceneObject> glove = create("Glove", zombie);
    const Handle<SkinnedRenderer> skin = glove->add<SkinnedRenderer>();
    const Handle<SkinnedMeshPart> part = glove->add<SkinnedMeshPart>();
    part->bonesName = {"Arm/Hand", "Tail"};
    part->autoMapBones = true;
    session.frame();
    // There is one slot for each name, in the order of bonesName. Tail isn't found and leaves an
    // empty handle instead of shortening the list.
    ASSERT_EQ(skin->bones.size(), 2);
    EXPECT_EQ(skin->bones[0], hand);
    EXPECT_FALSE(skin->bones[1]);
}

}  // namespace
}  // namespace QProject
