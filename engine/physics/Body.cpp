/*
 * Turns pushes, twists and explosions into changes of speed and spin, and hands colliders over
 * when the body is switched on or off. Each push is first brought to a change independent of mass,
 * then either applied at once or gathered for the next step. `Dynamics` supplies the mass centre
 * and the spin that a moment causes.
 */
#include "engine/physics/Body.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/Physics.h"

namespace engine {

DESCRIBE(Body, Component) {
    FIELDS(mass, drag, angularDrag, usesGravity, freezesRotation, isSwept);
    property("isKinematic", &Self::isKinematic, &Self::setKinematic);
}

void Body::setKinematic(bool isKinematic) {
    if (isKinematic_ == isKinematic) return;
    isKinematic_ = isKinematic;
    // Runs on a change in either direction, so a velocity meant for a body that is just being
    // released must be set afterwards.
    stop();
}

void Body::stop() {
    // Gathered pushes go too, or they would still act in a later step.
    velocity = spin = acceleration_ = spinUp_ = Vector3::zero();
}

// --- Pushes -----------------------------------------------------------------------------------------------

namespace {

bool heedsMass(Push mode) {
    return mode == Push::Force || mode == Push::Impulse;
}

}  // namespace

bool Body::canBePushed() const {
    return !isKinematic_ && isActiveAndEnabled();
}

void Body::speedUp(const Vector3& speed, const Vector3& turning, Push mode) {
    if (mode == Push::Force || mode == Push::Acceleration) {
        acceleration_ += speed;
        spinUp_ += turning;
    } else {
        velocity += speed;
        spin += turning;
    }
}

void Body::push(const Vector3& force, Push mode) {
    if (!canBePushed()) return;
    speedUp(heedsMass(mode) ? force / mass : force, Vector3::zero(), mode);
}

void Body::pushOwn(const Vector3& force, Push mode) {
    push(object().directionToWorld(force), mode);
}

void Body::pushAt(const Vector3& force, const Vector3& worldPoint, Push mode) {
    if (!canBePushed()) return;
    // The moment needs a real force, so modes that ignore mass are scaled up here and divided
    // again below: an acceleration of 3 at mass 2 turns with 6 and still speeds up by 3.
    const Vector3 whole = heedsMass(mode) ? force : force * mass;
    const Vector3 moment = cross(worldPoint - massCenter(), whole);
    speedUp(whole / mass, physics().dynamics().spinFrom(*this, moment), mode);
}

void Body::twist(const Vector3& torque, Push mode) {
    if (!canBePushed()) return;
    speedUp(Vector3::zero(), heedsMass(mode) ? physics().dynamics().spinFrom(*this, torque) : torque, mode);
}

void Body::twistOwn(const Vector3& torque, Push mode) {
    twist(object().directionToWorld(torque), mode);
}

void Body::explode(float strength, const Vector3& center, float radius, float upwards) {
    if (!canBePushed()) return;
    const Vector3 at = massCenter();
    // Falls off evenly: at strength 10, radius 4 and distance 1 the push is 7.5. The distance is
    // taken from the true centre; `upwards` only tilts the direction.
    const float left = radius > 0 ? 1 - distance(center, at) / radius : 0;
    if (left <= 0) return;
    const Vector3 away = (at - (center - Vector3::up() * upwards)).normalized();
    push(away * (strength * left));
}

Vector3 Body::massCenter() {
    return physics().dynamics().massCenter(*this);
}

// --- Its colliders ----------------------------------------------------------------------------------------

void Body::enabled() {
    claimColliders(object());
    physics().dynamics().add(*this);
}

void Body::disabled() {
    physics().dynamics().remove(*this);
    stop();
    // A copy, because `findBody` may change `colliders_` during the loop.
    const std::vector<Collider*> carried = colliders_;
    if (!object().isActive()) return;  // then they are switched off themselves
    for (Collider* collider : carried) collider->findBody();
}

void Body::claimColliders(const SceneObject& place) {
    for (Component* component : place.componentPointers()) {
        if (void* found = component->info().cast(component, castKey<Collider>())) {
            Collider& collider = *static_cast<Collider*>(found);
            // Bodies further down do not stop the search; each collider that is on settles by
            // itself which body it belongs to.
            if (collider.isOn_) collider.findBody();
        }
    }
    for (const SceneObject* child : place.childPointers()) claimColliders(*child);
}

}  // namespace engine
