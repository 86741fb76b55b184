#pragma once

#include <vector>

#include "engine/object/Component.h"

namespace engine {

class Collider;
struct SolidBody;

/// How a push acts on a body.
enum class Push {
    Force,           ///< during the next step; heavy bodies gain less speed
    Acceleration,    ///< during the next step, whatever the mass
    Impulse,         ///< changes the velocity at once; heavy bodies gain less speed
    VelocityChange,  ///< changes the velocity at once, whatever the mass
};

/// Makes the colliders of its object, and of the objects below without a body of their own, one moving thing.
/// It has no place of its own: position and rotation are those of the object, whoever writes them.
///
/// A kinematic body is moved by its object alone and takes part in contacts; the others fall, are pushed and
/// stopped by what is solid.
class Body : public Component {
public:
    float mass = 1;
    float drag = 0;             ///< part of the velocity lost in a second
    float angularDrag = 0.05f;  ///< the same for the spin
    Vector3 velocity;
    Vector3 spin;  ///< axis times radians a second
    bool usesGravity = true;
    bool freezesRotation = false;
    bool isSwept = false;  ///< tests its whole way in a step, for things too fast to be stopped otherwise

    bool isKinematic() const { return isKinematic_; }
    void setKinematic(bool isKinematic);  ///< true ends the motion

    // Pushes do nothing on a kinematic body.
    void push(const Vector3& force, Push mode = Push::Force);
    void pushOwn(const Vector3& force, Push mode = Push::Force);  ///< in the axes of the object
    /// Spins the body too when the point lies beside its centre.
    void pushAt(const Vector3& force, const Vector3& worldPoint, Push mode = Push::Force);
    void twist(const Vector3& torque, Push mode = Push::Force);
    void twistOwn(const Vector3& torque, Push mode = Push::Force);
    /// Pushes away from the centre for one step, less and less up to the radius. `upwards` lowers the centre.
    void explode(float strength, const Vector3& center, float radius, float upwards = 0);

    Vector3 massCenter();  ///< in the world

    void enabled() override;
    void disabled() override;

private:
    friend class Collider;
    friend class Dynamics;

    void claimColliders(const SceneObject& place);
    bool canBePushed() const;
    void speedUp(const Vector3& speed, const Vector3& turning, Push mode);
    void stop();

    bool isKinematic_ = false;
    Vector3 acceleration_;  ///< from pushes, for the next step
    Vector3 spinUp_;
    std::vector<Collider*> colliders_;  ///< that it carries, by creation number
    SolidBody* solid_ = nullptr;        ///< its other half, while it is moved by forces or holds a joint
};

}  // namespace engine
