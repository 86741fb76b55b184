/*
 * Runs small scenes through the physics and compares where bodies end up, how fast they move and
 * how joints hold with expected numbers. Each test opens a Session before it creates objects, sets
 * gravity and the bodies' fields as it needs, and then calls steps(), as a plain force shows only
 * after a step. Gravity is changed without being put back, so the tests that count on 9.81 rely on
 * a new Session to start from the default.
 */
#include "engine/physics/Body.h"

#include <gtest/gtest.h>

#include <cstring>

#include "engine/drawing/Mesh.h"
#include "engine/object/World.h"
#include "engine/physics/Joint.h"
#include "engine/physics/Physics.h"
#include "engine/session/Session.h"
#include "tests/math/Printing.h"

namespace {

using namespace engine;

constexpr float kStep = 0.02f;

void steps(int count) {
    for (int i = 0; i < count; ++i) physics().step(kStep);
}

Body& ball(const Vector3& position, float radius = 0.5f) {
    const Handle<SceneObject> object = create("ball");
    object->setPosition(position);
    object->add<SphereCollider>()->setRadius(radius);
    return *object->add<Body>();
}

TEST(Bodies, fallAndComeToRestOnWhatIsSolid) {
    Session session;
    const Handle<SceneObject> ground = create("ground");
    ground->setPosition({0, -1, 0});
    ground->add<BoxCollider>()->setSize({50, 2, 50});
    Body& body = ball({0, 3, 0});
    Body& heavy = ball({5, 3, 0});
    heavy.mass = 500;
    Body& still = ball({8, 3, 0});
    still.usesGravity = false;
    // Ten steps are 0.2 s, so the speed is 9.81 * 0.2 = 1.962 whatever the mass, and the heavy
    // ball has fallen just as far.
    steps(10);
    EXPECT_NEAR(body.velocity.y, -9.81f * 0.2f, 1e-4f);
    EXPECT_NEAR(heavy.object().position().y, body.object().position().y, 1e-5f);
    steps(200);
    // The box is 2 high around y = -1, so its top is at 0 and the ball rests one radius above.
    EXPECT_NEAR(body.object().position().y, 0.5f, 0.02f);
    EXPECT_NEAR(body.velocity.length(), 0, 0.05f);
    EXPECT_EQ(still.object().position(), (Vector3{8, 3, 0}));
}

TEST(Bodies, layOnTheTrianglesOfAMesh) {
    Session session;
    MeshShape shape;
    for (const Vector3& corner :
         {Vector3{-9, 0, -9}, Vector3{-9, 0, 9}, Vector3{9, 0, 9}, Vector3{9, 0, -9}}) {
        shape.vertices.push_back({});
        shape.vertices.back().position = corner;
    }
    shape.indices = {0, 1, 2, 0, 2, 3};
    Mesh mesh(std::move(shape));
    const Handle<SceneObject> ground = create("ground");
    ground->setPosition({0, -1, 0});
    // The scale stretches the sheet from 9 to 18 each way, so the ball at x = 15 lands only if the
    // collider follows the scale. The sheet lies at y = -1, and with the radius of 0.25 the ball
    // rests at -0.75.
    ground->setLocalScale({2, 1, 2});
    ground->add<MeshCollider>()->setMesh(mesh);
    Body& body = ball({15, 1, 0}, 0.25f);
    steps(100);
    EXPECT_NEAR(body.object().position().y, -0.75f, 0.02f);
}

TEST(Bodies, pushesActAsTheirModeSays) {
    Session session;
    physics().gravity = {};
    struct Case {
        Push mode;
        float atOnce;
        float afterOneStep;
    };
    // With a push of 50 on a mass of 4, a force gives 50 * 0.02 / 4 = 0.25 and an acceleration 50
    // * 0.02 = 1, both only in the step. An impulse gives 50 / 4 = 12.5 and a velocity change 50,
    // both at once.
    const Case cases[] = {{Push::Force, 0, 50 * kStep / 4},
                          {Push::Acceleration, 0, 50 * kStep},
                          {Push::Impulse, 50 / 4.0f, 50 / 4.0f},
                          {Push::VelocityChange, 50, 50}};
    float x = 0;
    for (const Case& expected : cases) {
        Body& body = ball({x += 10, 0, 0});
        body.mass = 4;
        body.push({0, 50, 0}, expected.mode);
        EXPECT_NEAR(body.velocity.y, expected.atOnce, 1e-4f);
        steps(1);
        EXPECT_NEAR(body.velocity.y, expected.afterOneStep, 1e-4f);
        // A second step adds nothing, as a push is used up by the step that follows it.
        steps(1);
        EXPECT_NEAR(body.velocity.y, expected.afterOneStep, 1e-4f);
        body.setKinematic(true);
        body.push({0, 50, 0}, expected.mode);
        EXPECT_EQ(body.velocity, Vector3::zero());
    }
    // Beside the centre a push spins: a ball of mass m and radius r has the inertia 0.4 m r r.
    Body& body = ball({0, 0, 30});
    body.angularDrag = 0;
    // The impulse of 1 along z acts 0.5 to the right of the centre, so its moment about y is -0.5.
    // Divided by the inertia 0.4 * 1 * 0.25 = 0.1 this gives a spin of -5.
    body.pushAt({0, 0, 1}, {0.5f, 0, 30}, Push::Impulse);
    EXPECT_NEAR(body.velocity.z, 1, 1e-5f);
    EXPECT_NEAR(body.spin.y, -0.5f / (0.4f * 0.25f), 1e-3f);
    steps(1);
    EXPECT_NEAR(body.spin.y, -5, 1e-2f);
    body.freezesRotation = true;
    steps(1);
    EXPECT_EQ(body.spin, Vector3::zero());
}

TEST(Bodies, anExplosionFadesToItsRadiusAndCanLift) {
    Session session;
    physics().gravity = {};
    Body& near = ball({2, 0, 0});
    // The near ball is 2 from the centre and gets 1 - 2 / 10 = 0.8 of the force. This one stands
    // right on the radius, where nothing is left of it.
    Body& far = ball({-10, 0, 0});
    for (Body* body : {&near, &far}) body->explode(100, {}, 10);
    steps(1);
    EXPECT_NEAR(near.velocity.x, 100 * 0.8f * kStep, 1e-4f);
    EXPECT_EQ(far.velocity, Vector3::zero());
    near.velocity = {};
    // The last argument lets the force act as if from 2 lower, so a body 2 to the side is thrown
    // along the diagonal and gains equal speed in x and y.
    near.explode(100, near.object().position() - Vector3{2, 0, 0}, 10, 2);
    steps(1);
    EXPECT_NEAR(near.velocity.x, near.velocity.y, 1e-4f);
}

TEST(Bodies, dragTakesItsPartAndFreezesWithoutInvalidNumbers) {
    Session session;
    physics().gravity = {};
    Body& body = ball({});
    body.drag = 5;
    body.velocity = {10, 0, 0};
    steps(1);
    EXPECT_NEAR(body.velocity.x, 9, 1e-4f);
    body.mass = std::numeric_limits<float>::max();
    // The drag of 5 took 5 * 0.02 = 0.1 of the speed, from 10 to 9. Here the same sum would take
    // 200 times the speed and turn it round ever faster, so the part taken has to stop at the
    // whole.
    body.drag = body.angularDrag = 10000;
    body.spin = {1, 2, 3};
    body.push({1000, 0, 0});
    steps(3);
    EXPECT_EQ(body.velocity, Vector3::zero());
    EXPECT_EQ(body.spin, Vector3::zero());
    EXPECT_TRUE(body.object().position().isFinite());
}

TEST(Bodies, shareTheirPlaceWithTheObject) {
    Session session;
    physics().gravity = {};
    Body& body = ball({});
    body.velocity = {1, 0, 0};
    steps(1);
    // The next step has to start from the place given here and not from one the body kept, so x
    // ends at one step's 0.02 and not at 0.04.
    body.object().setPosition({0, 50, 0});
    steps(1);
    EXPECT_EQ(body.object().position(), (Vector3{kStep, 50, 0}));
    // The test never clears the speed of 1, so a body moved as usual would come to x = 1000.02. At
    // this place it has to stay put.
    body.object().setPosition({1000, 1000, 1000});  // parked
    steps(1);
    EXPECT_EQ(body.object().position(), (Vector3{1000, 1000, 1000}));
}

TEST(Bodies, ragdollsFallThroughTheLivingOntoTheGround) {
    Session session;
    const Handle<SceneObject> ground = create("ground");
    ground->setLayer(kLayerGround);
    ground->add<BoxCollider>()->setSize({50, 1, 50});
    const Handle<SceneObject> living = create("living");
    living->setPosition({0, 2, 0});
    living->setLayer(kLayerRovivu);
    living->add<BoxCollider>()->setSize({5, 0.5f, 5});
    // The ground's top is at 0.5, so the limb comes to rest at 0.7. The living one's top is at
    // 2.25 and holds the grenade at 2.45, which shows that it is solid to a body whose layer was
    // left alone.
    Body& limb = ball({0, 5, 0}, 0.2f);
    limb.object().setLayer(kLayerRagdoll);
    Body& grenade = ball({1, 5, 0}, 0.2f);
    steps(150);
    EXPECT_NEAR(limb.object().position().y, 0.7f, 0.02f);
    EXPECT_NEAR(grenade.object().position().y, 2.45f, 0.02f);
}

TEST(Bodies, aSweptOneIsStoppedByAThinWall) {
    Session session;
    physics().gravity = {};
    const Handle<SceneObject> wall = create("wall");
    wall->setPosition({0, 0, 5});
    wall->add<BoxCollider>()->setSize({20, 20, 0.1f});
    Body& fast = ball({0, 0, 0}, 0.1f);
    fast.isSwept = true;
    // At 200 * 0.02 = 4 a step the ball would stand at z = 4 and then at 8, and miss the wall at 5
    // unless the way between is tested.
    fast.velocity = {0, 0, 200};
    steps(10);
    EXPECT_LT(fast.object().position().z, 5);
}

/// An upper bone that stands still, and a lower one that hangs from it like a calf from a thigh.
struct Leg {
    Leg() {
        upper = create("upper");
        upper->add<Body>()->setKinematic(true);
        lower = create("lower", upper);
        lower->add<CapsuleCollider>()->setCenter({0, -0.5f, 0});
        lower->component<CapsuleCollider>()->setRadius(0.1f);
        body = lower->add<Body>();
        body->angularDrag = 1;
        joint = lower->add<Joint>();
        joint->connected = upper->component<Body>();
        joint->axis = Vector3::right();
        joint->swingAxis = Vector3::forward();
        // Twist runs against bend(): a lowest twist of -80 lets the calf go back to a bend of +80.
        // With both swings at 0 the joint is a plain hinge.
        joint->lowTwist = -80;
        joint->highTwist = 0;
        joint->swing = 0;
        joint->otherSwing = 0;
    }
    /// How far the calf points back (positive) or forward from hanging down.
    float bend() const {
        const Vector3 down = lower->rotation() * Vector3::down();
        return signedAngle(Vector3::down(), down, Vector3::right());
    }
    Handle<SceneObject> upper, lower;
    Handle<Body> body;
    Handle<Joint> joint;
};

TEST(Joints, aKneeBendsBackwardsOnly) {
    Session session;
    Leg leg;
    physics().gravity = {0, 0, -10};
    steps(300);
    EXPECT_NEAR(leg.bend(), 80, 3);
    EXPECT_NEAR(distance(leg.lower->position(), Vector3::zero()), 0, 0.02f);
    // Pulled forwards, the calf has to stop at the straight leg, where the highest twist of 0
    // holds it. The sideways pull after that is held by the swings of 0.
    physics().gravity = {0, 0, 10};
    steps(300);
    EXPECT_NEAR(leg.bend(), 0, 3);
    physics().gravity = {10, 0, 0};
    steps(100);
    EXPECT_NEAR((leg.lower->rotation() * Vector3::down()).x, 0, 0.05f);
}

TEST(Joints, breakWhenPulledHarderThanTheyBear) {
    Session session;
    Leg leg;
    const float weight = leg.body->mass * 9.81f;
    leg.joint->breakForce = weight * 1.2f;
    steps(50);
    EXPECT_TRUE(leg.joint->isEnabled());
    leg.joint->breakForce = weight * 0.8f;
    steps(50);
    EXPECT_FALSE(leg.joint->isEnabled());
    // A free fall of 1 s covers about 4.9, so the joint must have given way within the first few
    // steps.
    EXPECT_LT(leg.lower->position().y, -4);
}

TEST(Joints, zeroLimitsHoldThePresentPose) {
    Session session;
    Leg leg;
    physics().gravity = {0, 0, -10};
    for (int i = 0; i < 200 && leg.bend() < 40; ++i) steps(1);
    const float bend = leg.bend();
    // Both twist limits are now 0, though the leg is bent by about 40. The joint has to hold it
    // there and not drive it back to the straight pose it was made in.
    leg.joint->lowTwist = 0;
    leg.body->mass = std::numeric_limits<float>::max();
    leg.body->angularDrag = 10000;
    steps(100);
    EXPECT_NEAR(leg.bend(), bend, 2);
    destroy(leg.upper->component<Body>().as<Component>());
    physics().gravity = {0, -10, 0};
    steps(10);
    EXPECT_LT(leg.lower->position().y, -0.1f);  // nothing holds it any more
}

/// A figure as it is taken apart at death: bodies, colliders and joints on its bones, all at once.
class Ragdoll {
public:
    // The bones of a limb are created first, each placed within its parent, and then tied from the
    // root outwards. That order matters, as tie() looks up the body of the bone it ties to, and an
    // earlier call has to have added it.
    explicit Ragdoll(const Vector3& at) {
        const Vector3 right = Vector3::right();
        const Vector3 up = Vector3::up();
        const Vector3 forward = Vector3::forward();
        root = bone(nullptr, at, {});
        body(root, 2.5f);
        for (const float side : {-1.0f, 1.0f}) {
            const Handle<SceneObject> hip = bone(root, {0.1f * side, 0, 0}, {0, -0.45f, 0}, 0.3f);
            const Handle<SceneObject> knee = bone(hip, {0, -0.45f, 0}, {0, -0.45f, 0}, 0.25f);
            const Handle<SceneObject> foot = bone(knee, {0, -0.45f, 0}, {});
            tie(hip, root, 1.5f, right, forward, -20, 70, 30);
            tie(knee, hip, 1.5f, right, forward, -80, 0, 0);
            tie(foot, knee, 1.5f, right, forward, -90, 0, 0);
        }
        const Handle<SceneObject> spine = bone(root, {0, 0.3f, 0}, {});
        spine->add<BoxCollider>()->setSize({0.35f, 0.4f, 0.2f});
        tie(spine, root, 2.5f, right, forward, -20, 20, 10);
        for (const float side : {-1.0f, 1.0f}) {
            const Handle<SceneObject> arm = bone(spine, {0.2f * side, 0.2f, 0}, {0.3f * side, 0, 0}, 0.25f);
            const Handle<SceneObject> elbow = bone(arm, {0.3f * side, 0, 0}, {0.3f * side, 0, 0}, 0.2f);
            const Handle<SceneObject> hand = bone(elbow, {0.3f * side, 0, 0}, {});
            tie(arm, spine, 1, up, forward, -70, 10, 50);
            tie(elbow, arm, 1, up, forward, -90, 0, 0);
            tie(hand, elbow, 1.5f, right, forward, -90, 0, 0);
        }
        const Handle<SceneObject> head = bone(spine, {0, 0.3f, 0}, {});
        head->add<SphereCollider>()->setRadius(0.1f);
        tie(head, spine, 1, right, forward, -40, 25, 25);
        root->setLayerOfAll(kLayerRagdoll);
    }

    /// How far the joints have come apart.
    float widestGap() const {
        float widest = 0;
        // The root has no parent and is left out. A bone's first local place, carried along by its
        // parent as that stands now, is where the bone ought to be; its distance from there is the
        // gap.
        for (std::size_t i = 1; i < bones.size(); ++i) {
            const Vector3 socket = bones[i]->parent()->toWorld(places[i]);
            widest = std::max(widest, distance(socket, bones[i]->position()));
        }
        return widest;
    }

    Handle<SceneObject> root;
    std::vector<Handle<SceneObject>> bones;
    std::vector<Vector3> places;

private:
    Handle<SceneObject> bone(Handle<SceneObject> parent, const Vector3& place, const Vector3& way,
                             float thickness = 0) {
        const Handle<SceneObject> bone = create("bone", parent);
        bone->setLocalPosition(place);
        bones.push_back(bone);
        places.push_back(place);
        if (thickness == 0) return bone;
        // The way leads to the next bone. For (0.3, 0, 0) and a thickness of 0.25 the capsule lies
        // along X, centred at 0.15, with a height of 0.3 and a radius of 0.075. Only ways along X
        // or Y fit, as no other axis is chosen.
        const Handle<CapsuleCollider> capsule = bone->add<CapsuleCollider>();
        capsule->setAxis(way.x != 0 ? CapsuleAxis::X : CapsuleAxis::Y);
        capsule->setCenter(way / 2);
        capsule->setHeight(way.length());
        capsule->setRadius(way.length() * thickness);
        return bone;
    }
    static Body& body(const Handle<SceneObject>& bone, float mass) {
        Body& body = *bone->add<Body>();
        // The float is multiplied first, so 2.5 becomes 50 / 24 = 2.08. Put in brackets, 20 / 24
        // would be an integer division and make the mass 0.
        body.mass = mass * 20 / 24;
        return body;
    }
    static void tie(const Handle<SceneObject>& bone, const Handle<SceneObject>& to, float mass,
                    const Vector3& axis, const Vector3& swingAxis, float low, float high, float swing) {
        body(bone, mass);
        const Handle<Joint> joint = bone->add<Joint>();
        joint->connected = to->component<Body>();
        joint->axis = axis;
        joint->swingAxis = swingAxis;
        joint->lowTwist = low;
        joint->highTwist = high;
        joint->swing = swing;
        joint->otherSwing = 0;
    }
};

TEST(Joints, aFigureThrownBackComesToRestInOnePiece) {
    Session session;
    create("ground")->add<BoxCollider>()->setSize({400, 1, 400});
    Ragdoll ragdoll({0, 1.6f, 0});
    const Handle<Body> root = ragdoll.root->component<Body>();
    root->pushAt({0, 1000, -5000}, ragdoll.root->position() + Vector3{0, 0.1f, 0});
    root->explode(8000, {0, 1, 3}, 100);
    float widest = 0;
    // Five seconds: under the blow the joints may open by up to 0.25, but by the end they must
    // have closed to 0.02.
    for (int i = 0; i < 250; ++i) {
        steps(1);
        widest = std::max(widest, ragdoll.widestGap());
    }
    EXPECT_LT(widest, 0.25f);
    EXPECT_LT(ragdoll.widestGap(), 0.02f);
    EXPECT_LT(ragdoll.root->position().z, -2);
    for (const Handle<SceneObject>& bone : ragdoll.bones) {
        EXPECT_GT(bone->position().y, 0.45f);
        EXPECT_LT(bone->position().y, 1.2f);
        EXPECT_LT(bone->component<Body>()->velocity.length(), 0.3f);
    }
}

TEST(Bodies, theSameSceneRunsTheSameWay) {
    const auto run = [] {
        Session session;
        create("ground")->add<BoxCollider>()->setSize({30, 1, 30});
        // The balls start no more than their own width apart sideways, so they strike each other
        // as they pile up, and a small difference between the runs would grow.
        for (int i = 0; i < 30; ++i) ball({i % 3 * 0.3f, 2.0f + float(i), i % 5 * 0.2f}).mass = 1 + i % 4;
        steps(200);
        std::vector<Vector3> places;
        for (const Handle<Body>& body : world().all<Body>()) places.push_back(body->object().position());
        return places;
    };
    const std::vector<Vector3> first = run();
    const std::vector<Vector3> second = run();
    // Compares the bits and allows no tolerance, as even the last digit has to agree.
    EXPECT_EQ(std::memcmp(first.data(), second.data(), first.size() * sizeof(Vector3)), 0);
}

}  // namespace
