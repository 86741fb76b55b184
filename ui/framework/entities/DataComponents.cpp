/*
 * Describes the fields of the two data components to the engine, nothing more.
 */
#include "ui/framework/entities/DataComponents.h"

#include "engine/object/Describe.h"

namespace Wrenkit {

DESCRIBE(LocalizationComp, engine::Component) {
    FIELDS(Text, Params);
}

DESCRIBE(TextureResourceComp, engine::Component) {
    FIELDS(Name);
}

}  // namespace Wrenkit
