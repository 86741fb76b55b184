/*
 * Finds the reward row of side missions by a gun's place in the weapon table. The overload without
 * a parameter takes the gun from the battle of the highest won mission and hands its place to the
 * other.
 */
#include "config/missions/ConfigSideMission.h"

#include "config/ConfigManager.h"
#include "config/TableClass.h"
#include "config/missions/ConfigBattle.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ConfigSideMissionRecord) {
    FIELDS(id, battleInfoId);
}
DESCRIBE(ConfigSideMissionGunScaleRecord) {
    FIELDS(id, idItem, index, name, rewardScale, biasHP);
}
static const RegisterTable<ConfigSideMission> kConfigSideMission("ConfigSideMission");
static const RegisterTable<ConfigSideMissionGunScale> kConfigSideMissionGunScale("ConfigSideMissionGunScale");

Shared<ConfigSideMissionGunScaleRecord> ConfigSideMissionGunScale::GetSideMissionReward() const {
    const Handle<QSystem> system = QSystem::instance();
    const Shared<BattleConfig> battle =
        system->GetConfigByID(system->userData.HighestMissionWonId(), system->missiontype());
    const int gun = battle ? battle->suggestGun : 0;
    return GetSideMissionReward(ConfigManager::instance().configItem()->records.findIndex(
        [&](const Shared<ItemConfig>& row) { return row->idItem == gun; }));
}

Shared<ConfigSideMissionGunScaleRecord> ConfigSideMissionGunScale::GetSideMissionReward(int gunPlace) const {
    // Rows must stand in ascending order of index: with 0, 5 and 12, place 7 gets the row of 5. A
    // gun that isn't found has a negative place and falls back to the first row.
    const Shared<Row> reached = LastWhere([&](const Row& row) { return row.index <= gunPlace; });
    return reached ? reached : records.first();
}

}  // namespace QProject
