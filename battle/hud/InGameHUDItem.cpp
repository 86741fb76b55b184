/*
 * Describes the HUD panel component to the engine, without fields or operations.
 */
#include "battle/hud/InGameHUDItem.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(InGameHUDItem, Component) {}

}  // namespace QProject
