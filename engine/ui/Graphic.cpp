/*
 * Gives graphics the box they draw in and multiplies their colour by the state of a linked
 * control.
 */
#include "engine/ui/Graphic.h"

#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"

namespace engine {

DESCRIBE(Graphic, Component) {
    FIELDS(color, material, takesTouches, depth);
}

void Graphic::attached() {
    // `box()` dereferences without a check, so a box must exist from here on.
    if (!object().box()) object().add<Box>();
}

Color Graphic::shownColor() const {
    const Control* control = control_.get();
    return control && control->isEnabled() ? color * control->stateColor() : color;
}

}  // namespace engine
