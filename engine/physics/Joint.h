#pragma once

#include <limits>

#include "engine/object/Component.h"

namespace engine {

class Body;
struct JointLink;

/// Ties the body of its object to another so that it can only turn, as a limb in its socket. The pose in
/// which it is made counts as straight. Everything can be changed at any time.
///
/// The twist is the turn about `axis`. It counts as the other body's turn seen from this one, so a knee whose
/// axis points right bends backwards from -80 to 0.
class Joint : public Component {
public:
    Handle<Body> connected;  ///< none: the world

    // In the axes of the own object.
    Vector3 anchor;
    Vector3 axis = Vector3::right();
    Vector3 swingAxis = Vector3::up();

    // Limits in degrees. All at 0 hold the pose of that moment.
    float lowTwist = -20;
    float highTwist = 70;
    float swing = 40;       ///< to both sides about `swingAxis`
    float otherSwing = 40;  ///< about the axis across the two

    // Limits give way like a spring; with 0 they are hard.
    float twistSpring = 0;
    float twistDamper = 0;
    float swingSpring = 0;
    float swingDamper = 0;

    /// Pulled harder than this it breaks, and switches itself off.
    float breakForce = std::numeric_limits<float>::max();

    void enabled() override;
    void disabled() override;

private:
    friend class Dynamics;
    JointLink* link_ = nullptr;
};

}  // namespace engine
