/*
 * Stops a thrown object only where the authored target says so; a target that is no
 * IRovivuObjectBlocker stops nothing.
 */
#include "zombies/thrown/RovivuObjectBlocker.h"

#include "battle/scene/objects/IRovivuObjectBlocker.h"
#include "engine/object/Describe.h"

namespace QProject {

bool RovivuObjectBlocker::IsHit(const Vector3& pos) const {
    const auto blocker = target.as<IRovivuObjectBlocker>();
    return blocker && blocker->IsHit(pos);
}

DESCRIBE(RovivuObjectBlocker, Component) {
    FIELDS(target);
}

}  // namespace QProject
