/*
 * Puts colliders into a fresh world and checks what the physics queries answer: rays, lines, ball
 * casts, overlaps and the questions one collider answers alone. Each test opens a Session before
 * it places or asks anything, then compares hit records or the string that names joins from a
 * result. That string shows in one comparison what was found and in which order. The last test has
 * no numbers worked out by hand and compares the world query with a walk over the colliders
 * instead.
 */
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "tests/math/Printing.h"

namespace {

using namespace engine;

// The object gets its position before the collider is added and has no parent yet. The reference
// is to the collider; tests reach the object through object().
template <class Kind>
Kind& place(const std::string& name, const Vector3& position) {
    const Handle<SceneObject> object = create(name);
    object->setPosition(position);
    return *object->add<Kind>();
}

// Joins without a separator, so tests that expect several hits use names of one letter. No hits
// give an empty string.
std::string names(const List<RayHit>& hits) {
    std::string names;
    for (const RayHit& hit : hits) names += hit.object->name();
    return names;
}
std::string names(const List<Handle<Collider>>& colliders) {
    std::string names;
    for (const Handle<Collider>& collider : colliders) names += collider->object().name();
    return names;
}

/// A floor of two triangles around the origin, seen from above.
Mesh floorMesh(float half) {
    // The corners run clockwise seen from above, which makes the top the front that rays meet.
    // Both triangles share the diagonal from corner 0 to corner 2, and the sides are 2 * half
    // long.
    MeshShape shape;
    for (const Vector3& corner : {Vector3{-half, 0, -half}, Vector3{-half, 0, half}, Vector3{half, 0, half},
                                  Vector3{half, 0, -half}}) {
        shape.vertices.push_back({});
        shape.vertices.back().position = corner;
    }
    shape.indices = {0, 1, 2, 0, 2, 3};
    return Mesh(std::move(shape));
}

TEST(Queries, aRayTellsWhereItMetEachKindOfCollider) {
    Session session;
    // Each near side follows from centre and size: the box starts at 10 - 4 / 2 = 8, the sphere at
    // 10 - 2 = 8, the capsule at 10 - 1 = 9, and the flat floor lies at 10.
    place<BoxCollider>("box", {0, 0, 10}).setSize({2, 2, 4});
    place<SphereCollider>("sphere", {5, 0, 10}).setRadius(2);
    CapsuleCollider& capsule = place<CapsuleCollider>("capsule", {10, 0, 10});
    capsule.setHeight(6);
    capsule.setRadius(1);
    Mesh mesh = floorMesh(1);
    MeshCollider& floor = place<MeshCollider>("floor", {15, 0, 10});
    floor.setMesh(mesh);
    floor.object().setEulerAngles({270, 0, 0});  // its top looks back along z

    struct Case {
        const char* name;
        Vector3 from;
        float distance;
        Vector3 normal;
    };
    const Case cases[] = {
        {"box", {0.5f, 0.5f, 0}, 8, Vector3::back()},
        {"sphere", {5, 0, 0}, 8, Vector3::back()},
        {"capsule", {10, 1.9f, 0}, 9, Vector3::back()},
        {"floor", {15.5f, 0.5f, 0}, 10, Vector3::back()},
    };
    for (const Case& expected : cases) {
        // The direction is 7 long, yet distances are expected in world units, so its length must
        // not scale them.
        const std::optional<RayHit> hit = physics().ray(expected.from, {0, 0, 7});
        ASSERT_TRUE(hit) << expected.name;
        EXPECT_EQ(hit->object->name(), expected.name);
        EXPECT_NEAR(hit->distance, expected.distance, 1e-4f) << expected.name;
        EXPECT_EQ(hit->normal, expected.normal) << expected.name;
        EXPECT_EQ(hit->point, expected.from + Vector3::forward() * expected.distance) << expected.name;

        // The distance of a ball is the way its centre travels, so it touches one radius earlier
        // than the ray: 7.75 for the box.
        const std::optional<RayHit> ball = physics().sphereCast(expected.from, 0.25f, Vector3::forward());
        ASSERT_TRUE(ball) << expected.name;
        EXPECT_NEAR(ball->distance, expected.distance - 0.25f, 1e-4f) << expected.name;
    }
    // Past the edge a ball still touches where a ray goes by.
    EXPECT_FALSE(physics().ray({1.1f, 1.1f, 0}, Vector3::forward()));
    // The centre passes the corner of the box 0.1 off on both axes. It touches sqrt(0.25 - 0.02),
    // about 0.48, before z = 8, so it travels about 7.52, a little more than the 7.5 of a head-on
    // hit.
    const std::optional<RayHit> edge = physics().sphereCast({1.1f, 1.1f, 0}, 0.5f, Vector3::forward());
    ASSERT_TRUE(edge);
    EXPECT_EQ(edge->point, (Vector3{1, 1, 8}));
    EXPECT_GT(edge->distance, 7.5f);
    EXPECT_TRUE(physics().sphereCast({16.2f, 0, 0}, 0.5f, Vector3::forward()));
}

TEST(Queries, castsLeaveOutWhatTheyStartInAndTheBackOfMeshes) {
    Session session;
    Mesh mesh = floorMesh(5);
    place<MeshCollider>("ground", {0, 0, 0}).setMesh(mesh);
    place<BoxCollider>("body", {0, 2, 0});
    EXPECT_EQ(names(physics().rayAll({0, 2, 0}, Vector3::down())), "ground");
    // The ball reaches down to 2.4 and the top of the body is at 2.5, so they overlap at the start
    // and the body is left out although the centre is outside it.
    EXPECT_EQ(names(physics().sphereCastAll({0, 2.9f, 0}, 0.5f, Vector3::down())), "ground");
    // From below, the ray passes through the ground, whose front looks up, and goes on to the
    // body.
    EXPECT_EQ(names(physics().rayAll({0, -5, 0}, Vector3::up())), "body");
    EXPECT_EQ(names(physics().sphereCastAll({0, -5, 0}, 0.1f, Vector3::up())), "body");
}

TEST(Queries, nothingIsMetWithoutDirectionLengthOrBeyondTheLength) {
    Session session;
    place<SphereCollider>("ball", {0, 0, 5});
    const float infinite = std::numeric_limits<float>::infinity();
    EXPECT_FALSE(physics().ray({}, {}));
    EXPECT_FALSE(physics().ray({}, Vector3::forward(), 0));
    // The front of the ball is at 5 - 0.5 = 4.5, so 4.4 falls short, and 4.6 below reaches it.
    EXPECT_FALSE(physics().ray({}, Vector3::forward(), 4.4f));
    EXPECT_FALSE(physics().sphereCast({}, 0.1f, {}));
    EXPECT_FALSE(physics().line({}, {}));
    // A line takes its end point, not a direction, so here the vector itself sets the length.
    EXPECT_FALSE(physics().line({}, {0, 0, 4.4f}));
    EXPECT_TRUE(physics().line({}, {0, 0, 4.6f}));
    EXPECT_TRUE(physics().ray({}, Vector3::forward(), infinite));
    EXPECT_FALSE(physics().ray({infinite, 0, 0}, Vector3::forward()));
}

TEST(Queries, hitsComeNearestFirstAndTiesByAge) {
    Session session;
    // The farthest collider is made first, so an answer in order of creation would fail. The boxes
    // share one place, which leaves age to decide between them.
    place<SphereCollider>("c", {0, 0, 9});
    place<BoxCollider>("a", {0, 0, 3});
    place<BoxCollider>("b", {0, 0, 3});
    place<BoxCollider>("x", {0, 0, 3}).object().setLayer(kLayerIgnoreRays);
    place<SphereCollider>("t", {0, 0, 6}).setTrigger(true);
    EXPECT_EQ(names(physics().rayAll({}, Vector3::forward())), "abtc");
    // With all layers asked for, x joins the tie at 2.5 and comes third as the youngest of the
    // three boxes. The trigger t is met with either mask.
    EXPECT_EQ(names(physics().rayAll({}, Vector3::forward(), kUnlimited, kAllLayers)), "abxtc");
    EXPECT_EQ(physics().ray({}, Vector3::forward())->object->name(), "a");

    // The span offers two of the three places. The mark of -1 in the last one shows that nothing
    // is written past the span, even though four colliders are met.
    RayHit hits[3];
    hits[2].distance = -1;
    EXPECT_EQ(physics().rayAll(std::span(hits, 2), {}, Vector3::forward()), 2);
    EXPECT_EQ(hits[0].object->name() + hits[1].object->name(), "ab");
    EXPECT_EQ(hits[2].distance, -1);
    // From z = 7 just c lies ahead. The count says how many entries are valid; those behind it
    // keep their old content, so b is still there.
    EXPECT_EQ(physics().rayAll(hits, {0, 0, 7}, Vector3::forward()), 1);
    EXPECT_EQ(hits[1].object->name(), "b");
}

TEST(Queries, seeEveryChangeMadeBeforeThem) {
    Session session;
    SphereCollider& ball = place<SphereCollider>("ball", {0, 0, 5});
    const Handle<SceneObject> parent = create("parent");
    ball.object().setParent(parent);
    // No frame runs between a change and the next question, so the query itself has to take
    // pending changes into account.
    const auto isMet = [] { return physics().ray({}, Vector3::forward()).has_value(); };
    EXPECT_TRUE(isMet());
    parent->setPosition({0, 3, 0});
    EXPECT_FALSE(isMet());
    // The centre is 3 above the ray, so a radius of 3.1 just reaches it. The infinite radius must
    // leave this value in place.
    ball.setRadius(3.1f);
    ball.setRadius(std::numeric_limits<float>::infinity());  // ignored
    EXPECT_TRUE(isMet());
    // Halving the parent also halves the ball, to a radius of 1.55, and its local offset, to z =
    // 2.5. It stays 3 above the ray and is missed until the parent comes back down.
    parent->setLocalScale({0.5f, 0.5f, 0.5f});
    EXPECT_FALSE(isMet());
    parent->setPosition({0, 0, 0});
    EXPECT_TRUE(isMet());
    ball.setEnabled(false);
    EXPECT_FALSE(isMet());
    ball.setEnabled(true);
    parent->setActive(false);
    EXPECT_FALSE(isMet());
    parent->setActive(true);
    ball.object().setLayer(kLayerIgnoreRays);
    EXPECT_FALSE(isMet());
    EXPECT_TRUE(physics().ray({}, Vector3::forward(), 9, maskOf({kLayerIgnoreRays})));
    // Layer 31 is met through its own mask here and through the default mask once the centre is
    // back.
    ball.object().setLayer(31);
    EXPECT_TRUE(physics().ray({}, Vector3::forward(), 9, maskOf({31})));
    ball.setCenter({0, 99, 0});
    EXPECT_FALSE(isMet());
    ball.setCenter({});
    EXPECT_TRUE(isMet());
    // Pools park things in a far corner; nothing meets them there.
    parent->setPosition({1000, 1000, 1000});
    EXPECT_FALSE(physics().ray({1000, 1000, 900}, Vector3::forward()));
    // With z near 0 the ball is met again, so two far coordinates alone do not put it out of
    // reach.
    parent->setPosition({1000, 1000, 0});
    EXPECT_TRUE(physics().ray({1000, 1000, -20}, Vector3::forward()));
    parent->setPosition({});
    // Destroys the collider and not its object. The query must forget it at once, before a frame
    // has run.
    destroy(Handle<Component>(ball));
    EXPECT_FALSE(isMet());
    EXPECT_TRUE(physics().rayAll({}, Vector3::forward()).empty());
}

TEST(Queries, overlapsFindAllKindsInTheOrderOfCreation) {
    Session session;
    Mesh mesh = floorMesh(2);
    place<MeshCollider>("m", {0, 0, 0}).setMesh(mesh);
    // Turned by 45 degrees, the box points a corner at the origin, which reaches in to 1.4 - 0.707
    // = 0.693.
    place<BoxCollider>("b", {1.4f, 0, 0}).object().setEulerAngles({0, 45, 0});
    place<SphereCollider>("s", {0, 1.4f, 0});
    place<CapsuleCollider>("c", {-1.4f, 0.9f, 0}).setHeight(3);
    EXPECT_EQ(names(physics().overlapSphere({}, 1)), "mbsc");
    EXPECT_EQ(names(physics().overlapBox({}, {1, 1, 1})), "mbsc");
    // The second argument holds half sizes. This box spans y from 0.05 to 0.95: above the floor,
    // yet into the sphere, which starts at 0.9. Its x ends at 0.6, short of the other two.
    EXPECT_EQ(names(physics().overlapBox({0, 0.5f, 0}, {0.6f, 0.45f, 0.6f})), "s");
    // Starts at z = 0.8, past the corner of the turned box at 0.707, so the floor alone is left.
    EXPECT_EQ(names(physics().overlapBox({1.4f, 0, 0.9f}, {0.1f, 0.1f, 0.1f})), "m");
    EXPECT_EQ(names(physics().overlapSphere({0, 5, 0}, 1)), "");
    Handle<Collider> found[2];
    // Four colliders match but two fit. The count is what was written, and the oldest are kept.
    EXPECT_EQ(physics().overlapSphere(found, {}, 1), 2);
    EXPECT_EQ(found[1]->object().name(), "b");
}

TEST(Queries, oneColliderCanBeAskedAlone) {
    Session session;
    // Stands before the box and would stop a world ray; asking the box itself must pass it by.
    place<BoxCollider>("wall", {0, 0, 2});
    Collider& box = place<BoxCollider>("box", {0, 0, 5});
    EXPECT_NEAR(box.ray({}, {0, 0, 9}, 10)->distance, 4.5f, 1e-5f);
    EXPECT_FALSE(box.ray({}, {0, 0, 9}, 4));
    EXPECT_EQ(box.closestPoint({0, 0, 0}), (Vector3{0, 0, 4.5f}));
    const Vector3 inside{0.1f, 0.2f, 5.3f};
    // An inside point must come back bit for bit, not nearly equal through a trip into local
    // space.
    EXPECT_TRUE(sameBits(box.closestPoint(inside), inside));
    EXPECT_TRUE(box.contains(inside));
    EXPECT_FALSE(box.contains({}));
    EXPECT_EQ(box.worldCenter(), (Vector3{0, 0, 5}));
    EXPECT_EQ(box.bounds().size(), Vector3::one());

    Mesh mesh = floorMesh(1);
    MeshCollider& surface = place<MeshCollider>("mesh", {3, 0, 0});
    surface.setMesh(mesh);
    // A mesh that is not convex answers with the position of its object, although the floor's
    // corner at (4, 0, 1) is nearer.
    EXPECT_EQ(surface.closestPoint({9, 9, 9}), (Vector3{3, 0, 0}));
}

TEST(Queries, aConvexMeshHasAnInside) {
    Session session;
    MeshShape shape;
    for (int i = 0; i < 8; ++i) {
        shape.vertices.push_back({});
        // The bits of i choose the signs: 5 is binary 101 and gives (1, -1, 1). No indices are
        // set, so the convex shape has to come from the points alone.
        shape.vertices.back().position = {i & 1 ? 1.0f : -1.0f, i & 2 ? 1.0f : -1.0f, i & 4 ? 1.0f : -1.0f};
    }
    Mesh cube(std::move(shape));
    MeshCollider& collider = place<MeshCollider>("cube", {0, 0, 5});
    collider.setConvex(true);
    collider.setMesh(cube);
    // The scale stretches the cube over z from 3 to 7, which gives the distance of 3 below.
    collider.object().setLocalScale({1, 1, -2});  // mirrored, it must not turn inside out
    EXPECT_NEAR(physics().ray({}, Vector3::forward())->distance, 3, 1e-5f);
    EXPECT_FALSE(physics().ray({0, 0, 5}, Vector3::forward()));
    EXPECT_EQ(collider.closestPoint({0.3f, 0, 0}), (Vector3{0.3f, 0, 3}));
    EXPECT_EQ(collider.closestPoint({0.3f, 0, 6}), (Vector3{0.3f, 0, 6}));
    EXPECT_EQ(names(physics().overlapSphere({0, 0, 5}, 0.1f)), "cube");
}

/// The tree and the exact tests together must find what a plain walk over all colliders finds.
TEST(Queries, aCrowdedSceneAnswersLikeAPlainWalk) {
    Session session;
    // A fixed seed keeps the scene the same in every run. Braces evaluate left to right, so x, y
    // and z are drawn in a fixed order too.
    Random random(7);
    const auto coordinate = [&] { return random.range(-10.0f, 10.0f); };
    List<Handle<Collider>> all;
    for (int i = 0; i < 300; ++i) {
        const Vector3 at{coordinate(), coordinate(), coordinate()};
        Collider* collider = nullptr;
        if (i % 3 == 0) collider = &place<BoxCollider>("box", at);
        if (i % 3 == 1) collider = &place<SphereCollider>("ball", at);
        if (i % 3 == 2) collider = &place<CapsuleCollider>("capsule", at);
        collider->object().setEulerAngles({coordinate() * 18, coordinate() * 18, 0});
        // Uneven scale on turned objects makes the exact tests work under a difficult transform.
        collider->object().setLocalScale({1, 2, 1.5f});
        all.add(collider);
    }
    int met = 0;
    for (int i = 0; i < 500; ++i) {
        // Moves everything halfway through, so that the later rays also check that the tree
        // follows moved colliders.
        if (i == 250) {
            for (const Handle<Collider>& collider : all) collider->object().move({coordinate(), 0, 0});
        }
        const Vector3 from{coordinate(), coordinate(), coordinate()};
        const Vector3 way{coordinate(), coordinate(), coordinate()};
        std::optional<RayHit> nearest;
        for (const Handle<Collider>& collider : all) {
            const std::optional<RayHit> hit = collider->ray(from, way, 15);
            // The strict comparison keeps the earlier collider on equal distances, which is the
            // same rule by age that the world query follows.
            if (hit && (!nearest || hit->distance < nearest->distance)) nearest = hit;
        }
        const std::optional<RayHit> answer = physics().ray(from, way, 15);
        ASSERT_EQ(answer.has_value(), nearest.has_value());
        if (!answer) continue;
        ++met;
        EXPECT_EQ(answer->collider, nearest->collider);
        EXPECT_LE(dot(answer->normal, way), 0);
        EXPECT_LT(distance(answer->collider->closestPoint(answer->point), answer->point), 1e-3f);
    }
    // Guards against a scene so sparse that the comparisons above would hardly run.
    EXPECT_GT(met, 100);
}

}  // namespace
