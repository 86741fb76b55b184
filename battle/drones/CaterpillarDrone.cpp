/*
 * Puts the battery's colours back to rest when the drone is deactivated, once the base class has
 * done its part.
 */
#include "battle/drones/CaterpillarDrone.h"

#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"

namespace QProject {

void CaterpillarDrone::Deactive() {
    BaseDrone::Deactive();
    Calm();
}

DESCRIBE(CaterpillarDrone, BaseDrone) {
    FIELDS(trailOb, spines, bulletPrefab, shotFxs, glowMat, glowNormCol, glowFocusCol, droneNormCol,
           droneFocusCol);
}

}  // namespace QProject
