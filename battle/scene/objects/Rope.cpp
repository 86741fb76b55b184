#include "battle/scene/objects/Rope.h"

#include "engine/object/Describe.h"

namespace QProject {

void Rope::started() {
    if (const Handle<SceneObject> head = object().find("Head")) Head = head->component<Body>();
}

DESCRIBE(Rope, Component) {}

}  // namespace QProject
