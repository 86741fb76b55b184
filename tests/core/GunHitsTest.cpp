#include <gtest/gtest.h>

#include "battle/shots/BulletHit.h"
#include "battle/shots/FastCollider.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "tests/core/GameSystem.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// A zombie of one part.
class Target : public RovivuBase {
public:
    RovivuModel ROVIVU_TYPE() const override { return RovivuModel::Homeless; }
    void CacheStateManager() override {}
    bool IsBulletHit(const Vector3&, const Vector3&, float, List<BulletHit>& bulletHits, int, bool,
                     int& penetrateCount, bool&, bool) override {
        bulletHits.add({object(), object().position(), 0, {}});
        // Counts one for the whole zombie, so the limit of a shot equals the number of zombies it
        // may pass.
        ++penetrateCount;
        return true;
    }
};
DESCRIBE(Target, Component) {}

/// Is met by every line, at its own place.
class Sure : public FastCollider {
public:
    bool IsCylindricalIntersect(const Vector3&, const Vector3&, float, Vector3& intersectPt,
                                Vector3& ptCollider) const override {
        intersectPt = ptCollider = object().position();
        return true;
    }
};
DESCRIBE(Sure, Component) {}

namespace {

class GunHits : public testing::Test {
protected:
    Session session;
    Handle<QSystem> game = MakeGameSystem();

    static Handle<SceneObject> Box(const char* name, int layer, const Vector3& position) {
        const Handle<SceneObject> object = create(name);
        object->setLayer(layer);
        object->setPosition(position);
        object->add<BoxCollider>();
        // Only boxes on the zombie layer get the component; walls and floors remain plain
        // colliders.
        if (layer == kLayerRovivu) object->add<Target>();
        return object;
    }

    /// The names of what a shot forwards hits, in order.
    static std::string Shoot(float radius, int penetrateLimit) {
        const Vector3 end = {0, 0, 50};
        std::string names;
        // Both steps get the same line and radius; the limit matters only in the second.
        for (const BulletHit& hit : QUtil::GetRovivuPartColForGun(
                 {}, end, QUtil::GetRovivuColForGun({}, end, radius), radius, penetrateLimit, false)) {
            names += hit.hitObject->name();
        }
        return names;
    }
};

TEST_F(GunHits, goThroughZombiesUpToTheLimitAndEndAtWalls) {
    // The boxes are made in an order other than their distance, so the names come out right only
    // if the hits are sorted along the shot.
    Box("c", kLayerRovivu, {0, 0, 20});
    Box("W", kLayerGround, {0, 0, 15});
    Box("b", kLayerRovivu, {0, 0, 10});
    Box("a", kLayerRovivu, {0, 0, 5});
    EXPECT_EQ(Shoot(0.1f, 1), "a");
    EXPECT_EQ(Shoot(0.1f, 2), "ab");
    // The limit is far from reached: the wall at 15 ends the shot, and the zombie at 20 behind it
    // stays unhit.
    EXPECT_EQ(Shoot(0.1f, 9), "abW");
    EXPECT_EQ(Shoot(0.1f, 0), "");
}

TEST_F(GunHits, thickShotsTouchZombiesButNotTheFloor) {
    constexpr float kBeside = 0.65f;  // the boxes reach 0.5 from their middle
    Box("F", kLayerGround, {0, -kBeside, 5});
    Box("a", kLayerRovivu, {kBeside, 0, 10});
    // The gap between the line and either box is 0.65 - 0.5 = 0.15. A radius of 0.1 falls short of
    // it and 0.2 bridges it, but then only the zombie is reported and not the floor at the same
    // gap.
    EXPECT_EQ(Shoot(0.1f, 9), "");
    EXPECT_EQ(Shoot(0.2f, 9), "a");
}

TEST_F(GunHits, aTrialFindsBodyPartsBehindWallsToo) {
    Box("W", kLayerGround, {0, 0, 5});
    // The arm is a child of the zombie's box, and the part is found through that parent.
    const Handle<SceneObject> arm = create("arm", Box("a", kLayerRovivu, {0, 0, 10}));
    arm->add<Sure>();
    // The radius 0 takes a thin line and 0.3 a thick one; both have to ignore the wall in front.
    for (const float radius : {0.0f, 0.3f}) {
        const List<RayHit> zombies = QUtil::SimulateGetRovivuColForGun({}, {0, 0, 50}, radius);
        ASSERT_EQ(zombies.size(), 1);
        const auto parts = QUtil::SimulateGetRovivuPartColForGun({}, {0, 0, 50}, zombies, radius);
        ASSERT_EQ(parts.size(), 1);
        EXPECT_EQ(parts[0].collider->object().name(), "arm");
    }
}

TEST_F(GunHits, eachPelletFindsATargetOfItsOwnInTheCone) {
    List<Handle<FastCollider>> targets;
    // At a depth of 10, a target 1 to the side is about 6 degrees off the line and one 40 to the
    // side about 76.
    for (const float x : {0.0f, 0.5f, 1.0f, 40.0f}) {  // the last is far outside
        const Handle<SceneObject> object = create("target");
        object->setPosition({x, 0, 10});
        targets.add(object->add<Sure>());
    }
    // Eight pellets find only three targets in the cone, so there are three hits and not eight;
    // with two pellets below, the pellets are the limit.
    const List<FastColliderHit> all = QUtil::GetColForShotGun({}, {0, 0, 50}, targets, 0.1f, 10, 8);
    ASSERT_EQ(all.size(), 3);
    EXPECT_FALSE(all[0].collider == all[1].collider || all[1].collider == all[2].collider);
    EXPECT_EQ(QUtil::GetColForShotGun({}, {0, 0, 50}, targets, 0.1f, 10, 2).size(), 2);
    // Of all targets the one at x = 1 lies nearest to the given point at x = 2.
    EXPECT_EQ(QUtil::GetFirstColForSkill({2, 0, 10}, {}, {0, 0, 50}, targets, 0.1f).collider, targets[2]);
}

}  // namespace
}  // namespace QProject
