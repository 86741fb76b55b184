/*
 * Makes the listener known to the engine, without fields or operations.
 */
#include "core/components/ColliderEventListener.h"

#include "engine/object/Describe.h"

namespace Util {

DESCRIBE(ColliderEventListener, engine::Component) {}

}  // namespace Util
