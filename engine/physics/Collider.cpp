/*
 * Turns the settings of box, sphere, capsule and mesh colliders into a Shape in the world, and
 * passes on when that shape has changed. Setters end in changed(), which lists the collider for
 * the next ColliderTree::update and drops its fixture in Dynamics; while it is off nothing is
 * passed on, as enabled() lists it anyway. Switching on or off and a new parent keep body_ and
 * that body's list in step. Questions put to one collider build shape() afresh, so they don't wait
 * for an update.
 */
#include "engine/physics/Collider.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/drawing/Mesh.h"
#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Shape.h"
#include "engine/physics/TriangleMesh.h"

namespace engine {

DESCRIBE_ENUM(CapsuleAxis, X, Y, Z);

DESCRIBE(Collider, Component) {
    property("isTrigger", &Self::isTrigger, &Self::setTrigger);
    property("center", &Self::center, &Self::setCenter);
    // Needs no setter: Contacts::findTriggered reads this mask anew at each search.
    FIELDS(overlookedLayers);
}
DESCRIBE(BoxCollider, Collider) {
    property("size", &Self::size, &Self::setSize);
}
DESCRIBE(SphereCollider, Collider) {
    property("radius", &Self::radius, &Self::setRadius);
}
DESCRIBE(CapsuleCollider, Collider) {
    property("radius", &Self::radius, &Self::setRadius);
    property("height", &Self::height, &Self::setHeight);
    property("axis", &Self::axis, &Self::setAxis);
}
DESCRIBE(MeshCollider, Collider) {
    property("mesh", &Self::mesh, &Self::setMesh);
    property("isConvex", &Self::isConvex, &Self::setConvex);
}

namespace {

float largest(const Vector3& a) {
    return std::max({a.x, a.y, a.z});
}

}  // namespace

// --- All kinds --------------------------------------------------------------------------------------------

void Collider::setTrigger(bool isTrigger) {
    if (isTrigger_ == isTrigger) return;
    isTrigger_ = isTrigger;
    changed();
}

void Collider::setCenter(const Vector3& center) {
    change(center_, center);
}

// The value is tested before the field is touched, so a refused one leaves the old form in place.
// Negative sizes pass; box, sphere and capsule take their absolute value in shape().
template <class Value>
void Collider::change(Value& field, const Value& value) {
    const auto isFinite = [](const auto& a) {
        if constexpr (std::is_same_v<Value, float>) {
            return std::isfinite(a);
        } else {
            return a.isFinite();
        }
    };
    if (!isFinite(value)) {
        log::warning(object().name() + ": a collider's size that is no number was ignored", &object());
        return;
    }
    field = value;
    changed();
}

void Collider::changed() {
    if (!isOn_) return;
    physics().colliders().noteChange(*this);
    physics().dynamics().forget(*this);
}

void Collider::enabled() {
    isOn_ = true;
    // Pairs that Contacts remembers carry the old count, so a collider switched off and on again
    // begins its touches anew.
    ++activation_;
    findBody();
    physics().colliders().add(*this);
}

void Collider::disabled() {
    isOn_ = false;
    physics().forget(*this);
    if (body_) std::erase(body_->colliders_, this);
    body_ = nullptr;
}

void Collider::parentChanged() {
    if (isOn_) findBody();
}

// Goes up from the object itself and stops at the first object with a body that is active and
// enabled; with several on one object the last one counts.
void Collider::findBody() {
    Body* nearest = nullptr;
    for (const SceneObject* place = &object(); place && !nearest; place = place->parentPointer()) {
        for (Component* component : place->componentPointers()) {
            void* found = component->info().cast(component, castKey<Body>());
            if (found && component->isActiveAndEnabled()) nearest = static_cast<Body*>(found);
        }
    }
    if (nearest == body_) return;
    if (body_) std::erase(body_->colliders_, this);
    body_ = nearest;
    if (!body_) return;
    const auto isOlder = [](const Collider* a, const Collider* b) { return a->id() < b->id(); };
    // Kept in order of id: Dynamics::refreshForm compares a body's parts one by one, and another
    // order would look like another form.
    body_->colliders_.insert(std::ranges::lower_bound(body_->colliders_, this, isOlder), this);
}

Handle<Body> Collider::body() const {
    return body_;
}

Bounds Collider::bounds() const {
    return boundsOf(shape());
}

Vector3 Collider::closestPoint(const Vector3& point) const {
    const Shape now = shape();
    if (now.kind == Shape::Kind::Mesh && !now.mesh->isConvex()) return object().position();
    return engine::closestPoint(now, point);
}

bool Collider::contains(const Vector3& point) const {
    return overlap(shape(), Shape::ball(point, 0));
}

std::optional<RayHit> Collider::ray(const Vector3& from, const Vector3& direction, float length) const {
    // Ray lengths count in the direction, so with one of length 1 both length and distance are in
    // world units.
    const Vector3 way = direction.normalized();
    Impact impact;
    // Written as !(length > 0), the test also turns away a length that is no number.
    if (!isOn_ || way == Vector3::zero() || !(length > 0) || !meet(shape(), {from, way, length}, 0, impact)) {
        return {};
    }
    Collider& self = const_cast<Collider&>(*this);
    return RayHit{self, object(), impact.point, impact.normal, impact.distance};
}

// --- Box --------------------------------------------------------------------------------------------------

void BoxCollider::setSize(const Vector3& size) {
    change(size_, size);
}

Shape BoxCollider::shape() const {
    // Shape wants half sizes. A size of (2, 1, 1) under a scale of (-1, 3, 1) gives (1, 1.5, 0.5);
    // without absolute() a mirrored object would get a negative one.
    const Vector3 half = absolute(scaled(object().worldScale(), size_)) * 0.5f;
    return Shape::box(object().toWorld(center_), half, object().rotation());
}

// --- Sphere -----------------------------------------------------------------------------------------------

void SphereCollider::setRadius(float radius) {
    change(radius_, radius);
}

Shape SphereCollider::shape() const {
    const float scale = largest(absolute(object().worldScale()));
    return Shape::ball(object().toWorld(center_), std::abs(radius_) * scale);
}

// --- Capsule ----------------------------------------------------------------------------------------------

void CapsuleCollider::setRadius(float radius) {
    change(radius_, radius);
}
void CapsuleCollider::setHeight(float height) {
    change(height_, height);
}
void CapsuleCollider::setAxis(CapsuleAxis axis) {
    axis_ = axis;
    changed();
}

Shape CapsuleCollider::shape() const {
    const Vector3 scale = absolute(object().worldScale());
    const float along = axis_ == CapsuleAxis::X ? scale.x : axis_ == CapsuleAxis::Y ? scale.y : scale.z;
    const float across = axis_ == CapsuleAxis::X   ? std::max(scale.y, scale.z)
                         : axis_ == CapsuleAxis::Y ? std::max(scale.x, scale.z)
                                                   : std::max(scale.x, scale.y);
    Shape capsule = Shape::ball(object().toWorld(center_), std::abs(radius_) * across);
    // Half the way between the centres of the round ends. Axis Y, height 2, radius 0.5 and scale
    // (2, 3, 1) give a radius of 1 and 2 * 3 * 0.5 - 1 = 2; a height too small for its radius
    // gives 0, a ball.
    const float half = std::max(0.0f, std::abs(height_) * along * 0.5f - capsule.radius);
    const Vector3 axis = axis_ == CapsuleAxis::X   ? Vector3::right()
                         : axis_ == CapsuleAxis::Y ? Vector3::up()
                                                   : Vector3::forward();
    capsule.axis = object().rotation() * (axis * half);
    return capsule;
}

// --- Mesh -------------------------------------------------------------------------------------------------

void MeshCollider::setMesh(Handle<Mesh> mesh) {
    mesh_ = mesh;
    // shape() fetches the triangles of the new mesh when it is next asked.
    triangles_.reset();
    changed();
}

void MeshCollider::setConvex(bool isConvex) {
    isConvex_ = isConvex;
    triangles_.reset();
    changed();
}

Shape MeshCollider::shape() const {
    if (!triangles_) triangles_ = physics().trianglesOf(mesh_, isConvex_);
    Shape shape;
    shape.kind = Shape::Kind::Mesh;
    shape.center = object().toWorld(center_);
    shape.rotation = object().rotation();
    // For a mesh, size is the scale with its sign, not half an extent as for a box.
    shape.size = object().worldScale();
    // The shape borrows the triangles; triangles_ holds a share of them until mesh or convexity is
    // set again.
    shape.mesh = triangles_.get();
    return shape;
}

}  // namespace engine
