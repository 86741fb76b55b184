/*
 * Names the columns of the tables for beacons, zombie placement, fences and decoration, and
 * registers their classes.
 */
#include "config/positions/ConfigMissionBeacon.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigMissionBeaconRecord) {
    FIELDS(ID, Mission, HP, PositionId, Speed, ChargeTime);
    // Lets these number columns be left blank in the table, reading them as 0. ID is not among
    // them, since it is the key by which rows are told apart.
    whenEmpty("0", {"Mission", "HP", "PositionId", "Speed", "ChargeTime"});
}
DESCRIBE(ConfigLevelDesignPositionRecord) {
    FIELDS(ID, Mission, SpawnPoint, JumpPoint, TopWallPoint1, TopWallPoint2, WayPoint, AppearType,
           WayPointActionType, WayPointPathType, FlyingPath, ExtentData);
}
DESCRIBE(FenceConfig) {
    FIELDS(idFence, HP);
}
DESCRIBE(DecorRecord) {
    FIELDS(decorID, decorName, mapID, mapName, posX, posY, posZ);
}
static const RegisterTable<ConfigMissionBeacon> kConfigMissionBeacon("ConfigMissionBeacon");
static const RegisterTable<ConfigLevelDesignPosition> kConfigLevelDesignPosition("ConfigLevelDesignPosition");
static const RegisterTable<ConfigFence> kConfigFence("ConfigFence");
static const RegisterTable<ConfigDecor> kConfigDecor("ConfigDecor");

// Makes a new object for each row, so a battle can change its copies while the table keeps its
// values. The list must not contain null rows.
auto ConfigMissionBeacon::CloneMission(const RowList& listconfig) -> RowList {
    RowList copies;
    for (const Shared<Row>& row : listconfig) copies.add(Shared<Row>::make(*row));
    return copies;
}

}  // namespace QProject
