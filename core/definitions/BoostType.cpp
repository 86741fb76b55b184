/*
 * Lists the boosts of BoostType by name for the engine.
 */
#include "core/definitions/BoostType.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(BoostType, Toxic, Explosive, Penetrating, X2Cash, X2Point, AdsCash);

}  // namespace QProject
