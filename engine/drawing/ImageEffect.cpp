/*
 * Describes the effect component, with its material as the one field listed.
 */
#include "engine/drawing/ImageEffect.h"

#include "engine/object/Describe.h"

namespace engine {

DESCRIBE(ImageEffect, Component) {
    FIELDS(material);
}

}  // namespace engine
