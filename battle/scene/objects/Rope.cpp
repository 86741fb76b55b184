/*
 * Makes a chain of the object's children, in their order, and keeps the body of the child called
 * Head at hand.
 */
#include "battle/scene/objects/Rope.h"

#include "engine/object/Describe.h"
#include "engine/physics/Joint.h"

namespace QProject {

void Rope::started() {
    if (const Handle<SceneObject> head = object().find("Head")) Head = head->component<Body>();
}

void Rope::CreateJoint() {
    const List<Handle<SceneObject>> links = object().children();
    // All links are placed before the first is joined. With a d of 0.5 the third sits at a y of 1.
    for (int i = 0; i < links.size(); ++i) links[i]->setLocalPosition({0, d * float(i), 0});
    // The last link has nothing to hang on, and fewer than two links get no joint.
    for (int i = 0; i + 1 < links.size(); ++i) {
        const Handle<Joint> joint = links[i]->component<Joint>();
        if (!joint) continue;
        joint->setEnabled(false);  // it takes hold when it is switched on
        joint->connected = links[i + 1]->component<Body>();
        joint->setEnabled(true);
    }
}

DESCRIBE(Rope, Component) {
    FIELDS(d);
    OPERATIONS(CreateJoint);
}

}  // namespace QProject
