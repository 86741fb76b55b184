#include <gtest/gtest.h>

#include "battle/shots/FastCollider.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "zombies/body/SkinnedMeshPart.h"

namespace QProject {
namespace {

class FastColliderTest : public testing::Test {
protected:
    /// A part with upright capsules of radius 0.5 at these places along the shot.
    Handle<FastCollider> Part(std::initializer_list<float> places) {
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
    session.frame();
    EXPECT_FLOAT_EQ(Shoot(part, 0, 0.1f), 29);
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
    ASSERT_EQ(skin->bones.size(), 2);
    EXPECT_EQ(skin->bones[0], hand);
    EXPECT_FALSE(skin->bones[1]);
}

}  // namespace
}  // namespace QProject
