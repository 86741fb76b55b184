/*
 * Describes the rows of four handling tables and registers them. The lookups are inherited from
 * HandlingTable, which finds a row by its key. Row 0 comes back only when it is asked for, so
 * callers must cope with a number that has no row.
 */
#include "config/weapons/ConfigGunTransform.h"

#include "config/TableClass.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(GunReworkNewStatRecord) {
    FIELDS(gunId, gunName, rotationAccuracy, positionAccuracy, cameraShakeRate, cameraShakeVibrato,
           isShakeOverride, shakeOverrideAmplitude, shakeOverrideFrequency, GunShakeMultiple, isIdle,
           isSmoothShootIdle);
}
DESCRIBE(GunRotationDelay) {
    FIELDS(gunId, gunName, weight);
}
DESCRIBE(GunTransformRecord) {
    FIELDS(gunId, positionX, positionY, positionZ, rotationX, rotationY, rotationZ);
}
// Keyed by battleInfoID where the other three use gunId, so GetConfigsById takes the number of a
// battle here.
DESCRIBE(MissionGunLight) {
    FIELDS(battleInfoID, lightIntensity);
}
static const RegisterTable<ConfigGunReworkNewStat> kConfigGunReworkNewStat("ConfigGunReworkNewStat");
static const RegisterTable<ConfigGunRotationDelay> kConfigGunRotationDelay("ConfigGunRotationDelay");
static const RegisterTable<ConfigGunTransform> kConfigGunTransform("ConfigGunTransform");
static const RegisterTable<ConfigMissionGunLight> kConfigMissionGunLight("ConfigMissionGunLight");

}  // namespace QProject
