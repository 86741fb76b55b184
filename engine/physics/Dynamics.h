#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vector3.h"

namespace engine {

class Body;
class Collider;
class ColliderTree;
class Contacts;
class Joint;
struct BulletWorld;
struct Fixture;
struct JointLink;
struct SolidBody;

/// Moves the bodies that forces act on. Bullet is only shown them and, for each step, the solid colliders
/// that they can reach; everything else costs nothing.
class Dynamics {
public:
    Dynamics();
    ~Dynamics();

    void add(Body& body);
    void remove(Body& body);
    void add(Joint& joint);
    void remove(Joint& joint);
    void forget(Collider& collider);

    /// Bodies fall, are pushed and stopped, and their objects follow. The colliders must be up to date.
    void step(float seconds, const Vector3& gravity, const ColliderTree& colliders);
    /// What touched in the last step.
    void reportTouches(Contacts& contacts) const;

    Vector3 massCenter(Body& body);
    /// The spin that a turning push of a moment gives to the body.
    Vector3 spinFrom(Body& body, const Vector3& angularImpulse);

private:
    SolidBody& solidOf(Body& body);
    void refreshForm(SolidBody& solid);
    void bringIn(SolidBody& solid, float seconds, const Vector3& gravity);
    void takeOut(SolidBody& solid);
    void placeFixtures(SolidBody& solid, float seconds, const ColliderTree& colliders);
    void place(Collider& collider);
    void removeUnusedFixtures();
    void refresh(JointLink& link);
    void setLimits(JointLink& link);
    void untie(JointLink& link);
    void writeBack();

    std::unique_ptr<BulletWorld> bullet_;  ///< from the first moving body on
    std::vector<Body*> bodies_;            ///< all that are switched on, by creation number
    std::vector<SolidBody*> moving_;       ///< in the present step
    std::vector<std::unique_ptr<SolidBody>> solids_;
    std::vector<std::unique_ptr<Fixture>> fixtures_;
    std::vector<std::unique_ptr<JointLink>> links_;  ///< of all joints that are switched on
    float stepLength_ = 0;
    unsigned stepNumber_ = 0;
};

}  // namespace engine
