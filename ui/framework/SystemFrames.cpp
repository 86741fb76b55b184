/*
 * Describes SystemFrames as a component without any fields.
 */
#include "ui/framework/SystemFrames.h"

#include "engine/object/Describe.h"

namespace Wrenkit {

DESCRIBE(SystemFrames, engine::Component) {}

}  // namespace Wrenkit
