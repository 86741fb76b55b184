/*
 * Looks up where a beacon stands by its index, and describes the point lists that the two
 * components hold.
 */
#include "battle/scene/beacons/BeaconSpawnPoint.h"

#include "engine/object/Describe.h"

namespace QProject {

Vector3 BeaconSpawnPoint::PositionOf(int id) const {
    return id >= 0 && id < SpawnPoint.size() && SpawnPoint[id] ? SpawnPoint[id]->position() : Vector3();
}

DESCRIBE(BeaconSpawnPoint, Component) {
    FIELDS(SpawnPoint);
}
DESCRIBE(CrateSpawnPoint, Component) {
    FIELDS(SpawnPoint);
}

}  // namespace QProject
