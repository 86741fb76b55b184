/*
 * Lists an outline with the drawing while it is enabled and takes it off when disabled.
 */
#include "engine/drawing/Outline.h"

#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(Outline, Component) {
    FIELDS(color, width, seeThrough);
}

void Outline::enabled() {
    drawing().outlines().add(*this);
}
void Outline::disabled() {
    drawing().outlines().remove(*this);
}

}  // namespace engine
