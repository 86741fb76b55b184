/*
 * Signs a joint on with the dynamics when it is switched on and off again when it is switched off;
 * its fields are listed here for description.
 */
#include "engine/physics/Joint.h"

#include "engine/object/Describe.h"
#include "engine/physics/Body.h"
#include "engine/physics/Dynamics.h"
#include "engine/physics/Physics.h"

namespace engine {

DESCRIBE(Joint, Component) {
    FIELDS(connected, anchor, axis, swingAxis, lowTwist, highTwist, swing, otherSwing);
    FIELDS(twistSpring, twistDamper, swingSpring, swingDamper, breakForce);
}

void Joint::enabled() {
    physics().dynamics().add(*this);
}

void Joint::disabled() {
    physics().dynamics().remove(*this);
}

}  // namespace engine
