/*
 * Lists the three consumables by name for the engine's descriptions.
 */
#include "core/definitions/ConsumableType.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(ConsumableType, FragGrenade, CryoCapsule, Painkiller);

}  // namespace QProject
