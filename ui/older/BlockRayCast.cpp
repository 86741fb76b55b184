/*
 * Hands a wait to the canvases only if it is positive and MissionsWonAtHome is above zero.
 */
#include "ui/older/BlockRayCast.h"

#include "data/MissionsAtHome.h"
#include "engine/ui/Canvases.h"

namespace QProject {

void BlockRayCast::Block(float seconds) {
    if (seconds > 0 && MissionsWonAtHome() > 0) canvases().blockTouches(seconds);
}

}  // namespace QProject
