#include "tests/guns/EveryGun.h"

namespace QProject {

// What the bee, the rays and the burning add is counted in tests/specialguns/.
EVERY_GUN(Special, GunRow{"FlameThrower", 5, GunType::Flame, 0},
          GunRow{"BrokenThor", 23, GunType::BrokenThor, 0, false, false},
          GunRow{"SmokingHorizon", 24, GunType::SmokingHorizon, 0, false, true, 0.3f},
          GunRow{"Vulcan", 26, GunType::Vulcan, 1, false, true, 0.06f}, GunRow{"Bee", 27, GunType::Bee, 0});

}  // namespace QProject
