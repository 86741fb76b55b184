/*
 * Keeps a Bullet world in line with the game's bodies, colliders and joints, and moves the bodies
 * in it. step() picks the bodies that forces move, brings them in, ties the joints, sets up
 * fixtures for what stands near, lets Bullet run and writes places and speeds back. The order
 * matters: joints and fixtures both ask which bodies are in the world. Bullet gets plain pointers
 * to bodies, fixtures and constraints owned here, so they are taken out of its world before they
 * are freed. reportTouches() then reads the touches of that step.
 */
#include "engine/physics/Dynamics.h"

#include <btBulletDynamicsCommon.h>

#include <BulletDynamics/ConstraintSolver/btGeneric6DofSpring2Constraint.h>
#include <algorithm>
#include <array>
#include <cmath>

#include "engine/object/Parked.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Conversions.h"
#include "engine/physics/Joint.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

namespace {

Vector3 ours(const btVector3& a) {
    return {a.x(), a.y(), a.z()};
}
btTransform bullet(const Vector3& place, const Quaternion& turn) {
    return btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), bullet(place));
}
btTransform placeOf(const SceneObject& object) {
    return bullet(object.position(), object.rotation());
}

// --- Shapes -----------------------------------------------------------------------------------------------

/// Shows Bullet the triangles that physics keeps anyway.
class TriangleShape : public btConcaveShape {
public:
    TriangleShape(const TriangleMesh& mesh, const Vector3& scale) : mesh_(mesh), scale_(bullet(scale)) {
        m_shapeType = FAST_CONCAVE_MESH_PROXYTYPE;  // the one for shapes that Bullet knows nothing of
    }

    void processAllTriangles(btTriangleCallback* callback, const btVector3& low,
                             const btVector3& high) const override {
        // Bullet asks in scaled units, the mesh answers in its own. A negative scale swaps the
        // ends, so they are sorted again: 2 to 6 under a scale of -2 becomes -3 to -1.
        const Vector3 one = ours(low / scale_);
        const Vector3 other = ours(high / scale_);
        mesh_.overlapping({min(one, other), max(one, other)}, [&](const Triangle& triangle) {
            btVector3 corners[3] = {bullet(triangle.a) * scale_, bullet(triangle.b) * scale_,
                                    bullet(triangle.c) * scale_};
            // The number of a triangle is its distance from the start of the array, which holds as
            // long as overlapping() passes references into triangles() and not copies.
            const auto index = &triangle - mesh_.triangles().data();
            callback->processTriangle(corners, 0, static_cast<int>(index));
        });
    }
    void getAabb(const btTransform& place, btVector3& low, btVector3& high) const override {
        const Bounds& own = mesh_.bounds();
        btTransformAabb(bullet(own.min) * scale_, bullet(own.max) * scale_, getMargin(), place, low, high);
    }
    // The scale is fixed when the shape is made; isSameForm() compares sizes, so another scale
    // leads to another shape.
    void setLocalScaling(const btVector3&) override {}
    const btVector3& getLocalScaling() const override { return scale_; }
    void calculateLocalInertia(btScalar, btVector3& inertia) const override { inertia.setZero(); }
    const char* getName() const override { return "Triangles"; }

private:
    const TriangleMesh& mesh_;
    const btVector3 scale_;
};

/// Bullet's capsules stand upright.
Quaternion turnOf(const Shape& shape) {
    return shape.kind == Shape::Kind::Round ? Quaternion::fromTo(Vector3::up(), shape.axis) : shape.rotation;
}

/// Bullet multiplies the two that touch: together they hold like dry wood.
constexpr float kFriction = 0.775f;

/// What moves has an inside: of a mesh without one it gets the skin.
std::unique_ptr<btCollisionShape> makeShape(const Shape& shape, bool moves) {
    // Bullet measures a capsule between the centres of its round ends: radius 0.5 and an axis of
    // length 0.5 make a line of 1 and a capsule 2 high in all.
    const float line = shape.axis.length() * 2;
    switch (shape.kind) {
        case Shape::Kind::Round:
            if (line == 0) return std::make_unique<btSphereShape>(shape.radius);
            return std::make_unique<btCapsuleShape>(shape.radius, line);
        case Shape::Kind::Box:
            return std::make_unique<btBoxShape>(bullet(shape.size));
        case Shape::Kind::Mesh:
            break;
    }
    if (!moves && !shape.mesh->isConvex()) return std::make_unique<TriangleShape>(*shape.mesh, shape.size);
    auto skin = std::make_unique<btConvexHullShape>();
    for (const Triangle& triangle : shape.mesh->triangles()) {
        for (const Vector3& corner : {triangle.a, triangle.b, triangle.c}) {
            // With false the bounds aren't worked out again for each point; recalcLocalAabb() does
            // it once at the end.
            skin->addPoint(bullet(scaled(corner, shape.size)), false);
        }
    }
    skin->recalcLocalAabb();
    return skin;
}

// Compares form without place: of the axis just the length counts, as its direction goes into the
// turn. Radius and length come out of scaled and turned values whose last digits waver, so they
// may differ by 0.0001 * (1 + size), which is 0.00015 for a radius of 0.5. Otherwise shapes would
// be rebuilt for nothing.
bool isSameForm(const Shape& a, const Shape& b) {
    const auto near = [](float one, float other) { return std::abs(one - other) <= 1e-4f * (1 + one); };
    return a.kind == b.kind && a.mesh == b.mesh && near(a.radius, b.radius) && a.size == b.size &&
           near(a.axis.length(), b.axis.length());
}

// Serves to share out mass, and is rough for meshes, whose bounding box is taken. A round shape is
// a cylinder and a ball together: radius 0.5 and a line of 1 give 0.785 * (1 + 0.667), about 1.31.
float volumeOf(const Shape& shape) {
    if (shape.kind == Shape::Kind::Round) {
        const float disc = kPi * shape.radius * shape.radius;
        return disc * (shape.axis.length() * 2 + shape.radius * 4 / 3);
    }
    const Vector3 size =
        shape.kind == Shape::Kind::Box ? shape.size * 2 : scaled(shape.mesh->bounds().size(), shape.size);
    return std::abs(size.x * size.y * size.z);
}

/// All layers that something on one of these can meet.
LayerMask metBy(LayerMask layers) {
    LayerMask met = 0;
    for (int layer = 0; layer < 32; ++layer) {
        if (!((layers >> layer) & 1)) continue;
        for (int other = 0; other < 32; ++other) {
            if (layersMeet(layer, other)) met |= LayerMask(1) << other;
        }
    }
    return met;
}

}  // namespace

// --- What Bullet is shown ---------------------------------------------------------------------------------

/// A body as Bullet moves it, about its centre of mass.
struct SolidBody {
    struct Part {
        Collider* collider;
        Shape form;
        Vector3 place;  ///< in the axes of the object
        Quaternion turn;
        std::unique_ptr<btCollisionShape> shape;
    };

    explicit SolidBody(Body& owner) : body(owner) {
        // There is no motion state: bringIn() and writeBack() handle the transform themselves. The
        // mass of 1 stands until refreshForm() sets the real one; 0 would make the body static for
        // Bullet.
        rigid = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, &whole));
        // reportTouches() finds its way back through this pointer, so a SolidBody must stay where
        // it was made.
        rigid->setUserPointer(this);
        rigid->setFriction(kFriction);
        // Something asleep would miss what comes to touch it.
        rigid->setActivationState(DISABLE_DEACTIVATION);
    }

    /// Makes one shape of all parts around their common centre of mass. Answers its inertia.
    btVector3 joinParts(float mass);

    Body& body;
    std::vector<Part> parts;
    std::vector<Part> seen;                              ///< what the parts should be
    btCompoundShape whole;                               ///< of several parts, or of none
    btTransform massFrame = btTransform::getIdentity();  ///< in the axes of the object
    std::unique_ptr<btRigidBody> rigid;
    // Starts at 0, which the clamped mass in refreshForm() can't equal, so the first refresh
    // builds the form.
    float mass = 0;        ///< that the form was worked out for
    LayerMask layers = 0;  ///< of its colliders
    int depth = 0;         ///< of the object in its tree

    bool isInWorld = false;
    bool isPlaced = false;
    Vector3 position;  ///< of the object, as it was last written
    Quaternion rotation;
    Vector3 velocityBefore;  ///< the touches of the step
};

/// A solid collider that doesn't yield, while a moving body is near.
struct Fixture {
    Collider* collider;
    Shape form;
    std::unique_ptr<btCollisionShape> shape;
    btCollisionObject solid;
    unsigned usedIn = 0;  ///< number of the step
};

struct JointLink {
    Joint* joint;
    std::unique_ptr<btGeneric6DofSpring2Constraint> constraint;
    SolidBody* own = nullptr;
    SolidBody* other = nullptr;
    // Survives untie(), together with the frames: a joint tied again to the same body keeps its
    // straight pose.
    ObjectId posedWith = 0;  ///< the body that the frames were found for
    btTransform ownFrame;    ///< both in the axes of the objects
    btTransform otherFrame;
    std::array<float, 17> settings = {};  ///< of the joint, as last seen
};

struct BulletWorld {
    /// Layers decide who meets; a body of several colliders meets whatever one of them does.
    struct Filter : btOverlapFilterCallback {
        bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
            const auto* one = static_cast<const btCollisionObject*>(a->m_clientObject);
            const auto* other = static_cast<const btCollisionObject*>(b->m_clientObject);
            if (one->isStaticOrKinematicObject() && other->isStaticOrKinematicObject()) return false;
            // setLayers() puts an object's layers in the first index and those they meet in the
            // second. Layers 0001 against a met mask of 0101 share a bit, so the two may touch.
            return (one->getUserIndex() & other->getUserIndex2()) != 0;
        }
    };
    static void setLayers(btCollisionObject& object, LayerMask layers) {
        object.setUserIndex(static_cast<int>(layers));
        object.setUserIndex2(static_cast<int>(metBy(layers)));
    }

    BulletWorld() {
        world.setGravity({0, 0, 0});  // part of the velocity that each body brings
        world.getPairCache()->setOverlapFilterCallback(&filter);
        world.setForceUpdateAllAabbs(false);
        world.getSolverInfo().m_numIterations = 20;
    }

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    Filter filter;
    // Takes pointers to the members above, so it stays last: built after them and destroyed before
    // them.
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
};

// --- Who takes part ---------------------------------------------------------------------------------------

Dynamics::Dynamics() = default;

// Joints go first, as their constraints refer to the rigid bodies. Fixtures exist just when
// bullet_ does; they are taken out directly, without touching their colliders.
Dynamics::~Dynamics() {
    while (!links_.empty()) remove(*links_.back()->joint);
    while (!bodies_.empty()) remove(*bodies_.back());
    for (const auto& fixture : fixtures_) bullet_->world.removeCollisionObject(&fixture->solid);
}

void Dynamics::add(Body& body) {
    const auto isOlder = [](const Body* a, const Body* b) { return a->id() < b->id(); };
    bodies_.insert(std::ranges::lower_bound(bodies_, &body, isOlder), &body);
}

void Dynamics::remove(Body& body) {
    std::erase(bodies_, &body);
    if (!body.solid_) return;
    takeOut(*body.solid_);
    // moving_ outlasts the step for the sake of reportTouches(); a pointer left there would point
    // at freed memory.
    std::erase(moving_, body.solid_);
    std::erase_if(solids_, [&](const auto& solid) { return solid.get() == body.solid_; });
    body.solid_ = nullptr;
}

void Dynamics::add(Joint& joint) {
    joint.link_ = links_.emplace_back(std::make_unique<JointLink>()).get();
    joint.link_->joint = &joint;
}

void Dynamics::remove(Joint& joint) {
    untie(*joint.link_);
    std::erase_if(links_, [&](const auto& link) { return link.get() == joint.link_; });
    joint.link_ = nullptr;
}

void Dynamics::untie(JointLink& link) {
    if (link.constraint) bullet_->world.removeConstraint(link.constraint.get());
    link.constraint.reset();
    link.own = link.other = nullptr;
}

void Dynamics::forget(Collider& collider) {
    if (!collider.fixture_) return;
    bullet_->world.removeCollisionObject(&collider.fixture_->solid);
    std::erase_if(fixtures_, [&](const auto& fixture) { return fixture.get() == collider.fixture_; });
    collider.fixture_ = nullptr;
}

SolidBody& Dynamics::solidOf(Body& body) {
    if (!body.solid_) body.solid_ = solids_.emplace_back(std::make_unique<SolidBody>(body)).get();
    return *body.solid_;
}

void Dynamics::takeOut(SolidBody& solid) {
    if (!solid.isInWorld) return;
    for (const auto& link : links_) {
        // Bullet's constraints hold references to their bodies, so they go first; refresh() ties
        // them again once the body is back.
        if (link->own == &solid || link->other == &solid) untie(*link);
    }
    bullet_->world.removeRigidBody(solid.rigid.get());
    solid.isInWorld = false;
    solid.isPlaced = false;
}

// --- Bodies -----------------------------------------------------------------------------------------------

namespace {

/// A collider as a part of the body: where it sits, seen from the object.
SolidBody::Part partOf(Collider& collider, const Shape& shape, const SceneObject& object) {
    // Takes out the object's position and rotation but not its scale, so a part stays the same
    // while the object just moves or turns.
    const Quaternion toObject = object.rotation().inverse();
    return {&collider, shape, toObject * (shape.center - object.position()), toObject * turnOf(shape),
            nullptr};
}

/// What is round looks the same however it is turned about its own line, and a ball in any way.
bool isTurnedAlike(const SolidBody::Part& a, const SolidBody::Part& b) {
    if (a.form.kind != Shape::Kind::Round) return a.turn == b.turn;
    return a.form.axis == Vector3::zero() || distance(a.turn * Vector3::up(), b.turn * Vector3::up()) < 1e-3f;
}

bool isSamePart(const SolidBody::Part& a, const SolidBody::Part& b) {
    return a.collider == b.collider && isSameForm(a.form, b.form) && distance(a.place, b.place) < 1e-4f &&
           isTurnedAlike(a, b);
}

}  // namespace

btVector3 SolidBody::joinParts(float mass) {
    while (whole.getNumChildShapes() > 0) whole.removeChildShapeByIndex(0);
    massFrame.setIdentity();
    if (parts.empty()) {
        constexpr float kRadius = 0.2f;  // what has no form turns like a ball of this size
        // Two fifths of mass times radius squared, as for a solid ball: a mass of 10 gives 0.4 *
        // 10 * 0.04 = 0.16.
        const float turning = 0.4f * mass * kRadius * kRadius;
        return {turning, turning, turning};
    }
    float volume = 0;
    for (const Part& part : parts) volume += volumeOf(part.form);
    std::vector<btScalar> masses;
    for (const Part& part : parts) {
        whole.addChildShape(bullet(part.place, part.turn), part.shape.get());
        // Mass goes by volume: 10 over parts of volume 1 and 4 gives 2 and 8. If the volumes add
        // up to 0, the parts share it evenly.
        masses.push_back(volume > 0 ? mass * volumeOf(part.form) / volume : mass / float(parts.size()));
    }
    btVector3 inertia;
    whole.calculatePrincipalAxisTransform(masses.data(), massFrame, inertia);
    const btTransform toMass = massFrame.inverse();
    for (int i = 0; i < whole.getNumChildShapes(); ++i) {
        // Bullet turns a body about its origin, so the parts are shifted until the origin is the
        // centre of mass. false puts the bounds off to recalculateLocalAabb().
        whole.updateChildTransform(i, toMass * whole.getChildTransform(i), false);
    }
    whole.recalculateLocalAabb();
    return inertia;
}

/// Brings the body's form in line with its colliders, and finds its centre of mass and inertia.
void Dynamics::refreshForm(SolidBody& solid) {
    const SceneObject& object = solid.body.object();
    const float mass = std::clamp(solid.body.mass, 1e-4f, 1e6f);  // beyond it the solver loses its digits
    solid.seen.clear();
    LayerMask layers = 0;
    for (Collider* collider : solid.body.colliders_) {
        if (collider->isTrigger_) continue;
        // Asks shape() and not placed_, since the object may have moved or changed after the last
        // update of the tree.
        solid.seen.push_back(partOf(*collider, collider->shape(), object));
        layers |= maskOf({collider->object().layer()});
    }
    if (layers != solid.layers) {
        solid.layers = layers;
        BulletWorld::setLayers(*solid.rigid, layers);
        // Bullet asks the filter when two boxes begin to overlap and then keeps the pair; taking
        // the body out drops its pairs, and coming back asks anew.
        takeOut(solid);
    }
    // Without this way out the body would leave the world in every step and lose its joints and
    // touches.
    if (solid.mass == mass && std::ranges::equal(solid.seen, solid.parts, isSamePart)) return;

    takeOut(solid);
    // The former parts move into seen with their shapes. The rigid body still points at these
    // until it gets its new shape below, and they are freed when seen is next cleared.
    std::swap(solid.parts, solid.seen);
    for (SolidBody::Part& part : solid.parts) part.shape = makeShape(part.form, true);
    btVector3 inertia;
    if (solid.parts.size() == 1) {
        const SolidBody::Part& part = solid.parts[0];
        // One part needs no compound: its own frame serves as the mass frame, and Bullet gets the
        // shape itself.
        solid.massFrame = bullet(part.place, part.turn);
        part.shape->calculateLocalInertia(mass, inertia);
        solid.rigid->setCollisionShape(part.shape.get());
    } else {
        inertia = solid.joinParts(mass);
        solid.rigid->setCollisionShape(&solid.whole);
    }
    solid.mass = mass;
    solid.rigid->setMassProps(mass, inertia);
    solid.isPlaced = false;
}

/// Hands Bullet the body as the game has left it, sped up by all that acts on it in this step.
void Dynamics::bringIn(SolidBody& solid, float seconds, const Vector3& gravity) {
    refreshForm(solid);
    Body& body = solid.body;
    const SceneObject& object = body.object();
    btRigidBody& rigid = *solid.rigid;

    // Compared bit for bit: while the object stays where writeBack() put it, Bullet goes on from
    // its own transform and no rounding creeps in through massFrame.
    if (!solid.isPlaced || !sameBits(solid.position, object.position()) ||
        !sameBits(solid.rotation, object.rotation())) {
        const btTransform place = placeOf(object) * solid.massFrame;
        rigid.setWorldTransform(place);
        rigid.setInterpolationWorldTransform(place);
        solid.isPlaced = true;
    }
    const auto slowed = [&](const Vector3& speed, float drag) {
        // Drag takes a share of the speed: 2 over 0.02 s leaves 0.96 of it. At 100 the factor
        // would be -1 and turn the speed round, so it stops at 0. A speed that isn't finite
        // becomes zero.
        return speed.isFinite() ? speed * std::max(0.0f, 1 - drag * seconds) : Vector3::zero();
    };
    const Vector3 pull = body.usesGravity ? gravity : Vector3::zero();
    body.velocity = slowed(body.velocity + (pull + body.acceleration_) * seconds, body.drag);
    body.spin =
        body.freezesRotation ? Vector3::zero() : slowed(body.spin + body.spinUp_ * seconds, body.angularDrag);
    body.acceleration_ = body.spinUp_ = Vector3::zero();
    // Taken after pull and drag but before Bullet resolves touches, as reportTouches() passes on
    // the speed of the impact.
    solid.velocityBefore = body.velocity;
    rigid.setLinearVelocity(bullet(body.velocity));
    rigid.setAngularVelocity(bullet(body.spin));
    // Clearing the spin isn't enough, as touches would turn the body again within the step.
    rigid.setAngularFactor(body.freezesRotation ? 0.0f : 1.0f);
    rigid.updateInertiaTensor();

    btVector3 center;
    btScalar reach;
    rigid.getCollisionShape()->getBoundingSphere(center, reach);
    // Around a shape of reach 0.5, Bullet sweeps once a step covers more than 0.25, with a ball of
    // radius 0.125. A threshold of 0 turns sweeping off.
    rigid.setCcdMotionThreshold(body.isSwept ? reach * 0.5f : 0);
    rigid.setCcdSweptSphereRadius(body.isSwept ? reach * 0.25f : 0);
    if (!solid.isInWorld) {
        // Comes last, since Bullet works out the body's box and pairs from the shape, place and
        // layers it has on arrival.
        bullet_->world.addRigidBody(&rigid);
        solid.isInWorld = true;
    }
}

Vector3 Dynamics::massCenter(Body& body) {
    SolidBody& solid = solidOf(body);
    refreshForm(solid);
    return ours(placeOf(body.object()) * solid.massFrame.getOrigin());
}

// Turns the impulse into the principal axes, where the inverse inertia is one factor for each
// axis, and turns the result back: with an inertia of 0.5 about an axis, an impulse of 3 along it
// gives a spin of 6.
Vector3 Dynamics::spinFrom(Body& body, const Vector3& angularImpulse) {
    SolidBody& solid = solidOf(body);
    refreshForm(solid);
    const btMatrix3x3 axes = (placeOf(body.object()) * solid.massFrame).getBasis();
    const btVector3 own = angularImpulse.x == 0 && angularImpulse.y == 0 && angularImpulse.z == 0
                              ? btVector3(0, 0, 0)
                              : axes.transpose() * bullet(angularImpulse);
    return ours(axes * (own * solid.rigid->getInvInertiaDiagLocal()));
}

// --- What stands in their way -----------------------------------------------------------------------------

void Dynamics::placeFixtures(SolidBody& solid, float seconds, const ColliderTree& colliders) {
    if (solid.parts.empty()) return;
    constexpr float kMargin = 0.1f;
    btVector3 low, high;
    solid.rigid->getAabb(low, high);
    Bounds reach{ours(low), ours(high)};
    // Grown by the way of one step: 10 units a second over 0.02 s make 0.2, and 0.1 is added for
    // slack.
    reach.grow(solid.body.velocity.length() * seconds + kMargin);
    const LayerMask met = static_cast<LayerMask>(solid.rigid->getUserIndex2());
    colliders.overlapping(reach, met, [&](Collider& collider) {
        if (collider.isTrigger_) return;
        // Such a collider is already there as part of a moving body, perhaps of this very one.
        // Bodies are brought in before this runs, so the test can rely on isInWorld.
        if (collider.body_ && collider.body_->solid_ && collider.body_->solid_->isInWorld) return;
        place(collider);
    });
}

void Dynamics::place(Collider& collider) {
    // Several moving bodies may be near the same collider; the first one has done the work.
    if (collider.fixture_ && collider.fixture_->usedIn == stepNumber_) return;
    const Shape& shape = collider.placed_;
    if (collider.fixture_ && !isSameForm(collider.fixture_->form, shape)) forget(collider);
    const bool isNew = !collider.fixture_;
    if (isNew) {
        collider.fixture_ = fixtures_.emplace_back(std::make_unique<Fixture>()).get();
        collider.fixture_->collider = &collider;
        collider.fixture_->form = shape;
        collider.fixture_->shape = makeShape(shape, false);
        collider.fixture_->solid.setCollisionShape(collider.fixture_->shape.get());
        collider.fixture_->solid.setUserPointer(collider.fixture_);
        collider.fixture_->solid.setFriction(kFriction);
    }
    Fixture& fixture = *collider.fixture_;
    fixture.usedIn = stepNumber_;
    fixture.solid.setWorldTransform(bullet(shape.center, turnOf(shape)));
    BulletWorld::setLayers(fixture.solid, collider.layer_);
    if (isNew) {
        bullet_->world.addCollisionObject(&fixture.solid);
    } else {
        bullet_->world.updateSingleAabb(&fixture.solid);
    }
}

void Dynamics::removeUnusedFixtures() {
    // Runs from the back, since forget() takes the fixture out of fixtures_ and shifts those
    // behind it, which have been seen already.
    for (std::size_t i = fixtures_.size(); i-- > 0;) {
        if (fixtures_[i]->usedIn != stepNumber_) forget(*fixtures_[i]->collider);
    }
}

// --- Joints -----------------------------------------------------------------------------------------------

void Dynamics::refresh(JointLink& link) {
    const Joint& joint = *link.joint;
    const SceneObject& object = joint.object();
    const Body* connected = joint.connected.get();
    const Handle<Body> body = object.component<Body>();
    SolidBody* own = body ? body->solid_ : nullptr;
    // What isn't moved by forces only lends its place.
    SolidBody* other = connected && !connected->isKinematic_ ? connected->solid_ : nullptr;
    // Loose as well when the connected body was destroyed: the handle is then empty but its id
    // isn't 0, while an id of 0 means tied to the world.
    const bool isLoose = !own || !own->isInWorld || (!connected && joint.connected.id() != 0) ||
                         (connected && !connected->isKinematic_ && (!other || !other->isInWorld));
    if (isLoose || link.own != own || link.other != other) untie(link);
    if (isLoose) return;

    constexpr ObjectId kWorld = ~ObjectId(0);
    const btTransform otherPlace = connected ? placeOf(connected->object()) : btTransform::getIdentity();
    const std::array<float, 17> settings = {
        joint.lowTwist,    joint.highTwist,   joint.swing,       joint.otherSwing,  joint.twistSpring,
        joint.twistDamper, joint.swingSpring, joint.swingDamper, joint.axis.x,      joint.axis.y,
        joint.axis.z,      joint.swingAxis.x, joint.swingAxis.y, joint.swingAxis.z, joint.anchor.x,
        joint.anchor.y,    joint.anchor.z};
    const bool isChanged = !link.constraint || settings != link.settings;
    const bool isLocked =
        joint.lowTwist == 0 && joint.highTwist == 0 && joint.swing == 0 && joint.otherSwing == 0;
    const ObjectId tiedTo = connected ? connected->id() : kWorld;
    // The pose is taken anew for another partner, or when a joint with no freedom left is changed;
    // a joint that can turn keeps its straight pose when its limits change.
    if (link.posedWith != tiedTo || (settings != link.settings && isLocked)) {
        // From now on the present pose is the straight one.
        link.posedWith = tiedTo;
        Vector3 axis = joint.axis;
        Vector3 swingAxis = joint.swingAxis;
        makeOrthonormal(axis, swingAxis);
        const Vector3 across = cross(axis, swingAxis);
        // btMatrix3x3 takes rows, so the three axes stand in columns: twist is about x, the swings
        // about y and z.
        const btMatrix3x3 axes(axis.x, swingAxis.x, across.x, axis.y, swingAxis.y, across.y, axis.z,
                               swingAxis.z, across.z);
        link.ownFrame = btTransform(axes, bullet(scaled(joint.anchor, object.worldScale())));
        // The same frame in the world, seen from the other side; at this moment the two coincide,
        // so the angles count from here.
        link.otherFrame = otherPlace.inverse() * placeOf(object) * link.ownFrame;
    }
    // Frames are kept in object axes and brought into mass axes at each step, so a changed form
    // shifts the centre of mass without shifting the joint.
    const btTransform ownFrame = own->massFrame.inverse() * link.ownFrame;
    // Without a moving partner the frame is given in the world, and a kinematic one drags it along
    // as otherPlace changes.
    const btTransform otherFrame = (other ? other->massFrame.inverse() : otherPlace) * link.otherFrame;
    if (!link.constraint) {
        btRigidBody& anchor = other ? *other->rigid : btTypedConstraint::getFixedBody();
        link.constraint =
            std::make_unique<btGeneric6DofSpring2Constraint>(*own->rigid, anchor, ownFrame, otherFrame);
        // true keeps the two tied bodies from colliding with each other.
        bullet_->world.addConstraint(link.constraint.get(), true);
    } else if (!(link.constraint->getFrameOffsetA() == ownFrame) ||
               !(link.constraint->getFrameOffsetB() == otherFrame)) {
        link.constraint->setFrames(ownFrame, otherFrame);
    }
    if (isChanged) setLimits(link);
    // Bullet counts in impulses: a force of 500 over 0.02 s is 10. Set at each step, as breakForce
    // isn't among the settings compared above.
    link.constraint->setBreakingImpulseThreshold(joint.breakForce * stepLength_);
    link.own = own;
    link.other = other;
    link.settings = settings;
}

void Dynamics::setLimits(JointLink& link) {
    const Joint& joint = *link.joint;
    btGeneric6DofSpring2Constraint& constraint = *link.constraint;
    // Equal limits lock the three directions, which holds the anchors together and leaves just the
    // angles.
    constraint.setLinearLowerLimit({0, 0, 0});
    constraint.setLinearUpperLimit({0, 0, 0});
    const auto limit = [&](int axis, float low, float high, float spring, float damper) {
        constraint.setLimit(axis, low * kRadiansPerDegree, high * kRadiansPerDegree);
        if (spring <= 0) return;
        // How much of an error a spring takes back in one step, and how far it gives way.
        const float step = stepLength_;
        // Spring 100 and damper 2 with a step of 0.02 give 2 / (2 + 2) = 0.5 here and 1 / (0.02 *
        // 4) = 12.5 below.
        constraint.setParam(BT_CONSTRAINT_STOP_ERP, step * spring / (step * spring + damper), axis);
        constraint.setParam(BT_CONSTRAINT_STOP_CFM, 1 / (step * (step * spring + damper)), axis);
    };
    // Bullet counts the twist of this body seen from the other.
    limit(3, -joint.highTwist, -joint.lowTwist, joint.twistSpring, joint.twistDamper);
    limit(4, -joint.swing, joint.swing, joint.swingSpring, joint.swingDamper);
    limit(5, -joint.otherSwing, joint.otherSwing, joint.swingSpring, joint.swingDamper);
}

// --- The step ---------------------------------------------------------------------------------------------

void Dynamics::step(float seconds, const Vector3& gravity, const ColliderTree& colliders) {
    moving_.clear();
    ++stepNumber_;
    stepLength_ = seconds;
    for (Body* body : bodies_) {
        if (!body->isKinematic_ && !isParked(body->object())) {
            moving_.push_back(&solidOf(*body));
        } else if (body->solid_) {
            takeOut(*body->solid_);
        }
    }
    if (moving_.empty()) return;

    if (!bullet_) bullet_ = std::make_unique<BulletWorld>();
    for (SolidBody* solid : moving_) bringIn(*solid, seconds, gravity);
    for (const auto& link : links_) refresh(*link);
    for (SolidBody* solid : moving_) placeFixtures(*solid, seconds, colliders);
    removeUnusedFixtures();
    // With 0 substeps Bullet advances by exactly seconds in one go, without a fixed step and
    // interpolation of its own.
    bullet_->world.stepSimulation(seconds, 0);
    writeBack();
    // Runs from the back, as switching a joint off may take its link out of links_.
    for (std::size_t i = links_.size(); i-- > 0;) {
        const JointLink& link = *links_[i];
        if (link.constraint && !link.constraint->isEnabled()) link.joint->setEnabled(false);  // it has broken
    }
}

/// Parents first: writing them moves what hangs below, which then gets its own place.
void Dynamics::writeBack() {
    for (SolidBody* solid : moving_) {
        solid->depth = 0;
        for (const SceneObject* above = solid->body.object().parentPointer(); above;
             above = above->parentPointer()) {
            ++solid->depth;
        }
    }
    std::ranges::sort(moving_, [](const SolidBody* a, const SolidBody* b) {
        return a->depth != b->depth ? a->depth < b->depth : a->body.id() < b->body.id();
    });
    for (SolidBody* solid : moving_) {
        // Undoes the shift to the centre of mass that bringIn() made.
        const btTransform place = solid->rigid->getWorldTransform() * solid->massFrame.inverse();
        const btQuaternion turn = place.getRotation();
        Body& body = solid->body;
        solid->position = ours(place.getOrigin());
        solid->rotation = {turn.x(), turn.y(), turn.z(), turn.w()};
        body.object().place(solid->position, solid->rotation);
        body.velocity = ours(solid->rigid->getLinearVelocity());
        body.spin = ours(solid->rigid->getAngularVelocity());
    }
}

void Dynamics::reportTouches(Contacts& contacts) const {
    if (moving_.empty()) return;
    const auto colliderOf = [](const btCollisionObject& object, int index) {
        // What isn't a rigid body is a fixture; the two keep different things in the user pointer,
        // so this test must come before the cast.
        if (!btRigidBody::upcast(&object)) return static_cast<Fixture*>(object.getUserPointer())->collider;
        const SolidBody& solid = *static_cast<SolidBody*>(object.getUserPointer());
        // For a compound the index is that of the child, and children stand in the order of parts.
        // A number that fits no part is taken as the first one, as for a lone shape.
        const bool isKnown = index >= 0 && std::size_t(index) < solid.parts.size();
        return solid.parts[isKnown ? std::size_t(index) : 0].collider;
    };
    const auto velocityOf = [](const btCollisionObject& object) {
        const bool moves = btRigidBody::upcast(&object) != nullptr;
        return moves ? static_cast<SolidBody*>(object.getUserPointer())->velocityBefore : Vector3::zero();
    };
    btDispatcher& dispatcher = bullet_->dispatcher;
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& touches = *dispatcher.getManifoldByIndexInternal(i);
        const btCollisionObject& first = *touches.getBody0();
        const btCollisionObject& second = *touches.getBody1();
        for (int point = 0; point < touches.getNumContacts(); ++point) {
            const btManifoldPoint& touch = touches.getContactPoint(point);
            // Bullet's normal points from the second body to the first, as touch() expects. Each
            // point is passed on, and Contacts::deliver() makes one pair of them.
            contacts.touch(*colliderOf(first, touch.m_index0), *colliderOf(second, touch.m_index1),
                           ours(touch.getPositionWorldOnB()), ours(touch.m_normalWorldOnB),
                           velocityOf(second) - velocityOf(first));
        }
    }
}

}  // namespace engine
