/*
 * Passes the start of a contact on to Target as a message sent by name; without a Target it is
 * dropped.
 */
#include "battle/scene/props/CollisionForwardEvents.h"

#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"

namespace QProject {

void CollisionForwardEvents::contactBegan(const Contact& contact) {
    if (Target) Target->send("MyOnCollisionEnter", Handle<Object>(&contact.other));
}

DESCRIBE(CollisionForwardEvents, Component) {
    FIELDS(Target);
}

}  // namespace QProject
