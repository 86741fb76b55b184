/*
 * Describes ResourceStringController to the engine as a Component, without further entries.
 */
#include "core/ResourceStringController.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ResourceStringController, Component) {}

}  // namespace QProject
