/*
 * Describes both gun model components to the engine; only GunTrailOverride lists a field.
 */
#include "battle/weapons/GunModelParts.h"

#include "battle/effects/Eff_BulletTrail.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(PosEffOnGun, Component) {}
DESCRIBE(GunTrailOverride, Component) {
    FIELDS(eff_BulletTrail);
}

}  // namespace QProject
