/*
 * Leaves drags to the objects above unless one of the three drag events has handlers.
 */
#include "engine/ui/PointerTrigger.h"

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(PointerTrigger, Component) {
    FIELDS(down, up, exit, click, dragBegan, dragged, dragEnded);
}

bool PointerTrigger::takesDrags() const {
    return dragBegan.hasHandlers() || dragged.hasHandlers() || dragEnded.hasHandlers();
}

}  // namespace engine
