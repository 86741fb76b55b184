/*
 * Registers both forwarders; CallTrigger is an operation so that clips can call it.
 */
#include "core/components/Forwarders.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ChildAnimEventListener, Component) {
    OPERATIONS(CallTrigger);
}
DESCRIBE(ChildCollision, Component) {}

}  // namespace QProject
