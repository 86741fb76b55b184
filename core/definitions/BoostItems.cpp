/*
 * Hands the engine's description macro the boosts by name, from None through to Count.
 */
#include "core/definitions/BoostItems.h"

#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE_ENUM(BoostItems, None, NoLimitBullet, NeverReload, IncreaseDamage50, IncreaseFireSpeed30, DoubleGold,
              GunToken, DoubleFatalRate, NeverRepair, DoubleXP, ExpCapsule, Count);

}  // namespace QProject
